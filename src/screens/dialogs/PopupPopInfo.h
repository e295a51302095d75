// What popularity, or decoration, is good for. It goes away by itself.
#pragma once

#include "ui/UIBase.h"

class PopupPopInfo : public UIBase {
public:
    explicit PopupPopInfo(bool reputation);
    void createControl(UIResource* element) override;

private:
    void addGauge(UIResource* element);
    void addCard();

    bool m_reputation;
};
