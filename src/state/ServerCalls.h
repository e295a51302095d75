// What stores ask of the server by themselves: a time is over, or what they hold is out of date. The commands send it.
#pragma once

#include <cstdint>
#include <vector>

struct QuestData;

namespace server {

// --- What the player's own values need
void askTime();
void askEnergy();                 // a point of it is due
void askTraining();               // the orders of the training rooms
void askOwnStall();
void askNotices();                // those that show while he plays
void askFreeItem();               // the day's
void askLevelUp();
void askFilmReward(int kind);     // AdMobManager's
void tellStoryStep();

// --- Quests and missions
void askMissions();
void countForMission(int mission);
void reportQuests(const std::vector<QuestData*>& quests);

// --- Heroes. What was left undone ends without a win.
void askGear();
void endDungeonAttack(int dungeon);
void giveUpDailyDungeon(int group, int stage);
void giveUpArenaFight(int64_t userId);
void endRental(int64_t request);

}  // namespace server
