// Looks into a mercenary.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupDebugMercInfo : public NotBuiltScreen {
public:
    PopupDebugMercInfo() : NotBuiltScreen("PopupDebugMercInfo") {}
};
