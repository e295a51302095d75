// A corner of the shop that earns by itself: what it pays and when, and the recipes that its next level takes.
#pragma once

#include "ui/Gauge.h"
#include "ui/UIBasePopup.h"

class CFurnitureSIS;
struct FurnitureData;
struct ShopInShopData;

class UIShopInShop : public UISwallowPopup {
public:
    explicit UIShopInShop(CFurnitureSIS* corner);
    void createControl(UIResource* element) override;

private:
    void setRewardLabel();
    void loadBox();
    void timeTick(int64_t left);
    void onUpgrade();

    const int m_type, m_level;
    const ShopInShopData* const m_data;  // null for a corner that the table lacks
    const FurnitureData* const m_piece;
    Countdown m_left;
    Label* m_timer = nullptr;  // a child
};
