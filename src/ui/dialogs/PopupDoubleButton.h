// Offers a special item. Whoever opens it hears the answer and removes it.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBase.h"

class PopupDoubleButton : public UIBase {
public:
    explicit PopupDoubleButton(Callback<bool> answered = {});  // true: he wants it
    void createControl(UIResource* element) override;

private:
    Callback<bool> m_answered;
};
