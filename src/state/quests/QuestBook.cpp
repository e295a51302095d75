// The lines of quests, and how each goes on.
#include "state/quests/QuestBook.h"

#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/quests/QuestCodes.h"
#include "data/quests/QuestLineTables.h"
#include "engine/Log.h"
#include "state/StateManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/quests/DWMQuestManager.h"

using namespace questbook;

namespace {

constexpr int kEventLevel = 12, kDailyLevel = 4;   // from which on these lines show
// Compared with `>`: with exactly 20 lines running one more may still begin, with 21 none does.
// Extra and locked lines are not in that count.
constexpr int kMostLines = 20;                     // no quest is begun while more run

}  // namespace

bool QuestBook::isDayBegun() { return StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked; }

// --- The lines

QuestStateData* QuestBook::line(int number) { return at(m_quest_state, int64_t{number} - 1); }
const QuestStateData* QuestBook::line(int number) const { return at(m_quest_state, int64_t{number} - 1); }

// The line owns the quest: `begin` replaces it and `ClearQuestState` drops it, so the pointer must
// not be kept beyond either.
QuestData* QuestBook::get_cur_quest(int number) const {
    const QuestStateData* state = line(number);
    return state ? state->quest.get() : nullptr;
}

void QuestBook::set_cur_quest_state(int number, int state) {
    QuestStateData* changed = line(number);
    if (!changed) return;
    engine::log("QuestBook::set_cur_quest_state " + std::to_string(number) + " / " + std::to_string(state));
    // Only one step back is remembered, so setting the same state twice makes both fields equal.
    changed->previousState = changed->state;
    changed->state = state;
}

int QuestBook::get_live_quest_count() const {
    return static_cast<int>(std::count_if(m_quest_state.begin(), m_quest_state.end(), [](const QuestStateData& one) {
        // Relies on the order of the state numbers: whatever lies strictly between `lineEmpty` and
        // `lineEnded` is under way. A line that the player's level still locks takes no place.
        return one.state > lineEmpty && one.state < lineEnded && !one.isLocked && one.kind != LineKind::extra;
    }));
}

bool QuestBook::IsQuestActive(int story, int readStory) const {
    const QuestStateData& main = m_quest_state[0];
    // Without a quest the line is either finished for now, which counts as past every story, or
    // not yet begun, which counts as past none.
    if (!main.quest) return main.isClosed;
    return story < main.story || (readStory == main.story && main.quest->s_read);
}

bool QuestBook::IsQuestEnd(int number, int story) const {
    const QuestStateData* one = line(number);
    return one && (one->quest ? story < one->story : one->isClosed);
}

bool QuestBook::IsTutorialQuest() const {
    const QuestStateData& main = m_quest_state[0];
    // Having no quest at all counts as being in the tutorial too.
    return !main.quest || (main.story >= 1 && main.story <= kTutorials && !main.isClosed);
}

void QuestBook::ClearQuestState() {
    // The buttons are held by the line states, so they are hidden before the states are reset
    // below.
    for (int number = 1; number <= kLines; ++number) HideMenuQuest(number);
    stopTeaching();
    m_page = 0;
    m_tables.clear();                                // a patch may bring others
    m_story_numbers = {};
    for (QuestStateData& state : m_quest_state) state = {};
    m_isReceived = m_isStarted = m_isBurst = false;
    m_looksForExtra = true;
    m_timer = 0;
    m_tick = 0;
    m_tickLimit = 1;
}

// Puts ended lines back to empty, because `make_next_quest` fills only empty ones, and lets it
// search the extra lines again.
void QuestBook::lookForExtraQuests() {
    m_looksForExtra = true;
    for (int number = kFirstExtra; number <= kLines; ++number)
        if (line(number)->state == lineEnded) set_cur_quest_state(number, lineEmpty);
}

// --- One step of each line, at most twice a second

void QuestBook::quest_update(float seconds) {
    // Until the book is started no time is gathered, and no line moves.
    if (!m_isStarted) return;
    m_timer += seconds;
    if (m_timer < kStep) return;
    m_timer = 0;
    // With a limit of 1 every second half-second does the work, so a pass comes once a second;
    // with 0 each half-second does. `Change_Quest_Now` fills both counters, so that the next frame
    // passes this test.
    if (m_tick < m_tickLimit) {
        ++m_tick;
        return;
    }
    // Timer and tick are reset before the lines are stepped: a step that calls `Change_Quest_Now`
    // would otherwise have its request wiped out.
    m_tick = 0;
    DWMQuestManager::getInstance()->refreshMissions();
    // Comes before the stepping, so a quest that is begun here takes its first step in the same
    // pass.
    make_next_quest(false);
    for (int number = 1; number <= kLines; ++number)
        if (get_cur_quest(number) && !line(number)->isClosed && !step(number)) return;
}

// Moves one line by one state. The caller has checked that the line has a quest, which several
// cases use without asking. States without a case here stay as they are until something else
// changes them.
bool QuestBook::step(int number) {
    QuestStateData& state = *line(number);
    switch (state.state) {
        case lineReceived:
        case lineNext: classify(number); break;
        case lineToLoad: load(number); break;
        case lineToLoadTalk: loadTalk(number); break;
        case lineLoaded: present(number); break;
        case lineToShow: place(number); break;
        case lineToOpen:
            if (isDayBegun() && !state.quest->s_read) OpenQuestMenu(number);
            break;
        // The floor goes on only while nothing covers it: the quest's window was left, in whatever way.
        case linePopupOpen: Close_Quest_Popup(number); break;
        case lineEpisodeOpen: set_cur_quest_state(number, lineRuns); break;
        // Back to `lineToReward`, so a reward window that was left without claiming is opened
        // again by the next pass.
        case lineRewardOpen: set_cur_quest_state(number, lineToReward); break;
        case lineSeen: return lookAtGoal(number);
        case lineRuns:
            // `isDoneSeen` lets this happen once for each quest; `begin` clears it. Only a
            // tutorial changes state here, other kinds keep running.
            if (!state.quest->isDone() || state.isDoneSeen) break;
            state.isDoneSeen = true;
            if (state.kind != LineKind::tutorial) break;
            set_cur_quest_state(number, lineTaught);
            Change_Quest_Now();
            break;
        case lineTaught: set_cur_quest_state(number, lineTeaches); break;
        case lineToReward: OpenReward(number); break;
        case lineWaits: {
            // Waiting for level 10, a player of level 9 stays here and is looked at again in each
            // pass; at 10 the line acts as if the server had answered that the next quest follows.
            const int has = state.waitsForLevel
                                ? player::level()
                                : InventoryItemDataManager::getInstance()->getItemTotalCount(0, kFirstMaterial);
            if (has >= state.waitsFor) Response_OK(number, kNextQuest);
            break;
        }
        default: break;
    }
    return true;
}

void QuestBook::classify(int number) {
    QuestStateData& state = *line(number);
    // Story 0 means that nothing has been played yet. `begin` changes the same entry in place, so
    // `state` stays valid and the tests below already see story 1.
    if (state.story == 0) begin(number, LineKind::tutorial, 1);
    // The order matters: the main line is a tutorial up to `kTutorials` and falls through to a
    // story line after that.
    if (number == kMainLine && state.story <= kTutorials) state.kind = LineKind::tutorial;
    else if (isExtra(number)) state.kind = LineKind::extra;
    else if (number == kEventLine) state.kind = LineKind::event;
    else if (number == kDailyLine) state.kind = LineKind::daily;
    else state.kind = LineKind::story;
    set_cur_quest_state(number, lineToLoad);
    goOnSoon();
}

void QuestBook::load(int number) {
    QuestStateData& state = *line(number);
    if (state.kind == LineKind::extra) return;  // they have no tables
    // Set before the table is asked for: if that gives null, the line rests in `lineLoading`,
    // which `step` passes over.
    set_cur_quest_state(number, lineLoading);
    if (!table(questFile(number))) return;
    if (isInRange(number, state.story)) {
        set_cur_quest_state(number, lineToLoadTalk);
        SetQuestData(number);
        if (state.kind == LineKind::story) SetEpisodeData(number);
    } else if (state.isNew) {
        // Only a quest that the server does not know yet ends the line here.
        end(number);  // there is no such quest
    }
    goOnSoon();
}

void QuestBook::loadTalk(int number) {
    QuestStateData& state = *line(number);
    set_cur_quest_state(number, lineLoadingTalk);
    const auto talks = isInRange(number, state.story) ? table(talkFile(number)) : nullptr;
    if (talks) {
        // Several rows may belong to one story, and each is read into the same talk. Without any
        // matching row the line still goes on.
        for (const QZStrDict& row : *talks)
            if (row.number("story_no") == state.story) state.talk.read(row);
        state.talk.story = state.story;
        set_cur_quest_state(number, lineLoaded);
    }
    goOnSoon();
}

// A quest of which the server does not know yet is told to it first.
void QuestBook::present(int number) {
    // The line stays in `lineLoaded` and tries again in the next pass.
    if (!KivoUtility::isFloorOpen()) return;
    QuestStateData& state = *line(number);
    // From here on the quest can count what the player does, once it has been read as well.
    state.isShown = true;
    if (state.isNew) {
        report(number, lineToShow);
    } else {
        set_cur_quest_state(number, lineToShow);
        Change_Quest_Now();
    }
    goOnSoon();
    // Cleared after `goOnSoon`, which needs the flag: the first quest to be shown still gets its
    // quick next step, then the usual pace returns.
    m_isBurst = false;
}

void QuestBook::place(int number) {
    QuestStateData& state = *line(number);
    const QuestData& quest = *state.quest;
    if (state.kind == LineKind::tutorial) {
        // Before the daily bonus was offered the state stays `lineToShow`, so this runs again in
        // each pass, while the button can already be seen.
        if (isDayBegun()) {
            set_cur_quest_state(number, quest.s_read ? lineSeen : lineTeaches);
            Change_Quest_Now();
        }
        return ShowMenuQuest(number);
    }
    if (!isDayBegun() && state.kind != LineKind::daily) return;
    const int opensAt = state.kind == LineKind::event   ? kEventLevel
                        : state.kind == LineKind::daily ? kDailyLevel
                                                        : quest.s_level;
    // Worked out anew in each pass, as a locked line keeps its state. An event line is locked at
    // level 11 and runs from 12 on, without any call when the level rises.
    state.isLocked = player::level() < opensAt;
    if (state.isLocked) return;
    set_cur_quest_state(number, lineRuns);
    ShowMenuQuest(number);
}

void QuestBook::Close_Quest_Popup(int number) {
    set_cur_quest_state(number, lineSeen);
    Change_Quest_Read(number);
}

// False ends the whole pass: a tutorial's report is on its way, and this line must not be set to
// run over it.
bool QuestBook::lookAtGoal(int number) {
    const QuestStateData& main = *line(kMainLine);
    if (line(number)->quest->isDone()) {
        // The goal is reached, so the arrow has nothing left to point at.
        HideArrowPositon();
    } else if (main.kind == LineKind::tutorial && isCompleteTutorial(main.story)) {
        // What the shop already has was counted; the answer brings the line back here.
        if (main.state == lineSent) return false;
    }
    // From now on a pass comes every half-second instead of every second.
    m_tickLimit = 0;
    set_cur_quest_state(number, lineRuns);
    Change_Quest_Now();
    return true;
}

// --- New quests

void QuestBook::begin(int number, LineKind kind, int story, int episode) {
    QuestStateData& state = *line(number);
    // Frees the line's previous quest.
    state.quest = std::make_unique<QuestData>();
    state.quest->s_quest_type = number;
    state.quest->s_story_num = story;
    state.quest->s_episode_num = episode;
    state.kind = kind;
    state.story = story;
    // Makes `present` report the quest to the server before it is placed.
    state.isNew = true;
    state.isShown = state.isDoneSeen = state.isClosed = false;
    state.paidObjective = 0;
    set_cur_quest_state(number, lineToLoad);
}

void QuestBook::end(int number) {
    // The quest itself is kept. Updates skip the closed line, but `lastExtraAt` can still read
    // which quest it had.
    line(number)->isClosed = true;
    set_cur_quest_state(number, lineEnded);
}

// Begins at most one quest in a call, in a fixed order: main line, other story lines, extra,
// daily, event. The rest wait for later passes.
void QuestBook::make_next_quest(bool afterTutorial) {
    if (get_live_quest_count() > kMostLines) return;
    const QuestStateData& main = *line(kMainLine);
    if (!main.quest) {
        // The game may have ended between the last lesson and its report.
        if (afterTutorial || player::hasLearnedFirst())
            begin(kMainLine, LineKind::story, kTutorials + 1);
        return;
    }
    // While the tutorial runs, no other line gets a quest.
    if (main.story >= 1 && main.story <= kTutorials) return;
    for (int number = kMainLine + 1; number <= kStoryLines; ++number)
        if (line(number)->state == lineEmpty) return begin(number, LineKind::story, 1);

    for (int number = kFirstExtra; m_looksForExtra && number <= kLastExtra; ++number) {
        if (line(number)->state != lineEmpty) continue;
        const int level = number + 1;  // each of these lines belongs to a level
        if (player::level() >= level && beginExtra(number, level)) return;
        // Closed but still empty, so a later search tries it again; `begin` opens it.
        line(number)->isClosed = true;
    }
    if (line(kDailyLine)->state == lineEmpty && beginDaily(kDailyLine)) return;
    if (line(kEventLine)->state == lineEmpty && beginEvent(kEventLine)) return;
    // Reached only when nothing was begun. Extra lines are then left alone until
    // `lookForExtraQuests`; daily and event lines are still tried in each pass.
    m_looksForExtra = false;
}

int QuestBook::lastExtraAt(int level) const {
    int last = 0;
    for (int number = kFirstExtra; number <= kLastExtra; ++number)
        if (const QuestData* quest = get_cur_quest(number); quest && quest->s_episode_num / code::kLevel == level)
            last = std::max(last, quest->s_episode_num % code::kLevel);
    return last;
}

bool QuestBook::beginExtra(int number, int level) {
    // Asks for the one after the highest that the level has had so far, 0 when it had none.
    const QuestLineInfo* next = ExtQuestInfoManger::getInstance()->getItemByLevelNext(level, lastExtraAt(level));
    // The comma closes the line first and then returns false, so the caller goes on to the next
    // candidate.
    if (!next) return line(number)->isClosed = true, false;
    begin(number, LineKind::extra, 1, next->lev * code::kLevel + next->line);
    m_counts[static_cast<size_t>(number) - 1] = next->count;
    return true;
}

bool QuestBook::beginEvent(int number) {
    const QuestLineInfo* next = EventQuestInfoManger::getInstance()->getItemByLevel(EventQuestInfoManger::kLevel, 1);
    // A period of 0 is treated like having no event.
    if (!next || next->period == 0) return line(number)->isClosed = true, false;
    begin(number, LineKind::event, 1, next->line * code::kEvent + next->period);
    m_counts[static_cast<size_t>(number) - 1] = next->count;
    return true;
}

bool QuestBook::beginDaily(int number) {
    // The weekday picks the quest, and is packed into its episode number below.
    const int today = PlayerClock::sharedData()->get_DayOfWeek();
    const QuestLineInfo* next =
        DailyQuestInfoManger::getInstance()->getItemByDayOfWeek(DailyQuestInfoManger::kLevel, today);
    if (!next || next->period == 0) return line(number)->isClosed = true, false;
    begin(number, LineKind::daily, 1, next->line * code::kDaily + next->dayofweek);
    m_counts[static_cast<size_t>(number) - 1] = next->count;
    return true;
}
