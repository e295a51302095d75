/*
 * Splits the text of a cell by scanning views of it, so that only the results are copied.
 */
#include "core/Cells.h"

namespace cells {

std::vector<int> numbersIn(std::string_view text, std::string_view delimiters) {
    std::vector<int> numbers;
    for (size_t end = 0;;) {
        const size_t start = text.find_first_not_of(delimiters, end);
        if (start == std::string_view::npos) return numbers;
        // After the last number the search gives npos; cut to the text's size, it lets the next
        // round end.
        end = std::min(text.find_first_of(delimiters, start), text.size());
        numbers.push_back(engine::toInt(text.substr(start, end - start)));
    }
}

std::vector<std::vector<int>> listsIn(std::string_view text, char between) {
    std::vector<std::vector<int>> lists;
    for (size_t start = 0; start < text.size();) {
        const size_t end = std::min(text.find(between, start), text.size());
        // "3^^8" gives two lists, but ",^8" begins with an empty one.
        if (end > start) lists.push_back(numbersIn(text.substr(start, end - start)));
        start = end + 1;
    }
    return lists;
}

std::vector<std::string> partsIn(std::string_view text, char between) {
    std::vector<std::string> parts;
    // "a,,b" gives three pieces, "a," just one, since nothing is left after the comma.
    while (!text.empty()) {
        const size_t end = text.find(between);
        parts.emplace_back(text.substr(0, end));
        text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
    }
    return parts;
}

}  // namespace cells
