/*
 * Decides which bonuses and offers are due now and tells the rest of the game through news, server
 * requests and flags. checkDailyBonus gathers every due kind into one message, while
 * updateIsShowCashBack compares the player's clock with the sale dates in the rules and stores the
 * answer for later readers.
 */
#include "state/player/PlayerOffers.h"

#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/Player.h"
#include "data/levels/LevelCapManager.h"
#include "data/shop/DailyBonusDataManager.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/PlayerNews.h"
#include "state/ServerCalls.h"
#include "state/StateManager.h"
#include "state/player/PlayerClock.h"

namespace {

constexpr int kDailyBonusLevel = 4;
constexpr size_t kFullDate = 12;  // YYMMDDhhmmss

}  // namespace

bool PlayerOffers::checkDailyBonus() {
    const bool isShown = InstanceManager::getInstance()->getItem("PopupAttendance");  // or just closing
    if (isShown || player::level() < kDailyBonusLevel) return false;

    const auto* bonus = DailyBonusDataManager::getInstance();
    const bool isDailyDue = bonus->isDue(0);  // before its board takes it away
    BonusesDue due;
    // The last kind counts too, so the bound is inclusive; kind 0 is the one whose state is
    // returned.
    for (int kind = 0; kind <= DailyBonusDataManager::kSpecials; ++kind)
        if (bonus->isDue(kind)) due.kinds.push_back(kind);
    news::tell(due);

    news::tell(FurnitureNeeded{LevelCapManager::getInstance()->checkFurnitureNeedIcon()});
    StateManager::getInstance()->m_curWorkState.m_isDailyBonusChecked = true;
    return isDailyDue;
}

bool PlayerOffers::checkGetFreeItem() {
    if (!get_IsCheckDailyBonus()) server::askFreeItem();
    return false;
}

void PlayerOffers::updateIsShowCashBack() {
    const auto* rules = KivoRuleData::sharedData();
    const std::string start = MakeStr("%d000000", rules->m_cash_sale_start);
    const std::string end = MakeStr("%d235959", rules->m_cash_sale_end);
    // A start of 240501 becomes "240501000000". Zero dates and texts under twelve characters are
    // turned down before calcTotalSec reads them, and both ends of the period are exclusive.
    const int64_t now = KivoUtility::calcTotalSec(PlayerClock::sharedData()->getM_todayDate());
    setIsShowCashback(rules->m_cash_sale_start > 0 && rules->m_cash_sale_end > 0 && start.size() >= kFullDate &&
                      end.size() >= kFullDate && KivoUtility::calcTotalSec(start) < now &&
                      now < KivoUtility::calcTotalSec(end));
}
