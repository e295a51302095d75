// Another player: a friend, one of the messenger's, a visitor, somebody who was found.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Order.h"

struct tFriendInfo {
    enum Relation { kMessengerOnly = 1, kMessengerPlays = 2, kFriend = 3, kRequest = 5, kFound = 6, kRecommended = 20 };
    static constexpr int64_t kNpc = 100;  // the member number of the friend whom everybody has

    std::string szSocialName;             // on the platform
    std::string szNickName;               // in the game
    std::string strMemberNo;              // as text; of a messenger friend the platform's id
    int64_t llMemberNo = 0;               // below 0: of a messenger friend who does not play
    int64_t nUserID = 0;                      // -1: not a friend in the game
    int nLevel = 0;
    int nSex = 0;
    int nLikeRate = 0;
    int64_t llExp = 0;
    int nRelation = kFriend;
    std::string szPhotoUrl;
    int nFavorite = 0;                    // 1: a favourite
    int64_t llVipExpire = 0;              // the server's second
    int64_t llLastPlayTime = 0;           // the server's second; 0: unknown

    // --- Visits
    bool bVisitOpen = false;              // the day's first visit to him is still to come
    int64_t llVisitTime = 0;              // YYMMDDhhmmss of the last one since the game began
    std::string szLastVisitDate;          // "0" or empty: never
    int nVisitedToday = 0;
    bool bCanCare = false;                // his shop may be cared for today
    std::string szCareDate;               // YYMMDD of the last time
    int nRemainAlba = 0, nTrainingLevel = 0;  // how often he can still help, and at what
    int nOrderState = 0;                  // 1: he asks for help with an order

    // --- The messenger's
    int nSocialKind = 0;                  // 2 plays the game, 1 does not
    bool bFromHost = true;
    bool bMessageBlocked = false, bCanSendMessage = false, bCanInvite = false, bInvited = false;
    std::string szLastMessageTime;
    int nMessageState = 0;                // 1: he refuses messages
    int nByCrossFriend = 0;               // 1: friends on both sides

    bool wasVisited() const { return !szLastVisitDate.empty() && szLastVisitDate[0] != '0'; }  // ever
    bool canHelp() const;                 // as a part-timer, and the player may still ask for one
    bool isIdle() const;                  // for more than a week
    bool isVip() const;
};

namespace KivoUtility {

inline void friendRankingSorting(std::vector<tFriendInfo*>* friends) {  // by level and experience, falling
    sortBy(*friends, &tFriendInfo::llExp, Order::falling);
    sortBy(*friends, &tFriendInfo::nLevel, Order::falling);
}

}  // namespace KivoUtility
