// Friends from the messenger and what they do for one another: ranks, hearts, letters, invitations.
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/Value.h"
#include "state/KivoValue.h"

namespace engine {
class Array;
}

struct tFriendInfo;

class PlayerFriends {
    // State of the friend-initialisation answer, read by its handler.
    KIVO_VALUE(int, getfinitCallBackUser, setfinitCallBackUser, 0)
    KIVO_VALUE(int, getDayRank, setDayRank, -1)  // daily rank
    KIVO_VALUE(int, getWeekRank, setWeekRank, -1)  // weekly rank
    KIVO_VALUE(bool, getIsRivalRankRequest, setIsRivalRankRequest, false)  // rival ranking requested
    KIVO_VALUE(bool, getAlertRecommender, setAlertRecommender, false)  // recommender alert shown
    KIVO_VALUE(bool, getRequestFB, setRequestFB, false)  // social-network request made

public:
    static PlayerFriends* sharedData();

    engine::Array* messengerFriends();                       // rows of the messenger's friend list
    int getMsgTodayLumoFriends();
    static int getViralFriendLevel(int points);
    static std::string getViralFriendLevelName(int points);
    void setM_Recommender(tFriendInfo* record);              // takes it over
    tFriendInfo* getM_Recommender() const { return m_recommender.get(); }
    std::vector<engine::ValueMap> letters;     // of the guest book
    void setM_socialHeart(int hearts) { m_socialHearts = hearts; }
    int getM_socialHeart() const { return m_socialHearts; }
    void reduceSocialHeart(int amount) { m_socialHearts = std::max(0, m_socialHearts - amount); }

private:
    std::shared_ptr<tFriendInfo> m_recommender;
    Ptr<engine::Array> m_messengerFriends;
    int m_socialHearts = 0;
};
