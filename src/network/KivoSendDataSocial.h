// Requests about friends and other players.
#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class KivoSendDataSocial {
public:
    // --- Friends
    static void callFriends(const std::string& members) NOT_BUILT();           // as cFriendManager::GetMemberNoList has them
    static void callFriendRefresh() NOT_BUILT();                               // with what they can be helped
    static void callAddFriend(int64_t member, Callback<int> done = {}) NOT_BUILT();
    static void callGetAddedFriends() NOT_BUILT();                             // who want to be friends
    static void callFindNickName(const std::string& nickname) NOT_BUILT();
    static void callSetFavoriteFriend(int userId) NOT_BUILT();                 // or no longer
    static void calldelfriend(int userId) NOT_BUILT();
    static void callFriendBlockList() NOT_BUILT();
    static void callFriendBlock(int userId, bool blocks) NOT_BUILT();
    static void callFriendBlockCheck(int userId, Callback<bool> blocked) NOT_BUILT();  // has he shut the player out?

    // --- Visits
    static void callFriendShopVisit() NOT_BUILT();
    static void callAllCleanFriendShop() NOT_BUILT();
    static void callVisitFriends() NOT_BUILT();                                // who came last
    static void callTotalRanking() NOT_BUILT();

    // --- Profiles, photos and guest books
    static void callGetUserProfile(int64_t member, int purpose) NOT_BUILT();
    static void callSaveUserProfile(int age, bool isMale, const std::string& greeting, int level) NOT_BUILT();
    static void callSaveUserPhoto(const std::string& photo, int isPath) NOT_BUILT();  // the file's bytes in Base64
    static void callGusetBookList(int owner, int page) NOT_BUILT();
    static void callGusetBookSave(int user, int secret, const std::string& message) NOT_BUILT();
    static void callGusetBookDelete(int owner, const std::string& entry) NOT_BUILT();

    // --- Invitations and recommenders
    static void callSetInviteFriend(const std::string& socialId) NOT_BUILT();  // an invitation was sent
    static void callSetFriendReward(int step) NOT_BUILT();                     // 1 to 3 for friends, 4 to 9 for invitations
    static void callInviteRewardLog() NOT_BUILT();                             // rewards that were taken
    static void callInviteReward(int mode, const std::string& text) NOT_BUILT();
    static void callInviteSuccessReward() NOT_BUILT();
    static void callRecommenderRegist(const std::string& code) NOT_BUILT();
    static void callRecommenderList() NOT_BUILT();
    static void callRecommenderReward(int64_t recommender) NOT_BUILT();

    // --- Collections
    static void callSetCollectItem(int kind, int item) NOT_BUILT();            // kind 1: asked for in an invitation
    static void callExchangeCollectItem(int collection, int item, int value) NOT_BUILT();
    static void callBuyCollectItem(int collection, int item, int cash) NOT_BUILT();

    // --- The account
    static void callSearchLastPlay(const std::string& socialId) NOT_BUILT();
    static void callLinkPlatfrom(const std::string& socialId) NOT_BUILT();
    static void callGameRejoingame() NOT_BUILT();                              // he comes back
    static void callGameUnregisted() NOT_BUILT();                              // the player leaves for good
};
