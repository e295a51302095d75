// Celebrates a hero who has reached another grade, woken up, or broken his limit.
#pragma once

#include "screens/growth/ResultPopup.h"

struct sMERCENARY;

class PopupMercenaryGradeUp : public ResultPopup {
public:
    enum What { kRisen, kAwakened, kLimitBroken };
    PopupMercenaryGradeUp(const sMERCENARY& hero, What what, int limitBreak = 0);
};
