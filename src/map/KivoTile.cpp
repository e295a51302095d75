/*
 * Picks the picture while constructing: a file from "/Tile", a frame of the loaded sheets, or
 * nothing for any other kind. A failed load leaves the sprite null, which the destructor checks
 * for.
 */
#include "map/KivoTile.h"

#include "core/KivoUtility.h"
#include "engine/Sprite.h"

KivoTile::KivoTile(const std::string& name, int kind) : m_fileName(name), m_kind(kind) {
    if (kind == kFile) bitmapLoader();
    if (kind == kFrame) bitmapBackgroundTileLoader();
}

KivoTile::~KivoTile() {
    if (m_sprite) engine::textures().drop(m_sprite->texture());
}

void KivoTile::bitmapLoader() {
    if (Texture* texture = engine::textures().load(KivoUtility::getResourceFilePath("/Tile", m_fileName + ".png")))
        m_sprite = make<Sprite>(texture);
}

void KivoTile::bitmapBackgroundTileLoader() {
    if (engine::Frame* frame = engine::sheets().frame(m_fileName + ".png")) m_sprite = make<Sprite>(frame);
}
