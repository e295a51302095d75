/*
 * Keeps each floor's tiles as a list that setTileMap replaces whole, leaving out cells outside the
 * floor's grid.
 */
#include "map/cMsgTileMap.h"

#include "core/Order.h"
#include "map/Layout.h"
#include "map/MapGrid.h"

void cMsgTileMap::setTileMap(std::string_view layout, int floor) {
    m_floors[floor].clear();
    for (const auto& [x, y, type] : layoutRecords<3>(layout))
        if (gridSize(floor).has(x, y)) m_floors[floor].push_back({x, y, type});
}

const tTILE_INFO* cMsgTileMap::getTileInfoByIdx(int index, int floor) const { return at(m_floors[floor], index); }

// An index outside the list changes nothing; removal moves later tiles down by one.
void cMsgTileMap::removeTileData(int index, int floor) {
    if (getTileInfoByIdx(index, floor)) m_floors[floor].erase(m_floors[floor].begin() + index);
}
