// Questions made in code, by kind.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupTwoButton : public NotBuiltScreen {
public:
    explicit PopupTwoButton(int) : NotBuiltScreen("PopupTwoButton") {}
};
