// The tour on which the game shows itself: it opens one screen after another and saves a picture of each.
//
// Each screen has its stop at the end of its own .cpp:
//
//     static TourStop stop{"recipe book", [] { return openPopup(new UIRecipeBook); }};
//
// `./run --tour=recipe` opens those with "recipe" in their name.
#pragma once

#include <functional>
#include <string>

#include "core/Engine.h"
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"

struct TourStop {
    // `open` brings the screen on stage and answers it; null means that it could not. It is left alone for `seconds`
    // before its picture is taken, and removed after that.
    TourStop(std::string name, std::function<Node*()> open, float seconds = 1);

    std::string name;
    std::function<Node*()> open;
    float seconds;
};

// Opens a view of the shop floor: it changes the floor as it is made, and puts all back in its `onExit`.
template <class View>
Node* viewFloor() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return nullptr;
    auto* view = make<View>(*floor);
    floor->add(view);
    return view;
}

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
