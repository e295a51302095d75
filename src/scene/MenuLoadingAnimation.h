// The title's picture: the company's logo bobs in its corner, and six details move. Whoever lets the player wait may
// show it.
#pragma once

#include "engine/Scene.h"

class MenuLoadingAnimation : public engine::Layer {
public:
    MenuLoadingAnimation();
};
