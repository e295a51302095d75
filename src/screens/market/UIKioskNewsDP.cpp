/*
 * Draws one cell of the advert list: a player's advert, the merchant's banner, or a blank that
 * shows nothing and takes no taps. The constructor picks the layout by owner; loadSprite() lets
 * the base class create the controls and then adds the merchant's texts and countdown. A tap on
 * the card asks for the advertiser's stall, while a tap on the photo frame is left to the button
 * there.
 */
#include "screens/market/UIKioskNewsDP.h"

#include "commands/friends/KivoSendDataSocial.h"
#include "commands/market/KivoSendDataMarket.h"
#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "screens/market/TradedItem.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/friends/cFriendManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/UIBasePopup.h"
#include "ui/UserPhotoManager.h"

UIKioskNewsDP::UIKioskNewsDP(UIBasePopup& board, const MarketNewsData& advert)
    : PopupCell(&board, advert.owner == MarketNewsData::kMerchant ? "UI_Resources_Q/Xml/stand2_list_npc.xml"
                                                                  : "UI_Resources_Q/Xml/stand2_list.xml"),
      m_advert(advert) {}

void UIKioskNewsDP::loadSprite() {
    // Nothing is created for a blank, so element() has no controls to offer and m_time stays null.
    if (m_advert.isBlank) return;
    PopupCell::loadSprite();
    if (!isMerchants()) return;
    // The banner comes from createControl(), so it can be fetched only after the base class has
    // loaded the layout.
    Node* banner = element("main_bg");
    addText(banner, textOf("SCRIPT_STR_KIOSK_ZIRO"), part(0.5, 0.8),
            {.size = 14, .color = {81, 75, 65, 255}, .maxWidth = 130});
    m_time = addText(banner, "", part(0.5, 0.14), {.size = 10, .color = {83, 76, 66, 255}, .maxWidth = 130});
    // The end is the time of the current offer plus the reset interval from the rules; other cells
    // never start this countdown.
    m_countdown.run(
        this,
        MarketSlotDataManager::getInstance()->npcOfferTime() + KivoRuleData::sharedData()->getNpcSellItemResetTime(),
        &UIKioskNewsDP::timeTick);
}

void UIKioskNewsDP::timeTick(int64_t left) {
    if (m_time)
        m_time->setText(left > 0 ? textOf("SCRIPT_STR_KIOSK_CHANGE_TIME", left / 3600, left / 60 % 60, left % 60)
                                 : textOf("SCRIPT_STR_KIOSK_NEW"));
}

void UIKioskNewsDP::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("main_bg"):
            // The merchant's card gets no item or name here; loadSprite() writes on it instead.
            if (Sprite* card = createSprite("main_bg"); card && !isMerchants()) {
                addItemIcon(card, m_advert.kind, m_advert.id, 52, part(0.68, 0.54));
                addText(card, InventoryItemDataManager::getItemNameString(m_advert.kind, m_advert.id), part(0.5, 0.88),
                        {.maxWidth = 126});
            }
            break;
        case hashStr("qty_bg"):
            addText(createSprite("qty_bg"), MakeStr("x%d", m_advert.count), part(0.5, 0.5),
                    {.size = 11, .color = {116, 93, 67, 255}, .maxWidth = 34});
            break;
        case hashStr("bot_bg"):
            // The total for all pieces, widened before multiplying so that a large count times a
            // large price does not overflow 32 bits.
            addCost(createSprite("bot_bg"), {Currency::gold, int64_t{m_advert.count} * m_advert.price}, part(0.5, 0.5),
                    {.color = engine::kWhite});
            break;
        case hashStr("frame"):
            addButton(r, {this, [this] { KivoSendDataSocial::callGetUserProfile(member(), 3); }});
            showPhoto(element("frame"));
            break;
        default: createSprite(r->id.c_str());
    }
}

// Prefers the number in the friend record and falls back on the one that came with the advert, so
// profiles and photos work for strangers too.
int64_t UIKioskNewsDP::member() const {
    const tFriendInfo* host = cFriendManager::getInstance()->GetFriendInfoByUserID(m_advert.owner);
    return host ? host->llMemberNo : engine::toInt64(m_advert.ownerMember);
}

void UIKioskNewsDP::showPhoto(Node* frame) {
    if (!frame) return;
    put(UserPhotoManager::getInstance()->getUserPhoto(member(), 38, false), frame, part(0.5, 0.5));
    const tFriendInfo* host = cFriendManager::getInstance()->GetFriendInfoByUserID(m_advert.owner);
    // A stranger's frame ends with the photo: the nickname is in the friend record, and the badge
    // is shown only along with it.
    if (!host) return;
    // vipEnd is a moment on the player clock, not a duration; the badge is left out once that
    // moment is reached.
    if (m_advert.vipEnd > PlayerClock::sharedData()->get_totalsecond())
        if (Sprite* badge = addPicture(frame, "UI_Resources_Q/Image_Common/btn_vip3", part(0.52, 0.52)))
            badge->setScale(0.72f);
    addText(frame, host->szNickName, part(0.5, 0),
            {.size = 10, .outline = 1, .outlineColor = engine::kWhite, .maxWidth = 52});
}

bool UIKioskNewsDP::touchEndedWithLocation(Point at) {
    const Node *frame = element("frame"), *card = element("main_bg");  // the merchant's is as wide as two
    // Returning false over the frame leaves the tap to the profile button; otherwise one tap would
    // also open the stall.
    if (m_advert.isBlank || !card || !card->worldBox().contains(at) || (frame && frame->worldBox().contains(at)))
        return false;
    KivoSendDataMarket::callMarketList(m_advert.owner);
    // The merchant has no player profile to ask for, so his tap requests the stall alone.
    if (!isMerchants()) KivoSendDataSocial::callGetUserProfile(engine::toInt64(m_advert.ownerMember), 4);
    return true;
}
