// What creatures leave behind, by their rows in the table of monsters.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <string>

#include "data/TableStore.h"

struct DungeonRewardData {
    // All start at -1, and index is the one number here that no column below names.
    int index = -1, id = -1, type = -1;
    int value1 = -1, value2 = -1, value3 = -1;
    std::string description;
};

class DungeonRewardDataManager : public TableStore<DungeonRewardData> {
public:
    static DungeonRewardDataManager* getInstance() {
        // The first call builds it, and it is never deleted, so the rows aren't torn down at exit.
        static auto* const instance = new DungeonRewardDataManager;
        return instance;
    }
    const std::vector<DungeonRewardData>& getList() const { return all(); }
    // Hands the number to at() and doesn't compare it with the ID column, as getItemByID does;
    // don't swap the two.
    const DungeonRewardData* getItemByIndex(int index) const { return at(index); }
    // Gives a single row even where several share the type; whoever needs them all has to go
    // through getList().
    const DungeonRewardData* getItemByType(int type) const { return find(&DungeonRewardData::type, type); }
    const DungeonRewardData* getItemByID(int id) const { return find(&DungeonRewardData::id, id); }

private:
    DungeonRewardDataManager()
        : TableStore("Monster.plist", {{"ID", &DungeonRewardData::id},
                                       {"RewardType", &DungeonRewardData::type},
                                       {"RewardValue1", &DungeonRewardData::value1},
                                       {"RewardValue2", &DungeonRewardData::value2},
                                       {"RewardValue3", &DungeonRewardData::value3},
                                       {"Description", &DungeonRewardData::description}}) {}
};
