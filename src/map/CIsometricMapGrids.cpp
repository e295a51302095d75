/*
 * Answers questions about single cells, addressed by column, row and floor: which area a cell
 * belongs to, which tile it shows, which furniture ids its slots hold and whether a path leads
 * there. The marking methods write the reach of shop and farm into grids, and the slot methods
 * keep a cell's ids in step with the pieces known to the furniture manager. Path checks share a
 * grid of failed targets, which has to be cleared when the layout changes.
 */
#include <algorithm>

#include "data/furniture/FurnitureKind.h"
#include "data/levels/ShopExtendDataManager.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/Furniture.h"
#include "map/people/AStar.h"
#include "state/player/PlayerFloors.h"

namespace {

// One below 500, so isShopFloorTile rejects it and the cell does not count as shop floor.
constexpr int kOuterTile = 499;

// Accepts null, so the lookup of an empty slot can be passed in directly.
bool isWall(const Furniture* piece) { return piece && isWallKind(piece->getKind()); }

}  // namespace

// --- What a cell is

bool CIsometricMap::isInArea(int x, int y, int area, int floor) const {
    const int here = getshopType(x, y, floor);
    // kAnyArea accepts whatever is not kOutside; other values must match exactly.
    return area == kAnyArea ? here != kOutside : here == area;
}

bool CIsometricMap::isRealShopTile(int x, int y, int area, int floor) const {
    // The bounds are tested first, so coordinates off the floor's grid end here and are not looked
    // up.
    return gridSize(floor).has(x, y) && isInArea(x, y, area, floor);
}

bool CIsometricMap::isShopFloorTile(int kind) { return kind == 20 || kind == 21 || kind >= 500; }

bool CIsometricMap::isShopTileArea(int x, int y, int area, int floor) const {
    // Only an explicit kFarm skips the tile check; with kAnyArea, a farm cell needs a floor tile
    // too.
    return isInArea(x, y, area, floor) && (area == kFarm || isShopFloorTile(getTileArrayElement(x, y, floor)));
}

bool CIsometricMap::isShopArea(int x, int y, int area, int floor) const {
    return isInArea(x, y, area, floor) ||
           isWall(m_furnitureMng->getFurniture(getElementFurnitureArray(x, y, slot::kMain, floor)));
}

bool CIsometricMap::isCharacterInShop(int x, int y, int floor) const {
    return isInArea(x, y, kAnyArea, floor) || isRealShopWall(x, y, floor);
}

void CIsometricMap::setTileAll(int kind, int area, int floor) {
    eachCell(floor, [&](int x, int y) {
        // A plain comparison, so kAnyArea is no wildcard here as it is in isInArea.
        if (getshopType(x, y, floor) == area) setNewTile(x, y, kind, floor);
    });
    reloadShopTiles(floor);
}

// --- What stands on it

int CIsometricMap::getElementFurnitureArray(int x, int y, int slot, int floor) const {
    return slot >= 0 && slot < slot::kCount ? m_furniture.at(x, y, floor)[static_cast<size_t>(slot)] : kNoFurniture;
}

// Overwrites what the slot held without telling the displaced piece.
void CIsometricMap::insertFurnitureArray(int x, int y, int id, int slot, int floor) {
    Slots* slots = m_furniture.cell(x, y, floor);
    if (!slots || slot < 0 || slot >= slot::kCount) return;
    (*slots)[static_cast<size_t>(slot)] = id;
    if (Furniture* piece = m_furnitureMng->getFurniture(id)) piece->m_tileSlot = slot;
}

// Searches the slots for the id, so the caller need not know which one holds it; an id that is not
// there changes nothing.
void CIsometricMap::removeFurnitureArray(int x, int y, int id, int floor) {
    if (Slots* slots = m_furniture.cell(x, y, floor))
        if (auto held = std::find(slots->begin(), slots->end(), id); held != slots->end()) *held = kNoFurniture;
}

int CIsometricMap::spliceFurnitureArray(int x, int y, int slot, int floor) {
    const int id = getElementFurnitureArray(x, y, slot, floor);
    // Only the cell is emptied. The piece taken out keeps its old m_tileSlot until it is inserted
    // again.
    insertFurnitureArray(x, y, kNoFurniture, slot, floor);
    return id;
}

int CIsometricMap::getLengthFurnitureArray(int x, int y, int floor) const {
    const Slots& slots = m_furniture.at(x, y, floor);
    return slot::kCount - static_cast<int>(std::count(slots.begin(), slots.end(), kNoFurniture));
}

bool CIsometricMap::isFurnitureEmptyArea(int x, int y, int floor) const {
    return getElementFurnitureArray(x, y, slot::kMain, floor) == kNoFurniture;
}

bool CIsometricMap::isWallTile(int x, int y, int floor) const {
    return m_furnitureMng->getFurnitureKind(getElementFurnitureArray(x, y, slot::kMain, floor)) == 4;
}

// --- How far the shop and the farm reach

void CIsometricMap::setCheckTile(int shopLevel, int floor) {
    // With size 3 this marks 9 area cells, and 6 wall cells along the two edges at -1; the corner
    // (-1, -1) stays unmarked. Marks are only added, so a smaller level does not take earlier ones
    // away.
    const int size = ShopExtendDataManager::getInstance()->getMapSizeByLevel(shopLevel, floor, kShop);
    const auto mark = [floor](MapGrid<int>& grid, IntPoint cell) { grid.set(cell.x, cell.y, floor, 1); };
    for (int a = 0; a < size; ++a) {
        for (int b = 0; b < size; ++b) mark(m_area, shopCell(a, b));
        mark(m_wall, shopCell(a, -1));
        mark(m_wall, shopCell(-1, a));
    }
}

void CIsometricMap::setCheckTileFarm(int farmLevel) {
    constexpr int kWater = -5;  // where the boats lie, behind the farm
    const int size = ShopExtendDataManager::getInstance()->getMapSizeByLevel(farmLevel, 0, kFarm);
    const auto mark = [this](IntPoint cell) { m_area.set(cell.x, cell.y, 0, kFarm); };
    // With size 3 this marks 9 cells of land and 3 of water, one for each b.
    for (int b = 0; b < size; ++b) {
        for (int a = 0; a < size; ++a) mark(KivoUtility::shiftPos(a, b, kFarmOrigin));
        mark(KivoUtility::shiftPos(kWater, b, kFarmOrigin));
    }
}

void CIsometricMap::setOuterTile(int floor) {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    if (floor <= 0 || player.getM_shopLevel(floor) == player.getM_shopLevel(0)) return;
    for (int a = 0; a < player.getM_shopSizeX(0); ++a)
        for (int b = 0; b < player.getM_shopSizeY(0); ++b) {
            // A cell belongs to the smaller floor only if both coordinates fit. With 10 by 10
            // below and 6 by 6 here, 64 cells get the outer tile.
            if (a < player.getM_shopSizeX(floor) && b < player.getM_shopSizeY(floor)) continue;
            const IntPoint cell = shopCell(a, b);
            setNewTile(cell.x, cell.y, kOuterTile, floor);
        }
}

// --- Where paths lead

void CIsometricMap::initAccessableTile() { m_unreachable.clear(); }

bool CIsometricMap::checkAccessableTile(int fromX, int fromY, int toX, int toY, int floor, int occupant) {
    const bool anybody = occupant == -1;
    // Failures are remembered by target and floor, whatever the start. They hold until
    // initAccessableTile runs, so call it after changing anything that could open a way. A call
    // with an occupant always searches anew.
    if (anybody && m_unreachable.at(toX, toY, floor)) return false;
    AStar finder({fromX, fromY}, {toX, toY}, floor);
    if (!anybody) finder.SetOccupideTile(toX, toY);
    const bool reached = !finder.getSolve().empty();
    if (!reached) m_unreachable.set(toX, toY, floor, 1);
    return reached;
}
