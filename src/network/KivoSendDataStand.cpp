/*
 * Builds the requests about production, display stands and play zones. Most functions pass askItem
 * a command, the data, an echo and a handler of KivoCallBackStand. Data names furniture by its
 * key, while the echo mostly carries the object ID instead. Starting, taking, discarding or
 * finishing a batch for cash also puts the machine on hold until the answer. Sale times come from
 * salePeriod, and play zone costs and rewards from the furniture table.
 */
#include "network/KivoSendDataStand.h"

#include "data/furniture/FuncFurDataManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/SellingManager.h"
#include "network/KivoCallBackStand.h"
#include "network/StandRequest.h"

namespace {

using Answers = KivoCallBackStand;
using Items = std::vector<Request::Item>;
using Triple = std::array<int, 3>;              // item type, item, count

// The count of 0 is what makes this an empty entry; type and item only fill their places.
constexpr Triple kNoItem{2, 21, 0};             // where a play zone needs or gives nothing

Request::Item pairOf(const RecipeMtrl& material) { return {material.no, material.quantity}; }
Request::Item itemOf(const Triple& item) { return {item[0], item[1], item[2]}; }

// The machine does nothing until the answer, and takes up its state again when that is a refusal.
Callback<> hold(int objectId) {
    // Furniture that is missing or of another class gives an empty callback, and the request is
    // sent all the same. As an argument of askItem this runs before askItem's body, so the machine
    // is already waiting when the request is made.
    auto* machine = dynamic_cast<CFurnitureMake*>(CFurnitureMng::sharedMng()->getFuncFurniture(objectId));
    if (!machine) return {};
    machine->setMakeState(eRCP_MAKE_FUR_STATE::waiting);
    return {machine, [machine] { machine->setMakeState(eRCP_MAKE_FUR_STATE::unset); }};
}

}  // namespace

// Gives at least one second for each piece: for 10 pieces a period of 6 becomes 10, while a period
// of 600 stays 600. It stands outside the unnamed namespace, so other files can link to it.
int64_t salePeriod(int count) {
    return std::max(count, SellingManager::getInstance()->selling_getSalePeriod(count));
}

// --- Production

void KivoSendDataStand::callRecipeCreate(int key, int objectId, int recipe, int level, int count,
                                         const Materials& materials, bool interactive, int clerkId, int64_t seconds,
                                         bool tutorial) {
    // The same lower limit as for sales: 20 pieces with 0 seconds last 20. The template argument
    // is needed because the two types differ.
    const int64_t duration = std::max<int64_t>(count, seconds);
    // `interactive` goes out inverted, so true is sent as false. The duration in the echo is the
    // raised one, the same as in the data, and the materials are only echoed.
    askItem("dpproductcraft", {key, key, recipe, level, count, duration, !interactive, clerkId, tutorial},
            {objectId, recipe, level, count, duration, pairOf(materials[0]), pairOf(materials[1]), pairOf(materials[2]),
             clerkId},
            &Answers::callBackRecipeCreate, hold(objectId));
}

void KivoSendDataStand::callFuncRecipeTake(int key, int objectId, int bonus, bool tutorial) {
    askItem("funcrecipetake", {key, bonus, tutorial}, {objectId}, &Answers::callBackFurnRecipeTake, hold(objectId));
}

void KivoSendDataStand::callRecipeCreateDiscard(int key, int objectId) {
    askItem("recipecreatediscard", {key}, {objectId}, &Answers::callBackRecipeCreateDiscard, hold(objectId));
}

void KivoSendDataStand::callRecipeCreateHarvestCash(int key, int objectId, int cash, bool tutorial) {
    askItem("bakingharvestcash", {key, cash, tutorial}, {objectId}, &Answers::callBackRecipeCreateHarvestCash,
            hold(objectId));
}

void KivoSendDataStand::callRecipeQuickTime(int key, int objectId, int items, bool bench) {
    // Without hold(), the machine keeps its state while this request is under way.
    askItem("buffitemuse", {key, items, bench}, {objectId}, &Answers::callBackRecipeQuickTime);
}

void KivoSendDataStand::callRecipeCreateComplete(int key, int objectId, int remaining) {
    askItem("recipecreatecomplete", {key, remaining}, {objectId, remaining}, &Answers::callBackRecipeCreateComplete);
}

void KivoSendDataStand::callRecipeCreateHarvest(int key, int objectId, int standKey, int standId, int count,
                                                int buffRate) {
    // The count serves only to work out the sale time and is not sent itself.
    const int64_t seconds = salePeriod(count);
    // Machine and stand both appear twice: by their keys in the data and by their object IDs in
    // the echo.
    askItem("bakingharvest", {key, standKey, seconds, buffRate}, {objectId, standId, seconds, buffRate},
            &Answers::callBackRecipeCreateHarvest);
}

// --- Stands

void KivoSendDataStand::callRecipeDisplayFromInventory(int key, int objectId, int recipe, int level, int count,
                                                       bool tutorial) {
    const int64_t seconds = salePeriod(count);
    // The stand is needed only for the refusal. If the object is missing or is no stand, the
    // request still goes out, with an empty callback.
    auto* stand = dynamic_cast<FurnitureFuncStand*>(CFurnitureMng::sharedMng()->getFuncFurniture(objectId));
    askItem("recipedisplay", {key, recipe, level, count, seconds, tutorial}, {objectId, recipe, level, count, seconds},
            &Answers::callBackRecipeDisplayFromInventory,
            stand ? Callback<>{stand, &FurnitureFuncStand::refuseRecipeDisplay} : Callback<>{});
}

void KivoSendDataStand::callStandDisplay(int key, int objectId, int recipe, int level, int count,
                                         const Materials& materials, bool interactive, int clerkId) {
    const int64_t seconds = salePeriod(count);
    // The values follow the order of callRecipeCreate, with 0 in the first place where that one
    // sends the key, the sale time in place of the duration and no tutorial flag at the end.
    askItem("dpproduct", {0, key, recipe, level, count, seconds, !interactive, clerkId},
            {objectId, recipe, level, count, seconds, pairOf(materials[0]), pairOf(materials[1]), pairOf(materials[2]),
             clerkId},
            &Answers::callBackStandDisplay);
}

void KivoSendDataStand::callStandRecipeTake(int key, int objectId, int taken, int left) {
    // The time is worked out anew from what stays on the stand, not from what is taken: with 4 of
    // 10 pieces taken, it is the period for 6.
    const int64_t seconds = salePeriod(left);
    askItem("standrecipetake", {key, taken, seconds}, {objectId, left, seconds}, &Answers::callBackStandRecipeTake);
}

void KivoSendDataStand::callStandSell(int key, int objectId, int remaining) {
    askItem("standsell", {key, remaining, 0}, {objectId, remaining}, &Answers::callBackStandSell);
}

void KivoSendDataStand::callStandSellInstantNew(int key, int objectId, int cash) {
    askItem("standsellpromptly", {key, cash}, {objectId}, &Answers::callBackStandSellInstantNew);
}

void KivoSendDataStand::callStandCollectNew(int key, int objectId) {
    askItem("standbillcollect", {key}, {objectId}, &Answers::callBackStandCollectNew);
}

// --- Play zones

void KivoSendDataStand::callPlayZoneWorking(int key, int objectId, int seconds, int type, int quiet) {
    const FuncFurnitureData* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(type);
    // The zone is looked up by `type`, not by key or object ID, and an unknown type sends nothing.
    if (!zone) return;
    Items data{key, seconds};
    // Needs with a type of 0 or less are unused places and are skipped. Each of the others is
    // added as one nested value of type, item and count.
    for (const PlayZoneWorkNeedItem& need : zone->needs)
        if (need.type > 0) data.emplace_back(itemOf({need.type, need.id, need.count}));
    // A zone without needs still sends one entry, {2, 21, 0}.
    if (zone->needCount() == 0) data.emplace_back(itemOf(kNoItem));
    askItem("playzoneworking", std::move(data), {objectId, seconds, quiet}, &Answers::callBackPlayZoneWorking);
}

void KivoSendDataStand::callPlayZoneWordDone(int key, int objectId, int cash) {
    askItem("playzoneworkdone", {key, cash}, {objectId, cash}, &Answers::callBackPlayZoneWordDone);
}

void KivoSendDataStand::callPlayZoneCollect(int key, int objectId, int type, bool requestOpen, int quiet) {
    const FuncFurnitureData* zone = FuncFurDataManager::getInstance()->getItemByObjectNum(type);
    if (!zone) return;
    const PlayZoneRewardInfo& reward = zone->reward;
    Items data{key, reward.balloon, reward.exp};
    // An opening request adds one piece, as the bool counts as 1: a reward of 3 is sent as 4. A
    // reward with a count of 0 gets no extra piece and is sent as kNoItem.
    const Triple item = reward.count != 0 ? Triple{reward.type, reward.id, reward.count + requestOpen} : kNoItem;
    // The three numbers are added singly here, giving six flat values, unlike the nested items of
    // callPlayZoneWorking.
    data.insert(data.end(), item.begin(), item.end());
    askItem("playzonecollect", std::move(data),
            {objectId, reward.balloon, reward.exp, reward.type, reward.id, reward.count, quiet},
            &Answers::callBackPlayZoneCollect);
}

void KivoSendDataStand::callPlayZoneSetPassword(int key, int password) {
    // No object ID is passed in, so the echo names the zone by its key.
    askItem("playzonepwd", {key, password}, {key, password}, &Answers::callBackPlayZoneSetPassword);
}
