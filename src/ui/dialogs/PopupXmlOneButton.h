// The notices of the layout files, by kind, with one button.
#pragma once

#include <cstdint>
#include <string>

#include "ui/NotBuiltScreen.h"

class PopupXmlOneButton : public NotBuiltScreen {
public:
    explicit PopupXmlOneButton(int kind, int64_t value = 0, const std::string& text = {}) : NotBuiltScreen("PopupXmlOneButton") {}
};
