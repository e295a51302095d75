// Requests about accounts and names.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "scene/MenuScene.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"

using Answers = KivoCallBackUser;

void KivoSendDataUser::callGetGuestSocialID() {
    Request r("getnewsid", Procedure::user, {VXRManagerAndroid::getInstance()->getIMEI()});
    // The refusal handler needs a menu scene to act on. Without one the request still goes out,
    // but a refusal has no handler from here.
    if (MenuScene* title = KivoUtility::getMenuScene())
        r.refused({title, [title] {
                       // A refusal can come late, when the player is already logged in. The login
                       // step is then not opened again over a running session.
                       if (!title->isLoggedIn()) title->lumoLoginReady();
                   }});
    r.send(&Answers::callBackGetGuestSocialID);
}

void KivoSendDataUser::callCheckFirebaseToken(const std::string& token, int platform) {
    // Only the token is in the data list. The platform is a kept value, which the answer can read
    // to know which kind of sign-in was confirmed.
    Request("check_firebase_token", Procedure::user, {token}, platform).send(&Answers::callBackCheckFirebaseToken);
}

void KivoSendDataUser::callFirebaseLinkForGuest(const std::string& token, int mode) {
    // The user id is put into the data here, behind the token; `mode` is a kept value for the
    // answer.
    Request("firebase_link_check", Procedure::user, {token, userId()}, mode)
        .send(&Answers::callBackFirebaseLinkForGuest);
}

void KivoSendDataUser::callSwapFirebaseUIDForGuest(const std::string& account) {
    PlayerRequest("swap_firebase_id", Procedure::user, {account}).send(&Answers::callBackSwapFirebaseUIDForGuest);
}

void KivoSendDataUser::callSocialIdLink(const std::string& socialId, int platform) {
    PlayerRequest("socialidlink", Procedure::user, {socialId}, platform).send(&Answers::callBackSocialidlink);
}

void KivoSendDataUser::callCheckNickname(const std::string& nickname, bool change) {
    // The data holds just the name. `change` and the name are also kept, at index 0 and 1, so that
    // the answer can go on with the same name and tell a change from a plain check.
    Request("chknickname", Procedure::user, {nickname}, {change, nickname}).send(&Answers::callBackCheckNickname);
}

void KivoSendDataUser::callChangeNickname(const std::string& nickname) {
    PlayerRequest("change_nickname", Procedure::user, {nickname}, {nickname}).send(&Answers::callBackChangeNickname);
}

void KivoSendDataUser::callNewCharacMake(int character, const std::vector<std::pair<int, int>>& clothes) {
    constexpr int kPlatform = 2;
    std::vector<Request::Item> parts;
    // Each pair becomes a small list of its own: the clothes (1, 20) and (2, 35) give [[1, 20],
    // [2, 35]].
    for (const auto& [part, type] : clothes) parts.push_back({part, type});
    // The order of these values is their meaning. `parts` goes in as one nested value, so the
    // platform stays fifth and the inviting player's id sixth, however many clothes there are,
    // even with none.
    Request("addaccount", Procedure::user,
            {RWSocialUserData::sharedRWSocialUserData()->getUserId(), VXRManagerAndroid::getInstance()->getNickName(),
             character, parts, kPlatform, cFriendManager::getInstance()->GetInviteSocialID()})
        .send(&Answers::callBackNewCharacMake);
}
