/*
 * Answers for the shop's floors or for the farm, depending on the map shown. Decoration points are
 * kept per floor in the shop and as one number for the farm, and the cat's face is derived from
 * them. The shop's stars are bounded by the player's level.
 */
#include "state/player/PlayerFloors.h"

#include "data/Player.h"
#include "data/levels/PopularityTables.h"
#include "data/levels/ShopClassManager.h"

namespace {

constexpr int kShopArea = 1;

}  // namespace

int PlayerFloors::getMyDecoPoint(int floor) const {
    return getM_mapArea() == kShopArea ? m_decoPoint[floor] : m_farmDecoPoint;
}

void PlayerFloors::setMyDecoPoint(int points, int floor) {
    (getM_mapArea() == kShopArea ? m_decoPoint[floor] : m_farmDecoPoint) = points;
}

bool PlayerFloors::isOpenFloor(int floor) const {
    return std::find(openFloors.begin(), openFloors.end(), floor) != openFloors.end();
}

int PlayerFloors::popularityCatFace() const {
    const int most = popularityValue(player::floorInView(), player::level(), "max");
    if (most <= 0) return 0;
    // With 100 as the most, 29 points give 0, 69 give 1, 99 give 2 and 100 give 3.
    const float part = static_cast<float>(getMyDecoPoint(player::floorInView())) / static_cast<float>(most);
    return part < 0.3f ? 0 : part < 0.7f ? 1 : part < 1 ? 2 : 3;
}

void PlayerFloors::add_ShopRank() {
    if (m_shopRank < ShopClassManager::getInstance()->getMaxStarNumByLevel(player::level())) ++m_shopRank;
}

// Level 1 has no stars, whatever is passed.
void PlayerFloors::setM_ShopRank(int stars) {
    const int level = player::level();
    m_shopRank = level == 1 ? 0 : std::min(stars, ShopClassManager::getInstance()->getMaxStarNumByLevel(level));
}
