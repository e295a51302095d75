/*
 * Turns the login platform's callbacks into steps of the game's login: confirmed, then profile
 * received, then friends received. The same callbacks also come outside that sequence; the login
 * step tells the cases apart, and they then count as changes to an existing account.
 * beforeLogout() leaves a flag that the next onClose() uses while online.
 */
#include "platform/MobileKivoCallBack.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "map/GameScene.h"
#include "network/KivoSendData.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "screens/hud/GameSceneUI.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"

namespace {

VXRManagerAndroid& platform() { return *VXRManagerAndroid::getInstance(); }

void report(const char* what) { engine::log(std::string("+++++ ") + what); }

}  // namespace

void MobileKivoCallBack::initializeRes(int status) {
    report(MakeStr("initializeRes [STATUS:%d]", status));
    // A failure shows one of two popups and goes no further: a network error if the platform's
    // view was closed, otherwise an authentication error.
    if (status != 0)
        return platform().showTitle(platform().getGQTState() == VXRManager::kViewClosed ? eMENU_POPUP_NETWORK_ERROR
                                                                                        : eMENU_POPUP_AUTH_ERROR);
    switch (platform().getLaunchingState()) {
        case VXRManager::kMessengerLogin:
            // This case returns by itself, so it updates the controls before the login begins; the
            // others share the update after the switch.
            platform().updateControlStatus();
            return RWLumoMain::getInstance()->lumoLogIn();
        case VXRManager::kServiceOpen: break;
        case VXRManager::kVersionTooOld: platform().showTitle(eMENU_POPUP_NEW_CLIENT_VERSION); break;
        case VXRManager::kNewVersion: platform().showTitle(eMENU_POPUP_NEW_CLIENT_VERSION_EXIST); break;
        case VXRManager::kInspection:
        case VXRManager::kInspection2:
        case VXRManager::kInspection3: platform().showTitle(eMENU_POPUP_SERVER_INSPECTION); break;
        default: platform().showTitle(eMENU_POPUP_AUTH_ERROR); break;
    }
    platform().updateControlStatus();
}

void MobileKivoCallBack::onLogin() {
    report("onLogin");
    const int step = platform().getLoginStep();
    // A login under way is not begun again: the steps from kLoginConfirmed up to, but not
    // including, kLoginComplete are left alone.
    if (step >= VXRManager::kLoginConfirmed && step < VXRManager::kLoginComplete) return;
    platform().setGQTState(VXRManager::kAtTitle);
    // With this state, a later initializeRes(0) goes on to the messenger login.
    platform().setLaunchingState(VXRManager::kMessengerLogin);
    platform().setLoginStep(VXRManager::kLoginConfirmed);
}

void MobileKivoCallBack::getUserProfileRes(const std::string& nickname) {
    report("getUserProfileRes");
    // Only a profile that directly follows the confirmed login moves it forward. Any other is an
    // update.
    if (platform().getLoginStep() == VXRManager::kLoginConfirmed) {
        platform().setLoginStep(VXRManager::kProfileReceived);
    } else {
        if (nickname != RWSocialUserData::sharedRWSocialUserData()->getNickname()) onChangedNickname(nickname);
        // The callback brings no word about the photo, so it is treated as changed every time.
        onChangedPhoto();
    }
    platform().setNickName(nickname);
}

void MobileKivoCallBack::getRelationsRes(const std::vector<PlatformFriend>& friends) {
    cFriendManager* known = cFriendManager::getInstance();
    // Init comes before the additions, and AuthFriendInfo after them, when the new list is
    // complete.
    known->Init();
    for (const PlatformFriend& one : friends) known->AddFriendTemp(one.nickname, std::to_string(one.member), one.photo);
    known->AuthFriendInfo(platform().getMemberNo());
    if (platform().getLoginStep() == VXRManager::kProfileReceived)
        platform().setLoginStep(VXRManager::kFriendsReceived);
    else
        KivoSendDataSocial::callFriends(known->GetMemberNoList());
}

void MobileKivoCallBack::onLoginFailed() {
    report("onLoginFailed");
    if (MenuScene* title = KivoUtility::getMenuScene()) title->ShowUI(eMENU_POPUP_LOGIN_FAILED);
    platform().updateControlStatus();
}

void MobileKivoCallBack::beforeLogout() {
    report("beforeLogout");
    // Noted only while online; onClose then leads back to the menu instead of fetching the friends
    // again.
    if (platform().isOnline()) m_logsOut = true;
}

void MobileKivoCallBack::onChangedNickname(const std::string& nickname) {
    report("onChangedNickname");
    platform().setNickName(nickname);
    // The new name goes to the server only while a game scene exists.
    if (KivoUtility::getGameScenePtr()) KivoSendData::callChangeNickName(nickname);
}

void MobileKivoCallBack::onChangedPhoto() {
    report("onChangedPhoto");
    // The stored photos go before the news does, so whoever reacts to it does not find the old
    // files.
    KivoUtility::removeDirectoryContents(engine::files::writablePath() + "resource/userPhoto");
    news::tell(PhotoChanged{});
}

void MobileKivoCallBack::onClose() {
    report("onClose");
    // Set before anything else, because initializeRes chooses its error popup by this state.
    platform().setGQTState(VXRManager::kViewClosed);
    if (platform().isOnline()) {
        // Null outside the shop, even when online; the steps below then have no floor to act on.
        GameScene* floor = KivoUtility::isInShop() ? KivoUtility::getGameScenePtr() : nullptr;
        if (m_logsOut) {
            // Cleared even without a floor, so that one logout does not affect a later close.
            m_logsOut = false;
            if (floor) floor->BackToMenuScene();
            return;
        }
        if (floor) {
            cFriendManager::getInstance()->Init();
            RWLumoMain::getInstance()->lumoGetFrienList();
        }
    } else if (platform().awaitsLogin()) {
        MenuScene* title = platform().getMenuScene();
        title->showUiforGQT(eMENU_UI_LOGIN, 0);
        title->ShowUI(eMENU_UI_LOGIN);
    }
    platform().updateControlStatus();
}
