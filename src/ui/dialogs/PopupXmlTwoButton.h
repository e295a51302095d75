// The questions of the layout files, by kind.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupXmlTwoButton : public NotBuiltScreen {
public:
    explicit PopupXmlTwoButton(int) : NotBuiltScreen("PopupXmlTwoButton") {}
};
