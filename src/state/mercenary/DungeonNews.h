// News about the daily dungeons, whose store is DungeonDataManager. It is up to date when they are told.
#pragma once

#include <cstdint>
#include <vector>

struct DailyDungeonsChanged {};
struct DailyDungeonBegun {
    int group, stage;
    const std::vector<int>& deck;                 // sMERCENARY::localIndex
    const std::vector<int>& enemies;
};
struct DailyReward { int kind, id, count; };      // kind 15: a hero
struct DailyDungeonSettled {
    int64_t gold;                                 // that it has brought
    const std::vector<DailyReward>& rewards;
    bool reopensMap;
};
struct DailyPicksKnown { int group, stage; };     // with whom others win there
