#include "data/shop/DailyBonusDataManager.h"

#include "data/Player.h"
#include "engine/Containers.h"

void DailyBonusDataManager::setAttendance(int kind, int table, int days, const std::string& lastReward) {
    if (kind < 0 || kind > kSpecials) return;
    constexpr size_t kDay = 8, kDayOfToday = 4;  // in "YYYY-MM-DD" and "YYMMDD"
    bool isDue = lastReward.empty();
    if (lastReward.size() > kDay) {
        const std::string& today = player::today();
        const int last = engine::toInt(lastReward.substr(kDay, 2));
        const bool isNewDay = today.size() <= kDayOfToday || last != engine::toInt(today.substr(kDayOfToday, 2));
        isDue = isNewDay && static_cast<int>(getRewardListByTableIdx(table).size()) > days;
    }
    m_attendances[kind] = {table, days, isDue};
}

void DailyBonusDataManager::rewardTaken(int kind, int day) {
    if (kind < 0 || kind > kSpecials) return;
    m_attendances[kind].days = day;
    m_attendances[kind].isDue = false;
}
