// The creatures: enemies, and the looks of pets.
#pragma once

#include <vector>

#include "core/NotBuilt.h"

struct MonsterData {
    int id = -1;
    std::vector<int> actions;              // its animations
    int start = 0, range = 10, shift = 0;  // of the pictures for its layers; see CkivoCharacter::makeLiftPart
};

class MonsterDataManager {
public:
    static MonsterDataManager* getInstance() {
        static auto* const instance = new MonsterDataManager;
        return instance;
    }
    const MonsterData* getItemByID(int id) const NOT_BUILT(nullptr);
};
