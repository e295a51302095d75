/*
 * Builds the requests about quests, attendance, events and achievements. Each function puts the
 * user's ID first in `data`, adds its arguments and names the handler in KivoCallBackQuest that
 * gets the answer. What the handler needs beyond the reply goes into `echo`. The two quest updates
 * do more: they report early progress to the platform, pack the quest into a block, which also
 * resets its spent cash, and register an undo with QuestBook before they send.
 */
#include "network/KivoSendDataQuest.h"

#include <utility>

#include "data/CommonDataManager.h"
#include "network/KivoCallBackQuest.h"
#include "platform/MobileKivoImplAndroid.h"
#include "state/KivoGameData.h"
#include "state/quests/QuestBook.h"

namespace {

int64_t userId() { return KivoGameData::sharedData()->userID(); }

// The values of a quest in the order in which the server keeps them.
Request::Item blockOf(QuestData& quest) {
    // Call this once for each report, since it changes the quest: with 30 in s_cash_used the block
    // gets 30 and the quest keeps 0, so a second call would pack 0. The quest must have at least
    // two objectives.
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
    constexpr int kFirstStep = 3, kLastStory = 4;
    // Story 1 counts as soon as it is reported, stories 2 to 4 only when they are complete, and
    // other quest lines not at all.
    if (quest.s_quest_type != questbook::kMainLine || quest.s_story_num > kLastStory ||
        (quest.s_story_num > 1 && !quest.s_complete))
        return;
    // Story 1 gives step 3 while it is open and 4 when it is complete; story 2 then gives 5, story
    // 3 gives 6 and story 4 gives 7.
    MobileKivoImplAndroid::getInstance()->AdbCheckStep(kFirstStep + (quest.s_complete ? quest.s_story_num : 0));
}

// Keeps the number of the quest line, not the quest itself, so the callback does not depend on the
// QuestData object living until the answer.
Callback<> undo(int line) {
    QuestBook* const book = QuestBook::getInstance();
    return {book, [book, line] { book->refused(line); }};
}

}  // namespace

void KivoSendDataQuest::callGameJoinDays() {
    Request r("dailycnt", Procedure::quest);
    r.data = {userId()};
    r.send(&KivoCallBackQuest::callBackGameJoinDays);
}

void KivoSendDataQuest::callMyDailyBonus() {
    Request r("rewarddaily", Procedure::quest);
    r.data = {userId()};
    r.send(&KivoCallBackQuest::callBackMyDailyBonus);
}

void KivoSendDataQuest::callGameQuestState() {
    Request r("qstatus", Procedure::quest);
    r.data = {userId()};
    r.send(&KivoCallBackQuest::callBackQuestState);
}

void KivoSendDataQuest::callGameQuestUpdate(QuestData& quest) {
    Request r("qupdate", Procedure::quest);
    tellFirstSteps(quest);
    r.data = {userId(), blockOf(quest)};
    // Copied from `data` instead of packed again, because a second blockOf would find the spent
    // cash already at 0.
    r.echo = r.data;
    r.refused(undo(quest.s_quest_type));
    r.send(&KivoCallBackQuest::callBackGameQuestUpdate);
}

// The pointers must not be null. An empty list is not filtered out: it still sends a request, with
// no blocks in it.
void KivoSendDataQuest::callGameQuestUpdateMulti(const std::vector<QuestData*>& quests) {
    Request r("qupdatem", Procedure::quest);
    std::vector<Request::Item> blocks;
    for (QuestData* quest : quests) {
        tellFirstSteps(*quest);
        blocks.push_back(blockOf(*quest));
        r.refused(undo(quest->s_quest_type));
    }
    r.data = {userId(), blocks};
    r.send(&KivoCallBackQuest::callBackGameQuestUpdateMulti);
}

void KivoSendDataQuest::callDWMQuestInfo(int openPanel) {
    Request r("dwminfo", Procedure::quest);
    r.data = {userId()};
    // Whether to open the panel concerns only the handler, so it stays out of `data`.
    r.echo = {openPanel};
    r.send(&KivoCallBackQuest::callBackDWMInfo);
}

void KivoSendDataQuest::callDWMQuestUpdate(int action, int index, const std::string& callback) {
    Request r("dwmupdate", Procedure::quest);
    r.data = {userId(), action, index};
    r.echo = {action, callback};
    r.send(&KivoCallBackQuest::callBackDWMQuestUpdate);
}

void KivoSendDataQuest::callAchievementLog(int quiet) {
    // With achievements switched off nothing is sent, so no handler runs and a caller must not
    // wait for one.
    if (!CommonDataManager::getInstance()->getIsAchievement()) return;
    Request r("achievement_log", Procedure::quest);
    r.data = {userId()};
    r.echo = {quiet};
    r.send(&KivoCallBackQuest::callBackAchievementLog);
}

void KivoSendDataQuest::callAchievementReward(int index, const std::string& callback) {
    if (!CommonDataManager::getInstance()->getIsAchievement()) return;
    Request r("achievement_reward", Procedure::quest);
    r.data = {userId(), index};
    // The name in `callback` is not part of `data`; it travels in `echo` next to the index.
    r.echo = {index, callback};
    r.send(&KivoCallBackQuest::callBackAchievementReward);
}

void KivoSendDataQuest::callNewDailyQuestList(bool openPanel) {
    Request r("dailyquest_list", Procedure::quest);
    r.data = {userId()};
    r.echo = {openPanel};
    r.send(&KivoCallBackQuest::callBackNewDailyQuestList);
}

void KivoSendDataQuest::callNewDailyQuestUpdate(int action, int value, const std::string& callback) {
    Request r("dailyquest_update", Procedure::quest);
    r.data = {userId(), action, value};
    // The value stands last here, behind the callback, while in `data` it follows the action
    // directly. Code that reads either list by position must keep to its order.
    r.echo = {action, callback, value};
    r.send(&KivoCallBackQuest::callBackNewDailyQuestUpdate);
}
