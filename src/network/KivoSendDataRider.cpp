/*
 * Builds the requests about riders: listing, hiring, buying, selling, placing and their tasks.
 * Each function fills an About, which is a PlayerRequest fixed to the rider procedure, and sends
 * it to its handler in KivoCallBackRider. Values for the handler go into the echo or, for opening
 * and collecting, under "rdata2".
 */
#include "network/KivoSendDataRider.h"

#include "data/riders/RiderDataManager.h"
#include "network/KivoCallBackRider.h"
#include "network/PlayerRequest.h"

namespace {

using Answers = KivoCallBackRider;

// Being a PlayerRequest itself, it can be sent straight away or kept in a variable to add further
// fields first.
struct About : PlayerRequest {
    About(const char* command, std::vector<Item> data = {}, std::vector<Item> echo = {})
        : PlayerRequest(command, Procedure::rider, std::move(data), std::move(echo)) {}
};

}  // namespace

void KivoSendDataRider::callRiderInfo() { About("myrider").send(&Answers::callBackRiderInfo); }

void KivoSendDataRider::callRiderOpen(int key, int price) {
    About r("rideropen", {key, price});
    r.more.emplace("rdata2", key);
    r.send(&Answers::callBackRiderOpen);
}

void KivoSendDataRider::callRiderBuy(int rider) {
    // The price type comes from the rider's table row, not from the caller; a rider without a row
    // sends nothing.
    if (const RiderData* row = RiderDataManager::getInstance()->getDataById(rider))
        About("riderbuy", {rider, row->priceType}).send(&Answers::callBackRiderBuy);
}

void KivoSendDataRider::callRiderSell(int key) { About("ridersell", {key}, {key}).send(&Answers::callBackRiderSell); }

void KivoSendDataRider::callRiderPlace(int key, bool onMap) {
    About("riderplace", {key, onMap}, {key, onMap}).send(&Answers::callBackRiderPlace);
}

void KivoSendDataRider::callRiderTaskSet(int task, int key) {
    About("ridertaskset", {task, key}, {task, key}).send(&Answers::callBackRiderTaskSet);
}

void KivoSendDataRider::callRiderTaskCollect(int key, bool withCash, int price) {
    About r("ridertaskcollect", {key, withCash, price});
    r.more.emplace("rdata2", key);
    r.send(&Answers::callBackRiderTaskCollect);
}
