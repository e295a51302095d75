// The floor tiles that the player laid, as the server tells them.
#pragma once

#include <string_view>
#include <vector>

#include "state/player/PerFloor.h"

struct tTILE_INFO {
    int x = 0, y = 0;
    int type = 0;                // its tile id
};

class cMsgTileMap {
public:
    void setTileMap(std::string_view layout, int floor);
    void releaseTileMap(int floor) { m_floors[floor].clear(); }

    const std::vector<tTILE_INFO>& tiles(int floor) const { return m_floors[floor]; }
    int size(int floor) const { return static_cast<int>(m_floors[floor].size()); }
    const tTILE_INFO* getTileInfoByIdx(int index, int floor) const;      // null outside the list
    void removeTileData(int index, int floor);

private:
    PerFloor<std::vector<tTILE_INFO>> m_floors;
};
