// Gives the tester any item.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupDebugItemGet : public NotBuiltScreen {
public:
    PopupDebugItemGet() : NotBuiltScreen("PopupDebugItemGet") {}
};
