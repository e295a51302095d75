// The skill that has risen.
#pragma once

#include "mercenary/ResultPopup.h"

class PopupMercSkillLvUp : public ResultPopup {
public:
    PopupMercSkillLvUp(int skill, int level);
};
