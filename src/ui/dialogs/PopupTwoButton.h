// Questions made in code, by kind.
#pragma once

#include <string>

#include "ui/NotBuiltScreen.h"

class PopupTwoButton : public NotBuiltScreen {
public:
    explicit PopupTwoButton(int) : NotBuiltScreen("PopupTwoButton") {}
    // With the picture and price of a piece of furniture; kind -1 costs hearts.
    void initItemBuyWithID(int image, const std::string& price, int frames, int frameTime, int kind) NOT_BUILT();
};
