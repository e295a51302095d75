#pragma once

#include "server/Command.h"

namespace demo {

// The places in a hero's row of the roster, as the game reads it.
enum HeroColumn {
    heroNpc,
    heroKey,
    heroStart = 11,
    heroEnd,
    heroWorking,
    heroArranged,
    heroExp = 17,
    heroGear,
    heroLevel = 25,
    heroSkills,
    heroAwakened,
    heroEnchant,
    heroGauge,
    heroLimits
};

// One who has just come; `npc` is his row in the table "NPC_soldier".
Value newHero(int64_t npc, int64_t key, int64_t level = 1);
Value skillsAt(int64_t level);                            // what heroes of this level have mostly learned

Value& roster(Player& player);
int64_t recruit(Player& player, int64_t npc);             // answers his key
Value* findHero(Player& player, int64_t key);             // null for a stranger
Value& needHero(Call& call, int64_t key);                 // refuses then
Value& needIdleHero(Call& call, int64_t key);             // nor may he be away, in the arena's deck or in training
bool isInDailyDungeon(Call& call, int64_t key);
bool isInTraining(Player& player, int64_t key);
bool isLent(Call& call, int64_t key);                     // to a friend, whom he helps now
void dismiss(Player& player, int64_t key);                // his gear stays
bool hasBed(Player& player);                              // for one more
Value& heroBook(Player& player);                          // the numbers of all whom he has ever had, whatever grade
void addGear(Player& player, int64_t number, int64_t count = 1);
const TableRow& rowOf(Call& call, const Value& hero);
int64_t obtainGear(Player& player, int64_t number, int64_t enchant = 0);  // answers its key

// He learns from what he has seen, up to the last level that is open to him.
void teach(Call& call, Value& hero, int64_t exp);
void teachByPractice(Call& call, Value& hero, int64_t exp);  // half as much again while he has school

}  // namespace demo
