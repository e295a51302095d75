// A fighter: a hero or a creature, as it is in the middle of a battle.
#pragma once

#include <array>
#include <functional>

#include "data/mercenary/MercenaryStats.h"

struct MonsterData;
struct sMERCENARY;

struct BattleObjectData {
    struct Skill {
        int id = -1, coolTime = -1, level = 0;  // seconds until it can be used again
        bool isReady() const { return id >= 1 && coolTime == 0; }
    };

    int battleIndex = 0;             // unique in the battle, from 1 on
    bool isAlly = true;
    int id = 0;                      // sMERCENARY::npc_id or MonsterData::id
    int localIndex = -1;             // by which screens know the figure
    int hp = 0;
    MercenaryStats stats{};
    int attackType = 1;              // 2 magic
    int element = 0;
    Skill passive;                   // it has no cool time
    std::array<Skill, 3> skills;     // the last one is that of an awakened hero
    bool alive = true;

    int maxHp() const { return stats[RATE_HP]; }
};

// `statOf` tells his number for each RateType: one's own hero, a rival's and a plain row each have another.
BattleObjectData fighterOf(const sMERCENARY& hero, int localIndex, const std::function<int(int)>& statOf);
BattleObjectData fighterOf(const MonsterData& monster, int localIndex);
