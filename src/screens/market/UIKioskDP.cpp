/*
 * Draws one cell of a stall and answers taps on it, for two kinds of record: a slot with a
 * player's sale, or a bundle of the merchant's goods. The constructor sets m_isGoods, which tells
 * which of the two records holds data, and isState() and hasItem() consult it before they read
 * m_sale.state. createControl() turns the state into sprites; a tap goes through
 * touchEndedWithLocation() to onSelectDPBox(), which picks the action by that same state. Buying a
 * slot or more listings passes through askFor(), so no such request goes out before the player has
 * agreed to the price.
 */
#include "screens/market/UIKioskDP.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/Format.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "screens/hud/UIMain.h"
#include "screens/market/PopupKioskSub.h"
#include "screens/market/TradedItem.h"
#include "screens/market/UIKiosk.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/friends/cFriendManager.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

// Looks up the price by the current slot level. A level without a row gives 0, which
// onSelectLockDp() takes to mean that no slot is left to buy.
Cost slotPrice() {
    const auto* slots = MarketSlotDataManager::getInstance();
    const MarketSlotData* row = slots->getItemByLevel(slots->getMarketSlotLevel());
    return {Currency::cash, row ? row->cashCost : 0};
}

// A player who cannot pay is never asked: he gets an offer for the currency he lacks, and `yes` is
// dropped.
void askFor(const char* question, const Cost& cost, Callback<> yes) {
    if (!cost.canPay()) return offerMoney(cost.currency);
    ask(textOf(question), std::move(yes))->setCostBar(cost);
}

}  // namespace

UIKioskDP::UIKioskDP(UIKiosk& kiosk, const MarketItemData& sale)
    : PopupCell(&kiosk, "UI_Resources_Q/Xml/stand1_list.xml"),
      m_sale(sale),
      m_isGoods(false),
      m_isOwn(kiosk.isOwn()),
      m_owner(kiosk.owner()) {}

// m_isOwn is false here whatever the kiosk says, which shuts off the branches meant for the
// stall's owner.
UIKioskDP::UIKioskDP(UIKiosk& kiosk, const NpcMarketItemData& goods)
    : PopupCell(&kiosk, "UI_Resources_Q/Xml/stand1_list.xml"),
      m_goods(goods),
      m_isGoods(true),
      m_isOwn(false),
      m_owner(kiosk.owner()) {}

void UIKioskDP::createControl(UIResource* r) {
    const bool isEmpty = isState(MarketItemData::kEmpty), isLocked = isState(MarketItemData::kLocked);
    // The merchant's cost is for the whole bundle, so quantity is not multiplied in. A player's
    // price is per piece, and the count is widened first: 999 pieces at 5,000,000 make
    // 4,995,000,000, too much for 32 bits.
    const Cost price = m_isGoods ? Cost{currencyFrom1(m_goods.costType), m_goods.cost}
                                 : Cost{Currency::gold, int64_t{m_sale.count} * m_sale.price};
    // Creates the sprite only in the states that need it. touchEndedWithLocation() relies on this:
    // a "frame" exists only on a sold slot, so finding one proves that m_sale has a buyer.
    const auto addIf = [&](bool wanted) { return wanted ? createSprite(r->id.c_str()) : nullptr; };
    switch (hashStr(r->id)) {
        case hashStr("sp_bg"):
            if (Sprite* box = addIf(!isLocked); box && hasItem())
                addItemIcon(box, m_isGoods ? m_goods.kind : m_sale.kind, m_isGoods ? m_goods.number : m_sale.id, 60,
                            part(0.5, 0.58));
            break;
        case hashStr("sp_price"):
            addCost(addIf(hasItem()), price, part(0.5, 0.5), {.size = 11, .color = engine::kWhite});
            break;
        case hashStr("lock_bg"):
            // Visitors see the lock without a price, as only the owner can buy the slot.
            if (Sprite* plate = addIf(isLocked); m_isOwn) addCost(plate, slotPrice(), part(0.5, 0.24), {.size = 12});
            break;
        case hashStr("sp_plus"): addIf(isEmpty && m_isOwn); break;
        case hashStr("reg_text"):
            addText(addIf(isEmpty && m_isOwn), textOf("KIOSK_REGISTER"), part(0.5, 0.5), {.size = 10, .maxWidth = 84});
            break;
        case hashStr("sp_pass"): addIf(hasItem() && !m_isGoods && m_sale.pin > 0); break;
        case hashStr("sp_cntbar"):
            addText(addIf(hasItem()), MakeStr("x%d", m_isGoods ? m_goods.quantity : m_sale.count), part(0.5, 0.5),
                    {.color = isRaised() ? Color{38, 110, 36, 255} : Color{116, 93, 67, 255}, .maxWidth = 32});
            break;
        case hashStr("sp_soldout"):
            addText(addIf(m_isGoods ? m_goods.bought == 1 : isState(MarketItemData::kSold)), textOf("KIOSK_SOLD"),
                    part(0.5, 0.5), {.size = 11, .color = engine::kWhite, .maxWidth = 88});
            break;
        case hashStr("frame"):
            if (Sprite* frame = addIf(isState(MarketItemData::kSold)))
                put(UserPhotoManager::getInstance()->getUserPhoto(engine::toInt64(m_sale.buyerMember), 26, false),
                    frame, part(0.5, 0.5));
            break;
    }
}

// The merchant has brought more than usual.
bool UIKioskDP::isRaised() const {
    return m_isGoods && !MarketSlotDataManager::getInstance()->isOriginData(
                            m_goods.kind, m_goods.number, m_goods.quantity, m_goods.costType, m_goods.cost);
}

bool UIKioskDP::touchEndedWithLocation(Point at) {
    if (!worldBox().contains(at)) return false;
    // The photo lies within the cell, so it has to be tested first; otherwise a tap on it would
    // collect the sale instead of showing the buyer.
    if (const Node* photo = element("frame"); photo && photo->worldBox().contains(at)) {
        // A buyer among the friends is looked up by his friend record; for others the member
        // number is parsed from the sale itself.
        const tFriendInfo* buyer = cFriendManager::getInstance()->GetFriendInfoByUserID(m_sale.buyer);
        KivoSendDataSocial::callGetUserProfile(buyer ? buyer->llMemberNo : engine::toInt64(m_sale.buyerMember),
                                               KivoSendDataSocial::kCard);
        return true;
    }
    // The tap counts as handled even where nothing follows, as on a visitor's tap on an empty
    // slot.
    onSelectDPBox();
    return true;
}

void UIKioskDP::onSelectDPBox() {
    if (m_isGoods) return PopupKioskSub::open(m_goods, false);
    switch (m_sale.state) {
        case MarketItemData::kLocked:
            if (m_isOwn) onSelectLockDp();
            break;
        case MarketItemData::kEmpty:
            if (m_isOwn) choose();
            break;
        case MarketItemData::kOnSale: PopupKioskSub::open(m_sale, m_isOwn ? PopupKioskSub::kOwnStall : m_owner); break;
        case MarketItemData::kSold:
            if (m_isOwn) KivoSendDataMarket::callMarketItemComplete(m_sale.registration);
            break;
    }
}

void UIKioskDP::onSelectLockDp() {
    const Cost cost = slotPrice();
    if (cost.amount < 1) return;                 // there are no more
    // The callback holds its own copy of the cost, so the amount sent is the one the question
    // showed, and it needs nothing from this cell.
    askFor("POPUP_KIOSK_EXTEND_01", cost,
           {popup(), [cost] { KivoSendDataMarket::callMarketSlotBuy(static_cast<int>(cost.amount)); }});
}

void UIKioskDP::choose() {
    // With no listings left for the day, the tap leads to buying more, and the inventory stays
    // shut.
    if (MarketSlotDataManager::getInstance()->sellCountLeft < 1)
        return askFor("POPUP_KIOSK_EXTEND_03", {Currency::cash, KivoRuleData::sharedData()->getKioskRegCash()},
                      {popup(), [] {  // midnight may have brought others
                           // The count is read again when the player agrees, since the question
                           // may have stood open for a while; if listings are back, nothing is
                           // bought.
                           if (MarketSlotDataManager::getInstance()->sellCountLeft < 1)
                               KivoSendDataMarket::callMarketAddCountBuy();
                       }});
    auto* kiosk = dynamic_cast<UIKiosk*>(popup());
    UIMain* hud = KivoUtility::getUIMain();
    if (!kiosk || !hud) return;
    // The kiosk is told the slot before the inventory opens, because the inventory call itself
    // carries no slot.
    kiosk->chooseSlot(m_sale.slot);
    hud->onBtnInventory();
}
