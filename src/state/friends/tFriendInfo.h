// One friend, or another listed player.
#pragma once

#include <cstdint>
#include <string>

struct tFriendInfo {
    int64_t userId = 0;
    std::string nickname;
    int level = 0;
    int64_t exp = 0;
    bool hasVisitBonus = false;  // the day's first visit to him is still to come
    int64_t lastVisit = 0;       // YYMMDDhhmmss
};
