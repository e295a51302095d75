/*
 * Sends the requests about riders and ties their answers to KivoCallBackRider. The first braces
 * are the server's arguments; what follows them is the echo that the callback reads through
 * asked(). Change an echo only together with its reader, which takes a bare key with asInteger and
 * a list by place.
 */
#include "commands/farm/KivoSendDataRider.h"

#include "commands/farm/KivoCallBackRider.h"
#include "data/riders/RiderDataManager.h"
#include "network/PlayerRequest.h"

using Answers = KivoCallBackRider;

void KivoSendDataRider::callRiderInfo() {
    PlayerRequest("myrider", Procedure::rider).send(&Answers::callBackRiderInfo);
}

void KivoSendDataRider::callRiderOpen(int key, int price) {
    PlayerRequest("rideropen", Procedure::rider, {key, price}, key).send(&Answers::callBackRiderOpen);
}

void KivoSendDataRider::callRiderBuy(int rider) {
    // The price type comes from the rider's row in the table. A number without a row sends
    // nothing, so no answer follows either.
    if (const RiderData* row = RiderDataManager::getInstance()->getDataById(rider))
        PlayerRequest("riderbuy", Procedure::rider, {rider, row->priceType}).send(&Answers::callBackRiderBuy);
}

void KivoSendDataRider::callRiderSell(int key) {
    PlayerRequest("ridersell", Procedure::rider, {key}, {key}).send(&Answers::callBackRiderSell);
}

void KivoSendDataRider::callRiderPlace(int key, bool onMap) {
    PlayerRequest("riderplace", Procedure::rider, {key, onMap}, {key, onMap}).send(&Answers::callBackRiderPlace);
}

void KivoSendDataRider::callRiderTaskSet(int task, int key) {
    PlayerRequest("ridertaskset", Procedure::rider, {task, key}, {task, key}).send(&Answers::callBackRiderTaskSet);
}

void KivoSendDataRider::callRiderTaskCollect(int key, bool withCash, int rider) {
    PlayerRequest("ridertaskcollect", Procedure::rider, {key, withCash, rider}, key)
        .send(&Answers::callBackRiderTaskCollect);
}
