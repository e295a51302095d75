// Shows a piece of gear that the player has got. One that was awakened by chance can be awakened again.
#pragma once

#include "data/mercenary/EquipmentData.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/StatList.h"

class PopupEquipGet : public UISwallowPopup {
public:
    // With the serial of one whose awakening may be tried again; 0: it may not.
    explicit PopupEquipGet(int equipment, int again = 0);
    ~PopupEquipGet() override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }

private:
    void onBtnReRoll();

    const int m_again;
};

// What it is and what it adds, for windows of 350 × 250 that show one piece.
void addGearSheet(Node* window, const _UserEquipmentData& piece);

std::vector<StatLine> gearNumbers(const _UserEquipmentData& piece);  // those that it has
