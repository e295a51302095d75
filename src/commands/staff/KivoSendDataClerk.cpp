/*
 * Turns what happens to clerks into server requests, whose values are told apart by their place in
 * the list. Hiring first picks a workplace through postFor or freePost and sends its key along.
 * Putting a clerk in or out changes ClerkInven before the answer comes and undoes that on refusal.
 * Clothes are put together by the makeClerkDP functions, go out in one request and are taken over
 * when the reply is good.
 */
#include "commands/staff/KivoSendDataClerk.h"

#include "commands/staff/KivoCallBackClerk.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/staff/CostumeManager.h"
#include "data/staff/NpcManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "map/people/BakingManager.h"
#include "network/PlayerRequest.h"
#include "state/staff/ClerkInven.h"
#include "state/staff/StaffNews.h"

namespace {

using Answers = KivoCallBackClerk;
using Items = std::vector<Request::Item>;

using Post = KivoSendDataClerk::Post;

// A clerk key of -1 marks a piece where nobody works. When none is free the result is {false, -1},
// and the clerk is hired without a place.
Post freePost(int kind) {
    const auto* piece = CFurnitureMng::sharedMng()->first<FurnitureFunc>([kind](const FurnitureFunc& one) {
        return one.isMainFurniture() && one.getKind() == kind && one.getClerkKey() == -1;
    });
    return piece ? Post{true, piece->getKeyForDB()} : Post{};
}

int payFor(const NpcData& npc) {
    return npc.costType != 0 ? 2 : 1;
}

// He is shown at his new place at once, and goes back when the server refuses.
void move(PlayerRequest request, int clerkId, bool inShop, void (Answers::*answer)(CommonMap)) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    // Looks the clerk up by id each time it runs, because a refusal comes later and he may have
    // left the inventory by then. The news goes out even when he is not found.
    const auto show = [clerkId](bool isThere) {
        if (ClerkData* clerk = ClerkInven::getInstance()->getClerkDataByClerkID(clerkId)) clerk->m_inShop = isThere;
        news::tell(ClerkMoved{clerkId});
    };
    // Without a floor nothing is sent and nothing changes here, so a clerk can't be moved on one
    // side only.
    if (!floor) return;
    // Going back means the opposite of what was asked, not a remembered state. So put in only a
    // clerk who is out, and put out only one who is in.
    request.refused({floor, [show, inShop] { show(!inShop); }}).send(answer);
    show(inShop);
}

}  // namespace

KivoSendDataClerk::Post KivoSendDataClerk::postFor(int job, int wished) {
    const int kind = BakingManager::getMakeFrunitureTypeByJob(job);
    const FurnitureFunc* piece = CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(wished);
    // The wish counts only if the piece exists, is of the job's kind and has no clerk; otherwise
    // it is dropped and the search below decides.
    if (piece && piece->getKind() == kind && piece->getClerkKey() == -1) return {true, wished};
    Post post = kind == kindNone ? Post{} : freePost(kind);
    // A waitress is in the shop even without a piece: if no key was found for her, the result is
    // {true, -1}.
    post.inShop |= job == jobWaitress;
    return post;
}

void KivoSendDataClerk::callClerkList() {
    constexpr int kClerks = 2;
    PlayerRequest("myclerk", Procedure::clerk, {kClerks}).send(&Answers::callBackClerkList);
}

// --- Work

void KivoSendDataClerk::callClerkHire(int npcId, int cell, int workKey, bool tutorial) {
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(npcId);
    if (!npc) return;
    const Post post = postFor(npc->job, workKey);
    PlayerRequest("myclerkhire", Procedure::clerk,
                  {npcId, npc->job, payFor(*npc), 0, 0, post.inShop, post.key, tutorial}, {cell})
        .send(&Answers::callBackClerkHire);
}

// Sends 1 for being in the shop whether or not a vegetable piece is free; without one the key is
// -1. The NPC's own index serves as the cell.
void KivoSendDataClerk::callClerkHireForTutorial() {
    constexpr int kHelper = 2;
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(kHelper);
    if (!npc) return;
    PlayerRequest("myclerkhire", Procedure::clerk,
                  {kHelper, npc->job, payFor(*npc), 0, 0, 1, freePost(kindVegetables).key}, {npc->index})
        .send(&Answers::callBackClerkHire);
}

void KivoSendDataClerk::callDataClerkFire(int clerkId, int cell, int npcId) {
    PlayerRequest("myclerkfire", Procedure::clerk, {clerkId}, {clerkId, cell, npcId}).send(&Answers::callBackClerkFire);
}

void KivoSendDataClerk::callClerkPutIn(int clerkId, int workKey) {
    move({"myclerkputin", Procedure::clerk, {clerkId, workKey}}, clerkId, true, &Answers::callBackClerkPutIn);
}

void KivoSendDataClerk::callClerkPutOut(int clerkId) {
    move({"myclerkputout", Procedure::clerk, {clerkId}}, clerkId, false, &Answers::callBackClerkPutOut);
}

// --- Love. The server tells both by the number of values.

void KivoSendDataClerk::callAddNpcLoveDegree(int clerkId, int points, int gifts, int cell) {
    // Three values with the gifts before the points, unlike the parameters. A fourth would make
    // the server read it as callNpcLevelup.
    PlayerRequest("addnpclikescore", Procedure::clerk, {clerkId, gifts, points}, {cell})
        .send(&Answers::callBackNpcLevelup);
}

void KivoSendDataClerk::callNpcLevelup(int clerkId, int likedItem, int items, int64_t gold, int cell) {
    PlayerRequest("addnpclikescore", Procedure::clerk, {clerkId, likedItem, items, gold}, {cell})
        .send(&Answers::callBackNpcLevelup);
}

// Goes out without a handler, so no answer is dealt with here.
void KivoSendDataClerk::callMyClerkGift(int first, int second) {
    PlayerRequest("myclerkgift", Procedure::clerk, {first, second}).send();
}

void KivoSendDataClerk::callMyClerkRewardlike(int value) {
    PlayerRequest("myclerkrewardlike", Procedure::clerk, {value}).send();
}

// --- Clothes

void KivoSendDataClerk::callClothesList() {
    PlayerRequest("myclothes", Procedure::clerk).send(&Answers::callBackClothesList);
}

// The server gets gold before cash, the reverse of the parameters. Both are int64_t, so a mix-up
// compiles without a word.
void KivoSendDataClerk::callClerkDP(int64_t cash, int64_t gold, const Items& trades, const Items& equips) {
    // Both lists are copied into the basket, and the handler below holds its own copy, because the
    // caller's vectors may be gone when the reply arrives.
    const engine::Value basket =
        engine::ValueMap{{"trade", Request::Item(trades).value}, {"equip", Request::Item(equips).value}};
    PlayerRequest("myclerkdp", Procedure::clerk, {gold, cash, basket}, trades)
        .send({KivoUtility::getGameScenePtr(), [basket](int, CommonMap reply) {
                   // Comes before callBackClerkDP, so that the handler runs with the new clothes
                   // already taken over. The handler is called after a failure, too.
                   if (reply->okAtHome()) Answers::takeClothes(basket);  // coming home brings them, too
                   Answers::sharedCallBack()->callBackClerkDP(reply);
               }});
}

// One purchase: part 3, type 7, bought once for cash becomes {3, 7, 1, 2, 1}.
Request::Item KivoSendDataClerk::makeClerkDPTradeUnit(int part, int type, MSG_TRADE_DP trade, MSG_COST_TYPE_DP currency,
                                                      int count) {
    return {part, type, trade, currency, count};
}

Request::Item KivoSendDataClerk::makeClerkDPEquipUnit(int clerkId, Request::Item clothes) {
    return {clerkId, std::move(clothes)};
}

Request::Item KivoSendDataClerk::makeClerkDPEquipClothes(std::span<const int> typeByPart) {
    Items worn;
    // Only these parts are looked at, and they are sent in this order. A span that is too short
    // counts as 0 for the rest, and types unknown to CostumeManager are left out. With {5, 0, 0,
    // 8} and both types known, the result is {{0, 5}, {3, 8}}.
    for (const size_t part : {0, 3, 2, 9, 10, 6, 12}) {
        const int type = part < typeByPart.size() ? typeByPart[part] : 0;
        if (type != 0 && CostumeManager::getInstance()->getItemByKindType(static_cast<int>(part), type))
            worn.push_back({part, type});
    }
    return worn;
}
