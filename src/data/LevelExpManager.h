// What each level of the player asks for and gives.
#pragma once

#include "data/TableStore.h"

struct LevelExpData {
    int index = -1;
    int level = -1;
    int exp = -1;     // that fills the level
    int ap_max = -1;  // limit of the action points
};

class LevelExpManager : public TableStore<LevelExpData> {
public:
    static LevelExpManager* getInstance();

    const LevelExpData* getItemByLevel(int level) const { return find(&LevelExpData::level, level); }
    int getMaxAp() const;  // at the player's level; -1 without a row

private:
    LevelExpManager();
};
