/*
 * Stores the guest id that the server hands out and opens the guest login on the title screen; a
 * failed or empty answer changes nothing.
 */
#include "network/KivoCallBackUser.h"

#include "core/KivoUtility.h"
#include "platform/RWSocialUserData.h"
#include "scene/MenuScene.h"

void KivoCallBackUser::callBackGetGuestSocialID(CommonMap reply) {
    const std::string id = reply->row("data").text(0);
    if (!reply->ok() || id.empty()) return;
    RWSocialUserData::SetSocialGuestID(id);
    if (MenuScene* title = KivoUtility::getMenuScene()) title->ShowUI(eMENU_UI_GUEST_LOGIN);
}
