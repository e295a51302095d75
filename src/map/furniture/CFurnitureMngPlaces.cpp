// Where people stand at the pieces, and who is at which.
#include <array>
#include <limits>

#include "core/Order.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/ShopInShopDataManager.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/furniture/ShopFloor.h"

namespace {

// What goes on at a table while nobody may sit down there.
constexpr int kFirstEvent = 4, kLastEvent = 5;

// Faces 4 and 5 stand for the guest's side and 6 and 7 for the clerk's only at kinds with two
// sides. addAll() also gives 4 and 5 to kinds with one side, so ask hasTwoSides() first.
bool isGuestSide(const OccupyPos& place) { return place.face == 4 || place.face == 5; }
bool isClerkSide(const OccupyPos& place) { return place.face == 6 || place.face == 7; }
bool hasTwoSides(int kind) { return kind == kindCounter || kind == kindPickup; }

// An id that finds no character counts as no guest, so at a counter or pickup it is sent to the
// clerk's side.
bool isGuest(int character) {
    const GCharacter* who = shopfloor::character(character);
    return who && who->isGuest();
}

// The floor is fixed at 0, which fits because setOccupyPos() lists only pieces of the ground
// floor.
bool isInShop(const OccupyPos& place) {
    return CIsometricMap::sharedMap()->isRealShopTile(place.point.x, place.point.y, CIsometricMap::kAnyArea, 0);
}

// A chair in its place at a clean table. A guest looking by himself also avoids tables where something goes on.
bool isFreeSeat(const OccupyPos& place, bool whateverGoesOn) {
    const auto* chair = dynamic_cast<CFurnitureSofa*>(CFurnitureMng::sharedMng()->getFurniture(place.furnitureId));
    if (!place.reachable || place.occupant != -1 || !chair || chair->isMessedUp()) return false;
    const CFurnitureTable* table = CFurnitureUtil::getPairTableFurniture(*chair, false);
    // m_needsAttention closes the seat in both cases. m_guestAction closes it only when
    // whateverGoesOn is false: 4 and 5 do, 3 and 6 don't.
    return table && !table->m_needsAttention &&
           (whateverGoesOn || table->m_guestAction < kFirstEvent || table->m_guestAction > kLastEvent);
}

// Adds the places around one piece, in the order in which they are taken.
class Places {
public:
    Places(std::vector<OccupyPos>& list, FurnitureFunc& piece) : m_list(list), m_piece(piece) {}

    // A kind that matches no branch gets no place. At a counter or pickup the clerk's place goes
    // in first, so a search that accepts either side finds that one before the guest's.
    void addAll() {
        const int kind = m_piece.getKind(), direction = m_piece.getDirection();
        const bool turned = direction != 0;
        if (hasTwoSides(kind)) {
            add(m_piece.getPointOccupiedByClerk(), turned ? 6 : 7);
            add(m_piece.getPointOccupiedByGuest(), turned ? 5 : 4);
        } else if (isOneOf({13, 15, 35, 36, 202, 203, 204, 205, 206, 208, 210, 211, 214, 221, 222})) {
            add(m_piece.generatePointOccupied(), turned ? 5 : 4);
        } else if (isOneOf({12, 14, 16, 17, 31, 32, 33, 34, 37, 200})) {
            // The side tile must be free as well, though only the front one becomes a place. Both
            // are optional, so they are tested before they are read, and add() then asks whether
            // the front tile is free.
            const auto front = m_piece.getOccupiedTilePointByDirection(), side = m_piece.getOccupiedSideTilePoint();
            if (m_piece.isMainFurniture() && front && side && isFree(*side)) add(*front, turned ? 4 : 5);
        } else if (kind == kindRest) {
            addAround();
        } else if (kind == kindRestOn && m_piece.isMainFurniture()) {
            // put() and not add(): the place is the piece's own tile, so that tile isn't asked to
            // be free.
            put(m_piece.tile(), turned ? 6 : 7);
        } else if (kind == kindShopInShop && m_piece.isMainFurniture()) {
            addShopInShop();
        } else if (kind == kindChair && CFurnitureUtil::isAvailableSofa(m_piece)) {
            constexpr std::array<int, 4> kFaces{7, 6, 4, 5};
            put(m_piece.tile(), nearest(kFaces, direction));
        }
    }

private:
    bool isOneOf(std::initializer_list<int> kinds) const {
        return std::find(kinds.begin(), kinds.end(), m_piece.getKind()) != kinds.end();
    }
    // Both answers of the map are needed: that furniture could be set on the tile and that the
    // tile can be moved over.
    static bool isFree(IntPoint at) {
        const CIsometricMap& map = *CIsometricMap::sharedMap();
        return map.isTileCanSetFurniture(at.x, at.y, 0) && map.isCanMoveFurnitureAtTile(at.x, at.y, 2, 0);
    }
    // The reference points into the list and holds only until the next place is added, so use it
    // at once. A new place has no occupant (-1).
    OccupyPos& put(IntPoint at, int face) {
        return m_list.emplace_back(
            OccupyPos{m_piece.getKind(), at, face, -1, m_piece.getM_objectID(), m_piece.getM_floor()});
    }
    void add(IntPoint at, int face) {
        if (isFree(at)) put(at, face);
    }
    void addAround() {
        // Indexed by the number of the TileDirection, so the order here must follow that enum.
        constexpr std::array<int, 8> kFaces{6, 7, 5, 4, 3, 2, 0, 1};
        CIsometricMap* map = CIsometricMap::sharedMap();
        const auto door = map->getDoorOpenPosition(true);
        for (int direction = 0; direction < 8; ++direction) {
            const IntPoint at = CFurnitureUtil::getTargetPoint(m_piece.tile(), static_cast<TileDirection>(direction));
            // A blocked neighbour is left out altogether. A free one without a way from the door
            // is listed but not reachable: most searches pass over it, while isAccessibleStand()
            // takes it into account.
            if (!isFree(at)) continue;
            // Without a door no neighbour is reachable; testing it first also keeps the empty
            // optional from being read.
            put(at, kFaces[static_cast<size_t>(direction)]).reachable =
                door && map->checkAccessableTile(door->x, door->y, at.x, at.y, 0, -1);
        }
    }
    void addShopInShop() {
        const ShopInShopData* row = ShopInShopDataManager::getInstance()->getItemByObjectNum(m_piece.getType());
        if (!row) return;
        const int columns = std::max(0, row->shopTile) / 10, cell = row->customerCell;
        const int column = columns ? cell % columns : cell, line = columns ? cell / columns : 0;
        const bool turned = m_piece.getDirection() != 0;
        put(KivoUtility::shiftPos(turned ? -line : -column, turned ? -column : -line, m_piece.tile()), turned ? 5 : 4);
    }

    std::vector<OccupyPos>& m_list;
    FurnitureFunc& m_piece;
};

}  // namespace

// Only on the ground floor: upstairs nobody pays, eats or serves, and a cell there is another one down here.
void CFurnitureMng::setOccupyPos(std::initializer_list<int> kinds) {
    const auto isAsked = [&](const FurnitureFunc& piece) {
        return piece.getM_floor() == 0 && std::find(kinds.begin(), kinds.end(), piece.getKind()) != kinds.end();
    };
    // The list is built anew, so occupants, reservations and marks are lost, kinds that aren't
    // asked for vanish, and any OccupyPos pointer handed out before is dangling.
    m_places.clear();
    for (FurnitureFunc* piece : all<FurnitureFunc>(isAsked)) Places(m_places, *piece).addAll();
}

// The result points into m_places: writing to it changes the list, and it must not be kept beyond
// the next setOccupyPos(). If several places fit, the order of the list decides.
template <class Fits>
OccupyPos* CFurnitureMng::firstPlace(Fits fits) {
    for (OccupyPos& place : m_places)
        if (fits(place)) return &place;
    return nullptr;
}

// Finds a free place of the kind and takes it for the character, unless the place is shared. The
// result is null when nothing fits.
OccupyPos* CFurnitureMng::getOccupyPosForAI(int kind, int character) {
    const bool guest = isGuest(character);
    OccupyPos* place = firstPlace([&](const OccupyPos& one) {
        if (!one.reachable || one.kind != kind || one.occupant != -1) return false;
        if (hasTwoSides(kind)) return guest ? isGuestSide(one) : isClerkSide(one);
        return kind != kindChair || isFreeSeat(one, false);
    });
    // Shared places are handed out without an occupant, so the next one who asks can get the same
    // place. Guests can thus all be sent to one counter, while a clerk takes his side and the next
    // clerk gets another counter. The rest kinds are taken through getOccupyPosForRestfurniture()
    // instead.
    const bool isShared = (hasTwoSides(kind) && guest) || kind == kindBeverage ||
                          CFurnitureUtil::isStorageFurniture(kind) || kind == kindTurnable || kind == kindRouteStart ||
                          (kind >= kindRest && kind <= kindWallRest);
    if (place && !isShared) place->occupant = character;
    return place;
}

// Goes by the reservation and not by the occupant, who is overwritten. A second call for the same
// piece gets its next place, or null, until setOccupyPosFree() lifts the reservation.
OccupyPos* CFurnitureMng::getOccupyPosForAIByFurniture(int id, int character) {
    OccupyPos* place =
        firstPlace([id](const OccupyPos& one) { return one.furnitureId == id && one.reachable && !one.reserved; });
    if (place) {
        place->reserved = true;
        place->occupant = character;
    }
    return place;
}

// Only looks and takes nothing, so a place that is occupied can be returned too. With character -1
// the side doesn't matter.
OccupyPos* CFurnitureMng::getOccupyPosByFurniture(int id, int character) {
    return firstPlace([=](const OccupyPos& one) {
        if (one.furnitureId != id || !one.reachable || !isInShop(one)) return false;
        return character == -1 || !hasTwoSides(one.kind) || (isGuest(character) ? isGuestSide(one) : isClerkSide(one));
    });
}

std::vector<OccupyPos*> CFurnitureMng::getOccupyPosArrByFurniture(int id) {
    std::vector<OccupyPos*> found;
    for (OccupyPos& place : m_places)
        if (place.furnitureId == id && place.reachable && isInShop(place)) found.push_back(&place);
    return found;
}

// Lets a caller go through the counters one by one: each clerk's place that is returned gets a
// mark, and marked counters are passed over until resetOccupyPosCheckFlag(). Occupants play no
// part here.
OccupyPos* CFurnitureMng::getOccupyPosByKind(int kind, bool clerkSide) {
    OccupyPos* place = firstPlace([=](const OccupyPos& one) {
        if (!one.reachable || one.kind != kind || (kind == kindCounter && one.marked)) return false;
        return !hasTwoSides(kind) || (clerkSide ? isClerkSide(one) : isGuestSide(one));
    });
    if (place && clerkSide && hasTwoSides(kind)) place->marked = true;
    return place;
}

// The seat is only proposed; its occupant stays -1 until somebody else sets it.
OccupyPos* CFurnitureMng::getOccupyPosRandomEmptyChar() {
    std::vector<OccupyPos*> seats;
    for (OccupyPos& place : m_places)
        if (place.kind == kindChair && isFreeSeat(place, false)) seats.push_back(&place);
    return pick(seats);
}

// The chair is already chosen here, so what goes on at its table doesn't matter; a mess or a table
// that needs attention still does.
OccupyPos* CFurnitureMng::getOccupyPosEmptyChar(int sofaId) {
    return firstPlace([=](const OccupyPos& one) {
        return one.kind == kindChair && one.furnitureId == sofaId && isFreeSeat(one, true);
    });
}

// Has two uses. Without pickOne it finds the place that the character already holds; with pickOne
// it chooses among the free ones and takes the chosen one for him.
OccupyPos* CFurnitureMng::getOccupyPosForRestfurniture(int character, bool pickOne, int kind) {
    std::vector<OccupyPos*> found;
    for (OccupyPos& place : m_places) {
        if (!place.reachable || place.kind < kindRest || place.kind > kindWallRest ||
            (kind != kAnyKind && place.kind != kind))
            continue;
        if (!pickOne) {
            if (place.occupant == character) return &place;
            continue;
        }
        const auto* piece = dynamic_cast<const CFurniturePickup*>(getFurniture(place.furnitureId));
        // A place of kindRest is offered only when its piece is a CFurniturePickup whose m_fire is
        // kPutOut. The other rest kinds need only be empty.
        if (place.occupant == -1 && (place.kind != kindRest || (piece && piece->m_fire == CFurniturePickup::kPutOut)))
            found.push_back(&place);
    }
    OccupyPos* place = pick(found);
    if (place) place->occupant = character;
    return place;
}

// Neither reachability nor the occupant is asked. The tile alone is enough because all listed
// places are on one floor.
OccupyPos* CFurnitureMng::getOccupyPos(int x, int y, int kind) {
    return firstPlace([=](const OccupyPos& one) {
        return one.point == IntPoint{x, y} && (kind == kAnyKind || one.kind == kind);
    });
}

// Needs a real id: -1 would match the first empty place.
OccupyPos* CFurnitureMng::getOccupyPosByCharacterID(int character) {
    return firstPlace([character](const OccupyPos& one) { return one.occupant == character; });
}

// Goes through the whole list, since one character may hold several places. The marks of
// getOccupyPosByKind() stay.
void CFurnitureMng::setOccupyPosFree(int character) {
    for (OccupyPos& place : m_places) {
        if (place.occupant != character) continue;
        place.occupant = -1;
        place.reserved = false;
    }
}

void CFurnitureMng::setOccupyPosFreeByFurniture(int id) {
    OccupyPos* place = firstPlace([id](const OccupyPos& one) { return one.furnitureId == id; });
    if (!place) return;
    place->occupant = -1;
    place->reserved = false;
}

void CFurnitureMng::resetOccupyPosCheckFlag() {
    for (OccupyPos& place : m_places) place.marked = false;
}

bool CFurnitureMng::isAccessibleStand(const Furniture& piece) const {
    const auto isItsOwn = [&](const OccupyPos& place) {
        return place.furnitureId == piece.getM_objectID() && place.reachable && isInShop(place);
    };
    // The second test is also true for an empty list. So the answer is false only if the piece has
    // no reachable place of its own in the shop and at least one listed place can't be reached.
    return std::any_of(m_places.begin(), m_places.end(), isItsOwn) ||
           std::all_of(m_places.begin(), m_places.end(), [](const OccupyPos& place) { return place.reachable; });
}

// --- Places that are worked out when somebody asks

std::optional<CFurnitureMng::Place> CFurnitureMng::getFrontPosForTalbe(int id) const {
    const Furniture* table = getFurniture(id);
    if (!table || table->getKind() != kindTable) return std::nullopt;
    const auto beside = [table](TileDirection direction, int face) {
        return Place{CFurnitureUtil::getTargetPoint(table->tile(), direction), face};
    };
    // A piece that is no table gives no value at all, while a table with a direction other than 0
    // or 1 gives a default Place. Callers can tell the two apart.
    switch (table->getDirection()) {
        case 0:
            // The main part and the other part look to opposite sides, so each gets its own tile
            // and face.
            return table->isMainFurniture() ? beside(TileDirection::downLeft, 4) : beside(TileDirection::upRight, 7);
        case 1:
            return table->isMainFurniture() ? beside(TileDirection::downRight, 5) : beside(TileDirection::upLeft, 6);
        default: return Place{};
    }
}

CFurnitureMng::Place CFurnitureMng::getActionTile(int id, int npcType, std::optional<IntPoint> from) const {
    const Furniture* piece = getFurniture(id);
    const FuncFurnitureData* row =
        piece ? FuncFurDataManager::getInstance()->getItemByObjectNum(piece->getType()) : nullptr;
    // This default is also the answer when the piece, its row or its tiles are missing.
    Place nearestPlace;
    if (!row) return nearestPlace;
    int shortest = std::numeric_limits<int>::max();
    // Every type other than npcGuest uses the clerks' tiles.
    for (const ActionTile& tile : npcType == npcGuest ? row->guestTiles : row->clerkTiles) {
        const ActionTile turned = tile.turned(piece->getDirection() != 0);
        const IntPoint at = KivoUtility::shiftPos(turned.a, turned.b, piece->tile());
        // Without a starting point the distance is measured from the shop's origin.
        const int distance = KivoUtility::squaredDistance(from.value_or(CIsometricMap::kShopOrigin), at);
        // On a tie the earlier tile stays: of distances 5, 2 and 2 the second tile wins.
        if (distance >= shortest) continue;
        shortest = distance;
        nearestPlace = {at, turned.face};
    }
    return nearestPlace;
}

// --- Who is at a piece now

void CFurnitureMng::setUnusedForAI(int character) {
    // Clears only what the pieces themselves remember. The character's entries in m_places are
    // freed by setOccupyPosFree().
    for (FurnitureFunc* piece :
         all<FurnitureFunc>([=](const auto& one) { return one.m_workerCharacter == character; })) {
        piece->m_workerCharacter = -1;
        piece->m_isInUse = false;
    }
}

void CFurnitureMng::resetAllUsingValueForAllFurniture() {
    for (const Ptr<Furniture>& piece : m_furnitureList) {
        piece->m_workerCharacter = -1;
        // These tests are separate and not a chain of else, so a piece that is of several of these
        // types has each of its values reset.
        if (auto* used = dynamic_cast<FurnitureFunc*>(piece.get())) used->m_isInUse = false;
        if (auto* machine = dynamic_cast<CFurnitureMake*>(piece.get())) machine->setM_nSecondCharID(-1);
        if (auto* stairs = dynamic_cast<CFurnitureStair*>(piece.get())) {
            stairs->setM_bOccupiedIn(false);
            stairs->setM_bOccupiedOut(false);
        }
    }
}
