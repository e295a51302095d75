// A gift of cash for those who reach a level during an event.
#pragma once

#include "ui/UIBasePopup.h"

class PopupLevelEvent : public UISwallowPopup {
public:
    PopupLevelEvent();
    void createControl(UIResource* r) override;

private:
    void onSelectYes();
};
