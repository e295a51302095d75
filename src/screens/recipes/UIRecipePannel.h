// The recipe book.
#pragma once

#include "ui/NotBuiltScreen.h"

class CFurnitureMake;
class Furniture;

class UIRecipePannel : public NotBuiltScreen {
public:
    UIRecipePannel() : NotBuiltScreen("UIRecipePannel") {}
    void onInit(CFurnitureMake*, int kind) NOT_BUILT();  // what this machine makes
    void setDPList() NOT_BUILT();                        // all recipes
    void setTopTab(int kind) NOT_BUILT();
    void setTargetRecipe(int recipe) NOT_BUILT();
    void setScrollPosition(int recipe) NOT_BUILT();
    void initGuideTutorial() NOT_BUILT();
    static void openSpecial(Furniture* bench, int scroll) NOT_BUILT();  // what this workbench makes
};
