// What the host's login manager tells the game: the messenger, the store account and the guest login.
#include <jni.h>

#include "commands/friends/KivoSendDataSocial.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "engine/JavaHost.h"
#include "engine/Value.h"
#include "map/GameScene.h"
#include "platform/RWLumoMain.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "screens/dialogs/PopupAdExit.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Tags.h"

using engine::host::fromJava;

// Java finds these functions by their exported names, so package, class and method must match,
// with "_1" for an underscore in the Java name. __VA_OPT__ adds the comma only when an entry point
// has further parameters.
#define ENTRY_POINT(name, ...)                                        \
    extern "C" JNIEXPORT void Java_com_kivokivo_zunaEN_LumoJniMgr_##name( \
        [[maybe_unused]] JNIEnv* java, jclass __VA_OPT__(, ) __VA_ARGS__)

namespace {

VXRManagerAndroid& platform() { return *VXRManagerAndroid::getInstance(); }
RWSocialUserData& account() { return *RWSocialUserData::sharedRWSocialUserData(); }
cFriendManager& friends() { return *cFriendManager::getInstance(); }

// Does nothing while the story popup is open. Otherwise the popup goes onto the menu scene or,
// without one, onto the shop floor; the check for Tag::quit keeps a second request from stacking
// another on top.
void showExitPopup() {
    if (KivoUtility::isPopupFromTagInGameScene(Tag::story)) return;
    Node* scene = KivoUtility::getMenuScene();
    if (!scene) scene = KivoUtility::floorNode();
    if (scene && !scene->child(Tag::quit)) scene->add(make<PopupAdExit>(), Z::popup, Tag::quit);
}

}  // namespace

ENTRY_POINT(JNI_1LumoLogInSuccess) {}
ENTRY_POINT(JNI_1LumoAccessTokenComplete, jstring access, jstring refresh) {
    RWLumoMain::getInstance()->setTokens(fromJava(java, access), fromJava(java, refresh));
}
ENTRY_POINT(JNI_1LumoGuestLoginComplete) {
    // An answer that comes when no login is awaited is dropped, so it cannot change the step of a
    // login already finished.
    if (platform().awaitsLogin()) platform().setLoginStep(VXRManager::kGuestLogin);
}

// The messenger's user. The host answers with the mode that it was asked with.
ENTRY_POINT(JNI_1LumoGetLocalUserComplete, jstring, jstring user, jstring image, jstring, jstring, jint mode) {
    enum { kRefresh = 1, kRefreshLocal = 2 };
    const bool isPlaying = KivoUtility::isInShop();
    // Answers to the two refresh modes end here, before anything in the account or the login step
    // is changed.
    if (mode == kRefresh || mode == kRefreshLocal) return;
    if (!isPlaying && !platform().awaitsLogin()) return;  // somebody has logged in another way meanwhile
    const std::string id = fromJava(java, user), photo = fromJava(java, image);
    // An id of "0" means that there is no user. Only a login from outside the shop is marked as
    // failed; a running game carries on as before.
    if (id == "0") {
        if (!isPlaying) platform().setLoginStep(VXRManager::kLoginFailed);
        return;
    }
    // In a running shop the id is only kept aside as a temporary one, which the search for the
    // last play uses once the friends are in. Outside the shop the account takes it over at once.
    isPlaying ? account().setTempSocialID(id) : account().comeBack(id);
    account().setPhoto(photo);
    friends().addPhotoList(account().getUserId(), photo);
    // JNI_1LumoGetFrienListComplete checks for this very step before it completes the login, so it
    // must be set before the friends' list ends.
    platform().setLoginStep(VXRManager::kFetchMessengerFriends);
    platform().SetSmartUserID();
}

// --- His friends there, one by one

enum { kDoesNotPlay = 1, kPlays = 2 };

// The kind is passed on twice, and the flag counts as set only for the exact text "true".
static void addFriend(JNIEnv* java, int kind, jstring member, jstring nickname, jstring image, jstring flag) {
    friends().AddFriendLUMO(fromJava(java, nickname), fromJava(java, member), kind, kind, fromJava(java, image),
                            fromJava(java, flag) == "true", true);
}

ENTRY_POINT(JNI_1LumoAddGameFriendList, jstring member, jstring nickname, jstring image, jstring flag) {
    addFriend(java, kPlays, member, nickname, image, flag);
}
ENTRY_POINT(JNI_1LumoAddGeneralFriendList, jstring member, jstring nickname, jstring image, jstring flag) {
    addFriend(java, kDoesNotPlay, member, nickname, image, flag);
}
ENTRY_POINT(JNI_1LumoGetFrienListComplete) {
    // In the shop the collected friends go to the server. Otherwise this completes the login, but
    // only if one is still awaited and has reached the friends' step, so a late list has no
    // effect.
    if (KivoUtility::isInShop()) {
        KivoSendDataSocial::callFriends(friends().GetMemberNoList());
        KivoSendDataSocial::callSearchLastPlay(account().getTempSocialID());
    } else if (platform().awaitsLogin() && platform().getLoginStep() == VXRManager::kFetchMessengerFriends) {
        friends().AuthFriendInfo(platform().getMemberNo());
        platform().setLoginStep(VXRManager::kLoginComplete);
    }
}

// A message has been sent, or not.
ENTRY_POINT(JNI_1LumosendMessageComplete, jstring result, jint type, jstring) {
    enum { kInvitation = 1, kItemRequest = 2 };
    RWLumoMain& messenger = *RWLumoMain::getInstance();
    // takeReport() comes first, and without it the result is not even read. A result of 0, as a
    // number, counts as not sent.
    if (messenger.takeReport() && engine::toInt(fromJava(java, result)) != 0) {
        // Two enums meet here: `type` is compared with the local one, the message kind with that
        // of RWLumoMain. Its kInvitation is reported as 1 and kinds above it as 2; lower kinds are
        // not reported.
        if (type == kItemRequest && messenger.getMessageKind() >= RWLumoMain::kInvitation)
            KivoSendDataSocial::callSetCollectItem(messenger.getMessageKind() == RWLumoMain::kInvitation ? 1 : 2,
                                                   messenger.getMessageItem());
        if (type == kInvitation) KivoSendDataSocial::callSetInviteFriend(account().getSendFriendID());
    }
    // Cleared whether or not the message went out, and only after the invitation above has read
    // it, so the next message starts without a friend.
    account().setSendFriendID({});
}

// --- The end

ENTRY_POINT(JNI_1LumoLogoutComplete) {
    // The user data is cleared first, because processKill() is the last step of a logout.
    account().clearUserData();
    platform().processKill();
}
ENTRY_POINT(JNI_1LumoUnregisterComplete) {
    account().clearUserData();
    KivoSendDataSocial::callGameUnregisted();
}

// These two may come from any thread.
ENTRY_POINT(JNI_1showAgreement) {
    // The title scene is looked up when the queued function runs, not when the host calls, as it
    // may be gone by then.
    KivoUtility::addThread([] {
        if (MenuScene* title = platform().getMenuScene()) title->askToAgree();
    });
}
ENTRY_POINT(JNI_1createExitPopup) { KivoUtility::addThread(showExitPopup); }
