// How strong guests are in a fight, by the player's level and their group.
//
// Rests with PartyDataManager, which alone asks for it.
#pragma once

#include "data/NpcKinds.h"
#include "data/TableStore.h"

struct GuestPowerData {
    int index = -1, level = -1;
    // Stay at -1 until filled, so -1 differs from the 0 that of() gives for a group outside the
    // four.
    int warrior = -1, archer = -1, magician = -1, cleric = -1;

    // The groups don't follow the order of the fields: group 2 reads magician and group 3 archer.
    // Keep the pairs as they are when adding a group.
    int of(int guestGroup) const {  // 0 for others
        switch (guestGroup) {
            case jobGuestGroup1: return warrior;
            case jobGuestGroup2: return magician;
            case jobGuestGroup3: return archer;
            case jobGuestGroup4: return cleric;
            default: return 0;
        }
    }
};

class GuestPowerDataManager : public TableStore<GuestPowerData> {
public:
    static GuestPowerDataManager* getInstance() {
        static auto* const instance = new GuestPowerDataManager;
        return instance;
    }
    // Matches the level exactly and doesn't fall back on a lower one, so a level without a row has
    // to be handled by the caller.
    const GuestPowerData* getItemByLevel(int level) const { return find(&GuestPowerData::level, level); }

private:
    GuestPowerDataManager()
        : TableStore("ClassBaseBattlePower.plist", {{"Level", &GuestPowerData::level},
                                                    {"Warrior", &GuestPowerData::warrior},
                                                    {"Archer", &GuestPowerData::archer},
                                                    {"Magician", &GuestPowerData::magician},
                                                    {"Cleric", &GuestPowerData::cleric}}) {}
};
