/*
 * Reports an accepted invitation to the server and tells the player what his own invitations have
 * earned. accept() keeps the inviter and tries at once; if the shop is still loading,
 * floorOpened() tries again.
 */
#include "entry/LumoLink.h"

#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "network/KivoSendData.h"
#include "platform/VXRManagerAndroid.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/notices/CPannelLumox.h"

static bool isPlayer(int64_t member) { return member == VXRManagerAndroid::getInstance()->getMemberNo(); }

void LumoLink::accept(int64_t inviter) {
    if (isPlayer(inviter)) return;
    m_inviter = inviter;
    m_isReported = false;
    acceptCheck();
}

// Who follows a friend's link often starts the game by it.
void LumoLink::floorOpened() {
    check();
    if (!m_isReported) acceptCheck();
}

// An inviter of 0 means there is none, and players cannot accept their own invitation.
// m_isReported records that the report was sent, not that a reward came; setAcceptReward() notes
// that.
bool LumoLink::acceptCheck() {
    const GameSceneUI* hud = KivoUtility::getGameSceneUI();
    if (!hud || !hud->isLoadingDone() || m_inviter == 0 || isPlayer(m_inviter)) return false;
    KivoSendData::callLumoAcceptReward(m_inviter);
    m_isReported = true;
    return true;
}

void LumoLink::setAcceptReward(bool received) {
    m_isReceived = received;
    if (received && CPannelLumox::sInstance) CPannelLumox::sInstance->completeReward();
}

void LumoLink::inviteReward(int buttons, int friends) {
    // Counts of 0 or less leave the earlier ones in place.
    if (buttons <= 0 || friends <= 0) return;
    m_buttons = buttons;
    m_friends = friends;
    KivoSendData::callLumoInviteReward();
}

void LumoLink::check() const {
    constexpr unsigned kNotice = 81;
    if (m_buttons <= 0 || m_friends <= 0) return;
    PopupManager::getInstance()->pushPopupOneButton(
        kNotice, translated("%d명의 친구가 초대를 수락 하여\n%d단추를 획득 했어요!", m_friends, m_buttons));
}
