/*
 * Draws the card for one step in the growth of a shop floor or the farm, and answers whether that
 * step's turn has come. createControl makes the parts the layout names, and loadSprite then adds
 * size, price, grey button and lock from the player's progress. The present level is read anew at
 * each question, from the shop or the farm according to the map area the player is in. A tap hands
 * the card to UIDecoShop::onSelectExtendDPBox, which asks the same questions before it sells.
 */
#include "screens/decoration/UIDecoShopExtendDP.h"

#include <algorithm>

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "engine/Label.h"
#include "map/CIsometricMap.h"
#include "screens/decoration/UIDecoShop.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"

namespace {

const PlayerFloors& player() { return *PlayerFloors::sharedData(); }
bool isShop() { return player().getM_mapArea() == CIsometricMap::kShop; }

}  // namespace

// The step is kept by reference, so it has to outlive the card.
UIDecoShopExtendDP::UIDecoShopExtendDP(UIDecoShop& shop, const ShopExtendData& step)
    : PopupCell(&shop, "UI_Resources_Q/Xml/shop_deco_list.xml"), m_step(step) {}

// Steps count shop floors from 1 and the map from 0: floor 3 becomes 2, while 0 stays 0.
int UIDecoShopExtendDP::mapFloor() const { return m_step.floor > 0 ? m_step.floor - 1 : m_step.floor; }

// Whatever is neither gold nor cash is priced in hearts, and a negative amount counts as 0.
Cost UIDecoShopExtendDP::price() const {
    const Currency currency = currencyFrom1(m_step.price);
    return {currency, std::max(0, currency == Currency::gold   ? m_step.gold
                                  : currency == Currency::cash ? m_step.cash
                                                               : m_step.heart)};
}

bool UIDecoShopExtendDP::isNextShopLevel() const { return m_step.shopLevel == levelNow() + 1; }

int UIDecoShopExtendDP::levelNow() const {
    return isShop() ? player().getM_shopLevel(mapFloor()) : player().getM_farmLevel();
}

// A floor may not outgrow the one below: with floor 1 at level 3, a step of floor 2 to level 4
// gives true. Floor 0 has nothing below it.
bool UIDecoShopExtendDP::isBiggerThanFirstFloor() const {
    const int floor = mapFloor();
    return floor != 0 && m_step.shopLevel > player().getM_shopLevel(std::max(0, floor - 1));
}

bool UIDecoShopExtendDP::isLevelLimit() const { return PlayerMoney::sharedData()->getM_level() < m_step.level; }

void UIDecoShopExtendDP::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("bg_normal"):
        case hashStr("icon_cost"): createSprite(r->id.c_str()); break;
        case hashStr("btn"):
            addButton(r, textOf("DESC_DECOSHOP_MENT_02"), {this, [this] {
                                                               // In a popup of another kind the cast gives null and
                                                               // the tap does nothing.
                                                               if (auto* shop = dynamic_cast<UIDecoShop*>(popup()))
                                                                   shop->onSelectExtendDPBox(*this);
                                                           }});
            break;
        case hashStr("dummy"):
            if (Sprite* holder = createSprite("dummy")) {
                holder->setOpacity(0);
                addPicture(holder, MakeStr("UI_Resources_Q/Image_Common/icon_expension%d", isShop() ? 2 : 1),
                           part(0.5, 0.5));
            }
            break;
    }
}

void UIDecoShopExtendDP::loadSprite() {
    PopupCell::loadSprite();
    Node* card = element("bg_normal");
    if (!card) return;
    addText(card, MakeStr("%d X %d", m_step.width, m_step.height), part(0.5, 0.95), {.color = {254, 237, 195, 255}});
    // A free step shows no price, except in hearts, where even 0 is drawn.
    if (const Cost cost = price(); cost.amount > 0 || cost.currency == Currency::hearts)
        addCost(this, cost, points(card->size().width / 2, card->size().height * 0.21f));
    // At level 2 the step to 3 keeps its colours and those from 4 on turn grey. This changes the
    // look alone: the button still answers, and the shop then tells why it refuses.
    if (Node* button = element("btn"); button && m_step.shopLevel > levelNow() + 1) {  // not its turn yet
        button->setColor({128, 128, 128, 255});
        for (const auto& words : button->children())
            if (auto* label = dynamic_cast<engine::Label*>(words.get())) label->setTextColor({255, 243, 220, 255});
    }
    // Steps already reached get no lock, even if the player's level is below what they ask for.
    if (isLevelLimit() && m_step.shopLevel > levelNow())
        if (Node* lock = addPicture(this, "UI_Resources_Q/Image_Common/pn_02_lock", points(0, 0), {0, 0}, 1))
            addText(lock, MakeStr("Lv.%d", m_step.level), points(59, 108), {.color = {254, 237, 195, 255}});
}
