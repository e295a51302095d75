/*
 * Reads the stand bonuses from a table and tracks the mercenaries' boost. Only the second at which
 * the boost ends is stored; the remaining time is worked out from the clock at each call.
 */
#include "state/furniture/StandBuffDataManager.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "state/player/PlayerClock.h"

using D = StandBuffData;

StandBuffDataManager::StandBuffDataManager()
    : TableStore("showcasebonus.plist", {{"no", &D::number},
                                         {"name", &D::name},
                                         {"costtype", &D::costType},
                                         {"cost", &D::cost},
                                         {"Time", &D::time},
                                         {"UI_Time", &D::timeText},
                                         {"Image", &D::image},
                                         {"bonusvalue", &D::bonus}}) {}

std::string MercExpBuffItem::name() const { return textOf(MakeStr("BOOST_NAME_%d", id)); }

const std::array<MercExpBuffItem, 2>& StandBuffDataManager::boostItems() {
    // Each row is index, id, seconds and price. Ids start at 1, so id 2 is the second row: three
    // days, 259200 seconds, for 300.
    static constexpr std::array<MercExpBuffItem, 2> items{{{0, 1, dayToSec(1), 150}, {1, 2, dayToSec(3), 300}}};
    return items;
}

const MercExpBuffItem* StandBuffDataManager::getMercExpBuffItem(int id) {
    for (const MercExpBuffItem& item : boostItems())
        if (item.id == id) return &item;
    return nullptr;
}

int64_t StandBuffDataManager::getMercExpBoostRemainTime() const {
    return std::max<int64_t>(0, m_boostEnd - PlayerClock::sharedData()->get_totalsecond());
}

void StandBuffDataManager::addBoostDays(int days) {
    // A boost that has run out adds 0 and starts from now. At second 1000 with an end of 1600, one
    // day gives 1000 + 600 + 86400 = 88000.
    m_boostEnd = PlayerClock::sharedData()->get_totalsecond() + getMercExpBoostRemainTime() + dayToSec(days);
}
