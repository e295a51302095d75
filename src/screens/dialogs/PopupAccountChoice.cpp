/*
 * Asks which of two accounts to go on with: the one described by the constructor's values, or the
 * one being played. The panel shows the first one's nickname and level above a button for each.
 * Taking the other clears the user data and starts the game anew, keeping this one tells the
 * server, and the close button signs out.
 */
#include "screens/dialogs/PopupAccountChoice.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "map/GameScene.h"
#include "platform/RWLumoMain.h"
#include "state/RWSocialUserData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupAccountChoice::PopupAccountChoice(const std::string& signIn, const std::string& nickname, int level)
    : m_signIn(signIn), m_nickname(nickname), m_level(level) {
    load("UI_Resources_Q/Xml/popup2.xml");
    setPositionCenter();
}

void PopupAccountChoice::createControl(UIResource* r) {
    if (r->id == "btn_x") makeButton(r, {this, &PopupAccountChoice::signOut}, this);
    if (r->id != "sub_pop") return;
    Sprite* const panel = createSprite("sub_pop");
    if (!panel) return;

    std::string message;
    // Joins five texts, numbered 01 to 05, one to a line.
    for (int line = 1; line <= 5; ++line) message += textOf(MakeStr("SCRIPT_TEXT_SOCIAL_LINK_%02d", line)) + "\n";
    message += MakeStr("\nnickname : %s / level : %d", m_nickname, m_level);
    addText(panel, message, part(0.5, 0.6));

    addPictureButton(panel, "UI_Resources_Q/Image_Common/btn_orange_3", m_nickname, part(0.32, 0.22),
                     {this, &PopupAccountChoice::takeOther});
    addPictureButton(panel, "UI_Resources_Q/Image_Common/btn_yellow_3",
                     RWSocialUserData::sharedRWSocialUserData()->getNickname(), part(0.68, 0.22),
                     {this, &PopupAccountChoice::keepThis});
}

void PopupAccountChoice::takeOther() {
    // Cleared before the restart, so that the new start does not meet the old account's data.
    // Unlike the other two answers, this one does not close the popup itself.
    RWSocialUserData::sharedRWSocialUserData()->clearUserData();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->startAnew();
}

void PopupAccountChoice::keepThis() {
    // The popup closes at once, without waiting for an answer.
    KivoSendDataUser::callSwapFirebaseUIDForGuest(m_signIn);
    BackToGamePlay();
}

// Closing is an answer too: it gives up the sign-in instead of leaving the choice open.
void PopupAccountChoice::signOut() {
    RWLumoMain::getInstance()->firebaseLogout();
    BackToGamePlay();
}

static TourStop stop{"account choice", [] { return openPopup(new PopupAccountChoice("", "Mina", 12)); }};
