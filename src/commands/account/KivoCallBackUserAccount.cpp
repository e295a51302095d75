// The answers about accounts and names.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "commands/guild/KivoSendDataGuild.h"
#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/StringDefineDataManager.h"
#include "engine/Containers.h"
#include "engine/Log.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/RWLumoMain.h"
#include "platform/TrackingSDK.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "screens/dialogs/PopupAccountChoice.h"
#include "screens/hud/GameSceneUI.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"

namespace {

// The item that a change of name uses up, counted down in callBackChangeNickname.
constexpr int kRenameTicket = 997;

RWSocialUserData& account() { return *RWSocialUserData::sharedRWSocialUserData(); }

RWSocialUserData::LoginPlatform echoedPlatform(CommonMap reply) {
    // The platform is taken from the arguments of the request that was sent, since the answer
    // doesn't tell it. Whoever changes those arguments has to change this too.
    return RWSocialUserData::signInNumber(reply->asked().asInteger(), RWSocialUserData::kGooglePlay);
}

// The guest's shop belongs to an account now.
void endGuestMode(RWSocialUserData::LoginPlatform platform) {
    // The news goes out last, so that listeners already find the new platform and no guest.
    account().setGuestMode(false);
    account().setLoginPlatform(platform);
    RWSocialUserData::SetSocialGuestID({});
    news::tell(AccountLinked{});
}

}  // namespace

void KivoCallBackUser::callBackCheckFirebaseToken(CommonMap reply) {
    VXRManagerAndroid* const platform = VXRManagerAndroid::getInstance();
    if (!platform->awaitsLogin()) return;  // whoever plays, or has logged in meanwhile, keeps his account
    if (!reply->ok()) return platform->setLoginStep(VXRManagerAndroid::kLoginFailed);
    constexpr int kSocialId = 2;
    const std::string id = reply->data().text(kSocialId);
    if (id.empty()) return;
    // The id is stored before the login is completed and the friends are set up, so that those
    // steps run with the new account and not the previous one.
    account().setUserId(id);
    RWLumoMain::getInstance()->checkFirebaseTokenComplete();
    cFriendManager::getInstance()->Init();
    platform->setLoginStep(VXRManagerAndroid::kLoginComplete);
    TrackingSDK::getInstance()->setAdjustEvent("LoginComplete", "");
    account().setLoginPlatform(echoedPlatform(reply));
}

void KivoCallBackUser::callBackFirebaseLinkForGuest(CommonMap reply) {
    const Row data = reply->data();
    // The player may have stopped being a guest while the answer was on its way; then there is
    // nothing left to link.
    if (!reply->ok() || data.size() == 0 || !account().isGuest()) return;
    enum { kAccount, kNickname = 2, kLevel };
    // A single value is just the account, with no shop to choose against, so the guest's shop
    // moves there at once. With more, places 0, 2 and 3 give the account, nickname and level of a
    // shop that exists already, and the player has to choose between the two.
    if (data.size() == 1) return KivoSendDataUser::callSwapFirebaseUIDForGuest(data.text(kAccount));
    openPopup(new PopupAccountChoice(data.text(kAccount), data.text(kNickname), data.integer(kLevel)),
              {.tag = Tag::dialog, .z = Z::alert});  // over the question with which he signed in
}

void KivoCallBackUser::callBackSwapFirebaseUIDForGuest(CommonMap reply) {
    if (reply->ok()) endGuestMode(RWSocialUserData::kGooglePlay);  // the others sign in without a token
    else engine::showMessageBox("Social Link Faild.", "Notice");
    // Told after success and failure alike, so whoever waits for the swap can stop waiting.
    news::tell(AccountSwapAnswered{});
}

void KivoCallBackUser::callBackSocialidlink(CommonMap reply) {
    if (!reply->ok()) return engine::showMessageBox(textOf("LOGIN_CONNECTION_FAIL"), textOf("SCRIPT_POPUP_STR_ALERT"));
    endGuestMode(echoedPlatform(reply));

    // The social id may belong to another game account, with which the game then starts anew.
    if (PlayerLogin::sharedData()->isMine(reply->data().asNumber(-1))) return;
    // The link is already made at this point; without a floor only the popup is left out.
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!floor) return;
    lowerSheet(*CommonAlertPopup::create()
                    ->setMessageKey("CONNECT_ACCOUNT_EXCEPTION", {0.5f, 0.55f})
                    ->setPositiveButton({floor, &GameScene::startAnew})
                    ->show(floor, Z::top - 1));
}

void KivoCallBackUser::callBackGetGuestSocialID(CommonMap reply) {
    const std::string id = reply->data().text(0);
    if (!VXRManagerAndroid::getInstance()->awaitsLogin()) return;  // he has logged in another way meanwhile
    // A good answer without an id is handled like a refusal, since a guest can't be told apart
    // without one.
    if (!reply->ok() || id.empty()) {
        engine::log("callBackGetGuestSocialID Err");
        if (MenuScene* title = KivoUtility::getMenuScene()) title->lumoLoginReady();  // he may choose again
        return;
    }
    // Stays until the guest links an account, when endGuestMode empties it.
    RWSocialUserData::SetSocialGuestID(id);
    account().setUserId(id);
    account().setNickname(translated("손님"));
    if (MenuScene* title = KivoUtility::getMenuScene()) title->ShowUI(eMENU_UI_GUEST_LOGIN);
}

// --- Names

void KivoCallBackUser::callBackCheckNickname(CommonMap reply) {
    // The nickname is the second argument of this request but the first in callBackChangeNickname,
    // hence the different places.
    news::tell(NicknameChecked{reply->asked().text(1), reply->code()});
}

void KivoCallBackUser::callBackChangeNickname(CommonMap reply) {
    // Told before the check, so the one who asked also hears of a refusal through the code. What
    // follows belongs to a successful change alone.
    news::tell(NicknameChanged{reply->asked().text(0), reply->code()});
    if (!reply->ok()) return;
    KivoSendDataItem::callGetInventoryItemList();
    // The ticket is taken off here at once, so the count on screen needn't wait for the list asked
    // for above.
    InventoryItemDataManager::getInstance()->use(InventoryItemDataManager::kTicket, kRenameTicket);
    news::tell(InventoryUsed{});
    if (GuildDataManager::getInstance()->IsJoinGuild()) KivoSendDataGuild::callMyGuildInfo({});  // it names its members
}

void KivoCallBackUser::callBackNewCharacMake(CommonMap reply) {
    GameScene* const floor = KivoUtility::getGameScenePtr();
    if (!reply->ok()) {
        // The popup that asked for the name has closed, and without one the player could do nothing.
        if (!floor) return;
        floor->downloadCompleteLoadResourceNewUser();
        news::tell(NicknameRefused{NicknameRefused::kByServer});
        return;
    }
    constexpr int kNamed = 2;  // step of the tutorial
    if (GameSceneUI* hud = KivoUtility::getGameSceneUI()) {
        hud->showLoadingUI();
        hud->setVisibleUIAll(true);
    }
    MobileKivoImplAndroid::getInstance()->AdbCheckStep(kNamed);
    TrackingSDK::getInstance()->setAdjustEvent("CreateAccount", account().getUserId());
    // The first init was answered with kNewPlayer and brought no shop. Now that the character
    // exists it is asked for again, and callBackGameInit can read a whole shop.
    KivoSendDataUser::callGameInit(RWSocialUserData::ownMember());
}
