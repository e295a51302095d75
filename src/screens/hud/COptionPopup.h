// The options.
#pragma once

#include "ui/NotBuiltScreen.h"

// Hands its own name to NotBuiltScreen and adds nothing else.
class COptionPopup : public NotBuiltScreen {
public:
    COptionPopup() : NotBuiltScreen("COptionPopup") {}
};
