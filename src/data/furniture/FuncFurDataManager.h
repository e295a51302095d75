// What people do at a piece of furniture, by the number of its item.
#pragma once

#include <array>

#include "core/NotBuilt.h"

struct FuncFurnitureData {
    std::array<int, 4> action_tile{};    // steps (a, b) from the piece to where one stands, and the facing there
};

class FuncFurDataManager {
public:
    static FuncFurDataManager* getInstance() {
        static auto* const instance = new FuncFurDataManager;
        return instance;
    }
    const FuncFurnitureData* getItemByObjectNum(int type) const NOT_BUILT(nullptr);
};
