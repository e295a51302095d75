/*
 * Draws the card of one lucky box and leads a tap on its price up to the question whether to buy.
 * Everything is read from the box's row in the table; the level, the VIP state and the number
 * bought decide what is added to it. A tap on the price checks the conditions one after another
 * and stops at the first that fails, telling the player why or offering a way to meet it. The
 * purchase itself is left to PopupTwoButton. Boxes paid with real tickets take their own path for
 * price and check, and show no bonuses.
 */
#include "screens/shop/UILuckyBoxDP.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/furniture/FuncFurDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/dialogs/Offers.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/shop/UILuckyBoxPopup.h"
#include "state/Cost.h"
#include "state/player/PlayerMoney.h"
#include "state/shop/LuckyBoxDataManager.h"
#include "state/shop/PackageItemDataManager.h"
#include "state/shop/RealTicketDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

constexpr int kRealTickets = 99;                       // among the table's currencies
constexpr Color kPale{254, 237, 195, 255}, kBrown{75, 50, 28, 255};
// The place in this list is also the place in LuckyBoxBonus::rewards, so the two must keep the
// same order: the reward at place 1 is the one for 10 purchases.
constexpr int kBonusCounts[] = {2, 10, 25, 50};        // purchases of one box, and the four bonuses for them

// Compares with the player's level at the moment of the call. The lock on the card is drawn once,
// but a tap asks again, so a level gained meanwhile counts.
bool isLocked(const LuckyBoxList& box) { return PlayerMoney::sharedData()->getM_level() < box.level; }

// Puts the small picture in front of a bonus line at the height y. A kind that isn't listed gets
// no picture, and its text stands alone.
void addBonusIcon(Node* window, const LuckyBoxBonus::Reward& reward, double y) {
    enum { kGold = 1, kCash, kFurniture, kBox = 10 };
    constexpr double kX = 45;
    const auto addIcon = [&](const char* picture, float size) {
        if (Sprite* icon = addPicture(window, picture, points(kX, y))) KivoUtility::setSpriteRatioScale(icon, size);
    };
    switch (reward.kind) {
        case kGold: return addIcon("UI_Resources_Q/Image_Common/icon_gold", 12);
        case kCash: return addIcon("UI_Resources_Q/Image_Common/icon_cash", 12);
        case kBox: return addIcon("UI_Resources_Q/Image_luckybox/luckbox_imsi_icon", 20);
        case kFurniture:
            // For furniture qty is not an amount but the ID of the piece. An ID that isn't found
            // leaves the picture out.
            if (const FurnitureData* piece = FurnituresManager::getInstance()->getItemByID(reward.qty))
                put(KivoUtility::createDownloadSprite("/Icon_Resources/Furniture",
                                                      MakeStr("FurnitureIcon%d.png", piece->imageNum), {19, 19},
                                                      {0.5f, 0.5f}),
                    window, points(kX, y));
    }
}

}  // namespace

UILuckyBoxDP::UILuckyBoxDP(UIBasePopup* boxes, const LuckyBoxList& box)
    : PopupCell(boxes, "UI_Resources_Q/Xml/luckybox_list.xml"), m_box(box) {}

void UILuckyBoxDP::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("bg_box"): addPictures(createSprite("bg_box")); break;
        case hashStr("new_fur"):
            if (m_box.isNew) createSprite("new_fur");
            break;
        case hashStr("icon_vip"):
            if (m_box.vipBuy == 1) createSprite("icon_vip");
            break;
        case hashStr("lock"):
            if (isLocked(m_box))
                addText(createSprite("lock"), MakeStr("Lv.%d", m_box.level), part(0.5, 0.4), {.color = kPale});
            break;
        case hashStr("btn"):
            // Other cost types get no button at all. That is why addPrice and onBtnAction can take
            // whatever isn't a real ticket for currency 1 or 2.
            if (m_box.costType == 1 || m_box.costType == 2 || m_box.costType == kRealTickets)
                addPrice(addButton(r, {this, &UILuckyBoxDP::onBtnAction}));
            break;
        case hashStr("bonus_btn"):
            // Leaves before both the button and the line with the next bonus, so neither appears
            // for ticket boxes.
            if (m_box.costType == kRealTickets) break;
            addButton(r, textOf("LUCKYBOX_BONUS_INFO"), {this, &UILuckyBoxDP::onBtnBonus}, 10);
            addNextBonus();
            break;
        case hashStr("btn_package"):
            addButton(r,
                      {this, [this] { openPopup(new UILuckyBoxPopup(m_box.no), {.tag = Tag::named, .z = Z::hud}); }});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UILuckyBoxDP::addPictures(Node* frame) {
    constexpr Size kFurniture{117, 89};
    addText(frame, m_box.name, part(0.5, 0.93), {.size = 10, .color = kPale, .maxWidth = 112});
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Furniture", m_box.funitureIcon, kFurniture, {0.5f, 0}),
        frame, part(0.5, 0.52), {0.5f, 0});
    put(KivoUtility::createDownloadSprite("/Mysterybox", m_box.image, cKivoIcon::kOwnSize, {0.5f, 0}), frame,
        part(0.5, 0.4), {0.5f, 0});
}

void UILuckyBoxDP::addNextBonus() {
    const auto* boxes = LuckyBoxDataManager::getInstance();
    const LuckyBoxBonus* bonus = boxes->getBonus(m_box.no);
    // Without a row of bonuses the card just lacks this text; the button beside it has already
    // been made.
    if (!bonus) return;
    const int bought = boxes->getBoxBuyLog(m_box.no);
    size_t next = 0;
    while (next < std::size(kBonusCounts) && bought >= kBonusCounts[next]) ++next;
    addText(
        this,
        bonus->rewards[next].text + "\n" + textOf("LUCKYBOX_BONUS_LIMIT", LuckyBoxDataManager::getRemainReward(bought)),
        points(65.75, 83.5), {.size = 10, .color = kBrown, .maxWidth = 122, .z = 1});
}

void UILuckyBoxDP::addPrice(Node* button) {
    // Real tickets are no currency that currencyFrom1 is asked for, so their picture and number
    // are placed by hand below instead of through addCost.
    if (m_box.costType != kRealTickets) {
        addCost(button, {currencyFrom1(m_box.costType), m_box.cost}, part(0.5, 0.55), {.size = 15, .color = kBrown});
        return;
    }
    addPicture(button, "UI_Resources_Q/Image_Common/icon_ticket3_s", part(0.25, 0.5));
    addText(button, KivoUtility::getPriceString(m_box.cost), part(0.6, 0.55),
            {.size = 15, .color = kBrown, .maxWidth = 60});
}

// The order of the checks decides what the player hears first: VIP, then level, then money.
// Someone who lacks all three is sent to the VIP package and learns of the level only on a later
// tap.
void UILuckyBoxDP::onBtnAction() {
    constexpr int kVipPackage = 109;
    if (m_box.vipBuy == 1 && !PackageItemDataManager::getInstance()->isVipOn()) {
        // The scene is named as the owner of the answer, not this card, and the answer uses
        // nothing of the card.
        ask(textOf("LUCKYBOX_FUR_VIP"), {KivoUtility::getGameScenePtr(), [] {
                                             KivoUtility::getGameScenePtr()->openPackageShopFocusItem(kVipPackage);
                                         }});
        return;
    }
    if (isLocked(m_box)) return tell(textOf("DESC_POPUP_LOCK16"));
    if (m_box.costType == kRealTickets) {
        const int held = RealTicketDataManager::getInstance()->getRealTicketCount();
        // With a price of 3, holding 2 tickets ends here with a message that names the 2; holding
        // 3 goes on to the question. No offer to buy more is made, unlike for the currencies.
        if (held < m_box.cost) return tell(textOf("LUCKYBOX_REALTICKET", held));
    } else if (const Cost cost{currencyFrom1(m_box.costType), m_box.cost}; !cost.canPay()) {
        return offerMoney(cost.currency);
    }
    // Nothing has been paid up to here. The question receives the number, cost type and price as
    // they stood at the tap.
    openPopup(new PopupTwoButton(PopupTwoButton::kLuckyBox), {.tag = Tag::question})
        ->setLuckyBox(m_box.no, m_box.costType, m_box.cost);
}

// --- What it adds when it is bought often

void UILuckyBoxDP::onBtnBonus() {
    constexpr Color kFaded{116, 93, 67, 255}, kRed{192, 0, 0, 255};
    constexpr Point kLeft{0, 0.5f};
    auto* popup = new CommonPopup(CommonPopup::kConfirm, CommonPopup::kWide);
    addText(popup, textOf("LUCKYBOX_DECO_01", KivoUtility::getPriceString(m_box.rewardInfo),
                          textOf(MakeStr("SCRIPT_STR_GOODS_%d", m_box.rewardType))),
            points(175, 214), {.size = 16, .maxWidth = 310});
    if (const LuckyBoxBonus* bonus = LuckyBoxDataManager::getInstance()->getBonus(m_box.no))
        for (size_t i = 0; i < std::size(kBonusCounts); ++i) {
            // The lines stand 18 apart, at 183, 165, 147 and 129, which leaves room above the
            // first note at 104. A fifth bonus would come to 111 and nearly touch it.
            const double y = 183 - 18 * static_cast<double>(i);
            addText(popup, textOf("LUCKYBOX_REWARD_GOODS", kBonusCounts[i], bonus->rewards[i].text, ""),
                    points(59.5, y), {.size = 11, .maxWidth = 260, .anchor = kLeft});
            addBonusIcon(popup, bonus->rewards[i], y);
        }
    addText(popup, textOf("LUCKYBOX_DECO_03"), points(39, 104), {.size = 9, .color = kFaded, .anchor = kLeft});
    addText(popup, textOf("LUCKYBOX_DECO_033"), points(39, 92), {.size = 9, .color = kFaded, .anchor = kLeft});
    addText(popup, textOf("LUCKYBOX_DECO_04"), points(39, 80), {.size = 9, .color = kRed, .anchor = kLeft});
    openPopup(popup);
}
