#include "core/Cells.h"

namespace cells {

std::vector<int> numbersIn(std::string_view text, std::string_view delimiters) {
    std::vector<int> numbers;
    for (size_t end = 0;;) {
        const size_t start = text.find_first_not_of(delimiters, end);
        if (start == std::string_view::npos) return numbers;
        end = std::min(text.find_first_of(delimiters, start), text.size());
        numbers.push_back(engine::toInt(text.substr(start, end - start)));
    }
}

}  // namespace cells
