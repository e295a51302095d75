// Asks whether to leave the game.
#pragma once

#include "ui/UIBasePopup.h"

class PopupAdExit : public UISwallowPopup {
public:
    PopupAdExit();
    void createControl(UIResource* element) override;

private:
    void exit();  // saves what is kept on the device, and ends the application
};
