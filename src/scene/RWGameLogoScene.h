// The first scene: the makers' logo.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Scene.h"

class RWGameLogoScene : public engine::Layer {
public:
    static engine::Scene* scene() NOT_BUILT(engine::make<engine::Scene>());
};
