// Where a guest's account may be linked to.
#pragma once

#include "core/News.h"
#include "state/PlayerNews.h"
#include "ui/NotBuiltScreen.h"

class PopupSocialLink : public NotBuiltScreen {
public:
    PopupSocialLink() : NotBuiltScreen("PopupSocialLink") {
        news::hear<AccountSwapAnswered>({this, [this] { BackToGamePlay(); }});
    }
};
