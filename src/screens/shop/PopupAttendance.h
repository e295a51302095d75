// The attendance board: 0 the daily bonus, 1 to 3 the special attendances.
#pragma once

#include "core/News.h"
#include "data/shop/DailyBonusDataManager.h"
#include "ui/NotBuiltScreen.h"

class PopupAttendance : public NotBuiltScreen {
public:
    explicit PopupAttendance(int kind) : NotBuiltScreen("PopupAttendance") {
        news::hear<AttendanceRewarded>({this, &PopupAttendance::startCompleteSpriteAnimation});
    }
    void startCompleteSpriteAnimation() NOT_BUILT();  // stamps the day
};
