#include "kit/Kit.h"

#include <algorithm>
#include <stdexcept>

namespace pack::kit {

int number(const Words& words, int last) {
    for (int number = 1; number <= last; ++number)
        if (word(words, 0) == std::to_string(number)) return number;
    throw std::runtime_error("expected a number from 1 to " + std::to_string(last));
}

Ink grade(int number) {
    constexpr Ink kGrades[] = {ink::wood, ink::mint, ink::sky, ink::plum, ink::butter, ink::rose, ink::tomato};
    return kGrades[number - 1];
}

void label(Canvas& c, const std::string& word, double x, double y, double size, double widest, Ink ink) {
    if (!word.empty()) drawLabel(c, word, x, y, size, widest, ink);
}

void title(Canvas& c, const std::string& text, double x, double y, double size, double widest, Ink ink) {
    size *= std::min(1., widest / std::max(c.textWidth(text, size), 1.));
    c.text(text, x, y, size, ink, size * 0.025, ink);
}

}  // namespace pack::kit
