// What the server is told about the quests, and what its answers do to the lines.
#include "commands/quests/KivoSendDataQuest.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/Player.h"
#include "data/quests/QuestCodes.h"
#include "data/quests/QuestLineTables.h"
#include "map/GameScene.h"
#include "screens/quests/GameSceneQuest.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/quests/QuestBook.h"

using namespace questbook;

namespace {

// What the player must have before the first lessons go on.
constexpr int kFlour = 40, kFlourAfterStory = 1, kLevel = 3, kLevelAfterStory = 4;

// Adds up nothing itself: the count comes from the inventory, under the first material's number.
int flour() { return InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFirstMaterial); }

}  // namespace

// --- Reports

void QuestBook::request_quest_data() { KivoSendDataQuest::callGameQuestState(); }

// Puts the line into lineSent and keeps in returnState where confirmed() is to take it once the
// answer is in. A paid objective overrides the caller's choice with linePaid, which is what makes
// confirmed() charge the cash. The line must exist and hold a quest, since neither is checked
// here.
void QuestBook::report(int number, int returnState) {
    QuestStateData& state = *line(number);
    state.returnState = state.paidObjective ? linePaid : returnState;
    set_cur_quest_state(number, lineSent);
    KivoSendDataQuest::callGameQuestUpdate(*state.quest);
}

// Sends the quest as it stands without entering lineSent, so the answer moves no state unless
// report() is waiting on the same line.
void QuestBook::request_quest_update(int number) {
    if (QuestData* quest = get_cur_quest(number)) KivoSendDataQuest::callGameQuestUpdate(*quest);
}

// Only the first reading is reported; a quest already marked as read costs no request.
void QuestBook::Change_Quest_Read(int number) {
    QuestData* quest = get_cur_quest(number);
    if (!quest || quest->s_read) return;
    quest->s_read = true;
    KivoSendDataQuest::callGameQuestUpdate(*quest);
}

// The flag is set before sending so that the report carries it, and it stops a second report. If
// the server says no, refused() clears it again.
void QuestBook::Change_Quest_Complete(int number) {
    QuestData* quest = get_cur_quest(number);
    if (!quest || quest->s_complete) return;
    quest->s_complete = true;
    KivoSendDataQuest::callGameQuestUpdate(*quest);
    HideMenuQuest(number);
}

// --- All quests, as the server keeps them

void QuestBook::readQuests(Row rows) {
    // The places of the values in a row, in the order in which the server sends them.
    enum { kLine, kEpisode, kStory, kIsRead, kProgress1, kProgress2, kRewardType, kRewardValue, kIsComplete };
    m_isReceived = true;
    for (Row row : rows) {
        const int number = row.integer(kLine);
        QuestStateData* state = line(number);
        if (!state) continue;
        // The menu entry goes while the old quest is still there, because the reset that follows
        // lets go of it.
        HideMenuQuest(number);
        *state = {};
        state->quest = std::make_unique<QuestData>();
        QuestData& quest = *state->quest;
        quest.s_quest_type = number;
        quest.s_episode_num = row.integer(kEpisode);
        quest.s_story_num = state->story = row.integer(kStory);
        quest.s_read = row.number(kIsRead) == 1;
        quest.objectives[0].progress = row.integer(kProgress1);
        quest.objectives[1].progress = row.integer(kProgress2);
        quest.s_sent_reward_type = row.integer(kRewardType);
        quest.s_sent_reward_value = row.integer(kRewardValue);
        quest.s_complete = row.number(kIsComplete) != 0;
        // This must come before settle(), which may already start the next quest and give the line
        // another state.
        set_cur_quest_state(number, lineReceived);
        settle(number);
    }
    m_isStarted = m_isBurst = true;
    Change_Quest_Now();
}

// A quest whose reward was taken makes room for the next one; one of a period that is over, too.
void QuestBook::settle(int number) {
    // Unpacks s_episode_num, which holds two values in one number: the quotient by the code
    // constant picks the table entry, the remainder tells the level's item, the event's period or
    // the weekday.
    QuestData& quest = *get_cur_quest(number);
    const QuestLineInfo* info = nullptr;
    if (isExtra(number)) {
        info = ExtQuestInfoManger::getInstance()->getItemByLevel(quest.s_episode_num / code::kLevel,
                                                                 quest.s_episode_num % code::kLevel);
    } else if (number == kEventLine && quest.s_episode_num >= code::kEvent) {
        info = EventQuestInfoManger::getInstance()->getItemByLevel(EventQuestInfoManger::kLevel,
                                                                   quest.s_episode_num / code::kEvent);
        const int period = quest.s_episode_num % code::kEvent;
        // The table's period decides. For a quest of period 4, a table period of 5 means a new
        // period, while 3 or 0 means that the event has ended.
        if (info && info->period != period)
            quest.s_period_status =
                info->period > period && info->period != 0 ? QuestData::newPeriod : QuestData::periodEnded;
    } else if (number == kDailyLine && quest.s_episode_num >= code::kDaily) {
        const int today = PlayerClock::sharedData()->get_DayOfWeek();
        info = DailyQuestInfoManger::getInstance()->getItemByDayOfWeek(DailyQuestInfoManger::kLevel, today);
        // Weekdays wrap round, so a different day counts as new, whether its number is higher or
        // lower.
        if (info && info->dayofweek != quest.s_episode_num % code::kDaily) quest.s_period_status = QuestData::newPeriod;
    }
    if (info) m_counts[static_cast<size_t>(number) - 1] = info->count;

    // The period is judged before completion: a quest from an earlier period is replaced even if
    // it was never finished. An unfinished quest of the current period passes all three checks and
    // stays as received.
    if (quest.s_period_status == QuestData::newPeriod)
        return Response_OK(number, number == kEventLine ? kNewEvent : kNewDay);
    if (quest.s_period_status == QuestData::periodEnded) return Response_OK(number, kLineEnds);
    if (quest.s_complete) Response_OK(number, isInRange(number, quest.s_story_num) ? kNextQuest : kLineEnds);
}

// --- Answers to a report

void QuestBook::answerAll(int answer) {
    // One answer serves the lines that are waiting in lineSent; the others are left alone.
    for (int number = 1; number <= kLines; ++number)
        if (line(number)->state == lineSent) Response_OK(number, answer);
}

// Sends the answer on to the step that it calls for. An answer without a case of its own counts as
// a plain confirmation, and a number without a line is ignored.
void QuestBook::Response_OK(int number, int answer) {
    if (!line(number)) return;
    switch (answer) {
        case kNextQuest: return rewarded(number);
        case kLineEnds: return end(number);
        case kNewEvent:
            if (!beginEvent(number)) end(number);
            return;
        case kNewDay:
            if (!beginDaily(number)) end(number);
            return;
        default: return confirmed(number);
    }
}

void QuestBook::confirmed(int number) {
    QuestStateData& state = *line(number);
    // Reads and clears the flag in one step, so that only the first confirmation sees the quest as
    // new.
    const bool wasNew = std::exchange(state.isNew, false);
    // A line that has left lineSent in the meantime keeps its state.
    if (state.state == lineSent) state.state = state.returnState;
    if (!state.quest) return;
    const bool isDone = state.quest->isDone();
    if (isDone) Change_Quest_Now();
    if (isDone || !wasNew) ShowMenuQuest(number);
    if (state.state == linePaid) {
        // Objectives count from 1 here, with 0 for none, so a paidObjective of 2 charges for
        // objectives[1]. Clearing it in the same step keeps the next confirmation from charging
        // again.
        const int objective = std::exchange(state.paidObjective, 0);
        if (const QuestObjective* paid = at(state.quest->objectives, objective - 1))
            PlayerMoney::sharedData()->reduceCash(paid->cash);
        state.returnState = lineSeen;
        const auto* popup = findOnFloor<GameSceneQuest>();
        const bool isOpen = popup && popup->line() == number;
        // The popup may have been closed or turned to another line while the report was under way,
        // so the state follows what is on screen now.
        set_cur_quest_state(number, isOpen ? linePopupOpen : lineSeen);
        news::tell(ObjectivePaid{number, objective});
    }
    if (state.kind != LineKind::tutorial || !state.quest->s_read) return;
    if (!isDone) return SetTutorialGuide(false);
    constexpr int kNewOven = 5, kScreenChanged = 2;
    if (state.story == kNewOven) m_arrow_mode = kScreenChanged;
    SetArrowPosition();
}

// Undoes what was done ahead of the answer: the paid objective gets back its old progress and the
// quest is open again. No cash has to be returned, as it is only taken in confirmed().
void QuestBook::refused(int number) {
    QuestStateData* state = line(number);
    if (!state || !state->quest) return;
    if (QuestObjective* paid = at(state->quest->objectives, state->paidObjective - 1))
        paid->progress = state->progressBefore;
    state->paidObjective = 0;
    state->quest->s_complete = false;
    set_cur_quest_state(number, state->isNew ? lineToShow : lineRuns);
    ShowMenuQuest(number);
}

// --- What follows a quest

void QuestBook::rewarded(int number) {
    HideMenuQuest(number);
    if (number == kMainLine) stopTeaching();
    // The line number alone decides how to go on: story lines first, then extra lines, and the
    // rest by period. If no successor is found, the line ends.
    const bool goesOn = number <= kStoryLines ? followStory(number)
                        : isExtra(number)     ? beginExtra(number, player::level())
                                              : followInPeriod(number);
    if (!goesOn) end(number);
}

// The quests of an event or a day come one after another.
bool QuestBook::followInPeriod(int number) {
    const QuestStateData& state = *line(number);
    if (!state.quest || state.quest->s_period_status == QuestData::periodDone) return false;
    const int next = state.story + 1;
    if (isInRange(number, next)) begin(number, state.kind, next, state.quest->s_episode_num);
    else state.quest->s_period_status = QuestData::periodDone;
    // Shows whether begin() really moved the line on. After story 4, if 5 is out of range, the
    // story stays 4, the comparison fails and rewarded() ends the line.
    return state.story == next;
}

// The first lessons wait until the player has what the next one is about.
bool QuestBook::followStory(int number) {
    QuestStateData& state = *line(number);
    const int next = getNextQuestStoryNumber(number, state.story);
    if (next < 0) return false;
    // After story 1 the main line waits with 39 flour and goes on with 40; after story 4 it waits
    // at level 2 and goes on at level 3.
    const bool needsFlour = number == kMainLine && state.story == kFlourAfterStory && flour() < kFlour;
    const bool needsLevel = number == kMainLine && state.story == kLevelAfterStory && player::level() < kLevel;
    if (needsFlour || needsLevel) {
        // waitsFor holds the amount and waitsForLevel tells whether it means a level or flour. The
        // story number stays as it is, so a later call meets the same check.
        state.waitsForLevel = needsLevel;
        state.waitsFor = needsLevel ? kLevel : kFlour;
        set_cur_quest_state(number, lineWaits);
        if (needsFlour) SetArrowPositionFromOutside();
        return true;
    }
    // The episode is copied out before begin() sets up the next quest on this line.
    const int episode = state.quest ? state.quest->s_episode_num : 0;
    begin(number, LineKind::story, next, episode);
    set_cur_quest_state(number, lineNext);
    return true;
}
