// The story: which episode is told, and what belongs to it.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class StoryDataManager {
public:
    static StoryDataManager* getInstance() {
        static StoryDataManager* const manager = new StoryDataManager;
        return manager;
    }
    std::string getBGM() const NOT_BUILT({});  // of the dialogue that is shown
};
