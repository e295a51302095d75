// The laboratory.
#pragma once

#include "ui/NotBuiltScreen.h"

class UILaboratory : public NotBuiltScreen {
public:
    UILaboratory() : NotBuiltScreen("UILaboratory") {}
};
