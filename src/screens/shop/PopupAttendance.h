// The attendance board: 0 the daily bonus, 1 to 3 the special attendances.
#pragma once

#include "ui/NotBuiltScreen.h"

class PopupAttendance : public NotBuiltScreen {
public:
    explicit PopupAttendance(int kind) : NotBuiltScreen("PopupAttendance") {}
    void startCompleteSpriteAnimation() NOT_BUILT();  // stamps the day
};
