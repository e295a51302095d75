// Asks whether to break a hero's limit, and shows how strong he can then become.
#pragma once

#include "ui/dialogs/CommonPopup.h"

class PopupLimitbreak : public CommonPopup {
public:
    PopupLimitbreak(int hero, int food);  // their local indexes
};
