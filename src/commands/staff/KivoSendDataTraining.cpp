/*
 * Sends what the player does with trainings and part-time orders, and names the handler in
 * KivoCallBackTraining for each answer. Trainings go to the recipe procedure, orders to the social
 * one, mostly through ask. An order is offered with callDataTrainingOrder; later steps name it by
 * its request key. The echo carries what a handler needs to know about the request.
 */
#include "commands/staff/KivoSendDataTraining.h"

#include "commands/staff/KivoCallBackTraining.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/RWSocialUserData.h"
#include "state/friends/cFriendManager.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerLogin.h"

namespace {

using Answers = KivoCallBackTraining;
using Items = std::vector<Request::Item>;

void ask(const char* command, void (Answers::*handler)(CommonMap), Items data = {}, Request::Item echo = {}) {
    PlayerRequest(command, Procedure::social, std::move(data), std::move(echo)).send(handler);
}

}  // namespace

void KivoSendDataTraining::callDataMyTrainingList(int64_t friendNo) {
    // The id is also the echo, so the handler can tell whose list has come. As it may be a
    // friend's, this is a plain Request and not a PlayerRequest.
    const int64_t whose = friendNo != 0 ? friendNo : PlayerLogin::sharedData()->userID();
    Request("mytrecipe", Procedure::recipe, {whose}, {whose}).send(&Answers::callBackMyTrainingList);
}

void KivoSendDataTraining::callDataTrainingBuy(int training) {
    PlayerRequest("trecipelearn", Procedure::recipe, {training}, {PlayerLogin::sharedData()->userID(), training})
        .send(&Answers::callBackTrainingBuy);
}

// --- Part-timers

void KivoSendDataTraining::callDataTrainingOrder(const TrainingOffer& offer) {
    constexpr int kKind = 2;
    PlayerLogin& player = *PlayerLogin::sharedData();
    // The order is addressed to the host, so without one nothing is sent.
    const tFriendInfo* host = cFriendManager::getInstance()->host();
    if (!host) return;
    Items offered{host->nUserID,
                  offer.furniture,
                  kKind,
                  kKind,
                  offer.firstReward,
                  offer.secondReward,
                  offer.workTime,
                  RWSocialUserData::sharedRWSocialUserData()->getNickname(),
                  VXRManagerAndroid::getInstance()->getPicPath(),
                  offer.furnitureKind,
                  offer.timeLimit,
                  offer.flag};
    // Copied before the last four values are added, so the two lists differ: the request has 16
    // values, the echo 14, namely the player's id, the first 12 values and the furniture type. A
    // value added above moves the places in both.
    Items echo = offered;
    echo.insert(echo.begin(), player.userID());
    echo.push_back(offer.furnitureType);
    // The key of the piece goes out a second time at the end. An offer with the default item ends
    // in 1, 1, 1 and that key.
    for (const int last : {offer.itemType, offer.item, 1, offer.furniture}) offered.push_back(last);
    ask("orderrequest", &Answers::callBackTrainingOrder, std::move(offered), echo);
}

void KivoSendDataTraining::callDataTrainingOrderList() { ask("orderlist", &Answers::callBackTrainingOrderList); }

void KivoSendDataTraining::callDataTrainingOrderList(int64_t friendNo) {
    Request("orderlist", Procedure::social, {friendNo}, {friendNo}).send(&Answers::callBackTrainingOrderList);
}

// The piece is only in the echo, as the server finds the order by friend and request key.
void KivoSendDataTraining::callDataTrainingAccept(int64_t friendNo, const std::string& requestKey, int seconds,
                                                  int furniture) {
    ask("orderaccept", &Answers::callBackTrainingAccept, {friendNo, requestKey, seconds}, {seconds, furniture});
}

void KivoSendDataTraining::callDataTrainingRefuse(int64_t friendNo, const std::string& requestKey) {
    ask("orderrefuse", &Answers::callBackTrainingRefuse, {friendNo, requestKey});
}

// The order is an entry nested in lists, not flat values as in callDataTrainingAccept; flattening
// it would change the message.
void KivoSendDataTraining::callDataTrainingComplete(const InvenReceiveRequestTrainingInfo& request) {
    ask("ordercomplete", &Answers::callBackTrainingComplete, {Items{Items{request.requestKey, 2, 0}}},
        {request.furnitureKey});
}

// Here the entry begins with the friend's number, which the echo repeats before the key of the
// piece.
void KivoSendDataTraining::callDataTrainingGreceipt(const InvenSendRequestTrainingInfo& request) {
    ask("orderreceipt", &Answers::callBackTrainingGreceipt, {Items{Items{request.friendNo, request.requestKey, 2, 0}}},
        {request.friendNo, request.furnitureKey});
}

void KivoSendDataTraining::callDataTrainingOrderExpand() { ask("expandorder", &Answers::callBackTrainingOrderExpand); }
