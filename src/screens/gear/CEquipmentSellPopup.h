// A piece of gear that nobody wears: what it adds, and selling it or making it better.
#pragma once

#include "data/mercenary/EquipmentData.h"
#include "ui/UIBasePopup.h"

class CEquipmentSellPopup : public UISwallowPopup {
public:
    explicit CEquipmentSellPopup(const _UserEquipmentData& piece);
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }

private:
    void sell();

    const _UserEquipmentData m_piece;
};
