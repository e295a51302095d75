/*
 * Shows the slots of one stall; whose it is, fixed by m_owner, decides where they come from and
 * what stands around them. Sales of a player are drawn at once from MarketItemDataManager, the
 * merchant's goods once MarketSlotDataManager has news of them. Each later change runs showSlots
 * again, which fills the list anew, so no cell may be held on to. The merchant's stall also runs a
 * countdown, another player's keeps looking for its host's name, and only the player's own has the
 * tutorial and the buttons for adverts and the city's merchant.
 */
#include "screens/market/UIKiosk.h"

#include <algorithm>

#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/market/UIKioskDP.h"
#include "state/KivoRuleData.h"
#include "state/friends/cFriendManager.h"
#include "state/market/MarketItemDataManager.h"
#include "state/market/MarketNewsDataManager.h"
#include "state/market/MarketSlotDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kPale{253, 237, 200, 255};
MarketSlotDataManager& slots() { return *MarketSlotDataManager::getInstance(); }

}  // namespace

UIKiosk::UIKiosk(int64_t stall) : m_owner(stall) {
    load("UI_Resources_Q/Xml/stand1.xml");
    addTopInfo(this, {TOPINFO_GOLD, TOPINFO_CASH}, part(0.787, 0.944));
    // The merchant's goods are only asked for here; they are drawn when MerchantChanged arrives.
    if (isMerchants())
        KivoSendDataMarket::callNpcMarketList(true, false);
    else
        showSlots();
    // The host's name may become known only after the stall has opened, so it is looked up again
    // every second.
    if (!isOwn() && !isMerchants()) every(1, {this, &UIKiosk::updateFriendNickNameLabel});
    // Both kinds of news reach every open stall, so each handler first checks that the news
    // concerns its own sort. Otherwise a change to a player's sales would rebuild the merchant's
    // list and restart his countdown.
    news::hear<StallChanged>({this, [this] {
                                  if (!isMerchants()) showSlots();
                              }});
    news::hear<MerchantChanged>({this, [this](const MerchantChanged& merchant) {
                                     if (isMerchants() && !merchant.isCitys) showSlots();
                                 }});
    news::hear<StallPaid>({this, [this](const StallPaid& paid) { m_effects.drop(OrderEffects::kGold, paid.gold); }});
    // Scheduled and not called, so that the constructor is done before the tutorial asks for the
    // stall's slots and buttons.
    once(0, {this, &UIKiosk::initGuideTutorial});
}

void UIKiosk::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_x"): makeButton(r, {this, &UIKiosk::onBtnClose}, this); break;
        case hashStr("btn_news"):
            if (isOwn()) addButton(r, textOf("KIOSK_BTN_NEWS"), {this, &UIKiosk::onBtnNews});
            break;
        case hashStr("btn_city"):  // who is hired goes to look on other stalls; option 0 only asks for him
            if (isOwn())
                addButton(r, textOf("KIOSK_CITY_MERCHANT"), {this, [] { KivoSendDataMarket::callHireCityMerchant(0); }},
                          11);
            break;
        case hashStr("sp_count"):
            if (Sprite* bar = createSprite("sp_count")) {
                // Another player's stall starts with a name for an unknown host, which
                // updateFriendNickNameLabel replaces below if it can.
                const char* const name = isOwn()         ? "KIOSK_COUNT"
                                         : isMerchants() ? "SCRIPT_STR_KIOSK_ZIRO_NAME"
                                                         : "SCRIPT_STR_KIOSK_NONAME_BRASK";
                m_name = addText(bar, textOf(name), part(0.06, 0.5),
                                 {.size = 13, .color = kPale, .maxWidth = 140, .anchor = {0, 0.5f}});
                // Made for the player's own stall alone, so m_left stays null on the others and
                // showSlots has to test it.
                if (isOwn())
                    m_left = addText(bar, "", part(0.94, 0.5),
                                     {.size = 14, .color = {147, 217, 36, 255}, .anchor = {1, 0.5f}});
                updateFriendNickNameLabel();
            }
            break;
        // On the merchant's stall this text is only the first one: timeTick writes the time left
        // over it.
        case hashStr("sp_text"):
            m_info = addText(createSprite("sp_text"), textOf(isOwn() ? "KIOSK_INFO" : "KIOSK_INFO_FRIEND_SHOP"),
                             part(0.5, 0.5), {.size = 11, .color = {116, 93, 67, 255}, .maxWidth = 174});
            break;
        default: createSprite(r->id.c_str());
    }
}

void UIKiosk::showSlots() {
    const ListLook look{.cell = {107.5f, 118}, .visible = 5, .at = {46, 16}, .lines = 2, .horizontal = true};
    if (isMerchants()) {
        m_list = fillList(look, slots().npcOffer(),
                          [this](const NpcMarketItemData& goods) { return new UIKioskDP(*this, goods); });
        // The end is the time of the offer plus how long one lasts, so reopening the stall doesn't
        // lengthen the wait.
        m_countdown.run(this, slots().npcOfferTime() + KivoRuleData::sharedData()->getNpcSellItemResetTime(),
                        &UIKiosk::timeTick);
        return;
    }
    m_list = fillList(look, MarketItemDataManager::getInstance()->getMarketList(),
                      [this](const MarketItemData& sale) { return new UIKioskDP(*this, sale); });
    // Two digits at least: 3 is shown as 03.
    if (m_left) m_left->setText(MakeStr("%02d", slots().sellCountLeft));
}

void UIKiosk::timeTick(int64_t left) {
    if (m_info) m_info->setText(textOf("SCRIPT_STR_KIOSK_CHANGE_TIME", left / 3600, left / 60 % 60, left % 60));
}

// An entry among the friends goes before the name kept with the market news. With neither, the
// label keeps the text it has.
void UIKiosk::updateFriendNickNameLabel() {
    if (!m_name || isOwn() || isMerchants()) return;
    const tFriendInfo* host = cFriendManager::getInstance()->GetFriendInfoByUserID(m_owner);
    const std::string& told = MarketNewsDataManager::getInstance()->getKioskFriendNickName();
    if (host || !told.empty()) m_name->setText(host ? host->szNickName : told);
}

void UIKiosk::onBtnClose() {
    // The name belongs to this host. If it stayed, the next stall could show it when its owner
    // isn't among the friends.
    MarketNewsDataManager::getInstance()->setKioskFriendNickName("");
    slideOut(tUiMove::toRight);
    FournitureMissionDataManager::getInstance()->checkFournitureSubmissionComplete(-1, -1);
}

void UIKiosk::onBtnNews() {
    KivoSendDataMarket::callMarketNewsList(false);
    BackToGamePlay();
}

void UIKiosk::initGuideTutorial() {
    using Step = GuideTutorial::KioskStep;
    if (!isOwn()) return;
    // Looked up at each call and never kept, because a changed stall gets new cells. The list is
    // filled in the order of the sales, so an index into one fits the other: with places 0 and 1
    // taken and 2 empty it gives the cell at 2. With none empty it falls back to the cell at 0,
    // and it is null while there is no list.
    const auto first = [this] {  // that is free
        const auto& places = MarketItemDataManager::getInstance()->getMarketList();
        const auto free = std::ranges::find(places, MarketItemData::kEmpty, &MarketItemData::state);
        const int place = free == places.end() ? 0 : static_cast<int>(free - places.begin());
        return m_list ? dynamic_cast<UIKioskDP*>(m_list->getItemIdx(place)) : nullptr;
    };
    auto* tutorial = GuideTutorialManager::getInstance();
    // The box is worked out when the tutorial asks for it and is empty if there is no cell to
    // point at.
    tutorial->setObject(Step::choosePlace, {{this, [first] { return first() ? first()->worldBox() : Rect{}; }},
                                            {this, [first] {
                                                 if (UIKioskDP* slot = first()) slot->onSelectDPBox();
                                             }}});
    tutorial->setObject(Step::openAdverts, {GuideTutorial::boxOf(element("btn_news")), {this, &UIKiosk::onBtnNews}});
    // Comes last, so that both steps have their objects before the tutorial goes on.
    tutorial->resume();
}

static TourStop own{"stall", []() -> Node* {
                        // The sales are asked for, but the stall opens without waiting, with what
                        // is already held; StallChanged brings it up to date.
                        KivoSendDataMarket::callMarketList(KivoSendDataMarket::kOwnInBackground);
                        return openPopup(new UIKiosk(KivoSendDataMarket::kOwn), {.tag = Tag::named, .z = Z::panel});
                    }, 2};
static TourStop merchants{
    "stall of the merchant",
    [] { return openPopup(new UIKiosk(KivoSendDataMarket::kMerchants), {.tag = Tag::named, .z = Z::panel}); }, 2};
