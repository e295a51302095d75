/*
 * Builds the requests for machines, stands and play zones, and ties each to its answer in
 * KivoCallBackStand. The first list of values goes to the server, the second comes back to the
 * answer as what was asked, read there by position. Some production requests also lock the machine
 * while they are on their way, and a refusal unlocks it. Periods for sales go through one shared
 * rule before they are sent.
 */
#include "commands/recipes/KivoSendDataStand.h"

#include "commands/WhenDone.h"
#include "commands/recipes/KivoCallBackStand.h"
#include "data/furniture/FuncFurDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/SellingManager.h"
#include "network/PlayerRequest.h"

namespace {

using Answers = KivoCallBackStand;
using Items = std::vector<Request::Item>;
using Triple = std::array<int, 3>;              // item type, item, count

constexpr Triple kNoItem{2, 21, 0};             // where a play zone needs or gives nothing

Request::Item pairOf(const RecipeMtrl& material) { return {material.no, material.quantity}; }
Request::Item itemOf(const Triple& item) { return {item[0], item[1], item[2]}; }

// The machine does nothing until the answer, and takes up its state again when that is a refusal.
Callback<> hold(int objectId) {
    // A piece that is missing or is no such machine gives null, and then there is nothing to lock
    // and nothing to undo.
    auto* machine = dynamic_cast<CFurnitureMake*>(CFurnitureMng::sharedMng()->getFuncFurniture(objectId));
    if (!machine) return {};
    // Takes effect while the request is still being put together, so the machine is already locked
    // when it is sent.
    machine->setMakeState(eRCP_MAKE_FUR_STATE::waiting);
    // Runs on a refusal only. After a success the answers set the state themselves, through
    // empty(), finish() or directly.
    return {machine, [machine] { machine->setMakeState(eRCP_MAKE_FUR_STATE::unset); }};
}

}  // namespace

int64_t KivoSendDataStand::salePeriod(int count) {
    // At least one second for each piece: for 10 pieces a period of 4 becomes 10, while one of 600
    // stays.
    return std::max(count, SellingManager::getInstance()->selling_getSalePeriod(count));
}

// --- Production

void KivoSendDataStand::callRecipeCreate(int key, int objectId, int recipe, int level, int count,
                                         const Materials& materials, bool interactive, int clerkId, int64_t seconds,
                                         bool tutorial) {
    // The same lower limit as for sales: 20 pieces in 12 seconds are sent as 20. The limited value
    // is also the one kept, and becomes the machine's duration.
    const int64_t duration = std::max<int64_t>(count, seconds);
    // The first five kept values are read by place in callBackRecipeCreate(), so new ones belong
    // behind them.
    PlayerRequest("dpproductcraft", Procedure::item,
                  {key, key, recipe, level, count, duration, !interactive, clerkId, tutorial},
                  {objectId, recipe, level, count, duration, pairOf(materials[0]), pairOf(materials[1]),
                   pairOf(materials[2]), clerkId})
        .refused(hold(objectId)).send(&Answers::callBackRecipeCreate);
}

void KivoSendDataStand::callFuncRecipeTake(int key, int objectId, int bonus, bool tutorial) {
    PlayerRequest("funcrecipetake", Procedure::item, {key, bonus, tutorial}, {objectId})
        .refused(hold(objectId)).send(&Answers::callBackFurnRecipeTake);
}

void KivoSendDataStand::callRecipeCreateDiscard(int key, int objectId) {
    // Locked like the other requests that change the batch, so that the goods cannot be taken
    // while the server is throwing them away.
    PlayerRequest("recipecreatediscard", Procedure::item, {key}, {objectId})
        .refused(hold(objectId)).send(&Answers::callBackRecipeCreateDiscard);
}

void KivoSendDataStand::callRecipeCreateHarvestCash(int key, int objectId, int cash, bool tutorial) {
    PlayerRequest("bakingharvestcash", Procedure::item, {key, cash, tutorial}, {objectId})
        .refused(hold(objectId)).send(&Answers::callBackRecipeCreateHarvestCash);
}

void KivoSendDataStand::callRecipeQuickTime(int key, int objectId, int items, bool bench) {
    // Does not lock the piece, so a refusal has nothing to restore. The number on the map may be
    // that of a machine or a bench, and the answer finds out which.
    PlayerRequest("buffitemuse", Procedure::item, {key, items, bench}, {objectId})
        .sendOnce(&Answers::callBackRecipeQuickTime);
}

void KivoSendDataStand::callRecipeCreateComplete(int key, int objectId, int remaining) {
    // What remains is kept too, since the answer works out the number sold from it.
    PlayerRequest("recipecreatecomplete", Procedure::item, {key, remaining}, {objectId, remaining})
        .sendOnce(&Answers::callBackRecipeCreateComplete);
}

void KivoSendDataStand::callRecipeCreateHarvest(int key, int objectId, int standKey, int standId, int count,
                                                int buffRate) {
    // This is the period of the sale that follows at the stand, not the time of baking.
    const int64_t seconds = salePeriod(count);
    // Two pieces take part, so two numbers are kept: the machine in place 0 and the stand in place
    // 1, where the answer looks for them.
    PlayerRequest("bakingharvest", Procedure::item, {key, standKey, seconds, buffRate},
                  {objectId, standId, seconds, buffRate})
        .sendOnce(&Answers::callBackRecipeCreateHarvest);
}

// --- Stands

void KivoSendDataStand::callRecipeDisplayFromInventory(int key, int objectId, int recipe, int level, int count,
                                                       bool tutorial) {
    const int64_t seconds = salePeriod(count);
    // The stand is looked up beforehand, because a refusal is passed to the stand itself and not
    // to an answer method.
    auto* stand = dynamic_cast<FurnitureFuncStand*>(CFurnitureMng::sharedMng()->getFuncFurniture(objectId));
    PlayerRequest("recipedisplay", Procedure::item, {key, recipe, level, count, seconds, tutorial},
                  {objectId, recipe, level, count, seconds})
        .refused({stand, &FurnitureFuncStand::refuseRecipeDisplay})
        .send(&Answers::callBackRecipeDisplayFromInventory);
}

void KivoSendDataStand::callStandDisplay(int key, int objectId, int recipe, int level, int count,
                                         const Materials& materials, bool interactive, int clerkId) {
    const int64_t seconds = salePeriod(count);
    // The first value is 0 where callRecipeCreate() sends the key, and the stand's own key follows
    // in second place.
    PlayerRequest("dpproduct", Procedure::item, {0, key, recipe, level, count, seconds, !interactive, clerkId},
                  {objectId, recipe, level, count, seconds, pairOf(materials[0]), pairOf(materials[1]),
                   pairOf(materials[2]), clerkId})
        .sendOnce(&Answers::callBackStandDisplay);
}

void KivoSendDataStand::callStandRecipeTake(int key, int objectId, int taken, int left) {
    // Counted from the pieces left, as those stay on sale: with 10 on the stand and 4 taken, the
    // new period is for 6.
    const int64_t seconds = salePeriod(left);
    PlayerRequest("standrecipetake", Procedure::item, {key, taken, seconds}, {objectId, left, seconds})
        .sendOnce(&Answers::callBackStandRecipeTake);
}

void KivoSendDataStand::callStandSell(int key, int objectId, int remaining) {
    PlayerRequest("standsell", Procedure::item, {key, remaining, 0}, {objectId, remaining})
        .sendOnce(&Answers::callBackStandSell);
}

void KivoSendDataStand::callStandSellInstantNew(int key, int objectId, int cash) {
    PlayerRequest("standsellpromptly", Procedure::item, {key, cash}, {objectId})
        .sendOnce(&Answers::callBackStandSellInstantNew);
}

void KivoSendDataStand::callStandCollectNew(int key, int objectId) {
    PlayerRequest("standbillcollect", Procedure::item, {key}, {objectId}).sendOnce(&Answers::callBackStandCollectNew);
}

// --- Play zones

void KivoSendDataStand::callPlayZoneWorking(int key, int objectId, int seconds, int type, int quiet,
                                            Callback<int> done) {
    const FuncFurnitureData* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(type);
    // For an unknown type nothing is sent, and `done` is not called.
    if (!zone) return;
    // Key and seconds come first, then one nested item for each material in use. A zone that needs
    // two materials therefore sends four entries.
    Items data{key, seconds};
    for (const PlayZoneWorkNeedItem& need : zone->needs)
        if (need.type > 0) data.emplace_back(itemOf({need.type, need.id, need.count}));
    // Keeps an item in the list even when the zone needs nothing, so the request has at least
    // three entries.
    if (zone->needCount() == 0) data.emplace_back(itemOf(kNoItem));
    // The list is moved into the request and must not be used after this. The quiet flag is kept
    // for the answer and does not go to the server.
    PlayerRequest("playzoneworking", Procedure::item, std::move(data), {objectId, seconds, quiet})
        .then(whenDone(std::move(done)))
        .sendOnce(&Answers::callBackPlayZoneWorking);
}

void KivoSendDataStand::callPlayZoneWordDone(int key, int objectId, int cash) {
    // The cash is kept as well, because the answer tells by it whether the player paid or the time
    // simply ran out.
    PlayerRequest("playzoneworkdone", Procedure::item, {key, cash}, {objectId, cash})
        .sendOnce(&Answers::callBackPlayZoneWordDone);
}

void KivoSendDataStand::callPlayZoneCollect(int key, int objectId, int type, bool requestOpen, int quiet) {
    const FuncFurnitureData* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(type);
    if (!zone) return;
    const PlayZoneRewardInfo& reward = zone->reward;
    Items data{key, reward.balloon, reward.exp};
    // An open request adds one to the reward, as true counts as 1: a count of 3 is sent as 4. A
    // zone with no item sends the placeholder in either case, without the extra one.
    const Triple item = reward.count != 0 ? Triple{reward.type, reward.id, reward.count + requestOpen} : kNoItem;
    // The three numbers are added one by one, not as a nested item as in callPlayZoneWorking(),
    // which makes six values in all.
    data.insert(data.end(), item.begin(), item.end());
    // The count is kept as the zone defines it, without the extra one. A count of 0 tells the
    // answer to show no harvest.
    PlayerRequest("playzonecollect", Procedure::item, std::move(data),
                  {objectId, reward.balloon, reward.exp, reward.type, reward.id, reward.count, quiet})
        .sendOnce(&Answers::callBackPlayZoneCollect);
}

void KivoSendDataStand::callPlayZoneSetPassword(int key, int password) {
    // Both lists are the same here: the key is kept in place of the number on the map, and the
    // answer looks the zone up by it.
    PlayerRequest("playzonepwd", Procedure::item, {key, password}, {key, password})
        .sendOnce(&Answers::callBackPlayZoneSetPassword);
}
