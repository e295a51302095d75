// The period quests and the achievements.
#pragma once

#include "core/NotBuilt.h"
#include "core/Row.h"

class DWMQuestManager {
public:
    static DWMQuestManager* getInstance() {
        static auto* const manager = new DWMQuestManager;
        return manager;
    }
    // The player's progress, as an answer tells it: [index, progress, 1 once it is rewarded] for each achievement.
    void readAchievementLog(Row log) NOT_BUILT();
    bool isOpenLevel() const NOT_BUILT(false);
    int getOpenLevel() const NOT_BUILT(0);
    bool isNew() const NOT_BUILT(false);
    bool isHaveCompleteQuest() const NOT_BUILT(false);
    bool isHaveCompleteAchieve() const NOT_BUILT(false);
};
