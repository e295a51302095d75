// Gives a tester any item and any piece of gear.
#pragma once

#include "data/mercenary/EquipmentData.h"
#include "screens/debug/DebugPanel.h"

class PopupDebugItemGet : public DebugPanel {
public:
    PopupDebugItemGet();
    void createControl(UIResource* element) override;

private:
    struct Item {
        int type, id;
    };
    // Buttons in columns, one for each choice; `chosen` is what they change.
    void addChoice(UIResource* element, const std::string& caption, int& chosen, float x, float top);
    void refresh() override;
    void drawIcon();
    void drawEquip();
    std::vector<Item> items() const;
    std::vector<const _EquipmentData*> gear() const;
    void onBtnGet();
    void onBtnMode();

    int m_type = 0, m_item = 0, m_count = 1;              // of the item; m_item is its place in the list
    int m_job = 0, m_kind = 0, m_rank = 0, m_quality = 0; // which gear is listed
    int m_piece = 0, m_enchant = 0;
    Ptr<Label> m_itemText, m_typeText, m_idText, m_countText, m_gearId, m_gearTitle, m_enchantText, m_gearStats;
    Ptr<Node> m_itemIcon, m_gearIcon;
};
