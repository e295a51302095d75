// The pet.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIPetManagement : public NotBuiltScreen {
public:
    UIPetManagement() : NotBuiltScreen("UIPetManagement") {}
};
