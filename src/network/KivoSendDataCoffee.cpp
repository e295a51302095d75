#include "network/KivoSendDataCoffee.h"

#include "network/KivoCallBackCoffee.h"
#include "network/StandRequest.h"

using Answers = KivoCallBackCoffee;

void KivoSendDataCoffee::callCoffeeReady(int key, int objectId, int recipe, int count, int materials, int price,
                                         bool interactive, int npcId) {
    askItem("cstandready", {key, recipe, count, 0, materials, price, npcId},
            {objectId, recipe, count, materials, !interactive, npcId}, &Answers::callBackCoffeeReady);
}

void KivoSendDataCoffee::callCoffeeDisplay(int key, int objectId, int recipe, int count, bool skips, int npcId) {
    const int64_t seconds = salePeriod(count);
    askItem("cstandworking", {key, seconds, skips}, {objectId, recipe, count, seconds, npcId},
            &Answers::callBackCoffeeDisplay);
}

void KivoSendDataCoffee::callCoffeeSell(int key, int objectId, int remaining) {
    askItem("cstandsell", {key, remaining, 0}, {objectId, remaining}, &Answers::callBackCoffeeSell);
}

void KivoSendDataCoffee::callCoffeeSellInstantNew(int key, int objectId, int cash) {
    askItem("cstandsellpromptly", {key, cash}, {objectId}, &Answers::callBackCoffeeSellInstantNew);
}

void KivoSendDataCoffee::callCoffeeCollectNew(int key, int objectId) {
    askItem("cstandbillcollect", {key}, {objectId}, &Answers::callBackCoffeeCollectNew);
}
