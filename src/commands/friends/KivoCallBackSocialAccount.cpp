// Profiles and photos, invitations, collections, and the account itself.
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "data/StringDefineDataManager.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/Texture.h"
#include "engine/Value.h"
#include "commands/KivoCallBack.h"
#include "commands/friends/KivoCallBackSocial.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/account/KivoSendDataUser.h"
#include "state/RWSocialUserData.h"
#include "platform/VXRManagerAndroid.h"
#include "map/GameScene.h"
#include "screens/hud/GameSceneUI.h"
#include "core/KivoUtilityScene.h"
#include "screens/friends/ShowProfile.h"
#include "state/collections/CollectInven.h"
#include "state/friends/cFriendManager.h"
#include "state/friends/FriendNews.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/PlayerNews.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "ui/dialogs/Notices.h"
#include "screens/dialogs/PopupManager.h"

namespace {

// Compared with the reply's code. The guest book's source file has its own copy of this number, so
// a change here is needed there too.
constexpr int kForbiddenWord = 1808061823;

cFriendManager& known() { return *cFriendManager::getInstance(); }
PlayerFriends& player() { return *PlayerFriends::sharedData(); }
RWSocialUserData& account() { return *RWSocialUserData::sharedRWSocialUserData(); }

// Turns one row into a profile. The fields are named in the order in which tUserProfile declares
// them, which C++ demands of designated initialisers.
tUserProfile profileOf(Row row) {
    // kCounts is the first of four places, 9 to 12, which is why kVip is set to 13 by hand.
    enum { kUser, kMember, kName, kPhoto, kAge, kSex, kGreeting, kLevel, kJoined, kCounts, kVip = 13 };
    return {
        .userId = row.number(kUser),
        .member = row.number(kMember),
        .nickname = row.text(kName),
        .photo = row.text(kPhoto),
        .greeting = row.text(kGreeting),
        .age = row.integer(kAge),
        .isMale = row.number(kSex) == 0,
        .level = row.integer(kLevel),
        .joined = row.text(kJoined),
        .counts = {row.integer(kCounts), row.integer(kCounts + 1), row.integer(kCounts + 2), row.integer(kCounts + 3)},
        .vipEnd = row.number(kVip)};
}

// Without a photo of any kind the game stops asking for one.
void takeOwnProfile(const tUserProfile& own) {
    // Has to be read before setPicPath overwrites the path, or a first photo could not be told
    // from a later one.
    const bool isFirst = VXRManagerAndroid::getInstance()->getPicPath().empty();
    VXRManagerAndroid::getInstance()->setPicPath(own.photo);
    VXRManagerAndroid::getInstance()->setNickName(own.nickname);
    account().setNickname(own.nickname);
    const bool hasPhoto = !own.photo.empty(), hasOther = !account().getPhoto().empty();
    // True with an own photo, and true with neither an own nor a social one; false only when the
    // social account alone has a photo.
    engine::settings::set("MY_PHOTO_SAVE", hasPhoto || !hasOther);
    engine::settings::flush();
    GameScene* floor = KivoUtility::getGameScenePtr();
    // The floor is missing when no game scene is up, so it is checked before use, as is the HUD
    // below.
    if (!hasPhoto && !hasOther && floor) floor->SavePhotoState();
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI(); hud && hasPhoto && isFirst) hud->showUserPhoto(nullptr);
}

}  // namespace

void KivoCallBackSocial::callBackGetUserProfile(CommonMap reply) {
    constexpr int kName = 2;
    if (!reply->ok()) return;
    const Row data = reply->data();
    // The request carries its purpose in place 0, and this decides where the answer goes: the
    // kiosk's name, the player's own data, or a profile to show. Place 1 is a flag handed on to
    // showProfile.
    const int64_t purpose = reply->asked().number(0);
    // Stands before the test for empty data, so the kiosk hears the news even when the reply has
    // no profile.
    if (purpose == KivoSendDataSocial::kKioskName) {
        MarketNewsDataManager::getInstance()->setKioskFriendNickName(data.text(kName));
        return news::tell(ProfileTold{});
    }
    if (data.size() == 0) return;
    const tUserProfile profile = profileOf(data);
    known().AddUserProfile(profile);
    // The own profile is stored and taken over without opening a window and without ProfileTold.
    if (purpose == KivoSendDataSocial::kOwnData) return takeOwnProfile(profile);
    news::tell(ProfileTold{});
    showProfile(profile, reply->asked().number(1) == 1);
}

void KivoCallBackSocial::callBackSaveUserProfile(CommonMap reply) {
    // An answer that arrives during a visit is dropped whole, the refusal of a word included.
    if (isVisiting()) return;
    if (reply->code() == kForbiddenWord) {
        news::tell(GreetingRefused{});
        return tell(textOf("SCRIPT_CANT_USE_THIS_WORD"));
    }
    if (!reply->ok()) return;
    // A copy of the stored profile. Three fields are taken from the request, as the reply is not
    // read for them, and the rest, such as name, photo and level, go back unchanged.
    tUserProfile own = known().ownProfile();
    own.age = reply->asked().integer(0);
    own.isMale = reply->asked().number(1) == 0;
    own.greeting = reply->asked().text(2);
    known().AddUserProfile(own);
    news::tell(OwnProfileSaved{});
}

// The server keeps the photo now; on this device the player's own has one name.
void KivoCallBackSocial::callBackSaveUserPhoto(CommonMap reply) {
    constexpr int kNewPhoto = 2;
    if (!reply->ok()) return;
    const std::string folder = engine::files::writablePath() + "cache/userPhoto/", own = folder + "myPic.jpg";
    const std::string sent = reply->data().text(0);
    // The name comes from the reply and is joined to a folder and deleted. A separator, "." or
    // ".." would lead out of that folder or name a folder, so such names are left alone.
    const bool isPlainName =
        !sent.empty() && sent.find_first_of("/\\") == std::string::npos && sent != "." && sent != "..";
    // If the server names the file the player's own photo lives in, it must stay, as it is loaded
    // a few lines below.
    if (isPlainName && sent != "myPic.jpg") engine::files::remove(folder + sent);
    VXRManagerAndroid::getInstance()->setPicPath("myPic.jpg");
    engine::textures().drop(own);  // the same path, another picture
    if (Texture* photo = engine::textures().load(own)) {
        if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) hud->showUserPhoto(photo);
        news::tell(OwnPhotoSaved{photo});
        // The quest counts just when the picture could be loaded, not merely because the server
        // said yes.
        news::tell(Deed{questPhoto, kNewPhoto});
    }
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->SavePhotoState();
    // Asks for the own profile again; the answer ends in takeOwnProfile. The path has been set
    // above, so the photo is not taken there for a first one and put on the HUD twice.
    KivoSendDataSocial::callGetUserProfile(RWSocialUserData::ownMember(), KivoSendDataSocial::kOwnData);
}

// --- Invitations

void KivoCallBackSocial::callBackAddInviteFriend(CommonMap reply) {
    // An empty answer is treated like a refusal: nothing is counted and nothing is shown.
    if (!reply->ok() || reply->data().size() == 0) return;
    known().countInvitation();
    account().setSendFriendID({});
    news::tell(FriendsChanged{});
    KivoSendDataSocial::callFriends(known().GetMemberNoList());  // who has one now needs no other
    tell(textOf("DESC_POPUP_XML_ONE_MENT_38"));
}

void KivoCallBackSocial::callBackAddAccrueFriend(CommonMap reply) {
    constexpr int kLastForFriends = 3;
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    const int step = data.integer(0);
    // One number covers two rows of rewards. Steps up to 3 belong to the friends and are passed on
    // as they are; the later ones start again from 1, so step 5 becomes invitation reward 2.
    if (step <= kLastForFriends) known().setFriendRewarded(step);
    else known().setInviteRewarded(step - kLastForFriends);
    news::tell(FriendRewardTaken{data.integer(1)});
}

void KivoCallBackSocial::callBackInviteRewardLog(CommonMap reply) {
    if (reply->ok()) known().InitSuccessRewardState(reply->integer("data"));
}

void KivoCallBackSocial::processInviteReward(Row block) {
    enum { kInvited, kRewards, kJoined, kJoinRewards, kInviteSteps, kJoinSteps };
    // Reads the list at one place of the block into reward steps. An entry that is no list itself
    // is left out, so the result may be shorter than the block or empty.
    const auto steps = [&](int place) {
        std::vector<FriendAddRewardData> list;
        for (Row row : block.row(place))
            if (row.isList()) list.push_back({row.integer(0), row.text(1), row.text(2)});
        return list;
    };
    // Checked before the first change, so an answer without a block keeps the counts and steps
    // from before.
    if (!block.isList()) return;
    // The order changes here: the block has places 0, 1, 2, 3, and inviteCounts takes 0, 2, 1, 3,
    // both counts of people first and then both counts of rewards.
    known().inviteCounts = {block.integer(kInvited), block.integer(kJoined), block.integer(kRewards),
                            block.integer(kJoinRewards)};
    known().inviteRewards = steps(kInviteSteps);
    known().inviteSuccessRewards = steps(kJoinSteps);
    news::tell(InviteRewardsTold{});
}

void KivoCallBackSocial::callBackInviteRewardInfo(CommonMap reply) {
    if (reply->ok()) processInviteReward(reply->data());
}

void KivoCallBackSocial::callBackInviteReward(CommonMap reply) {
    if (!reply->ok()) return;
    // The counts are taken in both cases; what follows depends on why the request was sent. After
    // an invitation the remembered friend is cleared and the friends are told anew, otherwise just
    // the reward is announced.
    processInviteReward(reply->data());
    if (reply->asked().number(0) != KivoSendDataSocial::kInvitationSent)
        return tell(textOf("DESC_POPUP_XML_ONE_MENT_39"));
    account().setSendFriendID({});
    news::tell(FriendsChanged{});
    tell(textOf("DESC_POPUP_XML_ONE_MENT_38"));
}

void KivoCallBackSocial::callBackInviteRewardSet(CommonMap reply) {
    // Unlike its neighbours, which pass over a refusal in silence, this one shows the error.
    if (!reply->ok()) return KivoCallBack::showErrorMsg(reply);
    tell(textOf("DESC_POPUP_XML_ONE_MENT_39"));
}

void KivoCallBackSocial::callBackInviteSuccessReward(CommonMap reply) {
    if (!reply->ok()) return;
    processInviteReward(reply->data());
    tell(textOf("DESC_POPUP_XML_ONE_MENT_39"));
}

// --- Who has recommended the game

void KivoCallBackSocial::callBackRecommenderRegist(CommonMap reply) {
    constexpr int kNoSuchCode = 301;
    // The code 301 is told as an answer too, with false, so that the one who typed it hears of it.
    // Other failures tell nothing.
    if (reply->ok() || reply->code() == kNoSuchCode)
        news::tell(RecommenderAnswered{reply->ok(), reply->asked().text(0)});
}

void KivoCallBackSocial::callBackRecommenderList(CommonMap reply) {
    enum { kUser, kMember, kName };
    if (!reply->ok()) return;
    const Row row = reply->data().row(0);
    // An empty reply means that there is no recommender and goes on to clear him. A reply whose
    // first row has fewer than three places cannot be read and leaves the old one standing.
    if (reply->data().size() > 0 && row.size() <= kName) return;
    player().setM_Recommender(nullptr);
    if (row.size() > kName) {
        // Made with new and handed to PlayerFriends as a plain pointer; this method neither keeps
        // nor deletes it.
        auto* one = new tFriendInfo;
        one->nUserID = row.number(kUser);
        one->llMemberNo = row.number(kMember);
        one->strMemberNo = std::to_string(one->llMemberNo);
        one->szNickName = row.text(kName);
        player().setM_Recommender(one);
    }
    news::tell(RecommenderKnown{row.size() > kName});
}

void KivoCallBackSocial::callBackRecommenderReward(CommonMap reply) {
    if (reply->ok()) KivoSendDataSocial::callRecommenderList();
}

// --- Collections

void KivoCallBackSocial::callBackGetCollectItem(CommonMap reply) {
    if (!reply->ok()) return;
    // Writes totals and not differences, so the same reply read twice gives the same result. Items
    // that the reply does not name are left as they are.
    for (Row row : reply->data()) CollectInven::getInstance()->set(row.integer(0), row.integer(1));
    news::tell(CollectionsChanged{});
}

void KivoCallBackSocial::callBackSetCollectItem(CommonMap reply) {
    enum { kForCash = 3 };
    const Row data = reply->data(), asked = reply->asked();
    if (!reply->ok() || data.size() == 0) return;
    // Here the reply brings no cash total, so the price of one is taken off locally;
    // callBackBuyCollectItem sets the total it is told.
    if (asked.number(0) == kForCash) PlayerMoney::sharedData()->addCash(-1);
    // A member who is unknown, or no friend in the game, is passed over. A friend gets today's
    // date as the time of his last message.
    if (tFriendInfo* one = known().GetFriendInfoByMemberNo(asked.number(1));
        one && known().isGameFriend(one->llMemberNo))
        one->szLastMessageTime = PlayerClock::sharedData()->getM_sYYMMDD();
    // Must be looked up and compared before set() writes the new count. With 4 before and 4 in the
    // reply nothing has moved, and the player is told so; with 3 in the reply no text appears.
    const InvenCollectInfo* before = CollectInven::getInstance()->get(data.integer(0));
    if (before && before->count == data.integer(1)) tell(textOf("COLLECT_NONE_TO_SPARE"));
    CollectInven::getInstance()->set(data.integer(0), data.integer(1));
    news::tell(CollectionsChanged{});
}

void KivoCallBackSocial::callBackExchangeCollectItem(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    CollectInven::getInstance()->set(data.integer(0), data.integer(1));
    news::tell(CollectionsChanged{});
    news::tell(CollectionBought{});
}

void KivoCallBackSocial::callBackBuyCollectItem(CommonMap reply) {
    const Row data = reply->data();
    if (!reply->ok() || data.size() == 0) return;
    // The reply's place 1 replaces the cash as a whole, so nothing is subtracted here.
    PlayerMoney::sharedData()->setCash(data.integer(1));
    news::tell(CollectionsChanged{});
    news::tell(CollectionBought{});
}

// --- The account

// A messenger account that has never played is linked with a guest's shop.
void KivoCallBackSocial::callBackSearchLastPlay(CommonMap reply) {
    const std::string& id = account().getTempSocialID();
    // The link is asked for if the server knows of no last play, an id is waiting, and the player
    // is still a guest. If one of these fails, nothing happens.
    if (reply->ok() && reply->data().size() == 0 && !id.empty() && account().isGuest())
        KivoSendDataSocial::callLinkPlatfrom(id);
}

void KivoCallBackSocial::callBackLinkSocialPlatform(CommonMap reply) {
    constexpr int64_t kLastGuest = 9999999;
    const std::string id = account().getTempSocialID();
    // Ids up to 9999999 belong to guests and are not linked; 10000000 is the first that passes.
    if (!reply->ok() || engine::toInt64(id) <= kLastGuest) return;
    account().linkTo(id);
    account().setGuestMode(false);
}

void KivoCallBackSocial::callBackGameRejoingame(CommonMap reply) {
    // Back in the game, the player's data are loaded from the start with his own member number.
    if (reply->ok()) return KivoSendDataUser::callGameInit(RWSocialUserData::ownMember());
    PopupManager::getInstance()->pushPopupOneButton(PopupManager::kDatabaseError);  // leads to the title
}

void KivoCallBackSocial::callBackGameUnregisted(CommonMap reply) {
    // Once the account is gone the process is ended; after a refusal the game simply goes on.
    if (reply->ok()) VXRManagerAndroid::getInstance()->processKill();
}
