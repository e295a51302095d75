// What the player gets for the cash that he has used.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupConsumeBonus : public NotBuiltScreen {
public:
    static constexpr int kTag = 119;
    PopupConsumeBonus() : NotBuiltScreen("PopupConsumeBonus") {}
    void setButtonState() NOT_BUILT();
    void setLockState() NOT_BUILT();
};
