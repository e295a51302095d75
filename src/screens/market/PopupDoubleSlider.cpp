/*
 * Lets the player set count, price, password and advert for an item and puts it up for sale in the
 * slot chosen at the kiosk. Two pickers feed the total, and their values are read again when the
 * offer is sent. Password and advert exclude each other, which setPassword() and onBtnAdver()
 * enforce together. Whether the offer is advertised is kept nowhere but in the visibility of the
 * "icon_v" mark, so whatever shows or hides it changes what onBtnRegist() sends.
 */
#include "screens/market/PopupDoubleSlider.h"

#include "commands/market/KivoSendDataMarket.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/market/UIKiosk.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/AmountPicker.h"
#include "ui/Buttons.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/PopupPassword.h"

PopupDoubleSlider::PopupDoubleSlider(const InventoryItemData& item)
    : m_item(item), m_range(tradePriceOf(item.type, item.id)) {
    load("UI_Resources_Q/Xml/stand1_popup1.xml");
    addText(this, textOf("POPUP_KIOSK_REG_COUNT"), points(258, 242), {.size = 13});
    addText(this, textOf("POPUP_KIOSK_REG_COST"), points(258, 166), {.size = 13});
    m_count = addAmountPicker(this, 1, item.quantity, points(258, 204), {this, &PopupDoubleSlider::showTotal});
    m_price =
        addAmountPicker(this, m_range.least, m_range.most, points(258, 128), {this, &PopupDoubleSlider::showTotal});
    // Only now do the label from load() and both pickers exist, so this gives the first total.
    showTotal();
    const auto* stall = MarketItemDataManager::getInstance();
    // The countdown wants a moment on the player's clock, not a duration, so the remaining seconds
    // are added to the present time.
    if (!checkCanAdvertise())
        m_countdown.run(this, PlayerClock::sharedData()->get_totalsecond() + stall->getAdvertiseRemainTime(),
                        &PopupDoubleSlider::timeTick);
    // Setting the same password again brings the mark and the buy button in line with the new
    // right to advertise. Without a password it also ticks the mark.
    news::hear<AdvertsChanged>({this, [this] { setPassword(m_pin); }});  // one has been bought
    // Put off because the constructor ends before openPopup() gets the popup, and the tutorial
    // needs the boxes of its controls.
    once(0, {this, &PopupDoubleSlider::initGuideTutorial});
}

// Any one of three is enough: a rule that makes adverts free, an advert already paid for, or the
// stall's own permission.
bool PopupDoubleSlider::checkCanAdvertise() const {
    const auto* stall = MarketItemDataManager::getInstance();
    return KivoRuleData::sharedData()->getCashNewsAddFree() || stall->hasPaidAdvert() || stall->isCanAdvertise();
}

void PopupDoubleSlider::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_close"): makeButton(r, {this, &PopupDoubleSlider::BackToGamePlay}, this); break;
        case hashStr("btn_pass"):
            m_pinText = addText(makeButton(r, {this, [this] {
                                                   // The first handler receives the number entered; the
                                                   // second takes the password away, as 0 stands for
                                                   // none.
                                                   openPopup(new PopupPassword({this, &PopupDoubleSlider::setPassword},
                                                                               {this, [this] { setPassword(0); }}),
                                                             {.tag = Tag::named})
                                                       ->says(textOf("PIN_FOR_BUYERS"));
                                               }}, this),
                                textOf("POPUP_KIOSK_PW"), part(0.5, 0.55), {.size = 10});
            break;
        case hashStr("btn_adver"):
            makeButton(r, {this, &PopupDoubleSlider::onBtnAdver}, this);
            break;
        // The advert is on from the start if it can be had; otherwise the button that sells one is
        // shown in its place.
        case hashStr("icon_v"): createSprite("icon_v", checkCanAdvertise()); break;
        case hashStr("btn_cash"):
            addCost(makeButton(r, {this, &PopupDoubleSlider::onBtnRegCash}, this), {Currency::cash, 1}, part(0.5, 0.55),
                    {.size = 10});
            if (Node* button = element("btn_cash")) button->setVisible(!checkCanAdvertise());
            break;
        case hashStr("btn_reg2"):
            addButton(r, textOf("POPUP_KIOSK_RIGIST"), {this, &PopupDoubleSlider::onBtnRegist});
            break;
        case hashStr("item_box"):
            if (Sprite* box = createSprite("item_box")) {
                addItemIcon(box, m_item.type, m_item.id, 66, part(0.5, 0.56));
                addText(box, InventoryItemDataManager::getItemNameString(m_item.type, m_item.id), part(0.5, 0.11),
                        {.size = 10, .maxWidth = box->size().width * 0.9f});
            }
            break;
        case hashStr("sp_owned"):
            addText(createSprite("sp_owned"), textOf("POPUP_KIOSK_OWNED", m_item.quantity), part(0.5, 0.5),
                    {.size = 10, .maxWidth = 92});
            break;
        case hashStr("sp_cost"):
            if (Sprite* box = createSprite("sp_cost")) {
                addText(box, textOf("POPUP_KIOSK_REG_TOT_COST"), part(0.06, 0.5), {.size = 11, .anchor = {0, 0.5f}});
                m_total = addText(box, "", part(0.94, 0.5), {.size = 14, .anchor = {1, 0.5f}});
            }
            break;
        case hashStr("sp_adver"):
            if (Sprite* box = createSprite("sp_adver")) {
                addText(box, textOf("POPUP_KIOSK_ADVER"), part(0, 0.5), {.size = 11, .anchor = {0, 0.5f}});
                m_notice =
                    addText(box, textOf("POPUP_KIOSK_PASSWORD"), part(0, -0.5), {.size = 9, .anchor = {0, 0.5f}});
                m_rest = addText(box, "", part(0, -0.7), {.size = 9, .anchor = {0, 0.5f}});
                // Hidden until a tap on the advert button needs it to explain why a password rules
                // the advert out.
                if (m_notice) m_notice->setVisible(false);
            }
            break;
        default: createSprite(r->id.c_str());
    }
}

// Can be called at any time: it does nothing until the label and both pickers are there. The
// product is made in 64 bits, as count times price may exceed an int.
void PopupDoubleSlider::showTotal() {
    if (m_total && m_count && m_price)
        m_total->setText(KivoUtility::getPriceString(int64_t{m_count->value()} * m_price->value()));
}

// --- The advert

void PopupDoubleSlider::showAdvert(bool on) {
    if (Node* check = element("icon_v")) check->setVisible(on);
}

// Splits the seconds into minutes and seconds, so 125 left gives 2 and 5. The line goes blank once
// the wait is over or an advert has become possible sooner.
void PopupDoubleSlider::timeTick(int64_t left) {
    if (m_rest)
        m_rest->setText(left > 0 && !checkCanAdvertise() ? textOf("POPUP_KIOSK_AD_COOLTIME", left / 60 % 60, left % 60)
                                                         : "");
}

void PopupDoubleSlider::onBtnAdver() {
    if (!checkCanAdvertise()) return;
    // With a password set the mark stays as it is and the notice appears instead.
    if (m_pin > 0) return showFor(m_notice);
    const Node* check = element("icon_v");
    showAdvert(check && !check->isVisible());
}

void PopupDoubleSlider::onBtnRegCash() {
    const Cost cost{Currency::cash, 1};
    if (!cost.canPay()) return offerMoney(cost.currency, {this, &PopupDoubleSlider::BackToGamePlay});
    // Hidden at once so that a second tap can't pay twice; setPassword() decides later whether it
    // comes back.
    if (Node* button = element("btn_cash")) button->setVisible(false);
    KivoSendDataMarket::callMarketNewsRegCash(this);  // or the offer could go without the advert
}

// A number above 0 clears the mark and hides the buy button; 0 brings back whichever of them fits
// the right to advertise. The text is padded to four digits, so 42 reads 0042.
void PopupDoubleSlider::setPassword(int pin) {
    m_pin = pin;
    if (m_pinText) m_pinText->setText(pin > 0 ? std::string(MakeStr("%04d", pin)) : textOf("POPUP_KIOSK_PW"));
    showAdvert(pin == 0 && checkCanAdvertise());
    if (Node* button = element("btn_cash")) button->setVisible(pin == 0 && !checkCanAdvertise());
}

// --- The sale

void PopupDoubleSlider::onBtnRegist() {
    const auto* kiosk = findOnFloor<UIKiosk>();
    const MarketItemData* slot =
        kiosk ? MarketItemDataManager::getInstance()->getMarketItemBySlotNum(kiosk->chosenSlot()) : nullptr;
    // Without a kiosk, a slot or a lowest price above 0 nothing is sent, but the popup closes all
    // the same.
    if (slot && m_range.least > 0) {
        const Node* check = element("icon_v");
        // A copy, so the slot in the stall's data stays untouched while the rest of its fields go
        // along with the offer.
        MarketItemData sale = *slot;
        sale.kind = m_item.type;
        sale.id = m_item.id;
        sale.count = m_count->value();
        sale.price = m_price->value();
        sale.pin = m_pin;
        sale.isAdvertised = check && check->isVisible();
        KivoSendDataMarket::callMarketItemAdd(sale,
                                              GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kKiosk));
    }
    BackToGamePlay();
}

void PopupDoubleSlider::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // Both steps get their targets before resume(), which may need them right away. The second
    // also gets the handler of the offer button, so the tutorial can put the item up for sale
    // itself.
    tutorial->setObject(GuideTutorial::KioskStep::hearAboutPrice, {GuideTutorial::boxOf(m_count)});
    tutorial->setObject(GuideTutorial::KioskStep::offerGoods,
                        {GuideTutorial::boxOf(element("btn_reg2")), {this, &PopupDoubleSlider::onBtnRegist}});
    tutorial->resume();
}

// Opened this way there may be no kiosk on the floor, and then the offer button just closes the
// popup.
static TourStop stop{"stall offer", []() -> Node* {
                         constexpr int kRolls = 501;
                         return openPopup(
                             new PopupDoubleSlider(InventoryItemData(1, InventoryItemData::kGoods, kRolls, 20)));
                     }};
