// Who has served the most orders.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupFournitureRanking : public NotBuiltScreen {
public:
    PopupFournitureRanking() : NotBuiltScreen("PopupFournitureRanking") {}
};
