// Finishes what a workbench makes, for cash.
#pragma once

#include <cstdint>

#include "ui/NotBuiltScreen.h"

class PopupSpRcpQuickMake : public NotBuiltScreen {
public:
    PopupSpRcpQuickMake(int64_t key, int64_t end, int recipe, int level, bool paid) : NotBuiltScreen("PopupSpRcpQuickMake") {}
};
