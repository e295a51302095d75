/*
 * News is told by type, and those who listen to that type hear it in the order in which they
 * began. The tests change the listeners while a message is on its way. Each baker writes its sign
 * and number into the shared text heard, which a test must clear before it starts.
 */
#include "core/News.h"

#include <gtest/gtest.h>

#include <functional>
#include <string>
#include <vector>

#include "engine/Ref.h"

namespace {

struct Baked { int loaves; };
struct Burnt {};

std::string heard;

struct Baker : engine::Ref {
    explicit Baker(char sign) : name(sign) { news::hear<Baked>({this, &Baker::note}); }
    void note(const Baked& baked) {
        heard += name + std::to_string(baked.loaves) + ' ';
        if (then) then();
    }
    char name;
    std::function<void()> then;
};

engine::Ptr<Baker> baker(char name) { return engine::Ptr<Baker>::adopt(new Baker(name)); }

TEST(News, IsHeardInOrderByThoseWhoListenedBefore) {
    heard.clear();
    const auto first = baker('a'), second = baker('b');
    std::vector<engine::Ptr<Baker>> opened;
    // The bakers who join during the telling must not hear that message, even if the list has to
    // move in memory.
    first->then = [&] {
        while (opened.size() < 20) opened.push_back(baker('c'));  // enough to move the list
    };
    news::tell(Burnt{});
    news::tell(Baked{1});
    EXPECT_EQ(heard, "a1 b1 ");

    heard.clear();
    // Without this the loop would fill opened up to 20 again.
    first->then = nullptr;
    opened.resize(1);
    news::tell(Baked{2});
    EXPECT_EQ(heard, "a2 b2 c2 ");
}

TEST(News, IsSilentForTheDeadEvenWhileItIsTold) {
    heard.clear();
    auto first = baker('a'), second = baker('b');
    const auto third = baker('c');
    // While a hears 1 it drops b and itself, then tells 2: a2 and c2 come first, and the outer
    // message ends with c1.
    first->then = [&] {
        if (!second) return;
        second = nullptr;
        first = nullptr;        // itself, too: it dies when it has heard
        news::tell(Baked{2});
    };
    news::tell(Baked{1});
    EXPECT_EQ(heard, "a1 a2 c2 c1 ");
    EXPECT_EQ(news::Listeners<Baked>::get().all.size(), 1u);
}

}  // namespace
