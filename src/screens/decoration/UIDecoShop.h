// The decoration shop.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBasePopup.h"

class UIDecoShop : public UIBasePopup {
public:
    void onInit(int tab) NOT_BUILT();                     // below 0: the usual one
    void onInitByFurnitureKind(int kind) NOT_BUILT();
    void initGuideTutorial() NOT_BUILT();
    int mode() const NOT_BUILT(0);
};
