// A floor's layout as the server writes it: a text in JSON, a list of lists of numbers.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "core/Json.h"

// The first numbers of each list; those that are missing are 0, and whatever else stands in between is skipped. Nothing
// of a broken layout.
template <size_t count>
std::vector<std::array<int, count>> layoutRecords(std::string_view layout) {
    std::vector<std::array<int, count>> records;
    const engine::Value parsed = parseJson(layout);
    for (const engine::Value& row : parsed.list()) {
        size_t next = 0;
        std::array<int, count>& record = records.emplace_back();
        for (const engine::Value& value : row.list())
            if (value.kind() == engine::Value::Kind::whole && next < count) record[next++] = value.number();
    }
    return records;
}

// What stands on the map now, written the same way. The area is one of CIsometricMap's.
std::string furnitureLayout(int floor, int area);
std::string tileLayout(int floor);
