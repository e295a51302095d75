/*
 * Rates the decoration of the focused floor: its points are set against a maximum read from that
 * floor's table, in the row of the player's level.
 */
#include "map/furniture/DecoPop.h"

#include "core/Order.h"
#include "data/cKivoPlistManager.h"
#include "map/CIsometricMap.h"
#include "state/KivoGameData.h"

namespace {

int fromTable(const char* column) {
    const int floor = CIsometricMap::sharedMap()->m_focusedFloor;
    const char* file = floor == 1 ? "popBase2.plist" : floor == 2 ? "popBase3.plist" : "popBase.plist";
    const Table* table = cKivoPlistManager::GetInstance()->table(file);
    const QZStrDict* row = table ? table->find("level", KivoGameData::sharedData()->getM_level()) : nullptr;
    return row ? row->number(column) : 0;
}

}  // namespace

int DecoPop::getPopPointMax() const { return fromTable("max"); }
int DecoPop::getCustomerKey() const { return fromTable("customer_control"); }

int DecoPop::percent() const {
    const int most = getPopPointMax();
    // Also keeps a missing table or row, which reads as 0, from dividing by zero.
    if (getCustomerKey() <= 0 || most == 0) return 0;
    const int64_t points = KivoGameData::sharedData()->getMyDecoPoint(CIsometricMap::sharedMap()->m_focusedFloor);
    return static_cast<int>(points * 100 / most);
}

int DecoPop::getPopPointPercent() const { return std::min(100, percent()); }

int DecoPop::getPopPointDropRate() const {
    constexpr std::array<int, 5> kRates{0, 50, 100, 200, 300};  // by quarters of the most
    // Uses the uncapped percentage: 80 gives 80 / 25 = 3, so 200, but 130 gives 5, past the last
    // index, 4, where a plain subscript would fail.
    return nearest(kRates, percent() / 25);
}
