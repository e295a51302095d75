// Invites a guest to sign in.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class LoginAlertPopup : public NotBuiltScreen {
public:
    LoginAlertPopup() : NotBuiltScreen("LoginAlertPopup") {
        news::hear<AccountLinked>({this, [this] { BackToGamePlay(); }});
    }
};
