// The tour on which the game shows itself: it opens one screen after another and saves a picture of each.
// Each screen has its stop at the end of its own .cpp (ui/TourStop.h).
#pragma once

#include <string>

#include "core/Engine.h"
#include "screens/hud/GameSceneUI.h"

namespace tour {

// The scenes of the start come by themselves, in this order. Each is known by the tag of its layer.
struct StartScene {
    const char* name;
    int tag;
    float seconds;               // from its coming to its picture
    int cover = Node::kNoTag;    // not while the layer has a child with this tag
};
inline constexpr StartScene kStart[] = {
    {"logo", 112, 0.5f},
    {"title", 109, 0.4f},
    {"loading screen", 101, 1},
    {"shop floor", 101, 2, GameSceneUI::kLoadingTag},
};

struct Settings {
    std::string pictures;        // the folder for them
    std::string names;           // only the screens whose name contains this
    bool screens = true;         // else it leads to the shop floor and plays there by itself
};

// Goes through the scenes of the start and then opens the screens; after the last one the game ends.
void start(const Settings& settings);

// How many scenes and screens did not open so far; the log tells which.
int failures();

}  // namespace tour
