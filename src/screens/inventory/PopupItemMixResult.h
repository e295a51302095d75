// What has come of mixing items.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupItemMixResult : public NotBuiltScreen {
public:
    PopupItemMixResult(int mix, int count) : NotBuiltScreen("PopupItemMixResult") {}
};
