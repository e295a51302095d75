// Raises a hero to the next grade.
#pragma once

#include "ui/NotBuiltScreen.h"

class CUpgradeReady : public NotBuiltScreen {
public:
    explicit CUpgradeReady(int hero) : NotBuiltScreen("CUpgradeReady") {}
};
