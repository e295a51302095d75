// Tells which level something needs.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupLv8Delivery : public NotBuiltScreen {
public:
    PopupLv8Delivery(int, int, int) : NotBuiltScreen("PopupLv8Delivery") {}
};
