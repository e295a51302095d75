// News about the player's gear. Its list is up to date when they are told.
#pragma once

#include <vector>

struct GearChanged {};
struct GearEnchanted {
    bool isSuccess;
    const std::vector<int>& usedUp;               // the ids of what was used up for it
};
struct GearUpgraded {
    int serial;                                   // of what has become of it
    const std::vector<int>& usedUp;
};
