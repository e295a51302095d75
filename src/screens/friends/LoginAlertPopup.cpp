/*
 * Builds the sign-in popup and waits for the outcome as news. The Google button starts the sign-in
 * and leaves the popup open; it closes when AccountLinked arrives, or by its own close button.
 */
#include "screens/friends/LoginAlertPopup.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "platform/RWLumoMain.h"
#include "state/PlayerNews.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

LoginAlertPopup::LoginAlertPopup() {
    load("UI_Resources_Q/Xml/Login_Popup.xml");
    setPositionCenter();
    news::hear<AccountLinked>({this, [this] { BackToGamePlay(); }});
}

void LoginAlertPopup::createControl(UIResource* r) {
    // The ids are hashed so that a switch can take them; two labels with the same hash would not
    // compile.
    switch (hashStr(r->id)) {
        case hashStr("sp_title"):
            addText(createSprite("sp_title"), textOf("LOGIN_CONNECTION_TITLE"), part(0.5, 0.55),
                    {.size = 15, .color = {255, 243, 220, 255}});
            break;
        case hashStr("btn_google"):
            addButton(r, textOf("LOGIN_GOOGLE_TEXT"), {this, [] { RWLumoMain::getInstance()->googleLogIn(); }}, 14);
            break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

static TourStop stop{"sign in", [] { return openPopup(new LoginAlertPopup, {.tag = Tag::loginLink, .z = Z::alert}); }};
