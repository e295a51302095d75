// The mercenaries' equipment: what there is, and what the player has.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct MercenaryEquipmentData {
    int id = -1;
    int kind = 0;  // 1 weapon, 2 second weapon, 3 two-handed weapon, 4 head, 5 armour, 6 gloves, 7 shoes
};

class MercenaryEquipmentDataManager {
public:
    static MercenaryEquipmentDataManager* getInstance() {
        static auto* const manager = new MercenaryEquipmentDataManager;
        return manager;
    }
    const MercenaryEquipmentData* getEquipmentData(int id) const NOT_BUILT(nullptr);
    std::vector<const MercenaryEquipmentData*> getMyUnequipEquipmentDatas() const NOT_BUILT({});  // nobody wears them
};
