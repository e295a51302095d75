// What is offered to those who have never bought anything.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupFirstBuyEvent : public NotBuiltScreen {
public:
    PopupFirstBuyEvent() : NotBuiltScreen("PopupFirstBuyEvent") {}
};
