// What is found in two places only: a lid that winks, and a coal that stays warm.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture lid("/Icon_Resources/Rmtrl/find_65", 80, 80, [](Canvas& c) {
    c.oval(40, 42, 33, 32).fill(ink::stone, ink::slate).outline(ink::walnut, 5);
    c.oval(40, 39, 27, 26).fill(ink::rose, ink::tomato).outline(ink::tomato.dark(0.4), 3);
    c.oval(31, 35, 4, 5.5).fill(ink::cocoa);
    c.path("M 44 36 Q 49 31 54 36").outline(ink::cocoa, 4);
    c.path("M 31 47 Q 41 56 51 47").outline(ink::cocoa, 4);
});

const Picture coal("/Icon_Resources/Rmtrl/find_68", 80, 80, [](Canvas& c) {
    c.oval(40, 42, 38, 36).glow(ink::orange.clear(0.7), ink::butter.clear(0));
    c.path("M 16 48 L 22 26 L 42 16 L 62 28 L 66 50 L 50 64 L 26 62 Z").fill(ink::slate.dark(0.3), ink::cocoa).outline(ink::cocoa, 4);
    c.path("M 26 34 L 38 42 L 34 56 M 38 42 L 54 36 M 54 36 L 58 48").outline(ink::orange, 5).outline(ink::butter, 2);
});

}  // namespace

}  // namespace pack
