// The answers about friends and other players. Whoever shows them hears the news.
#pragma once

#include "commands/WhenDone.h"

// The methods are defined in three source files, one for friends, one for visits and guest books,
// one for profiles, invitations, collections and the account. A handler writes what the reply
// brings into the shared managers first and tells the news after, so a listener can read the new
// state there.
class KivoCallBackSocial : public ReplyHandlers<KivoCallBackSocial> {
public:
    // --- Friends
    void callBackFriends(CommonMap reply);
    void callBackFriendRefresh(CommonMap reply);
    void callBackAddFriend(CommonMap reply);
    void callBackGetAddedFriends(CommonMap reply);
    void callBackFindNickName(CommonMap reply);
    void callBackSetFavoriteFriend(CommonMap reply);
    void callBackDelFriend(CommonMap reply);
    void callBackFriendBlockList(CommonMap reply);
    // Gives its number straight back and tells no news, so the one who asked decides what follows.
    // It uses no state of the class and can be static.
    static int callBackFriendBlockCheck(const Reply& reply) {
        return toldNumber(reply);
    }  // 1: he has shut the player out

    // --- Visits
    void callBackFriendShopVisit(CommonMap reply);
    void callBackAllCleanFriendShop(CommonMap reply);
    void callBackMtrlRestoreFriendShop(CommonMap reply);
    void callBackVisitFriends(CommonMap reply);
    void callBackTotalRanking(CommonMap reply);

    // --- Profiles, photos and guest books
    void callBackGetUserProfile(CommonMap reply);
    void callBackSaveUserProfile(CommonMap reply);
    void callBackSaveUserPhoto(CommonMap reply);
    void callBackGuestBookList(CommonMap reply);
    // Saving or deleting an entry does not touch the stored book; on success the list is asked for
    // again.
    void callBackGuestBookSave(CommonMap reply);
    void callBackGuestBookDelete(CommonMap reply);

    // --- Invitations and recommenders
    void callBackAddInviteFriend(CommonMap reply);
    void callBackAddAccrueFriend(CommonMap reply);
    void callBackInviteRewardLog(CommonMap reply);
    void callBackInviteReward(CommonMap reply);
    void callBackInviteRewardInfo(CommonMap reply);
    void callBackInviteRewardSet(CommonMap reply);
    void callBackInviteSuccessReward(CommonMap reply);
    void callBackRecommenderRegist(CommonMap reply);
    void callBackRecommenderList(CommonMap reply);
    // Success leads to a new request for the recommender, which callBackRecommenderList answers.
    void callBackRecommenderReward(CommonMap reply);

    // --- Collections
    void callBackGetCollectItem(CommonMap reply);
    void callBackSetCollectItem(CommonMap reply);
    void callBackExchangeCollectItem(CommonMap reply);
    void callBackBuyCollectItem(CommonMap reply);

    // --- The account
    void callBackSearchLastPlay(CommonMap reply);
    void callBackLinkSocialPlatform(CommonMap reply);
    void callBackGameRejoingame(CommonMap reply);
    void callBackGameUnregisted(CommonMap reply);

private:
    // Shared by the three answers that carry the same block of counts and reward steps.
    static void processInviteReward(Row block);
};
