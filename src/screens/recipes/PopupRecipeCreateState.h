// How long a machine still takes.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureMake;

class PopupRecipeCreateState : public NotBuiltScreen {
public:
    explicit PopupRecipeCreateState(CFurnitureMake*) : NotBuiltScreen("PopupRecipeCreateState") {}
};
