/*
 * Shows the offers found by a search as buttons and sends the purchase of the one tapped. The
 * buttons are made once, while updateBuyBtn() refills them from the shared list of finds. After a
 * purchase is sent they are all disabled until ItemSearchDone arrives, which either closes the
 * popup or refills and enables them again.
 */
#include "screens/market/PopupCityMerchantSearchResult.h"

#include "commands/market/KivoSendDataMarket.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/market/TradedItem.h"
#include "state/Cost.h"
#include "state/market/MarketItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr int kOffers = 3;
const MarketItemData* found(int place) { return MarketItemDataManager::getInstance()->getSearchItemByIdx(place); }
// Widened before multiplying, since the product may not fit 32 bits: 3,000,000 pieces at 1,000
// make 3,000,000,000.
Cost priceOf(const MarketItemData& offer) { return {Currency::gold, int64_t{offer.count} * offer.price}; }

}  // namespace

PopupCityMerchantSearchResult::PopupCityMerchantSearchResult() {
    load("UI_Resources_Q/Xml/errand_popup3.xml");
    // Needs the buttons that load() has made, as it finds them by id.
    updateBuyBtn();
    news::hear<ItemSearchDone>(
        {this, [this](const ItemSearchDone& search) { search.isBought ? BackToGamePlay() : updateBuyBtn(); }});
}

void PopupCityMerchantSearchResult::createControl(UIResource* r) {
    // The place is copied into the handler; the offer itself is looked up at the tap, because the
    // list may have changed by then.
    if (r->name() == "box" && r->number() >= 0)
        return void(makeButton(r, {this, [this, place = r->number()] { onBtnBuy(place); }}, this));
    switch (hashStr(r->id)) {
        case hashStr("bg"):
            addText(createSprite("bg"), textOf("SCRIPT_CITY_MERCHANT_13"), part(0.5, 0.84), {.size = 15});
            break;
        case hashStr("giveup_buy"):
            addButton(r, textOf("SCRIPT_CITY_MERCHANT_15"), {this, &PopupCityMerchantSearchResult::BackToGamePlay});
            break;
        case hashStr("btn_close"): makeButton(r, {this, &PopupCityMerchantSearchResult::BackToGamePlay}, this); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupCityMerchantSearchResult::updateBuyBtn() {
    for (int i = 0; i < kOffers; ++i) {
        auto* button = dynamic_cast<cUIButton*>(element("box_" + std::to_string(i)));
        if (!button) continue;
        button->setEnable(true);  // if somebody else was faster, the others may still be had
        // Icon, count and price are children of the button and would pile up with each refill.
        button->removeChildren();
        const MarketItemData* offer = found(i);
        // A place without an offer is hidden, not removed, so a later refill can show it again.
        button->setVisible(offer);
        if (!offer) continue;
        addItemIcon(button, offer->kind, offer->id, 49, part(0.5, 0.65));
        addText(button, "x" + std::to_string(offer->count), part(0.75, 0.34),
                {.outline = 1, .outlineColor = engine::kWhite});
        addCost(button, priceOf(*offer), part(0.5, 0.14), {.size = 11});
        // A sold offer keeps its button enabled; onBtnBuy() is what turns the tap away.
        if (offer->state == MarketItemData::kSold)
            addPicture(button, "UI_Resources_Q/Image_Errand/icon_soldout", part(0.5, 0.5), {0.5f, 0.5f}, 100);
    }
}

void PopupCityMerchantSearchResult::onBtnBuy(int place) {
    const MarketItemData* offer = found(place);
    if (!offer || offer->state == MarketItemData::kSold) return;
    if (const Cost cost = priceOf(*offer); !cost.canPay()) return offerMoney(cost.currency);
    KivoSendDataMarket::callBuySearchItem(offer->registration);
    // Keeps a second purchase from being sent while the first is unanswered.
    for (int i = 0; i < kOffers; ++i)
        if (auto* button = dynamic_cast<cUIButton*>(element("box_" + std::to_string(i)))) button->setEnable(false);
}

static TourStop stop{"city merchant finds", [] {
                         auto* finds = MarketItemDataManager::getInstance();
                         // Earlier finds are dropped so that just these three fill the places: 5
                         // at 10, 6 at 11 and 7 at 12, for 50, 66 and 84 gold, the last one sold.
                         finds->removeAllSearchItem();
                         for (int i = 0; i < kOffers; ++i) {
                             MarketItemData offer;
                             offer.slot = i, offer.registration = i, offer.kind = 6, offer.id = 501,
                             offer.count = 5 + i, offer.price = 10 + i;
                             offer.state = i < 2 ? MarketItemData::kOnSale : MarketItemData::kSold;
                             finds->addSearchItem(offer);
                         }
                         return openPopup(new PopupCityMerchantSearchResult);
                     }};
