#include "map/cMsgFurnitureData.h"

#include <algorithm>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/Layout.h"
#include "map/MapGrid.h"
#include "state/player/PlayerFloors.h"

namespace {

constexpr int kStairs = 6, kStairsType = 35000, kStairsSize = 32;
constexpr int kDirections = 4, kLargestSize = 99;  // of a block: its columns and its rows, a digit each

// The player's friends load this layout, too: a piece that no map has room for would cost them their game.
bool canStand(const tFURNITURE_DATA& piece, int floor) {
    return gridSize(floor).has(piece.x, piece.y) && piece.direction >= 0 && piece.direction < kDirections &&
           piece.size >= 0 && piece.size <= kLargestSize;
}

}  // namespace

void cMsgFurnitureData::setFurnitureData(std::string_view layout, int floor, bool replace) {
    std::vector<tFURNITURE_DATA>& pieces = m_floors[floor];
    if (replace) pieces.clear();
    for (const auto& [x, y, type, num, size, order, direction] : layoutRecords<7>(layout)) {
        // The farm's list repeats the shop's walls, with the wallpaper that they had when the farm was saved.
        if (!replace && CIsometricMap::sharedMap()->isRealShopWall(x, y, floor)) continue;
        const tFURNITURE_DATA piece{x, y, type, num, size, order, direction};
        if (canStand(piece, floor)) pieces.push_back(piece);
    }

    const bool hasStairs =
        std::any_of(pieces.begin(), pieces.end(), [](const auto& piece) { return piece.num == kStairs; });
    if (hasStairs || !replace || (floor != 0 && floor != 1)) return;
    const IntPoint cell = KivoUtility::shiftPos(2, PlayerFloors::sharedData()->getM_shopSizeX(floor) - 1, 25, 50);
    pieces.push_back({cell.x, cell.y, kStairsType, kStairs, kStairsSize, 0, 0});
}

const tFURNITURE_DATA* cMsgFurnitureData::getFurnitureDataByIdx(int index, int floor) const {
    return at(m_floors[floor], index);
}
