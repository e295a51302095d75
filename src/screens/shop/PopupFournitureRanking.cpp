/*
 * Shows one of two weekly rankings, that of orders or that of the drone, with the player's own row
 * beneath, the time left in the week and a button for the reward. The rows belong to
 * FournitureDataManager, and setDpList() reads them anew each time it builds the list. The reward
 * button and the end of the week send requests, whose outcome comes back as news. Both rankings
 * share that news, so told() and rewarded() first compare the drone flag.
 */
#include "screens/shop/PopupFournitureRanking.h"

#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtility.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "engine/Label.h"
#include "engine/Sprite.h"
#include "state/KivoUtilityTime.h"
#include "state/orders/FournitureDataManager.h"
#include "state/player/PlayerClock.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{57, 32, 12, 255};
constexpr RankingRow::Look kRow{
    .layout = "UI_Resources_Q/Xml/order_popup2_list.xml", .photoSize = 32, .number = {25, 21.5f}};

// Gives a reference into the manager's data, so rewarded() and the tour change the shared ranking
// itself and not a copy.
FournitureDataManager::Ranking& ranking(bool drone) { return FournitureDataManager::getInstance()->ranking(drone); }

RankingRow* rowOf(const FournitureRankingData& one) {
    return new RankingRow(
        kRow, one.rank, one.memberNo,
        {{one.name, points(97, 22), {.size = 13, .color = kDark, .maxWidth = 150, .anchor = {0, 0.5f}}},
         {KivoUtility::getPriceString(one.point),
          points(321.5, 22),
          {.size = 13, .color = kDark, .anchor = {1, 0.5f}}}});
}

}  // namespace

// load() has to come first: setDpList() measures the "dp" element that it makes, and countDown()
// serves the label that is made with the clock.
PopupFournitureRanking::PopupFournitureRanking(bool drone) : m_drone(drone) {
    load("UI_Resources_Q/Xml/order_popup2.xml");
    setPositionCenter();
    setDpList();
    countDown();
    news::hear<OrderRankingTold>({this, &PopupFournitureRanking::told});
    news::hear<OrderRankingRewarded>({this, &PopupFournitureRanking::rewarded});
}

void PopupFournitureRanking::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("bg"):
            addText(createSprite("bg"),
                    textOf(m_drone ? "SCRIPT_DRON_ORDER_RANKING_TITLE" : "SCRIPT_FORUNITURERANKING_TITLE"),
                    points(190, 332.5), {.size = 14, .color = {252, 248, 235, 255}, .maxWidth = 300});
            break;
        case hashStr("dp"): createSprite("dp", false); break;
        case hashStr("reward_tip"):
        case hashStr("reward_tip2"):
            // The layout names a tip for each ranking, and the one that does not belong is never
            // made: "reward_tip2" goes with the drone, "reward_tip" with orders.
            if ((r->id == "reward_tip2") == m_drone)
                if (Sprite* tip = createSprite(r->id.c_str(), false)) {
                    // Keeps the tip above the rows, which are added after the layout has been
                    // loaded.
                    tip->setZ(1000);
                    addText(tip, textOf(m_drone ? "ORDER_RANKING_TIP_DRONE" : "ORDER_RANKING_TIP"), part(0.5, 0.55),
                            {.size = 10, .color = kDark, .maxWidth = 200});
                }
            break;
        case hashStr("icon_clock"):
            createSprite("icon_clock");
            m_remainTime =
                addText(this, "", points(49, 304), {.size = 11, .color = {190, 40, 40, 255}, .anchor = {0, 0.5f}});
            break;
        case hashStr("btn_question"):
            makeButton(r,
                       {this,
                        [this] {
                            // The tip is looked up at the tap and not when the button is made, so
                            // their order in the layout does not matter.
                            if (Node* tip = element(m_drone ? "reward_tip2" : "reward_tip"))
                                tip->setVisible(!tip->isVisible());
                        }},
                       this);
            break;
        case hashStr("btn_reward"):
            if (Node* button = addButton(r, textOf("SCRIPT_STR_REWARD"), {this, &PopupFournitureRanking::onBtnReward}))
                button->setVisible(ranking(m_drone).canTakeReward);
            break;
        case hashStr("btn_close"): makeButton(r, {this, [this] { BackToGamePlay(); }}, this); break;
        default: createSprite(r->id.c_str());
    }
}

// Runs at the start and again after each answer. The "dp" element is a pattern for the size of a
// row; without it neither the list nor the own row is built.
void PopupFournitureRanking::setDpList() {
    const Node* row = element("dp");
    if (!row) return;
    const Size cell{row->size().width, row->size().height + 4};
    fillList({.cell = cell, .visible = 4, .at = {20.5f, 93.5f}, .extra = cell.height * 0.2f}, ranking(m_drone).players,
             &rowOf);
    // The last own row must go before the next is put in its place, or each answer would leave one
    // more on top.
    if (m_own) m_own->removeFromParent();
    // A player without a place still gets a row, in which nothing but the name is set, to a text
    // that says so.
    const auto own = Ptr<RankingRow>::adopt(
        rowOf(ranking(m_drone).own.value_or(FournitureRankingData{.name = textOf("ORDER_RANKING_NONE")})));
    own->loadSprite();
    m_own = put(own.get(), this, points(20.5, 35), {0, 0});
}

// Takes no rows from the answer but reads the manager, which must therefore hold the new ranking
// before this news goes out.
void PopupFournitureRanking::told(const OrderRankingTold& answer) {
    if (answer.drone != m_drone) return;
    setDpList();
    if (Node* button = element("btn_reward")) button->setVisible(ranking(m_drone).canTakeReward);
}

void PopupFournitureRanking::countDown() {
    constexpr int64_t kWeek = 7 * 86400;
    const int64_t told =
        KivoUtility::secondsUntil(WEEKDAY::monday);  // the server's day, which goes on with its answers
    // A Monday that has passed or is just now is moved on by whole weeks. With told = -3600 this
    // gives 604800 - 3600 = 601200 seconds; with 0 it gives a full week, so showRemainTime() is
    // not handed another end at once.
    const int64_t left = told > 0 ? told : kWeek - -told % kWeek;
    m_left.run(this, PlayerClock::sharedData()->get_totalsecond() + left, &PopupFournitureRanking::showRemainTime);
}

void PopupFournitureRanking::showRemainTime(int64_t left) {
    if (left == 0) {                                   // another week begins, and this one's prizes wait
        KivoSendDataFourniture::callFournitureRankList(m_drone);
        // Starts the count for the next week, which would otherwise stay at its end while the
        // popup is open.
        return countDown();
    }
    if (m_remainTime) m_remainTime->setText(daysLeft("ARENA_LIMIT_TIME", left));
}

// Hides the button before asking, so a second tap cannot send the request again; rewarded() shows
// it once more if nothing was paid.
void PopupFournitureRanking::onBtnReward() {
    if (Node* button = element("btn_reward")) button->setVisible(false);
    KivoSendDataFourniture::callFournitureRankReward(m_drone);
}

void PopupFournitureRanking::rewarded(const OrderRankingRewarded& answer) {
    if (answer.drone != m_drone) return;
    // Kept in the shared ranking too, for createControl() and told() set the button from there.
    ranking(m_drone).canTakeReward = !answer.isPaid;
    if (Node* button = element("btn_reward")) button->setVisible(!answer.isPaid);
}

// The value is of no use itself: setting it runs the loop at program start, which makes a stop for
// each ranking.
static const bool onTour = [] {
    for (const bool drone : {false, true})
        new TourStop{drone ? "ranking drone" : "ranking orders", [drone] {
                         auto& shown = ranking(drone);
                         shown.canTakeReward = true;
                         shown.players.clear();
                         for (int i = 1; i <= 6; ++i)
                             shown.players.push_back({.rank = i,
                                                      .point = 900 - 110 * i,
                                                      .userId = 2000 + i,
                                                      .name = "Baker " + std::to_string(i),
                                                      .memberNo = 2000 + i});
                         // The fifth of six, with 900 - 550 = 350 points, so the own row can be
                         // compared with the same row in the list.
                         shown.own = shown.players[4];
                         return openPopup(new PopupFournitureRanking(drone), {.tag = Tag::orderRanking});
                     }};
    return true;
}();
