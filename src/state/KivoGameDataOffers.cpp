// Offers and rewards that are due at a certain time.
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/levels/ShopClassManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "engine/Action.h"
#include "engine/Containers.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/PlayerNews.h"
#include "state/ServerCalls.h"
#include "state/StateManager.h"

namespace act = engine::act;

namespace {

constexpr int kDailyBonusLevel = 4;
constexpr float kTrainingCreateSeconds = 4;
constexpr size_t kFullDate = 12;  // YYMMDDhhmmss

struct Friendship {
    int points;
    const char* name;
};
// Must stay in ascending order of points: a place in this table plus 1 is the friendship's level.
constexpr Friendship kFriendships[] = {{0, "SCRIPT_VISIT_NEIGHBORS"},
                                       {100, "SCRIPT_VISIT_FRIENDS"},
                                       {200, "SCRIPT_VISIT_CLOSE_FRIEND"},
                                       {300, "SCRIPT_VISIT_BEST_FRIENDS"}};

}  // namespace

// Tells which bonuses are due and whether furniture is needed, and returns whether the daily one
// is due. While the board is shown or below the least level, it tells nothing and leaves the work
// state's mark alone.
bool KivoGameData::checkDailyBonus() {
    const bool isShown = InstanceManager::getInstance()->getItem("PopupAttendance");  // or just closing
    if (isShown || m_level < kDailyBonusLevel) return false;

    const auto* bonus = DailyBonusDataManager::getInstance();
    const bool isDailyDue = bonus->isDue(0);  // before its board takes it away
    BonusesDue due;
    // Kind 0 is the daily bonus, and kSpecials itself is included.
    for (int kind = 0; kind <= DailyBonusDataManager::kSpecials; ++kind)
        if (bonus->isDue(kind)) due.kinds.push_back(kind);
    news::tell(due);

    news::tell(FurnitureNeeded{LevelCapManager::getInstance()->checkFurnitureNeedIcon()});
    // Set even when no bonus was due: it records the check, not a reward.
    StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
    return isDailyDue;
}

bool KivoGameData::checkGetFreeItem() {
    if (!get_IsCheckDailyBonus()) server::askFreeItem();
    return false;
}

// Works out whether today's server time lies inside the sale. A six-digit start gets 000000 and a
// six-digit end 235959, which makes the twelve digits of a full date, so the last day counts
// almost whole. A start or end of 0, or one with too few digits, switches the sale off. Both
// comparisons are strict.
void KivoGameData::updateIsShowCashBack() {
    const auto* rules = KivoRuleData::sharedData();
    const std::string start = MakeStr("%d000000", rules->m_cash_sale_start);
    const std::string end = MakeStr("%d235959", rules->m_cash_sale_end);
    const int64_t now = KivoUtility::calcTotalSec(m_todayDate);
    setIsShowCashback(rules->m_cash_sale_start > 0 && rules->m_cash_sale_end > 0 && start.size() >= kFullDate &&
                      end.size() >= kFullDate && KivoUtility::calcTotalSec(start) < now &&
                      now < KivoUtility::calcTotalSec(end));
}

// Stops at the highest number of stars that the player's level allows.
void KivoGameData::add_ShopRank() {
    if (m_shopRank < ShopClassManager::getInstance()->getMaxStarNumByLevel(m_level)) ++m_shopRank;
}

// Level 1 has no stars whatever is passed. Later the level's maximum caps it: 5 stars with a
// maximum of 3 become 3.
void KivoGameData::setM_ShopRank(int stars) {
    m_shopRank = m_level == 1 ? 0 : std::min(stars, ShopClassManager::getInstance()->getMaxStarNumByLevel(m_level));
}

// Switches the mode on at once and lets the floor's node switch it off after the delay.
void KivoGameData::setTrainingCreateMode() {
    setM_bTrainingCreateMode(true);
    if (Node* floor = KivoUtility::floorNode())
        floor->run(act::sequence({act::delay(kTrainingCreateSeconds), act::call({this, [] {
                                      KivoGameData::sharedData()->setM_bTrainingCreateMode(false);
                                  }})}));
}

// The last threshold reached wins: 250 points pass 100 and 200 but not 300, which gives level 3.
// Fewer than 100 points, negative ones too, give level 1.
int KivoGameData::getViralFriendLevel(int points) {
    int level = 1;
    for (int i = 1; i < static_cast<int>(std::size(kFriendships)); ++i)
        if (points >= kFriendships[i].points) level = i + 1;
    return level;
}

std::string KivoGameData::getViralFriendLevelName(int points) {
    return textOf(kFriendships[getViralFriendLevel(points) - 1].name);
}

// Counts the rows whose first text is today's date and whose third reads as 1. Rows of another
// shape are passed over.
int KivoGameData::getMsgTodayLumoFriends() {
    int count = 0;
    for (const auto& row : messengerFriends()->items()) {
        const auto* items = engine::as<engine::Array>(row);
        const auto* date = items ? items->at<engine::Text>(0) : nullptr;
        const auto* state = items ? items->at<engine::Text>(2) : nullptr;
        if (date && state && state->number() == 1 && date->text() == m_sYYMMDD) ++count;
    }
    return count;
}
