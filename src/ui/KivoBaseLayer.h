// The base of every screen and popup: it tells the shop floor which screen was opened last, and declares what all of
// them may be asked for.
#pragma once

#include "core/Engine.h"
#include "engine/Scene.h"

class KivoBaseLayer : public engine::Layer {
public:
    KivoBaseLayer();

    virtual void BackToGamePlay() {}                   // leaves, and hands control back to the shop floor
    virtual void resetMyProfilePic(Texture* photo) {}  // the player has a new photo
};
