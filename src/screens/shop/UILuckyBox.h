// The lucky boxes.
#pragma once

#include "ui/NotBuiltScreen.h"

class UILuckyBox : public NotBuiltScreen {
public:
    UILuckyBox() : NotBuiltScreen("UILuckyBox") {}
    void updateRealTicketCount() NOT_BUILT();
    void setKeepScrollPos() NOT_BUILT();           // the list stays where it is when it is filled again
};
