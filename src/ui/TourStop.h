// A screen's stop on the tour, on which the game shows itself. It stands at the end of the screen's own .cpp:
//
//     static TourStop stop{"recipe book", [] { return openPopup(new UIRecipeBook); }};
//
// `./run --tour=recipe` opens those with "recipe" in their name, and saves a picture of each.
#pragma once

#include <functional>
#include <string>

#include "core/Engine.h"

struct TourStop {
    // `open` brings the screen on stage and answers it; null means that it could not. It is left alone for `seconds`
    // before its picture is taken, and removed after that.
    TourStop(std::string name, std::function<Node*()> open, float seconds = 1);

    std::string name;
    std::function<Node*()> open;
    float seconds;
};
