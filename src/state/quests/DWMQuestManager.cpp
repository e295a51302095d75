/*
 * Holds the player's daily and weekly missions, achievements and daily point quests, and answers
 * what is done, taken or due. The read methods turn server rows into these lists, and the other
 * methods derive their answers from them on each call. refreshMissions asks for missions when
 * their time is up or the level has changed, and readMissions then sets the next time.
 * Achievements join a fixed table with the progress in m_achieved, so their list is built anew for
 * each question. Pointers to missions and steps last only until the next read or forget.
 */
#include "state/quests/DWMQuestManager.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "core/KivoStringUtils.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "engine/Settings.h"
#include "state/KivoUtilityTime.h"
#include "state/ServerCalls.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"

namespace {

using Achievement = DWMAchieveData;

// Both lists are searched with binary_search and must stay in ascending order, or some kinds would
// no longer be found.
constexpr int kQuickGo[] = {1,  2,  3,  4,  6,  18, 25, 43, 46, 47, 48, 52, 53, 54, 58, 59, 61,
                            62, 63, 66, 68, 69, 71, 74, 75, 76, 77, 78, 79, 80, 83, 84, 88};
constexpr int kAnyTarget[] = {2, 42, 46, 57, 70, 72, 75, 80, 81, 83, 84, 85, 86, 89};

// Makes a column that writes into one field of the reward at the given place, so three pairs of
// flat columns fill one list of rewards. The place must exist in the row.
Column<Achievement> reward(const char* name, size_t place, int DWMQuestRewardData::*field) {
    return {name, [place, field](Achievement& row, const char* text) { cells::read(text, row.rewards[place].*field); }};
}

void addReward(std::vector<DWMQuestRewardData>& rewards, int type, int value) {
    if (value > 0) rewards.push_back({type, value});
}

// Kind and target of "12_3". The target may be missing.
std::pair<int, int> kindAndTarget(const std::string& text) {
    // The kind is read from the start of the whole text, the target from behind the last
    // underscore; without an underscore the target is 0.
    const size_t last = text.rfind('_');
    return {engine::toInt(text), last == std::string::npos ? 0 : engine::toInt(text.substr(last + 1))};
}

std::vector<NewDailyQuestStepReward> stepRewards(const std::string& types, const std::string& values) {
    constexpr int kItem = 9;  // its value is "[[type,id,count]]"
    const auto typeList = KivoStringUtils::split(types, '^'), valueList = KivoStringUtils::split(values, '^');
    std::vector<NewDailyQuestStepReward> rewards;
    // Types and values are paired by position, so lists of unequal length give no rewards at all.
    if (typeList.size() != valueList.size()) return rewards;
    for (size_t i = 0; i < typeList.size(); ++i) {
        const int type = engine::toInt(typeList[i]);
        if (type != kItem) {
            rewards.push_back({.type = type, .amount = engine::toInt(valueList[i])});
            continue;
        }
        std::vector<int> item = cells::numbersIn(valueList[i], "[],");
        // Missing numbers become 0, which keeps the three reads below inside the list.
        // "[[3,120,5]]" yields an amount of 5 for item type 3 with id 120.
        item.resize(3);
        rewards.push_back({type, item[2], item[0], item[1]});
    }
    return rewards;
}

}  // namespace

DWMQuestManager::DWMQuestManager()
    : m_achieveTable("Achievement.plist", {{"index", &Achievement::index},
                                           {"sortnum", &Achievement::sortnum},
                                           {"pre_achievement", &Achievement::pre_achievement},
                                           {"achieve_title", &Achievement::title},
                                           {"achieve_desc", &Achievement::description},
                                           {"achieve_kind", &Achievement::achieve_kind},
                                           {"achieve_target", &Achievement::achieve_target},
                                           {"achieve_value", &Achievement::achieve_value},
                                           reward("reward_type1", 0, &DWMQuestRewardData::reward_type),
                                           reward("reward_value1", 0, &DWMQuestRewardData::reward_value),
                                           reward("reward_type2", 1, &DWMQuestRewardData::reward_type),
                                           reward("reward_value2", 1, &DWMQuestRewardData::reward_value),
                                           reward("reward_type3", 2, &DWMQuestRewardData::reward_type),
                                           reward("reward_value3", 2, &DWMQuestRewardData::reward_value)}) {}

// Zero for time and level makes the next refreshMissions ask at once if the level is open. The
// mission names stay, as they come from a game file and not from the player.
void DWMQuestManager::forget() {
    m_quests.clear();
    m_allClear = {};
    m_refreshAt = m_level = 0;
    m_achieved.clear();
    m_newDailyQuests.clear();
    m_newDailySteps.clear();
    m_newDailyPoint = m_newDailyRewards = 0;
}

bool DWMQuestManager::isAvailableQuickGo(int kind) {
    return std::binary_search(std::begin(kQuickGo), std::end(kQuickGo), kind);
}

bool DWMQuestManager::isOnlyCheckKind(int kind) {
    return std::binary_search(std::begin(kAnyTarget), std::end(kAnyTarget), kind);
}

bool DWMQuestManager::isOpenLevel() const { return PlayerMoney::sharedData()->getM_level() >= getOpenLevel(); }

// Stays new until the saved mark equals today's date, and becomes new again when the date changes.
bool DWMQuestManager::isNew() const { return engine::settings::number("DWMNEWMARK") != KivoUtility::getCurrentDate(); }

// --- Daily and weekly quests

DWMQuestData* DWMQuestData::find(int index) { return DWMQuestManager::getInstance()->getDWMDataByIdx(index); }

// The period constants are used as indexes three times: for the mission rows, for the all-clear
// rows inside row 2, and for m_allClear. An answer that is no list leaves the old missions in
// place.
void DWMQuestManager::readMissions(Row periods) {
    enum { kIndex, kKind, kTarget, kGoal, kProgress, kPrice, kRewards, kIsTaken };
    enum { kType1, kValue1, kType2, kValue2, kDays, kHours, kMinutes, kIsAllTaken };
    constexpr size_t kPictures = 5;
    constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;
    if (!periods.isList()) return;
    m_quests.clear();
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    // At the latest the missions are asked for again after a day, even when no period tells its
    // end.
    int64_t refreshAt = now + kDay;
    for (int period : {missionDaily, missionWeekly}) {
        for (Row row : periods.row(period)) {
            DWMQuestData quest;
            quest.period = period;
            quest.quest_index = row.integer(kIndex);
            quest.kind = kindAndTarget(row.text(kKind)).first;
            quest.target = row.integer(kTarget);
            quest.goal = row.integer(kGoal);
            quest.progress = row.integer(kProgress);
            quest.clear_price = row.integer(kPrice);
            quest.reward_taken = row.number(kIsTaken) == 1;
            const Row types = row.row(kRewards).row(0), values = row.row(kRewards).row(1);
            for (int i = 0; i < types.size(); ++i) {
                // The first five types met are kept, across readings too; getRewardType answers
                // with a type's place among them.
                if (m_reward_types.size() < kPictures) m_reward_types.push_back(types.integer(i));
                addReward(quest.rewards, types.integer(i), values.integer(i));
            }
            m_quests.push_back(std::move(quest));
        }
        const Row all = periods.row(2).row(period);
        // The slot is emptied first, as addReward appends and would otherwise pile up rewards with
        // each reading.
        DWMAllClearData& clear = m_allClear[static_cast<size_t>(period)] = {};
        clear.isKnown = all.isList();
        clear.remain_days = all.integer(kDays);
        clear.remain_hours = all.integer(kHours);
        clear.remain_minutes = all.integer(kMinutes);
        // 0 days, 5 hours and 30 minutes make 19800 seconds; with the extra minute the period ends
        // 19860 seconds from now.
        const int64_t remains = clear.remain_days * kDay + clear.remain_hours * kHour + clear.remain_minutes * kMinute;
        clear.ends = now + remains + kMinute;  // it is told in whole minutes
        // The earlier of the known ends wins, so a daily change is not held up by the weekly one.
        if (clear.isKnown) refreshAt = std::min(refreshAt, clear.ends);
        clear.reward_taken = all.number(kIsAllTaken) == 1;
        addReward(clear.rewards, all.integer(kType1), all.integer(kValue1));
        addReward(clear.rewards, all.integer(kType2), all.integer(kValue2));
    }
    m_refreshAt = refreshAt;
}

// Nothing would count for missions that the game does not know.
void DWMQuestManager::refreshMissions() {
    constexpr int kNextTry = 60;
    const int64_t now = PlayerClock::sharedData()->get_totalsecond();
    const int level = PlayerMoney::sharedData()->getM_level();
    // The level is stored before any return, so one change counts once. A change asks even while
    // the current missions still run.
    const bool isRisen = std::exchange(m_level, level) != level;  // rewards grow with it
    if (!isOpenLevel() || (now < m_refreshAt && !isRisen)) return;
    // Set before the request, so repeated calls wait a minute instead of asking each time. A
    // readable answer replaces it with the real time.
    m_refreshAt = now + kNextTry;
    server::askMissions();
}

std::vector<const DWMQuestData*> DWMQuestManager::getListByDWM(int period) const {
    std::vector<const DWMQuestData*> list;
    for (const DWMQuestData& quest : m_quests)
        if (quest.period == period) list.push_back(&quest);
    // The second sort puts untaken missions first; the order by kind within each group relies on
    // sortBy being stable.
    sortBy(list, &DWMQuestData::kind);
    sortBy(list, &DWMQuestData::reward_taken);
    return list;
}

DWMQuestData* DWMQuestManager::getDWMDataByIdx(int index) {
    return firstOf(m_quests, [index](const auto& one) { return one.quest_index == index; });
}

const DWMQuestInfoData* DWMQuestManager::getDWMInfoData(int kind, int target) const {
    // The names are loaded at the first question and kept. If the file gives no rows, the list
    // stays empty and the next call tries again.
    const auto rows = m_names.empty()
                          ? KivoUtility::getListFromXml(KivoUtility::getRootPath(true) + "/Plist/PeriodQuestName.plist")
                          : nullptr;
    if (rows)
        for (const QZStrDict& row : *rows) {
            const auto text = [&row](const char* column) {
                // A std::string must not be built from a null pointer, so a missing column becomes
                // an empty text.
                return std::string(row.text(column) ? row.text(column) : "");
            };
            m_names.push_back({row.number("kind"), row.number("target"), text("quest_name"), text("quest_subject"),
                               text("explain")});
        }
    return firstOf(m_names,
                   [=](const DWMQuestInfoData& name) { return name.kind == kind && name.target == target; });
}

DWMAllClearData* DWMQuestManager::allClear(int period) { return at(m_allClear, period); }

bool DWMQuestManager::isAllClearQuest(int period) const {
    const auto quests = getListByDWM(period);
    const DWMAllClearData* all = at(m_allClear, period);
    // The test for an empty list matters because all_of is true for no missions, which would offer
    // the reward before any were read.
    return !quests.empty() && all && all->isKnown && !all->reward_taken &&
           std::all_of(quests.begin(), quests.end(), [](const DWMQuestData* quest) { return quest->reward_taken; });
}

bool DWMQuestManager::isHaveCompleteQuest(int period) const {
    return std::any_of(m_quests.begin(), m_quests.end(), [period](const auto& quest) {
        return quest.period == period && quest.isDone() && !quest.reward_taken;
    });
}

int DWMQuestManager::getRewardType(int type) const {
    const auto found = std::find(m_reward_types.begin(), m_reward_types.end(), type);
    // An unknown type answers 0, the same as the first place.
    return found == m_reward_types.end() ? 0 : static_cast<int>(found - m_reward_types.begin());
}

// --- Achievements

void DWMQuestManager::readAchievementLog(Row log) {
    enum { kIndex, kProgress, kIsRewarded };
    for (Row row : log) {
        // An existing entry is updated in place, so its noticed mark survives a new log, and
        // entries that the log leaves out are kept.
        Achieved& achieved = m_achieved[row.integer(kIndex)];
        achieved.progress = row.integer(kProgress);
        achieved.rewarded = row.number(kIsRewarded) == 1;
    }
}

std::vector<Achievement> DWMQuestManager::achieveList() const {
    constexpr int kFame = 96;  // counted by the game
    std::vector<Achievement> list;
    for (const Achievement& row : m_achieveTable.all()) {
        const auto before = m_achieved.find(row.pre_achievement), known = m_achieved.find(row.index);
        // An achievement appears only after the reward of the one before it was taken; reaching
        // that one is not enough. A pre_achievement of 0 means that nothing comes before.
        if (row.pre_achievement != 0 && (before == m_achieved.end() || !before->second.rewarded)) continue;
        Achievement& one = list.emplace_back(row);
        // -1 stands for no order of its own, and the index takes its place.
        if (one.sortnum == -1) one.sortnum = one.index;
        if (known != m_achieved.end()) {
            one.progress = known->second.progress;
            one.rewarded = known->second.rewarded;
            one.noticed = known->second.noticed;
        }
        // This comes after the copy from the log, so the player's present fame overrides the
        // logged progress.
        if (one.achieve_kind == kFame) one.progress = PlayerMoney::sharedData()->getFame();
    }
    return list;
}

// Searches the visible achievements only, so one whose predecessor is unrewarded gives nullopt.
// The result is a copy, and changing it does not touch m_achieved.
std::optional<Achievement> DWMQuestManager::getAchieveDataByIdx(int index) const {
    for (Achievement& one : achieveList())
        if (one.index == index) return std::move(one);
    return std::nullopt;
}

void DWMQuestManager::checkAchieveComplete() {
    if (!isOpenLevel()) return;
    bool isNews = false;
    for (const Achievement& one : achieveList()) {
        if (!one.isDone() || one.rewarded || one.noticed) continue;
        // The list holds copies, so the mark has to go into m_achieved to last. An achievement
        // without a log entry gets one here; otherwise it would be announced at each check.
        Achieved& achieved = m_achieved[one.index];
        achieved.progress = one.progress;
        achieved.noticed = isNews = true;
    }
    // One message covers all that were reached in this pass.
    if (isNews) news::tell(AchievementReached{});
}

bool DWMQuestManager::isHaveCompleteAchieve() const {
    const auto list = achieveList();
    return std::any_of(list.begin(), list.end(), [](const auto& one) { return one.isDone() && !one.rewarded; });
}

// --- The day's points

void DWMQuestManager::readNewDaily(Row data) {
    if (!data.isList()) return;
    m_newDailyPoint = data.row(0).integer(0);
    m_newDailyRewards = data.row(0).integer(1);

    enum { kId, kKind, kGoal, kProgress, kPoints, kState, kTypes, kValues };
    m_newDailyQuests.clear();
    for (Row row : data.row(1)) {
        // Here the target comes out of the kind text, while readMissions takes it from a column of
        // its own.
        const auto [kind, target] = kindAndTarget(row.text(kKind));
        m_newDailyQuests.push_back({row.integer(kId), kind, target, row.integer(kGoal), row.integer(kProgress),
                                    row.integer(kPoints), row.integer(kState), cells::numbersIn(row.text(kTypes), "^"),
                                    cells::numbersIn(row.text(kValues), "^")});
    }
    m_newDailySteps.clear();
    for (Row row : data.row(2))
        m_newDailySteps.push_back({row.integer(0), row.integer(1), stepRewards(row.text(2), row.text(3))});
}

// The first quest of the kind decides; 0 can also mean that there is none.
int DWMQuestManager::getNewDailyQuestTargetByKind(int kind) const {
    for (const auto& quest : m_newDailyQuests)
        if (quest.kind == kind) return quest.target;
    return 0;
}

const NewDailyQuestStepRwdData* DWMQuestManager::getNewDailyQuestStepRwdDataByStep(int step) const {
    for (const auto& one : m_newDailySteps)
        if (one.step == step) return &one;
    return nullptr;
}

bool DWMQuestManager::isHaveOpenBox() const {
    // Boxes open in order, so only the one after those taken is looked at. With 2 taken and step 3
    // at 60 points, 65 points open it; past the last step there is none.
    const auto* next = getNewDailyQuestStepRwdDataByStep(m_newDailyRewards + 1);
    return next && m_newDailyPoint >= next->point;
}

bool DWMQuestManager::isHaveNewDailyReward() const {
    return isHaveOpenBox() ||
           std::ranges::any_of(m_newDailyQuests, [](const auto& one) { return one.isDone() && !one.isTaken(); });
}

int DWMQuestManager::getNewDailyQuestMaxPoint() const {
    // The steps need not be sorted by points; -1 means that none were read.
    int most = -1;
    for (const auto& step : m_newDailySteps) most = std::max(most, step.point);
    return most;
}
