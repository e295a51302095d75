// The master chooses who leads the guild after him.
#pragma once

#include "ui/UIBasePopup.h"

class PopupAuthorityTransfer : public UISwallowPopup {
public:
    explicit PopupAuthorityTransfer(Callback<> changed);
    void createControl(UIResource* element) override;
};
