// An item's picture, name and description.
#pragma once

#include "data/InstanceManager.h"
#include "ui/UIBasePopup.h"

class PopupItemInfo : public UISwallowPopup {
public:
    PopupItemInfo(bool isSmall, int id, int kind);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(false); }

private:
    // Set before the constructor's body calls load(), and fixed afterwards, because
    // createControl() reads it to choose the size of the description.
    const bool m_isSmall;
    const int m_id, m_kind;
    InstanceManager::Entry m_entry{"PopupItemInfo", this};
};
