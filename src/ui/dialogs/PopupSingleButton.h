// A plain window that says that something is on its way, and a button. Whoever opens it removes it.
#pragma once

#include "ui/UIBase.h"

class PopupSingleButton : public UIBase {
public:
    explicit PopupSingleButton(Callback<> closed = {});
    void createControl(UIResource* element) override;

private:
    Callback<> m_closed;
};
