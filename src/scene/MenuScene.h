// The title: it brings the game's data up to date, logs the player in and hands over to the shop floor.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Scene.h"

class MenuScene : public engine::Layer {
public:
    static constexpr int kTag = 109;  // in the engine's scene
    static engine::Scene* scene() NOT_BUILT(engine::make<engine::Scene>());
};
