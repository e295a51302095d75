/*
 * Asks for gems in place of the materials that a craft slot still lacks. The constructor keeps a
 * reference to the slot data, which therefore has to outlive the popup, and loads the layout,
 * whose elements createControl() builds. The buy button shows price(), and onBtnBuy() works it out
 * anew before it sends the request or offers money.
 */
#include "screens/recipes/PopupCashExtend.h"

#include "commands/recipes/KivoSendDataRecipe.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "screens/recipes/UICraft.h"
#include "state/Cost.h"
#include "state/recipes/CraftDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupCashExtend::PopupCashExtend(const CraftSlotExtendData& slot) : m_slot(slot) {
    load("UI_Resources_Q/Xml/popup_cash_extend.xml");
}

int PopupCashExtend::price() const {
    // Only what is short counts, so a surplus of one material does not pay for another: 5 needed
    // and 2 held at 4 cash add 3 * 4 = 12.
    int price = 0;
    for (const RecipeMtrl& one : m_slot.materials)
        if (const MaterialNeed need(one); need.row && need.isShort())
            price += (need.needed - need.held) * need.row->cash;
    return price;
}

void PopupCashExtend::createControl(UIResource* r) {
    switch (hashStr(r->name())) {
        case hashStr("sp_bg"):
            if (Sprite* window = createSprite("sp_bg")) {
                addText(window, textOf("POPUP_INVEN_TEXT_05"), part(0.5, 0.4),
                        {.size = 11, .maxWidth = window->size().width * 0.85f});
                addCost(window, {Currency::gold, m_slot.gold}, part(0.5, 0.32));  // that is paid as well
            }
            break;
        case hashStr("btn_x"): makeButton(r, {this, &PopupCashExtend::BackToGamePlay}, this); break;
        case hashStr("btn_buy"):
            addCost(makeButton(r, {this, &PopupCashExtend::onBtnBuy}, this), {Currency::cash, price()},
                    part(0.5, 0.55));
            break;
        case hashStr("item_box"): {
            // Boxes are numbered from 1, the materials from 0; a box without a material row is not
            // created.
            const RecipeMtrl* one = at(m_slot.materials, r->number() - 1);
            const MaterialNeed need(one ? *one : RecipeMtrl{});
            Sprite* box = need.row ? createSprite(r->id.c_str()) : nullptr;
            put(box ? need.icon(47) : nullptr, box, part(0.5, 0.55));
            addText(box, need.text(), part(0.5, 0.15),
                    {.size = 10,
                     .color = {248, 209, 143, 255},
                     .maxWidth = 56,
                     .onFoot = true});
            break;
        }
        default: createSprite(r->id.c_str());
    }
}

void PopupCashExtend::onBtnBuy() {
    const Cost cost{Currency::cash, price()};
    // Nothing to charge: the press sends nothing and the popup stays open.
    if (cost.amount == 0) return;
    if (!cost.canPay())
        return offerMoney(cost.currency, {this, [this] {
                                              // This is the callback given to the offer: it closes
                                              // the workshop first, then this popup.
                                              if (auto* workshop = findOnFloor<UICraft>()) workshop->BackToGamePlay();
                                              BackToGamePlay();
                                          }});
    // The request is given neither the slot nor the price.
    KivoSendDataRecipe::callCraftSlotBuy();
    BackToGamePlay();
}

static TourStop stop{"craft slot for gems", []() -> Node* {
                         const auto* slot = CraftDataManager::getInstance()->getCraftSlotExtendDataBySlotNum(3);
                         return slot ? openPopup(new PopupCashExtend(*slot)) : nullptr;
                     }};
