/*
 * Shows one lot of goods with its count and whole price, and does what its button stands for: buy
 * it or take it back. Both ways of opening boil their data down to a Shown and pass a callback for
 * the deed, so the popup itself knows neither stalls nor merchants. Money and room are checked
 * before a purchase is even shown. On a press the popup closes first and the callback runs after
 * it; for a sale with a PIN this asks for the number, and enterPin then decides whether to buy.
 */
#include "screens/market/PopupKioskSub.h"

#include "commands/market/KivoSendDataMarket.h"
#include "core/KivoUtilityScene.h"
#include "core/Order.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/market/TradedItem.h"
#include "state/items/InventoryItemDataManager.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/dialogs/PopupPassword.h"

namespace {

constexpr int kWrongPinsADay = 5;

// The break goes in only once there is text before it: "a" and "b" give two lines, while an empty
// first string leaves no blank line at the top.
std::string lines(std::initializer_list<std::string> all) {
    std::string text;
    for (const std::string& one : all) text += (text.empty() ? "" : "\n") + one;
    return text;
}

void tellTooManyPins() { tell(lines({textOf("POPUP_KIOSK_PW_WRONG4"), textOf("POPUP_KIOSK_PW_WRONG5")})); }

// A right PIN goes along with the purchase and leaves the count of wrong ones alone. A wrong one
// is counted first and the new count decides the answer: at 4 the player reads 4 of 5, at 5 that
// there were too many.
void enterPin(const MarketItemData& sale, int64_t owner, int pin) {
    auto* stall = MarketItemDataManager::getInstance();
    if (pin == sale.pin) return KivoSendDataMarket::callMarketItemBuy(sale.registration, owner, pin);
    const int wrong = stall->setWrongPassInputRecodeAndReturnCount(owner);
    if (wrong >= kWrongPinsADay) return tellTooManyPins();
    tell(lines({textOf("POPUP_KIOSK_PW_WRONG"), textOf("POPUP_KIOSK_PW_WRONG1", kWrongPinsADay),
                textOf("POPUP_KIOSK_PW_WRONG2"), textOf("POPUP_KIOSK_PW_WRONG3", wrong, kWrongPinsADay)}));
}

// A pin below 1 means that none is set, so the purchase goes out at once with 0.
void buy(const MarketItemData& sale, int64_t owner) {
    if (sale.pin < 1) return KivoSendDataMarket::callMarketItemBuy(sale.registration, owner, 0);
    // Asked before the PIN popup opens, so that a player who has used up his tries can't enter
    // another. The count goes by owner, not by sale: wrong tries at one item also use up those for
    // the rest of the stall.
    if (MarketItemDataManager::getInstance()->getWorngPassInputCount(owner) >= kWrongPinsADay) return tellTooManyPins();
    // The sale is captured as a copy, since the PIN is entered long after this call has returned.
    openPopup(new PopupPassword({KivoUtility::floorNode(), [sale, owner](int pin) { enterPin(sale, owner, pin); }}),
              {.tag = Tag::named})
        ->says(textOf("PIN_ASKED"));
}

}  // namespace

bool PopupKioskSub::lacksMoney(const Shown& shown) {
    if (shown.price.canPay()) return false;
    offerMoney(shown.price.currency);
    return true;
}

bool PopupKioskSub::lacksRoom(const Shown& shown) {
    if (InventoryItemDataManager::getInstance()->checkCanReciveItme(shown.kind, shown.id, shown.count)) return false;
    tell(textOf("POPUP_MENT_NEED_MORE_INVEN"));
    return true;
}

void PopupKioskSub::open(const MarketItemData& sale, int64_t owner) {
    Node* floor = KivoUtility::floorNode();
    // The count is widened before it is multiplied, so the product is worked out in 64 bits: 1000
    // pieces at 3000000 make 3000000000, more than a 32-bit int holds.
    const Shown shown{sale.kind, sale.id, sale.count, {Currency::gold, int64_t{sale.count} * sale.price}};
    // Only the player's own sale passes its PIN on to be shown. For another's stall Shown keeps
    // pin at 0, so the buyer isn't told the number he will be asked for.
    if (owner == kOwnStall)
        openPopup(
            new PopupKioskSub({shown.kind, shown.id, shown.count, shown.price, sale.pin}, "POPUP_KIOSK_CANCEL",
                              {floor, [key = sale.registration] { KivoSendDataMarket::callMarketItemCancel(key); }}),
            {.tag = Tag::trade, .z = Z::screen});
    else if (!lacksMoney(shown) && !lacksRoom(shown))
        openPopup(new PopupKioskSub(shown, "POPUP_KIOSK_BUY", {floor, [sale, owner] { buy(sale, owner); }}),
                  {.tag = Tag::trade, .z = Z::screen});
}

void PopupKioskSub::open(const NpcMarketItemData& goods, bool isCitys) {
    const Shown shown{goods.kind, goods.number, goods.quantity, {currencyFrom1(goods.costType), goods.cost}};
    if (goods.bought == 1 || lacksRoom(shown) || lacksMoney(shown)) return;  // gems would not make room
    const auto buyThem = [goods, isCitys] {  // unless he has brought others meanwhile
        // The offer is read when the button is pressed, not when the popup opens, because the list
        // may have been replaced in between.
        const auto* merchants = MarketSlotDataManager::getInstance();
        const auto& offer = isCitys ? merchants->cityOffer() : merchants->npcOffer();
        const auto isStillThere = [&](const NpcMarketItemData& one) {
            // The id alone won't do, as the purchase is sent by id only: if the same id now stands
            // for other goods, or costs 30 where the popup showed 20, the player would get what he
            // did not agree to.
            return one.id == goods.id && one.isSameGoods(goods) && one.cost == goods.cost && one.bought != 1;
        };
        if (firstOf(offer, isStillThere)) KivoSendDataMarket::callNpcMarketBuy(goods.id, isCitys);
        else tell(textOf("SCRIPT_CITY_MERCHANT_17"));
    };
    openPopup(new PopupKioskSub(shown, "POPUP_KIOSK_BUY", {KivoUtility::floorNode(), buyThem}),
              {.tag = Tag::trade, .z = Z::screen});
}

// The caption is kept as a bare pointer, so it has to outlive the popup; the callers here pass
// literals. The fields are set before load, since createControl reads them.
PopupKioskSub::PopupKioskSub(const Shown& shown, const char* caption, Callback<> taken)
    : m_shown(shown), m_caption(caption), m_taken(std::move(taken)) {
    load("UI_Resources_Q/Xml/stand1_popup2.xml");
}

void PopupKioskSub::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, &PopupKioskSub::BackToGamePlay}, this); break;
        case hashStr("btn_cancel"):
            addButton(r, textOf(m_caption), {this, [this] {
                                                 // Copied out first, so that nothing of this popup is
                                                 // touched after it has closed.
                                                 const auto taken = m_taken;
                                                 BackToGamePlay();
                                                 taken();
                                             }});
            break;
        case hashStr("item_box"):
            addItemIcon(createSprite("item_box"), m_shown.kind, m_shown.id, 66, part(0.5, 0.5));
            break;
        case hashStr("pop_bg"):
            if (Sprite* window = createSprite("pop_bg")) {
                addText(window, InventoryItemDataManager::getItemNameString(m_shown.kind, m_shown.id), points(196, 152),
                        {.size = 14, .maxWidth = 150});
                // The PIN is appended to the count only if there is one, and shares its label.
                const std::string count = textOf("POPUP_KIOSK_REG_COUNT2", m_shown.count),
                                  pin = m_shown.pin > 0 ? textOf("PIN_OF_OFFER", m_shown.pin) : "";
                addText(window, count + pin, points(196, 128), {.color = {116, 93, 67, 255}, .maxWidth = 150});
                addCost(window, m_shown.price, points(196, 98), {.size = 16});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

// Shows 5 pieces at 12, thus a price of 60, with a PIN. open returns nothing, so the popup is
// looked up on the floor afterwards.
static TourStop stop{"stall goods", []() -> Node* {
                         MarketItemData sale;
                         sale.kind = InventoryItemData::kGoods;
                         sale.id = 501;
                         sale.count = 5;
                         sale.price = 12;
                         sale.pin = 123;
                         PopupKioskSub::open(sale, PopupKioskSub::kOwnStall);
                         return findOnFloor<PopupKioskSub>();
                     }};
