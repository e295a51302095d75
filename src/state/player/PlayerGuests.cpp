/*
 * Derives how often guests come from the popularity tables, by floor and level. The times feed the
 * hourly numbers, and addPopularity stores the current one for its floor. Some values go by the
 * player's own level, others by the level in view, so the two kinds may differ on a visit.
 */
#include "state/player/PlayerGuests.h"

#include "core/KivoUtilityScene.h"
#include "data/Player.h"
#include "data/levels/LevelCapManager.h"
#include "data/levels/PopularityTables.h"
#include "engine/Action.h"

namespace act = engine::act;

namespace {

constexpr float kTrainingCreateSeconds = 4;
constexpr int kUsualRespawn = 20, kUsualPopularity = 20;

// A guest every 20000 milliseconds makes 3600 / 20 = 180 an hour. Zero or less gives 0, which also
// avoids the division by zero.
int perHour(int milliseconds) {
    return milliseconds <= 0 ? 0 : static_cast<int>(3600 / (static_cast<float>(milliseconds) / 1000));
}

}  // namespace

// The table's time plus what the level adds; a level without a row adds nothing.
int PlayerGuests::getTimeForNewGuest(int floor) const {
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(player::level());
    return getTimeForNewGuestMax(floor) + (cap ? cap->regenTime : 0);
}
int PlayerGuests::getTimeForNewGuestMax(int floor) const {
    return popularityValue(floor, player::level(), "respawn", 0);
}
int PlayerGuests::getGuestRespawn(int floor) const {
    return popularityValue(floor, player::levelInView(), "respawn", kUsualRespawn);
}
// Floors above the ground floor have no base customers.
int PlayerGuests::getBaseCustomer(int floor) const {
    return floor > 0 ? 0 : popularityValue(floor, player::levelInView(), "Base_Customer", 0);
}
int PlayerGuests::getGuestAverage_pop(int floor) const {
    return popularityValue(floor, player::level(), "average_pop", kUsualPopularity);
}

int PlayerGuests::getGuestNumberPerHour() const {
    return perHour(getTimeForNewGuest(player::floorInView()));
}
// Reckoned for floor 0, whichever floor is in view.
int PlayerGuests::getGuestMaxNumberPerHour() const { return perHour(getTimeForNewGuestMax(0)); }

void PlayerGuests::addPopularity(int, int floor) { m_createClientTime[floor] = getTimeForNewGuest(floor); }

void PlayerGuests::setTrainingCreateMode() {
    setM_bTrainingCreateMode(true);
    // The floor's node runs the delay and then ends the mode.
    if (Node* floor = KivoUtility::floorNode())
        floor->run(act::sequence({act::delay(kTrainingCreateSeconds), act::call({floor, [] {
                                      PlayerGuests::sharedData()->setM_bTrainingCreateMode(false);
                                  }})}));
}
