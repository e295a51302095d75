// The deliveries of the riders.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIRiderTask : public NotBuiltScreen {
public:
    UIRiderTask(int, int) : NotBuiltScreen("UIRiderTask") {}
};
