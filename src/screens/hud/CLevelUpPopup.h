// Announces a new level, and what it unlocks.
#pragma once

#include "core/NotBuilt.h"
#include "ui/UIBasePopup.h"

class CLevelUpPopup : public UIBasePopup {
public:
    // On the shop floor, above all else; `closed` runs when the player has seen it.
    static void announce(int level, Callback<> closed) NOT_BUILT();
};
