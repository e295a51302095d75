/*
 * Shows the drone order as a board of boxes with lights for full rows, reward amounts and a
 * countdown, and lets the player complete it or pay to end its rest. The order lives in the
 * mission manager; handlers fetch it again through shown() because it can change between two
 * events. News of a change and the end of the countdown both lead to changed(), which makes the
 * next order or redraws the board through setDPBox(). The layout must be loaded before that, as it
 * supplies the places, lights and labels. On a visit the ranking, completion and reset buttons are
 * left out.
 */
#include "screens/orders/UIResearchOrder.h"

#include "commands/inventory/KivoSendDataItem.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/orders/FournitureSelectDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "map/furniture/ShopFloor.h"
#include "screens/dialogs/Offers.h"
#include "screens/inventory/PopupInventory.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/shop/PopupFournitureRanking.h"
#include "state/Cost.h"
#include "state/KivoUtilityTime.h"
#include "state/RWSocialUserData.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/OrderMaker.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerVisit.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TopInfoContainer.h"
#include "ui/TourStop.h"
#include "ui/UserPhotoManager.h"
#include "ui/dialogs/Notices.h"

namespace {

using Mission = FournitureMissionData;

constexpr Color kDark{57, 32, 12, 255}, kBrown{119, 96, 67, 255}, kWhite{255, 255, 255, 255};
constexpr Point kLeft{0, 0.5f};

// What one, two and three full rows bring.
struct Amount {
    // Ties an element of the layout to the field of the mission whose value stands beside it.
    const char* element;
    int Mission::*value;
};
// The position here is also the index into m_amounts, so both must have the same length.
// createAmount() fills the label at that index and setRewardInfoText() reads the field by it.
constexpr Amount kRewards[] = {{"sp_gold_lv1", &Mission::rewardGold},   {"sp_exp_lv1", &Mission::rewardExp},
                               {"sp_point_lv1", &Mission::orderPoint},  {"sp_gold_lv2", &Mission::secondGold},
                               {"sp_exp_lv2", &Mission::secondExp},     {"sp_point_lv2", &Mission::secondPoint},
                               {"sp_point_total", &Mission::totalPoint}};

FournitureMissionDataManager& orders() { return *FournitureMissionDataManager::getInstance(); }

// The place of a numbered element; null where the layout has more than the screen.
template <class List>
auto* placeIn(List& list, int number) {
    // The sign is checked before the cast, as -1 would otherwise turn into a huge index.
    return number >= 0 && number < static_cast<int>(list.size()) ? &list[static_cast<size_t>(number)] : nullptr;
}

}  // namespace

// With a flag other than 0 the screen just draws what the manager holds; with 0 it also asks the
// server for the order and, if need be, for the player's points.
UIResearchOrder::UIResearchOrder(int flag) : m_story(*this), m_effects(*this) {
    load("UI_Resources_Q/Xml/dron.xml");
    addTopInfo(this, {TOPINFO_PASS, TOPINFO_GOLD, TOPINFO_CASH}, part(0.7, 0.955));
    // The screen starts to listen before it sends its requests, so that no answer can come too
    // early for it.
    news::hear<OrderChanged>({this, &UIResearchOrder::changed});
    news::hear<OrderPacked>({this, &UIResearchOrder::packed});
    news::hear<OrderPaid>({this, &UIResearchOrder::paid});
    news::hear<OrderRankingTold>({this, &UIResearchOrder::rankingTold});
    // The first drawing does not wait for the server, and it copes with there being no order yet.
    setDPBox();
    if (flag != 0) return;
    KivoSendDataFourniture::callDronOrderList();
    // Points known from an earlier ranking are shown at once. Otherwise the ranking is asked for,
    // and rankingTold() fills them in.
    if (const auto& own = FournitureDataManager::getInstance()->ranking(true).own) setMyDronPoint(own->point);
    else KivoSendDataFourniture::callFournitureRankList(true);
}

void UIResearchOrder::onEnter() {
    UISwallowPopup::onEnter();
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kDrone);
}

// The countdown and the downloads call back into this screen, so both are cut off before it
// leaves.
void UIResearchOrder::onExit() {
    m_countdown.stop();
    KivoUtility::removeDownloadCallBack(this);
    UISwallowPopup::onExit();
}

// Each step answers true for an element it knows, which ends the search; whatever is left goes to
// createPanel(). An element that is knowingly not made must also answer true, or createPanel()
// would draw it as a plain sprite.
void UIResearchOrder::createControl(UIResource* r) {
    if (!createAmount(r) && !createRow(r) && !createButton(r)) createPanel(r);
}

// Makes an icon with an empty label to its right; the number follows in setRewardInfoText(), once
// there is a running order.
bool UIResearchOrder::createAmount(UIResource* r) {
    const auto* amount = firstOf(kRewards, [r](const Amount& one) { return r->id == one.element; });
    if (!amount) return false;
    Sprite* icon = createSprite(r->id.c_str());
    if (!icon) return true;
    // m_lights gathers what setDPBox() hides while the drone rests, so anything added to it
    // vanishes for that time.
    m_lights.emplace_back(icon);
    // The distance from the start of the table is the index: sp_gold_lv2 is the fourth entry and
    // gives 3.
    m_amounts[static_cast<size_t>(amount - kRewards)] =
        addText(icon, "", points(icon->size().width + 2, icon->size().height / 2),
                {.size = 10, .color = kDark, .anchor = kLeft});
    return true;
}

bool UIResearchOrder::createRow(UIResource* r) {
    const int number = r->number();
    switch (hashStr(r->name())) {
        case hashStr("order_box"):
            // The box itself is not drawn here. Its position is kept, and setDPBox() puts a cell
            // there.
            if (Point* place = placeIn(m_places, number)) *place = getPositionControl(r->id);
            return true;
        case hashStr("rwd_light"):
            // Kept twice: by number for updateLineClearLight(), which changes its colour, and in
            // m_lights for hiding. A number beyond the array makes no sprite at all.
            if (auto* light = placeIn(m_rewardLights, number))
                m_lights.emplace_back(*light = createSprite(r->id.c_str()));
            return true;
        case hashStr("line_light"):
            if (auto* light = placeIn(m_lineLights, number))
                m_lights.emplace_back(*light = createSprite(r->id.c_str()));
            return true;
        case hashStr("bg_light"): m_lights.emplace_back(createSprite(r->id.c_str())); return true;
        case hashStr("btn_rwd_box"):
            // The number is copied into the callback, so each reward box opens its own tip.
            if (auto* box = placeIn(m_rewardBoxes, number))
                m_lights.emplace_back(*box = makeButton(r, {this, [this, number] { onBtnRwdBox(number); }}, this));
            return true;
        case hashStr("bg_reward"):
            m_lights.emplace_back(createSprite(r->id.c_str()));
            // The text hangs on the sprite added just above, so nothing may be put into m_lights
            // between the two lines.
            addText(m_lights.back(), textOf("DESC_SIS_MENT_02"), part(0.5, 0.9),
                    {.size = 13, .color = kWhite, .outline = 1});
            return true;
        default: return false;
    }
}

// A friend's order can only be looked at.
bool UIResearchOrder::createButton(UIResource* r) {
    // On a visit the three buttons that act for the player are passed over, but still count as
    // handled. Their members stay null, which the later code checks before use.
    const bool isHome = !isVisiting();
    switch (hashStr(r->name())) {
        case hashStr("btn_x"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); return true;
        case hashStr("btn_rank"):
            if (isHome) addButton(r, textOf("SCRIPT_RESEARCH_ORDER_03"), {this, &UIResearchOrder::onBtnRanking});
            return true;
        case hashStr("btn_comp"):
            if (isHome)
                m_btnComplete =
                    addButton(r, textOf("SCRIPT_RESEARCH_ORDER_02"), {this, &UIResearchOrder::onBtnComplete});
            return true;
        case hashStr("btn_reset"):
            if (!isHome) return true;
            m_btnReset = makeButton(r, {this, &UIResearchOrder::onBtnReset}, this);
            addPicture(m_btnReset, "UI_Resources_Q/Image_Common/icon_cash_1.png", points(24, 20));
            // Starts empty: the price depends on the time left, and timeTick() writes it anew as
            // the rest goes by.
            m_resetPrice = addText(m_btnReset, "", part(0.32, 0.55), {.color = kDark, .anchor = kLeft});
            addText(m_btnReset, textOf("DESC_REWARD_NOW"), part(0.5, 0.55),
                    {.color = kDark, .maxWidth = 58, .anchor = kLeft});
            return true;
        case hashStr("btn_auto_clear"):
            // Present on development servers alone, where it fills and completes the whole board
            // in one go.
            if (PlayerLogin::sharedData()->isDevServer())
                addButton(r, "자동클리어", {this, &UIResearchOrder::onBtnMainMission});
            return true;
        default: return false;
    }
}

// Takes the elements no earlier step wanted. Those with a changing text are kept in members; any
// without a case of their own become plain sprites.
void UIResearchOrder::createPanel(UIResource* r) {
    const bool isHome = !isVisiting();
    switch (hashStr(r->name())) {
        case hashStr("sp_my_photo"):
            if (isHome)
                put(UserPhotoManager::getInstance()->getUserPhoto(RWSocialUserData::ownMember(), 25, true),
                    createSprite(r->id.c_str()), points(0, 0), {0, 0});
            break;
        case hashStr("sp_my_point"):
            if (isHome)
                m_points = addText(createSprite(r->id.c_str()), "", part(0.36, 0.5),
                                   {.size = 10, .color = kWhite, .outline = 1});
            break;
        case hashStr("sp_rwd_tooltip"):
            m_tip = createSprite(r->id.c_str(), false);
            if (!m_tip) break;
            // Anchored at its bottom edge, so the position that showTipOf() sets is the point the
            // tip rises from.
            m_tip->setAnchor({0.65f, 0});
            m_tip->setZ(OrderCell::kZ);
            m_tipText = addText(m_tip, "", part(0.5, 0.58), {.size = 10, .color = kDark});
            break;
        case hashStr("sp_cooltime"):
            // This panel and sp_time take turns: setDPBox() shows this one during a rest and the
            // other one otherwise, and timeTick() writes into the matching label.
            m_restPanel = createSprite(r->id.c_str());
            m_rest = addText(m_restPanel, "", part(0.55, 0.25), {.size = 14, .color = kDark});
            break;
        case hashStr("sp_time"):
            m_timePanel = createSprite(r->id.c_str());
            addText(m_timePanel, textOf("WAIT_FOR_REMAIN_TIME"), part(0.2, 0.55),
                    {.size = 11, .color = kBrown, .anchor = kLeft});
            m_time = addText(m_timePanel, "", part(0.56, 0.55), {.size = 11, .color = kBrown, .anchor = kLeft});
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

// --- The order

const Mission* UIResearchOrder::shown() const { return orders().getDronMissionByID(); }

// The next order comes by itself once there is none, or its time is over. One that is offered is on its way to the
// server.
void UIResearchOrder::changed(const OrderChanged& change) {
    if (change.mission != Mission::kDroneId) return;
    const Mission* order = shown();
    // Without an order, or with one past its time, the next is due, and that holds for the end of
    // a rest too. The exception is an expired order that is offered and has boxes: it is redrawn,
    // since making another would replace one already being sent.
    const bool isOver =
        !order || (order->isExpired() && (order->state != Mission::kOffered || order->subMissions.empty()));
    // On a visit no order is made, as the board belongs to the friend; it is merely redrawn.
    if (isOver && !isVisiting()) return createNewMission();
    setDPBox();
}

// Asks OrderMaker for an order that can be given now. If there is none, the player is told and the
// board stays as it is.
void UIResearchOrder::createNewMission() {
    const auto order = OrderMaker::makeDroneOrder();
    if (!order) return void(tell(textOf("ORDER_NOTHING_YET")));
    // The order goes into the manager before it is sent, so that shown() has something to give
    // while the server has not answered.
    orders().addDronMission(*order);
    KivoSendDataFourniture::callSetDronOrder(*order, OrderMaker::secondsFor(order->difficulty));
}

// Brings the whole screen in line with the order, whatever was shown before. There are three
// cases: the order rests, it runs, or neither, when it is missing or expired. In the last case the
// board has no boxes and no countdown.
void UIResearchOrder::setDPBox() {
    // Stopped first, because the function may leave below without starting a new countdown, and
    // the old one would go on ticking.
    m_countdown.stop();
    showStory();
    const Mission* order = shown();
    // A resting order does not count as running although its end time is still ahead; that time is
    // then the end of the rest.
    const bool rests = order && order->state == Mission::kCoolsDown, runs = order && !rests && !order->isExpired();
    const auto show = [](Node* node, bool on) {
        if (node) node->setVisible(on);
    };
    for (const auto& light : m_lights) show(light, !rests);
    // The reward boxes are hidden during a rest, and a tip left open would point at nothing.
    if (rests) showTipOf(kNone);
    show(m_btnComplete, runs);
    show(m_btnReset, rests);
    show(m_timePanel, !rests);
    show(element("icon_clock"), !rests);
    show(m_restPanel, rests);
    updateLineClearLight();
    // 0 stands for the player's own board; on a visit the cells get the friend's id.
    const int64_t host = isVisiting() ? PlayerVisit::sharedData()->getFriendGameID() : 0;
    // The lambda uses `order` without a check, so it must not be called when null is passed for an
    // order that is not running.
    UIFournitureDP::fill(m_cells, runs ? order : nullptr, kBoxes, [&](size_t box) {
        auto* cell = make<UIFournitureDP>(this, Mission::kDroneId, static_cast<int>(box), order->subMissions[box], host,
                                          UIFournitureDP::kDrone);
        cell->setPosition(m_places[box]);
        add(cell, OrderCell::kZ);
        return cell;
    });
    if (!rests && !runs) return;
    // One countdown serves both cases, as endTime closes either the order or its rest; timeTick()
    // tells them apart by the state.
    m_countdown.run(this, KivoUtility::calcTotalSec(order->endTime), &UIResearchOrder::timeTick);
    // The amounts and reward icons are hidden during a rest, so there is no need to fill them.
    if (rests) return;
    setRewardInfoText(*order);
}

// Of the order on the board, whose thanks he says in the end; somebody else's while there is none.
void UIResearchOrder::showStory() {
    // Looks for the story of the current order first and falls back on a random one for an empty
    // board.
    const auto* stories = FournitureStoryDataManager::getInstance();
    const auto* story = shown() ? stories->getItemByIndex(shown()->storyIndex) : nullptr;
    // Once a story is on display it stays when the order has none, so redrawing does not pick a
    // new random one each time.
    if (!story && m_storyIndex != kNone) return;
    if (!story) story = stories->getRandomStory(FournitureStoryData::kDrone);
    // Stores the new id and compares it with the old in one step. If 4 was shown and 7 comes,
    // exchange() gives back 4 and the story starts; at the next redraw it gives back 7 and the
    // running story is left alone.
    if (!story || story->storyId == std::exchange(m_storyIndex, story->storyId)) return;
    m_story.show({story->title, story->content, story->character, story->animation});
}

void UIResearchOrder::setRewardInfoText(const Mission& order) {
    // Reads each field through the table, so label 0 gets rewardGold and label 6 totalPoint.
    // Labels the layout did not provide are passed over.
    for (size_t i = 0; i < m_amounts.size(); ++i)
        if (m_amounts[i]) m_amounts[i]->setText(KivoUtility::getPriceString(order.*kRewards[i].value));
    createBoxIcons(order.difficulty);
}

// Puts one picture into each reward box, chosen by the order's difficulty. If the table has no row
// for it, or too few icons, the box is left empty.
void UIResearchOrder::createBoxIcons(int difficulty) {
    constexpr Size kFirst{28.5f, 28}, kOthers{30.5f, 26};
    const auto* row = FournitureSelectDataManager::getInstance()->getItemByUserLevelAndDiffcult(difficulty);
    for (int i = 0; i < kRows; ++i) {
        cUIButtonAction* box = m_rewardBoxes[static_cast<size_t>(i)];
        if (!box) continue;
        // This runs at each redraw of a running order, so the old icon has to go or the pictures
        // would pile up.
        box->removeChildren();
        if (const std::string* file = row ? at(row->boxIcons1, i) : nullptr)
            put(KivoUtility::createDownloadSprite("/Icon_Resources/order", *file, i == 0 ? kFirst : kOthers,
                                                  {0.5f, 0.5f}),
                box, part(0.5, 0.5));
    }
}

// Two sets of lights with different meanings: the line lights show which rows are full, the reward
// lights how many. If the first and third are full, line lights 0 and 2 are green, but reward
// lights 0 and 1.
void UIResearchOrder::updateLineClearLight() {
    const auto light = [](const Ptr<Sprite>& lamp, bool on, const char* size) {
        // Builds names such as btn_green for a line and btn_red_L for a reward. If the picture
        // cannot be had, the lamp keeps its old one.
        Texture* picture =
            KivoUtility::initTexture(MakeStr("btn_%s%s", on ? "green" : "red", size), "UI_Resources_Q/Image_Dron/");
        if (lamp && picture) lamp->setPicture(picture);
    };
    const auto rows = orders().getDronMissionBingoLineState();
    const int full = orders().getDronMissionBingoLineCount();
    for (int i = 0; i < kRows; ++i) {
        const size_t index = static_cast<size_t>(i);
        light(m_lineLights[index], rows[index], "");
        light(m_rewardLights[index], full > i, "_L");
    }
}

// Called by the countdown with the seconds left. It fetches the order again, since the one the
// countdown was started for may have gone.
void UIResearchOrder::timeTick(int64_t left) {
    const Mission* order = shown();
    if (!order) return;
    const bool rests = order->state == Mission::kCoolsDown;
    const std::string text = KivoUtility::clockText(left);
    if (Label* label = rests ? m_rest.get() : m_time.get()) label->setText(text);
    if (rests && m_resetPrice) m_resetPrice->setText(std::to_string(OrderMaker::priceOfRest(left)));
    // Time running out is handled like news from outside: changed() decides between a new order
    // and a redraw. It stays last, because it may replace the order that the lines above use.
    if (left < 1) changed({Mission::kDroneId});
}

// --- What it brings

void UIResearchOrder::packed(const OrderPacked& news) {
    if (news.mission != Mission::kDroneId) return;
    showTipOf(kNone);
    // The board may have been emptied or redrawn by now, so a box number without a cell is passed
    // over.
    if (UIFournitureDP* cell = at(m_cells, news.box)) cell->playBoxAnimation();
    m_effects.drop(OrderEffects::kGold, news.gold);
    m_effects.drop(OrderEffects::kExp, news.exp);
    m_effects.drop(OrderEffects::kTicket, news.tickets);
}

void UIResearchOrder::paid(const OrderPaid& news) {
    if (news.mission != Mission::kDroneId) return;
    KivoSendDataFourniture::callFournitureRankList(true);
    // Forgetting the points makes rankingTold() take the next answer as a mere update. If they
    // stayed known, it would open the ranking over the reward the player is looking at.
    m_knownPoints = kNone;
    // With items, the popup shows the reward together with the thanks for the order, and the
    // dropping gold and exp are left out; without items they drop onto the screen.
    if (!news.rewards.empty())
        return void(openPopup(new PopupInventory(news.rewards, OrderThanks::forOrder(news.mission, news.lines))));
    m_effects.drop(OrderEffects::kGold, news.gold);
    m_effects.drop(OrderEffects::kExp, news.exp);
}

// A second tap on the same box closes its tip: with tip 1 open, box 1 gives kNone and box 2 moves
// the tip there.
void UIResearchOrder::onBtnRwdBox(int box) { showTipOf(m_tipOf == box ? kNone : box); }

void UIResearchOrder::showTipOf(int box) {
    m_tipOf = box;
    if (!m_tip || !m_tipText) return;
    m_tip->setVisible(box != kNone);
    if (box == kNone) return;
    // The first box has a text of its own; the others share one.
    m_tipText->setText(textOf(box == 0 ? "SCRIPT_RESEARCH_ORDER_18" : "SCRIPT_RESEARCH_ORDER_19"));
    // Lifts the tip from the button's position by 0.4 of its height, for instance by 20 over a
    // button 50 high.
    if (const Node* button = m_rewardBoxes[static_cast<size_t>(box)])
        m_tip->setPosition(button->position() + Point{0, 0.4f * button->size().height});
}

// --- The ranking

void UIResearchOrder::setMyDronPoint(int64_t count) {
    // Storing the count also marks the points as known, which rankingTold() relies on.
    m_knownPoints = count;
    if (m_points) m_points->setText(KivoUtility::getPriceString(count));
}

void UIResearchOrder::onBtnRanking() {
    // Just sends the request; the popup is opened by rankingTold() when the answer arrives. With
    // the ranking already open there is nothing to ask for.
    if (!findOnFloor<PopupFournitureRanking>()) KivoSendDataFourniture::callFournitureRankList(true);
}

// The first answer only tells the player's points; later ones come because he wants to see the others'.
void UIResearchOrder::rankingTold(const OrderRankingTold& news) {
    const auto& own = FournitureDataManager::getInstance()->ranking(true).own;
    if (!news.drone || !own) return;
    // Has to be read before setMyDronPoint(), which makes the points known and would let even the
    // first answer open the popup.
    const bool wereKnown = m_knownPoints != kNone;
    setMyDronPoint(own->point);
    // The popup is looked for again here, as two quick taps send two requests and the second
    // answer would open it twice.
    if (wereKnown && !findOnFloor<PopupFournitureRanking>())
        openPopup(new PopupFournitureRanking(true), {.tag = Tag::orderRanking, .z = Z::battle});
}

// --- What the player does with it

void UIResearchOrder::onBtnComplete() {
    // With at least one full row the order is completed at once; with none the player is asked
    // first, since he would give up the rows' rewards.
    if (orders().getDronMissionBingoLineCount() > 0) return complete();
    ask(textOf("SCRIPT_RESEARCH_ORDER_01"), {this, &UIResearchOrder::complete});
}

void UIResearchOrder::complete() {
    const Mission* order = shown();
    // Checked here and not just at the tap, because the order may have ended or begun its rest
    // while the question was open.
    if (!order || order->state == Mission::kCoolsDown) return;
    const auto boxes = FournitureSelectDataManager::getInstance()->getRewardBoxIdList(order->difficulty);
    // Without reward boxes for this difficulty no request is sent, and the order stays as it was.
    if (!boxes.empty()) KivoSendDataFourniture::callDronOrderComplete(Mission::kDroneId, boxes, order->rewardNum);
}

void UIResearchOrder::onBtnReset() {
    const Mission* order = shown();
    if (!order) return;
    // The price is fixed when the question opens and copied into the answer, so the player pays
    // the sum he was shown even though the time left has shrunk meanwhile.
    const Cost cost{Currency::cash, OrderMaker::priceOfRest(order->secondsLeft())};
    ask(textOf("SCRIPT_STR_FOURNITURE_RCV_NOW"),
        {this,
         [this, cost] {
             if (!shown() || shown()->state != Mission::kCoolsDown) return;  // it is over by now
             // The money is counted at the moment of the yes, not when the question opens, as it
             // may have been spent or earned in between.
             if (!cost.canPay()) return offerMoney(cost.currency);
             KivoSendDataFourniture::callFournitureMissionReset(Mission::kDroneId, static_cast<int>(cost.amount));
         }})
        ->setCostBar(cost);
}

void UIResearchOrder::onBtnMainMission() {
    const Mission* order = shown();
    if (!order) return;
    // The items for all boxes are asked for first, in the counts the boxes need, so that they are
    // in the bag before the completions below use them up.
    for (const FournitureSubMissionData& box : order->subMissions)
        KivoSendDataItem::callInventoryItemGet(box.kind, box.itemId, box.count);
    for (int box = 0; box < static_cast<int>(order->subMissions.size()); ++box)
        KivoSendDataFourniture::callDronSubOrderComplete(Mission::kDroneId, box, 0, false);
}

// Made when the program starts, without being called from here; it lets the screen be opened under
// this name.
static TourStop stop{"drone orders", [] { return openPopup(new UIResearchOrder, {.tag = Tag::named}); }};
