// Geometry, usability, limits and names. Tables and chairs: CFurnitureUtilChairs.cpp.
#include "map/furniture/CFurnitureUtil.h"

#include <cmath>

#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/levels/LevelCapManager.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/FloorCalls.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"

namespace {

constexpr IntPoint kStairFoot{19, 54};  // on the ground floor, people come and go there and beside it
constexpr IntPoint kBesideStairFoot{18, 53};

CIsometricMap& map() { return *CIsometricMap::sharedMap(); }

// Both questions must be answered yes; the second is asked as if a decoration were to be put
// there.
bool isFree(IntPoint cell, int floor) {
    return map().isTileCanSetFurniture(cell.x, cell.y, floor) &&
           map().isCanMoveFurnitureAtTile(cell.x, cell.y, kindDecoration, floor);
}

bool isInShopArea(IntPoint cell, int floor) {
    return map().getshopType(cell.x, cell.y, floor) == CIsometricMap::kShop;
}

// The rule holds on floor 0; upstairs the same coordinates are ordinary cells.
bool isKeptClear(IntPoint cell, int floor) { return floor == 0 && (cell == kStairFoot || cell == kBesideStairFoot); }

// Looks at floor 0 whatever floor the caller works on, and accepts a wall that is still being
// tried out.
bool isWallAt(IntPoint cell) {
    const Furniture* wall = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0);
    return wall && (wall->getKind() == kindWall || wall->getKind() == kindTriedWall);
}

// The length test keeps substr from throwing on a short name: "rival_rank2" from 10 gives "2", and
// "rival" gives an empty string.
std::string numberAfter(const std::string& name, size_t start) { return name.size() > start ? name.substr(start) : ""; }

}  // namespace

// --- Points of the map layer

Point CFurnitureUtil::getScreenPos(int x, int y, int floor) {
    // Rows are staggered: odd ones shift right by one tile height, and each row lies half a tile
    // height lower. With tiles of 100 by 50, cell (2, 3) is 2 * 100 + 50 = 250 to the right of the
    // start and 3 * 25 = 75 below it. Rows count downwards while the result grows upwards, hence
    // the subtraction from the window height.
    const Size tile = map().tileSize();
    const Point start = map().screenStart();
    return {start.x + tile.width * static_cast<float>(x) + (y % 2 ? tile.height : 0),
            engine::app().windowSize().height - (start.y + tile.height / 2 * static_cast<float>(y)) +
                CIsometricMap::kFloorHeight * static_cast<float>(floor)};
}

Point CFurnitureUtil::getScreenPosForFurniture(int x, int y, int floor) {
    return getScreenPos(x, y, floor) - Point{0, map().tileSize().height / 2};
}

IntPoint CFurnitureUtil::getTargetPoint(IntPoint cell, TileDirection direction) {
    // Because odd rows are shifted right, the column of an edge neighbour depends on the row. From
    // (5, 4) up-left is (4, 3) and up-right (5, 3); from (5, 5) they are (5, 4) and (6, 4).
    const int odd = cell.y % 2 == 1;
    switch (direction) {
        case TileDirection::upLeft: return {cell.x - 1 + odd, cell.y - 1};
        case TileDirection::upRight: return {cell.x + odd, cell.y - 1};
        case TileDirection::downRight: return {cell.x + odd, cell.y + 1};
        case TileDirection::downLeft: return {cell.x - 1 + odd, cell.y + 1};
        // The next row is half a tile away and shifted, so the cell straight above or below is two
        // rows off.
        case TileDirection::up: return {cell.x, cell.y - 2};
        case TileDirection::down: return {cell.x, cell.y + 2};
        case TileDirection::left: return {cell.x - 1, cell.y};
        case TileDirection::right: return {cell.x + 1, cell.y};
    }
    return cell;
}

int CFurnitureUtil::getDirectionBetweenObjects(IntPoint from, IntPoint to) {
    // Tries the neighbours in the order of TileDirection, so the loop depends on that enum keeping
    // its eight values from 0. Equal cells give -1.
    for (int direction = 0; direction < 8; ++direction)
        if (getTargetPoint(from, static_cast<TileDirection>(direction)) == to) return direction;
    return -1;
}

IntPoint CFurnitureUtil::getLinkedFurniturePointByBaseMove(IntPoint linked, IntPoint base, IntPoint newBase) {
    IntPoint moved{linked.x + newBase.x - base.x, linked.y + newBase.y - base.y};
    const bool isBeside = std::abs(linked.x - base.x) <= 1 && std::abs(linked.y - base.y) <= 1;
    // A move by an odd number of rows changes the stagger, so a plain difference would put an edge
    // neighbour one column off. Base (5, 4) with its up-left neighbour (4, 3) moving to (5, 5)
    // gives (4, 4), and the correction makes it (5, 4), which is up-left of the new base. From an
    // odd row the correction goes the other way.
    if (isBeside && (base.y - newBase.y) % 2 != 0) moved.x += base.y % 2 == 0 ? 1 : -1;
    return moved;
}

// --- Pieces

bool CFurnitureUtil::isEdgeWallFurniture(const Furniture& piece) { return piece.getType() == 2998; }

bool CFurnitureUtil::isBgObjectBench(const Furniture& piece) { return piece.getType() == 2204; }

// Each kind is tested by the cells its users need. The order matters: kinds that need no
// FurnitureFunc are answered before the cast is required, and a kind that matches no branch is not
// usable.
bool CFurnitureUtil::isUsableFurniture(const Furniture& piece) {
    const int kind = piece.getKind(), floor = piece.getM_floor();
    const IntPoint tile = piece.tile();
    const bool turned = piece.getDirection() != 0;
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(piece.getType());
    const auto* used = dynamic_cast<const FurnitureFunc*>(&piece);
    const auto at = [&](int a, int b) { return KivoUtility::shiftPos(a, b, tile); };

    // One free guest cell is enough. The cells come from the data row and are turned with the
    // piece; without a row there are none to offer.
    if (kind == kindCart || isStandFurniture(kind))
        return row && std::any_of(row->guestTiles.begin(), row->guestTiles.end(), [&](const ActionTile& guest) {
                   const ActionTile place = guest.turned(turned);
                   return isFree(at(place.a, place.b), floor);
               });
    if (kind == kindTable) return isAvailableTable(piece);
    if (kind == kindChair) return isAvailableSofa(piece);
    // These kinds count as usable wherever they stand, with no look at the cells around them.
    if (isSpecialFurniture(kind) || isBakingFurniture(kind) || isPlayZoneFurniture(kind) || kind == kindShopInShop)
        return true;
    if (!used) return false;

    // All three cells of the queue must be free, not just the first.
    if (kind == kindCounter)  // the queue
        return isFree(at(0, 1), floor) && isFree(at(-1, 1), floor) && isFree(at(-2, 1), floor);
    // Answered for the main part alone, so the second part reports false. Front and side must both
    // be free, but the shop area is asked of the front cell only.
    if (isTwoTileWallFuncFurniture(kind)) {
        const auto front = used->getOccupiedTilePointByDirection(), side = used->getOccupiedSideTilePoint();
        return piece.isMainFurniture() && front && side && isFree(*front, floor) && isInShopArea(*front, floor) &&
               isFree(*side, floor);
    }
    // Clerk and guest stand on different cells, and each has to be free and inside the shop.
    if (kind == kindPickup) {
        const IntPoint clerk = used->getPointOccupiedByClerk(), guest = used->getPointOccupiedByGuest();
        return isFree(clerk, floor) && isInShopArea(clerk, floor) && isFree(guest, floor) && isInShopArea(guest, floor);
    }
    if (isStorageFurniture(kind)) {
        const IntPoint front = used->generatePointOccupied();
        return isFree(front, floor) && isInShopArea(front, floor);
    }
    if (isTrainFurniture(kind)) {
        IntPoint seat = tile;
        if (row && row->npc != 0) {
            const int columns = row->columns(), cell = row->npcLocation[0];
            const int column = columns ? cell % columns : cell, line = columns ? cell / columns : 0;
            seat = turned ? at(-line, -column) : at(-column, -line);
        }
        constexpr int kTrainee = 123;  // a character index that nobody has
        // Free cells are not enough here: the trainee arrives on foot, so the map is asked for
        // access from the stair foot to the seat.
        return map().checkAccessableTile(kStairFoot.x, kStairFoot.y, seat.x, seat.y, floor, kTrainee);
    }
    return false;
}

bool CFurnitureUtil::isTouchFurnitureByAlpha(const Furniture& piece, Point at) {
    KivoSpriteMap* sprite = piece.getM_sprite();
    const Rect box = KivoUtility::getRectInMap(sprite, piece.getM_floor(), 0);
    if (!sprite || box.width <= 0 || box.height <= 0 || !box.contains(at)) return false;
    const Size size = sprite->size();
    // Scales the point from the box on the map to the picture's own size: 25 into a box 50 wide is
    // 50 in a picture 100 wide. A fully transparent spot does not count as touched, so a tap there
    // can go to what lies behind.
    return sprite->alphaAt({(at.x - box.x) / box.width * size.width, (at.y - box.y) / box.height * size.height}) != 0;
}

// --- Turning

bool CFurnitureUtil::getIsRotatableFurniture(int id) {
    // An id with no piece is not rotatable. This looks at the kind alone; whether the cells allow
    // the turn is for getIsCanChangeDirection.
    const Furniture* piece = CFurnitureMng::sharedMng()->getFurniture(id);
    if (!piece) return false;
    const int kind = piece->getKind();
    return kind == kindDecoration || kind == kindRug || kind == kindSpecialRecipe || kind == kindCart ||
           isBakingFurniture(kind) || isStandFurniture(kind) || kind == kindPlayZone ||
           (kind >= kindPickup && kind <= kindLastStorage) || kind == kindTurnable || kind == kindRouteStart ||
           kind == kindWallIn || kind == kindShopInShop || kind == kindTraining || kind == kindTable ||
           kind == kindChair;
}

bool CFurnitureUtil::getIsCanChangeDirection(int id, int direction, bool checkTiles) {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    Furniture* piece = furniture.getFurniture(id);
    // A piece set in a wall cannot turn when the manager reports it as separated by that wall.
    if (!piece || (piece->getKind() == kindWallIn && furniture.isSeparateByWall(id))) return false;
    // Without tile checks the answer rests on the direction alone: 0 is refused and others pass,
    // even for kinds that do not rotate.
    if (!checkTiles) return direction != 0;
    if (!getIsRotatableFurniture(id)) return false;

    const int kind = piece->getKind(), size = piece->getSize(), floor = piece->getM_floor();
    Furniture* main = piece->mainPiece();
    if (!main) return true;
    // The slot follows from the direction asked for, while `turned` below is the direction the
    // piece has now.
    const int slot = slot::of(kind, direction);
    const bool turned = piece->getDirection() != 0;
    const auto allows = [&](IntPoint cell) {
        return map().isRotatableTile(cell.x, cell.y, slot, floor) && !isKeptClear(cell, floor);
    };
    const IntPoint tile = main->tile();
    if (!allows(tile)) return false;
    // A one-tile wall piece needs a wall behind it on the side it will turn to: up-left if it is
    // turned now, otherwise up-right. Its own cell must also have nothing in the main and window
    // slots.
    if (size == 1 && isOneTileWallFuncFurniture(kind)) {
        const IntPoint own = piece->tile();
        return isWallAt(getTargetPoint(own, turned ? TileDirection::upLeft : TileDirection::upRight)) &&
               map().getElementFurnitureArray(own.x, own.y, slot::kMain, 0) == CIsometricMap::kNoFurniture &&
               map().getElementFurnitureArray(own.x, own.y, slot::kWindow, 0) == CIsometricMap::kNoFurniture;
    }
    if (size == 2) {
        // With no second cell to report, the main tile stands in and is simply tested twice.
        const IntPoint partner = main->getSubTilePointByDirection().value_or(tile);
        if (!allows(partner)) return false;
        // No wall may lie within the new footprint, which is 1 by 2 for direction 1 and 2 by 1 for
        // direction 0.
        if (direction == 1 && furniture.isContainWallIn(tile.x, tile.y, 1, 2, floor)) return false;
        if (direction == 0 && furniture.isContainWallIn(tile.x, tile.y, 2, 1, floor)) return false;
        // Here the wall is sought behind the partner cell, on the side opposite to the one used
        // for one-tile pieces.
        if (isTwoTileWallFuncFurniture(kind) &&
            !isWallAt(getTargetPoint(partner, turned ? TileDirection::upRight : TileDirection::upLeft)))
            return false;
    }
    if (size > 10) {
        // Columns and rows trade places for a turned piece: 3 by 2 is tested as 2 by 3. The cells
        // run backwards from the main tile, hence the negative shifts, and one refusal is enough
        // to forbid the turn.
        const int columns = turned ? piece->rows() : piece->columns(), rows = turned ? piece->columns() : piece->rows();
        if (furniture.isContainWallIn(tile.x, tile.y, columns, rows, floor)) return false;
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column)
                if (!allows(KivoUtility::shiftPos(-column, -row, tile))) return false;
    }
    auto* used = dynamic_cast<FurnitureFunc*>(main);
    // Pieces that are used from a cell in front need that cell to allow the turn as well; others
    // have passed by now.
    const auto front = used && used->getIsHasOccupied() ? used->getOccupiedTilePointByDirection() : std::nullopt;
    return !front || map().isRotatableTile(front->x, front->y, slot, floor);
}

// --- How many may stand

int CFurnitureUtil::getAnimalInstallCount(int subKind) {
    return static_cast<int>(CFurnitureMng::sharedMng()
                                ->all<Furniture>([subKind](const auto& piece) {
                                    // Counts main parts only, so an animal made of several parts
                                    // counts once.
                                    return piece.getKind() == kindLivestock && piece.isMainFurniture() &&
                                           piece.getSubKind() == subKind;
                                })
                                .size());
}

bool CFurnitureUtil::isLimitForFuncFuniture(int kind, int floor) {
    constexpr int kFewestChairs = 4;
    const LevelCapManager& caps = *LevelCapManager::getInstance();
    const int level = PlayerMoney::sharedData()->getM_level();
    const bool hasLimit =
        isInstallLimitFuniture(kind) || isTrainFurniture(kind) || kind == kindTable || kind == kindChair;
    // A kind without a limit, or a level with no row in the caps, is never reported as full.
    if (!hasLimit || !caps.getItemByLevel(level)) return false;
    int cap = caps.getMaxCountByFurnitureKind(level, kind);
    // Four chairs are allowed even where the level's cap is lower.
    if (kind == kindChair) cap = std::max(cap, kFewestChairs);
    const auto standing = CFurnitureMng::sharedMng()->all<Furniture>([=](const auto& piece) {
        // Each floor has its own count, and pieces marked as taking no capacity are left out.
        return piece.getKind() == kind && piece.isMainFurniture() && piece.getM_floor() == floor && !piece.getNoCapa();
    });
    // Reaching the cap is already full: with a cap of 4, the fourth piece makes this true and a
    // fifth is refused.
    return static_cast<int>(standing.size()) >= cap;
}

// The first test leaves out training pieces, tables and chairs, although isLimitForFuncFuniture
// knows limits for them.
bool player::isFull(int kind) {
    return CFurnitureUtil::isInstallLimitFuniture(kind) &&
           CFurnitureUtil::isLimitForFuncFuniture(kind, player::floorInView());
}

bool LevelCapManager::checkFurnitureNeedIcon() const {
    const int floor = player::floorInView();
    std::map<int, int> standing;
    // Main parts on the floor in view are tallied once, so the loop over kinds need not search the
    // pieces again.
    for (const auto& piece : CFurnitureMng::sharedMng()->getM_furnitureObjectIDList())
        if (piece && piece->isMainFurniture() && piece->getM_floor() == floor) ++standing[piece->getKind()];

    const int level = player::level();
    // One baking or stand kind with room left is enough. A kind that has no piece yet reads as 0
    // from the map, so any cap above 0 counts as room.
    for (int kind = kindVegetables; kind <= kindFreshDisplay; ++kind)
        if ((isBakingFurniture(kind) || isStandFurniture(kind)) &&
            getMaxCountByFurnitureKind(level, kind) > standing[kind])
            return true;
    return false;
}

int CFurnitureUtil::getFurnitureInstCapaByComplexity(int floor) {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const bool isFarm = player.getM_mapArea() != CIsometricMap::kShop;
    const int side = isFarm ? player.getM_farmSize() : player.getM_shopSizeX(floor);
    // A side of 10 gives 100 cells on the farm and 100 + 20 = 120 in the shop.
    const int cells = isFarm ? side * side : side * side + 2 * side;  // the shop's with its walls
    const int rate = isFarm ? rules.getM_furnitueInstLimitRateFarm() : rules.getM_furnitueInstLimitRate();
    // The rate is a percentage and the result is rounded, not cut: 35 cells at 50 percent are 17.5
    // and give 18.
    return static_cast<int>(std::lround(static_cast<float>(cells) * static_cast<float>(rate) / 100));
}

// --- Names

namespace {

// `name` is a key that textOf turns into the shown text, while `icon` is handed out as it stands.
struct KindInShop {
    int kind;
    const char *name, *icon;
};
constexpr KindInShop kKinds[] = {{12, "DESC_DECOSHOP_BEAUTY03", "storeicon_1_4-hd"},
                                 {13, "DESC_DECOSHOP_BEAUTY01", "storeicon_1_1-hd"},
                                 {14, "DESC_DECOSHOP_BEAUTY02", "storeicon_1_2-hd"},
                                 {15, "DESC_DECOSHOP_BEAUTY04", "storeicon_1_9-hd"},
                                 {16, "DESC_DECOSHOP_BEAUTY21", "storeicon_1_14-hd"},
                                 {17, "DESC_DECOSHOP_BEAUTY05", "storeicon_1_3-hd"},
                                 {31, "DESC_DECOSHOP_BEAUTY10", "storeicon_1_7-hd"},
                                 {202, "DESC_DECOSHOP_BEAUTY13", "storeicon_1_8-hd"},
                                 {207, "DESC_DECOSHOP_BEAUTY22", ""},
                                 {226, "DESC_DECOSHOP_BEAUTY18", "storeicon_1_11-hd"}};

// Null for a kind that is not listed; both callers turn that into an empty string.
const KindInShop* inShop(int kind) {
    for (const KindInShop& one : kKinds)
        if (one.kind == kind) return &one;
    return nullptr;
}

}  // namespace

std::string CFurnitureUtil::getFuncFurnitureName(int kind) {
    const KindInShop* found = inShop(kind);
    return found ? textOf(found->name) : std::string();
}
std::string CFurnitureUtil::getFuncFurnitureIconPath(int kind) {
    const KindInShop* found = inShop(kind);
    return found ? found->icon : "";
}

// "rider_unlock_lv7", "rival_rank2" and "Furniture2121"
bool CFurnitureUtil::isDeliveryZoneLockSign(const std::string& name) { return name.starts_with("rider_unlock_lv"); }
int CFurnitureUtil::getDeliveryZoneLvByFurName(const std::string& name) {
    // The prefix has 15 characters, so a length of 16 or 17 means one or two digits:
    // "rider_unlock_lv7" gives 7. The prefix itself is not compared, so ask isDeliveryZoneLockSign
    // first.
    return name.size() == 16 || name.size() == 17 ? engine::toInt(numberAfter(name, 15)) : 0;
}
bool CFurnitureUtil::isRivalRankSign(const std::string& name) { return name.starts_with("rival_rank"); }
int CFurnitureUtil::getRivalRankByFurName(const std::string& name) {
    // One digit after the 10 characters of the prefix is the rank; a name of any other length
    // gives 4.
    return name.size() == 11 ? engine::toInt(numberAfter(name, 10)) : 4;
}
bool CFurnitureUtil::isLaboratoryBuilding(const std::string& name) {
    // Must stay in ascending order, since binary_search depends on it.
    constexpr int kBuildings[] = {2084, 2085, 2086, 2120, 2121, 2156, 2157, 2158, 2192, 2193, 2194, 2228, 2229, 2230};
    return name.size() == 13 && name.starts_with("Furniture") &&
           std::binary_search(std::begin(kBuildings), std::end(kBuildings), engine::toInt(numberAfter(name, 9)));
}

// --- All at once

void CFurnitureUtil::collectAllPlayZoneRewards(int floor) {
    for (const CFurniturePlayZone* zone : CFurnitureMng::sharedMng()->getArrFurniturePlayZone())
        if (zone->isMainFurniture() && zone->getM_floor() == floor && zone->m_state == PlayZoneState::collecting)
            server::takeFromPlayZone(*zone, true);
}

void CFurnitureUtil::workingAllPlayZone(int floor) {
    InventoryItemDataManager& items = *InventoryItemDataManager::getInstance();
    // Clears what an earlier run left behind; otherwise the last loop would start those zones
    // again.
    items.removeDummyItemCount();
    items.removePlayZoneInfoList();
    for (const CFurniturePlayZone* zone : CFurnitureMng::sharedMng()->getArrFurniturePlayZone()) {
        const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(zone->getType());
        if (!row || !zone->isMainFurniture() || zone->getM_floor() != floor || zone->m_state != PlayZoneState::wait)
            continue;
        const int key = zone->getKeyForDB(), id = zone->getM_objectID(), type = zone->getType();
        // Zones that need no items start right away. The others go through the inventory's list
        // first and are started from it once all zones have been seen.
        if (row->needCount() > 0)
            items.makePlayZoneInfoList(key, id, row->playTime, type);
        else
            server::startPlayZone({key, id, row->playTime, type});
    }
    for (const PlayZoneWork& work : items.playZoneInfoList()) server::startPlayZone(work);
}

bool CFurnitureUtil::checkFarmFieldWorkingOnTutorial() {
    // A time above 0 on a main part marks a field at work; one such field is enough.
    return CFurnitureMng::sharedMng()->first<CFurnitureField>(
        [](const auto& field) { return field.isMainFurniture() && field.getTimeForDB() > 0; });
}
