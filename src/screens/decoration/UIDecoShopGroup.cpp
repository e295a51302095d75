/*
 * Lays the pieces of one furniture group over the decoration shop as a horizontal row of cards.
 * `open` hangs the popup in the shop and puts its own tag into the popup state; BackToGamePlay
 * removes it and gives the state back to the shop, so the two belong together. The cards are told
 * not to stand for their group, as each piece has its own here.
 */
#include "screens/decoration/UIDecoShopGroup.h"

#include "core/KivoUtilityScene.h"
#include "data/furniture/FurnituresManager.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/decoration/UIDecoShopDP.h"
#include "screens/hud/UIMain.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"

UIDecoShopGroup* UIDecoShopGroup::open(UIDecoShop& shop, int group) {
    // The local hold ends on return, so the plain pointer handed back is good only while the shop
    // keeps the popup.
    const auto popup = Ptr<UIDecoShopGroup>::adopt(new UIDecoShopGroup(group));
    shop.add(popup, Z::popup);
    KivoUtility::setGamePopupState(kTag);
    return popup;
}

UIDecoShopGroup::UIDecoShopGroup(int group) {
    constexpr float kCard = 124, kHalfACard = 52;
    setTag(kTag);
    load("UI_Resources_Q/Xml/shop_deco_item_pop.xml");
    setPositionCenter();
    const auto* furniture = FurnituresManager::getInstance();
    addText(this, furniture->getGroupName(group), points(20, 243),
            {.size = 15, .color = engine::kWhite, .anchor = {0, 0}});
    // Without this part of the layout there is no place for the list, and the popup shows no
    // cards.
    if (const Node* place = element("scroll_bg"))
        fillList({.cell = {kCard, place->size().height},
                  .visible = 4,
                  .at = place->box().corner() + Point{4, 0},
                  .extra = kHalfACard,
                  .horizontal = true},
                 furniture->getListByGroup(group),
                 [this](const auto* item) { return new UIDecoShopDP(*this, *item, false); });
}

void UIDecoShopGroup::createControl(UIResource* r) {
    if (r->id == "btn_close") makeButton(r, {this, &UIDecoShopGroup::BackToGamePlay}, this);
    else createSprite(r->id.c_str());
}

void UIDecoShopGroup::BackToGamePlay() {
    // This may drop the last hold on the popup, so the line after it uses no member.
    removeFromParent();
    KivoUtility::setGamePopupState(Tag::decoShop);
}

static TourStop stop{"decoration shop group", []() -> Node* {
                         constexpr int kTulips = 40201;
                         UIMain* hud = KivoUtility::getUIMain();
                         // The shop has to be opened first, as the group is hung into it; the stop
                         // hands back the shop, or null if none is found.
                         if (hud) hud->ProcessBtnShopDeco(-1);
                         auto* shop = findOnFloor<UIDecoShop>();
                         if (shop) UIDecoShopGroup::open(*shop, kTulips);
                         return shop;
                     }, 2};
