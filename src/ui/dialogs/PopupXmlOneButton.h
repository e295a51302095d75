// The notices of the layout files, by kind, with one button.
#pragma once

#include <cstdint>
#include <string>

#include "ui/NotBuiltScreen.h"

class PopupXmlOneButton : public NotBuiltScreen {
public:
    PopupXmlOneButton(int kind, int64_t value, const std::string& text) : NotBuiltScreen("PopupXmlOneButton") {}
};
