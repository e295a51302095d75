// Requests about offers and rewards.
#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "network/PlayerRequest.h"
#include "state/shop/AdMobManager.h"

using Answers = KivoCallBackUser;

void KivoSendDataUser::callGetGrowupPackage() {
    PlayerRequest("growuppackage", Procedure::user).send(&Answers::callBackGetGrowUpPackage);
}

void KivoSendDataUser::callGetRealTicketData() {
    PlayerRequest("mpointlist", Procedure::user).send(&Answers::callBackGetRealTicketData);
}

void KivoSendDataUser::callGetRealTicketChangeUrl() {
    PlayerRequest("webzunacheck", Procedure::user).send(&Answers::callBackGetRealTicketChangeUrl);
}

void KivoSendDataUser::callGetStateUpdateInfo() {
    PlayerRequest("icon_update", Procedure::user).send(&Answers::callBackGetStateUpdateInfo);
}

void KivoSendDataUser::callGetAdMobReward(int kind) {
    // Returns before the stored event is touched, so a call without a kind neither sends nor
    // clears anything.
    if (kind == AdMobManager::kNone) return;
    // The kind to ask for is already in the argument, so the stored one can be cleared before
    // sending. Code that needs the kind after this must take it from the request.
    AdMobManager::getInstance()->setCurrentEventType(AdMobManager::kNone);
    // The kind is sent as data and also kept with the request, so the answer can tell which reward
    // it concerns.
    PlayerRequest("get_ad_reward", Procedure::user, {kind}, kind).send(&Answers::callBackGetAdMobReward);
}

void KivoSendDataUser::callCheckReview() {
    PlayerRequest("reviewcheck", Procedure::event).send(&Answers::callBackCheckReview);
}

// Unlike `callCheckReview`, this has no function for the answer; the game goes on without learning
// the result.
void KivoSendDataUser::callSetReview() { PlayerRequest("reviewinsert", Procedure::event).send(); }
