// What has come of mixing items.
#pragma once

#include "ui/UIBasePopup.h"

class PopupItemMixResult : public UISwallowPopup {
public:
    PopupItemMixResult(int mix, int count);
    void createControl(UIResource* element) override;

private:
    void showResult(Node& window);
    const int m_mix, m_count;
};
