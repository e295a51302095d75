#include "core/cKivoSprite.h"

cKivoSprite::~cKivoSprite() { engine::textures().drop(texture()); }

void cKivoSprite::setScaleByWidth(float width) {
    if (size().width > 0) setScale(width / size().width);
}

void cKivoSprite::setScaleByHeight(float height) {
    if (size().height > 0) setScale(height / size().height);
}
