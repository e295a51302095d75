// What the next level of a corner will pay.
#pragma once

#include "ui/UIBasePopup.h"

struct ShopInShopData;

class UIShopInShopUpgradePopup : public UISwallowPopup {
public:
    UIShopInShopUpgradePopup(const ShopInShopData& corner, int level);
    void createControl(UIResource* element) override;

private:
    void setLabel();

    const ShopInShopData& m_corner;
    const int m_level;
};
