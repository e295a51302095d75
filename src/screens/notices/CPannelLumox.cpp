/*
 * Shows a balloon with buttons for inviting friends and accepting an invitation, and hands both
 * taps to the host as a numbered action. LumoLink knows whether the acceptance has been received;
 * if so, completeReward() dims the accept button and changes its label. The open panel can be
 * reached through sInstance.
 */
#include "screens/notices/CPannelLumox.h"

#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "entry/LumoLink.h"
#include "platform/VXRManagerAndroid.h"
#include "ui/BackKey.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

enum LinkAction { kInviteFriends = 1, kAcceptInvitation = 2 };  // of the host
constexpr int kResting = 127;                                   // opacity of a button that does nothing

}  // namespace

CPannelLumox* CPannelLumox::sInstance = nullptr;

CPannelLumox::CPannelLumox() {
    sInstance = this;
    addPicture(this, "Image_UI/phone/opacity50", part(0.5, 0.5));
    m_balloon = addPicture(this, "Image_UI_main/phone/popup_talk", part(0.5, 0.5));
    if (!m_balloon) return;
    wayOut(addPictureButton(m_balloon, "Image_UI/phone/btn_x", "", points(406, 190),
                            {this, [this] { BackToGamePlay(); }}));
    addButton("SCRIPT_STR_INVITE_FRIEND", 163, &CPannelLumox::onBtnInvite);
    m_accept = addButton("SCRIPT_LUMOX_STR01", 107, &CPannelLumox::onBtnAccept);
    // Without a handler the button is not polled either, so it is only a picture at about half
    // opacity, 127 of 255.
    if (auto* resting = addButton("SCRIPT_STR_INVITE_FRIEND", 43, nullptr)) resting->setOpacity(kResting);
    // Has to come after m_accept is set, because completeReward() does nothing while it is null.
    if (LumoLink::getInstance()->isAcceptReceived()) completeReward();
}

CPannelLumox::~CPannelLumox() {
    // When a second panel was opened before this one went, sInstance already names the newer one
    // and must stay.
    if (sInstance == this) sInstance = nullptr;
}

cUIButtonAction* CPannelLumox::addButton(const char* text, float y, void (CPannelLumox::*tapped)()) {
    auto* button = cUIButtonAction::createButton("Image_UI/phone/btn_pink", textOf(text), 13);
    if (!button) return nullptr;
    button->setPosition(351, y);
    if (tapped) button->setTapHandler({this, tapped});
    m_balloon->add(button);
    if (tapped) poll(button);
    return button;
}

void CPannelLumox::onBtnInvite() { VXRManagerAndroid::getInstance()->lumoLink(kInviteFriends); }

void CPannelLumox::onBtnAccept() {
    auto* link = LumoLink::getInstance();
    // A dimmed button keeps its handler, so this test is what makes its tap do nothing.
    // acceptCheck() is called only while no acceptance has been received.
    if (!link->isAcceptReceived() && !link->acceptCheck())
        VXRManagerAndroid::getInstance()->lumoLink(kAcceptInvitation);
}

void CPannelLumox::completeReward() {
    if (!m_accept) return;
    m_accept->setOpacity(kResting);
    m_accept->setLabelString(textOf("STR_POPUP_TEXT_REWARD3"));
}

static TourStop stop{"invitations", [] { return openPopup(new CPannelLumox); }};
