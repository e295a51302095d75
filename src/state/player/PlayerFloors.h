// The shop's floors and the farm: how large they are, how well decorated, and which of them is in view.
#pragma once

#include <vector>

#include "state/KivoValue.h"
#include "state/player/PerFloor.h"

class PlayerFloors {
    // Map shown: 1 the shop, 2 the farm (the area button switches to 3 minus the value).
    KIVO_VALUE(int, getM_mapArea, setM_mapArea, 1)
    KIVO_VALUE(int, getUserTotFloor, setUserTotFloor, 1)  // number of floors the shop has
    KIVO_VALUE(bool, getLastFloorCallBack, setLastFloorCallBack, false)  // last-floor answer received
    KIVO_VALUE(int, getm_ShopGrade, setm_ShopGrade, 0)  // shop grade
    KIVO_VALUE(int, getM_farmLevel, setM_farmLevel, 0)  // farm extension level
    KIVO_VALUE(int, getM_farmSize, setM_farmSize, 0)  // farm size
    KIVO_VALUE(int, getRecentOpenDeliveryZone, setRecentOpenDeliveryZone, 0)  // most recently opened delivery zone
    KIVO_VALUE(int, getM_orderBoardObjId, setM_orderBoardObjId, 0)  // furniture id of the order board
    KIVO_VALUE(uint8_t, getInWallOpacity, setInWallOpacity, 255)  // opacity of inner walls

public:
    static PlayerFloors* sharedData();

    std::vector<int> openFloors;
    bool isOpenFloor(int floor) const;
    int getM_shopLevel(int floor) const { return m_shopLevel[floor]; }
    void setM_shopLevel(int level, int floor) { m_shopLevel[floor] = level; }
    int getM_shopSizeX(int floor) const { return m_shopSizeX[floor]; }
    void setM_shopSizeX(int size, int floor) { m_shopSizeX[floor] = size; }
    int getM_shopSizeY(int floor) const { return m_shopSizeY[floor]; }
    void setM_shopSizeY(int size, int floor) { m_shopSizeY[floor] = size; }
    int getM_shopExtendLv() const { return m_shopExtendLv; }
    int getM_cityLevel() const { return m_cityLevel; }

    int getMyDecoPoint(int floor) const;                     // the farm's while the farm is shown
    void setMyDecoPoint(int points, int floor);
    void setFarmDecoPoint(int points) { m_farmDecoPoint = points; }
    int popularityCatFace() const;                           // 0 sad to 3 happy

    void add_ShopRank();
    void setM_ShopRank(int stars);
    int getM_ShopRank() const { return m_shopRank; }

private:
    PerFloor<int> m_shopLevel{{1, 0, 0, 0}}, m_shopSizeX, m_shopSizeY, m_decoPoint;
    int m_farmDecoPoint = 0, m_cityLevel = 0, m_shopExtendLv = 1, m_shopRank = 0;
};
