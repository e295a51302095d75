// Cells of a data table, read into the members of a record.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <iterator>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/Value.h"

namespace cells {

// The leading numbers of a list such as "3,5;8". Empty pieces are skipped.
std::vector<int> numbersIn(std::string_view text, std::string_view delimiters = ",");
// Several such lists, as in "3,5^8,1".
std::vector<std::vector<int>> listsIn(std::string_view text, char between = '^');

// The same for lists of N numbers each. A number that is missing is that of the list before, at first 0.
template <size_t N>
std::vector<std::array<int, N>> rowsIn(std::string_view text, char between = '^') {
    std::vector<std::array<int, N>> rows;
    std::array<int, N> row{};
    for (const std::vector<int>& numbers : listsIn(text, between)) {
        std::copy_n(numbers.begin(), std::min(numbers.size(), N), row.begin());
        rows.push_back(row);
    }
    return rows;
}

// The pieces of a list, empty ones too.
std::vector<std::string> partsIn(std::string_view text, char between);

inline void read(const char* text, std::string& out) {
    out = text;
}
inline void read(const char* text, bool& out) {
    out = engine::toBool(text);
}
inline void read(const char* text, float& out) {
    out = engine::toFloat(text);
}
inline void read(const char* text, double& out) {
    out = engine::toDouble(text);
}

template <class T>
requires(std::is_enum_v<T> || std::is_integral_v<T>) void read(const char* text, T& out) {
    out = static_cast<T>(sizeof(T) > sizeof(int) ? engine::toInt64(text) : engine::toInt(text));
}

// A list column adds its numbers to a vector, or fills an array from the front: what is too much is left out, and
// places without a number keep theirs.
inline void read(const char* text, std::vector<int>& out, const char* delimiters = ",") {
    const auto numbers = numbersIn(text, delimiters);
    out.insert(out.end(), numbers.begin(), numbers.end());
}
template <class List>
requires(
    requires(List& list) { std::size(list); } &&
    !requires(List & list) { list.clear(); }) void read(const char* text, List& out, const char* delimiters = ",") {
    const auto numbers = numbersIn(text, delimiters);
    std::copy_n(numbers.begin(), std::min(numbers.size(), std::size(out)), std::begin(out));
}

}  // namespace cells
