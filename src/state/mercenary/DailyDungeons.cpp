// The player in the daily dungeons.
#include <algorithm>
#include <set>

#include "core/Format.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/player/PlayerClock.h"

using E = EventDungeonMetaData;
using Run = MyEventDungeonData;

namespace {

// Groups below these are open on some weekdays; behind them their kind tells whether it is that, or some days of the
// year.
constexpr int kAlwaysOpen = 5, kFirstEvent = 6;

int64_t now() { return PlayerClock::sharedData()->get_totalsecond(); }
// Padding to six digits keeps a leading zero: day 50105 with "000000" becomes "050105000000".
int64_t secondOf(int day, const char* time) { return KivoUtility::calcTotalSec(MakeStr("%06d%s", day, time)); }

// Group 6 is dated whatever its kind, group 7 only if its kind is not kDaily, and group 5 never.
bool isDated(const E& group) {
    return group.group == kFirstEvent || (group.group > kFirstEvent && group.kind != E::kDaily);
}

// One search for table rows, records, runs and picks alike, as each has a group and a stage.
// Callers must expect null.
template <class List>
auto* ofStage(List& list, int group, int stage) {
    return firstOf(list, [=](const auto& one) { return one.group == group && one.stage == stage; });
}

bool contains(const std::vector<const E*>& groups, int group) {
    return std::any_of(groups.begin(), groups.end(), [=](const E* one) { return one->group == group; });
}

}  // namespace

// Empties what belongs to the player; the table in m_events stays.
void DungeonDataManager::forget() {
    m_cleared.clear();
    m_runs.clear();
    m_challenges.clear();
    m_passes.clear();
    m_clearCounts.clear();
    m_picks.clear();
}

// --- The table

const E* DungeonDataManager::getEventDungeonData(int group, int stage) const {
    return ofStage(m_events.all(), group, stage);
}

std::vector<const E*> DungeonDataManager::getEventDungeonListByGroup(int group) const {
    return m_events.findAll(&E::group, group);
}

int DungeonDataManager::getMaxStageByGroup(int group) const {
    // This counts rows, and stages start at 0: a group with stages 0 to 3 gives 4.
    return static_cast<int>(getEventDungeonListByGroup(group).size());
}

int DungeonDataManager::getDungeonKind(int group, int stage) const {
    const E* row = getEventDungeonData(group, stage);
    return row ? row->kind : E::kDaily;
}

int DungeonDataManager::countGroups(bool daily) const {
    std::set<int> seen;
    int count = 0;
    // insert succeeds only for the first row of a group, so that row's kind decides for the whole
    // group.
    for (const E& row : m_events.all())
        if (seen.insert(row.group).second && (row.kind == E::kDaily) == daily) ++count;
    return count;
}

int DungeonDataManager::getDailyDungeonConunt() const { return countGroups(true); }
int DungeonDataManager::getEventDungeonConunt() const { return countGroups(false); }

// --- What is open

bool DungeonDataManager::isToDayEventDungeonOpen(int startDay, int endDay) {
    // A -1 on either side means closed. The first second of the start day is inside, but 23:59:59
    // of the end day is already outside.
    return startDay != -1 && endDay != -1 && secondOf(startDay, "000000") <= now() &&
           now() < secondOf(endDay, "235959");
}

// Open groups come first, then those of this weekday, then those closed today; dated groups out of
// season are left out. Asking is not free of effects: runs in groups that have closed are given up
// at the server on the way, also when isCanGoEventDungeon or getRewardReadyDailyDungeon asks.
std::vector<const E*> DungeonDataManager::getEventDungeonList() {
    constexpr int kMargin = 30;  // seconds in which a pass is as good as over
    // openDays counts from one below the clock's number, so the clock's day 1 is looked up as 0.
    const int today = PlayerClock::sharedData()->get_DayOfWeek() - 1;
    const auto hasPass = [this](const E& group) {
        const auto pass = m_passes.find(group.group);
        // A pass that ends at second 1000 still counts at 969 but no longer at 970.
        return pass != m_passes.end() && pass->second > KivoUtility::getCurrentTimeSecond() + kMargin;
    };
    std::vector<const E*> open, weekday, closed;
    for (const E* group : m_events.findAll(&E::stage, 0)) {
        // Each goes to the front, so the table's order is turned round: groups 5, 6 and 7, all
        // open, end up as 7, 6, 5.
        if (group->group == kAlwaysOpen ||
            (isDated(*group) && (isToDayEventDungeonOpen(group->startDay, group->endDay) || hasPass(*group))))
            open.insert(open.begin(), group);
        else if (isDated(*group))
            removeEveDungeonPrgress(group->group);
        else if (std::find(group->openDays.begin(), group->openDays.end(), today) != group->openDays.end())
            weekday.push_back(group);
        else
            closed.push_back(group);
    }
    // A pass saves the runs of a weekday group on a closed day, but does not move the group up the
    // list.
    for (const E* group : closed)
        if (!hasPass(*group)) removeEveDungeonPrgress(group->group);
    open.insert(open.end(), weekday.begin(), weekday.end());
    open.insert(open.end(), closed.begin(), closed.end());
    return open;
}

int64_t DungeonDataManager::getEventDungeonPassTime(int group) const {
    const E* head = getEventDungeonData(group, 0);
    const auto pass = m_passes.find(group);
    // A pass outranks the table, even one that has run out. Without one, dungeons that are not
    // daily last until the end of their last day, and a daily or unknown group gives -1.
    if (pass != m_passes.end()) return pass->second;
    return head && head->kind != E::kDaily ? secondOf(head->endDay, "235959") : -1;
}

void DungeonDataManager::setEventDungeonPassData(int group, int64_t expiry) { m_passes[group] = expiry; }

// --- What the player has cleared

const Run* DungeonDataManager::getMyEventDungeonData(int group, int stage) const {
    return ofStage(m_cleared, group, stage);
}

bool DungeonDataManager::isCleaared(int group, int stage) const {
    const Run* record = getMyEventDungeonData(group, stage);
    // A record alone is not enough, as its count may still be 0.
    return record && record->clearCount > 0;
}

std::vector<int> DungeonDataManager::getMyEventDungeonDeck(int group, int stage) const {
    const Run* record = getMyEventDungeonData(group, stage);
    return record ? std::vector<int>(record->deck.begin(), record->deck.end()) : std::vector<int>();
}

std::vector<int> DungeonDataManager::getMyEventDungeonGroupNumber() const {
    std::vector<int> groups;
    // Compares with the last number only, so it counts on the records of one group standing
    // together.
    for (const Run& record : m_cleared)
        if (groups.empty() || groups.back() != record.group) groups.push_back(record.group);
    return groups;
}

int DungeonDataManager::getEventDungeonClearCount(int group) const {
    // Without any counts the answer is 0; once there are some, a group that is not among them
    // gives -1.
    if (m_clearCounts.empty()) return 0;
    const auto found = m_clearCounts.find(group);
    return found == m_clearCounts.end() ? -1 : found->second;
}

int DungeonDataManager::getRemainChallengeCount(int group) const {
    constexpr int kEachDay = 3;
    int left = kEachDay;
    // A group without an entry keeps all three tries. Two played leave 1, and five played give 0
    // instead of -2.
    for (const auto& [played, count] : m_challenges)
        if (played == group) left = std::max(0, kEachDay - count);
    return left;
}

void DungeonDataManager::setListMercPickData(const MercPickDataList& list) {
    // The first list for a stage stays; a later one for the same stage is dropped.
    if (!getMercPickData(list.group, list.stage)) m_picks.push_back(list);
}

const MercPickDataList* DungeonDataManager::getMercPickData(int group, int stage) const {
    return ofStage(m_picks, group, stage);
}

// --- Runs

const Run* DungeonDataManager::getEveDungeonPrgress(int group, int stage) const {
    return ofStage(m_runs, group, stage);
}

const Run* DungeonDataManager::getFinishedRun() const {
    // Only runs with battleFlag count here, and the end second itself is already finished.
    // getRewardReadyDailyDungeon looks for ended runs without the flag.
    return firstOf(m_runs, [this](const Run& run) { return run.battleFlag && endOf(run) <= now(); });
}

void DungeonDataManager::removeEveDungeonPrgress(int group) const {
    // Nothing is taken out of m_runs here. As long as a run stays there, the next call asks the
    // server again.
    for (const Run& run : m_runs)
        if (run.group == group) server::giveUpDailyDungeon(group, run.stage);
}

bool DungeonDataManager::isCanGoEventDungeon(int group, int stage) {
    const auto groups = getEventDungeonList();
    // A run blocks all stages but its own: with one in group 5, stage 2, the player can go to 5/2
    // but not to 5/3. Runs in groups that are not listed do not block.
    return std::none_of(m_runs.begin(), m_runs.end(), [&](const Run& run) {
        return contains(groups, run.group) && (run.group != group || run.stage != stage);
    });
}

int DungeonDataManager::getDoingDungeonGroup() const {
    // With battleFlag a run counts until its end; without it, having started is enough, even if
    // its time is up.
    const Run* running = firstOf(
        m_runs, [this](const Run& run) { return run.battleFlag ? now() < endOf(run) : run.startTime >= 1; });
    if (running) return running->group;
    return KivoRuleData::sharedData()->getEventDungeonOpen() == 1 ? kFirstEvent : kAlwaysOpen;
}

int64_t DungeonDataManager::getEventDungeonRemainTime(int localIndex) const {
    const Run* run = firstOf(m_runs, [=, this](const Run& one) {
        // A run without battleFlag is never over here, so its heroes stay in use after its end.
        const bool isOver = one.battleFlag && endOf(one) < now();
        return !isOver && std::find(one.deck.begin(), one.deck.end(), localIndex) != one.deck.end();
    });
    // This is the moment at which the run ends, not the seconds left. 0 means that he is in no
    // such deck, which getMercUseInDailyDungeon relies on.
    return run ? endOf(*run) : 0;
}

bool DungeonDataManager::getMercUseInDailyDungeon(int localIndex) const {
    return getEventDungeonRemainTime(localIndex) != 0;
}

bool DungeonDataManager::getRewardReadyDailyDungeon() {
    const auto groups = getEventDungeonList();
    return std::any_of(m_runs.begin(), m_runs.end(), [&](const Run& run) {
        return !run.battleFlag && endOf(run) <= now() && contains(groups, run.group);
    });
}

int DungeonDataManager::getDailyDungeonBalloonState() const {
    int state = kNoBalloon;
    // Taking the maximum needs the balloon values to rise in importance: one run with its reward
    // ready outweighs others still going.
    for (const Run& run : m_runs)
        if (!run.battleFlag) state = std::max<int>(state, endOf(run) <= now() ? kRewardBalloon : kRunningBalloon);
    return state;
}
