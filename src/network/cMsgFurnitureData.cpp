/*
 * Keeps the furniture of each floor as records read from the server's layout text. A replacing
 * layout empties the floor first, while the farm's is added to what is there, so the shop's own
 * has to be set before it.
 */
#include "network/cMsgFurnitureData.h"

#include <algorithm>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "network/Layout.h"

namespace {

constexpr int kStairs = 6, kStairsType = 35000, kStairsSize = 32;

}  // namespace

void cMsgFurnitureData::setFurnitureData(std::string_view layout, int floor, bool replace) {
    std::vector<tFURNITURE_DATA>& pieces = m_floors[floor];
    if (replace) pieces.clear();
    for (const auto& [x, y, type, num, size, order, direction] : layoutRecords<7>(layout)) {
        // The farm's list repeats the shop's walls, with the wallpaper that they had when the farm was saved.
        if (!replace && CIsometricMap::sharedMap()->isRealShopWall(x, y, floor)) continue;
        pieces.push_back({x, y, type, num, size, order, direction});
    }

    const bool hasStairs = std::any_of(pieces.begin(), pieces.end(), [](const auto& piece) { return piece.num == kStairs; });
    // Stairs are supplied just for a replaced layout of floor 0 or 1 that has none; adding them
    // for the farm's list as well could set them twice.
    if (hasStairs || !replace || (floor != 0 && floor != 1)) return;
    // The place follows the width of the floor: with a size of 10 the cell is reckoned from 2 and
    // 9.
    const IntPoint cell = KivoUtility::shiftPos(2, KivoGameData::sharedData()->getM_shopSizeX(floor) - 1, 25, 50);
    pieces.push_back({cell.x, cell.y, kStairsType, kStairs, kStairsSize, 0, 0});
}

const tFURNITURE_DATA* cMsgFurnitureData::getFurnitureDataByIdx(int index, int floor) const {
    return at(m_floors[floor], index);
}
