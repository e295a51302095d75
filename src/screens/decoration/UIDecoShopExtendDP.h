// A card of the decoration shop: the next size of a floor, or one after it.
#pragma once

#include "state/Cost.h"
#include "ui/lists/PopupCell.h"

class UIDecoShop;
struct ShopExtendData;

class UIDecoShopExtendDP : public PopupCell {
public:
    UIDecoShopExtendDP(UIDecoShop& shop, const ShopExtendData& step);
    void createControl(UIResource* element) override;
    void loadSprite() override;

    const ShopExtendData& step() const { return m_step; }
    Cost price() const;
    bool isNextShopLevel() const;
    bool isBiggerThanFirstFloor() const;  // than the floor on which it would stand
    bool isLevelLimit() const;            // the player's level is too low

private:
    int mapFloor() const;
    int levelNow() const;                 // of the floor, or of the farm

    const ShopExtendData& m_step;
};
