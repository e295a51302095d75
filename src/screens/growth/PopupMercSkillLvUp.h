// The skill that has risen.
#pragma once

#include "screens/growth/ResultPopup.h"

class PopupMercSkillLvUp : public ResultPopup {
public:
    PopupMercSkillLvUp(int skill, int level);
};
