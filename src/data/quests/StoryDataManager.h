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
    bool getIsEndOpening() const { return m_isEndOpening; }  // play has begun
    void setIsEndOpening(bool on) { m_isEndOpening = on; }
    bool getIsStory() const NOT_BUILT(false);  // one is being told
    std::string getBGM() const NOT_BUILT({});  // of the dialogue that is shown

private:
    bool m_isEndOpening = false;
};
