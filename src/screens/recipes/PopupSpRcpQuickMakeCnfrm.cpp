/*
 * Puts a yes-or-no question with the recipe's picture, name and cash price, and on yes sends the
 * collect order for the bench with that price. The constructor loads the layout and then lays its
 * own texts and picture over it, at parts of the popup's size.
 */
#include "screens/recipes/PopupSpRcpQuickMakeCnfrm.h"

#include <algorithm>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "state/player/PlayerMoney.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupSpRcpQuickMakeCnfrm::PopupSpRcpQuickMakeCnfrm(int64_t bench, int cash, const RecipeDPInfo& recipe)
    : m_bench(bench), m_cash(std::max(1, cash)) {
    load("UI_Resources_brask/Xml/sp_rcp_quick_make_cnfrm.xml");
    addText(this, textOf("DESC_POPUP_QUICK_MAKE"), part(0.5, 0.85), {.size = 13, .maxWidth = size().width * 0.8f});
    addCost(this, {Currency::cash, m_cash}, part(0.5, 0.32), {.size = 12});
    addText(this, recipe.name, part(0.5, 0.42), {.size = 11});
    put(recipe.icon(71), this, part(0.5, 0.64));
}

void PopupSpRcpQuickMakeCnfrm::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("btn_yes"):
            addButton(r, textOf("SCRIPT_STR_QUICK_DONE"), {this, &PopupSpRcpQuickMakeCnfrm::onBuyYes});
            break;
        case hashStr("btn_no"):
            addButton(r, textOf("DESC_CANCEL"), {this, &PopupSpRcpQuickMakeCnfrm::BackToGamePlay});
            break;
        default: break;
    }
}

void PopupSpRcpQuickMakeCnfrm::onBuyYes() {
    // The popup closes on both paths, before either the offer of cash or the order.
    BackToGamePlay();
    if (PlayerMoney::sharedData()->getM_cash() <= 0) return offerMoney(Currency::cash);
    KivoSendDataItem::callOrderCraftCollect(m_bench, m_cash);
}

// Bench key 7 and price 3 are samples. The stop yields null if the table has no special recipe 1
// at level 1.
static TourStop stop{"finish a workbench for cash", []() -> Node* {
                         const auto recipe = RecipeDPInfo::find(true, 1, 1);
                         return recipe ? openPopup(new PopupSpRcpQuickMakeCnfrm(7, 3, *recipe)) : nullptr;
                     }};
