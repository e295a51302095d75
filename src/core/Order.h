// Order, chance and indexes from outside, for lists of records or of pointers to them.
//
//     sortBy(list, &sMERCENARY::level, Order::falling);
//     auto* one = pick(list);  auto* prize = pickWeighted(list, &Prize::weight);
//     auto* ripe = firstOf(fields, [](const Field& one) { return one.isRipe(); });
//     auto* slot = at(slots, index);  int limit = nearest(limits, level);
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <iterator>
#include <type_traits>

#include "engine/Random.h"

enum class Order { rising, falling };

namespace detail {

// The element itself where the list holds pointers, else its address.
template <class T>
auto* pointerTo(T& element) {
    if constexpr (std::is_pointer_v<std::remove_cv_t<T>>)
        return element;
    else if constexpr (requires { element.operator->(); })
        return element.operator->();
    else
        return &element;
}

}  // namespace detail

// Sorts by a member, a function of the element or anything else that can be asked for a value. Equal ones keep their
// order.
template <class List, class Key>
void sortBy(List& list, Key key, Order order = Order::rising) {
    std::stable_sort(std::begin(list), std::end(list), [&](const auto& a, const auto& b) {
        return order == Order::rising ? std::invoke(key, a) < std::invoke(key, b)
                                      : std::invoke(key, b) < std::invoke(key, a);
    });
}

// The element at an index that a table, a file or an answer named; null outside the list.
template <class List, class Index>
auto* at(List& list, Index index) {
    using Pointer = decltype(detail::pointerTo(*std::begin(list)));
    const auto place = static_cast<int64_t>(index);
    if (place < 0 || place >= static_cast<int64_t>(std::size(list))) return Pointer(nullptr);
    return detail::pointerTo(*std::next(std::begin(list), place));
}

// The first record that fits, also in a list of pointers; null when none does.
template <class List, class Fits>
auto* firstOf(List& list, Fits fits) {
    const auto found = std::find_if(std::begin(list), std::end(list),
                                    [&](auto& element) { return fits(*detail::pointerTo(element)); });
    using Pointer = decltype(detail::pointerTo(*found));
    return found == std::end(list) ? Pointer(nullptr) : detail::pointerTo(*found);
}

// The entry at the index, or the first or last one when the index is outside; the neutral value of an empty list.
template <class List, class Index>
auto nearest(const List& list, Index index) {
    using Value = std::iter_value_t<decltype(std::begin(list))>;
    if (std::empty(list)) return Value();
    const auto last = static_cast<int64_t>(std::size(list)) - 1;
    return Value(*std::next(std::begin(list), std::clamp<int64_t>(static_cast<int64_t>(index), 0, last)));
}

// One by chance; null from an empty list.
template <class List>
auto* pick(List& list) {
    return at(list, std::empty(list) ? -1 : engine::randomBetween(0, static_cast<int>(std::size(list)) - 1));
}

// 0 to 99, for a chance in percent: `if (randomPercent() < chance) …`
inline int randomPercent() { return engine::randomBetween(0, 99); }

// One by chance, as often as its weight among the others'; those of weight 0 or less never come. Null when none can.
template <class List, class Weight>
auto* pickWeighted(List& list, Weight weight) {
    auto weightOf = [&](const auto& element) {
        return std::max<int64_t>(0, static_cast<int64_t>(std::invoke(weight, element)));
    };
    int64_t total = 0;
    for (const auto& element : list) total += weightOf(element);
    int64_t left = total > 0 ? static_cast<int64_t>((uint64_t{engine::randomBits()} << 32 | engine::randomBits()) %
                                                    static_cast<uint64_t>(total))
                             : -1;
    int index = -1;
    for (auto i = std::begin(list); left >= 0 && i != std::end(list); ++i, ++index) left -= weightOf(*i);
    return at(list, left < 0 && total > 0 ? index : -1);
}
