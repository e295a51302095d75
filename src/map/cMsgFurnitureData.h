// The furniture that the player placed, as the server tells it.
#pragma once

#include <string_view>
#include <vector>

#include "state/player/PerFloor.h"

struct tFURNITURE_DATA {
    int x = 0, y = 0;
    int type = 0;                // its item
    int num = 0;                 // its kind
    int size = 0;                // 1, 2, or columns * 10 + rows
    int order = 0;               // the direction, as the map is built
    int direction = 0;
};

class cMsgFurnitureData {
public:
    // Without `replace` the pieces are added. A floor that should have stairs gets them.
    void setFurnitureData(std::string_view layout, int floor, bool replace);
    void releaseFurnitureData(int floor) { m_floors[floor].clear(); }

    const std::vector<tFURNITURE_DATA>& pieces(int floor) const { return m_floors[floor]; }
    int size(int floor) const { return static_cast<int>(m_floors[floor].size()); }
    const tFURNITURE_DATA* getFurnitureDataByIdx(int index, int floor) const;  // null outside the list

private:
    PerFloor<std::vector<tFURNITURE_DATA>> m_floors;
};
