// Fixed values that the guests go by.
#pragma once

#include <vector>

class GameDataManager {
public:
    static GameDataManager* getInstance() {
        static auto* const instance = new GameDataManager;
        return instance;
    }

    // What the shop's style adds, by the index of its set.
    std::vector<int> getBonusList() const { return {0, 1, 5, 10, 15, 30, 40, 50}; }
};
