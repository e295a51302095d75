// News about heroes. The stores are up to date when they are told.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "data/mercenary/sMERCENARY.h"

struct HeroesChanged {};                          // whom the player has, or what they are like
struct HeroPlaced {};                             // one has begun to help in the shop
struct FriendHeroesKnown {};                      // those of the friend whom he visits
struct HeroesDrawn {
    int box;                                      // see BoxListData
    const std::vector<sMERCENARY>& heroes;
};

// One more place for heroes: in the roster, or where friends can borrow them.
struct HeroPlaceOffered {
    bool isFull;                                  // there is no further one
    int capacity;                                 // KivoSendDataMercenary::Capacity
    int places, cash;                             // how many there are then
};
struct HeroPlacesExtended {};

// --- Lending
struct RentalsChanged {};
struct RentalRewarded { int64_t gold, exp; int material; };  // for one who has come back; nothing is 0 or below
struct HeroHubWanted { int tab; };                // UIMercenary's

// --- Growing
struct HeroFed { int hero; };
struct HeroFused { int npcId; };                  // who has come of a fusion
struct HeroRisen { int hero; };                   // to another grade
struct HeroSkillsRaised {
    int hero;
    const std::vector<int>& usedUp;               // sMERCENARY::npc_id of those who were
    int slot, level;                              // the last one that has risen; -1 for none
};
struct HeroAwakened { int hero; };
struct HeroEnchanted {
    int hero;
    const std::vector<int>& usedUp;
    int levelBefore, gaugeBefore;
    int64_t goldSpent, goldReturned;
};
struct HeroLimitBroken { int hero, grade; };      // the number that PopupMercenaryGradeUp shows

struct HeroBookKnown {};                          // the collectors' book
struct HeroInspected {                            // for developers
    std::array<int, 5> values;
    const std::vector<int>& gear;
};
