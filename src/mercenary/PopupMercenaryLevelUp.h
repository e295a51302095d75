// The levels that mercenaries have reached.
#pragma once

#include <vector>

#include "ui/NotBuiltScreen.h"

struct MercenaryLevelUp;

class PopupMercenaryLevelUp : public NotBuiltScreen {
public:
    explicit PopupMercenaryLevelUp(const std::vector<MercenaryLevelUp>&) : NotBuiltScreen("PopupMercenaryLevelUp") {}
};
