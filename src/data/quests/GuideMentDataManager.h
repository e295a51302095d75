// What guests say to teach the game, by number.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct GuideMentData {
    int index = -1, kind = -1, objectNum = -1;
};

class GuideMentDataManager {
public:
    static GuideMentDataManager* getInstance() {
        static auto* const instance = new GuideMentDataManager;
        return instance;
    }
    const GuideMentData* getRandomDataByLevel(int level) const NOT_BUILT(nullptr);  // for this level or a lower one
    std::string getTextByIndex(int index) const NOT_BUILT({});
};
