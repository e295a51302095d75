/*
 * Keeps two overlay sprites on the piece's own sprite, each built when first shown.
 */
#include "map/furniture/CFurnitureWallIn.h"

#include "engine/Sprite.h"
#include "map/furniture/ShopFloor.h"

void CFurnitureWallIn::setWallSide(bool show) { cover(m_side, "wall_side.png", show); }
void CFurnitureWallIn::setWallTopFill(bool show) { cover(m_topFill, "wall_top_fill.png", show); }

void CFurnitureWallIn::cover(Ptr<Sprite>& overlay, const char* frame, bool show) {
    if (!show) return shopfloor::takeOff(overlay);
    if (!overlay) {
        engine::Frame* picture = engine::sheets().frame(frame);
        if (!picture) return;
        overlay = make<Sprite>(picture);
        overlay->setAnchor({0, 0});
    }
    // Without a sprite to hang on, the overlay is kept for a later call. Each showing copies the
    // mirroring again, since the piece may have turned.
    if (!m_sprite) return;
    if (!overlay->parent()) m_sprite->add(overlay);
    overlay->setFlipX(m_sprite->isFlipX());
}
