/*
 * Keeps promises of materials within the stock and works out how full the bag is, taking the real
 * counts from the inventory each time.
 */
#include "state/player/PlayerStock.h"

#include "data/items/InventoryExtendDataManager.h"
#include "state/items/InventoryItemDataManager.h"

namespace {

constexpr int kMaterials = 1;  // the inventory's category

}  // namespace

bool PlayerStock::addM_MTRLreserve(int kind, int count) {
    const size_t at = material(kind);
    // The count is refreshed before the test: with 10 in stock and 7 promised, 4 more are refused
    // and 3 accepted.
    m_mtrl[at] = InventoryItemDataManager::getInstance()->getItemTotalCount(kMaterials, kind);
    if (m_mtrl[at] < m_mtrlReserve[at] + count) return false;
    m_mtrlReserve[at] += count;
    return true;
}

bool PlayerStock::subM_MTRLreserve(int kind, int count) {
    const size_t at = material(kind);
    if (m_mtrlReserve[at] < count) return false;
    m_mtrlReserve[at] -= count;
    return true;
}

void PlayerStock::setInventoryData() {
    const int slots = InventoryExtendDataManager::getInstance()->slotsOf(get_iInventoryGrade());
    // A negative slot count leaves the earlier figures.
    if (slots < 0) return;
    m_usedSlots = InventoryItemDataManager::getInstance()->getM_iUseSpace();
    m_maxSlots = slots;
    m_emptySlots = m_maxSlots - m_usedSlots;
}
