// The player has reached a higher tier of the arena.
#pragma once

#include "ui/UIBasePopup.h"

class UIArenaRankUp : public UISwallowPopup {
public:
    UIArenaRankUp();
    void createControl(UIResource* element) override;

private:
    const int m_newTier;
};
