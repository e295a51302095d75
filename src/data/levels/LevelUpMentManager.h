// What is said about each new level.
#pragma once

#include <string>

#include "data/TableStore.h"

// Holds two texts for each level in its table, for a caller that looks them up by the level
// reached.
struct LevelUpMentData {
    int index = -1, level = -1;
    std::string ment1, ment2;
};

class LevelUpMentManager : public TableStore<LevelUpMentData> {
public:
    static LevelUpMentManager* getInstance() {
        static auto* const instance = new LevelUpMentManager;
        return instance;
    }
    // The key is the level, not the row's index; null when no row has that level.
    const LevelUpMentData* getItemByID(int level) const { return find(&LevelUpMentData::level, level); }

private:
    LevelUpMentManager()
        : TableStore("levelup_ment.plist", {{"level", &LevelUpMentData::level},
                                            {"ment1", &LevelUpMentData::ment1},
                                            {"ment2", &LevelUpMentData::ment2}}) {}
};
