// Raises a hero's skills by using up others.
#pragma once

#include "ui/NotBuiltScreen.h"

class UIMercSkillUp : public NotBuiltScreen {
public:
    explicit UIMercSkillUp(int hero) : NotBuiltScreen("UIMercSkillUp") {}
};
