// A new player chooses whom to be.
//
// Rests: only the tour opens it at present.
#pragma once

#include "screens/staff/DressCharacter.h"
#include "ui/UIBasePopup.h"

class PopupNewCharacter : public UISwallowPopup {
public:
    PopupNewCharacter();
    void createControl(UIResource* element) override;

private:
    void choose(eGENDER_TYPE gender);
};
