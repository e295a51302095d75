// Decoration mode under the player's finger: picking a piece up, and dragging it.
#include <limits>
#include <tuple>

#include "commands/inventory/KivoSendDataItem.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/dialogs/PopupManager.h"
#include "state/player/PlayerFloors.h"

bool GameSceneDeco::isDisableMapTileMove() const {
    return m_place == kShopList || m_popupState != kNone || (m_cursor && m_cursor->getM_isTouchedInCircle());
}

bool GameSceneDeco::isRealFurnitureSelected() const {
    return m_isTouching && (m_map.getM_isFurnitureclicked() || m_map.getM_tileClicked());
}

void GameSceneDeco::touchBegan(Point at) {
    // Kept for every touch, even those that are turned away below.
    m_touchBegan = at;
    if (m_bResourceDownload || m_place == kShopList) return;
    m_isTouching = true;
    // While a cursor is up, the touch concerns only what the cursor belongs to, and no other piece
    // can be picked.
    if (m_cursor) {
        const bool isPiece = m_cursor->kind() == CursorCircle::kPiece;
        // The circle is asked before the kind is looked at, so it hears of the touch for a laid
        // tile too.
        if (m_cursor->isTouchBeganInCircle(at) && isPiece) m_map.setM_isFurnitureclicked(true);
        const Furniture* piece = selected();
        if (isPiece && piece) holdAt(at, piece->tile());
        if (!isPiece && m_laidTile) holdAt(at, {m_laidTile->getM_tileX(), m_laidTile->getM_tileY()});
        return;
    }
    if (m_map.getM_isFurnitureclicked() || m_map.getM_tileClicked()) return;
    // No piece can be picked while a save of the shop is under way.
    if (isRelocating() && !KivoSendDataItem::isSavingMyShop()) pick(at);
    // pick may just have selected a piece. The flag lets the same touch go on as a drag, since
    // isRealFurnitureSelected asks for it.
    if (m_map.getM_isFurnitureSelected()) m_map.setM_isFurnitureclicked(true);
}

// What is dragged keeps its place under the finger, which may hold it anywhere.
void GameSceneDeco::holdAt(Point finger, IntPoint cell) {
    const int floor = m_map.m_focusedFloor;
    const KivoSpriteMap* tile = m_map.getTileSprite(cell.x, cell.y, floor);
    // With the tile at (200, 100) and the finger at (210, 90) the gap is (-10, 10); when the
    // finger goes on to (260, 90), touchMoved works with (250, 100). Without a tile sprite the old
    // gap stays.
    if (tile) m_gap = m_map.GetRealPositionWithMapObject(tile, floor) - finger;
}

// Takes the piece that lies on top of the others: the one nearest to the viewer.
void GameSceneDeco::pick(Point at) {
    const auto depth = [](const Furniture& piece) {
        // Compared from left to right: y 40 wins over 39, at the same y x 20 wins over 22, and on
        // the same cell the higher slot wins.
        return std::tuple(piece.getM_tileY(), -piece.getM_tileX(), piece.m_tileSlot);
    };
    const Furniture* best = nullptr;
    // canPick comes last, so pieces that could not win are spared its tests.
    for (const auto& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (piece && (!best || depth(*piece) > depth(*best)) && canPick(*piece, at)) best = piece;
    if (!best) return;
    m_map.setSelectFurniture(best->getM_objectID());
    m_map.setM_isFurnitureValidLocation(true);  // it stands there
    createCircleCursor();
    holdAt(at, best->tile());
    CFurnitureMng::sharedMng()->setInWallSide();
}

bool GameSceneDeco::canPick(const Furniture& piece, Point at) const {
    constexpr int kSolid = 100;
    const int kind = piece.getKind(), floor = m_map.m_focusedFloor;
    if (piece.getM_floor() != floor || kind == kindHidden || kind == kindPlotFence || kind == kindStairs ||
        kind == kindMovingWalk ||
        !m_map.isRealShopTile(piece.getM_tileX(), piece.getM_tileY(), CIsometricMap::kAnyArea, floor))
        return false;
    // A see-through inner wall on floor 1 lets the touch pass to what else is there.
    if (floor == 1 && kind == kindWallIn && piece.getM_sprite() && piece.getM_sprite()->opacity() < kSolid)
        return false;
    // Before the purchase is made, only the piece being bought can be taken.
    if (isBeforeBuyItem() && piece.getM_objectID() != m_buyingId) return false;
    return CFurnitureUtil::isTouchFurnitureByAlpha(piece, at);
}

void GameSceneDeco::touchMoved(Point at) {
    if (m_popupState != kNone || m_place == kShopList) return;
    if (m_bResourceDownload) {
        constexpr unsigned kStillLoading = 14;
        return PopupManager::getInstance()->pushPopupOneButton(kStillLoading);
    }
    if (!isRealFurnitureSelected()) return;
    if (m_cursor) at += m_gap;
    const IntPoint under = m_map.getMapPosFromScrPos(at, m_map.m_focusedFloor);
    IntPoint cell = m_map.getTilePosFromMapPos(under.x, under.y);
    if (cell == IntPoint{}) return;
    // A cell out of reach leaves the piece where it is, except for a boat, which goes to the
    // nearest mooring instead.
    if (!isMovableShopTile(cell)) {
        const auto mooring = nearestMooring(cell);
        if (!mooring) return;
        cell = *mooring;
    }
    moveObject(cell.x, cell.y);
}

void GameSceneDeco::moveObject(int x, int y) {
    // A finger sends many moves within one cell, and only a new cell is worth the work. A tile is
    // compared with the laid one, all else by the map.
    const bool isElsewhere = m_itemKind != kTile
                                 ? m_map.isChangeMousePos(x, y)
                                 : m_laidTile && (m_laidTile->getM_tileX() != x || m_laidTile->getM_tileY() != y);
    if (!isElsewhere) return;
    m_map.getM_tileClicked() ? moveObjectTile(x, y) : moveObjectFurniture(x, y);
}

// A boat that is dragged over land stays in the water, as near as it can be.
std::optional<IntPoint> GameSceneDeco::nearestMooring(IntPoint cell) const {
    const Furniture* boat = selected();
    const int size = PlayerFloors::sharedData()->getM_farmSize();
    if (m_map.getM_tileClicked() || !boat || boat->getKind() != kindBoat || size < 2) return {};
    std::optional<IntPoint> nearest;
    int best = std::numeric_limits<int>::max();
    for (int i = 1; i < size; ++i) {
        // The moorings lie in a line at x -5, with y from 1, so isItsGround accepts them: a farm
        // size of 4 gives y 1, 2 and 3. Of two that are equally near, the lower y is kept. Whether
        // the place is free is judged later, in moveObjectFurniture.
        const IntPoint mooring = KivoUtility::shiftPos(-5, i, CIsometricMap::kFarmOrigin);
        const int distance = KivoUtility::squaredDistance(mooring, cell);
        if (distance < best) best = distance, nearest = mooring;
    }
    return nearest;
}

void GameSceneDeco::moveObjectTile(int x, int y) {
    const int floor = m_map.m_focusedFloor;
    const FurnitureData* item = FurnituresManager::getInstance()->getItemByID(m_itemType);
    if (!m_laidTile || (item && !m_map.isShopTileArea(x, y, item->isGarden ? 2 : 1, floor))) return;
    // The order matters: the old cell gets back the kind it had, then the kind in the new cell is
    // remembered, and then that cell is covered. Remembering first would overwrite the kind owed
    // to the old cell.
    m_map.setNewTile(m_laidTile->getM_tileX(), m_laidTile->getM_tileY(), m_map.getPreTileKind(), floor);
    m_map.setPreTileKind(x, y, floor);
    m_map.setNewTile(x, y, m_itemType, floor);
    m_map.reloadShopTiles(floor);
    m_laidTile = m_map.getShopTileKivoSpriteMap(x, y, floor);
}

void GameSceneDeco::moveObjectFurniture(int x, int y) {
    Furniture* piece = selected();
    if (!piece) return;
    constexpr int kShop = 1;
    const PlayerFloors& player = *PlayerFloors::sharedData();
    if (m_itemKind == kindWall && !isRelocating()) {
        if (!m_map.isShopArea(x, y, kShop, 0)) return;
    } else {
        if (!m_map.isShopTileArea(x, y, player.getM_mapArea(), piece->getM_floor())) return;
        const int row = KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, {x, y}).y;
        // Rows count from 0: in a shop of size 10 only row 9, the last one, will do.
        if (piece->getKind() == kindDriveThru && row + 1 != player.getM_shopSizeY(0)) return;  // it faces the street
    }

    const bool valid = isCanFurnitureSet(x, y, false);
    showValidity(valid);
    // A chair with no fitting table beside it keeps its direction.
    if (valid && piece->getKind() == kindChair)
        if (const auto direction = directionToTable({x, y}, piece->getM_floor())) {
            piece->setDirection(*direction);
            piece->rotateByDirectionValue();
        }
    if (valid || piece->getKind() != kindPlot) m_map.setSelectFurniture(piece->getM_objectID());
    // The piece follows the finger even where it is not valid; only what showValidity shows tells
    // the difference.
    piece->moveByTile(x, y, true, true);
    CFurnitureMng::sharedMng()->setUnusableSign();
    m_scene->reorderObjectInShop();
}

std::optional<int> GameSceneDeco::directionToTable(IntPoint at, int floor) {
    constexpr IntPoint kBeside[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    // The direction is also the index of the neighbour looked at, and the first match wins.
    // Directions 0 and 2 need a table of direction 1, while 1 and 3 need one of direction 0.
    for (int direction = 0; direction < 4; ++direction) {
        const IntPoint cell = KivoUtility::shiftPos(kBeside[direction].x, kBeside[direction].y, at);
        const auto* pieces = CFurnitureMng::sharedMng();
        const Furniture* table = pieces->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, floor);
        if (!table) table = pieces->getFurnitureByTileXY(cell.x, cell.y, slot::kMoving, floor);
        if (table && table->getKind() == kindTable && table->getDirection() == (direction + 1) % 2) return direction;
    }
    return {};
}

void GameSceneDeco::touchEnded(Point, int) {
    if (m_bResourceDownload || m_popupState != kNone || m_place == kShopList) return;
    m_isTouching = false;
    if (!m_cursor && (m_map.getM_isFurnitureclicked() || m_map.getM_tileClicked())) resetSelectedFurnitureComplete();
    const Furniture* piece = selected();
    // A wall stays selected when the finger lifts. The piece is asked for after the reset above,
    // which may have changed the selection.
    if (!piece || piece->getKind() != kindWall) resetSelectedFurniture();
}
