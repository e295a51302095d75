/*
 * Converts between window points, map points and cells, and uses the results to hide sprites
 * outside the window and to keep the map covering it. A touch goes through getMapPosFromScrPos and
 * then getTilePosFromMapPos to become a cell. Scrolling and zooming are limited by two corner
 * tiles, which setFirstLastTile has to pick first; without them a drag yields zero and the layer
 * stays put. World points grow upwards, while rows are counted downwards, hence the subtractions
 * from the window height.
 */
#include <algorithm>
#include <cmath>

#include "engine/Node.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/Furniture.h"

namespace {

// The cells whose tiles lie in the corners of what the player may see.
struct View {
    IntPoint topLeft, bottomRight;
};
constexpr View kShopView{{10, 23}, {42, 109}}, kFarmView{{110, 33}, {139, 99}};

// A person's picture is 50 points wide and stands on the middle of its cell.
constexpr int kPersonLeft = 47, kPersonBelow = 4;

constexpr float kBalloonAcross = 50, kBalloonUp = 62;

}  // namespace

// --- Cells and points

IntPoint CIsometricMap::getMapPosFromScrPos(Point screen, int floor) const {
    if (!m_layerMap) return {};
    const Point at = m_layerMap->fromWorld(screen);
    // Taking off the height of the floors below lets getTilePosFromMapPos treat a point on an
    // upper floor as one on the ground.
    return {static_cast<int>(at.x), static_cast<int>(at.y) - static_cast<int>(kFloorHeight) * floor};
}

IntPoint CIsometricMap::getTilePosFromMapPos(int mapX, int mapY) const {
    const GridSize ground = gridSize(0);
    const float w = m_tileSize.width, h = m_tileSize.height;
    // From the corner of the box around the first cell.
    const float x = std::trunc(w / 2 - std::trunc(m_start.x) + static_cast<float>(mapX));
    const float y = std::trunc(h / 2 - std::trunc(m_start.y) + std::trunc(m_window.height - static_cast<float>(mapY)));
    // Even rows lie in boxes one under the other. The two cells of the next odd row look into each box from its
    // corners.
    const float column = std::round(x / w), row = std::floor(y / h);
    // With tiles of 100 by 50, the point x 120, y 30 gives column 1, row 0, across 20 and middle
    // 25. It is then not above (15 > 30 fails) but right (35 > 30), which means cell (1, 0). At y
    // 45 both tests fail, which means the odd row's cell (0, 1).
    const float across = x - w * column, middle = h / 2 + h * row;
    const bool above = middle - across / 2 > y, right = middle + across / 2 > y;
    const int cellX = static_cast<int>(column) - (!above && right ? 0 : 1);
    const int cellY = 2 * static_cast<int>(row) + (above && right ? -1 : !above && !right ? 1 : 0);
    // A point beyond the ground is moved to the edge, so the caller always gets a cell and cannot
    // tell a miss from a hit.
    return {std::clamp(cellX, 0, ground.columns - 1), std::clamp(cellY, 0, ground.rows - 1)};
}

IntPoint CIsometricMap::getNextMapPosFromTilePos(IntPoint cell) const {
    const auto w = static_cast<int64_t>(m_tileSize.width), h = static_cast<int64_t>(m_tileSize.height);
    // Odd rows are shifted by half a tile. Here h serves as half of w, so tiles must be twice as
    // wide as high. With 100 by 50 and no start offset, cell (1, 0) gives 100 + 50 - 47 = 103 and
    // cell (0, 1) gives 100 - 47 = 53.
    const int64_t x = w * cell.x + (cell.y % 2 ? w : h) - kPersonLeft + static_cast<int>(m_start.x);
    const int64_t y = h / 2 + h / 2 * cell.y + static_cast<int>(m_start.y) - kPersonBelow;
    return {static_cast<int>(x), static_cast<int>(static_cast<int64_t>(m_window.height) - y)};
}

IntPoint CIsometricMap::getMapPosAddXY(int x, int y, int stepsB, int stepsA) {
    const GridSize ground = gridSize(0);
    const auto step = [&](int right, int down) {
        // A step off the ground is dropped and the position stays, so the walk stops at the edge.
        if (ground.has(x + right, y + down)) x += right, y += down;
    };
    for (int i = 0; i < std::abs(stepsB); ++i) {
        // The column changes only on every other step because odd rows are shifted. From (3, 4),
        // two steps forward lead to (3, 5) and (4, 6); one step back leads to (2, 3).
        const int odd = y % 2;
        stepsB > 0 ? step(odd, 1) : step(odd - 1, -1);
    }
    for (int i = 0; i < std::abs(stepsA); ++i) step(y % 2 - 1, 1);
    return {x, y};
}

Point CIsometricMap::getTilePoint(int x, int y) const {
    // The ground floor is asked first, and the first floor with a tile decides. Without any tile
    // the result is the zero point.
    for (int floor : {0, -1, 1, 2})
        if (const KivoSpriteMap* tile = getTileSprite(x, y, floor)) return tile->position();
    return {};
}

KivoSpriteMap* CIsometricMap::getTileSprite(int x, int y, int floor) const { return m_tileSprites.at(x, y, floor); }

KivoSpriteMap* CIsometricMap::getShopTileKivoSpriteMap(int x, int y, int floor) const {
    return isShopTileArea(x, y, kAnyArea, floor) ? getTileSprite(x, y, floor) : nullptr;
}

// --- What the window shows

bool CIsometricMap::isInWindow(Point world) const {
    // The slack grows with the zoom, so sprites that are partly in view are kept. With a tile
    // width of 100 and scale 0.5 it is 100: x may run from -100 to the width plus 100, y from -150
    // to the height plus 50.
    const float margin = 2 * m_tileSize.width * mapScale();
    return world.x > -margin && world.x < m_window.width + margin && world.y > -1.5f * margin &&
           world.y < m_window.height + margin / 2;
}

float CIsometricMap::mapScale() const { return m_layerMap ? m_layerMap->scale() : 1; }

bool CIsometricMap::isSpriteInVisibleArea(const Node* sprite, int floor) const {
    return isInWindow(GetRealPositionWithMapObject(sprite, floor));
}

bool CIsometricMap::isSpriteInVisibleAreaCharac(const Node* sprite, int floor) const {
    const Point at = GetRealPositionWithMapObject(sprite, floor);
    const float g = m_tileSize.width * mapScale();
    return at.x > -0.8f * g && at.x < m_window.width - 0.4f * g && at.y > -10 * g && at.y < m_window.height - 0.2f * g;
}

void CIsometricMap::setIsometricMapVisiblility() {
    // Thousands of tiles share a few parents, so each parent's place is worked out once.
    const Node* parent = nullptr;
    engine::Transform toWorld;
    const auto isShown = [&](const Node& sprite) {
        if (!sprite.parent()) return isInWindow({});
        // The kept transform is valid only during this call, since the layer may move between
        // calls. Starting from a null parent makes the first sprite with a parent fill it in.
        if (sprite.parent() != parent) {
            parent = sprite.parent();
            toWorld = parent->toWorld();
        }
        return isInWindow(toWorld * sprite.position());
    };
    for (const Ptr<KivoSpriteMap>& tile : m_arrayTiles) tile->setVisible(isShown(*tile));
    // Being in the window is not enough for furniture: a piece hidden by focus or drawn by a
    // character stays invisible.
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        if (piece && piece->getM_sprite())
            piece->getM_sprite()->setVisible(!piece->m_isHiddenByFocus && !piece->m_isDrawnByCharacter &&
                                             isShown(*piece->getM_sprite()));
}

Point CIsometricMap::GetRealPositionWithMapObject(const Node* sprite, int floor) const {
    return sprite && sprite->parent() ? sprite->parent()->toWorld(sprite->position()) : Point();
}

Point CIsometricMap::GetRealPositionWithCharacter(const Node* sprite, int floor) const {
    if (!sprite || !m_layerMap) return {};
    const float up = kFloorHeight * static_cast<float>(floor);
    // On the ground floor, a sprite at (10, 20) has its balloon at (60, 82) in the layer, before
    // the layer's own scale and place are applied.
    const Point head = sprite->position() + Point{kBalloonAcross, kBalloonUp + up};
    return m_layerMap->toParent() * head + Point{0, up};
}

// --- How far the player may look

void CIsometricMap::setFirstLastTile(int area) {
    // Any area other than kFarm gets the shop's view.
    const View& view = area == kFarm ? kFarmView : kShopView;
    m_firstTile = getTileSprite(view.topLeft.x, view.topLeft.y, 0);
    m_lastTile = getTileSprite(view.bottomRight.x, view.bottomRight.y, 0);
}

Point CIsometricMap::GetModifiedPointWithMovedPoint(Point drag) const {
    if (!m_firstTile || !m_lastTile) return {};
    const Point first = GetRealPositionWithMapObject(m_firstTile) + drag;
    const Point last = GetRealPositionWithMapObject(m_lastTile) + drag;
    // Each direction is judged by where the corners would end up, and a drag that would bare an
    // edge is cancelled whole, not shortened. With a window 640 high and the first tile at y 650,
    // a drag of -20 would leave it at 630, so y becomes 0.
    if ((drag.y < 0 && first.y < m_window.height) || (drag.y > 0 && last.y > 0)) drag.y = 0;
    if ((drag.x > 0 && first.x > 0) || (drag.x < 0 && last.x < m_window.width)) drag.x = 0;
    return drag;
}

void CIsometricMap::SetMapLayerPositionByScale() {
    if (!m_firstTile || !m_lastTile || !m_layerMap) return;
    const Point first = GetRealPositionWithMapObject(m_firstTile), last = GetRealPositionWithMapObject(m_lastTile);
    Point move;
    // Closes gaps that a change of scale has opened. With a window 640 high and the first tile at
    // y 600, the layer moves up by 40. If the map is too small to cover both edges, the top wins,
    // and the left does likewise below.
    if (first.y < m_window.height)
        move.y = m_window.height - first.y;
    else if (last.y > 0)
        move.y = -last.y;
    if (first.x > 0)
        move.x = -first.x;
    else if (last.x < m_window.width)
        move.x = m_window.width - last.x;
    // World distances are added directly to the layer's position, which fits as long as its
    // parents neither scale nor turn it.
    m_layerMap->setPosition(m_layerMap->position() + move);
}
