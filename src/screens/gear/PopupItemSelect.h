// The player takes one piece of gear out of several that a letter offers: `getSelectEquipmentDatas`.
#pragma once

#include "ui/UIBasePopup.h"

struct _EquipmentData;

class PopupItemSelect : public UISwallowPopup {
public:
    explicit PopupItemSelect(Callback<int> chosen);
    void createControl(UIResource* element) override;

private:
    void updateSelect(const _EquipmentData& piece);
    void onBtnSelect();

    const Callback<int> m_selected;
    int m_choice = -1;
    CellList* m_list = nullptr;  // a child
};
