// What clerks and researches add to batches, harvests, orders and deliveries. The game shows the same figures before.
#pragma once

#include "server/Command.h"

namespace demo {

enum ClerkSkill { moreExperience = 2, moreSpecialExperience = 4, moreSpecialGold = 5 };
enum ResearchEffect {
    cropCount = 1,
    fruitCount = 2,
    animalCount = 3,
    fishCount = 4,
    factoryTime = 5,
    machineCount = 6,
    machineTime = 7,
    factoryCount = 8,
    deliveryReward = 9,
    deliveryTime = 10,
    orderGold = 11,
    specialCount = 12,
    specialTime = 13
};

constexpr int64_t allClerks = -1;
int64_t withSkill(const Call& call, int64_t amount, ClerkSkill skill, int64_t clerk = allClerks);

int64_t researchedCount(const Call& call, int64_t count, ResearchEffect effect);
int64_t researchedTime(const Call& call, int64_t seconds, ResearchEffect effect);

}  // namespace demo
