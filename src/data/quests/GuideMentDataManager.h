// What guests say to teach the game, by number.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class GuideMentDataManager {
public:
    static GuideMentDataManager* getInstance() {
        static auto* const instance = new GuideMentDataManager;
        return instance;
    }
    std::string getTextByIndex(int index) const NOT_BUILT({});
};
