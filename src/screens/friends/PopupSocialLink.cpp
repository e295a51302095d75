/*
 * Offers two logins through RWLumoMain. Neither button closes the popup: it stays until btn_x is
 * tapped or AccountSwapAnswered arrives.
 */
#include "screens/friends/PopupSocialLink.h"

#include "core/News.h"
#include "platform/RWLumoMain.h"
#include "state/PlayerNews.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupSocialLink::PopupSocialLink() {
    load("UI_Resources_Q/Xml/popup_link.xml");
    setPositionCenter();
    news::hear<AccountSwapAnswered>({this, [this] { BackToGamePlay(); }});
}

void PopupSocialLink::createControl(UIResource* r) {
    // The labels are hashes worked out at compile time, so two labels with the same hash would
    // fail to build instead of being mixed up.
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        case hashStr("btn_fb"): makeButton(r, {this, [] { RWLumoMain::getInstance()->lumoLogIn(); }}, this); break;
        case hashStr("btn_google"):
            makeButton(r, {this, [] { RWLumoMain::getInstance()->googleLogIn(); }}, this);
            break;
        case hashStr("sub_pop"):
            addText(createSprite("sub_pop"),
                    "do you want to link social platform?\nif you want to link\nchoose the platform!", part(0.5, 0.7),
                    {.size = 14});
            break;
        // Elements without a case of their own are plain pictures.
        default: createSprite(r->id.c_str());
    }
}

static TourStop stop{"link an account", [] { return openPopup(new PopupSocialLink); }};
