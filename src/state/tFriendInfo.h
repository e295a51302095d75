// One friend, or another listed player.
#pragma once

#include <cstdint>

struct tFriendInfo {
    int level = 0;
    int64_t exp = 0;
};
