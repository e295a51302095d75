// Asks whether to leave the game.
#pragma once

#include "ui/UIBasePopup.h"

class PopupAdExit : public UISwallowPopup {
public:
    PopupAdExit();
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // it may lie over another one

private:
    void exit();  // saves what is kept on the device, and ends the application
};
