// Lists that an answer sends whole.
#pragma once

#include <utility>
#include <vector>

#include "core/Row.h"

// Replaces the list by what `read` makes of each row: a record, or null to skip it. An empty list of rows empties it;
// an answer without the list changes nothing and gives false.
template <class List, class Read>
bool refill(List& list, Row rows, Read read) {
    if (!rows.isList()) return false;
    List fresh;
    for (Row row : rows) {
        auto record = read(row);
        if (!record) continue;
        if constexpr (requires { fresh.push_back(std::move(record)); })
            fresh.push_back(std::move(record));
        else
            fresh.push_back(*std::move(record));
    }
    list = std::move(fresh);
    return true;
}

// A list of plain whole numbers.
inline std::vector<int> integersIn(Row list) {
    std::vector<int> numbers;
    for (Row one : list) numbers.push_back(one.asInteger());
    return numbers;
}
