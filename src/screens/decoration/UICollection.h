// The sets of recipes that the player collects, and their rewards.
#pragma once

#include "ui/NotBuiltScreen.h"

class UICollection : public NotBuiltScreen {
public:
    UICollection() : NotBuiltScreen("UICollection") {}
    void complete() NOT_BUILT();  // the reward has come
};
