// Tells what opens only later, and when.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupLockNotice : public NotBuiltScreen {
public:
    PopupLockNotice(int, int) : NotBuiltScreen("PopupLockNotice") {}
};
