/*
 * Builds a popup of hire options, with hours and a price in gems, and sends the chosen one. Both
 * values come from a table of rules that optionOf() reads for the labels as well as for the tap,
 * so the price shown and the price checked have one source. A tap either leads to the offer of
 * more currency or sends the option's number and closes the popup without waiting for an answer.
 */
#include "screens/market/PopupCityMerchantHire.h"

#include "commands/market/KivoSendDataMarket.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

struct Option {
    int hours = 0;
    Cost cost{Currency::cash, 0};
};

// Options count from 1 and rows from 0: the button numbered 0 is option 1 and reads row 0. A
// number without a row gives 0 hours at 0 gems.
Option optionOf(int number) {
    const auto& all = KivoRuleData::sharedData()->m_CityMerchantBuyingInfo;
    const auto* row = at(all, number - 1);
    return row ? Option{(*row)[0], {Currency::cash, (*row)[2]}} : Option{};
}

}  // namespace

void PopupCityMerchantHire::createControl(UIResource* r) {
    const int option = r->number() + 1;
    switch (hashStr(r->name())) {
        case hashStr("btn_close"): makeButton(r, {this, &PopupCityMerchantHire::BackToGamePlay}, this); break;
        case hashStr("bg"):
            if (Sprite* window = createSprite("bg")) {
                addText(window, textOf("SCRIPT_CITY_MERCHANT_09"), part(0.5, 0.8), {.size = 15});
                addText(window, textOf("SCRIPT_CITY_MERCHANT_18"), part(0.5, 0.12),
                        {.size = 9, .color = {152, 40, 28, 255}});
            }
            break;
        case hashStr("box"):
            addText(createSprite(r->id.c_str()), textOf("SCRIPT_CITY_MERCHANT_10", optionOf(option).hours),
                    part(0.5, 0.5));
            break;
        case hashStr("btn"):
            addCost(makeButton(r, {this, [this, option] { onBtnHire(option); }}, this), optionOf(option).cost,
                    part(0.5, 0.55));
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupCityMerchantHire::onBtnHire(int option) {
    const Cost cost = optionOf(option).cost;
    // The popup stays open here, so the player can choose again.
    if (!cost.canPay()) return offerMoney(cost.currency);
    KivoSendDataMarket::callHireCityMerchant(option);
    BackToGamePlay();
}

static TourStop stop{"city merchant hire",
                     [] { return openPopup(new PopupCityMerchantHire, {.tag = Tag::cityMerchantHire}); }};
