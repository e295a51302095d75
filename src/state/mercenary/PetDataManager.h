// The player's pets, and what each kind grows into.
#pragma once

#include "core/NotBuilt.h"

struct PetData {
    int grade = 0, kind = 0;
};
struct PetBasicData {
    int monster = -1;
};

class PetDataManager {
public:
    static PetDataManager* getInstance() {
        static auto* const instance = new PetDataManager;
        return instance;
    }
    const PetData* getSelectedPet() const NOT_BUILT(nullptr);  // the one that stands before the shop
    const PetBasicData* getPetBasicDataByGrade(int kind, int grade) const NOT_BUILT(nullptr);
    bool canBuyNextPet() const NOT_BUILT(false);
};
