// The game's sprite: it lets go of its picture in the texture cache as it dies.
#pragma once

#include "core/Engine.h"
#include "engine/Sprite.h"

class cKivoSprite : public engine::Sprite {
public:
    using engine::Sprite::Sprite;
    ~cKivoSprite() override;

    // --- Second ways: KivoUtility::scaleToWidth, for all nodes
    void setScaleByWidth(float width);
    void setScaleByHeight(float height);
};
