// What is said by chance, but comes again only after all the rest.
//
//     const Riddle* next = m_turns.pick(riddles, &Riddle::question);
#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <map>
#include <string>
#include <vector>

#include "core/Order.h"

class Turns {
public:
    // From a list of records or of pointers to them; null from an empty one. `words` tells one from another.
    template <class List, class Words>
    auto* pick(const List& list, Words words) {
        const auto turnOf = [&](const auto& one) {
            const auto said = m_turns.find(std::invoke(words, *detail::pointerTo(one)));
            return said == m_turns.end() ? 0 : said->second;
        };
        std::vector<decltype(at(list, 0))> unsaid;
        for (const auto& one : list)
            if (turnOf(one) == 0) unsaid.push_back(detail::pointerTo(one));
        auto* next = ::pick(unsaid);
        if (!next && !std::empty(list)) next = detail::pointerTo(*std::ranges::min_element(list, {}, turnOf));
        if (next) m_turns[std::invoke(words, *next)] = ++m_turn;
        return next;
    }

private:
    std::map<std::string, int> m_turns;  // when each was said last
    int m_turn = 0;
};
