// What a player shows of himself.
#pragma once

#include <array>
#include <cstdint>
#include <string>

struct tUserProfile {
    int64_t userId = 0;
    int64_t member = 0;
    std::string nickname, photo, greeting;
    int age = 0;
    bool isMale = false;
    int level = 1;
    std::string joined;                 // YYMMDD
    std::array<int, 4> counts{};        // as the server lists them; the last one: today's visitors
    int64_t vipEnd = 0;                 // the server's second
};
