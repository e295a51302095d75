/*
 * Weighs the decoration points of the focused floor against the table's maximum for that floor and
 * the player's level.
 */
#include "map/DecoPop.h"

#include "core/Order.h"
#include "data/levels/PopularityTables.h"
#include "map/CIsometricMap.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"

namespace {

int fromTable(const char* column) {
    return popularityValue(CIsometricMap::sharedMap()->m_focusedFloor, PlayerMoney::sharedData()->getM_level(),
                           column);
}

}  // namespace

int DecoPop::getPopPointMax() const { return fromTable("max"); }
int DecoPop::getCustomerKey() const { return fromTable("customer_control"); }

int DecoPop::percent() const {
    const int most = getPopPointMax();
    // Leaving here on a maximum of 0 also keeps the division below from failing.
    if (getCustomerKey() <= 0 || most == 0) return 0;
    // 64 bits wide, so that the multiplication by 100 cannot overflow an int.
    const int64_t points = PlayerFloors::sharedData()->getMyDecoPoint(CIsometricMap::sharedMap()->m_focusedFloor);
    return static_cast<int>(points * 100 / most);
}

int DecoPop::getPopPointPercent() const { return std::min(100, percent()); }

int DecoPop::getPopPointDropRate() const {
    constexpr std::array<int, 5> kRates{0, 50, 100, 200, 300};  // by quarters of the most
    // Uncapped whole quarters: 60 percent gives 2, while 130 gives 5, past the last index 4.
    return nearest(kRates, percent() / 25);
}
