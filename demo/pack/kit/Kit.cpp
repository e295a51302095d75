/*
 * Turns the words of a design into values that can be drawn with: a cloth dark enough for light
 * letters, a number within its range, the ink of a grade. The number must be checked before a
 * grade is taken, for it becomes an index.
 */
#include "kit/Kit.h"

#include <algorithm>
#include <stdexcept>

namespace pack::kit {

Ink cloth(const std::string& colour) {
    constexpr Ink kPalest{0xEED99A};  // of the light inks that the game writes with
    const Ink dye = ink::named(colour);
    Ink cloth = dye;
    // Each try starts again from the dye, so the channels keep their proportions: at a part of
    // 0.8, 0.5 and 0.25 become 0.4 and 0.2.
    for (double part = 1; part > 0 && ink::contrast(cloth, kPalest) < 4.5; part -= 0.01)
        cloth.r = dye.r * part, cloth.g = dye.g * part, cloth.b = dye.b * part;  // as vivid as before
    return cloth;
}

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
