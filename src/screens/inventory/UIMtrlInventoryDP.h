// One thing in the player's bag, one piece of gear, or something that can be mixed.
#pragma once

#include "data/mercenary/EquipmentData.h"
#include "ui/lists/PopupCell.h"

class UIMtrlInventory;
struct InventoryItemData;
struct ItemMixData;

struct MixChosen {};  // news: another one is to be mixed

class UIMtrlInventoryDP : public PopupCell {
public:
    UIMtrlInventoryDP(UIMtrlInventory& bag, const InventoryItemData& item);
    UIMtrlInventoryDP(UIMtrlInventory& bag, const _UserEquipmentData& gear);
    UIMtrlInventoryDP(UIMtrlInventory& bag, const ItemMixData& mix);
    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;
    void onSelectDPBox();  // as if the player had tapped it

private:
    bool isGear() const { return m_gear.serial > 0; }
    void addItem(Sprite* place);
    void addGear(Sprite* place);
    void tellNeed();
    void showMark();
    void openItem();

    const int m_key;  // the server's
    const int m_type = 0, m_id = 0, m_count = 1, m_mix = -1;
    const _UserEquipmentData m_gear{};
    Weak<Node> m_need;  // what an order needs it for
};
