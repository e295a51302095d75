/*
 * Passes what happens to the furniture and staff of a floor on to the senders of the various
 * commands. Each function makes at most one call and keeps nothing itself. Most take the piece of
 * furniture and send its database key together with its object id, followed by the numbers that
 * the call needs. Stands and dessert machines share function names, and the type of the argument
 * decides which sender is used.
 */
#include "map/FloorCalls.h"

#include "commands/account/KivoSendDataUser.h"
#include "commands/farm/KivoSendDataRider.h"
#include "commands/friends/KivoSendDataSocial.h"
#include "commands/recipes/KivoSendDataCoffee.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "commands/staff/KivoSendDataClerk.h"
#include "commands/staff/KivoSendDataSis.h"
#include "data/recipes/RecipeManager.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/FurnitureFuncDessert.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/WorkCommand.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/TrainingInven.h"

// --- Ovens

void server::bake(const FurnitureFunc& oven, const BakingCommand& order, int count, int64_t seconds, int clerk) {
    // The amount, the materials and the time come from the order and the caller; the oven gives
    // just its key and id.
    KivoSendDataStand::callRecipeCreate(oven.getKeyForDB(), oven.getM_objectID(), order.recipe, order.recipeLevel,
                                        count, order.materials, order.isInteractive, clerk, seconds, false);
}

void server::endBatch(const FurnitureSelling& oven) {
    // Tells how many are left by the oven's own count, so that count must be up to date before the
    // call.
    KivoSendDataStand::callRecipeCreateComplete(oven.getKeyForDB(), oven.getM_objectID(), oven.getRemainCntForDB());
}

void server::carryBatch(const FurnitureSelling& oven, const FurnitureFuncStand& stand, int count, int more) {
    // Two pairs of key and id: first the oven from which it is taken, then the stand to which it
    // goes. Swapped, they would still compile if the types agree.
    KivoSendDataStand::callRecipeCreateHarvest(oven.getKeyForDB(), oven.getM_objectID(), stand.getKeyForDB(),
                                               stand.getM_objectID(), count, more);
}

// --- Stands, and machines for desserts

void server::putOnSale(const FurnitureFuncStand& stand, int recipe, int level, int count, bool tutorial) {
    KivoSendDataStand::callRecipeDisplayFromInventory(stand.getKeyForDB(), stand.getM_objectID(), recipe, level, count,
                                                      tutorial);
}

void server::putOnSale(const FurnitureFuncDessert& machine, int npc) {
    // A machine in which nothing has been made sends nothing. The price sent is that of the
    // recipe, not one given by the caller.
    if (const auto& made = machine.recipeMake())
        KivoSendDataCoffee::callCoffeeReady(machine.getKeyForDB(), machine.getM_objectID(), made->recipe->recipeNum,
                                            made->count, made->materials, made->recipe->price, machine.m_isInteractive,
                                            npc);
}

void server::endSale(const FurnitureFuncStand& stand) {
    KivoSendDataStand::callStandSell(stand.getKeyForDB(), stand.getM_objectID(), stand.getRemainCntForDB());
}

void server::endSale(const FurnitureFuncDessert& machine) {
    // Desserts have calls of their own for selling and collecting; a dessert machine must not be
    // sent through those of the stands.
    KivoSendDataCoffee::callCoffeeSell(machine.getKeyForDB(), machine.getM_objectID(), machine.getRemainCntForDB());
}

void server::takeFromStand(const FurnitureSelling& stand) {
    KivoSendDataStand::callStandCollectNew(stand.getKeyForDB(), stand.getM_objectID());
}

void server::takeFromDesserts(const FurnitureSelling& machine) {
    KivoSendDataCoffee::callCoffeeCollectNew(machine.getKeyForDB(), machine.getM_objectID());
}

// --- Play zones

void server::startPlayZone(const PlayZoneWork& work) {
    constexpr int kQuiet = 1;
    // Unlike the other calls for furniture, this one takes key and id from the work, so no zone is
    // needed.
    KivoSendDataStand::callPlayZoneWorking(work.key, work.objectId, work.seconds, work.type, kQuiet);
}

void server::endPlayZone(const CFurniturePlayZone& zone) {
    constexpr int kNoCash = 0;
    KivoSendDataStand::callPlayZoneWordDone(zone.getKeyForDB(), zone.getM_objectID(), kNoCash);
}

// `isOneOfMany` is passed on just when no request for this zone is still open: with an open
// request, true becomes false. The zone's key is what finds such a request, so it must be the same
// key that is sent.
void server::takeFromPlayZone(const CFurniturePlayZone& zone, bool isOneOfMany) {
    const bool isAsked = TrainingInven::getInstance()->getNotCompleteReceiveRequest(zone.getKeyForDB());
    KivoSendDataStand::callPlayZoneCollect(zone.getKeyForDB(), zone.getM_objectID(), zone.getType(), isAsked,
                                           isOneOfMany && !isAsked);
}

// --- Others

void server::takeFromShopInShop(const CFurnitureSIS& shop) {
    KivoSendDataSis::callSisCollect(shop.getKeyForDB(), shop.getM_objectID());
}

void server::takeFromRider(int rider) { KivoSendDataRider::callRiderTaskCollect(rider, false, 1); }

// Asks for the member's profile; kCard tells the sender for what it is wanted.
void server::askForHelper(int64_t member) { KivoSendDataSocial::callGetUserProfile(member, KivoSendDataSocial::kCard); }

void server::addLove(int clerk, int points) { KivoSendDataClerk::callAddNpcLoveDegree(clerk, points, 0, -1); }

void server::addGuestsGift() { KivoSendDataUser::callAddNpcGift(); }
