/*
 * Draws the card of one rider and turns its buttons into questions for the player. A key of -1
 * marks a rider for sale; with another key the card looks up the player's record whenever it needs
 * it, instead of keeping a pointer. While the card is built, the record, the player's level and
 * the price decide which buttons exist. The handlers check again what may have changed since, and
 * then open a popup that carries the rider's number or key. Nothing here changes the riders or the
 * money itself.
 */
#include "screens/farm/UIRiderDP.h"

#include "data/StringDefineDataManager.h"
#include "data/riders/RiderDataManager.h"
#include "data/riders/RiderZoneDataManager.h"
#include "engine/Widget.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupManager.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/dialogs/PopupXmlOneButton.h"
#include "screens/dialogs/PopupXmlTwoButton.h"
#include "state/Cost.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/riders/RiderInven.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"

namespace {

void notice(int kind) { openPopup(new PopupXmlOneButton(kind)); }

// The one place where a price and its currency are put together, so the button, the check and the
// question agree.
Cost priceOf(const RiderData& rider) { return {currencyFrom1(rider.priceType), rider.price}; }

}  // namespace

// A record picks the layout of the player's own riders, null that of the store. The rider's data
// is held by reference and must outlive the card, while of the record just the key is copied.
UIRiderDP::UIRiderDP(UIBasePopup* screen, const RiderData& rider, const InvenRiderInfo* own)
    : PopupCell(screen, own ? "UI_Resources_brask/Xml/shop_delivery_list.xml"
                            : "UI_Resources_brask/Xml/shop_delivery_list1.xml"),
      m_rider(rider),
      m_key(own ? own->key : -1) {}

// Can be null when the record is gone by the time of a tap, so callers check before they use it.
const InvenRiderInfo* UIRiderDP::own() const { return RiderInven::getInstance()->getInvenRiderByDBKey(m_key); }

// Concerns riders for sale alone. One who needs level 10 is locked at level 9 and free at level
// 10.
bool UIRiderDP::isLocked() const { return m_key == -1 && PlayerMoney::sharedData()->getM_level() < m_rider.level; }

// Elements whose condition fails are left out, not hidden, so the card has to be built again when
// the rider's state changes. The list of the screen does this by making new cards.
void UIRiderDP::createControl(UIResource* r) {
    const InvenRiderInfo* mine = own();
    const bool isPlaced = mine && mine->isPlaced, isForCash = priceOf(m_rider).currency == Currency::cash;
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_buy"):
            // A rider for sale is offered once: if he is learned already, sp_acquired takes the
            // place of the button, and below his level there is no button but a lock.
            if (m_key == -1 && !isLocked() && !RiderInven::getInstance()->isLearned(m_rider.number))
                if (Node* button = addButton(r, {this, &UIRiderDP::buy})) {
                    addText(button, textOf("DESC_RIDER_BUY"), part(0.5, 0.3));
                    addCost(button, priceOf(m_rider), part(0.5, 0.7));
                }
            break;
        case hashStr("sp_acquired"):
            if (m_key == -1 && RiderInven::getInstance()->isLearned(m_rider.number))
                addText(createSprite(r->id.c_str()), textOf("RIDER_YOURS"), part(0.5, 0.5), {.color = engine::kWhite});
            break;
        case hashStr("btn_manage"):
            // This button and btn_keep exclude each other: the first is for a rider who is not
            // placed, the second for one who is.
            if (mine && !isPlaced) addButton(r, textOf("SCRIPT_SHOPDECO_CIRCLE_2"), {this, [this] { place(true); }});
            break;
        case hashStr("btn_keep"):
            if (isPlaced) addButton(r, textOf("SCRIPT_SHOPDECO_CIRCLE_5"), {this, [this] { place(false); }});
            break;
        case hashStr("btn_sell"):
            // Riders priced in cash get no sell button, and a placed rider has to be put away
            // first.
            if (mine && !isPlaced && !isForCash)
                addButton(r, textOf("SCRIPT_SHOPDECO_CIRCLE_4"), {this, &UIRiderDP::sell});
            break;
        case hashStr("sp_lock"):
            if (Sprite* lock = isLocked() ? createSprite(r->id.c_str()) : nullptr) {
                // Above the figure and the name, which are both added at 1.
                lock->setZ(3);
                addText(lock, textOf("DESC_RIDER_LEVEL", m_rider.level), part(0.5, 0.12),
                        {.size = 13, .color = engine::kWhite, .maxWidth = 110});
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

// The base call comes first, because the figure and the name are hung on sp_bg, which has to exist
// by then.
void UIRiderDP::loadSprite() {
    PopupCell::loadSprite();
    showCharacter();
    addText(element("sp_bg"), m_rider.name, points(70, 214), {.color = {230, 228, 227, 255}, .maxWidth = 120, .z = 1});
}

void UIRiderDP::showCharacter() {
    constexpr int kWaits = 0;
    Node* card = element("sp_bg");
    if (!card) return;
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(0, kWaits, false);
    figure->setSetClothes(m_rider.clothes);
    figure->setScale(2);
    put(figure, card, points(20, 75), {0, 0}, 1);
}

// --- What the buttons ask

void UIRiderDP::buy() {
    const Cost price = priceOf(m_rider);
    // Too little money leads to an offer of the missing currency instead of the question. The
    // callback holds the screen and not this card, since the card may be replaced while the offer
    // is open.
    if (!price.canPay()) return offerMoney(price.currency, {popup(), [screen = popup()] { screen->BackToGamePlay(); }});
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kBuyRider,
                                    {.text = m_rider.name, .price = price, .id = m_rider.number}),
              {.tag = Tag::question});
}

void UIRiderDP::sell() {
    const InvenRiderInfo* mine = own();
    if (!mine) return;
    // Checked again although the button is made for riders who are not placed: he may have been
    // placed or sent off since the card was built.
    if (mine->isPlaced || mine->task != 0) return notice(PopupXmlOneButton::kRiderWorks);
    // A hired rider brings back a tenth of his price in gold, rounded down: 1250 gives 125, and 9
    // gives 0. One who is not hired brings nothing.
    const Cost back{Currency::gold, mine->isHired ? m_rider.price / 10 : 0};
    openPopup(new PopupXmlTwoButton(PopupXmlTwoButton::kSellRider,
                                    {.text = m_rider.name, .price = back, .key = m_key}),
              {.tag = Tag::question});
}

// Each part of town that riders reach brings a place for one more of them.
void UIRiderDP::offerPlace() {
    constexpr unsigned kNextRider = 90;
    const PlayerFloors& player = *PlayerFloors::sharedData();
    // The zone after the newest open one. Null means there is none left, and so no further place
    // to win.
    const RiderZoneData* next =
        RiderZoneDataManager::getInstance()->getDataByZone(player.getRecentOpenDeliveryZone() + 1);
    if (!next) return notice(PopupXmlOneButton::kNoRiderPlace);
    // The next zone exists but needs a higher level, so the player gets a notice. From that level
    // on he is asked about opening the zone.
    if (PlayerMoney::sharedData()->getM_level() < next->unlockLevel)
        return PopupManager::getInstance()->pushPopupOneButton(kNextRider);
    openPopup(new PopupTwoButton(PopupTwoButton::kDeliveryZone), {.tag = Tag::question});
}

// Serves both directions, on the map and off it. A rider with a task can't be moved either way,
// and the limit on places is tested just for placing.
void UIRiderDP::place(bool onMap) {
    const InvenRiderInfo* mine = own();
    if (!mine) return;
    if (mine->task != 0) return notice(PopupXmlOneButton::kRiderOnTheRoad);
    // Serves as the limit on placed riders. With zone 2 open and two riders placed, a third may
    // still be asked for; with three placed, 2 < 3 holds and the player is offered a new place.
    const int zone = PlayerFloors::sharedData()->getRecentOpenDeliveryZone();
    // Whoever is still to be hired brings his own place.
    if (onMap && mine->isHired && zone < RiderInven::getInstance()->getBatchRiderCount()) return offerPlace();
    openPopup(new PopupXmlTwoButton(onMap ? PopupXmlTwoButton::kPlaceRider : PopupXmlTwoButton::kKeepRider,
                                    {.text = m_rider.name, .key = m_key}),
              {.tag = Tag::question});
}
