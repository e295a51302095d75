// Where things may stand in decoration mode.
#include <algorithm>
#include <cstdlib>
#include <limits>
#include <tuple>
#include <vector>

#include "data/furniture/FuncFurDataManager.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/MapGrid.h"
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
    const IntPoint way = KivoUtility::arcShiftPos(piece.tile(), cell);
    return KivoUtility::shiftPos(way.x, way.y, main->tile());
}

struct Extent {
    int columns, rows;
};
Extent extentOf(const Furniture& main) {
    return main.getDirection() == 0 ? Extent{main.columns(), main.rows()} : Extent{main.rows(), main.columns()};
}

// Calls `fits` for each cell of a block until one does not.
template <class Fits>
bool allOf(const Furniture& main, IntPoint anchor, Fits fits) {
    const auto [columns, rows] = extentOf(main);
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (!fits(KivoUtility::shiftPos(-column, -row, anchor))) return false;
    return true;
}

int kindAt(IntPoint cell, int slot, int floor) {
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot, floor);
    return piece ? piece->getKind() : -1;
}

// On the farm, boats stay in the water, all else on land.
bool isItsGround(const Furniture& piece, IntPoint cell) {
    if (PlayerFloors::sharedData()->getM_mapArea() != kFarm) return true;
    const IntPoint way = KivoUtility::arcShiftPos(CIsometricMap::kFarmOrigin, cell);
    return piece.getKind() == kindBoat ? way.x < 0 && way.y != 0 : way.x >= 0;
}

// Some pieces hang on a wall, which then stands behind them.
bool hasItsWall(const Furniture& piece, IntPoint cell) {
    const bool isDouble = piece.getSize() == 2;
    if (isDouble ? !CFurnitureUtil::isTwoTileWallFuncFurniture(piece.getKind())
                 : !CFurnitureUtil::isOneTileWallFuncFurniture(piece.getKind()))
        return true;
    const Furniture* main = piece.mainPiece();
    const bool isLeft = isDouble ? !main || main->getDirection() == 0 : piece.getDirection() != 0;
    const TileDirection behind = isLeft ? TileDirection::upLeft : TileDirection::upRight;
    return isWallKind(kindAt(CFurnitureUtil::getTargetPoint(cell, behind), slot::kMain, 0));
}

// In the shop, among people. Others belong to a wall, or to a place of their own.
bool standsFreely(int kind) {
    constexpr int kOthers[] = {kindDecoration, kindTurnable,   kindCart,  kindSpecialRecipe, kindCounter, kindPlayZone,
                               kindTraining,   kindShopInShop, kindTable, kindChair};
    return PlayerFloors::sharedData()->getM_mapArea() == kShop &&
           (isBakingFurniture(kind) || isStandFurniture(kind) ||
            std::find(std::begin(kOthers), std::end(kOthers), kind) != std::end(kOthers));
}

// What the player taps day by day; the rest of what stands freely is to look at, or for guests.
bool isTapped(int kind) {
    return standsFreely(kind) && kind != kindDecoration && kind != kindTurnable && kind != kindTable &&
           kind != kindChair;
}

// Where people stand who use the piece, or come in there, when it stands on this cell.
std::vector<IntPoint> placesAround(const Furniture& piece, IntPoint cell) {
    std::vector<IntPoint> places;
    const auto add = [&](int a, int b) { places.push_back(KivoUtility::shiftPos(a, b, cell)); };
    if (const auto* row = FuncFurDataManager::getInstance()->getItemByObjectNum(piece.getType()))
        for (const auto* tiles : {&row->guestTiles, &row->clerkTiles})
            for (const ActionTile& one : *tiles) {
                const ActionTile tile = one.turned(piece.getDirection() != 0);
                add(tile.a, tile.b);
            }
    if (piece.getKind() == kindCounter)  // the queue
        for (int a : {0, -1, -2}) add(a, 1);
    if (piece.getKind() == kindDoor)
        for (int a : {-1, 0, 1}) add(a, 1);
    if (piece.getKind() == kindBeverage)
        for (int along : {-1, 0}) piece.getDirection() ? add(1, along) : add(along, 1);
    if (const Furniture* half = piece.getKind() == kindTable ? piece.getLinkedFurniture() : nullptr)  // its chairs
        for (IntPoint part : {IntPoint{}, KivoUtility::arcShiftPos(piece.tile(), half->tile())})
            for (int side : {-1, 1})
                piece.getDirection() ? add(part.x + side, part.y) : add(part.x, part.y + side);
    return places;
}

// How many people a new piece would be in the way of, or have no room for, on a cell.
class Crowd {
public:
    explicit Crowd(Furniture& piece) : m_piece(piece) {
        const int floor = piece.getM_floor();
        for (Furniture* other : CFurnitureMng::sharedMng()->all<Furniture>([&](const auto& one) {
                 return one.getM_floor() == floor && one.isMainFurniture() && one.mainPiece() != piece.mainPiece();
             })) {
            if (standsFreely(other->getKind()))
                for (const Furniture* part : other->group()) m_standing.push_back(part);
            if (piece.getKind() == kindChair && other->getKind() == kindTable) continue;
            const std::vector<IntPoint> places = placesAround(*other, other->tile());
            m_taken.insert(m_taken.end(), places.begin(), places.end());
        }
    }

    int at(IntPoint cell) const {
        const CIsometricMap& map = *CIsometricMap::sharedMap();
        const int floor = m_piece.getM_floor();
        const IntPoint way = KivoUtility::arcShiftPos(m_piece.tile(), cell);
        const auto moved = [way](const Furniture& part) { return KivoUtility::shiftPos(way.x, way.y, part.tile()); };
        int count = 0;
        for (const Furniture* part : m_piece.group())
            count += static_cast<int>(std::count(m_taken.begin(), m_taken.end(), moved(*part)));
        const Furniture& main = *m_piece.mainPiece();
        // A chair would be in others' way there, or out of sight.
        const auto isNoSeat = [&](IntPoint place) {
            return main.getKind() == kindTable &&
                   (std::find(m_taken.begin(), m_taken.end(), place) != m_taken.end() ||
                    (floor == 0 && GameSceneDeco::isBehindStairs(place)));
        };
        for (IntPoint place : placesAround(main, moved(main)))
            count += !map.isRealShopTile(place.x, place.y, kAnyArea, floor) ||
                     !map.isFurnitureEmptyArea(place.x, place.y, floor) || isNoSeat(place);
        return count;
    }

    // How much is hidden there of what the player taps: of the piece behind others, and of others behind it.
    int hiddenAt(IntPoint cell) const {
        constexpr int kHeight = 5;  // so many rows behind it a piece covers, with the sign over it
        if (m_piece.getKind() == kindChair) return 0;  // it belongs to its table
        const IntPoint way = KivoUtility::arcShiftPos(m_piece.tile(), cell);
        int hidden = 0;
        for (const Furniture* part : m_piece.group())
            for (const Furniture* other : m_standing) {
                const IntPoint steps =
                    KivoUtility::arcShiftPos(other->tile(), KivoUtility::shiftPos(way.x, way.y, part->tile()));
                const int nearer = steps.x + steps.y, aside = std::abs(steps.x - steps.y);
                const Furniture& behind = nearer > 0 ? *other : m_piece;
                const int covered = std::max(0, kHeight + 1 - std::abs(nearer));
                // Better two pieces a little than one wholly.
                if (aside <= 1 && isTapped(behind.getKind())) hidden += covered * covered;
            }
        return hidden;
    }

    // Right behind an oven nobody finds it: that is left for a full shop.
    bool isLostAt(IntPoint cell) const {
        return std::any_of(m_standing.begin(), m_standing.end(), [cell](const Furniture* other) {
            return isBakingFurniture(other->getKind()) && KivoUtility::shiftPos(1, 1, cell) == other->tile();
        });
    }

    // Among others it is hard to see, and to take.
    int neighboursAt(IntPoint cell) const {
        int count = 0;
        for (int a : {-1, 0, 1})
            for (int b : {-1, 0, 1}) {
                const IntPoint next = KivoUtility::shiftPos(a, b, cell);
                count += !CIsometricMap::sharedMap()->isFurnitureEmptyArea(next.x, next.y, m_piece.getM_floor());
            }
        return count;
    }

private:
    Furniture& m_piece;
    std::vector<IntPoint> m_taken;
    std::vector<const Furniture*> m_standing;
};

}  // namespace

void GameSceneDeco::moveToFreePlace() {
    Furniture* piece = selected();
    if (!piece || !piece->mainPiece() || m_map.getM_tileClicked()) return;
    constexpr int kFew = 1, kFarther = 3;  // neighbours; worth so much of the distance each
    const Crowd crowd(*piece);
    const IntPoint start = piece->tile();
    // A chair without a table is no use.
    const auto troubleAt = [&](IntPoint cell) {
        return crowd.at(cell) + (piece->getKind() == kindChair && !directionToTable(cell, piece->getM_floor()));
    };
    const bool isFree = standsFreely(piece->getKind()) && tutorialStep() == 0;
    if (m_map.getM_isFurnitureValidLocation() &&
        (!isFree || (troubleAt(start) == 0 && crowd.hiddenAt(start) == 0 && crowd.neighboursAt(start) <= kFew)))
        return;
    const int floor = piece->getM_floor(), area = PlayerFloors::sharedData()->getM_mapArea();
    std::optional<IntPoint> found;
    std::tuple best{true, std::numeric_limits<int>::max(), 0, 0};
    eachCell(floor, [&](int x, int y) {
        const IntPoint cell{x, y};
        if (!m_map.isShopTileArea(x, y, area, floor) || !isItsGround(*piece, cell)) return;
        if (floor == 0 && isBehindStairs(cell)) return;
        if (!isCanFurnitureSet(x, y, true)) return;
        const int distance = KivoUtility::squaredDistance(start, cell);
        std::tuple here{false, 0, 0, distance};
        if (isFree)
            here = {crowd.isLostAt(cell), troubleAt(cell), crowd.hiddenAt(cell),
                    distance + kFarther * crowd.neighboursAt(cell)};
        if (here < best) best = here, found = cell;
    });
    if (found) moveObject(found->x, found->y);
}

bool GameSceneDeco::isBehindStairs(IntPoint cell) {
    const IntPoint next = KivoUtility::shiftPos(0, 1, cell);
    return kindAt(next, slot::kMain, 0) == kindStairs;
}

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
    if (isWallKind(piece->getKind()) && m_map.isRealShopWall(cell.x, cell.y, piece->getM_floor())) return true;

    const IntPoint anchor = anchorOf(*piece, cell);
    if (piece->getKind() == kindDoor) {
        for (int wing : {-1, 0, 1})
            if (!isOn(KivoUtility::shiftPos(wing, 0, anchor), kShop, piece->getM_floor())) return false;
        return true;
    }
    const Furniture* main = piece->mainPiece();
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
    if ((!isNew && cell == piece->tile()) || kind == kindStairs) return true;
    if (piece->getSize() > 10) return isCanBlockSet(*piece, cell);
    if (!hasItsWall(*piece, cell)) return false;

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
        for (int wing : {0, 1, -1}) {
            const IntPoint at = KivoUtility::shiftPos(wing, 0, anchor);
            if (!isCanFurnitureSetDoor(at.x, at.y)) return false;
        }
        return true;
    }
    if (kind == kindBoat)
        for (int beside : {-1, 1}) {
            const IntPoint at = KivoUtility::shiftPos(0, beside, cell);
            if (!isCanFurnitureSetEtc(at.x, at.y, own, floor)) return false;
        }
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
    return !CFurnitureMng::sharedMng()->isContainWallIn(anchor.x, anchor.y, columns, rows, main->getM_floor()) &&
           allOf(*main, anchor, [&](IntPoint at) {
               return m_map.isCanMoveFurnitureAtTile(at.x, at.y, kind, floor) &&
                      isCanFurnitureSetEtc(at.x, at.y, own, floor);
           });
}

bool GameSceneDeco::isCanFurnitureSetEtc(int x, int y, int slot, int floor) const {
    if (floor == 0 && isEntry(x, y)) return false;
    if (m_map.getElementFurnitureArray(x, y, slot, floor) == -1) return true;
    const Furniture* piece = selected();
    if (!piece || piece->getKind() != kindBeverage) return false;
    const int there = kindAt({x, y}, slot::kMain, floor);  // there is one of these; the new one replaces it
    return there == -1 || there == kindBeverage;
}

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
    if (kindAt(CFurnitureUtil::getTargetPoint({x, y}, behind), slot::kMain, floor) != kindWall) return false;
    const int there = kindAt({x, y}, slot::kMain, floor);
    return there != kindDoor && there != kindArch && !CFurnitureUtil::isOneTileWallFuncFurniture(there) &&
           m_map.getElementFurnitureArray(x, y, slot::kWindow, floor) == -1;
}

bool GameSceneDeco::isCanFurnitureSetWallIn(int x, int y, int slot, int floor) const {
    const IntPoint way = KivoUtility::arcShiftPos(CIsometricMap::kShopOrigin, {x, y});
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
    return main && main->getSubFurniture(kGateCell) != plot->getM_objectID() &&
           pieces->getLivestockCntInFarm(plot->getM_objectID(), slot::kLivestock) < kAnimals;
}
