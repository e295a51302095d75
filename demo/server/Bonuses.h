// What clerks and researches add to a batch. The game shows the same figures before it is begun.
#pragma once

#include "server/Command.h"

namespace demo {

enum ClerkSkill { moreExperience = 2, moreSpecialExperience = 4, moreSpecialGold = 5 };
enum ResearchEffect {
    factoryTime = 5,
    machineCount = 6,
    machineTime = 7,
    factoryCount = 8,
    specialCount = 12,
    specialTime = 13
};

constexpr int64_t allClerks = -1;
int64_t withSkill(const Call& call, int64_t amount, ClerkSkill skill, int64_t clerk = allClerks);

int64_t researchedCount(const Call& call, int64_t count, ResearchEffect effect);
int64_t researchedTime(const Call& call, int64_t seconds, ResearchEffect effect);

}  // namespace demo
