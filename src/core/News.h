// What has happened, told to whoever shows it.
//
//     struct RecipeLearned { int recipe, level; bool special; };         // beside the store that it is about
//     news::tell(RecipeLearned{recipe, level, false});                   // by the answer or the rule that did it
//     news::hear<RecipeLearned>({this, &UIRecipePannel::msgRecvLearn});  // for as long as the listener lives
//
// It is heard at once, in the order in which they began to listen. A listener may close itself or open another one,
// which hears the next news. One that tells the same news again makes those after it hear the newer one first, so read
// the store and not only the news. A store that is made on first use hears nothing before that.
#pragma once

#include <type_traits>
#include <vector>

#include "engine/Callback.h"

namespace news {

// A plain struct of its own; a text or a number would reach nobody.
template <class T>
concept News = std::is_class_v<T> && std::is_aggregate_v<T>;

template <News What>
struct Listeners {
    std::vector<engine::Callback<const What&>> all;
    int telling = 0;

    static Listeners& get() {
        static Listeners& listeners = *new Listeners;
        return listeners;
    }
    void dropDead() {
        if (telling == 0) std::erase_if(all, [](const auto& listener) { return !listener; });
    }
};

template <News What>
void hear(engine::Callback<const What&> listener) {
    auto& listeners = Listeners<What>::get();
    listeners.dropDead();
    listeners.all.push_back(std::move(listener));
}

template <News What>
void tell(const What& what) {
    auto& listeners = Listeners<What>::get();
    ++listeners.telling;
    for (size_t i = 0, count = listeners.all.size(); i < count; ++i) {
        const auto listener = listeners.all[i];  // the list may move while it hears
        listener(what);
    }
    --listeners.telling;
    listeners.dropDead();
}

}  // namespace news
