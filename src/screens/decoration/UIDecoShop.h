// The decoration shop.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIDecoShop : public NotBuiltScreen {
public:
    UIDecoShop() : NotBuiltScreen("UIDecoShop") {}
    void onInit(int tab) NOT_BUILT();                     // below 0: the usual one
    void onInitByFurnitureKind(int kind) NOT_BUILT();
    void initGuideTutorial() NOT_BUILT();
    int mode() const NOT_BUILT(0);
};
