// Boxes around sprites, as touches are tested against them.
#include <algorithm>

#include "core/KivoUtility.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"

// The scaled size is laid around the position by the anchor: 40x20 at scale 2, anchored in its
// middle at (100, 100), gives the corner (60, 80) and the size 80x40. A side raised to `least`
// grows equally both ways, so the middle stays.
Rect KivoUtility::getRect(const Node* node, float least) {
    if (!node) return {};
    const Size own = node->size(), size{own.width * node->scaleX(), own.height * node->scaleY()};
    Rect box(node->position() - Point{size.width * node->anchor().x, size.height * node->anchor().y}, size);
    // Whether it is too small goes by the size without its scale.
    if (own.width < least) box = {box.x - (least - box.width) / 2, box.y, least, box.height};
    if (own.height < least) box = {box.x, box.y - (least - box.height) / 2, box.width, least};
    return box;
}

// The growth is shared by the two ends: 10 moves the corner by 5 and makes each side 10 longer. A
// negative growth counts as 0.
Rect KivoUtility::getRectLabel(const Node* label, float growth) {
    const Rect box = getRect(label);
    const float by = label ? std::max(growth, 0.f) : 0;
    return {box.x - by / 2, box.y - by / 2, box.width + by, box.height + by};
}

// Takes the position as the lower left corner and grows around the middle: 100x50 at (10, 10) with
// factor 2 gives 200x100 from (-40, -15).
Rect KivoUtility::RectMakeBySprite(const Node* sprite, float factor) {
    if (!sprite) return {};
    const Size size = sprite->size() * factor;
    return {sprite->position() - getAdjPosBySpriteSize(sprite, size), size};
}

Rect KivoUtility::RectMakeBySpriteSize(const Node* sprite, bool centred, Size size, Point offset) {
    if (!sprite) return {};
    return {sprite->position() + offset - (centred ? getAdjPosBySpriteSize(sprite, size) : Point()), size};
}

Point KivoUtility::getAdjPosBySpriteSize(const Node* sprite, Size size) {
    return sprite ? Point{size.width - sprite->size().width, size.height - sprite->size().height} / 2 : Point();
}

// The growth is added at both ends: 40x20 with {10, 10} gives 60x40 from (-10, -10).
Rect KivoUtility::getBoundingBox(const Node* node, Size growth) {
    if (!node) return {};
    const Size size = node->box().size();
    return {-growth.width, -growth.height, size.width + 2 * growth.width, size.height + 2 * growth.height};
}

bool KivoUtility::PtInRect(const Node* sprite, Point at) {
    return sprite && sprite->isVisible() && getRect(sprite).contains(at);
}

// Only the size of the grown box is used; it is centred on the position whatever the anchor is.
bool KivoUtility::AreaTouchCheck(const Touch& touch, const Node* node, Point offset) {
    if (!node) return false;
    const Size size = getBoundingBox(node, {10, 10}).size();
    return Rect(node->position() + offset - Point{size.width, size.height} / 2, size).contains(touch.point);
}
