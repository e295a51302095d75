/*
 * Builds and sends the requests about attendance, quests, missions and achievements, and names the
 * KivoCallBackQuest method that takes each answer. Where that method must know what was asked, the
 * request carries an echo, which it reads back through asked(). Several requests that change
 * something also set what happens on refusal: a quest line is taken back in the QuestBook, or the
 * lists are asked for again.
 */
#include "commands/quests/KivoSendDataQuest.h"

#include <utility>

#include "commands/quests/KivoCallBackQuest.h"
#include "data/CommonDataManager.h"
#include "network/PlayerRequest.h"
#include "platform/MobileKivoImplAndroid.h"
#include "state/ServerCalls.h"
#include "state/quests/QuestBook.h"

namespace {

using Answers = KivoCallBackQuest;

// The values of a quest in the order in which the server keeps them.
Request::Item blockOf(QuestData& quest) {
    // The handler of a single report reads place 0 as the line and place 8 as completion, so new
    // values must not shift these. Building the block also clears the cash used, so it may be
    // built only once per report.
    return {quest.s_quest_type,
            quest.s_episode_num,
            quest.s_story_num,
            quest.s_read,
            quest.objectives[0].progress,
            quest.objectives[1].progress,
            quest.s_sent_reward_type,
            quest.s_sent_reward_value,
            quest.s_complete,
            std::exchange(quest.s_cash_used, 0)};  // or the next report would pay again
}

// The platform follows how far new players come.
void tellFirstSteps(const QuestData& quest) {
    // Only the main line's first four stories count. The first gives step 3 when reported
    // unfinished and 4 when complete; the fourth gives 7. Later stories are passed over until
    // complete.
    constexpr int kFirstStep = 3, kLastStory = 4;
    if (quest.s_quest_type != questbook::kMainLine || quest.s_story_num > kLastStory ||
        (quest.s_story_num > 1 && !quest.s_complete))
        return;
    MobileKivoImplAndroid::getInstance()->AdbCheckStep(kFirstStep + (quest.s_complete ? quest.s_story_num : 0));
}

// Keeps the number of the line, not the quest, so it doesn't depend on the quest's data still
// being there.
Callback<> undo(int line) {
    QuestBook* const book = QuestBook::getInstance();
    return {book, [book, line] { book->refused(line); }};
}

}  // namespace

void KivoSendDataQuest::callGameJoinDays() {
    PlayerRequest("dailycnt", Procedure::quest).send(&Answers::callBackGameJoinDays);
}

void KivoSendDataQuest::callMyDailyBonus() {
    PlayerRequest("rewarddaily", Procedure::quest).send(&Answers::callBackMyDailyBonus);
}

void KivoSendDataQuest::callGameQuestState() {
    PlayerRequest("qstatus", Procedure::quest).send(&Answers::callBackQuestState);
}

void KivoSendDataQuest::callGameQuestUpdate(QuestData& quest) {
    tellFirstSteps(quest);
    PlayerRequest r("qupdate", Procedure::quest, {blockOf(quest)});
    // Copied from the data rather than built again, since a second blockOf() would find the cash
    // already cleared.
    r.echo = r.data;
    r.refused(undo(quest.s_quest_type));
    r.send(&Answers::callBackGameQuestUpdate);
}

void KivoSendDataQuest::callGameQuestUpdateMulti(const std::vector<QuestData*>& quests) {
    PlayerRequest r("qupdatem", Procedure::quest);
    std::vector<Request::Item> blocks;
    for (QuestData* quest : quests) {
        tellFirstSteps(*quest);
        blocks.push_back(blockOf(*quest));
        // One request carries all the quests, so each adds its own undo and a refusal reaches
        // every line.
        r.refused(undo(quest->s_quest_type));
    }
    // The blocks go in as one item, a list of lists, not as separate values.
    r.data.emplace_back(blocks);
    r.send(&Answers::callBackGameQuestUpdateMulti);
}

void KivoSendDataQuest::callDWMQuestInfo(int openPanel) {
    PlayerRequest("dwminfo", Procedure::quest, {}, {openPanel}).send(&Answers::callBackDWMInfo);
}

void KivoSendDataQuest::callDWMQuestUpdate(int action, int index) {
    // The action is echoed because the handler treats a reward differently from a report of
    // progress.
    PlayerRequest r("dwmupdate", Procedure::quest, {action, index}, {action});
    r.refused(server::askMissions);                // after midnight there are others
    r.send(&Answers::callBackDWMQuestUpdate);
}

void KivoSendDataQuest::callAchievementLog(int quiet) {
    // While achievements are switched off nothing is sent, so no answer or news follows either.
    if (!CommonDataManager::getInstance()->getIsAchievement()) return;
    PlayerRequest("achievement_log", Procedure::quest, {}, {quiet}).send(&Answers::callBackAchievementLog);
}

void KivoSendDataQuest::callAchievementReward(int index) {
    if (!CommonDataManager::getInstance()->getIsAchievement()) return;
    PlayerRequest r("achievement_reward", Procedure::quest, {index}, {index});
    // The 0 asks for a log that isn't quiet, so the screens are refreshed with what the server
    // really holds.
    r.refused([] { callAchievementLog(0); });
    r.send(&Answers::callBackAchievementReward);
}

void KivoSendDataQuest::callNewDailyQuestList(bool openPanel) {
    PlayerRequest("dailyquest_list", Procedure::quest, {}, {openPanel}).send(&Answers::callBackNewDailyQuestList);
}

void KivoSendDataQuest::callNewDailyQuestUpdate(int action, int value) {
    // Both values are echoed: the action tells the handler whether a box was opened, and the value
    // which one.
    PlayerRequest r("dailyquest_update", Procedure::quest, {action, value}, {action, value});
    r.refused(server::askMissions);
    r.send(&Answers::callBackNewDailyQuestUpdate);
}
