// The banner at the top that tells of orders and achievements.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupMainNotice : public NotBuiltScreen {
public:
    PopupMainNotice() : NotBuiltScreen("PopupMainNotice") {}
    void setType(int kind) NOT_BUILT();
    void setHiding(bool on) NOT_BUILT();  // it slides out already
};
