// Requests about accounts and names.
#include "core/KivoUtility.h"
#include "network/KivoCallBackUser.h"
#include "network/KivoSendDataUser.h"
#include "platform/RWSocialUserData.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "state/friends/cFriendManager.h"

void KivoSendDataUser::callGetGuestSocialID() {
    Request r("getnewsid", Procedure::user);
    r.data = {VXRManagerAndroid::getInstance()->getIMEI()};
    if (MenuScene* title = KivoUtility::getMenuScene()) r.refused({title, &MenuScene::lumoLoginReady});
    r.send(&KivoCallBackUser::callBackGetGuestSocialID);
}

void KivoSendDataUser::callCheckFirebaseToken(const std::string& token, int platform) {
    Request r("check_firebase_token", Procedure::user);
    r.data = {token};
    r.more.emplace("rdata2", platform);
    r.send(&KivoCallBackUser::callBackCheckFirebaseToken);
}

void KivoSendDataUser::callFirebaseLinkForGuest(const std::string& token, int mode) {
    Request r("firebase_link_check", Procedure::user);
    r.data = {token, userId()};
    r.more.emplace("rdata2", mode);
    r.send(&KivoCallBackUser::callBackFirebaseLinkForGuest);
}

void KivoSendDataUser::callSwapFirebaseUIDForGuest(const std::string& account) {
    Request r("swap_firebase_id", Procedure::user);
    r.data = {userId(), account};
    r.send(&KivoCallBackUser::callBackSwapFirebaseUIDForGuest);
}

void KivoSendDataUser::callSocialIdLink(const std::string& socialId, int platform) {
    Request r("socialidlink", Procedure::user);
    r.data = {userId(), socialId};
    r.more.emplace("rdata2", platform);
    r.send(&KivoCallBackUser::callBackSocialidlink);
}

void KivoSendDataUser::callCheckNickname(const std::string& nickname, bool change) {
    Request r("chknickname", Procedure::user);
    r.data = {nickname};
    r.echo = {change, nickname};
    r.send(&KivoCallBackUser::callBackCheckNickname);
}

void KivoSendDataUser::callChangeNickname(const std::string& nickname) {
    Request r("change_nickname", Procedure::user);
    r.data = {userId(), nickname};
    r.echo = {nickname};
    r.send(&KivoCallBackUser::callBackChangeNickname);
}

void KivoSendDataUser::callNewCharacMake(int character, const std::vector<std::pair<int, int>>& clothes) {
    constexpr int kPlatform = 2;
    std::vector<Request::Item> parts;
    for (const auto& [part, type] : clothes) parts.push_back({part, type});
    Request r("addaccount", Procedure::user);
    r.data = {RWSocialUserData::sharedRWSocialUserData()->getUserId(), VXRManagerAndroid::getInstance()->getNickName(),
              character, parts, kPlatform, cFriendManager::getInstance()->GetInviteSocialID()};
    r.send(&KivoCallBackUser::callBackNewCharacMake);
}
