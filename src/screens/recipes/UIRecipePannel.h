// The recipe book.
#pragma once

#include "ui/NotBuiltScreen.h"

class Furniture;

class UIRecipePannel : public NotBuiltScreen {
public:
    UIRecipePannel() : NotBuiltScreen("UIRecipePannel") {}
    static void openSpecial(Furniture* bench, int scroll) NOT_BUILT();  // what this workbench makes
};
