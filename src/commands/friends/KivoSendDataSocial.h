// Requests about friends and other players. What their answers change is told as news (state/friends/FriendNews.h).
#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"

class KivoSendDataSocial {
public:
    // --- Friends
    static void callFriends(const std::string& members);           // as cFriendManager::GetMemberNoList has them
    static void callFriendRefresh();                               // with what they can be helped
    static void callAddFriend(int64_t member, Callback<int> done = {});
    static void callGetAddedFriends();                             // who want to be friends
    static void callFindNickName(const std::string& nickname);
    static void callSetFavoriteFriend(int64_t userId);                 // or no longer
    static void calldelfriend(int64_t userId);
    static void callFriendBlockList();
    static void callFriendBlock(int64_t userId, bool blocks);
    static void callFriendBlockCheck(int64_t userId, Callback<bool> blocked);  // has he shut the player out?

    // --- Visits
    static void callFriendShopVisit();
    static void callAllCleanFriendShop();
    static void callMtrlRestoreFriendShop();
    static void callVisitFriends();                                // who came last
    static void callTotalRanking();

    // --- Profiles, photos and guest books
    enum Purpose { kOwnData = 1, kOwnCard = 2, kCard = 3, kKioskName = 4 };
    static void callGetUserProfile(int64_t member, int purpose, bool opensGuestBook = false);
    static void callSaveUserProfile(int age, bool isMale, const std::string& greeting, int level);
    static void callSaveUserPhoto(const std::string& photo, int isPath);  // the file's bytes in Base64
    static void callGusetBookList(int64_t owner, int page = 1);
    static void callGusetBookSave(int64_t owner, int secret, const std::string& message);
    static void callGusetBookDelete(int64_t owner, const std::string& entry);

    // --- Invitations and recommenders
    static void callSetInviteFriend(const std::string& link);      // an invitation was sent; the link ends with his id
    static void callSetFriendReward(int step);                     // 1 to 3 for friends, 4 to 9 for invitations
    static void callInviteRewardLog();                             // how many of the invited have come
    enum INVITE_MODE { kInvitationSent = 0, kFriendBonus = 1 };
    static void callInviteReward(INVITE_MODE mode, const std::string& text);
    static void callInviteRewardInfo(int value);
    static void callInviteRewardSet(int value, Callback<int> done);
    static void callInviteSuccessReward();
    static void callRecommenderRegist(const std::string& code);
    static void callRecommenderList();
    static void callRecommenderReward(int64_t recommender);

    // --- Collections
    static void callGetCollectItem();
    static void callSetCollectItem(int kind, int item);            // 1: for one message to a friend, 2: for several
    static void callExchangeCollectItem(int collection, int item, int value);
    static void callBuyCollectItem(int collection, int item, int cash);

    // --- The account
    static void callSearchLastPlay(const std::string& socialId);
    static void callLinkPlatfrom(const std::string& socialId);
    static void callGameRejoingame();                              // he comes back
    static void callGameUnregisted();                              // the player leaves for good
};
