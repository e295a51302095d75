// One piece of gear out of several that a letter offers.
#pragma once

#include "data/mercenary/EquipmentData.h"
#include "ui/StatList.h"
#include "ui/UIBasePopup.h"

class PopupItemSelect : public UISwallowPopup {
public:
    explicit PopupItemSelect(Callback<int> chosen);  // hears the piece's number
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // the post box lies below

    void updateSelect(const _EquipmentData& piece);

private:
    void showItemInfo();
    void take();

    const Callback<int> m_chosen;
    const _EquipmentData* m_choice = nullptr;        // a row of the table
    CellList* m_list = nullptr;                      // children, these two
    StatList* m_stats = nullptr;
};
