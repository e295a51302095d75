// The tables of the quests, read when a line first needs them.
#include <algorithm>

#include "core/KivoUtility.h"
#include "core/Order.h"
#include "data/quests/QuestCodes.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"

using namespace questbook;

std::shared_ptr<const Table> QuestBook::table(const std::string& file) const {
    // A reference into the map, so the assignment below also stores the table for later calls. An
    // empty result is not taken as an answer: the next call reads the file again.
    std::shared_ptr<const Table>& kept = m_tables[file];
    if (!kept) kept = KivoUtility::getListFromXml(KivoUtility::getRootPath(true) + "/Plist/" + file + ".plist");
    return kept;
}

// The line must have a running quest, because its episode number is read before the line is looked
// at. Event lines take the quotient of that number, daily lines the remainder.
std::string QuestBook::questFile(int number) const {
    const int episode = get_cur_quest(number)->s_episode_num;
    if (number == kEventLine) return "event_quest" + std::to_string(episode / code::kEvent);
    if (number == kDailyLine) return "daily_quest" + std::to_string(episode % code::kDaily);
    return "story_quest" + std::to_string(number);
}

std::string QuestBook::talkFile(int number) const {
    const int episode = get_cur_quest(number)->s_episode_num;
    if (number == kEventLine) return "event_quest_ment" + std::to_string(episode / code::kEvent);
    // Goes by today's weekday, whereas questFile takes the daily file from the quest's episode
    // number.
    if (number == kDailyLine) return "daily_quest_ment" + std::to_string(PlayerClock::sharedData()->get_DayOfWeek());
    return "story_quest_ment" + std::to_string(isExtra(number) ? episode : number);
}

// --- The order of the story quests

const std::vector<int>& QuestBook::stories(int number) const {
    // Lines count from 1, the array from 0. The list is filled on first use and kept; as long as
    // it is empty, each call tries the table again.
    std::vector<int>& order = m_story_numbers[static_cast<size_t>(number) - 1];
    const auto rows = order.empty() ? table("story_quest" + std::to_string(number)) : nullptr;
    if (!rows) return order;
    std::vector<std::pair<int, int>> found;  // level and story
    for (const QZStrDict& row : *rows) {
        const int level = row.number("level"), story = row.number("story_no");
        // Rows above the highest level that a player can reach are left out, so the order never
        // leads to a story that cannot come due.
        if (story > 0 && level > 0 && level <= PlayerMoney::sharedData()->maximumLevel)
            found.emplace_back(level, story);
    }
    // The level sets the order, not the story number: story 12 at level 5 and story 30 at level 2
    // give 30, 12.
    sortBy(found, &std::pair<int, int>::first);
    for (const auto& [level, story] : found) order.push_back(story);
    return order;
}

bool QuestBook::isInRange(int number, int story) const {
    // Lines after the story lines have no such order; any number from 1 up to their count is good.
    if (number > kStoryLines) return story > 0 && story <= m_counts[static_cast<size_t>(number) - 1];
    const std::vector<int>& order = stories(number);
    return std::find(order.begin(), order.end(), story) != order.end();
}

// Follows the order by level and does not add one: with 30, 12 the story after 30 is 12. After 12
// there is none, which gives -1, as does a story that is not in the list.
int QuestBook::getNextQuestStoryNumber(int number, int story) const {
    if (number < 1 || number > kStoryLines) return -1;
    const std::vector<int>& order = stories(number);
    const auto found = std::find(order.begin(), order.end(), story);
    return found == order.end() || found + 1 == order.end() ? -1 : found[1];
}

std::string QuestBook::getQuestStoryTitle(int number, int story) const {
    const auto rows = number >= 1 && number <= kStoryLines ? table("story_quest" + std::to_string(number)) : nullptr;
    if (!rows) return {};
    // Takes the first row of that story that has a title; a row without one is passed over.
    for (const QZStrDict& row : *rows)
        if (const char* title = row.text("story_title"); title && row.number("story_no") == story) return title;
    return {};
}

// --- The running quest

void QuestBook::SetQuestData(int number) {
    // The line must already hold a quest: this fills it from the table row of the story that the
    // line stands at.
    QuestStateData& state = *line(number);
    QuestData& quest = *state.quest;
    const auto rows = table(questFile(number));
    for (int i = 0; i < rows->size(); ++i) {
        const QZStrDict& row = (*rows)[i];
        if (row.number("story_no") != state.story) continue;
        // Remembers the position in the table, counted from 0 over all rows and not only over
        // matching ones.
        quest.s_row_index = i;
        quest.read(row);
    }
    // A new quest takes its sent reward from the table. For a quest that was already running, the
    // sent values stay as they are.
    if (state.isNew) {
        quest.s_sent_reward_type = quest.s_reward_type;
        quest.s_sent_reward_value = quest.s_reward_value;
    }
    // Comes last, since the row has to be read before the quest can be judged as done.
    if (quest.isDone()) Change_Quest_Now();
}

std::vector<EpisodeData> QuestBook::episodes(int number) const {
    std::vector<EpisodeData> all;
    // Only story lines have episode files; any other number gives an empty list.
    const auto rows = number >= 1 && number <= kStoryLines ? table("episode" + std::to_string(number)) : nullptr;
    if (!rows) return all;
    for (const QZStrDict& row : *rows) all.emplace_back().read(row);
    return all;
}

void QuestBook::SetEpisodeData(int number) {
    QuestStateData& state = *line(number);
    // The story is taken from the quest, not from the line's state, so SetQuestData should have
    // read the quest before.
    const int story = state.quest->s_story_num;
    const auto rows = table(questFile(number));
    // The first episode that lists the story wins. If none does, the line keeps the episode it
    // had, and the list below is built from that one.
    for (const EpisodeData& episode : episodes(number)) {
        if (std::find(episode.stories.begin(), episode.stories.end(), story) == episode.stories.end()) continue;
        state.episode = episode;
        break;
    }
    state.episodeQuests.clear();
    for (const QZStrDict& row : *rows) {
        const int listed = row.number("story_no");
        const auto& mine = state.episode.stories;
        // Takes rows in the order of the table and stops at as many as the episode has stories:
        // with four listed, a fifth matching row is dropped.
        if (std::find(mine.begin(), mine.end(), listed) == mine.end() || state.episodeQuests.size() == mine.size())
            continue;
        // Read in full only to get at the five values that the list keeps; the quest itself is
        // thrown away.
        QuestData quest;
        quest.read(row);
        state.episodeQuests.push_back(
            {listed, quest.s_reward_type, quest.s_reward_value, quest.s_title, quest.s_thumb});
    }
}
