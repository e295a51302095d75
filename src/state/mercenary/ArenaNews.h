// News about the arena, whose store is ArenaManager. It is up to date when they are told.
#pragma once

#include <cstdint>
#include <vector>

struct ArenaPointsChanged {};
struct ArenaDeckChanged {};
struct ArenaRecordChanged {};                     // score, tier, victories
struct ArenaWareBought { int no; };
struct ArenaWeekRewardTaken {};

struct ArenaOpponentsChanged {};                  // whom the player can challenge
struct ArenaTargetKnown { bool isReady; };        // he has a deck to fight against
struct ArenaRankingChanged {};

// A fight begins, against a rival of the story or another player.
struct ArenaFightBegun {
    bool isRival;
    int64_t opponent;                             // _npcRivalData::no, or the other one's user id
    const std::vector<int>& deck;                 // against a rival; sMERCENARY::localIndex
};
// One that was fought to its end is settled.
struct ArenaFightSettled {
    bool isRival;
    int64_t opponent;
    bool won;
    int scoreBefore, rankingBefore, reward;       // 0 against a rival
};
