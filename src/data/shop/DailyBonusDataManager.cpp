/*
 * Tracks the regular attendance and the special ones, and decides whether a reward is due, mainly
 * by comparing the days already rewarded with the number of rewards in the table.
 */
#include "data/shop/DailyBonusDataManager.h"

#include "data/Player.h"
#include "engine/Containers.h"

bool DailyBonusDataManager::hasRewardAfter(int table, int days) const {
    return static_cast<int>(getRewardListByTableIdx(table).size()) > days;
}

void DailyBonusDataManager::setAttendance(int kind, int table, int days, const std::string& lastReward) {
    if (kind < 0 || kind > kSpecials) return;
    constexpr size_t kWholeDate = 10;  // "YYYY-MM-DD"
    bool isDue = lastReward.empty();
    if (lastReward.size() >= kWholeDate) {
        const auto part = [&lastReward](size_t from) { return engine::toInt(lastReward.substr(from, 2)); };
        // "2024-11-25" becomes 241125, the form compared with player::today(). A short "0" does
        // not get here and so is not due.
        const int last = part(2) * 10000 + part(5) * 100 + part(8);
        isDue = last != player::today() && hasRewardAfter(table, days);
    }
    m_attendances[kind] = {table, days, isDue};
}

void DailyBonusDataManager::beginDay() {
    Attendance& month = m_attendances[0];
    // With 28 rewards and 28 days taken, the round starts again at 0. Special attendances keep
    // their days, so a full one is no longer due.
    if (!hasRewardAfter(month.table, month.days)) month.days = 0;
    for (Attendance& one : m_attendances) one.isDue = hasRewardAfter(one.table, one.days);
}

void DailyBonusDataManager::rewardTaken(int kind, int day) {
    if (kind < 0 || kind > kSpecials) return;
    m_attendances[kind].days = day;
    m_attendances[kind].isDue = false;
}
