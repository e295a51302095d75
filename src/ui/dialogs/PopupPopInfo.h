// What popularity, or decoration, is good for.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupPopInfo : public NotBuiltScreen {
public:
    explicit PopupPopInfo(bool decoration) : NotBuiltScreen("PopupPopInfo") {}
};
