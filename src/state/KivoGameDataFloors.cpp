// Materials, the inventory's slots, the floors and what the decoration shop remembers.
#include "data/Player.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/levels/PopularityTables.h"
#include "state/KivoGameData.h"
#include "state/items/InventoryItemDataManager.h"

namespace {

constexpr int kMaterials = 1;  // the inventory's category
constexpr int kShopArea = 1;

}  // namespace

// Reads the stock anew, then reserves all of count or nothing. With 10 in stock and 7 reserved, 3
// more succeed and make 10; 4 more are refused and the reserve stays at 7.
bool KivoGameData::addM_MTRLreserve(int kind, int count) {
    const size_t at = material(kind);
    m_mtrl[at] = InventoryItemDataManager::getInstance()->getItemTotalCount(kMaterials, kind);
    if (m_mtrl[at] < m_mtrlReserve[at] + count) return false;
    m_mtrlReserve[at] += count;
    return true;
}

// Gives back all of count or nothing: more than is reserved changes nothing and returns false.
bool KivoGameData::subM_MTRLreserve(int kind, int count) {
    const size_t at = material(kind);
    if (m_mtrlReserve[at] < count) return false;
    m_mtrlReserve[at] -= count;
    return true;
}

void KivoGameData::setInventoryData() {
    const int slots = InventoryExtendDataManager::getInstance()->slotsOf(get_iInventoryGrade());
    // An unknown grade keeps the earlier numbers instead of storing a negative size.
    if (slots < 0) return;
    m_usedSlots = InventoryItemDataManager::getInstance()->getM_iUseSpace();
    m_maxSlots = slots;
    m_emptySlots = m_maxSlots - m_usedSlots;
}

// The shop has points for each floor. Elsewhere there is one figure and the floor is ignored.
int KivoGameData::getMyDecoPoint(int floor) const {
    return getM_mapArea() == kShopArea ? m_decoPoint[floor] : m_farmDecoPoint;
}

void KivoGameData::setMyDecoPoint(int points, int floor) {
    (getM_mapArea() == kShopArea ? m_decoPoint[floor] : m_farmDecoPoint) = points;
}

bool KivoGameData::isOpenFloor(int floor) const {
    return std::find(openFloors.begin(), openFloors.end(), floor) != openFloors.end();
}

// Rates the decoration of the floor in view from 0 to 3. With a maximum of 200, 50 points give 0,
// 100 give 1, 150 give 2 and 200 or more give 3. A maximum of 0 or less ends early, which also
// keeps it out of the division.
int KivoGameData::popularityCatFace() const {
    const int most = popularityValue(player::floorInView(), m_level, "max");
    if (most <= 0) return 0;
    const float part = static_cast<float>(getMyDecoPoint(player::floorInView())) / static_cast<float>(most);
    return part < 0.3f ? 0 : part < 0.7f ? 1 : part < 1 ? 2 : 3;
}

// The floors above the ground floor share one memory, and the farm has one whatever floor is in
// view.
PlayerValues::ShopMemory KivoGameData::shopMemory(bool isShop) const {
    return !isShop ? kFarm : player::floorInView() == 0 ? kGroundFloor : kOtherFloors;
}

void KivoGameData::setLastShopTab(bool isShop, ShopTab tab, int mode) {
    const ShopMemory slot = shopMemory(isShop);
    m_lastShopTab[slot] = tab;
    m_lastShopMode[slot] = mode;
}

ShopTab KivoGameData::getLastShopTab(bool isShop) const { return m_lastShopTab[shopMemory(isShop)]; }

int KivoGameData::getLastShopMode(bool isShop) const { return m_lastShopMode[shopMemory(isShop)]; }
