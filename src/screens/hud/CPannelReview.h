// Asks for a review of the game.
#pragma once

#include "ui/NotBuiltScreen.h"

class CPannelReview : public NotBuiltScreen {
public:
    CPannelReview() : NotBuiltScreen("CPannelReview") {}
};
