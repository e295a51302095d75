// Where people may walk and stand, and the door they come through.
#include <cstdlib>

#include "core/KivoMath.h"
#include "core/KivoSoundManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnitureKind.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/people/NpcAI.h"
#include "state/player/PlayerFloors.h"

namespace {

constexpr int kDoorSound = 2;
constexpr int kTries = 600, kChoosyTries = 300;  // for a cell by chance; at first only one where nobody stands
// Ring 19 reaches 19 cells to each side, which makes a square of 39 by 39 around the start.
constexpr int kFarthestRing = 19;

// Accepts null, so the result of a lookup can be passed straight in.
bool isPassage(const Furniture* piece) {
    return piece && (piece->getKind() == kindDoor || piece->getKind() == kindArch);
}

// Kinds that block everyone except the character whom isHisSeat recognises.
bool isSeat(int kind) {
    return CFurnitureUtil::isSitOnFurniture(kind) || kind == kindTraining || kind == kindRestOn ||
           kind == kindShopInShop;
}

}  // namespace

// Tile 500 itself is not walkable, nor is 499; 501 and 10007 are. The street ranges include both
// of their ends.
bool CIsometricMap::isWalkableTileNum(int kind) {
    return (kind >= 22 && kind <= 33) || kind == 122 || (kind >= 173 && kind <= 175) || kind > 500;
}

// The cell on which one stands to use a play zone lies within it.
bool CIsometricMap::isActionCell(const Furniture& main, IntPoint cell) const {
    const FuncFurnitureData* row = FuncFurDataManager::getInstance()->getItemByObjectNum(main.getType());
    if (!row) return false;
    // A piece turned the other way has its offsets swapped: with {2, 1} the cell lies at shift (2,
    // 1) in direction 0, otherwise at (1, 2).
    const int a = row->action_tile[0], b = row->action_tile[1];
    return cell == (main.getDirection() == 0 ? KivoUtility::shiftPos(a, b, main.tile())
                                             : KivoUtility::shiftPos(b, a, main.tile()));
}

// Whether the character is the one who uses the seat, or is on the way to it.
bool CIsometricMap::isHisSeat(const Furniture& seat, const Furniture* main, int characterIndex) const {
    // A chair can be held by a character who has not reached it yet, so his AI is asked first. If
    // it holds another piece, the worker of the main piece still decides.
    if (seat.getKind() == kindChair && m_characterManager) {
        const GCharacter* character = m_characterManager->getGcharacterByCharindex(characterIndex);
        if (character && character->ai() && character->ai()->m_holdFurObjId == seat.getM_objectID()) return true;
    }
    // The cast gives null for a null main and for furniture without a worker, and then the answer
    // is no.
    const auto* used = dynamic_cast<const FurnitureFunc*>(main);
    return used && used->m_workerCharacter == characterIndex;
}

// The first test that says yes wins. Those that concern the cell alone come first; the last two
// depend on who is walking and need an index of at least 1, so a caller with no particular
// character passes 0 or less.
bool CIsometricMap::isWalkable(int x, int y, int characterIndex, int floor) const {
    const int id = getElementFurnitureArray(x, y, slot::kMain, floor);
    const bool walkableTile = isWalkableTileNum(getTileArrayElement(x, y, floor));
    if (id == kNoFurniture && walkableTile) return true;
    // The gap in the back wall through which the stairs lead.
    const IntPoint steps = KivoUtility::arcShiftPos(kShopOrigin, {x, y});
    // With a size of 8 the gap is at (-1, 7) from the shop's origin. It has to be tested before
    // the furniture lookup, since a cell without a piece is refused there.
    if (steps == IntPoint{-1, PlayerFloors::sharedData()->getM_shopSizeX(floor) - 1}) return true;

    const Furniture* piece = m_furnitureMng->getFurniture(id);
    if (!piece) return false;
    const int kind = piece->getKind();
    // The parts of a larger piece point to its main part, which holds the direction, the worker
    // and the cell that offsets count from.
    const Furniture* main = piece->isMainFurniture() ? piece : m_furnitureMng->getFurniture(piece->getMainFurniture());
    if (kind == kindHidden) return true;
    // Street pieces do not block by themselves; the tile beneath decides.
    if ((kind == kindStreetFront || kind == kindStreetBack) && walkableTile) return true;
    // A plot blocks just the cell two steps back in both directions from its main part. If the
    // main part cannot be found, the whole plot is closed.
    if (kind == kindPlot)
        return piece == main || (main && KivoUtility::shiftPos(-2, -2, main->tile()) != IntPoint{x, y});
    if (kind == kindPlayZone) {
        if (!main) return false;
        if (isActionCell(*main, {x, y})) return true;
    }
    if (isPassage(piece)) return true;
    // The wall behind a door or an arch has to be open as well, or nobody could get through the
    // passage.
    const IntPoint before = KivoUtility::shiftPos(0, 1, x, y);
    if (kind == kindWall && isPassage(m_furnitureMng->getFurnitureByTileXY(before.x, before.y, slot::kMain, floor)))
        return true;

    if (characterIndex < 1) return false;
    if (isSeat(kind) && isHisSeat(*piece, main, characterIndex)) return true;
    const GCharacter* character =
        m_characterManager ? m_characterManager->getGcharacterByCharindex(characterIndex) : nullptr;
    // Stairs are open only to someone whose target is this very cell, so nobody else takes a way
    // across them.
    return kind == kindStairs && character && character->targetCell() == piece->tile();
}

// --- Cells for people

bool CIsometricMap::isCharacterExist(int x, int y, int floor) const {
    return m_characterManager && m_characterManager->IsCharExist(x, y, floor);
}

void CIsometricMap::setCharacterObjectIDFromTile(int characterIndex, int x, int y) {
    if (!m_characterManager) return;
    if (GCharacter* character = m_characterManager->getGcharacterByCharindex(characterIndex))
        character->setCurrentCell({x, y});
}

// Asks for more than an empty cell: one that another guest is already heading for is refused too,
// so that two guests do not end up on the same spot.
bool CIsometricMap::isGuestTargetingOK(IntPoint cell, int floor) const {
    return isRealShopTile(cell.x, cell.y, kShop, floor) && isFurnitureEmptyArea(cell.x, cell.y, floor) &&
           !isCharacterExist(cell.x, cell.y, floor) &&
           !(m_characterManager && m_characterManager->IsGuestTargetedTile(cell.x, cell.y, floor));
}

// The first 300 tries want a cell where nobody stands, the next 300 accept an occupied one, so a
// crowded shop still gives a result. If all 600 fail, the last cell tried is returned, and it may
// be outside the shop or furnished; callers cannot tell.
IntPoint CIsometricMap::getRandomShopTilePosForCharac(int floor) const {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    KivoMath& chance = *KivoMath::sharedMath();
    IntPoint cell;
    for (int i = 0; i < kTries; ++i) {
        const int b = chance.randomWithMinMax(0, player.getM_shopSizeX(floor));
        const int a = chance.randomWithMinMax(0, player.getM_shopSizeY(floor));
        cell = getMapPosAddXY(kShopOrigin.x, kShopOrigin.y, b, a);
        if (isRealShopTile(cell.x, cell.y, kShop, floor) && isFurnitureEmptyArea(cell.x, cell.y, floor) &&
            (i >= kChoosyTries || !isCharacterExist(cell.x, cell.y, floor)))
            break;
    }
    return cell;
}

// Starts from row size - 1, the same row as the gap for the stairs in isWalkable, and so brings
// people out beside it.
IntPoint CIsometricMap::landing(int floor) const {
    const IntPoint corner = shopCell(0, PlayerFloors::sharedData()->getM_shopSizeX(floor) - 1);
    return getNearShopTilePosForCharac(corner.x, corner.y, floor);
}

// Searches square rings outwards, so the nearest ring with a fitting cell wins; within a ring the
// larger a and then the larger b come first. When nothing fits, the start cell is returned
// although it failed the test itself.
IntPoint CIsometricMap::getNearShopTilePosForCharac(int x, int y, int floor) const {
    for (int ring = 0; ring <= kFarthestRing; ++ring)
        for (int a = ring; a >= -ring; --a)
            for (int b = ring; b >= -ring; --b) {
                // Skips the inside of the square, which the smaller rings have covered: ring 1
                // tests 8 cells and ring 2 tests 16.
                if (std::abs(a) != ring && std::abs(b) != ring) continue;
                const IntPoint cell = KivoUtility::shiftPos(a, b, x, y);
                if (isGuestTargetingOK(cell, floor)) return cell;
            }
    return {x, y};
}

// --- Doors

std::vector<int> CIsometricMap::getDoorsObjectID() const {
    std::vector<int> doors;
    // Only main parts are listed, so a door with wings counts once.
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        if (piece && piece->isMainFurniture() && piece->getKind() == kindDoor) doors.push_back(piece->getM_objectID());
    return doors;
}

int CIsometricMap::getDoorObjectIdForAI() const {
    const std::vector<int> doors = getDoorsObjectID();
    // With several doors, the last in the manager's list is the one that people use.
    return doors.empty() ? kNoFurniture : doors.back();
}

// The street side is the neighbouring cell to the upper left of the door. Without a door the
// result is empty, which getDoorOpenPosX and getDoorOpenPosY turn into -1.
std::optional<IntPoint> CIsometricMap::getDoorOpenPosition(bool street) const {
    const Furniture* door = m_furnitureMng->getFurniture(getDoorObjectIdForAI());
    if (!door) return std::nullopt;
    return street ? CFurnitureUtil::getTargetPoint(door->tile(), TileDirection::upLeft) : door->tile();
}

int CIsometricMap::getDoorOpenPosX() const { return getDoorOpenPosition(false).value_or(IntPoint{-1, -1}).x; }

int CIsometricMap::getDoorOpenPosY() const { return getDoorOpenPosition(false).value_or(IntPoint{-1, -1}).y; }

int CIsometricMap::getDoorCount() const { return static_cast<int>(getDoorsObjectID().size()); }

void CIsometricMap::doorAniStart() {
    const int door = getDoorObjectIdForAI();
    // Without a door there is no sound either.
    if (door == kNoFurniture) return;
    aniStart(door);
    playSound(kDoorSound);
}

void CIsometricMap::aniStart(int id) {
    Furniture* door = m_furnitureMng->getFurniture(id);
    if (!door) return;
    door->playAni(true);
    // The wings are separate pieces with their own sprites, so each has to be started along with
    // the main part. A missing wing is passed over.
    for (int wing : {1, 2})
        if (Furniture* piece = m_furnitureMng->getFurniture(door->getSubFurniture(wing))) piece->playAni(true);
}

int CIsometricMap::getFurnitureCountWithUsable(int kind) const {
    int count = 0;
    // Adds 1 for each main part that passes every test, so a piece of several cells counts once.
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        count += piece && piece->getKind() == kind && piece->isMainFurniture() &&
                 CFurnitureUtil::isFunctionalFurniture(kind) && CFurnitureUtil::isUsableFurniture(*piece);
    return count;
}
