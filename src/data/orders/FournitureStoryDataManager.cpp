/*
 * Holds two tables of stories, one for ordinary orders and one for the guild's, and hands out a
 * row by chance or by place. Both are read when the single instance is made.
 */
#include "data/orders/FournitureStoryDataManager.h"

#include "data/CommonDataManager.h"

namespace {

using D = FournitureStoryData;

// Both files have the same columns, so a column added here is read from each of them.
std::vector<Column<D>> columns() {
    return {{"index", &D::storyId},
            {"image", &D::image},
            {"story_title", &D::title},
            {"story_content", &D::content},
            {"story_rwd_title", &D::rewardTitle},
            {"story_rwd_ment", &D::rewardComment},
            {"story_char", &D::character},
            {"story_ani", &D::animation},
            {"story_rwd_ani", &D::rewardAnimation},
            {"kind", &D::kind}};
}

}  // namespace

FournitureStoryDataManager* FournitureStoryDataManager::getInstance() {
    static auto* const manager = new FournitureStoryDataManager;
    return manager;
}

FournitureStoryDataManager::FournitureStoryDataManager()
    : m_stories("order_story.plist", columns()), m_guildStories("guild_order_story.plist", columns()) {}

// Draws only among the stories of this kind.
const D* FournitureStoryDataManager::getRandomStory(int kind) const {
    const auto stories = m_stories.findAll(&D::kind, kind);
    return pick(stories);
}

// The place is the row's position in the guild's table, not its storyId. The switch is asked on
// every call.
const D* FournitureStoryDataManager::getGuildStory(int place) const {
    return CommonDataManager::getInstance()->getUseGuildOrderSheet() ? m_guildStories.at(place) : nullptr;
}
