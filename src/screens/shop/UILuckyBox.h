// The lucky boxes.
#pragma once

#include "core/News.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/NotBuiltScreen.h"

class UILuckyBox : public NotBuiltScreen {
public:
    UILuckyBox() : NotBuiltScreen("UILuckyBox") {
        news::hear<RealTicketsChanged>({this, &UILuckyBox::updateRealTicketCount});
    }
    void updateRealTicketCount() NOT_BUILT();
    void setKeepScrollPos() NOT_BUILT();           // the list stays where it is when it is filled again
};
