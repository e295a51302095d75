// Where things may stand in decoration mode.
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDeco.h"
#include "state/player/PlayerFloors.h"

namespace {

using enum CIsometricMap::Area;

// The two cells beside the corner post, where people come in.
bool isEntry(int x, int y) { return (x == 23 && y == 43) || (x == 24 && y == 44); }

// Where the main piece comes to stand when the touched one of its group is put on a cell.
IntPoint anchorOf(const Furniture& piece, IntPoint cell) {
    const Furniture* main = piece.mainPiece();
    if (!main || main == &piece) return cell;
    // The group moves as one: the way the touched piece goes is measured first, then the main
    // piece goes the same way from its own tile. If the touched piece moves two steps along x, so
    // does the main one.
    const IntPoint way = KivoUtility::arcShiftPos(piece.tile(), cell);
    return KivoUtility::shiftPos(way.x, way.y, main->tile());
}

struct Extent {
    int columns, rows;
};
Extent extentOf(const Furniture& main) {
    // Any direction but 0 swaps the sides: a piece of 3 columns and 2 rows covers 2 columns and 3
    // rows once turned.
    return main.getDirection() == 0 ? Extent{main.columns(), main.rows()} : Extent{main.rows(), main.columns()};
}

// Calls `fits` for each cell of a block until one does not.
template <class Fits>
bool allOf(const Furniture& main, IntPoint anchor, Fits fits) {
    const auto [columns, rows] = extentOf(main);
    // Offsets run backwards from the anchor, which is thus one corner of the block: with 2 columns
    // and 1 row the cells are the anchor itself and the one at (-1, 0) from it.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (!fits(KivoUtility::shiftPos(-column, -row, anchor))) return false;
    return true;
}

int kindAt(IntPoint cell, int slot, int floor) {
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot, floor);
    // -1 stands for an empty cell, so callers compare kinds and never test a pointer.
    return piece ? piece->getKind() : -1;
}

// On the farm, boats stay in the water, all else on land.
bool isItsGround(const Furniture& piece, IntPoint cell) {
    if (PlayerFloors::sharedData()->getM_mapArea() != kFarm) return true;
    // The way is counted from the farm's origin. A boat may lie at (-5, 3) but not at (-5, 0); any
    // other piece may stand at (0, 0) but not at (-1, 0).
    const IntPoint way = KivoUtility::arcShiftPos(CIsometricMap::kFarmOrigin, cell);
    return piece.getKind() == kindBoat ? way.x < 0 && way.y != 0 : way.x >= 0;
}

// Some pieces hang on a wall, which then stands behind them.
bool hasItsWall(const Furniture& piece, IntPoint cell) {
    // Pairs and single pieces have separate lists of kinds that need a wall. A kind that its list
    // does not name passes without a look at the map.
    const bool isDouble = piece.getSize() == 2;
    if (isDouble ? !CFurnitureUtil::isTwoTileWallFuncFurniture(piece.getKind())
                 : !CFurnitureUtil::isOneTileWallFuncFurniture(piece.getKind()))
        return true;
    const Furniture* main = piece.mainPiece();
    // Direction has opposite senses here: a pair hangs on the left wall when its main piece has
    // direction 0, a single piece when its own is not 0. A pair without a main piece counts as
    // left.
    const bool isLeft = isDouble ? !main || main->getDirection() == 0 : piece.getDirection() != 0;
    const TileDirection behind = isLeft ? TileDirection::upLeft : TileDirection::upRight;
    return isWallKind(kindAt(CFurnitureUtil::getTargetPoint(cell, behind), slot::kMain, 0));
}

}  // namespace

// Decides whether a drag may reach the cell at all; touchMoved asks it on the way.
// isCanFurnitureSet judges separately whether the piece may stand there, so a piece can be dragged
// onto a cell and still be shown as not valid.
bool GameSceneDeco::isMovableShopTile(IntPoint cell) const {
    if (!m_cursor || !m_cursor->getM_isTouchedInCircle()) return false;
    const int floor = m_map.m_focusedFloor;
    const auto isOn = [this](IntPoint at, int area, int onFloor) {
        return m_map.isRealShopTile(at.x, at.y, area, onFloor);
    };
    if (m_map.getM_tileClicked()) return isOn(cell, kShop, floor);

    const Furniture* piece = selected();
    if (!piece || piece->getKind() == kindStairs || piece->getKind() == kindMovingWalk) return false;
    if (!isItsGround(*piece, cell)) return false;
    // A wall is let through on cells that count as shop wall, before the tile tests below could
    // refuse it.
    if (isWallKind(piece->getKind()) && m_map.isRealShopWall(cell.x, cell.y, piece->getM_floor())) return true;

    const IntPoint anchor = anchorOf(*piece, cell);
    if (piece->getKind() == kindDoor) {
        for (int wing : {-1, 0, 1})
            if (!isOn(KivoUtility::shiftPos(wing, 0, anchor), kShop, piece->getM_floor())) return false;
        return true;
    }
    const Furniture* main = piece->mainPiece();
    // A size above 10 marks a block, 2 a pair. Each cell the block would cover must be a real
    // tile, not just the one under the finger.
    if (piece->getSize() > 10 && main)
        return allOf(*main, anchor, [&](IntPoint at) { return isOn(at, kAnyArea, floor); });
    if (piece->getSize() == 2) {
        const Furniture* partner = piece->getLinkedFurniture();
        if (partner && !isOn(CFurnitureUtil::getLinkedFurniturePointByBaseMove(partner->tile(), piece->tile(), cell),
                             kAnyArea, floor))
            return false;
    }
    return isOn(cell, kAnyArea, floor);
}

bool GameSceneDeco::isCanFurnitureSet(int x, int y, bool isNew) const {
    const Furniture* piece = selected();
    if (!piece) return false;
    const int kind = piece->getKind(), floor = piece->getM_floor(), own = slot::of(kind, piece->getDirection());
    const IntPoint cell{x, y};
    // A piece that already stands somewhere may always go back to its own cell. A new one gets no
    // such pass and must go through the tests.
    if ((!isNew && cell == piece->tile()) || kind == kindStairs) return true;
    if (piece->getSize() > 10) return isCanBlockSet(*piece, cell);
    if (!hasItsWall(*piece, cell)) return false;

    // Stays empty for all but pairs, and the tests at the end then look at one cell only.
    std::optional<IntPoint> partnerCell;
    if (piece->getSize() == 2) {
        const Furniture* partner = piece->getLinkedFurniture();
        if (!partner) return false;
        partnerCell = CFurnitureUtil::getLinkedFurniturePointByBaseMove(partner->tile(), piece->tile(), cell);
        if (!m_map.isCanMoveFurnitureAtTile(partnerCell->x, partnerCell->y, kind, floor)) return false;
        const bool turned = piece->getDirection() != 0;
        if (CFurnitureMng::sharedMng()->isContainWallIn(x, y, turned ? 1 : 2, turned ? 2 : 1, floor)) return false;
    }

    if (kind == kindDoor) {
        const IntPoint anchor = anchorOf(*piece, cell);
        // A door takes three cells in a row and each must pass. It returns here, so the shared
        // tests further down do not apply to it.
        for (int wing : {0, 1, -1}) {
            const IntPoint at = KivoUtility::shiftPos(wing, 0, anchor);
            if (!isCanFurnitureSetDoor(at.x, at.y)) return false;
        }
        return true;
    }
    // A boat needs the cells on both sides of it along y as well: at row 3, rows 2 and 4. Its own
    // cell is tested by the default case below.
    if (kind == kindBoat)
        for (int beside : {-1, 1}) {
            const IntPoint at = KivoUtility::shiftPos(0, beside, cell);
            if (!isCanFurnitureSetEtc(at.x, at.y, own, floor)) return false;
        }
    // An arch fits only where the way from the shop's origin has y 0, and only if the window slot
    // of its cell is empty.
    if (kind == kindArch && (KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, cell).y != 0 ||
                             m_map.getElementFurnitureArray(x, y, slot::kWindow, floor) != -1))
        return false;
    if (!m_map.isCanMoveFurnitureAtTile(x, y, kind, floor)) return false;
    switch (kind) {
        case kindWindow:
            return (!partnerCell || isCanFurnitureSetWallDeco(partnerCell->x, partnerCell->y, 0)) &&
                   isCanFurnitureSetWallDeco(x, y, floor);
        case kindWall:
        case kindTriedWall: return true;
        case kindLivestock: return isCanFurnitureSetLiveStock(x, y, piece->getSubKind());
        case kindWallIn: return isCanFurnitureSetWallIn(x, y, own, floor);
        default:
            return isCanFurnitureSetEtc(x, y, own, floor) &&
                   (!partnerCell || isCanFurnitureSetEtc(partnerCell->x, partnerCell->y, own, floor));
    }
}

// Of a piece that covers more than two cells.
bool GameSceneDeco::isCanBlockSet(const Furniture& piece, IntPoint cell) const {
    const Furniture* main = piece.mainPiece();
    if (!main) return false;
    const int kind = piece.getKind(), floor = piece.getM_floor(), own = slot::of(kind, piece.getDirection());
    const IntPoint anchor = anchorOf(piece, cell);
    const auto [columns, rows] = extentOf(*main);
    // The rectangle is asked about inner walls once, then each cell is tested by itself; one bad
    // cell refuses the whole block.
    return !CFurnitureMng::sharedMng()->isContainWallIn(anchor.x, anchor.y, columns, rows, main->getM_floor()) &&
           allOf(*main, anchor, [&](IntPoint at) {
               return m_map.isCanMoveFurnitureAtTile(at.x, at.y, kind, floor) &&
                      isCanFurnitureSetEtc(at.x, at.y, own, floor);
           });
}

bool GameSceneDeco::isCanFurnitureSetEtc(int x, int y, int slot, int floor) const {
    if (floor == 0 && isEntry(x, y)) return false;
    // -1 means that the slot is empty. A filled one refuses every kind but a beverage.
    if (m_map.getElementFurnitureArray(x, y, slot, floor) == -1) return true;
    const Furniture* piece = selected();
    if (!piece || piece->getKind() != kindBeverage) return false;
    const int there = kindAt({x, y}, slot::kMain, floor);  // there is one of these; the new one replaces it
    return there == -1 || there == kindBeverage;
}

// Asked for each of the three cells of a door. Only the left wall of floor 0 will do: x 24 passes,
// 25 does not, and the cell needs a wall piece up left of it.
bool GameSceneDeco::isCanFurnitureSetDoor(int x, int y) const {
    constexpr int kLeftWallEnds = 24;
    if (m_map.m_focusedFloor != 0 || x > kLeftWallEnds) return false;
    if (!isWallKind(kindAt(CFurnitureUtil::getTargetPoint({x, y}, TileDirection::upLeft), slot::kMain, 0)))
        return false;
    const int there = kindAt({x, y}, slot::kMain, 0);
    return there == -1 || there == kindDoor;
}

bool GameSceneDeco::isCanFurnitureSetWallDeco(int x, int y, int floor) const {
    constexpr int kLeftWallEnds = 24;
    const auto behind = x > kLeftWallEnds ? TileDirection::upRight : TileDirection::upLeft;
    // The x decides which wall is meant: 24 looks up left, 25 up right. The piece behind must be
    // kindWall itself, while a door goes by isWallKind.
    if (kindAt(CFurnitureUtil::getTargetPoint({x, y}, behind), slot::kMain, floor) != kindWall) return false;
    const int there = kindAt({x, y}, slot::kMain, floor);
    return there != kindDoor && there != kindArch && !CFurnitureUtil::isOneTileWallFuncFurniture(there) &&
           m_map.getElementFurnitureArray(x, y, slot::kWindow, floor) == -1;
}

bool GameSceneDeco::isCanFurnitureSetWallIn(int x, int y, int slot, int floor) const {
    const IntPoint way = KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, {x, y});
    // Keeps the cells near the shop's origin free: this test refuses (2, 2) but not (3, 0) or (0,
    // 3). The entry is barred whatever the floor, unlike in isCanFurnitureSetEtc.
    if ((way.x <= 2 && way.y < 3) || isEntry(x, y)) return false;
    return !CFurnitureMng::sharedMng()->isSeparateByWall(x, y, slot == slot::kInWall ? 0 : 1, floor) &&
           m_map.getElementFurnitureArray(x, y, slot, floor) == -1;
}

bool GameSceneDeco::isCanFurnitureSetLiveStock(int x, int y, int subKind) const {
    constexpr int kGateCell = 8, kAnimals = 4;
    const auto* pieces = CFurnitureMng::sharedMng();
    const Furniture* plot = pieces->getFurnitureByTileXY(x, y, slot::kMain, 0);
    if (m_map.getElementFurnitureArray(x, y, slot::kLivestock, 0) != -1 || !plot || plot->getKind() != kindPlot ||
        plot->getSubKind() != subKind)
        return false;
    const Furniture* main = plot->mainPiece();
    // The plot piece at index 8 of its group takes no animal. With 3 animals counted a fourth may
    // come, with 4 no more.
    return main && main->getSubFurniture(kGateCell) != plot->getM_objectID() &&
           pieces->getLivestockCntInFarm(plot->getM_objectID(), slot::kLivestock) < kAnimals;
}
