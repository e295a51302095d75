// What each member did for the guild's orders last week, and below it the player himself.
#pragma once

#include "ui/UIBasePopup.h"

class PopupGuildOrderLastWeekContribute : public UISwallowPopup {
public:
    PopupGuildOrderLastWeekContribute();
    void createControl(UIResource* r) override;

private:
    void setDpList();
};
