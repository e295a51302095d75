// When which heroes come: all themes with their dates.
#pragma once

#include "ui/UIBasePopup.h"

class PopupNextThemeList : public UISwallowPopup {
public:
    PopupNextThemeList();
    void createControl(UIResource* r) override;

private:
    void show();
};
