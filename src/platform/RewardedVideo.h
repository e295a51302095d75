// Films that the player watches for a reward, from the host's ad service. A host without one has never a film ready.
#pragma once

#include <string>

class RewardedVideo {
public:
    static bool load(const std::string& unit);   // false without such a service
    static bool isLoaded();
    static void show();
    static bool isOpen();         // from `show` on until the player closes it
    static bool takeReward();     // whether he has watched to the end; once for each film
};
