// The card of one clerk on the screen of the staff.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIEmployeesDP : public NotBuiltScreen {
public:
    enum { kToHire = 1, kHired = 2 };
    UIEmployeesDP() : NotBuiltScreen("UIEmployeesDP") {}
    void ChangeDPEmploy() NOT_BUILT();  // shows the new state
    int m_employState = kToHire;
};
