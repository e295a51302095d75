// What the mentor says in the guided tutorials, and the reward of each.
#pragma once

#include <array>
#include <string>

#include "data/TableStore.h"

struct TutorialData {
    int index = -1, step = -1, story_no = -1, npc_no = -1, sound0 = -1, sound1 = -1, reward_type = -1,
        reward_value = -1;
    std::string start_ment, comp_ment, story_title, npc_name, start_ment_voice, comp_ment_voice;
    std::array<std::string, 10> ment, ment_voice;
    std::array<std::string, 3> rwd_ment;
};

class TutorialDataManager : public TableStore<TutorialData> {
public:
    static TutorialDataManager* getInstance();
    const TutorialData* getItemByIdx(int index) const { return find(&TutorialData::index, index); }
    const TutorialData* getItemByStoryNo(int story) const { return find(&TutorialData::story_no, story); }
    void loadResources();  // fetches the voices that are missing

private:
    TutorialDataManager();
};
