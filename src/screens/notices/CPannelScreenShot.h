// Photographs the shop. It stays open for more pictures.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class CPannelScreenShot : public UISwallowPopup {
public:
    static std::string sImagePath;  // of the last picture; empty when it could not be saved

    CPannelScreenShot();
    void onEnter() override;  // the signs over ovens and stands are away as long as it is open
    void onExit() override;

private:
    static void showBubbles(bool visible);
    cUIButtonAction* addButton(const char* text, float aside, void (CPannelScreenShot::*tapped)());
    void onSnapshot();
    void screenshot();
    void showControls(bool visible);
};
