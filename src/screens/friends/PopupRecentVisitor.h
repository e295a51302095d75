// Who was here.
#pragma once

#include "ui/UIBasePopup.h"

class PopupRecentVisitor : public UISwallowPopup {
public:
    PopupRecentVisitor();
    void createControl(UIResource* element) override;

private:
    // Empties the popup first, so it can run repeatedly.
    void show();
};
