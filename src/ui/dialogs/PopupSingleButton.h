// A plain window that says that something is on its way, and a button. Whoever opens it removes it.
//
// Rests: only the tour opens it at present.
#pragma once

#include "ui/UIBase.h"

class PopupSingleButton : public UIBase {
public:
    explicit PopupSingleButton(Callback<> closed = {});
    void createControl(UIResource* element) override;

private:
    Callback<> m_closed;
};
