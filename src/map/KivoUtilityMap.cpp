/*
 * Converts between cells of the staggered map and steps along its two axes, and finds the
 * rectangles that sprites cover in the window. arcShiftPos is the inverse of shiftPos. The
 * rectangle functions return an empty one without a sprite or map layer; otherwise they take the
 * position from the shared map and apply the layer's scale.
 */
#include "map/KivoUtilityMap.h"

#include <algorithm>
#include <cmath>

#include "core/KivoUtilityScene.h"
#include "engine/App.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"

IntPoint KivoUtility::shiftPos(int a, int b, int x, int y) {
    const int64_t across = int64_t{b} - a;  // a spoilt table may name any cell
    // The shift rounds down for negative values too, and y % 2 adds the stagger of an odd starting
    // row. From (5, 3), one step along b gives (6, 4) and one along a gives (5, 4).
    return {static_cast<int>(x + (across >> 1) + (across % 2 ? y % 2 : 0)), static_cast<int>(int64_t{y} + a + b)};
}

IntPoint KivoUtility::shiftPos(int a, int b, IntPoint from) { return shiftPos(a, b, from.x, from.y); }

IntPoint KivoUtility::arcShiftPos(int fromX, int fromY, int x, int y) {
    const int64_t rows = int64_t{y} - fromY, right = int64_t{x} - fromX;
    const int half = rows % 2 == 0 ? 0 : fromY % 2 ? 1 : -1;  // an odd row lies half a cell to the right
    // With `half` both sums are even, so nothing is lost in the division. From (5, 3) to (6, 4):
    // rows 1, right 1, half 1, which gives a = 0 and b = 1.
    return {static_cast<int>((rows + half) / 2 - right), static_cast<int>((rows - half) / 2 + right)};
}

IntPoint KivoUtility::arcShiftPos(IntPoint from, IntPoint to) { return arcShiftPos(from.x, from.y, to.x, to.y); }

int KivoUtility::squaredDistance(IntPoint from, IntPoint to) {
    // Distance follows the diagonal axes: a down-left neighbour is at 1, but the next cell in the
    // same row is a = -1, b = 1, so at 2.
    const IntPoint steps = arcShiftPos(from, to);
    return steps.x * steps.x + steps.y * steps.y;
}

Rect KivoUtility::getRectInMapWithCharacterSprite(const Node* sprite, Size box, Point offset, int floor) {
    const GameScene* scene = getGameScenePtr();
    if (!sprite || !scene || !scene->getLayerMap()) return {};
    const float zoom = scene->getLayerMap()->scaleX();
    const Size size = sprite->size();
    // Half of what the box exceeds the sprite by moves its corner back, which centres it: a box 70
    // wide on a sprite 50 wide starts 10 to the left, before zoom. A larger sprite causes no
    // shift.
    const Point growth{std::max(0.f, box.width - size.width), std::max(0.f, box.height - size.height)};
    const Point at = CIsometricMap::sharedMap()->GetRealPositionWithMapObject(sprite, floor);
    return Rect(at + (offset - growth / 2) * zoom, box * zoom);
}

Rect KivoUtility::getRectInMap(const Sprite* sprite, int floor, float growth) {
    const GameScene* scene = getGameScenePtr();
    if (!sprite || !scene || !scene->getLayerMap()) return {};
    const float zoom = scene->getLayerMap()->scale();
    const Point scale{zoom * sprite->scaleX(), zoom * sprite->scaleY()};
    const Size size{sprite->size().width * scale.x, sprite->size().height * scale.y};
    const Point at = CIsometricMap::sharedMap()->GetRealPositionWithMapObject(sprite, floor);
    // The position is that of the anchor, so the anchored share of the size is taken off to reach
    // the corner. Growth is a total, half of it on each side.
    return {at.x - size.width * sprite->anchor().x - scale.x * growth / 2,
            at.y - size.height * sprite->anchor().y - scale.y * growth / 2, size.width + scale.x * growth,
            size.height + scale.y * growth};
}

Rect KivoUtility::getRectInMapWithBalloonSprite(const Node* balloon, const Node* owner) {
    const GameScene* scene = getGameScenePtr();
    if (!balloon || !owner || !scene || !scene->getLayerMap()) return {};
    const Size pixels = balloon->size() * engine::kPixelsPerPoint;
    const Size size{std::trunc(pixels.width), std::trunc(pixels.height)};
    const Point beside{std::trunc(balloon->position().x), std::trunc(balloon->position().y)};
    const Point at =
        CIsometricMap::sharedMap()->GetRealPositionWithMapObject(owner) + beside * scene->getLayerMap()->scale();
    // The balloon is centred on its x and extends from its y. The zoom scales its distance from
    // the owner, not its size.
    return {at - Point{size.width / 2, 0}, size};
}
