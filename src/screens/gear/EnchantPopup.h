// Makes a piece of gear better by using up others: its enchant rises with some luck, or it reaches the next grade.
#pragma once

#include <vector>

#include "data/InstanceManager.h"
#include "data/mercenary/EquipmentData.h"
#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class GearCell;
class cUIButtonAction;
struct EnchantGradeData;
struct GearEnchanted;
struct GearUpgraded;

class EnchantPopup : public UISwallowPopup {
public:
    explicit EnchantPopup(const _UserEquipmentData& piece);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }  // the hero's screen lies below

private:
    const _UserEquipmentData* piece() const;  // as it is now; null when it has gone
    const EnchantGradeData* step() const;     // null without its row
    size_t most() const { return m_isGradeUp ? 3 : 30; }
    void showPiece();
    void resetDPList();
    void onBtnDP(GearCell* cell);
    void calcSuccessRate();
    void onBtnUpgrade();
    void enchanted(const GearEnchanted& result);

    const int m_serial;
    const bool m_isGradeUp;
    std::vector<int> m_chosen;  // serials
    int m_order = 0;
    int64_t m_cost = 0;
    float m_rate = 0;  // in percent
    Ptr<Node> m_shown;
    Ptr<Label> m_nothing;  // in place of an empty list
    Ptr<CellList> m_list;
    Gauge m_gauge;
    Label *m_rateText = nullptr, *m_costText = nullptr, *m_count = nullptr;  // these are children
    cUIButtonAction* m_button = nullptr;
    InstanceManager::Entry m_entry{"EnchantPopup", this};
};
