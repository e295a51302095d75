/*
 * Takes the host object and passes invitations and friend events on to the classes that handle
 * them.
 */
#include "platform/JNIGqtMgr.h"

#include "engine/Log.h"
#include "entry/LumoLink.h"
#include "network/KivoSendData.h"
#include "platform/VXRManagerAndroid.h"
#include "state/friends/cFriendManager.h"

void JNIGqtMgr::init(engine::host::Object host) {
    // Logged before the move, which may leave host empty.
    engine::log(host ? "JNIGqtMgr::init() - jobject ok" : "JNIGqtMgr::init() - jobject false");
    m_host = std::move(host);
}

void JNIGqtMgr::lumoAccept(int64_t member) { LumoLink::getInstance()->accept(member); }

void JNIGqtMgr::friendInit(int mode) {
    cFriendManager* friends = cFriendManager::getInstance();
    if (mode == kForgetFriends) return friends->Init();
    if (mode != kFriendsReady) return;
    VXRManagerAndroid* platform = VXRManagerAndroid::getInstance();
    friends->AuthFriendInfo(platform->getMemberNo());
    // During login, right after the profile, the friends only advance the step; at any other time
    // the server is asked about them.
    if (platform->getLoginStep() == VXRManager::kProfileReceived)
        platform->setLoginStep(VXRManager::kFriendsReceived);
    else
        KivoSendData::callAppPlayFriendsInfo(platform->getMemberNo(), friends->GetMemberNoList());
}
