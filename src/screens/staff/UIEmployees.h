// The clerks: those hired, and those to hire.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIEmployees : public NotBuiltScreen {
public:
    UIEmployees(int, int, int) : NotBuiltScreen("UIEmployees") {}
    void initGuideTutorial() NOT_BUILT();
};
