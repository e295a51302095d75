/*
 * Shows the goods of the city's merchant and lets the player hire him and send him searching.
 * Which buttons stand is worked out afresh by showButtons from two end times: on opening, on news
 * of a hire, after a search and when one of their countdowns runs out. The goods go round
 * separately: refreshScroll fills the list and starts a countdown, which at its end asks the
 * server for others, and news of a changed offer leads back to refreshScroll.
 */
#include "screens/market/UICityMerchant.h"

#include <algorithm>
#include <utility>

#include "commands/market/KivoSendDataMarket.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Settings.h"
#include "screens/market/PopupCityMerchantHire.h"
#include "screens/market/PopupCityMerchantSearchResult.h"
#include "screens/market/PopupItemSearch.h"
#include "screens/market/PopupKioskSub.h"
#include "screens/market/TradedItem.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/PopupCell.h"

namespace {

int64_t now() { return PlayerClock::sharedData()->get_totalsecond(); }
MarketSlotDataManager& merchants() { return *MarketSlotDataManager::getInstance(); }

// Splits seconds into hours, minutes and seconds: 3725 gives 1, 2 and 5. The hours aren't wrapped
// into days, so 90000 starts with 25.
std::string timeText(const char* key, int64_t left) { return textOf(key, left / 3600, left / 60 % 60, left % 60); }

class UICityMerchantDP : public PopupCell {
public:
    // The cell keeps its own copy of the goods, so what it hands to PopupKioskSub is what it
    // shows, even if the offer has been replaced since.
    UICityMerchantDP(UIBasePopup& shop, const NpcMarketItemData& goods)
        : PopupCell(&shop, "UI_Resources_Q/Xml/errand_list.xml"), m_goods(goods) {}

    void createControl(UIResource* r) override {
        switch (hashStr(r->id)) {
            case hashStr("sp_bg"):
                if (Sprite* card = createSprite("sp_bg")) {
                    addItemIcon(card, m_goods.kind, m_goods.number, 48, part(0.5, 0.65));
                    addText(card, "x" + std::to_string(m_goods.quantity), part(0.75, 0.38),
                            {.size = 10, .outline = 1, .outlineColor = engine::kWhite});
                    addCost(card, {currencyFrom1(m_goods.costType), m_goods.cost}, part(0.5, 0.15), {.size = 11});
                }
                break;
            // The sprite is made only for goods already bought, so the others have nothing lying
            // over them.
            case hashStr("sp_soldout"):
                if (m_goods.bought == 1)
                    addText(createSprite("sp_soldout"), textOf("KIOSK_SOLD"), part(0.5, 0.5),
                            {.size = 11, .color = engine::kWhite});
                break;
        }
    }
    // Sold goods are passed on too; PopupKioskSub::open turns them away without opening anything.
    bool touchEndedWithLocation(Point at) override {
        if (!worldBox().contains(at)) return false;
        PopupKioskSub::open(m_goods, true);
        return true;
    }

private:
    const NpcMarketItemData m_goods;
};

}  // namespace

// load comes before showButtons, which looks the elements up by their ids.
UICityMerchant::UICityMerchant() {
    load("UI_Resources_Q/Xml/errand.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.77, 0.955));
    showButtons();
    // With nothing to show yet the list is only asked for, and the news of the changed offer fills
    // it; otherwise what is held is shown at once.
    if (merchants().cityOffer().empty()) KivoSendDataMarket::callNpcMarketList(false, true);
    else refreshScroll();
    // The same news is told for the merchant who visits the player's stall, and that offer isn't
    // shown here.
    news::hear<MerchantChanged>({this, [this](const MerchantChanged& merchant) {
                                     if (merchant.isCitys) refreshScroll();
                                 }});
    news::hear<CityMerchantHired>({this, &UICityMerchant::showButtons});
    news::hear<ItemSearchDone>({this, [this](const ItemSearchDone& search) { searchDone(search.isBought); }});
}

// The buttons for hiring, searching and resting are all made, whatever the state; showButtons then
// shows the one that fits. The labels for the times start empty and get their text from the ticks.
void UICityMerchant::createControl(UIResource* r) {
    constexpr TextLook kTime{.size = 11, .color = {78, 54, 23, 255}, .maxWidth = 170};
    switch (hashStr(r->id)) {
        case hashStr("btn_no"): makeButton(r, {this, &UICityMerchant::BackToGamePlay}, this); break;
        case hashStr("btn_hire"):
            addButton(
                r, textOf("DESC_EMPLOYEES_MENT_06"),
                {this, [] { openPopup(new PopupCityMerchantHire, {.tag = Tag::cityMerchantHire, .z = Z::screen}); }});
            break;
        case hashStr("btn_search"):
            addButton(r, textOf("SCRIPT_CITY_MERCHANT_03"),
                      {this, [] {
                           openPopup(new PopupItemSearch(engine::settings::flag("CITY_MERC_VIEW")),
                                     {.tag = Tag::itemSearch, .z = Z::screen});
                       }});
            break;
        case hashStr("btn_cooltime"):
            m_restTime = addText(createSprite(r->id.c_str()), "", part(0.5, 0.55), {.color = {255, 243, 220, 255}});
            break;
        case hashStr("sp_merchant"):
            addText(createSprite(r->id.c_str()), textOf("SCRIPT_CITY_MERCHANT_02"), part(0.5, 0.12),
                    {.size = 13, .maxWidth = 150});
            break;
        case hashStr("sp_hiretime"):
            m_hireTime = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5), kTime);
            break;
        case hashStr("sp_goodstime"):
            m_goodsTime = addText(createSprite(r->id.c_str()), "", part(0.5, 0.5), kTime);
            break;
        default: createSprite(r->id.c_str());
    }
}

// --- Hired, he searches; after a search he rests.

void UICityMerchant::showButtons() {
    const int64_t hired = merchants().getCityMerchantHireEndTime(),
                  rests = MarketItemDataManager::getInstance()->searchRestEnd;
    // Rest counts only while he is hired. Hired until 1000 and resting until 1200, at 900 he shows
    // the rest; at 1000 the button to hire him is back, though 200 seconds of rest are left.
    const bool isHired = hired > now(), isResting = isHired && rests > now();
    const auto show = [this](const char* id, bool on) {
        if (Node* node = element(id)) node->setVisible(on);
    };
    show("btn_hire", !isHired);
    show("btn_search", isHired && !isResting);
    show("btn_cooltime", isResting);
    show("sp_hiretime", isHired);
    // A countdown is started only for an end still ahead of now(). The ticks call showButtons when
    // their time is up, and without this test that would start the same countdown over again.
    if (isHired) m_hire.run(this, hired, &UICityMerchant::hireTick);
    if (isResting) m_rest.run(this, rests, &UICityMerchant::searchTick);
}

// The last tick writes no text: it hands over to showButtons, which hides this label and offers
// the hire again.
void UICityMerchant::hireTick(int64_t left) {
    if (left <= 0) return showButtons();
    if (m_hireTime) m_hireTime->setText(timeText("SCRIPT_CITY_MERCHANT_01", left));
}

void UICityMerchant::searchTick(int64_t left) {
    if (left <= 0) return showButtons();
    if (m_restTime) m_restTime->setText(KivoUtility::clockText(left));
}

// The buttons come first whatever the outcome, since a search may have set a new end of rest.
void UICityMerchant::searchDone(bool isBought) {
    showButtons();
    // Tested before the empty list, so a result popup that is already open is neither doubled nor
    // talked over, even when nothing is left in it.
    if (isBought || findOnFloor<PopupCityMerchantSearchResult>()) return;
    if (MarketItemDataManager::getInstance()->getSearchItemList().empty())
        return tell(textOf("SCRIPT_CITY_MERCHANT_04"));
    openPopup(new PopupCityMerchantSearchResult);
}

// --- His own goods

void UICityMerchant::refreshScroll() {
    // Goods have arrived, so the next time they run out the server may be asked again.
    m_isRenewing = false;
    fillList({.cell = {87, 100}, .visible = 4, .at = {250, 118}, .horizontal = true}, merchants().cityOffer(),
             [this](const NpcMarketItemData& goods) { return new UICityMerchantDP(*this, goods); });
    const auto rules = KivoRuleData::sharedData()->getCityMerchantResetCashData();
    // The first rule is the number of seconds an offer lasts: one from 1000 with a rule of 3600
    // ends at 4600. Without rules no countdown starts.
    if (!rules.empty()) m_goods.run(this, merchants().cityOfferTime() + rules[0], &UICityMerchant::goodsTick);
}

void UICityMerchant::goodsTick(int64_t left) {
    // Ticks may come after the end while the answer is awaited; the text then stays at zero
    // instead of counting below it.
    if (m_goodsTime) m_goodsTime->setText(timeText("SCRIPT_CITY_MERCHANT_05", std::max<int64_t>(0, left)));
    // The order matters: the flag is set only once the time is up. exchange returns the old value,
    // so of ticks with 1, 0 and -1 left only the one with 0 sends the request.
    if (left <= 0 && !std::exchange(m_isRenewing, true)) KivoSendDataMarket::callNpcMarketSave(true, false);
}

// It opens with the answer that tells whether he is hired.
static TourStop stop{"city merchant",
                     [] { return openPopup(new UICityMerchant, {.tag = Tag::cityMerchant, .z = Z::panel}); }, 2};
