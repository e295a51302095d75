#include "screens/recipes/PopupSpRcpQuickMakeCnfrm.h"

#include <algorithm>

#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "network/KivoSendDataItem.h"
#include "scene/Tour.h"
#include "state/KivoGameData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/dialogs/Offers.h"

PopupSpRcpQuickMakeCnfrm::PopupSpRcpQuickMakeCnfrm(int64_t bench, int cash, const RecipeDPInfo& recipe)
    : m_bench(bench), m_cash(std::max(1, cash)) {
    load("UI_Resources_brask/Xml/sp_rcp_quick_make_cnfrm.xml");
    addText(this, textOf("DESC_POPUP_QUICK_MAKE"), part(0.5, 0.85), {.size = 13, .maxWidth = size().width * 0.8f});
    addCost(this, {Currency::cash, m_cash}, part(0.5, 0.32), {.size = 12});
    addText(this, recipe.name, part(0.5, 0.42), {.size = 11});
    cKivoIcon* picture = recipe.icon(71);
    picture->setPosition(part(0.5, 0.64).in(*this));
    add(picture);
}

void PopupSpRcpQuickMakeCnfrm::createControl(UIResource* r) {
    const auto button = [&](void (PopupSpRcpQuickMakeCnfrm::*pressed)(), const char* text) {
        addText(makeButton(r, {this, pressed}, this), textOf(text), part(0.5, 0.55), {.size = 12, .maxWidth = 76});
    };
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("btn_yes"): button(&PopupSpRcpQuickMakeCnfrm::onBuyYes, "SCRIPT_STR_QUICK_DONE"); break;
        case hashStr("btn_no"): button(&PopupSpRcpQuickMakeCnfrm::BackToGamePlay, "DESC_CANCEL"); break;
        default: break;
    }
}

void PopupSpRcpQuickMakeCnfrm::onBuyYes() {
    BackToGamePlay();
    if (KivoGameData::sharedData()->getM_cash() <= 0) return offerMoney(Currency::cash);
    KivoSendDataItem::callOrderCraftCollect(m_bench, m_cash);
}

static TourStop stop{"finish a workbench for cash", []() -> Node* {
                         const auto recipe = RecipeDPInfo::find(true, 1, 1);
                         return recipe ? openPopup(new PopupSpRcpQuickMakeCnfrm(7, 3, *recipe)) : nullptr;
                     }};
