// The experience that fills each level, and the action points that it allows.
#pragma once

#include "data/TableStore.h"

struct LevelExpData {
    int index = -1, level = -1, exp = -1, apMax = -1;
};

class LevelExpManager : public TableStore<LevelExpData> {
public:
    static LevelExpManager* getInstance();

    const LevelExpData* getItemByLevel(int level) const { return find(&LevelExpData::level, level); }
    int getMaxAp() const;  // at the player's level; -1 when the table lacks it

private:
    LevelExpManager();
};
