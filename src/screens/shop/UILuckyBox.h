// The lucky boxes.
#pragma once

#include "ui/NotBuiltScreen.h"

class UILuckyBox : public NotBuiltScreen {
public:
    UILuckyBox() : NotBuiltScreen("UILuckyBox") {}
    void updateRealTicketCount() NOT_BUILT();
};
