/*
 * Turns social actions of the player into named server commands, each with an ordered list of
 * values, and names the KivoCallBackSocial method that takes the answer. ask and askLumo differ
 * only in the procedure they go to; methods that need a callback, or a request that does not
 * itself tell who asks, build theirs by hand. Values are sent to the server, while the context
 * stays with the request so that the answer's handler can read what was asked. Nothing is returned
 * to the caller: results arrive later, through the handler or the callback.
 */
#include "commands/friends/KivoSendDataSocial.h"

#include "commands/friends/KivoCallBackSocial.h"
#include "network/PlayerRequest.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/player/PlayerLogin.h"

namespace {

using Answers = KivoCallBackSocial;

const std::string& ownMember() { return RWSocialUserData::sharedRWSocialUserData()->getUserId(); }

std::string ownId() { return std::to_string(PlayerLogin::sharedData()->userID()); }

// The order of values is the order in which the server reads them, so new ones can't be put in
// between. The context is separate from them and may hold things that are not sent at all.
void ask(const char* command, void (Answers::*handler)(CommonMap), std::vector<Request::Item> values = {},
         Request::Item context = {}, Procedure procedure = Procedure::social) {
    PlayerRequest(command, procedure, std::move(values), std::move(context)).send(handler);
}

// For the messenger's part of the server.
void askLumo(const char* command, void (Answers::*handler)(CommonMap), std::vector<Request::Item> values = {},
             Request::Item context = {}) {
    ask(command, handler, std::move(values), std::move(context), Procedure::lumo);
}

}  // namespace

// --- Friends

void KivoSendDataSocial::callFriends(const std::string& members) {
    ask("friends", &Answers::callBackFriends, {members});
}

void KivoSendDataSocial::callFriendRefresh() { ask("friendrefresh", &Answers::callBackFriendRefresh); }

void KivoSendDataSocial::callAddFriend(int64_t member, Callback<int> done) {
    // Built by hand because ask has no place for a callback. The member number travels as text,
    // unlike the user ids of the other friend commands.
    PlayerRequest("addfriend", Procedure::social, {std::to_string(member)})
        .then(whenDone(std::move(done)))
        .send(&Answers::callBackAddFriend);
}

void KivoSendDataSocial::callGetAddedFriends() { ask("getaddedfriends", &Answers::callBackGetAddedFriends); }

void KivoSendDataSocial::callFindNickName(const std::string& nickname) {
    ask("findnickname", &Answers::callBackFindNickName, {nickname});
}

void KivoSendDataSocial::callSetFavoriteFriend(int64_t userId) {
    const tFriendInfo* one = cFriendManager::getInstance()->find(FriendList::friends, userId);
    // The command carries only the user id, so the state that results is worked out here and kept
    // in the context for the answer. A friend with nFavorite 1 gives false, one with 0 gives true,
    // and a user who isn't in the friends list gives true as well.
    const bool becomes = !one || one->nFavorite != 1;
    ask("setfavoritefriend", &Answers::callBackSetFavoriteFriend, {userId}, {userId, becomes});
}

void KivoSendDataSocial::calldelfriend(int64_t userId) {
    // The id stands in the context too, so that the handler knows whom to remove without reading
    // it from the answer.
    ask("delfriend", &Answers::callBackDelFriend, {userId}, {userId});
}

void KivoSendDataSocial::callFriendBlockList() { ask("friend_block_list", &Answers::callBackFriendBlockList); }

void KivoSendDataSocial::callFriendBlock(int64_t userId, bool blocks) {
    // The answer goes to the same handler as that of friend_block_list, so both commands must be
    // answered in the same form.
    ask("friend_block", &Answers::callBackFriendBlockList, {userId, blocks});
}

void KivoSendDataSocial::callFriendBlockCheck(int64_t userId, Callback<bool> blocked) {
    constexpr int kBlocked = 1;
    // The target is read before the callback is moved into the lambda below; afterwards the moved
    // callback could no longer be relied on to have it.
    engine::Ref* const listener = blocked.target();
    // Translates the number into a yes or no: 1 tells true, and any other number, 0 or -1 for
    // instance, tells false. The new callback keeps the old one's target as its listener.
    const Callback<int> told{listener, [blocked = std::move(blocked)](int result) { blocked(result == kBlocked); }};
    PlayerRequest("friend_block_check", Procedure::social, {userId})
        .then(whenDone(told, &Answers::callBackFriendBlockCheck))
        .send();
}

// --- Visits

void KivoSendDataSocial::callFriendShopVisit() {
    // Without a host nothing is sent, so no answer comes either; a caller must not wait for one.
    // The same holds for the two methods below. This command takes the host's user id twice.
    if (const tFriendInfo* one = cFriendManager::getInstance()->host())
        ask("fvisit", &Answers::callBackFriendShopVisit, {one->nUserID, one->nUserID});
}

void KivoSendDataSocial::callAllCleanFriendShop() {
    if (const tFriendInfo* one = cFriendManager::getInstance()->host())
        ask("fallclean", &Answers::callBackAllCleanFriendShop, {one->nUserID});
}

void KivoSendDataSocial::callMtrlRestoreFriendShop() {
    if (const tFriendInfo* one = cFriendManager::getInstance()->host())
        askLumo("revivemtrlshelf", &Answers::callBackMtrlRestoreFriendShop, {one->nUserID});
}

void KivoSendDataSocial::callVisitFriends() { ask("getlastvisitfriends", &Answers::callBackVisitFriends); }

void KivoSendDataSocial::callTotalRanking() { ask("getranking", &Answers::callBackTotalRanking); }

// --- Profiles, photos and guest books

void KivoSendDataSocial::callGetUserProfile(int64_t member, int purpose, bool opensGuestBook) {
    // Only the member number is sent. The purpose and the wish to open the guest book stay in the
    // context, where the handler finds them when the profile comes.
    Request("getuserprofile", Procedure::user, {std::to_string(member)}, {purpose, opensGuestBook})
        .send(&Answers::callBackGetUserProfile);
}

void KivoSendDataSocial::callSaveUserProfile(int age, bool isMale, const std::string& greeting, int level) {
    // The server's field is the reverse of the parameter: isMale true is sent as false. The
    // context holds the reversed value as well, so the handler must read it as "is female".
    const bool isFemale = !isMale;
    ask("saveuserprofile", &Answers::callBackSaveUserProfile, {age, isFemale, greeting, level},
        {age, isFemale, greeting}, Procedure::user);
}

void KivoSendDataSocial::callSaveUserPhoto(const std::string& photo, int isPath) {
    // An empty photo is dropped without a request. isPath isn't sent; it only tells the handler
    // how the photo was given.
    if (!photo.empty()) ask("saveuserphoto", &Answers::callBackSaveUserPhoto, {photo}, {isPath}, Procedure::user);
}

void KivoSendDataSocial::callGusetBookList(int64_t owner, int page) {
    // Owner and page go as text, while the context keeps the owner as a number, so that the
    // handler knows whose book the entries belong to.
    Request("getguestbook", Procedure::guest, {std::to_string(owner), std::to_string(page)}, {owner})
        .send(&Answers::callBackGuestBookList);
}

void KivoSendDataSocial::callGusetBookSave(int64_t owner, int secret, const std::string& message) {
    // A plain Request doesn't tell who writes, so the player's own user id has to be the first
    // value, before the owner's.
    Request("setguestbook", Procedure::guest, {ownId(), std::to_string(owner), std::to_string(secret), message},
            {owner})
        .send(&Answers::callBackGuestBookSave);
}

void KivoSendDataSocial::callGusetBookDelete(int64_t owner, const std::string& entry) {
    Request("delguestbook", Procedure::guest, {std::to_string(owner), entry}, {owner})
        .send(&Answers::callBackGuestBookDelete);
}

// --- Invitations and recommenders

// Of "…&fid=98765_x" the id is 98765.
void KivoSendDataSocial::callSetInviteFriend(const std::string& link) {
    // Each cut also works when its sign is missing: rfind then gives npos, and npos + 1 wraps
    // round to 0, which keeps the whole text. So "a=1&fid=98765_x" becomes "fid=98765_x", then
    // "98765_x", then "98765", and a bare "98765" passes through unchanged.
    std::string id = link.substr(link.rfind('&') + 1);
    id = id.substr(id.rfind('=') + 1);
    id = id.substr(0, id.find('_'));
    // An empty link sends the command with no values at all, not with one empty value. Both
    // branches name the vector type because a bare braced list can't stand in a conditional
    // expression.
    askLumo("setinvitefriend", &Answers::callBackAddInviteFriend,
            link.empty() ? std::vector<Request::Item>() : std::vector<Request::Item>{id});
}

void KivoSendDataSocial::callSetFriendReward(int step) {
    askLumo("setfriendreward", &Answers::callBackAddAccrueFriend, {step});
}

void KivoSendDataSocial::callInviteRewardLog() { askLumo("invite_reward_log", &Answers::callBackInviteRewardLog); }

void KivoSendDataSocial::callInviteReward(INVITE_MODE mode, const std::string& text) {
    // The mode is both sent and kept, since the handler has to tell the two kinds of reward apart.
    askLumo("invite_reward", &Answers::callBackInviteReward, {mode, text}, {mode});
}

void KivoSendDataSocial::callInviteRewardInfo(int value) {
    askLumo("invite_reward_info", &Answers::callBackInviteRewardInfo, {value});
}

void KivoSendDataSocial::callInviteRewardSet(int value, Callback<int> done) {
    // The command is called invite_reward_get, so look for that name and not for "Set" when
    // following it to the server.
    PlayerRequest("invite_reward_get", Procedure::lumo, {value}, {value})
        .then(whenDone(std::move(done)))
        .send(&Answers::callBackInviteRewardSet);
}

void KivoSendDataSocial::callInviteSuccessReward() {
    askLumo("invite_success_reward", &Answers::callBackInviteSuccessReward);
}

void KivoSendDataSocial::callRecommenderRegist(const std::string& code) {
    ask("recmddo", &Answers::callBackRecommenderRegist, {code}, {code});
}

void KivoSendDataSocial::callRecommenderList() { ask("recmdlist", &Answers::callBackRecommenderList); }

void KivoSendDataSocial::callRecommenderReward(int64_t recommender) {
    ask("recmdreward", &Answers::callBackRecommenderReward, {recommender});
}

// --- Collections

void KivoSendDataSocial::callGetCollectItem() { askLumo("getcollectitem", &Answers::callBackGetCollectItem); }

void KivoSendDataSocial::callSetCollectItem(int kind, int item) {
    constexpr int kForCash = 3;
    // Kind 3 is aimed at the player's own member id; the other kinds go to the receiver that
    // RWLumoMain holds at this moment, which therefore has to be set before the call. Kind 3 with
    // item 5 sends {own id, 3, 5} and keeps {3, own id}: the order in the context is the other way
    // round.
    const std::string target = kind == kForCash ? ownMember() : std::to_string(RWLumoMain::getInstance()->receiver);
    askLumo("setcollectitem", &Answers::callBackSetCollectItem, {target, kind, item}, {kind, target});
}

void KivoSendDataSocial::callExchangeCollectItem(int collection, int item, int value) {
    askLumo("exchangecollectitem", &Answers::callBackExchangeCollectItem, {collection, item, value});
}

void KivoSendDataSocial::callBuyCollectItem(int collection, int item, int cash) {
    askLumo("buycashcollectitem", &Answers::callBackBuyCollectItem, {collection, item, cash});
}

// --- The account

void KivoSendDataSocial::callSearchLastPlay(const std::string& socialId) {
    Request("searchlastplay", Procedure::user, {socialId}).send(&Answers::callBackSearchLastPlay);
}

void KivoSendDataSocial::callLinkPlatfrom(const std::string& socialId) {
    // Own member id first, then the social id to be linked to it; a plain Request adds neither.
    Request("linkplatform", Procedure::user, {ownMember(), socialId}).send(&Answers::callBackLinkSocialPlatform);
}

void KivoSendDataSocial::callGameRejoingame() {
    Request("rejoingame", Procedure::social, {ownMember()}).send(&Answers::callBackGameRejoingame);
}

void KivoSendDataSocial::callGameUnregisted() {
    // With a negative user id there is no account for the server to close, so the process is ended
    // at once and no request goes out. Otherwise what follows is left to the answer's handler.
    if (PlayerLogin::sharedData()->userID() < 0) return VXRManagerAndroid::getInstance()->processKill();
    ask("exitgame", &Answers::callBackGameUnregisted);
}
