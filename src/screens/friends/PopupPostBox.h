// The post box.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupPostBox : public NotBuiltScreen {
public:
    PopupPostBox() : NotBuiltScreen("PopupPostBox") {}
};
