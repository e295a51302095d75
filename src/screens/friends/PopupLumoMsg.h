// A message to a friend on the messenger.
#pragma once

#include <cstdint>

#include "ui/NotBuiltScreen.h"

class PopupLumoMsg : public NotBuiltScreen {
public:
    PopupLumoMsg(int message, int64_t member, int item) : NotBuiltScreen("PopupLumoMsg") {}
};
