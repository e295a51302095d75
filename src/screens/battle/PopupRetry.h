// Another try at a fight: what it uses up. Both answers only close it.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBasePopup.h"

class PopupRetry : public UISwallowPopup {
public:
    PopupRetry();
    void createControl(UIResource* r) override;
};
