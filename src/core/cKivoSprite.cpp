/*
 * Drops the sprite's texture from the cache on destruction and passes scaling on to KivoUtility.
 */
#include "core/cKivoSprite.h"

#include "core/KivoUtility.h"

// The base sprite is still whole while this body runs, so texture() can be asked.
cKivoSprite::~cKivoSprite() { engine::textures().drop(texture()); }

void cKivoSprite::setScaleByWidth(float width) {
    KivoUtility::scaleToWidth(this, width);
}

void cKivoSprite::setScaleByHeight(float height) {
    KivoUtility::scaleToHeight(this, height);
}
