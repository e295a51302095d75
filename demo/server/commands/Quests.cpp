// The story quests: the game counts, the server keeps the rows and pays what their tables tell.
#include <algorithm>

#include "server/Reward.h"

namespace demo {
namespace {

// A quest as the game sends it. The server keeps the first nine.
enum QuestColumn { line, episode, story, wasRead, progress1, progress2, rewardType, rewardValue, isComplete, cashUsed };
enum Result { recorded = -1, rewarded = 1, rewardedWithRecipe = 4 };

Value begun(Call& call, int64_t line, int64_t story) {
    const TableRow& told = call.needRow("story_quest" + std::to_string(line), {{"story_no", story}});
    return list(line, 0, story, 0, 0, 0, told.number("reward_type"), told.number("reward_value"), 0);
}

// The first six stories of line 1 are the guided tutorial's; who has finished that is at the seventh. Who begins
// grown up has "stories" of his own.
Value& quests(Call& call) {
    constexpr int tutorialEnd = 27;
    Value& quests = call.player.more["quests"];
    if (quests.isNull()) quests = list();
    if (quests.empty() && call.player.tutorial >= tutorialEnd) {
        const Value grown = call.player.more["stories"], stories = grown.isNull() ? list(7, 1, 1) : grown;
        for (Json::ArrayIndex i = 0; i < stories.size(); ++i) quests.append(begun(call, i + 1, numberOf(stories[i])));
    }
    return quests;
}

int payQuest(Player& player, int64_t type, int64_t value) {
    enum { gold = 1, experience, furniture, recipe, hearts, cash };
    value = std::max<int64_t>(0, value);
    if (type == gold) player["gold"] += value;
    if (type == experience) player["exp"] += value;
    if (type == furniture) pay(player, furnitureReward, std::to_string(value));
    if (type == hearts) player["heart"] += value;
    if (type == cash) player["cash"] += value;
    if (type != recipe) return rewarded;
    if (!findRow(player.recipes, value)) player.recipes.append(list(std::to_string(value), "1", "0"));
    return rewardedWithRecipe;
}

bool isDone(const Value& quest, const TableRow& told) {
    return numberOf(quest[progress1]) >= told.number("story_quest01_value") &&
           (told.number("story_quest02_kind") < 1 || numberOf(quest[progress2]) >= told.number("story_quest02_value"));
}

int update(Call& call, const Value& quest) {
    call.need(quest.isArray() && quest.size() > cashUsed);
    const TableRow& told = call.needRow("story_quest" + textOf(quest[line]), {{"story_no", numberOf(quest[story])}});
    const int64_t gems = numberOf(quest[cashUsed]);
    call.need(gems == 0 || gems == told.number("story_quest01_cash") || gems == told.number("story_quest02_cash"));
    Value* known = findRow(quests(call), numberOf(quest[line]));
    if (!known) known = &quests(call).append(list());
    const int64_t last = known->size() > isComplete ? numberOf((*known)[story]) : 0;
    const bool isPaid =
        numberOf(quest[story]) < last || (numberOf(quest[story]) == last && numberOf((*known)[isComplete]));
    if (isPaid) return rewarded;   // an update that comes again, or a story that was told before
    call.pay("cash", gems);
    *known = quest;
    known->resize(cashUsed);
    if (!numberOf(quest[isComplete])) return recorded;
    call.need(isDone(quest, told));
    return payQuest(call.player, told.number("reward_type"), told.number("reward_value"));
}

const Commands quest{
    {"qstatus", [](Call& call) { return quests(call); }},
    {"qupdate", {Is::rows}, [](Call& call) {
         call.allTotals = true;
         return list(update(call, call.at(1)), 0);
     }},
    {"qupdatem", {Is::rows}, [](Call& call) {
         call.allTotals = true;
         Value rows = list();
         for (const Value& quest : call.rows(1)) rows.append(list(quest[line], 0, 0, update(call, quest), 0));
         return rows;
     }},
};

}  // namespace
}  // namespace demo
