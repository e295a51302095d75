// Finding pieces: by id, by what they are, and by chance.
#include <array>

#include "core/Order.h"
#include "data/Player.h"
#include "data/furniture/FuncFurDataManager.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/farm/CFurnitureFarm.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureMtrl.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "state/player/PlayerFloors.h"
#include "state/staff/ClerkData.h"

namespace {

// The floor test shared by searches that accept kAnyFloor as a wildcard.
bool isOn(const Furniture& piece, int floor) {
    return floor == CFurnitureMng::kAnyFloor || piece.getM_floor() == floor;
}

}  // namespace

// --- By object id. They rise through the list.

Furniture* CFurnitureMng::getFurniture(int id) const {
    // A binary search, which needs the list sorted by id. add keeps it so by giving a new piece
    // the last id plus one and appending it, and erasing leaves the order alone. Inserting
    // elsewhere or changing an id would break every lookup.
    const auto found =
        std::lower_bound(m_furnitureList.begin(), m_furnitureList.end(), id,
                         [](const Furniture* piece, int wanted) { return piece->getM_objectID() < wanted; });
    // lower_bound stops at the first id that is not smaller, so equality still has to be tested.
    // With ids 0, 1 and 4, asking for 3 lands on 4 and gives nullptr, and asking for -1 lands on 0
    // and does too.
    return found != m_furnitureList.end() && (*found)->getM_objectID() == id ? found->get() : nullptr;
}

// The cast turns both a missing piece and a piece of a plainer type into nullptr, so callers can't
// tell the two apart.
FurnitureFunc* CFurnitureMng::getFuncFurniture(int id) const { return dynamic_cast<FurnitureFunc*>(getFurniture(id)); }

Furniture* CFurnitureMng::getLinkedFurniture(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece ? piece->getLinkedFurniture() : nullptr;
}

KivoSpriteMap* CFurnitureMng::getFurnitureBitmap(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece ? piece->getM_sprite() : nullptr;
}

int CFurnitureMng::getFurnitureKind(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece ? piece->getKind() : -1;
}

// A piece that is off the map answers -1 here, just like a missing one, although getFurnitureKind
// still gives its kind.
int CFurnitureMng::getCFurnitureType(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece && !piece->m_isOffMap ? piece->getM_type() : -1;
}

int CFurnitureMng::getCFurnitureDirection(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece ? piece->getDirection() : -1;
}

bool CFurnitureMng::getCFurnitureFlipX(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece && piece->getM_flipX();
}

// A missing piece counts as size 1, not as 0 or -1 like in the neighbouring lookups, so the result
// can't be used to test whether the piece exists.
int CFurnitureMng::getFurnitureSizeByID(int id) const {
    const Furniture* piece = getFurniture(id);
    return piece ? piece->getSize() : 1;
}

int CFurnitureMng::getDbKeyByObjectNumber(int id) const {
    const FurnitureFunc* piece = getFuncFurniture(id);
    // Stands and play zones are the kinds that hand out their key here. Anything else answers 0,
    // even if the piece has a key of its own.
    const bool has = piece && (CFurnitureUtil::isStandFurniture(piece->getKind()) ||
                               CFurnitureUtil::isPlayZoneFurniture(piece->getKind()));
    return has ? piece->getKeyForDB() : 0;
}

// This and the following accessors cast to CFurnitureMtrl, so an id of any other piece gives
// nullptr, or does nothing in the removing ones.
Sprite* CFurnitureMng::getFurnitureBubble(int id) const {
    auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id));
    return storage ? storage->getM_bSprite() : nullptr;
}
Sprite* CFurnitureMng::getFurnitureMtrlBox(int id) const {
    auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id));
    return storage ? storage->getM_bMtrlBoxSprite() : nullptr;
}
Sprite* CFurnitureMng::getMaterialBubble(int id, int state) const {
    auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id));
    return storage ? storage->getM_MaterialSprite(state) : nullptr;
}
void CFurnitureMng::getFurnitureBubbleRemove(int id) const {
    if (auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id))) storage->remove_bSprite();
}
void CFurnitureMng::getFurnitureMtrlBoxRemove(int id) const {
    if (auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id))) storage->remove_bMtrlBoxSprite();
}
void CFurnitureMng::getFurnitureMaterialRemove(int id) const {
    if (auto* storage = dynamic_cast<CFurnitureMtrl*>(getFurniture(id))) storage->remove_spSprite();
}

// --- By something else

Furniture* CFurnitureMng::getFurnitureByTileXY(int x, int y, int slot, int floor) const {
    // The map cell holds an object id, not a pointer, so the answer still goes through the list.
    // An id that no piece has any more gives nullptr.
    return getFurniture(CIsometricMap::sharedMap()->getElementFurnitureArray(x, y, slot, floor));
}

Furniture* CFurnitureMng::getSelectedFurniture() const {
    return getFurniture(CIsometricMap::sharedMap()->getM_selectedFurnitureID());
}

FurnitureFunc* CFurnitureMng::getFuncFurnitureWithKeyForDB(int key) const {
    if (key < 0) return nullptr;
    // Testing for the main piece makes sure a key leads to the piece that stands for the whole and
    // not to one of its parts.
    return first<FurnitureFunc>(
        [key](const auto& piece) { return piece.isMainFurniture() && piece.getKeyForDB() == key; });
}

FurnitureFunc* CFurnitureMng::getFuncFurnitureWithJoinedClerk(int clerk) const {
    // A negative number means no clerk. Without this test it could match a piece whose own clerk
    // key is negative.
    if (clerk < 0) return nullptr;
    return first<FurnitureFunc>(
        [clerk](const auto& piece) { return piece.isMainFurniture() && piece.getClerkKey() == clerk; });
}

bool CFurnitureMng::hasWork(const ClerkData& clerk) const {
    // Waitresses are tied to no single piece, so for them it is enough that there are tables. Any
    // other job needs a main piece the clerk has joined, and a clerk with a negative id has none.
    return clerk.m_job == jobWaitress ? hasTables() : getFuncFurnitureWithJoinedClerk(clerk.m_clerkId) != nullptr;
}

FurnitureFunc* CFurnitureMng::getFurnitureWithType(int type) const {
    if (type < 0) return nullptr;
    // Parts are not filtered out here, so the result may be a part of a larger piece and not its
    // main one.
    return first<FurnitureFunc>([type](const auto& piece) { return piece.getType() == type; });
}

Furniture* CFurnitureMng::getAnyFurnitureWithKind(int kind) const {
    return first<Furniture>([kind](const auto& piece) { return piece.getKind() == kind; });
}

CFurnitureStair* CFurnitureMng::getStairFurnitureByFloor(int floor) const {
    return first<CFurnitureStair>([floor](const auto& piece) {
        // Size 1 is ruled out, so a single-cell piece of the stairs kind on that floor is passed
        // over and the search goes on.
        return piece.isMainFurniture() && piece.getKind() == kindStairs && piece.getSize() != 1 &&
               piece.getM_floor() == floor;
    });
}

CFurnitureStair* CFurnitureMng::stairHead(int floor) const {
    // Looks at one fixed cell instead of searching the list: 2 on one axis and the last index of
    // the floor's size on the other, so a size of 10 gives 9. If something other than a stair lies
    // there, the cast gives nullptr.
    const IntPoint head = CIsometricMap::shopCell(2, PlayerFloors::sharedData()->getM_shopSizeX(floor) - 1);
    return dynamic_cast<CFurnitureStair*>(getFurnitureByTileXY(head.x, head.y, 0, floor));
}

std::optional<IntPoint> CFurnitureMng::GetPosFirstFurniture(int kind) const {
    // Searches among FurnitureFunc pieces, so a kind made as a plain CFurniture gives no position
    // even when it stands in the shop.
    const auto* piece = first<FurnitureFunc>([kind](const auto& one) { return one.getKind() == kind; });
    return piece ? std::optional(piece->tile()) : std::nullopt;
}

FurnitureFuncStand* CFurnitureMng::getStandObjEquipBuffItem() const {
    return first<FurnitureFuncStand>(
        [](const auto& stand) { return stand.isMainFurniture() && stand.getBuffItemIDForDB() < 1; });
}

// --- All of a sort

std::vector<Furniture*> CFurnitureMng::getArrayFurnitureKind(int kind, bool mainOnly, int floor) const {
    // With mainOnly a piece of several cells appears once. Without it the parts of the same kind
    // are listed as well.
    return all<Furniture>([=](const auto& piece) {
        return piece.getKind() == kind && (!mainOnly || piece.isMainFurniture()) && isOn(piece, floor);
    });
}

std::vector<FurnitureFuncStand*> CFurnitureMng::getArrFurnitureStand() const {
    return all<FurnitureFuncStand>([](const auto& stand) { return stand.isMainFurniture(); });
}

std::vector<FurnitureFunc*> CFurnitureMng::getArrFurnitureBaking() const {
    // There is no test for the main piece here, unlike for the stands above. A caller that wants
    // one entry per piece has to test for it.
    return all<FurnitureFunc>([](const auto& piece) { return CFurnitureUtil::isBakingFurniture(piece.getKind()); });
}

std::vector<CFurniturePlayZone*> CFurnitureMng::getArrFurniturePlayZone() const {
    return all<CFurniturePlayZone>([](const auto&) { return true; });
}

std::vector<CFurnitureMtrl*> CFurnitureMng::getArrayFurnitureMtrl() const {
    return all<CFurnitureMtrl>([](const auto&) { return true; });
}

int CFurnitureMng::getCountFurnitureKind(int kind, int floor) const {
    return static_cast<int>(getArrayFurnitureKind(kind, true, floor).size());
}

// The player functions are defined here as plain forwards, so code that asks about the player
// needs no knowledge of the manager.
int player::standing(int type) { return CFurnitureMng::sharedMng()->getCountFurniture(type); }
int player::onStands(int recipe) { return CFurnitureMng::sharedMng()->getDisplayingRecipeCnt(recipe); }
bool player::isTraining(int hero) { return CFurnitureMng::sharedMng()->getIsTrainingMercenary(hero); }

int CFurnitureMng::getCountFurniture(int type) const {
    return static_cast<int>(all<Furniture>([type](const auto& piece) {
                                // Counting main pieces alone makes a piece of six cells count as
                                // one.
                                return piece.isMainFurniture() && piece.getType() == type;
                            }).size());
}

int CFurnitureMng::getLivestockHouseCountBySubkind(int subKind) const {
    return static_cast<int>(all<CFurnitureFarm>([subKind](const auto& plot) {
                                // Counts plots on floor 0 by their sub-kind. The animals
                                // themselves are pieces of another kind and play no part.
                                return plot.getKind() == kindPlot && plot.isMainFurniture() && plot.getM_floor() == 0 &&
                                       plot.getSubKind() == subKind;
                            }).size());
}

int CFurnitureMng::getDisplayingRecipeCnt(int recipe) const {
    int count = 0;
    for (const FurnitureFuncStand* stand : getArrFurnitureStand())
        if (stand->state() == SaleState::busy && stand->recipeId() == recipe) count += stand->getMakeCntForDB();
    return count;
}

bool CFurnitureMng::getCanDragUnexpected() const {
    // True as soon as one table has its full set of chairs and is partly taken. An empty table
    // does not count, nor one with all kSeats occupied, nor one that still lacks a chair.
    return first<CFurnitureTable>([](const auto& table) {
        return table.isMainFurniture() && table.chairs().size() == CFurnitureTable::kSeats &&
               table.getSitCharCount() > 0 && table.getSitCharCount() < CFurnitureTable::kSeats;
    });
}

// --- By chance

// In rings around the cell, each walked from a random corner.
FurnitureFunc* CFurnitureMng::getCloseRandomUsableFur(int x, int y, int floor) const {
    constexpr int kReach = 2;  // cells
    for (int ring = 0; ring <= kReach; ++ring) {
        // The two signs mirror the walk, so it starts from one of four corners and doesn't favour
        // the same side each time. They are drawn anew for each ring, and for ring 0, the cell
        // itself, they change nothing.
        const int signX = engine::randomBits() & 1 ? 1 : -1, signY = engine::randomBits() & 1 ? 1 : -1;
        for (int a = -ring; a <= ring; ++a)
            for (int b = -ring; b <= ring; ++b) {
                // Keeps to the edge of the square, as the inside belongs to smaller rings. In ring
                // 2 the offset (1, 0) is skipped because ring 1 had it, while (2, 0) is looked at.
                // That makes 1, 8 and 16 cells for the three rings.
                if (std::abs(a) != ring && std::abs(b) != ring) continue;
                const IntPoint cell = KivoUtility::shiftPos(signX * a, signY * b, x, y);
                auto* piece = dynamic_cast<FurnitureFunc*>(getFurnitureByTileXY(cell.x, cell.y, slot::kMain, floor));
                // The piece must be the main one, on this floor, with no worker (-1) and
                // reachable. The cell lookup can return a part, so near a large piece only the
                // cell of its main part counts.
                if (!piece || piece->getM_floor() != floor || !piece->isMainFurniture() ||
                    piece->m_workerCharacter != -1 || !piece->getM_isAccessible())
                    continue;
                // A stand is usable while it is selling. Any other piece has to be a play zone, so
                // baking pieces and counters are never returned.
                const auto* stand = dynamic_cast<FurnitureFuncStand*>(piece);
                if (stand ? stand->state() == SaleState::selling
                          : CFurnitureUtil::isPlayZoneFurniture(piece->getKind()))
                    return piece;
            }
    }
    return nullptr;
}

CFurniturePlayZone* CFurnitureMng::getRandomUsablePlayZone(int fromX, int fromY, int floor, int character) const {
    CIsometricMap* map = CIsometricMap::sharedMap();
    const auto zones = all<CFurniturePlayZone>([=](const CFurniturePlayZone& zone) {
        const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(zone.getType());
        if (!row || !zone.isMainFurniture() || zone.getM_floor() != floor || zone.m_isInUse) return false;
        const bool turned = zone.getDirection() != 0;
        // The action tile is an offset from the zone's own tile. Turning the zone swaps its two
        // axes, and the footprint has to be swapped along with it, or the test for inside below
        // would use the wrong sides.
        int a = row->action_tile[0], b = row->action_tile[1], columns = row->columns(), rows = row->rows();
        if (turned) {
            std::swap(a, b);
            std::swap(columns, rows);
        }
        const IntPoint cell = KivoUtility::shiftPos(a, b, zone.tile());
        // The way is tested from the given cell to the action tile, not to the zone's tile,
        // because that is where the character will go.
        if (!map->checkAccessableTile(fromX, fromY, cell.x, cell.y, floor, character)) return false;
        // The footprint runs towards negative offsets, hence the minus signs. With 3 columns and 2
        // rows, (-1, 0) gives 1 and 0 and is inside, while (1, 0) gives -1 and is outside. An
        // inside cell is covered by the zone itself, so the test for an empty shop tile applies to
        // outside cells alone.
        const bool isInside = -a >= 0 && -a < columns && -b >= 0 && -b < rows;
        return isInside || (map->isFurnitureEmptyArea(cell.x, cell.y, floor) &&
                            map->isRealShopTile(cell.x, cell.y, CIsometricMap::kAnyArea, floor));
    });
    return pick(zones);
}

CFurniturePos* CFurnitureMng::getRandomUsableCounter() const {
    // Candidates are gathered first and one is drawn afterwards, so every counter that passes has
    // its chance. They must be on floor 0, have a cashier and still let someone wait.
    const auto counters = all<CFurniturePos>([](const auto& counter) {
        return counter.getKind() == kindCounter && counter.isMainFurniture() && counter.getM_floor() == 0 &&
               counter.getCounterState() != eCOUNTER_FUR_STATE::noCashier && counter.isCanWait();
    });
    return pick(counters);
}

Furniture* CFurnitureMng::getRandomFurnitureForBird(int effectId) const {
    const auto perches = all<Furniture>([effectId](const auto& piece) {
        // The effect id of the piece decides whether it can serve as a perch, whatever its kind,
        // and a piece with a worker is left out.
        return piece.isMainFurniture() && piece.getM_dVfxId() == effectId && piece.m_workerCharacter == -1;
    });
    return pick(perches);
}
