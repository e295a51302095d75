/*
 * Runs the board of up to kSlots orders, the player's own when m_host is 0 and a friend's
 * otherwise. Taps on a slot go through onBtnOrder(), which makes a new order or calls show() to
 * draw the chosen one: boxes, reward, story and time. Requests go out through
 * KivoSendDataFourniture, and what comes of them returns as news: changed() redraws, packed() and
 * paid() play the effects. m_slot is the chosen slot, and shown() looks its order up anew each
 * time instead of keeping a pointer. A one-second tick watches all the slots, while m_countdown
 * serves the chosen order.
 */
#include "screens/orders/UIFourniture.h"

#include <algorithm>

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "core/cKivoSprite.h"
#include "data/CommonDataManager.h"
#include "data/StringDefineDataManager.h"
#include "data/items/InventoryExtendDataManager.h"
#include "data/levels/LevelCapManager.h"
#include "data/orders/FournitureSelectDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "engine/App.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/ShopFloor.h"
#include "screens/dialogs/Offers.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/Cost.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerStock.h"
#include "state/shop/AdMobManager.h"
#include "ui/Buttons.h"
#include "ui/KivoUtilityUi.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopupHelper.h"
#include "ui/dialogs/Notices.h"

namespace {

using Mission = FournitureMissionData;

constexpr Color kDark{57, 32, 12, 255}, kBrown{119, 96, 67, 255}, kPale{155, 148, 136, 255}, kOchre{67, 53, 22, 255};
constexpr Color kBoosted{0, 128, 0, 255};
constexpr Point kLeft{0, 0.5f};
constexpr const char* kIcons = "/Icon_Resources/order";

FournitureMissionDataManager& orders() {
    return *FournitureMissionDataManager::getInstance();
}
// While the lesson on orders runs, the board has no slot but its first, the order comes from
// makeTutorialOrder(), and the space in the bags is not asked for.
bool isTaught() {
    return GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kOrders);
}

// 3725 seconds are split into 1, 2 and 5. The hours are not cut at 24, so a day and an hour gives
// 25.
std::string clockText(int64_t seconds, const char* pattern) {
    return MakeStr(pattern, seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace

UIFourniture::UIFourniture(int64_t host, int slot) : m_host(host), m_story(*this), m_effects(*this) {
    load("UI_Resources_Q/Xml/order.xml");
    // Made before clear() runs, as hideRest() empties it without a check.
    m_boxIcons = make<Node>();
    add(m_boxIcons, 10);
    m_coolDown = addPicture(this, "UI_Resources_Q/Image_Order/text_cooldown.png", points(362, 160), {0, 0});
    m_premium = addText(this, textOf("SCRIPT_ORDER_PRIMIUM_TEXT"), points(445, 180),
                        {.size = 14, .color = {255, 255, 255, 255}, .outline = 1, .outlineColor = {43, 25, 16, 255}});
    m_premium->setVisible(false);
    // The panel comes from the layout; without it these two labels are not made, and showTime()
    // gives up early.
    if (m_timePanel) {
        m_wait = addText(m_timePanel, textOf("WAIT_FOR_REMAIN_TIME"), part(0.2, 0.55),
                         {.size = 11, .color = kBrown, .anchor = kLeft});
        m_remain = addText(m_timePanel, "-", part(0.56, 0.55), {.size = 11, .color = kBrown, .anchor = kLeft});
    }
    // Only a friend's board has these two labels, so show() and setRemainHelpCount() test for
    // them.
    if (m_host != 0) {
        m_invitation = addText(this, textOf("ORDER_HELP_COMMENT"), points(493, 39.5),
                               {.size = 14, .color = kDark, .maxWidth = 230});
        m_helps = addText(this, "", points(325, 40), {.size = 13, .color = kDark, .maxWidth = 85});
        setRemainHelpCount();
    }
    clear();
    news::hear<OrderChanged>({this, &UIFourniture::changed});
    news::hear<OrderPacked>({this, &UIFourniture::packed});
    news::hear<OrderPaid>({this, &UIFourniture::paid});
    news::hear<AdOffered>({this, &UIFourniture::createInstanceAdMobMissionButton});
    news::hear<AdWatched>({this, [this](const AdWatched& ad) {
                               if (ad.kind != AdMobManager::kOrderBoard) return;
                               removeAdMobPresentUI();
                               removeInstanceAdMobMissionButton();
                           }});
    news::hear<AdRewarded>({this, [this](const AdRewarded& reward) {
                                m_effects.drop(OrderEffects::kGold, reward.gold);
                                m_effects.drop(OrderEffects::kCash, reward.cash);
                            }});
    every(1, {this, &UIFourniture::coolTimeUpdate});
    // The first pass is made at once, or the break times would stay blank for a second.
    coolTimeUpdate();
    // After clear(), which would take the boxes of the chosen order away again.
    if (slot != kNone) onBtnOrder(slot);
}

void UIFourniture::onEnter() {
    UIBasePopup::onEnter();
    KivoUtility::addTouchListener(this, true);
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kCustomers);
    // The state is asked once here as well as listened for: an ad may have loaded before this
    // board was there to hear AdOffered.
    if (AdMobManager::getInstance()->getAdMobState() == AdMobManager::kLoaded) createInstanceAdMobMissionButton();
    initGuideTutorial();
}

void UIFourniture::onExit() {
    // The riders of orders paid on this board set off now, not when paid() ran.
    startRider();
    KivoUtility::showMapLayer(true);
    KivoUtility::removeDownloadCallBack(this);
    UIBasePopup::onExit();
}

void UIFourniture::createControl(UIResource* r) {
    const auto panel = [&](bool shows) {
        Sprite* made = createSprite(r->id.c_str(), shows);
        if (made) made->setZ(1000);
        return made;
    };
    // The case goes by the name without its number, so pn_box and btn_auto each serve several
    // controls and number() tells them apart. Some cases make nothing on a friend's board, so a
    // field such as m_btnComplete may stay null.
    switch (hashStr(r->name())) {
        case hashStr("pn_box"):
            // Controls count from 1 and slots from 0. A slot that is not open gets no button, and
            // setButtonUIForState(), coolTimeUpdate() and onBtnOrder() pass over a slot without
            // one.
            if (FournitureDataManager::getInstance()->checkOrderSlotOpen(r->number()) &&
                !(isTaught() && r->number() > 1))
                addSlot(r, r->number() - 1);
            break;
        case hashStr("btn_comp"):
            if (m_host == 0)
                m_btnComplete = addButton(r, textOf("DESC_REWARD_TAKEN"), {this, &UIFourniture::onBtnComplete});
            break;
        case hashStr("btn_reset"):
            m_btnReset = makeButton(r, {this, &UIFourniture::onBtnReset}, this);
            addText(m_btnReset, textOf("DESC_REWARD_NOW"), part(0.66, 0.55),
                    {.size = 10, .color = kDark, .maxWidth = 70});
            m_breakTime = addText(m_btnReset, "", part(0.5, 1.45), {.size = 14, .color = kDark});
            break;
        case hashStr("btn_question"):
            if (m_host == 0) makeButton(r, {this, &UIFourniture::onBtnQuestion}, this);
            break;
        case hashStr("btn_auto"):                  // and "btn_auto2"
            if (!CommonDataManager::getInstance()->getIsDebugUI()) break;
            if (r->number() == 2) addButton(r, "500", {this, &UIFourniture::onBtnDebug2}, 9);
            else addButton(r, "auto", {this, &UIFourniture::onBtnDebug}, 9);
            break;
        case hashStr("btn_rticket_info"):
            if (m_host == 0 && KivoRuleData::sharedData()->getRealTicketUse())
                makeButton(r, {this, [this] { showFor(m_ticketInfo, 5); }}, this);
            break;
        case hashStr("pn_reward"): m_rewardPanel = createSprite(r->id.c_str(), m_host == 0); break;
        case hashStr("pn_reward_help"):
            if (r->number() == 2) {                // where boxes of two kinds come
                m_help2 = panel(false);
                break;
            }
            m_help1 = panel(false);
            addText(m_help1,
                    textOf("ORDER_SHEET_REWARD_HELP_01") + " " + textOf("ORDER_SHEET_REWARD_HELP_02") + " " +
                        textOf("ORDER_SHEET_REWARD_HELP_03"),
                    part(0.5, 0.6), {.size = 9, .color = kDark, .box = {230, 32}});
            break;
        case hashStr("pn_rticket_info"): m_ticketInfo = panel(false); break;
        case hashStr("sp_time"): m_timePanel = createSprite(r->id.c_str()); break;
        case hashStr("icon_clock"): m_clock = createSprite(r->id.c_str()); break;
        case hashStr("icon_point"): m_point = createSprite(r->id.c_str(), false); break;
        case hashStr("diff_easy"): m_difficulty = createSprite(r->id.c_str()); break;
        case hashStr("own"): createSprite(r->id.c_str(), m_host == 0); break;
        case hashStr("friend"): createSprite(r->id.c_str(), m_host != 0); break;
        default: createSprite(r->id.c_str()); break;
    }
}

// --- The places

void UIFourniture::addSlot(UIResource* r, int number) {
    if (number < 0 || number >= kSlots) return;
    Slot& slot = m_slots[static_cast<size_t>(number)];
    slot.button = makeButton(r, {this, [this, number] { onBtnOrder(number); }}, this);
    if (!slot.button) return;
    // Each mark starts hidden; setButtonUIForState() shows those that fit the state.
    const auto mark = [&](const char* file, Place place, Point anchor, int z = 0) {
        Sprite* made = addPicture(slot.button, MakeStr("UI_Resources_Q/Image_Order/%s.png", file), place, anchor, z);
        if (made) made->setVisible(false);
        return made;
    };
    constexpr Point kMiddle{0.5f, 0.5f}, kTop{0.5f, 1};
    slot.fresh = mark("order_new", part(0.5, 0.5), kMiddle);
    slot.cover = mark("pn_order_cooltime", part(0.5, 0.5), kMiddle);
    slot.check = mark("pn_order_check", part(0.5, 0.5), kMiddle, 1);
    slot.sent = mark("order_send", part(0.5, 0.94), kTop, 3);
    slot.pack = mark("order_pack", part(0.5, 0.94), kTop, 3);
    if (m_host != 0) slot.help = mark("text_help", part(0.5, 0.94), kTop, 3);
    slot.time = addText(slot.button, "", part(0.5, 0.25), {.size = 9, .color = kPale, .z = 2, .onFoot = true});
    setButtonUIForState(number);
}

// Draws a slot's button wholly from its order and m_slot, so repeating it does no harm. A slot
// without an order counts as kNone.
void UIFourniture::setButtonUIForState(int number) {
    Slot& slot = m_slots[static_cast<size_t>(number)];
    if (!slot.button) return;
    const Mission* order = orders().getMissionByID(number);
    const int state = order ? order->state : Mission::kNone;
    const auto show = [](const Ptr<Node>& node, bool on) {
        if (node) node->setVisible(on);
    };
    // One box that asks friends or the guild is enough for the help mark, which only a friend's
    // board has.
    const bool asks = order && firstOf(order->subMissions, [](const FournitureSubMissionData& box) {
                          return box.state == FournitureSubMissionData::kAsksFriends ||
                                 box.state == FournitureSubMissionData::kAsksGuild;
                      });
    show(slot.fresh, m_host == 0 && (state == Mission::kNone || state == Mission::kOffered));
    show(slot.sent, state == Mission::kDone);
    show(slot.cover, state == Mission::kCoolsDown);
    show(slot.pack, orders().isAvailableMission(number));
    show(slot.help, state == Mission::kRunning && asks);
    show(slot.check, number == m_slot);
    slot.time->setVisible(state == Mission::kCoolsDown);
    // The old icon goes first, since initIconSub() puts in a new one each time and they would pile
    // up.
    if (slot.icon) slot.icon->removeFromParent();
    slot.icon = nullptr;
    if (state == Mission::kRunning || state == Mission::kDone) initIconSub(number);
}

void UIFourniture::initIconSub(int number) {
    constexpr float kSize = 49;
    Slot& slot = m_slots[static_cast<size_t>(number)];
    const Mission* order = orders().getMissionByID(number);
    // An order whose story is not found still gets a picture, F_9.png.
    const auto* story = order ? FournitureStoryDataManager::getInstance()->getItemByIndex(order->storyIndex) : nullptr;
    slot.icon =
        put(KivoUtility::createDownloadSprite(kIcons, story ? story->image : "F_9.png", {kSize, kSize}, {0.5f, 0.5f}),
            slot.button.get(), part(0.5, 0.48));
}

// Takes off orders whose time is over, ends such breaks, and shows how long the others take.
void UIFourniture::coolTimeUpdate() {
    showAdState();
    for (int number = 0; number < kSlots; ++number) {
        Slot& slot = m_slots[static_cast<size_t>(number)];
        const Mission* order = orders().getMissionByID(number);
        if (!slot.button || !order) continue;
        if (slot.pack) slot.pack->setVisible(orders().isAvailableMission(number));
        // Only the player's own board sends anything; on a friend's, an expired order is left
        // alone.
        if (order->state == Mission::kRunning && order->isExpired() && m_host == 0)
            KivoSendDataFourniture::callFournitureMissionDelete(number);
        if (order->state != Mission::kCoolsDown) continue;
        const int64_t left = order->secondsLeft();
        slot.time->setText(left > 0 ? clockText(left, "%d:%02d:%02d") : "");
        // The break has run out, so it ends at the price 0, where onBtnReset() sends the price of
        // the time that is left.
        if (left < 1 && m_host == 0) KivoSendDataFourniture::callFournitureMissionReset(number, 0);
    }
}

// --- The order that is shown

const Mission* UIFourniture::shown() const {
    // Null when no slot is chosen or the slot has no order, so callers must test it.
    return m_slot == kNone ? nullptr : orders().getMissionByID(m_slot);
}

void UIFourniture::onBtnOrder(int number) {
    removeAdMobPresentUI();
    m_premium->setVisible(false);
    const Slot* slot = at(m_slots, number);
    // A tap on the slot already chosen ends here, after the ad and the premium text have been
    // taken off.
    if (!slot || !slot->button || number == m_slot) return;
    if (m_host != 0 && !orders().getMissionByID(number)) return;
    const int before = m_slot;
    // m_slot changes before both redraws, because the check mark goes by number == m_slot: going
    // from 0 to 2, slot 0 loses it and slot 2 gets it.
    m_slot = number;
    if (before != kNone) setButtonUIForState(before);
    setButtonUIForState(number);

    const Mission* order = shown();
    // A missing order counts as new, so past the return below order is not null.
    const bool isNew = !order || order->state == Mission::kNone || order->state == Mission::kOffered;
    const bool isTooLate = m_host != 0 && !isNew && order->state == Mission::kRunning && order->isExpired();
    if (isNew || isTooLate) {
        clear();                                       // of the order before
        m_story.hide();
        return m_host == 0 ? createNewMission(number) : void();
    }
    // coolTimeUpdate() would send the same at its next tick; here it goes out with the tap.
    if (m_host == 0 && order->isExpired()) {
        if (order->state == Mission::kRunning) KivoSendDataFourniture::callFournitureMissionDelete(number);
        if (order->state == Mission::kCoolsDown) KivoSendDataFourniture::callFournitureMissionReset(number, 0);
    }
    show();
    sendMessengerHome();
}

// He waits at the door as long as there is an order to be had.
void UIFourniture::sendMessengerHome() {
    GCharacter* messenger = shopfloor::character(orders().getFournitureNpcId());
    if (messenger && !orders().createFournitureNpc()) messenger->setIsReturnHome(true);
}

// Makes an order for a slot of the player's own board that is free or holds just an offer. It
// draws no boxes; changed() does that when OrderChanged names the slot. The difficulty sign is set
// even when no order comes of it, as when premium is still closed or make() finds nothing.
void UIFourniture::createNewMission(int slot) {
    const int difficulty =
        isTaught() ? Mission::kEasy : LevelCapManager::getInstance()->getOrderDiffcultByMissionIdx(slot);
    setDiffcultSprite(difficulty);
    if (difficulty == Mission::kPremium && !OrderMaker::isPremiumOpen()) return m_premium->setVisible(true);
    const auto order = isTaught() ? OrderMaker::makeTutorialOrder() : OrderMaker::make(slot, difficulty);
    if (!order) return void(tell(textOf("ORDER_NOTHING_YET")));
    orders().addMission(*order);
    KivoSendDataFourniture::callFournitureMissionSet(*order, OrderMaker::secondsFor(difficulty));
}

// An order that has gone is no longer chosen, so that a tap brings the next one.
void UIFourniture::changed(const OrderChanged& change) {
    // A change of -1 concerns all slots; numbers from kSlots up do not belong to this board.
    if (change.mission >= kSlots) return;
    sendMessengerHome();
    for (int slot = 0; slot < kSlots; ++slot)
        if (change.mission == -1 || change.mission == slot) setButtonUIForState(slot);
    // The buttons are up to date by now. The rest is redrawn just for the chosen order: with slot
    // 2 chosen, a change of slot 1 ends here, while one of 2 or -1 goes on.
    if (m_slot == kNone || (change.mission != -1 && change.mission != m_slot)) return;
    const Mission* order = shown();
    if (!order || (order->state == Mission::kOffered && order->subMissions.empty())) {
        // m_slot is emptied before the redraw so that the button loses its check mark.
        const int gone = std::exchange(m_slot, kNone);
        setButtonUIForState(gone);
        m_story.invite();
        return clear();
    }
    show();
}

// Leaves the story corner as it is: onBtnOrder() hides it afterwards, and changed() puts the
// invitation there.
void UIFourniture::clear() {
    showBoxes(nullptr);
    hideRest();
}

// Puts the board into its bare state, from which show() turns on what the order needs. The
// countdown stops too, or it would go on writing the time of an order that is no longer shown. The
// labels are hidden, not removed, for showReward() uses them again.
void UIFourniture::hideRest() {
    m_boxIcons->removeChildren();
    m_countdown.stop();
    for (Node* hidden : {static_cast<Node*>(m_difficulty), m_timePanel.get(), m_clock.get(), m_coolDown.get(),
                         m_point.get(), static_cast<Node*>(m_btnReset), static_cast<Node*>(m_gold),
                         static_cast<Node*>(m_exp), static_cast<Node*>(m_points)})
        if (hidden) hidden->setVisible(false);
    showRewardSigns(false);
    if (m_btnComplete) m_btnComplete->setEnable(false);
}

// The coin and the star, which mean nothing without their numbers.
void UIFourniture::showRewardSigns(bool show) {
    for (const char* sign : {"own_2", "own_3"})
        if (Node* picture = element(sign)) picture->setVisible(show);
}

// Starts from the bare state, so that no sign or number of the order before remains. During a
// break there is no reward, difficulty or story, just the text about the rest.
void UIFourniture::show() {
    const Mission* order = shown();
    hideRest();
    showBoxes(order);
    if (!order) return;
    if (order->state == Mission::kCoolsDown) {
        m_story.show({textOf("ORDER_REST"), textOf("ORDER_REST_HELP")});
    } else {
        setDiffcultSprite(order->difficulty);
        showReward(*order);
        if (const auto* story = FournitureStoryDataManager::getInstance()->getItemByIndex(order->storyIndex))
            m_story.show({story->title, story->content, story->character, story->animation});
    }
    // Asked after showBoxes(), which fills m_cells for this order.
    const bool canHelp = std::ranges::any_of(m_cells, [](const auto& box) { return box && box->canOpen(); });
    if (m_invitation) m_invitation->setText(textOf(canHelp ? "ORDER_HELP_COMMENT" : "ORDER_HELP_DONE"));
    showTime(*order);
    if (m_btnComplete) m_btnComplete->setEnable(order->state == Mission::kDone);
}

void UIFourniture::showBoxes(const Mission* order) {
    // The function given to fill() reads order->subMissions[box] unchecked, so it may be called
    // only with an order and a box which that order has.
    UIFournitureDP::fill(m_cells, order, OrderMaker::kMostBoxes, [&](size_t box) {
        const int number = static_cast<int>(box);
        auto* made = make<UIFournitureDP>(this, order->missionId, number, order->subMissions[box], m_host);
        made->setPosition(OrderCell::placeOf(number));
        add(made, OrderCell::kZ);
        return made;
    });
}

void UIFourniture::showReward(const Mission& order) {
    if (m_host != 0 || !m_rewardPanel) return;
    showRewardSigns(true);
    const auto say = [this](Ptr<Label>& label, int64_t amount, Point at, Color color) {
        // Made at the first use and kept; hideRest() hides it, so it has to be made visible each
        // time.
        if (!label) label = addText(m_rewardPanel, "", points(at.x, at.y), {.size = 10, .anchor = kLeft});
        label->setVisible(true);
        label->setTextColor(color);
        label->setText(KivoUtility::getPriceString(amount));
    };
    // The sum shown includes the bonus, and green marks that there is one: 200 raised to 220 is
    // green, 200 that stays 200 is ochre.
    const int gold = LaboratoryManager::getInstance()->withOrderBonus(order.rewardGold);
    say(m_gold, gold, {24, 30.5f}, gold > order.rewardGold ? kBoosted : kOchre);
    say(m_exp, order.rewardExp, {24, 14.5f}, kOchre);
    if (order.orderPoint > 0) {
        say(m_points, order.orderPoint, {86, 14.5f}, kOchre);
        if (m_point) m_point->setVisible(true);
    }
    createBoxIcons(order.difficulty);
}

void UIFourniture::createBoxIcons(int difficulty) {
    constexpr Size kSize{40, 34};
    const auto* row = FournitureSelectDataManager::getInstance()->getItemByUserLevelAndDiffcult(difficulty);
    if (!row) return;
    m_hasSecondIcons = !row->boxIcons2.empty();
    std::vector<std::string> files = row->boxIcons1;
    files.insert(files.end(), row->boxIcons2.begin(), row->boxIcons2.end());
    // Start and step go together: two icons of one kind stand at 424.75 and 475.75, three of both
    // kinds at 407.5, 447.5 and 487.5. m_boxIcons must be empty by now, and hideRest() in show()
    // sees to it.
    float x = m_hasSecondIcons ? 407.5f : 424.75f;
    for (const std::string& file : files) {
        put(KivoUtility::createDownloadSprite(kIcons, file, kSize, {0.5f, 0.5f}), m_boxIcons.get(), points(x, 35));
        x += m_hasSecondIcons ? 40 : 51;
    }
}

void UIFourniture::setDiffcultSprite(int difficulty) {
    // The names follow the difficulty numbers: 2 loads level_hard. A number outside the list
    // leaves the sign as it was.
    constexpr const char* kNames[] = {"easy", "normal", "hard", "special", "premium"};
    const char* name = at(kNames, difficulty);
    if (!m_difficulty || !name) return;
    m_difficulty->setVisible(true);
    if (Texture* picture = KivoUtility::initTexture(MakeStr("level_%s", name), "UI_Resources_Q/Image_Inventory/"))
        m_difficulty->setPicture(picture);
}

// During a break its time stands large where the boxes were, with the price to end it.
void UIFourniture::showTime(const Mission& order) {
    const bool isBreak = order.state == Mission::kCoolsDown;
    if (!m_timePanel || !m_remain) return;
    m_timePanel->setVisible(!isBreak);
    if (m_clock) m_clock->setVisible(!isBreak);
    // On a friend's board neither this sign nor the reset button shows, even during a break.
    if (m_coolDown) m_coolDown->setVisible(isBreak && m_host == 0);
    if (m_btnReset) m_btnReset->setVisible(isBreak && m_host == 0);
    // Writes "-" and, during a break, the price at once; the countdown then brings the time left
    // until endTime.
    timeTick(0);
    m_countdown.run(this, KivoUtility::calcTotalSec(order.endTime), &UIFourniture::timeTick);
}

void UIFourniture::timeTick(int64_t left) {
    const Mission* order = shown();
    const std::string text = left > 0 ? clockText(left, "%02d : %02d : %02d") : "-";
    m_remain->setText(text);
    if (!order || order->state != Mission::kCoolsDown || !m_btnReset) return;
    // The price depends on the seconds left, so it is built anew at each tick, and the old one
    // must go first or they would lie on top of each other.
    if (m_resetPrice) m_resetPrice->removeFromParent();
    m_resetPrice = addCost(m_btnReset, {Currency::cash, resetPrice()}, part(0.26, 0.55), {.size = 11, .color = kDark});
    m_breakTime->setText(text);
}

// --- What the player does with it

int UIFourniture::resetPrice() const {
    return shown() ? OrderMaker::priceOfRest(shown()->secondsLeft()) : 0;
}

void UIFourniture::onBtnReset() {
    // Price and slot are fixed when the question opens. The player pays the price he was asked,
    // even if the break has grown shorter meanwhile.
    const Cost cost{Currency::cash, resetPrice()};
    ask(textOf("SCRIPT_STR_FOURNITURE_RCV_NOW"),
        {this,
         [this, cost, slot = m_slot] {
             if (slot != m_slot || !shown() || shown()->state != Mission::kCoolsDown) return;  // it is over by now
             // Money is checked at the answer, as it may have been spent or gained while the
             // question stood open.
             if (!cost.canPay()) return offerMoney(cost.currency);
             KivoSendDataFourniture::callFournitureMissionReset(slot, static_cast<int>(cost.amount));
         }})
        ->setCostBar(cost);
}

void UIFourniture::onBtnComplete() {
    const Mission* order = shown();
    if (!order || order->state != Mission::kDone) return celebrated();  // it was paid while the board was closed
    // Both bags need at least one free place, materials being asked about first. The lesson goes
    // on without this check.
    if (!isTaught()) {
        if (InventoryItemDataManager::getInstance()->getM_iRemainSpace() < 1)
            return CommonAlertPopupHelper::showNoSpaceMtrlInventory(this, Z::top);
        if (InventoryEquipExtendDataManager::getInstance()->getEmptyEquipSpace() < 1)
            return CommonAlertPopupHelper::showNoSpaceEquipmentInventory(this, Z::top);
    }
    // A second tap must not send the order again. show() switches the button back on if the order
    // is still kDone.
    if (m_btnComplete) m_btnComplete->setEnable(false);
    KivoSendDataFourniture::callFournitureMissionComplete(
        m_slot, FournitureSelectDataManager::getInstance()->getRewardBoxIdList(order->difficulty), order->rewardNum,
        isTaught());
}

void UIFourniture::onBtnQuestion() {
    showFor(m_hasSecondIcons ? m_help2 : m_help1, 5);
}

void UIFourniture::setRemainHelpCount() {
    if (m_helps)
        m_helps->setText(textOf("ORDER_HELP_REMAIN_COUNT", PlayerStock::sharedData()->get_iFournitureRemainHelp()));
}

// Null both for a number outside the range and for a place without a box, so callers ask before
// each use.
UIFournitureDP* UIFourniture::cell(int box) const {
    const auto* found = at(m_cells, box);
    return found ? m_cells[static_cast<size_t>(box)].get() : nullptr;
}

void UIFourniture::packed(const OrderPacked& news) {
    // The packed box may belong to an order that is not the chosen one; then just the drops play.
    if (news.mission == m_slot && cell(news.box)) cell(news.box)->playBoxAnimation();
    m_effects.drop(OrderEffects::kGold, news.gold);
    m_effects.drop(OrderEffects::kExp, news.exp);
    m_effects.drop(OrderEffects::kTicket, news.tickets);
    setRemainHelpCount();
}

void UIFourniture::paid(const OrderPaid& news) {
    if (news.mission >= kSlots) return;
    m_leavingRiders.push_back(news.mission);
    // Three things follow one another: the figures, then the window with the rewards, and the
    // flying coins and stars when that window closes. The callbacks copy the slot and the rewards,
    // since news is a reference that may be gone by then.
    m_effects.celebrate({this, [this, slot = news.mission, rewards = news.rewards] {
                             celebrated();
                             const OrderThanks thanks = OrderThanks::forOrder(slot, 0);
                             openPopup(new PopupInventory(rewards, thanks))
                                 ->setCallFuncExit({this, [this, thanks, rewards] {
                                                        m_effects.pay(thanks.gold, thanks.exp, rewards);
                                                    }});
                         }});
}

// The thanks that open next have something for the lesson to point at; until then there is nothing.
void UIFourniture::celebrated() {
    GuideTutorialManager::getInstance()->setObject(GuideTutorial::FournitureStep::closeThanks, {[] { return Rect{}; }});
    // Told after the target is set, so that a listener that moves the lesson on finds it there.
    news::tell(OrderCelebrated{});
}

void UIFourniture::startRider() {
    if (GCharacterManager* people = shopfloor::characters())
        for (const int slot : m_leavingRiders) people->fournitureRiderGo(slot);
    // Emptied even when there are no characters, so that no rider is sent off twice.
    m_leavingRiders.clear();
}

// --- The first order

void UIFourniture::initGuideTutorial() {
    using GuideTutorial::boxOf;
    using Step = GuideTutorial::FournitureStep;
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->setObject(Step::chooseOrder, {boxOf(m_slots[0].button), {this, [this] { onBtnOrder(0); }}});
    // The box is looked up when the lesson asks for it, because cells exist only once an order is
    // shown; until then the area is an empty Rect.
    tutorial->setObject(Step::chooseBox, {{this, [this] { return cell(0) ? cell(0)->worldBox() : Rect{}; }},
                                          {this, [this] {
                                               if (cell(0)) cell(0)->onSelectDPBox();
                                           }}});
    tutorial->setObject(Step::sendOrder, {boxOf(m_btnComplete), {this, &UIFourniture::onBtnComplete}});
    tutorial->setObject(Step::closeOrders, {boxOf(UIFournitureInterface::getInstance()->closeButton()),
                                            [] { UIFournitureInterface::getInstance()->closeUI(); }});
    // Comes last, as the lesson may go on at once and then needs the targets set above.
    tutorial->resume();
}

static TourStop stop{"orders", [] { return openPopup(new UIFourniture(0, 0), {.tag = Tag::orders, .z = Z::hud}); }};
// Like the stop above, with a tap at 404, 262 once the board has stood for 0.3 seconds.
static TourStop open{"orders bubble", [] {
                         auto* board = openPopup(new UIFourniture(0, 0), {.tag = Tag::orders, .z = Z::hud});
                         board->once(0.3f, {board, [] { engine::app().tap({404, 262}); }});
                         return board;
                     }};
