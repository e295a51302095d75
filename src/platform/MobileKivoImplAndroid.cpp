/*
 * Turns the game's wishes into requests to the login server and calls to the Java host. Server
 * requests go through kivoCurl, each under its mode name, with a function that supplies the values
 * to send. The views and keyboards are static methods of the host's bridge class, and what they
 * return is dropped here. What the player types stays with the host, so opening a keyboard and
 * sending its text are separate calls.
 */
#include "platform/MobileKivoImplAndroid.h"

#include "platform/JNIGqtMgr.h"
#include "platform/VXRManagerAndroid.h"
#include "platform/kivoCurl.h"
#include "platform/kivoSaveData.h"
#include "state/friends/cFriendManager.h"

using engine::host::call;
using engine::host::flag;

namespace {

constexpr const char* kPlatformVersion = "1.0.0";

// What proves who asks: the signature with the last key that the server gave.
void ask(const char* mode, bool asMember = false) {
    // kivoCurl gets a function instead of finished values, so the keys are read when it calls that
    // function. asMember is captured by value because the function may outlive this call.
    kivoCurl::sharedQZCurl()->requestToSeverAsync(mode, [asMember] {
        const kivoSaveData* keys = kivoSaveData::sharedKivoSaveData();
        // The order counts, since the values carry no names: signature, device, game code, then
        // the member number if it is asked for.
        std::vector<std::string> data{keys->getSignatureEscape(), keys->getDeviceId(),
                                      VXRManagerAndroid::getGameCode()};
        if (asMember) data.push_back(std::to_string(VXRManagerAndroid::getInstance()->getMemberNo()));
        return data;
    });
}

}  // namespace

void MobileKivoImplAndroid::initialize() {
    // Set before the key is looked at, so the state is the service check even when no request
    // follows.
    VXRManagerAndroid::getInstance()->setGQTState(VXRManager::kServiceCheck);
    kivoSaveData* keys = kivoSaveData::sharedKivoSaveData();
    if (!keys->checkKey()) return;
    kivoCurl::sharedQZCurl()->requestToSeverAsync("cchkservice", [keys] {
        // This check sends no signature, only device, game code and platform version.
        return std::vector{keys->getDeviceId(), VXRManagerAndroid::getGameCode(), std::string(kPlatformVersion)};
    });
}

void MobileKivoImplAndroid::login() {
    // Comes before the request, whose function reads the signature from this same key store.
    kivoSaveData::sharedKivoSaveData()->noTempKey();
    ask("cchklogin");
}

void MobileKivoImplAndroid::getUserProfile() { ask("cprofile", true); }

void MobileKivoImplAndroid::getRelations() { ask("cfriends", true); }

void MobileKivoImplAndroid::showAgreeMent() { flag(kHostBridge, "showAgreeMent"); }
void MobileKivoImplAndroid::HideAgreeMent() { flag(kHostBridge, "HideAgreeMent"); }
void MobileKivoImplAndroid::OpenKeyBoardNickName() { flag(kHostBridge, "OpenKeyBoardNickName"); }
void MobileKivoImplAndroid::OpenKeyBoardFindFriend() { flag(kHostBridge, "OpenKeyBoardFindFriend"); }
void MobileKivoImplAndroid::OpenKeyBoardMyDiary() {
    flag(kHostBridge, "OpenKeyBoardMyDiary", {cFriendManager::getInstance()->getMyGreeting()});
}
void MobileKivoImplAndroid::OpenKeyBoardCoupon() { flag(kHostBridge, "OpenKeyBoardCoupon"); }
void MobileKivoImplAndroid::OpenKeyBoardGuestBook() { flag(kHostBridge, "OpenKeyBoardGuestBook"); }
void MobileKivoImplAndroid::OpenKeyBoardRecommender() { flag(kHostBridge, "OpenKeyBoardRecommender"); }
void MobileKivoImplAndroid::CloseKeyBoard() { flag(kHostBridge, "CloseKeyBoard"); }
void MobileKivoImplAndroid::lumoSetNickName() { flag(kHostBridge, "lumoSetNickName"); }
void MobileKivoImplAndroid::SetNicknameWithCheck() { flag(kHostBridge, "SetNicknameWithCheck"); }
void MobileKivoImplAndroid::SendSearchNickname() { flag(kHostBridge, "SendSearchNickname"); }
// The host's method has another name than this one, as with a few below; the string must match the
// Java side exactly.
void MobileKivoImplAndroid::SendCoupon() { flag(kHostBridge, "SendCouponNumJNI"); }
void MobileKivoImplAndroid::SendRecommender() { flag(kHostBridge, "SendRecommenderJNI"); }
void MobileKivoImplAndroid::SendGuestBookMessage() { flag(kHostBridge, "SendGuestBookMessage"); }
void MobileKivoImplAndroid::OpenPhotoAlbum() { flag(kHostBridge, "OpenPhotoAlbumJNI"); }
void MobileKivoImplAndroid::AdbCheckStep(int step) { call(kHostBridge, "AdbCheckStep", {step}); }
