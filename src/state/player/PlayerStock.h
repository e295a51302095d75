// Materials and the bag: what is there, what is promised, how much fits in, and what was ordered.
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "state/KivoValue.h"

enum MATERIAL_KIND { kMaterialKinds = 6 };

// Goods that one player orders from another's shop.
struct ShopOrder {
    int id = 0, state = 0, from = 0, to = 0;
    int license = 0, count = 0, gold = 0, exp = 0, confirmed = 0, orderPoints = 0, receivePoints = 0;
    std::string makingSince, makingType, nickname, siteId;
};

class PlayerStock {
    KIVO_VALUE(int, get_iInventoryGrade, set_iInventoryGrade, -1)  // inventory extension grade
    KIVO_VALUE(int, getEquipInventoryGrade, setEquipInventoryGrade, -1)  // equipment-inventory extension grade
    KIVO_VALUE(int, get_iMtrlOrderBoxCount, set_iMtrlOrderBoxCount, -1)  // material-order slots owned
    KIVO_VALUE(int, get_iMtrlOrderGrade, set_iMtrlOrderGrade, -1)  // material-order grade
    KIVO_VALUE(int, get_iFournitureRequestCount, set_iFournitureRequestCount, -1)  // order-event requests
    KIVO_VALUE(int, get_iFournitureRemainHelp, set_iFournitureRemainHelp, -1)  // order-event helps left

public:
    static PlayerStock* sharedData();

    int getM_MTRL(int kind) const { return m_mtrl[material(kind)]; }
    void setM_MTRL(int kind, int value) { m_mtrl[material(kind)] = value; }
    void addM_MTRL(int kind, int delta) { m_mtrl[material(kind)] += delta; }
    int getM_MTRLlimit(int kind) const { return m_mtrlLimit[material(kind)]; }
    void setM_MTRLlimit(int kind, int value) { m_mtrlLimit[material(kind)] = value; }
    void addM_MTRLlimit(int kind, int delta) { m_mtrlLimit[material(kind)] += delta; }
    int getM_MTRLreserve(int kind) const { return m_mtrlReserve[material(kind)]; }
    void setM_MTRLreserve(int kind, int value) { m_mtrlReserve[material(kind)] = value; }
    bool addM_MTRLreserve(int kind, int count);              // false when the stock does not cover it
    bool subM_MTRLreserve(int kind, int count);

    void setInventoryData();                                 // how the bag is filled now; it knows itself, too
    int getUseInventorySlot() const { return m_usedSlots; }
    int getEmptyInventorySlot() const { return m_emptySlots; }
    int getMaxInventorySlot() const { return m_maxSlots; }

    std::vector<ShopOrder> ordersSent, ordersReceived;
    void setM_bpOrderTime(int64_t time) { m_bpOrderTime = static_cast<int>(time); }
    int64_t getM_bpOrderTime() const { return m_bpOrderTime; }

private:
    static size_t material(int kind) {
        return static_cast<size_t>(std::clamp(kind, 0, static_cast<int>(kMaterialKinds) - 1));
    }
    std::array<int, kMaterialKinds> m_mtrl{}, m_mtrlLimit{}, m_mtrlReserve{};
    int m_usedSlots = -1, m_emptySlots = -1, m_maxSlots = -1, m_bpOrderTime = 0;
};
