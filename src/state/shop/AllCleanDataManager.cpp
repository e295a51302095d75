/*
 * Reads the tables of cleaners and of points for sale, and works out how long the hired cleaner
 * still stays from the end date that startAutoTrash stored.
 */
#include "state/shop/AllCleanDataManager.h"

#include <algorithm>

#include "state/KivoUtilityTime.h"

AllCleanDataManager::AllCleanDataManager()
    : m_cleaners("allcleanItem.plist", {{"no", &AllCleanData::no},
                                        {"costtype", &AllCleanData::costType},
                                        {"cost", &AllCleanData::cost},
                                        {"Time", &AllCleanData::minutes},
                                        {"name", &AllCleanData::name},
                                        {"UI_Time", &AllCleanData::timeText},
                                        {"Image", &AllCleanData::image}}),
      m_points("ap_shop.plist", {{"Name", &ApItemData::name},
                                 {"Cash", &ApItemData::cash},
                                 {"AP", &ApItemData::points},
                                 {"Kind", &ApItemData::kind},
                                 {"VIP_bonus", &ApItemData::vipBonus}}) {}

int64_t AllCleanDataManager::getLeftTime() const {
    constexpr size_t kFullDate = 12;
    // A text shorter than the twelve digits of a full date, such as the empty one after forget,
    // gives 0 without being parsed. An end that has passed would give a negative number, which is
    // raised to 0.
    return m_end.size() < kFullDate ? 0 : std::max<int64_t>(0, KivoUtility::calcRemainTimeForSec(m_end));
}
