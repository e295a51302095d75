// Offers a guest to sign in, so that his shop is his on any phone.
#pragma once

#include "ui/UIBasePopup.h"

class LoginAlertPopup : public UISwallowPopup {
public:
    LoginAlertPopup();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // the options are still open
};
