// Who orders, and what he says.
#pragma once

#include <string>

#include "data/TableStore.h"

struct FournitureStoryData {
    enum Kind { kCustomer = 0, kDrone = 1 };

    int storyId = -1;
    std::string image;                            // in "/Icon_Resources/order"
    std::string title, content;
    std::string rewardTitle, rewardComment;       // when the order is done
    int character = -1, animation = -1, rewardAnimation = -1;
    int kind = kCustomer;
};

class FournitureStoryDataManager {
public:
    static FournitureStoryDataManager* getInstance();

    const FournitureStoryData* getItemByIndex(int story) const {
        return m_stories.find(&FournitureStoryData::storyId, story);
    }
    const FournitureStoryData* getRandomStory(int kind = FournitureStoryData::kCustomer) const;
    const FournitureStoryData* getGuildStory(int place) const;  // null while the guild's orders are switched off

private:
    FournitureStoryDataManager();

    TableStore<FournitureStoryData> m_stories, m_guildStories;
};
