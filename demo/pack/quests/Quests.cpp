// The line of one thing to do: a dark plate for the count, and room for words.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture row("UI_Resources_Q/Image_UI_Quest/quest_row", 646, 94, [](Canvas& c) {
    c.box(3, 3, 640, 88, 18).fill(ink::butter.light(0.35), ink::butter).outline(ink::oak, 2);
    c.box(22, 20, 96, 54, 16).fill(ink::oak.dark(0.1), ink::walnut).outline(ink::walnut.dark(0.2), 1.5);
});

}  // namespace

}  // namespace pack
