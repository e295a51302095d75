// Lets the selected pet forget what it has learned, for gold or cash: its points can be used anew.
#pragma once

#include "state/Cost.h"
#include "ui/UIBasePopup.h"

class PopupPetSkillReset : public UISwallowPopup {
public:
    PopupPetSkillReset();
    void createControl(UIResource* r) override;

private:
    void addPrice(UIResource* r, Currency currency);
    void pay(Cost price);
};
