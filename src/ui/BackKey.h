// The back key leaves a screen by its own way out. Layouts name it; a button that is made in code says so:
//
//     wayOut(addPictureButton(window, "UI_Resources_Q/Image_Common/btn_x7", "", part(0.965, 0.95), {this, &X::close}));
#pragma once

#include "ui/Buttons.h"

inline constexpr const char* kWayOut = "btn_close";  // as layouts call it

inline cUIButtonAction* wayOut(cUIButtonAction* button) {
    if (button) button->setName(kWayOut);
    return button;
}
