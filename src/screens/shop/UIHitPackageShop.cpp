/*
 * Shows the packages that carry an offer rank as a row of cards and hands the package of a tapped
 * card to showPackage. The layout must be loaded before the list is filled, for the list takes its
 * cell size from the control "dp". The list is built on opening and again whenever OffersChanged
 * is told.
 */
#include "screens/shop/UIHitPackageShop.h"

#include "core/News.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "platform/TrackingSDK.h"
#include "screens/shop/Purchases.h"
#include "screens/shop/UICashGoldShop.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

UIHitPackageShop::UIHitPackageShop() {
    load("UI_Resources_brask/Xml/shop_cash_popup3.xml");
    setPositionCenter();
    setDPList();
    news::hear<OffersChanged>({this, &UIHitPackageShop::setDPList});
    TrackingSDK::getInstance()->setAdjustEvent("HitPackage", "");
}

void UIHitPackageShop::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, [this] { slideOut(tUiMove::toLeft); }}, this); break;
        case hashStr("dp"): createSprite("dp", false); break;
        default: createSprite(r->id.c_str());
    }
}

void UIHitPackageShop::setDPList() {
    const Node* place = element("dp");
    if (!place) return;
    auto best = PackageItemDataManager::getInstance()->getList(0);
    // The flag serves twice: 0 keeps a package out, and the other values are the key for sorting.
    // Flags 3, 0 and 1 leave two cards.
    std::erase_if(best, [](const PackageItemData* one) { return one->offerFlag2 == 0; });
    sortBy(best, &PackageItemData::offerFlag2);
    const Size cell{place->size().width + 3, place->size().height};
    fillList({.cell = cell, .visible = 4, .at = {27, 60.5f}, .extra = 0.42f * cell.width, .horizontal = true}, best,
             [this](const PackageItemData* one) {
                 // Only packages are put into these cards, and std::get relies on it, for it
                 // throws on other goods.
                 return new UICashGoldShop(this, *one, {this, [](const ShopGoods& goods) {
                                                            showPackage(std::get<PackageItemData>(goods));
                                                        }});
             });
}

static TourStop stop{
    "package offers",
    [] { return openPopup(new UIHitPackageShop, {.tag = Tag::packageOffer, .z = Z::hud, .move = tUiMove::fromLeft}); }};
