/*
 * Keeps how far a login has come and turns a step into its next action: a state for the title to
 * show, or a question to RWLumoMain. Steps set before `init` are logged and then dropped. What the
 * player types on the host's keyboard, and the refusal of a name or a recommender, go out as news,
 * without a pointer to the popup concerned.
 */
#include "platform/VXRManager.h"

#include "core/Format.h"
#include "core/News.h"
#include "engine/Log.h"
#include "platform/MobileKivoCallBack.h"
#include "platform/MobileKivoImplAndroid.h"
#include "platform/RWLumoMain.h"
#include "platform/TitleState.h"
#include "platform/kivoSaveData.h"
#include "state/PlayerNews.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"

void VXRManager::init(MenuScene* title) {
    m_title = title;
    m_isInit = true;
    m_state = kServiceCheck;
    m_launching = kMessengerLogin;
}

void VXRManager::setLoginStep(LoginStep step) {
    engine::log(MakeStr("setLoginSteps :%d", step));
    if (!m_isInit) return;
    m_step = step;
    switch (step) {
        case kLoginComplete: showTitle(eMENU_UI_SERVER_CHECK); break;
        case kLoginFailed:
            // The device's guest stays: his shop has no other way in.
            RWSocialUserData::sharedRWSocialUserData()->clearLogin();
            showTitle(eMENU_LUMO_LOGIN_READY);
            break;
        case kGuestLogin: showTitle(eMENU_UI_GUEST_LOGIN); break;
        case kFetchMessengerUser: RWLumoMain::getInstance()->lumoGetLocalUser(RWLumoMain::kToLogIn); break;
        case kFetchMessengerFriends: RWLumoMain::getInstance()->lumoGetFrienList(); break;
        // The other steps, such as kProfileReceived, are just stored for getLoginStep.
        default: break;
    }
}

void VXRManager::updateControlStatus() {
    // The state alone does not change m_isOnline: after setGQTState this has to run before
    // isOnline tells the truth. kServiceCheck and kViewClosed count as offline.
    if (m_isInit) m_isOnline = m_state == kAtTitle || m_state == kInView || m_state == kInGame;
}

void VXRManager::afterJoinPrc() {
    // The key file on the device decides whether joining has worked, not a word of the host.
    // checkKey also loads the key that getSignature needs.
    if (kivoSaveData::sharedKivoSaveData()->checkKey())
        MobileKivoImplAndroid::getInstance()->initialize();
    else
        MobileKivoCallBack::getInstance()->onClose();
}

int64_t VXRManager::getMemberNo() const { return m_member != 0 ? m_member : RWSocialUserData::ownMember(); }

std::string VXRManager::getUserPhotoFilePath(int64_t member) const {
    if (!m_isInit) return {};
    const int64_t own = RWSocialUserData::ownMember();
    return member == own ? m_photo : cFriendManager::getInstance()->GetPicturePath(member);
}

void VXRManager::setMyDiaryMent(const std::string& greeting) {
    news::tell(GreetingTyped{greeting});
    MobileKivoImplAndroid::getInstance()->CloseKeyBoard();
    // Without this, the next text from the keyboard would still be meant for the greeting.
    m_editStep = kEditNothing;
}

void VXRManager::AlertNickName(int code) { news::tell(NicknameRefused{code}); }

void VXRManager::AlertRecommender(bool show) { news::tell(RecommenderRefused{show}); }
