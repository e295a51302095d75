// A stop of the tour that looks at the shop floor itself: `TourStop stop{"balloons", viewFloor<Crowd>};`
#pragma once

#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "ui/TourStop.h"

// Opens a view of the shop floor: it changes the floor as it is made, and puts all back in its `onExit`.
template <class View>
Node* viewFloor() {
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor) return nullptr;
    auto* view = make<View>(*floor);
    floor->add(view);
    return view;
}
