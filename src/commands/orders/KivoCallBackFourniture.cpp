/*
 * Applies the server's answers about the customers' orders, the drone's order and the rankings to
 * the game's state, and tells the screens through news. Rows are read by place, through the enums,
 * into missions and boxes that FournitureMissionDataManager keeps. What the answer itself does not
 * say, such as which order was meant, comes from asked(), the echo list given by
 * KivoSendDataFourniture; a place changed there must be changed here too. When a box is packed or
 * an order paid, the state is updated first and the OrderPacked or OrderPaid news goes out last.
 */
#include "commands/orders/KivoCallBackFourniture.h"

#include <algorithm>

#include "commands/Gains.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/Json.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/quests/QuestKind.h"
#include "map/GameScene.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/KivoRuleData.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/guild/GuildOrderManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/PostDataManager.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerLogin.h"
#include "state/player/PlayerStock.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/QuestBook.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/dialogs/Notices.h"

namespace {

using Mission = FournitureMissionData;
using Box = FournitureSubMissionData;

FournitureMissionDataManager& orders() { return *FournitureMissionDataManager::getInstance(); }

// The server counts the helps used, while the stock holds those left: with a maximum of 10 and 3
// used, 7 is stored.
void setHelpsLeft(int64_t used) {
    PlayerStock::sharedData()->set_iFournitureRemainHelp(
        static_cast<int>(KivoRuleData::sharedData()->get_iMaxHelpCount() - used));
}

// A text or nothing: the server writes -1 or "null" where nobody has helped.
std::string textOrNothing(Row row, int place) {
    const std::string text = row.text(place);
    return text == "-1" || text == "null" ? "" : text;
}

std::vector<Box> boxesOf(const std::string& text) {
    // The places match those written by boxesText() in KivoSendDataFourniture.cpp, since boxes go
    // out and come back in the same layout. Change both together.
    enum { kKind, kItem, kCount, kState, kHelper, kGold, kExp, kHelperMember, kHelperPhoto, kCash };
    // The boxes come as JSON inside a text, so they need a parse of their own before they can be
    // read as rows.
    const engine::Value list = parseJson(text);
    std::vector<Box> boxes;
    for (Row row : Row(list)) {
        Box& box = boxes.emplace_back();
        box.kind = row.integer(kKind);
        box.itemId = row.integer(kItem);
        box.count = row.integer(kCount);
        box.state = row.integer(kState);
        box.helpUserId = row.number(kHelper, -1);
        box.rewardGold = row.integer(kGold);
        box.rewardExp = row.integer(kExp);
        box.helpMemberNo = textOrNothing(row, kHelperMember);
        box.helpPhotoUrl = textOrNothing(row, kHelperPhoto);
        // A row without a price gets kUnpricedCash, which keeps it apart from a price of 0.
        box.cashPrice = row.integer(kCash, Box::kUnpricedCash);
        // Only a helper with a photo is added to the photo list, under his member number.
        if (!box.helpPhotoUrl.empty()) cFriendManager::getInstance()->addPhotoList(box.helpMemberNo, box.helpPhotoUrl);
    }
    return boxes;
}

Mission orderOf(Row row) {
    // Counting starts at 1, so place 0 of the row is not read. The boxes stand at place 4, in the
    // middle of the row.
    enum { kId = 1, kDifficulty, kState, kBoxes, kEnd, kStory, kRewards, kGold, kExp, kPoints };
    Mission order;
    order.missionId = row.integer(kId);
    order.difficulty = row.integer(kDifficulty);
    order.state = row.integer(kState);
    order.endTime = row.text(kEnd);
    order.storyIndex = row.integer(kStory);
    order.rewardNum = row.integer(kRewards);
    order.rewardGold = row.integer(kGold);
    order.rewardExp = row.integer(kExp);
    order.orderPoint = row.integer(kPoints);
    order.subMissions = boxesOf(row.text(kBoxes));
    return order;
}

// The drone's row has its own layout: a second gold, exp and point value, and the boxes at the
// end, at place 13. It can't be read with orderOf().
Mission droneOrderOf(Row row) {
    enum {
        kId = 1,
        kDifficulty,
        kState,
        kEnd,
        kStory,
        kGold,
        kExp,
        kGold2,
        kExp2,
        kRewards,
        kPoints,
        kPoints2,
        kBoxes
    };
    Mission order;
    order.missionId = row.integer(kId);
    order.difficulty = row.integer(kDifficulty);
    order.state = row.integer(kState);
    order.endTime = row.text(kEnd);
    order.storyIndex = row.integer(kStory);
    order.rewardNum = row.integer(kRewards);
    order.rewardGold = row.integer(kGold), order.secondGold = row.integer(kGold2);
    order.rewardExp = row.integer(kExp), order.secondExp = row.integer(kExp2);
    order.orderPoint = row.integer(kPoints), order.secondPoint = row.integer(kPoints2);
    // The total is not sent but added up here: 30 and 20 points make 50.
    order.totalPoint = order.orderPoint + order.secondPoint;
    order.subMissions = boxesOf(row.text(kBoxes));
    return order;
}

// Shared by both kinds of order; read is orderOf or droneOrderOf. No rows give an empty vector,
// not a failure.
template <class Read>
std::vector<Mission> ordersOf(Row rows, Read read) {
    std::vector<Mission> all;
    for (Row row : rows) all.push_back(read(row));
    return all;
}

// By somebody else, while the board was open: he is told so, and the board is asked for anew.
bool wasPackedMeanwhile(const Reply& reply) {
    constexpr int kFriendWasFaster = 7539, kPackedAlready = 7540;
    // Any other code is left to the caller. Handlers call this ahead of ok(), so that these two
    // refusals get their own notice and a new list.
    if (reply.code() != kFriendWasFaster && reply.code() != kPackedAlready) return false;
    tell(textOf(reply.code() == kPackedAlready ? "SCRIPT_STR_FOURNITURE_ALREADY_DONE"
                                               : "SCRIPT_STR_FOURNITURE_FRIEND_HELPED"));
    using Ask = KivoSendDataFourniture;
    // Relies on the order's id being first in the echo, as it is for each request whose handler
    // calls this. The list asked for depends on the kind of order and on whose shop is shown; the
    // 0 for the customers' own list keeps its answer from opening the board.
    if (reply.asked().integer(0) == Mission::kDroneId)
        isVisiting() ? Ask::callFriendDronOrderList() : Ask::callDronOrderList();
    else
        isVisiting() ? Ask::callFournitureListFriendShop() : Ask::callFournitureList(0, -1);
    return true;
}

// Whoever has tapped twice on a slow line may be at another board by now.
void openBoard(int64_t host, int slot) {
    if (UIFournitureInterface::getInstance()->isOnBoard()) return;
    openPopup(new UIFourniture(host, slot), {.tag = Tag::orders, .z = Z::hud, .move = tUiMove::fromLeft});
}

}  // namespace

// --- The customers' orders

void KivoCallBackFourniture::callBackFournitureList(CommonMap reply) {
    // The echo has two shapes. The player's own list sends {0, opens, slot}, a friend's sends {1,
    // host}, so place 1 is a flag in one case and an id in the other. Place 0 must be tested
    // first.
    enum { kOfFriend, kOpens, kSlot };
    if (!reply->ok()) return;
    const Row asked = reply->asked();
    // Stored before openBoard() is reached, so that the board finds the new orders.
    orders().setMissions(ordersOf(reply->data().row(0), orderOf));
    // Returns before the helps are set, so a friend's list leaves the player's count as it was.
    if (asked.number(kOfFriend) != 0) return openBoard(asked.number(1), -1);
    setHelpsLeft(reply->data().number(1));
    // A list asked for with opens at 0 only refreshes the orders and the helps; no board comes up.
    if (asked.number(kOpens) == 1) openBoard(0, asked.integer(kSlot, -1));
}

// The data is the end time itself and not a row, hence asText(). The opposite case, a refused
// start, is handled where the request is made: callFournitureMissionSet() puts the order back to
// kOffered.
void KivoCallBackFourniture::callBackFournitureMissionSet(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const int order = reply->asked().integer(0);
    orders().setMissionTime(order, reply->data().asText());
    news::tell(OrderRider{order, Mission::kRunning});
}

// Serves the player's own board and a friend's. In both cases the inventory is synced and the news
// told; between them the branches differ in who counts as the packer and what else must be
// updated.
void KivoCallBackFourniture::callBackFournitureSubMissionComplete(CommonMap reply) {
    enum { kOrder, kBox };
    if (wasPackedMeanwhile(*reply) || !reply->ok()) return;
    const int order = reply->asked().integer(kOrder), box = reply->asked().integer(kBox);
    const Gains gains(reply);
    InventoryItemDataManager::getInstance()->sync(reply->data());
    news::tell(Deed{questOrderPart, orders().getMissionDiffcult(order)});

    PlayerStock& player = *PlayerStock::sharedData();
    if (isVisiting()) {
        // The answer is not read for a new count, so the help just given is taken off here.
        player.set_iFournitureRemainHelp(player.get_iFournitureRemainHelp() - 1);
        // The player himself is entered as the helper, so the box can show him without a new list.
        orders().setHelpedFriendInfo(order, box, PlayerLogin::sharedData()->userID(),
                                     RWSocialUserData::sharedRWSocialUserData()->getUserId());
        orders().changeSubMissionState(order, box, Box::kPackedByFriend);
        tFriendInfo* host = cFriendManager::getInstance()->host();
        const auto waits = [](const auto& one) { return orders().isAvailableMissionHelp(one.missionId); };
        // Must come after the box's state has changed, or the box just packed could still count as
        // waiting. The host's mark is cleared only if none of his orders can be helped any more.
        if (host && std::ranges::none_of(orders().missions(), waits)) host->nOrderState = 0;
        news::tell(Deed{questAnyOrderPart});
    } else {
        const Mission* mission = orders().getMissionByID(order);
        if (const Box* packed = orders().getSubMissionData(order, box)) orders().removeSkipString(*mission, *packed);
        orders().changeSubMissionState(order, box, Box::kPacked);
    }
    news::tell(OrderPacked{order, box, gains.gold, gains.exp, gains.tickets});
}

// Pays a finished order and starts its rest. The order's id is read before the check because a
// failure needs it as well, to tell the screens that the order changed.
void KivoCallBackFourniture::callBackFournitureMissionComplete(CommonMap reply) {
    enum { kRestEnd, kRewards };
    const int order = reply->asked().integer(0);
    if (!reply->okAtHome()) return news::tell(OrderChanged{order});
    GuildOrderManager::getInstance()->hasDone(questOrder);
    const auto rewards = takeRewards(reply->data().row(kRewards));
    // The difficulty was echoed when the order was sent off, so it need not be looked up again.
    news::tell(Deed{questOrder, reply->asked().integer(1)});
    const Gains gains(reply);
    // The field that held the end of the delivery now holds the end of the rest; the state set
    // below tells which of the two is meant.
    orders().setMissionTime(order, reply->data().text(kRestEnd));
    orders().updateMainMissionReward(order, static_cast<int>(gains.gold), static_cast<int>(gains.exp));
    orders().setMissionState(order, Mission::kCoolsDown);
    // The 0 stands where the drone's order gives its bingo lines; customers' orders have none to
    // report.
    news::tell(OrderPaid{order, 0, gains.gold, gains.exp, rewards});
}

// Puts the order back on offer without telling any news, unlike the deletion below.
void KivoCallBackFourniture::callBackFournitureMissionReset(CommonMap reply) {
    if (reply->okAtHome()) orders().setMissionState(reply->asked().integer(0), Mission::kOffered);
}

void KivoCallBackFourniture::callBackFournitureMissionDelete(CommonMap reply) {
    if (!reply->okAtHome()) return;
    const int order = reply->asked().integer(0);
    // A deleted order is not removed from the list: its place stays and goes back to kOffered.
    orders().setMissionState(order, Mission::kOffered);
    news::tell(OrderRider{order, Mission::kOffered});
}

void KivoCallBackFourniture::callBackFournitureMissionHelpMode(CommonMap reply) {
    enum { kOrder, kBox, kFromGuild };
    if (wasPackedMeanwhile(*reply) || !reply->okAtHome()) return;
    const Row asked = reply->asked();
    // An echo of {3, 2, 1} makes box 2 of order 3 ask the guild; {3, 2, 0} makes it ask friends.
    const bool isGuild = asked.number(kFromGuild) == 1;
    // Counted only now that the server has agreed, so a refused request costs nothing.
    orders().addRequestCount();
    orders().changeSubMissionState(asked.integer(kOrder), asked.integer(kBox),
                                   isGuild ? Box::kAsksGuild : Box::kAsksFriends);
}

// --- The drone's order

void KivoCallBackFourniture::callBackDronOrderList(CommonMap reply) {
    // Takes the player's own list and a friend's alike, without looking at the echo. An empty list
    // still replaces the old orders, but leaves the count of helps alone.
    if (!reply->ok()) return;
    const Row rows = reply->data().row(0);
    if (rows.size() > 0) setHelpsLeft(reply->data().number(1));
    orders().setDronMissions(ordersOf(rows, droneOrderOf));
}

void KivoCallBackFourniture::callBackSetDronOrder(CommonMap reply) {
    // callSetDronOrder() echoes nothing, so the order is named by its fixed id.
    if (reply->ok()) orders().setMissionTime(Mission::kDroneId, reply->data().asText());
}

void KivoCallBackFourniture::callBackDronSubOrderComplete(CommonMap reply) {
    if (wasPackedMeanwhile(*reply) || !reply->ok()) return;
    InventoryItemDataManager::getInstance()->sync(reply->data());
    const int order = reply->asked().integer(0), box = reply->asked().integer(1);
    const Gains gains(reply);
    orders().changeSubMissionState(order, box, Box::kPacked);
    news::tell(OrderPacked{order, box, gains.gold, gains.exp, gains.tickets});
}

void KivoCallBackFourniture::callBackDronOrderComplete(CommonMap reply) {
    enum { kRestEnd, kGold, kExp, kRewards };
    const Row data = reply->data();
    // An answer that is ok but empty pays nothing and leaves the order as it is.
    if (!reply->ok() || data.size() == 0) return;
    // Counted before the order's state changes below, and handed on with the news.
    const int lines = orders().getDronMissionBingoLineCount();
    const auto rewards = takeRewards(data.row(kRewards));
    orders().setMissionTime(Mission::kDroneId, data.text(kRestEnd));
    orders().setMissionState(Mission::kDroneId, Mission::kCoolsDown);
    // Gold and exp are read from the answer's own places here, not through Gains.
    news::tell(OrderPaid{Mission::kDroneId, lines, data.number(kGold), data.number(kExp), rewards});
}

// --- Rankings

void KivoCallBackFourniture::callBackFournitureRankList(CommonMap reply) {
    enum { kUser, kPoints, kName, kMember, kPhoto };
    if (!reply->ok()) return;
    const bool drone = reply->asked().number(0) == 1;
    auto& ranking = FournitureDataManager::getInstance()->ranking(drone);
    // The reference leads into the manager, so this empties the stored ranking. Without it, each
    // new answer would add its players behind the old ones.
    ranking = {};
    for (Row row : reply->data().row(0)) {
        const std::string photo = row.text(kPhoto);
        if (!photo.empty()) cFriendManager::getInstance()->addPhotoList(row.text(kMember), photo);
        // The rows carry no rank, so it follows from their order: the size is taken before the
        // player is added, which gives the first 1 and the third 3.
        ranking.players.push_back({.rank = static_cast<int>(ranking.players.size()) + 1,
                                   .point = row.integer(kPoints),
                                   .userId = row.number(kUser),
                                   .name = row.text(kName),
                                   .memberNo = row.number(kMember)});
    }
    enum { kOwnRank, kOwnPoints, kReward };
    const Row own = reply->data().row(1);
    const RWSocialUserData& account = *RWSocialUserData::sharedRWSocialUserData();
    // The server counts ranks from 0: rank 4 with 120 points becomes 5. Without at least one point
    // the rank is 0, which stands for unranked, whatever the server sent.
    ranking.own = {.rank = own.number(kOwnPoints) >= 1 ? static_cast<int>(own.number(kOwnRank) + 1) : 0,
                   .point = own.integer(kOwnPoints),
                   .userId = PlayerLogin::sharedData()->userID(),
                   .name = account.getNickname(),
                   .memberNo = RWSocialUserData::ownMember()};
    ranking.canTakeReward = own.number(kReward) == 1;
    news::tell(OrderRankingTold{drone});
    // There may be no shop scene at this moment, and the drone's ranking does not concern it.
    if (GameScene* floor = KivoUtility::getGameScenePtr(); floor && !drone) floor->onStartFournitureRanking();
}

void KivoCallBackFourniture::callBackFournitureRankReward(CommonMap reply) {
    // Told on failure too, with the outcome in it, so that a waiting screen hears either way. The
    // letter is announced only on success.
    news::tell(OrderRankingRewarded{reply->asked().number(0) == 1, reply->ok()});
    if (reply->ok()) PostDataManager::getInstance()->letterCame();
}
