// The browns, papers and grades that all designs of the kit share, and how they write their words.
#pragma once

#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack::kit {

const Ink dark = ink::walnut.towards(ink::cocoa, 0.28);   // plates, tabs, beams
const Ink seam = ink::oak.clear(0.4);                     // the fine line around what lies on paper
const Ink page = ink::white.towards(ink::milk, 0.5);      // what is read
const Ink hollow = ink::cream.dark(0.07);                 // where something may lie one day

inline std::string word(const Words& words, size_t index, const std::string& otherwise = "") {
    return index < words.size() ? words[index] : otherwise;
}
Ink cloth(const std::string& colour);      // dark enough for light letters
int number(const Words& words, int last);  // the first word, from 1 to `last`; throws for any other
Ink grade(int number);                     // from 1, wood, to 7, tomato

// A text or, with "@NAME", an icon in the middle of the room; it shrinks until it fits.
void label(Canvas& c, const std::string& word, double x, double y, double size, double widest, Ink ink = ink::cocoa);
// A title: the same, with bold letters.
void title(Canvas& c, const std::string& text, double x, double y, double size, double widest, Ink ink = ink::cream);

}  // namespace pack::kit
