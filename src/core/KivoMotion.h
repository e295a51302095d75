// Two ways in which small things move over the shop.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include "core/Engine.h"

// Thrown over there, it squashes as it lands.
struct KivoDrop {
    static engine::Action* create(Point from, Point by, float scale);
};

// Flies off along a curve, then grows and fades.
struct KivoOut {
    struct Curve {
        Point control1, control2;  // from the start
        Point end;
    };
    static engine::Action* create(Point from, const Curve& curve, float scale);
};
