/*
 * Builds the requests that take a coffee machine from brewing through display and sale to the
 * collecting of money. Each one carries two lists: the first goes to the server and begins with
 * the piece's key, the second is kept for the answer and begins with its number on the map. The
 * methods hold no state and change nothing on the map; that is left to the answers in
 * KivoCallBackCoffee.
 */
#include "commands/recipes/KivoSendDataCoffee.h"

#include "commands/recipes/KivoCallBackCoffee.h"
#include "commands/recipes/KivoSendDataStand.h"
#include "network/PlayerRequest.h"

using Answers = KivoCallBackCoffee;

void KivoSendDataCoffee::callCoffeeReady(int key, int objectId, int recipe, int count, int materials, int price,
                                         bool interactive, int npcId) {
    // The interactive flag is kept, turned round, for the answer alone; the server's list does not
    // have it.
    PlayerRequest("cstandready", Procedure::item, {key, recipe, count, 0, materials, price, npcId},
                  {objectId, recipe, count, materials, !interactive, npcId})
        .sendOnce(&Answers::callBackCoffeeReady);
}

void KivoSendDataCoffee::callCoffeeDisplay(int key, int objectId, int recipe, int count, bool skips, int npcId) {
    // The period follows the same rule as for stands, and one value goes into both lists so that
    // server and answer agree.
    const int64_t seconds = KivoSendDataStand::salePeriod(count);
    PlayerRequest("cstandworking", Procedure::item, {key, seconds, skips}, {objectId, recipe, count, seconds, npcId})
        .sendOnce(&Answers::callBackCoffeeDisplay);
}

void KivoSendDataCoffee::callCoffeeSell(int key, int objectId, int remaining) {
    PlayerRequest("cstandsell", Procedure::item, {key, remaining, 0}, {objectId, remaining})
        .sendOnce(&Answers::callBackCoffeeSell);
}

void KivoSendDataCoffee::callCoffeeSellInstantNew(int key, int objectId, int cash) {
    PlayerRequest("cstandsellpromptly", Procedure::item, {key, cash}, {objectId})
        .sendOnce(&Answers::callBackCoffeeSellInstantNew);
}

void KivoSendDataCoffee::callCoffeeCollectNew(int key, int objectId) {
    PlayerRequest("cstandbillcollect", Procedure::item, {key}, {objectId}).sendOnce(&Answers::callBackCoffeeCollectNew);
}
