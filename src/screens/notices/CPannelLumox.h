// Invites the player's friends on the messenger, and rewards him for having accepted an invitation.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBasePopup.h"

class CPannelLumox : public UIBasePopup {
public:
    static CPannelLumox* sInstance;  // the open one, or null

    CPannelLumox();
    ~CPannelLumox() override;
    void completeReward();           // the player has it: there is nothing more to claim

private:
    cUIButtonAction* addButton(const char* text, float y, void (CPannelLumox::*tapped)());
    void onBtnInvite();
    void onBtnAccept();

    Ptr<Sprite> m_balloon;
    Ptr<cUIButtonAction> m_accept;
};
