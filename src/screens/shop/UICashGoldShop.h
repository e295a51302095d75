// One of the things that the shop sells, on a card with its price. A tap anywhere on it calls the owner.
#pragma once

#include <variant>

#include "data/shop/CashDataManager.h"
#include "data/shop/GoldDataManager.h"
#include "state/furniture/StandBuffDataManager.h"
#include "state/shop/AllCleanDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "ui/lists/PopupCell.h"

// Copies, for the next answer replaces the packages.
using ShopGoods = std::variant<CashData, GoldData, ApItemData, MercExpBuffItem, PackageItemData, ExpTicketData>;

class UICashGoldShop : public PopupCell {
public:
    UICashGoldShop(UIBasePopup* shop, ShopGoods goods, Callback<const ShopGoods&> chosen);

    const ShopGoods& goods() const { return m_goods; }
    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;

private:
    struct Wares;                                      // what the card says
    void addBox(UIResource* element);
    void addPrice(UIResource* element);
    void addPackagePicture(Node* box);
    void addPackageTime(Node* box);

    const ShopGoods m_goods;
};
