// How often a guest comes in.
#include "data/Player.h"
#include "data/levels/LevelCapManager.h"
#include "data/levels/PopularityTables.h"
#include "state/KivoGameData.h"

namespace {

constexpr int kUsualRespawn = 20, kUsualPopularity = 20;

// The friend's level while his shop is shown.
int levelOfShop(const KivoGameData& data) {
    return isVisiting() ? data.getM_FriendLevel() : data.getM_level();
}

// Turns an interval into guests per hour, rounded down: 20000 ms give 3600 / 20 = 180, and 7000 ms
// give 514. An interval of 0 or less gives 0 instead of a division by zero.
int perHour(int milliseconds) {
    return milliseconds <= 0 ? 0 : static_cast<int>(3600 / (static_cast<float>(milliseconds) / 1000));
}

}  // namespace

// The level's cap row adds its regenTime to the table's interval. Without such a row this equals
// getTimeForNewGuestMax. It goes by the player's own level, even during a visit.
int KivoGameData::getTimeForNewGuest(int floor) const {
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(m_level);
    return getTimeForNewGuestMax(floor) + (cap ? cap->regenTime : 0);
}
int KivoGameData::getTimeForNewGuestMax(int floor) const { return popularityValue(floor, m_level, "respawn", 0); }
int KivoGameData::getGuestRespawn(int floor) const {
    return popularityValue(floor, levelOfShop(*this), "respawn", kUsualRespawn);
}
// Only the ground floor has base customers; floors above it get 0.
int KivoGameData::getBaseCustomer(int floor) const {
    return floor > 0 ? 0 : popularityValue(floor, levelOfShop(*this), "Base_Customer", 0);
}
int KivoGameData::getGuestAverage_pop(int floor) const {
    return popularityValue(floor, m_level, "average_pop", kUsualPopularity);
}

int KivoGameData::getGuestNumberPerHour() const {
    return perHour(getTimeForNewGuest(player::floorInView()));
}
int KivoGameData::getGuestMaxNumberPerHour() const { return perHour(getTimeForNewGuestMax(0)); }

void KivoGameData::addPopularity(int, int floor) { m_createClientTime[floor] = getTimeForNewGuest(floor); }
