#pragma once

#include "server/Command.h"

namespace demo {

// What is counted for achievements; the numbers are those of their table.
enum AchievementKind {
    achievedBaking = 2,
    achievedSales = 15,
    achievedDungeon = 46,
    achievedHarvest = 75,
    achievedArena = 91,
    achievedFame = 96
};

// The player has done it once more. The answer tells him how far he is.
void countAchievement(Call& call, AchievementKind kind, int64_t target);

}  // namespace demo
