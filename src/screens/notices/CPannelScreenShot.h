// Photographs the shop. It stays open for more pictures.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class CPannelScreenShot : public UISwallowPopup {
public:
    static std::string sImagePath;  // of the last picture; empty when it could not be saved

    CPannelScreenShot();

private:
    void addButton(const char* text, float aside, void (CPannelScreenShot::*tapped)());
    void onSnapshot();
    void screenshot();
    void showControls(bool visible);
};
