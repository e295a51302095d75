// Invites a guest to sign in.
#pragma once

#include "ui/NotBuiltScreen.h"

class LoginAlertPopup : public NotBuiltScreen {
public:
    LoginAlertPopup() : NotBuiltScreen("LoginAlertPopup") {}
};
