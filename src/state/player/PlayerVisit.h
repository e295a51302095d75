// The friend's shop that is shown in place of the player's own.
#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "state/KivoValue.h"

class PlayerVisit {
    KIVO_VALUE(int64_t, getFriendGameID, setFriendGameID, 0)  // game id of the visited friend
    KIVO_VALUE(int, getM_friendCareTouchCnt, setM_friendCareTouchCnt, 0)  // friend-care taps

public:
    static PlayerVisit* sharedData();

    bool visitsFriend = false;                 // a friend's shop is shown; ask `isVisiting()`
    int64_t visitedFriendNumber = 0;           // member number of the friend whose shop is being visited
    std::string visitedShopId;                 // user id of the shop that was asked about last
    std::map<int64_t, std::string> friendVisits;  // by member number: when the player was there the last time
    int friendLevel = 1;
    int getM_FriendLevel() const { return friendLevel; }
    float friendPopularity = 0;
    float getM_FriendPopularity() const { return friendPopularity; }
};

// A friend's shop is shown, not the player's own.
inline bool isVisiting() { return PlayerVisit::sharedData()->visitsFriend; }
