// Party tables and the chairs around them. A table runs along one axis; a chair must face it.
#include <array>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/ShopFloor.h"
#include "map/people/NpcAI.h"

namespace {

using enum TileDirection;

// Where a chair of each direction has its table, and how that table must lie.
constexpr std::array<TileDirection, 4> kTableOfChair{downLeft, downRight, upRight, upLeft};
// Even chair directions need a table of direction 1, odd ones a table of direction 0. A chair of
// direction 3 has its table up-left, and that table must lie 0.
constexpr int lieOfTable(int chairDirection) { return chairDirection % 2 == 0 ? 1 : 0; }

// A cell next to the table and the direction a chair there needs in order to face it. In each row
// of kSeats the last two chairs face the table's other half: up-right of the given part for
// direction 0, up-left for direction 1.
struct Seat {
    TileDirection beside;
    int chairDirection;
};
// By the direction of the table; in the order in which they are counted.
constexpr Seat kSeats[2][4] = {{{downRight, 3}, {upLeft, 1}, {right, 3}, {up, 1}},
                               {{downLeft, 2}, {upRight, 0}, {left, 2}, {up, 0}}};

template <class T>
T* at(IntPoint cell, int floor, bool orMoved = false) {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    // A piece of another type gives null, just like an empty cell. The moving slot is tried
    // second, and only on request.
    if (auto* found = dynamic_cast<T*>(furniture.getFurnitureByTileXY(cell.x, cell.y, slot::kMain, floor)))
        return found;
    return orMoved ? dynamic_cast<T*>(furniture.getFurnitureByTileXY(cell.x, cell.y, slot::kMoving, floor)) : nullptr;
}

CFurnitureTable* tableOf(const Furniture& chair, bool orMoved) {
    const TileDirection* beside = ::at(kTableOfChair, chair.getDirection());
    if (!beside) return nullptr;
    auto* table =
        at<CFurnitureTable>(CFurnitureUtil::getTargetPoint(chair.tile(), *beside), chair.getM_floor(), orMoved);
    // Being next to a table is not enough: one that lies along the wrong axis does not count as
    // the chair's table.
    return table && table->getDirection() == lieOfTable(chair.getDirection()) ? table : nullptr;
}

std::vector<CFurnitureSofa*> chairsOf(const Furniture& table, bool orMoved) {
    std::vector<CFurnitureSofa*> chairs;
    // Only directions 0 and 1 have seats; anything higher would read past the end of kSeats.
    if (table.getDirection() > 1) return chairs;
    for (const Seat& seat : kSeats[table.getDirection()]) {
        auto* chair =
            at<CFurnitureSofa>(CFurnitureUtil::getTargetPoint(table.tile(), seat.beside), table.getM_floor(), orMoved);
        // A chair on the right cell that faces elsewhere is not one of the table's chairs.
        if (chair && chair->getDirection() == seat.chairDirection) chairs.push_back(chair);
    }
    return chairs;
}

}  // namespace

// Pieces in the moving slot count here and for tables, so the answer follows a piece while it is
// moved. The pairing methods below look at the main slot alone.
bool CFurnitureUtil::isAvailableSofa(const Furniture& chair) { return tableOf(chair, true); }

bool CFurnitureUtil::isAvailableTable(const Furniture& table) { return !chairsOf(table, true).empty(); }

CFurnitureTable* CFurnitureUtil::getPairTableFurniture(const Furniture& chair, bool keepPart) {
    CFurnitureTable* table = tableOf(chair, false);
    // With keepPart the caller gets the half the chair faces, otherwise the main part.
    return table && !keepPart ? dynamic_cast<CFurnitureTable*>(table->mainPiece()) : table;
}

int CFurnitureUtil::getLinkedChairCountForTable(CFurnitureTable& table) {
    // Emptied first, so that repeated calls do not list a chair twice.
    table.clearChairList();
    for (const CFurnitureSofa* chair : chairsOf(table, false)) table.pushChairIndex(chair->getM_objectID());
    return static_cast<int>(table.chairs().size());
}

bool CFurnitureUtil::hasPairSofaWithoutDirection(const Furniture& table) {
    // Looks at the four cells that share an edge with the table, whichever way a chair there is
    // facing.
    for (TileDirection beside : kTableOfChair)
        if (at<CFurnitureSofa>(getTargetPoint(table.tile(), beside), table.getM_floor())) return true;
    return false;
}

int CFurnitureUtil::getOppositeChair(const Furniture* chair) {
    // By chair direction, two cells along one axis: one step onto the table and one beyond it. The
    // search is on floor 0.
    constexpr std::array<IntPoint, 4> kAcross{{{2, 0}, {0, 2}, {-2, 0}, {0, -2}}};
    const IntPoint* steps = chair ? ::at(kAcross, chair->getDirection()) : nullptr;
    if (!steps) return -1;
    const auto* opposite = at<CFurnitureSofa>(KivoUtility::shiftPos(steps->x, steps->y, chair->tile()), 0);
    return opposite ? opposite->getM_objectID() : -1;
}

CFurnitureSofa* CFurnitureUtil::getChairForConfusedFight(const Furniture& chair) {
    // The part is kept because it tells which half the chair faces. The neighbour on the same side
    // is then towards the other half: for an odd direction up-right from the main half, down-left
    // from the second.
    const CFurnitureTable* table = getPairTableFurniture(chair, true);
    if (!table) return nullptr;
    const bool isMain = table->isMainFurniture();
    const TileDirection beside =
        chair.getDirection() % 2 ? (isMain ? upRight : downLeft) : (isMain ? upLeft : downRight);
    return at<CFurnitureSofa>(getTargetPoint(chair.tile(), beside), 0);
}

int CFurnitureUtil::getChairForDragGuest(int tableId) {
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    const auto* table = dynamic_cast<CFurnitureTable*>(furniture.getFurniture(tableId));
    // A guest can be dragged only to a table where somebody already sits and a seat is left.
    if (!table || table->sitters().empty() || table->getSitCharCount() >= CFurnitureTable::kSeats) return -1;
    const auto isFree = [&](int id) {
        const Furniture* chair = furniture.getFurniture(id);
        return dynamic_cast<const CFurnitureSofa*>(chair) && chair->m_workerCharacter == -1;
    };
    // A lone sitter gets company straight across or not at all: if the opposite chair is missing
    // or taken, the other chairs are not tried.
    if (table->getSitCharCount() == 1) {
        const GCharacter* sitter = shopfloor::character(table->sitters().front());
        const int id =
            sitter && sitter->ai() ? getOppositeChair(furniture.getFurniture(sitter->ai()->m_holdFurObjId)) : -1;
        return isFree(id) ? id : -1;
    }
    // With more sitters the first free chair wins, in the order getLinkedChairCountForTable stored
    // them, so that list has to be filled beforehand.
    for (int id : table->chairs())
        if (isFree(id)) return id;
    return -1;
}
