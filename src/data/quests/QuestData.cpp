/*
 * Fills the quest book's records from table rows and picks a reward by the player's level. Plain
 * fields go through cell, which writes one just when the row has its column, so defaults and
 * earlier values survive a sparse row. QuestData::read stores the level ranges in table order, and
 * rewardAtLevel relies on that order.
 */
#include "data/quests/QuestData.h"

#include "core/Cells.h"

namespace {

template <class T>
void cell(const QZStrDict& row, const std::string& column, T& out) {
    if (const char* text = row.text(column)) cells::read(text, out);
}

}  // namespace

// Each range begins just above the end of the one before. With (10, 100) and (20, 200), level 10
// gets 100, level 11 gets 200 and level 21 gets 0. The ends must rise, or several ranges may match
// and add up.
int QuestData::rewardAtLevel(int playerLevel) const {
    int reward = 0, above = 0;
    for (const auto& [end, value] : s_level_rewards) {
        if (end > 0 && value > 0 && playerLevel > above && playerLevel <= end) reward += value;
        // Moves on past a range without a reward, too: with (10, 0) and (20, 200), level 5 gets 0,
        // not 200.
        above = end;
    }
    return reward;
}

void QuestData::read(const QZStrDict& row) {
    cell(row, "story_title", s_title);
    cell(row, "level", s_level);
    cell(row, "story_type", s_story_type);
    cell(row, "story_thumb", s_thumb);
    cell(row, "story_iconimg", s_icon_image);
    cell(row, "story_image", s_image);
    for (size_t i = 0; i < objectives.size(); ++i) {
        // Columns count from 1, the array from 0: objectives[0] reads story_quest01_title and so
        // on.
        const std::string column = "story_quest0" + std::to_string(i + 1) + "_";
        QuestObjective& objective = objectives[i];
        cell(row, column + "title", objective.title);
        cell(row, column + "subject", objective.subject);
        cell(row, column + "kind", objective.kind);
        cell(row, column + "target", objective.target);
        cell(row, column + "value", objective.goal);
        cell(row, column + "cash", objective.cash);
    }
    cell(row, "reward_type", s_reward_type);
    cell(row, "reward_value", s_reward_value);
    if (row.text("level_sort")) s_level_sort = row.number("level_sort") == 1;
    if (const char* ranges = row.text("sort_rwd")) {
        // A second read replaces the ranges instead of adding to them.
        s_level_rewards.clear();
        for (std::vector<int> range : cells::listsIn(ranges)) {
            // Both places must exist below. A list with just 10 becomes (10, 0), which pays
            // nothing; extra numbers are cut off.
            range.resize(2);
            s_level_rewards.emplace_back(range[0], range[1]);
        }
    }
    cell(row, "rwd_NPC", s_rwd_npc);
    cell(row, "rwd_NPCname", s_rwd_npc_name);
    for (size_t i = 0; i < s_rwd_ment.size(); ++i) cell(row, "rwd_ment" + std::to_string(i + 1), s_rwd_ment[i]);
}

void QuestMentData::read(const QZStrDict& row) {
    for (size_t i = 0; i < speakers.size(); ++i) {
        const std::string number = "0" + std::to_string(i + 1);
        cell(row, "npc_" + number, speakers[i].npc);
        cell(row, "npc_" + number + "_name", speakers[i].name);
        cell(row, "npc_ment_" + number, speakers[i].line);
        cell(row, "ANI_npc_" + number, speakers[i].action);
    }
    cell(row, "quest_ment_bef", before);
    cell(row, "quest_ment_aft", after);
    cell(row, "quest_ment_bef_npc", beforeNpc);
}

void EpisodeData::read(const QZStrDict& row) {
    cell(row, "ep_num", number);
    cell(row, "scenario", scenario);
    cell(row, "star", stars);
    cell(row, "story_title", storyTitle);
    cell(row, "ep_title", title);
    cell(row, "ep_subject", subject);
    cell(row, "ep_imgcharc", figure);
    cell(row, "story", stories);
}
