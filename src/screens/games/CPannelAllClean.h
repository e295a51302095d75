// Praises a spotless floor. There may be a bonus in it; any tap closes it.
#pragma once

#include "ui/UIBasePopup.h"

class CPannelAllClean : public UISwallowPopup {
public:
    CPannelAllClean();
    void onTouchEnded(Touch& touch) override { BackToGamePlay(); }

private:
    void addAmount(const char* icon, int amount, float x);
};
