// Crafting.
#pragma once

#include "ui/NotBuiltScreen.h"

class UICraft : public NotBuiltScreen {
public:
    UICraft() : NotBuiltScreen("UICraft") {}
};
