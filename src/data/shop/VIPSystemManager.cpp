/*
 * Turns the cash spent and the rewards taken into step states: 350 spent with one taken gives
 * taken, reached, locked.
 */
#include "data/shop/VIPSystemManager.h"

void VIPSystemManager::setSteps(int64_t spent, int64_t taken) {
    constexpr int kFrom[] = {100, 300, 500};   // cash
    stepStates = {};
    if (taken < 0 || taken >= static_cast<int64_t>(stepStates.size())) return;
    const auto next = static_cast<size_t>(taken);
    for (size_t i = 0; i < next; ++i) stepStates[i] = kTaken;
    // Only the next reward can become reached: 600 spent with none taken opens just the first.
    if (spent >= kFrom[next]) stepStates[next] = kReached;
}
