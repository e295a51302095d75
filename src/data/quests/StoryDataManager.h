// The story: which episode is told, and what belongs to it.
#pragma once

#include <string>

#include "core/NotBuilt.h"

struct StoryMentData;

class StoryDataManager {
public:
    static StoryDataManager* getInstance() {
        static StoryDataManager* const manager = new StoryDataManager;
        return manager;
    }
    bool getIsEndOpening() const { return m_isEndOpening; }  // play has begun
    void setIsEndOpening(bool on) { m_isEndOpening = on; }
    // Whether this step of the story is due: asked by the shop with 0, by the HUD with 3 and its trigger.
    bool isCanStory(int episode, int step, int when, int trigger) const NOT_BUILT(false);
    const StoryMentData* getStoryMentItem(int episode, int step) const NOT_BUILT(nullptr);  // its first line
    bool getIsStory() const NOT_BUILT(false);  // one is being told
    std::string getBGM() const NOT_BUILT({});  // of the dialogue that is shown

private:
    bool m_isEndOpening = false;
};
