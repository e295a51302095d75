/*
 * Sends the requests about orders: the customers', the drone's, those of events and the guild's.
 * Each one names its command, lists its data by place and is bound to a KivoCallBackFourniture
 * method; the echo list reaches that method through asked() and tells it which order, box or page
 * was meant. ask() serves the player's own orders, askFriend() those of the shop being visited,
 * and askGuild() adds the guild's id. State is read here to fill the requests, but changed only by
 * the answers, except that a refused start puts its order back on offer.
 */
#include "commands/orders/KivoSendDataFourniture.h"

#include "commands/orders/KivoCallBackFourniture.h"
#include "core/Json.h"
#include "core/Order.h"
#include "data/CommonDataManager.h"
#include "map/furniture/ShopFloor.h"
#include "network/PlayerRequest.h"
#include "state/KivoGameData.h"
#include "state/KivoRuleData.h"
#include "state/guild/GuildDataManager.h"
#include "state/guild/GuildOrderManager.h"
#include "state/orders/EventFournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"

namespace {

using Answers = KivoCallBackFourniture;
using Items = std::vector<Request::Item>;
using Mission = FournitureMissionData;

// Both lists may be left out. A handler that reads asked() relies on the echo given here, so the
// two must be changed together.
void ask(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    PlayerRequest(command, Procedure::ordersheet, std::move(data), std::move(echo)).send(handler);
}

KivoGameData& player() { return *KivoGameData::sharedData(); }

FournitureMissionDataManager& orders() { return *FournitureMissionDataManager::getInstance(); }

// Those of the friend whose shop is shown: in place of the player's id goes his.
void askFriend(const char* command, void (Answers::*handler)(CommonMap)) {
    // The leading 1 in the echo marks a friend's list, and the host's id follows so that his board
    // can be opened. The player's own lists echo 0 in that place.
    const int64_t host = player().getFriendGameID();
    Request(command, Procedure::ordersheet, {host}, {1, host}).send(handler);
}

// Writes the boxes as JSON text in the layout that boxesOf() in KivoCallBackFourniture.cpp reads
// back. The player's id stands in the helper's place, and the two "-1" say that there is no
// helper's member number or photo; textOrNothing() turns them into empty texts.
std::string boxesText(const Mission& order) {
    Items boxes;
    for (const FournitureSubMissionData& box : order.subMissions)
        boxes.push_back({box.kind, box.itemId, box.count, box.state, player().userID(), box.rewardGold, box.rewardExp,
                         "-1", "-1", box.cashPrice});
    return jsonText(Request::Item(boxes).value);
}

}  // namespace

// With opens at 1 the answer also opens the board, at the given slot; -1 names no slot.
void KivoSendDataFourniture::callFournitureList(int opens, int slot) {
    ask("ordersheetlist", &Answers::callBackFournitureList, {}, {0, opens, slot});
}

void KivoSendDataFourniture::callFournitureListFriendShop() {
    askFriend("ordersheetlist", &Answers::callBackFournitureList);
}

void KivoSendDataFourniture::callFournitureMissionSet(const Mission& order, int seconds) {
    PlayerRequest("ordersheetadd", Procedure::ordersheet,
                  {order.missionId, order.difficulty, boxesText(order), seconds, order.storyIndex, order.rewardNum,
                   order.rewardGold, order.rewardExp, order.orderPoint},
                  {order.missionId})
        .refused({&player(), [id = order.missionId] { orders().setMissionState(id, Mission::kOffered); }})
        .send(&Answers::callBackFournitureMissionSet);
}

// Order and box must stay first in the echo: the handler and its check for a box packed meanwhile
// read them there.
void KivoSendDataFourniture::callFournitureSubMissionComplete(int order, int box, int cash, bool ticket) {
    const FournitureSubMissionData* packed = orders().getSubMissionData(order, box);
    // The echo needs the box's item and count, so a box that is not found sends nothing.
    if (!packed) return;
    // Tells the server whose order is being packed; -1 stands for the player's own.
    const int64_t host = isVisiting() ? player().getFriendGameID() : -1;
    ask("ordersheetindividualreward", &Answers::callBackFournitureSubMissionComplete,
        {order, box, cash, host, 0, ticket}, {order, box, packed->itemId, packed->count, cash, packed->kind});
}

void KivoSendDataFourniture::callFournitureMissionComplete(int order, const std::vector<int>& boxes, int boxCount,
                                                           bool tutorial) {
    constexpr int kTutorialBox = 8;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const int difficulty = orders().getMissionDiffcult(order);
    // The client sends how long the place rests before its next order. The tutorial is tested
    // first and so rules out any rest, whatever the difficulty; special and premium orders have
    // times of their own, and the others take theirs from the list by difficulty.
    const int rest = tutorial                          ? 0
                     : difficulty == Mission::kSpecial ? rules.get_iFournitureTimeSp()
                     : difficulty == Mission::kPremium ? rules.get_iFournitureTimePr()
                                                       : nearest(rules.get_vecFournitureTime(), difficulty);
    ask("ordersheettotalreward", &Answers::callBackFournitureMissionComplete,
        {order, tutorial ? std::vector<int>(boxes.size(), kTutorialBox) : boxes, rest, boxCount, tutorial},
        {order, difficulty});
}

void KivoSendDataFourniture::callFournitureMissionReset(int order, int cash) {
    PlayerRequest("ordersheetcooltimereset", Procedure::ordersheet, {order, cash}, {order, cash})
        .sendOnce(&Answers::callBackFournitureMissionReset);  // the board asks each second once the time is over
}

void KivoSendDataFourniture::callFournitureMissionDelete(int order) {
    PlayerRequest("ordersheetdel", Procedure::ordersheet, {order}, {order})
        .sendOnce(&Answers::callBackFournitureMissionDelete);
}

// The echo repeats the data, because the answer's handler needs all three to mark the box as
// asking friends or the guild.
void KivoSendDataFourniture::callFournitureMissionHelpMode(int order, int box, bool fromGuild) {
    ask("ordersheethelpme", &Answers::callBackFournitureMissionHelpMode, {order, box, fromGuild},
        {order, box, fromGuild});
}

// --- The drone's order

void KivoSendDataFourniture::callDronOrderList() {
    ask("dron_order_list", &Answers::callBackDronOrderList, {}, {0, 0});
}

void KivoSendDataFourniture::callFriendDronOrderList() {
    askFriend("dron_order_list", &Answers::callBackDronOrderList);
}

// The values go in another order than in callFournitureMissionSet(): the seconds come third and
// the boxes last. No echo is needed, as the handler uses the drone's fixed id.
void KivoSendDataFourniture::callSetDronOrder(const Mission& order, int seconds) {
    ask("dron_order_set", &Answers::callBackSetDronOrder,
        {order.missionId, order.difficulty, seconds, order.storyIndex, order.rewardGold, order.rewardExp,
         order.secondGold, order.secondExp, order.rewardNum, order.orderPoint, order.secondPoint, boxesText(order)});
}

void KivoSendDataFourniture::callDronSubOrderComplete(int order, int box, int cash, bool ticket) {
    const int64_t host = isVisiting() ? player().getFriendGameID() : -1;
    ask("dron_order_sub_complete", &Answers::callBackDronSubOrderComplete, {order, box, cash, host, ticket},
        {order, box});
}

// The rest is that of a special order, whatever the difficulty.
void KivoSendDataFourniture::callDronOrderComplete(int order, const std::vector<int>& boxes, int boxCount) {
    ask("dron_order_total_complete", &Answers::callBackDronOrderComplete,
        {order, boxes, KivoRuleData::sharedData()->get_iFournitureTimeSp(), boxCount});
}

// --- Rankings

void KivoSendDataFourniture::callFournitureRankList(bool drone) {
    // The flag goes out as data and again as echo, which tells the handler which of the two
    // rankings to fill.
    ask("ordersheetranklist", &Answers::callBackFournitureRankList, {drone}, {drone});
}

void KivoSendDataFourniture::callFournitureRankReward(bool drone) {
    ask("ordersheetrankreward", &Answers::callBackFournitureRankReward, {drone}, {drone});
}

// --- Events

namespace {

// Gives the page's index among the stored pages, or -1 if its id is unknown. It is looked up at
// sending time because the answer replaces the pages.
int positionOf(int page) {
    const EventFourniturePageData* shown = EventFournitureDataManager::getInstance()->getPageById(page);
    return shown ? shown->position : -1;
}

}  // namespace

void KivoSendDataFourniture::callEventFournitureList() { ask("eventoslist", &Answers::callBackEventFournitureList); }

void KivoSendDataFourniture::callEventFournitureMissionComplete(int page, int mission, bool pays) {
    // The echo puts the position first and the mission third, where the handler looks for them.
    ask("eventosmscom", &Answers::callBackEventFournitureMissionComplete, {page, mission, pays},
        {positionOf(page), page, mission});
}

void KivoSendDataFourniture::callEventFourniturePageComplete(int page) {
    ask("eventospagecom", &Answers::callBackEventFourniturePageComplete, {page}, {positionOf(page), page});
}

void KivoSendDataFourniture::callEventFourniturePageSelect(int page, int story) {
    ask("eventosselect", &Answers::callBackEventFourniturePageSelect, {page, story, story}, {page, story, story});
}

// --- The guild's orders

namespace {

// Without a guild nothing is sent and no handler runs, so callers must not wait for an answer. The
// guild's id goes in front of the data: box 4 in guild 77 gives {77, 4}.
void askGuild(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Items echo = {}) {
    const GuildData* guild = GuildDataManager::getInstance()->getMyGuildData();
    if (!guild) return;
    data.insert(data.begin(), guild->guildId);
    PlayerRequest(command, Procedure::guild, std::move(data), std::move(echo)).send(handler);
}

}  // namespace

void KivoSendDataFourniture::callGuildOrderList(bool opens) {
    askGuild("guildoslist", &Answers::callBackGuildOrderList, {}, {opens});
}

void KivoSendDataFourniture::callGuildOrderChange(int box) {
    askGuild("guildosmissionchange", &Answers::callBackGuildOrderChange, {box});
}

void KivoSendDataFourniture::callGuildOrderRequest(int box) {
    askGuild("guildosmissionselect", &Answers::callBackGuildOrderRequest, {box}, {box});
}

// The points the guild will gain are read now and echoed, since the answer brings a new sheet in
// which the box may have changed. They are 0 if the delivery does not complete the box or the box
// is not found, and the handler then skips the reward.
void KivoSendDataFourniture::callGuildOrderSend(int box, int count, bool pays, bool completes) {
    const GuildOrderSubMission* filled = GuildOrderManager::getInstance()->getGuildSubMission(box);
    askGuild("guildosmissioncomplete", &Answers::callBackGuildOrderSend, {box, count, pays},
             {box, completes && filled ? filled->info.rewardLp : 0});
}

void KivoSendDataFourniture::callGuildOrderPageComplete(int page) {
    askGuild("guildospagecomplete", &Answers::callBackGuildOrderPageComplete, {page}, {page});
}

// The boxes travel as one value, a list within the list, behind the guild's id.
void KivoSendDataFourniture::callGuildOrderTimeOut(const std::vector<int>& boxes) {
    askGuild("guildosmissionreset", &Answers::callBackGuildOrderTimeOut, {boxes});
}

void KivoSendDataFourniture::callGuildOrderCoolReset(int box) {
    askGuild("guildoscoolzero", &Answers::callBackGuildOrderCoolReset, {box});
}

// Names a league and not a guild, so it goes past askGuild() and does not depend on the guild's
// data being there.
void KivoSendDataFourniture::callGuildOrderLeagueList(int league, bool opens) {
    PlayerRequest("guildosleague", Procedure::guild, {league}, {opens}).send(&Answers::callBackGuildOrderLeagueList);
}

void KivoSendDataFourniture::callGetGuildOrderRankingList() {
    PlayerRequest("guildosrank", Procedure::guild).send(&Answers::callBackGuildOrderRanking);
}

void KivoSendDataFourniture::callGuildOrderWeeklyRanking(int week) {
    PlayerRequest("guildosrankweek", Procedure::guild, {week}, {week}).send(&Answers::callBackGuildOrderWeeklyRanking);
}

void KivoSendDataFourniture::callAllGuildRankings() {
    // With guild orders switched off, none of the three rankings is asked for.
    if (!CommonDataManager::getInstance()->getUseGuildOrderSheet()) return;
    callGetGuildOrderRankingList();
    // The week is echoed as well, so the two answers may come in either order. Each of the three
    // answers tells its own news.
    for (const eWeek week : {eWeek::thisWeek, eWeek::lastWeek}) callGuildOrderWeeklyRanking(static_cast<int>(week));
}
