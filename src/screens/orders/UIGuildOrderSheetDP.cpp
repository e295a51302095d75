/*
 * Draws one box of the guild's orders as a cell on the sheet and turns taps on it into requests to
 * the server. The constructor copies the box and settles from that copy whether it shows as
 * packed, resting or open; two countdowns then keep the times and the price of the break up to
 * date. A tap leads through canOpen() to makeBubble() and fillBubble(), whose buttons lead to the
 * onBtn methods. Those that need an answer go through askAbout(), and the commands are sent from
 * callbacks that hold the box's id, not the cell.
 */
#include "screens/orders/UIGuildOrderSheetDP.h"

#include <algorithm>
#include <cmath>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "engine/TouchDispatcher.h"
#include "screens/dialogs/Offers.h"
#include "screens/orders/PopupGuildOrderSlider.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/guild/GuildDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerLogin.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/Notices.h"

namespace {

using Box = GuildOrderSubMission;

// In gems. The bubble's button and the question after it both take the price from here, so the two
// cannot differ.
constexpr int kChangePrice = 30;

constexpr Color kDark{57, 32, 12, 255}, kBrown{75, 55, 38, 255}, kGreen{26, 178, 6, 255}, kWhite{255, 255, 255, 255};
constexpr Color kInk{71, 52, 12, 255}, kPale{255, 255, 250, 255}, kBlack{0, 0, 0, 255};
constexpr const char *kOrange = "UI_Resources_Q/Image_Common/btn_orange_9.png",
                     *kForGems = "UI_Resources_Q/Image_order_guild/btn_gems.png",
                     *kForGemsSpared = "UI_Resources_Q/Image_order_guild/btn_gems_spared.png";

GuildOrderManager& orders() { return *GuildOrderManager::getInstance(); }

// While this holds, the bubble of a free box offers to change the order instead of taking it, and
// canOpen() lets in nobody but the guild's manager.
bool isToBeChanged() { return GuildOrderManager::checkCanUseMissionChange(); }

// A deed has a picture of its own.
void addThumb(Node* parent, const Box& box, Place place, float size) {
    // A deed has no item to look up, so its picture goes by the box's id, and size has no effect
    // on it.
    if (box.info.isSpecial) {
        addPicture(parent, orders().getMissionThumb(box.id), place);
        return;
    }
    const int kind = box.info.itemKind;
    // An item without a file name gets no picture at all, rather than a download that has nothing
    // to fetch.
    const std::string file = InventoryItemDataManager::getFileNameString(kind, box.info.itemId);
    if (!file.empty())
        put(KivoUtility::createDownloadSprite(InventoryItemDataManager::getFileCDNPathByItemType(kind), file,
                                              {size, size}, {0.5f, 0.5f}),
            parent, place);
}

}  // namespace

// The base class gets -1 as the item kind of a deed. Whether the box rests is decided once, here:
// a packed box never does, and one whose break ends later stays marked as resting until a new cell
// is built for it.
UIGuildOrderSheetDP::UIGuildOrderSheetDP(UIBasePopup* sheet, int place, const Box& box)
    : OrderCell(sheet, {box.info.isSpecial ? -1 : box.info.itemKind, box.info.itemId, box.info.required,
                        box.info.rewardGold, box.info.rewardExp}),
      m_place(place),
      m_box(box),
      m_isResting(!isPacked() && box.info.coolEnd > KivoUtility::getCurrentTimeSecond()) {
    load("UI_Resources_Q/Xml/guild_order_sheet_list.xml");
    Node* const ground = createSprite(isPacked() ? "bg_green" : "bg_brown");  // the lid lies on it
    m_cover = createSprite(isPacked() ? "complete_green" : "complete_brown");
    showItem(ground, m_cover, isPacked() || m_isResting);
    if (box.info.isSpecial && !isPacked() && !m_isResting) addThumb(ground, box, part(0.5, 0.55), 0);
    if (m_isResting) addRest(m_cover);
    if (box.worker != 0) addWorker();
}

// Which of the pictures show depends on the box, see above.
void UIGuildOrderSheetDP::createControl(UIResource*) {}

// Both countdowns call back into this cell, so they stop before the base class does its part.
void UIGuildOrderSheetDP::onExit() {
    m_rest.stop();
    m_work.stop();
    OrderCell::onExit();
}

bool UIGuildOrderSheetDP::isMine() const { return PlayerLogin::sharedData()->isMine(m_box.worker); }

// True if the player's stock alone would fill what is still missing: with 4 of 10 delivered he
// must hold at least 6. Never true for a deed, which takes no items.
bool UIGuildOrderSheetDP::hasAll() const {
    return !m_box.info.isSpecial && held() >= m_box.info.required - m_box.delivered;
}

std::string UIGuildOrderSheetDP::countText() const {
    return KivoUtility::progressText(m_box.delivered, m_box.info.required);
}

// --- Who works at it, and for how long

void UIGuildOrderSheetDP::addWorker() {
    // The worker may not be found among the guild's members. Then photo and name are left out, but
    // the clock below still runs.
    const GuildUserData* member = GuildDataManager::getInstance()->getUserData(m_box.worker);
    Sprite* frame =
        member ? addPicture(this, "UI_Resources_Q/Image_Friend/pn_photo3.png", points(8, 35), {0, 0}, 99) : nullptr;
    if (frame) {
        frame->setScale(0.6f);
        put(UserPhotoManager::getInstance()->getUserPhoto(member->memberNo, 39, true), frame, points(3, 5), {0, 0});
        addText(frame, member->userName, part(0.5, 0),
                {.size = 11,
                 .color = kWhite,
                 .outline = 1,
                 .outlineColor = kBlack,
                 .maxWidth = frame->size().width * 1.1f,
                 .anchor = {0.5f, 0}});
    }
    // A packed box keeps the picture of whoever filled it but needs no clock, and a negative
    // deadline means that there is no time limit.
    if (isPacked() || m_box.info.deadline < 0) return;
    createSprite("icon_clock");
    m_workTime = addText(this, "", points(20.5, 24),
                         {.size = 9, .color = kWhite, .anchor = {0, 0.5f}, .z = 1000, .onFoot = true});
    m_work.run(this, m_box.info.deadline, &UIGuildOrderSheetDP::workTick);
}

// At zero the label changes to the words for "too late" and the server is told about this box.
// That happens for a box of any worker, not just the player's own.
void UIGuildOrderSheetDP::workTick(int64_t left) {
    if (m_workTime) m_workTime->setText(left > 0 ? KivoUtility::clockText(left) : textOf("SCRIPT_FOURNITURE_TIMEOUT"));
    if (left < 1) KivoSendDataFourniture::callGuildOrderTimeOut({m_box.id});
}

// --- The break after somebody was too slow

void UIGuildOrderSheetDP::addRest(Node* cover) {
    // Without a board there is no button and so no price label either; restTick() therefore checks
    // m_restPrice before it writes to it.
    cUIButtonAction* button =
        board() ? board()->addPictureButton(cover, "UI_Resources_Q/Image_Guild/btn_1.png", "", part(0.5, 0.55),
                                            {this, &UIGuildOrderSheetDP::onBtnCoolReset})
                : nullptr;
    if (button) {
        addText(button, textOf("DESC_REWARD_NOW"), part(0.5, 0.32), {.size = 9, .color = kDark, .maxWidth = 54});
        addPicture(button, "UI_Resources_Q/Image_Common/icon_cash_s.png", part(0.3, 0.67));
        m_restPrice = addText(button, "", part(0.62, 0.67), {.size = 10, .color = kDark});
    }
    m_restTime = addText(cover, "", part(0.5, 0.12), {.size = 10, .color = kInk, .outline = 1, .outlineColor = kPale});
    m_rest.run(this, m_box.info.coolEnd, &UIGuildOrderSheetDP::restTick);
}

// The price falls while the player watches, as it is worked out anew from the seconds left. At the
// end the cell does not open itself: it announces that the orders have changed, and its own state
// stays as it was.
void UIGuildOrderSheetDP::restTick(int64_t left) {
    if (m_restTime) m_restTime->setText(KivoUtility::clockText(left));
    if (m_restPrice) m_restPrice->setText(std::to_string(priceOfRest(left)));
    if (left < 1) news::tell(GuildOrdersChanged{});
}

// --- Prices

int UIGuildOrderSheetDP::priceOfRest(int64_t seconds) {
    // 30 gems for each half hour that has begun: 1800 seconds cost 30, 1801 cost 60. With no time
    // left, or less than none, it is still 30, so the result is never zero.
    constexpr int64_t kPrice = 30, kHalfHour = 1800;
    return static_cast<int>(kPrice * std::max<int64_t>(1, (seconds + kHalfHour - 1) / kHalfHour));
}

// The missing share of the box's full gem price, rounded up, and at least 3. With 4 of 10
// delivered and a full price of 24, 6 * 24 / 10 = 14.4 becomes 15.
int UIGuildOrderSheetDP::priceOfMissing(const Box& box) {
    constexpr int64_t kLeast = 3;
    // At least 1, because it is divided by below. The clamp keeps a box with more than enough in
    // it from getting a negative share; the 64 bits give the product room.
    const int64_t needed = std::max(1, box.info.required),
                  missing = std::clamp<int64_t>(needed - box.delivered, 0, needed);
    return static_cast<int>(std::max(kLeast, (missing * box.info.cashPrice + needed - 1) / needed));
}

// Picks are free until the count reaches the maximum, then each costs one step more, up to a
// limit. With a maximum of 3, a count of 2 gives 0, a count of 3 the basic price, and a count of 4
// twice that.
int UIGuildOrderSheetDP::priceOfPick() {
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const int more = rules.getGuildOrderCarryCnt() - rules.getGuildOrderCarryMax() + 1;
    return more < 1 ? 0 : std::min(rules.getGuildOrderCarryCash() * more, rules.getGuildOrderCarryCashLimit());
}

// --- The bubble

bool UIGuildOrderSheetDP::canOpen() const {
    // Packed and resting boxes stay shut for everybody. A free one opens unless the player is
    // already at work on another, a taken one just for its worker. While orders are to be changed,
    // the guild's manager is the only one who gets past the last line, even with a box of his own.
    if (isPacked() || m_isResting) return false;
    if (m_box.worker == 0 ? orders().checkAmIDoing() : !isMine()) return false;
    return !isToBeChanged() || GuildDataManager::getInstance()->getIsGuildManager();
}

// canOpen() refuses without a word. A player who taps a free box while busy with another is told
// why here; the other refusals show in the box itself.
void UIGuildOrderSheetDP::onSelectDPBox() {
    OrderCell::onSelectDPBox();
    const bool isFree = !isPacked() && !m_isResting && m_box.worker == 0;
    if (isFree && orders().checkAmIDoing()) tell(textOf("GUILD_ORDER_ONE_BOX"));
}

Node* UIGuildOrderSheetDP::makeBubble() {
    const Size size = background()->size();
    // Above the place of "Take it", where somebody may still be tapping: no key for gems comes there. In the upper row
    // that key lies over the box itself, and whoever taps on means the box.
    if (isMine()) {
        once(0, {this, [] { engine::touches().windowChanged(); }});  // when this tap is noted
        return addPicture(this, "UI_Resources_Q/Image_order_guild/balloon_trade2.png",
                          points(0.1 * size.width, 1.05 * size.height), {0.5f, 0}, 1);
    }
    // Those at the edges of the board open inwards.
    constexpr int kColumns = 4;
    // Places count from 0, row by row, four to a row. Place 3 is the last of the upper row and
    // gets x = 0.3, y = 0; place 5 lies in the second row and gets 0.5 and 0.65.
    const double x = m_place % kColumns == kColumns - 1 ? 0.3 : 0.5, y = m_place < kColumns ? 0 : 0.65;
    return addPicture(this, "UI_Resources_Q/Image_order_guild/balloon_trade1.png",
                      points(x * size.width, y * size.height), {0.5f, 0}, 1);
}

// Fills one of two layouts, matching the picture that makeBubble() chose by the same isMine(): the
// player's own box with its keys for packing and finishing, or a free one with a single key.
void UIGuildOrderSheetDP::fillBubble(Node& bubble) {
    const float width = bubble.size().width;
    const auto say = [&](const std::string& text, Place place, Color color = kBrown) {
        addText(&bubble, text, place, {.size = 10, .color = color, .maxWidth = 0.85f * width});
    };
    // Each key closes the bubble first and then runs its method, so a dialog that follows does not
    // open over a bubble still standing.
    const auto addButton = [&](const char* caption, Place place, void (UIGuildOrderSheetDP::*pressed)(),
                               const char* file = kOrange) {
        const std::string words = *caption ? textOf(caption) : "";
        cUIButtonAction* button = board() ? board()->addPictureButton(&bubble, file, words, place,
                                                                      {this,
                                                                       [this, pressed] {
                                                                           // Keeps the cell alive until the method has run,
                                                                           // even if closing the bubble or the method itself
                                                                           // leads to its removal from the sheet.
                                                                           const Ptr<UIGuildOrderSheetDP> self = this;
                                                                           setBubbleOff();
                                                                           (this->*pressed)();
                                                                       }})
                                          : nullptr;
        KivoUtility::scaleToWidth(button, 0.44f * width);  // two go side by side
        return button;
    };
    // The amount given here is merely shown. What is charged gets worked out by the method behind
    // the key.
    const auto addGemsButton = [&](const char* caption, int gems, Place place, void (UIGuildOrderSheetDP::*pressed)(),
                                   const char* file = kForGems) {
        cUIButtonAction* button = addButton("", place, pressed, file);
        addText(button, textOf(caption), part(0.5, 0.72), {.size = 8.5f, .color = kDark, .maxWidth = 50});
        if (Node* price = addCost(button, {Currency::cash, gems}, part(0.5, 0.37), {.size = 17, .color = kDark}))
            price->setScale(0.6f);
        return button;
    };
    const std::string gold = KivoUtility::getPriceString(m_box.info.rewardGold),
                      exp = KivoUtility::getPriceString(m_box.info.rewardExp);
    const std::string wanted = orders().getMissionDesc(m_box.id);
    // The box itself tells only what lies in it already.
    const auto sayCounts = [&](Place place) {
        // A deed has no items to count, so it gets no such line.
        if (!m_box.info.isSpecial)
            addText(&bubble, textOf("GUILD_ORDER_COUNTS", m_box.delivered, held()), place,
                    {.size = 9, .color = kBrown, .maxWidth = 0.85f * width});
    };
    if (isMine()) {
        say(wanted, halved(131, 159.5));
        sayCounts(halved(131, 139));
        say(gold, halved(147, 115));
        say(exp, halved(147, 86));
        const double y = 0.16 * width;
        const bool isDeed = m_box.info.isSpecial;
        cUIButtonAction* pack = addButton(isDeed ? "SCRIPT_GUILD_ORDER_22" : "SCRIPT_GUILD_ORDER_11",
                                          points(0.27 * width, y), &UIGuildOrderSheetDP::onBtnPacking);
        // A deed can be handed in when it is complete. For items one in stock is enough, since a
        // box may be filled in several goes.
        if (pack && (isDeed ? m_box.delivered < m_box.info.required : held() < 1)) pack->setEnable(false);
        // The key looks different when the player already holds all that is missing and need not
        // spend gems.
        cUIButtonAction* buyRest =
            addGemsButton("SCRIPT_STR_QUICK_DONE", priceOfMissing(m_box), points(0.73 * width, y),
                          &UIGuildOrderSheetDP::onBtnUseCash, hasAll() ? kForGemsSpared : kForGems);
        // priceOfMissing() never goes below 3, so a full box would still show a price; the key is
        // switched off instead.
        if (buyRest && m_box.delivered >= m_box.info.required) buyRest->setEnable(false);
        cUIButtonAction* way =
            board() && !isDeed ? board()->addPictureButton(&bubble, "UI_Resources_Q/Image_Common/arrow_right4.png", "",
                                                           part(0.9, 0.865), {this, [this] { goToItem(); }})
                               : nullptr;
        if (way) way->setScale(0.7f);
        return;
    }
    say(wanted, halved(131, 245.5));
    sayCounts(halved(131, 225));
    say(gold, halved(146, 195));
    say(exp, halved(146, 161));
    // The work time is in seconds and is split into hours and minutes: 5400 gives 1 and 30.
    say(textOf("SCRIPT_GUILD_ORDER_33", m_box.info.workTime / 3600 % 24, m_box.info.workTime / 60 % 60),
        halved(146, 127.5));
    say(textOf("SCRIPT_GUILD_ORDER_32", m_box.info.rewardLp), halved(130.5, 87.5), kGreen);
    if (isToBeChanged())
        addGemsButton("SCRIPT_GUILD_ORDER_12", kChangePrice, part(0.5, 0.15), &UIGuildOrderSheetDP::onBtnChange);
    else
        addButton("SCRIPT_GUILD_ORDER_13", part(0.5, 0.15), &UIGuildOrderSheetDP::onBtnRequest);
}

// --- What the player does with it. The cell may be gone when he has answered.

CommonPopup* UIGuildOrderSheetDP::askAbout(const std::string& text, const Cost& cost, Callback<> yes) {
    // The common question before a request: picture, count, text and, if it costs something, a bar
    // with the price. A cost of nothing leaves the bar out.
    auto* popup = new CommonPopup(CommonPopup::kYesNo, CommonPopup::kWide);
    addThumb(popup, m_box, part(0.5, 0.77), 62.5f);
    addText(popup, countText(), part(0.63, 0.7), {.size = 10, .color = kDark});
    addText(popup, text, part(0.5, 0.55), {.size = 14, .color = kDark, .maxWidth = 300});
    if (cost.amount > 0) popup->setCostBar(cost, -12);
    // Whether the player can pay is checked when he presses "Yes", not when the dialog opens. If
    // he cannot, he is offered gems and yes() is not called. Otherwise the dialog closes before
    // yes() runs, which may open a dialog of its own, as take() does.
    popup->m_yesCallback = {popup, [popup, cost, yes] {
                                if (!cost.canPay())
                                    return offerMoney(cost.currency, {popup, [popup] { popup->BackToGamePlay(); }});
                                popup->BackToGamePlay();
                                yes();
                            }};
    return openPopup(popup, {.tag = Tag::dialog});
}

// No cost is passed here, even if this pick has a price: take() works that out after the "Yes" and
// asks about it separately. The callback belongs to the board and carries a copy of the id, so it
// does not need the cell.
void UIGuildOrderSheetDP::onBtnRequest() {
    const char* question = m_box.info.isSpecial ? "SCRIPT_GUILD_ORDER_18" : "SCRIPT_GUILD_ORDER_17";
    CommonPopup* popup = askAbout(textOf(question, orders().getMissionDesc(m_box.id)), {},
                                  {board(), [board = board(), id = m_box.id] { take(*board, id); }});
    addText(popup, textOf("SCRIPT_GUILD_ORDER_19"), part(0.5, 0.42), {.size = 9, .color = kDark, .maxWidth = 300});
}

// Whoever has said "Yes" to the free ones says it to the next one, too, and perhaps twice. That it costs gems is a
// question of its own, whose "Yes" lies above the first one's.
void UIGuildOrderSheetDP::take(UIBasePopup& board, int box) {
    constexpr Point kHigher{0, 34};
    // Worked out at this moment, so it goes by the count of picks after the first question was
    // answered. A free pick is sent at once.
    const Cost cost{Currency::cash, priceOfPick()};
    const auto pick = [box] { KivoSendDataFourniture::callGuildOrderRequest(box); };
    if (cost.amount < 1) return pick();
    CommonPopup* popup = ask(textOf("SCRIPT_GUILD_ORDER_35", cost.amount),
                             {&board, [cost, pick] { cost.canPay() ? pick() : offerMoney(cost.currency); }});
    popup->setCostBar(cost)->setPosition(popup->position() + kHigher);
}

void UIGuildOrderSheetDP::onBtnChange() {
    askAbout(textOf("SCRIPT_GUILD_ORDER_20", orders().getMissionDesc(m_box.id)), {Currency::cash, kChangePrice},
             {board(), [id = m_box.id] { KivoSendDataFourniture::callGuildOrderChange(id); }});
}

// A deed is handed in directly with its own count. For items a slider opens first, where the
// player chooses how many to put in.
void UIGuildOrderSheetDP::onBtnPacking() {
    if (m_box.info.isSpecial) return KivoSendDataFourniture::callGuildOrderSend(m_box.id, m_box.delivered, false, true);
    openPopup(new PopupGuildOrderSlider(m_box), {.tag = Tag::amount});
}

// Pays for all that is missing, so no amount of items goes along. A player who has everything in
// stock gets an extra line saying so before he spends gems.
void UIGuildOrderSheetDP::onBtnUseCash() {
    CommonPopup* popup =
        askAbout(textOf("SCRIPT_GUILD_ORDER_10"), {Currency::cash, priceOfMissing(m_box)},
                 {board(), [id = m_box.id] { KivoSendDataFourniture::callGuildOrderSend(id, 0, true, true); }});
    if (hasAll())
        addText(popup, textOf("GUILD_ORDER_HAS_ALL"), part(0.5, 0.47), {.size = 9, .color = kDark, .maxWidth = 300});
}

void UIGuildOrderSheetDP::onBtnCoolReset() {
    // The end is copied for the callback, as the dialog may stay open past it. The price in the
    // question is that of the moment it opened and does not fall with the one on the cell.
    const int64_t end = m_box.info.coolEnd;
    askAbout(textOf("SCRIPT_GUILD_ORDER_34"), {Currency::cash, priceOfRest(end - KivoUtility::getCurrentTimeSecond())},
             {board(), [id = m_box.id, end] {
                  // Nothing is sent, and so nothing is paid, for a break that ran out while the
                  // question was open.
                  if (end > KivoUtility::getCurrentTimeSecond())  // else it is over by now
                      KivoSendDataFourniture::callGuildOrderCoolReset(id);
              }});
}
