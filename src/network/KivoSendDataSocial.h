// Requests about friends and other players.
#pragma once

#include <cstdint>
#include <string>

#include "core/Engine.h"
#include "core/NotBuilt.h"

class KivoSendDataSocial {
public:
    static void callGetUserProfile(int64_t member, int purpose) NOT_BUILT();
    static void callFriendShopVisit() NOT_BUILT();
    static void callAllCleanFriendShop() NOT_BUILT();
    static void callSaveUserPhoto(const std::string& photo, int isPath) NOT_BUILT();  // the file's bytes in Base64
    static void callFriends(const std::string& members) NOT_BUILT();           // as cFriendManager::GetMemberNoList has them
    static void callFriendBlockList() NOT_BUILT();
    static void callInviteRewardLog() NOT_BUILT();                             // rewards that were taken
    static void callSearchLastPlay(const std::string& socialId) NOT_BUILT();
    static void callSetInviteFriend(const std::string& socialId) NOT_BUILT();  // an invitation was sent
    static void callSetCollectItem(int kind, int item) NOT_BUILT();            // kind 1: asked for in an invitation
    static void callFindNickName(const std::string& nickname) NOT_BUILT();
    static void callGusetBookSave(int user, int secret, const std::string& message) NOT_BUILT();
    static void callRecommenderRegist(const std::string& code) NOT_BUILT();
    static void callAddFriend(int64_t member) NOT_BUILT();
    static void calldelfriend(int userId) NOT_BUILT();
    static void callSaveUserProfile(int age, bool isMale, const std::string& greeting, int level) NOT_BUILT();
    static void callFriendBlockCheck(int userId, Callback<bool> blocked) NOT_BUILT();  // has he shut the player out?
    static void callGameRejoingame() NOT_BUILT();                              // he comes back
    static void callRecommenderReward(int64_t recommender) NOT_BUILT();
    static void callGameUnregisted() NOT_BUILT();                              // the player leaves for good
};
