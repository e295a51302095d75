// The mercenaries' equipment: what there is, and what the player has.
#pragma once

#include <array>
#include <vector>

#include "core/NotBuilt.h"

struct MercenaryEquipmentData {
    int id = -1;
    int kind = 0;  // 1 weapon, 2 second weapon, 3 two-handed weapon, 4 head, 5 armour, 6 gloves, 7 shoes
    int rank = 0, job = 0;
    // What it adds: drops, power, life, attack and its defence, magic and its defence, speed, critical hits and avoiding
    // them, defence and avoiding it.
    std::array<int, 12> stats{};
};

class MercenaryEquipmentDataManager {
public:
    static MercenaryEquipmentDataManager* getInstance() {
        static auto* const manager = new MercenaryEquipmentDataManager;
        return manager;
    }
    void initEquipmentPartStatusData() NOT_BUILT();                // which places of each grade start open
    void setDataChanged(bool) NOT_BUILT();                         // the player's pieces: they are asked for again
    const MercenaryEquipmentData* getEquipmentData(int id) const NOT_BUILT(nullptr);
    std::vector<const MercenaryEquipmentData*> getMyUnequipEquipmentDatas() const NOT_BUILT({});  // nobody wears them
};
