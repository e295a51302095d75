// All pieces of one group of furniture, side by side, over the decoration shop.
#pragma once

#include "ui/UIBasePopup.h"

class UIDecoShop;

class UIDecoShopGroup : public UISwallowPopup {
public:
    static constexpr int kTag = 114;             // in the shop; the floor's popup state meanwhile, too

    static UIDecoShopGroup* open(UIDecoShop& shop, int group);
    void createControl(UIResource* element) override;
    void BackToGamePlay() override;              // to the shop

private:
    explicit UIDecoShopGroup(int group);
};
