// A clerk calls for help: guests fight. It goes away after a while.
#pragma once

#include "ui/UIBase.h"

class PopupClerkCryFight : public UIBase {
public:
    PopupClerkCryFight();
    void createControl(UIResource* r) override;

private:
    void come();
};
