// Requests about offers and rewards.
#include "network/KivoCallBackUser.h"
#include "network/KivoSendDataUser.h"
#include "platform/AdMobManager.h"

void KivoSendDataUser::callGetGrowupPackage() {
    Request r("growuppackage", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackGetGrowUpPackage);
}

void KivoSendDataUser::callGetRealTicketData() {
    Request r("mpointlist", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackGetRealTicketData);
}

void KivoSendDataUser::callGetRealTicketChangeUrl() {
    Request r("webzunacheck", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackGetRealTicketChangeUrl);
}

void KivoSendDataUser::callGetStateUpdateInfo() {
    Request r("icon_update", Procedure::user);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackGetStateUpdateInfo);
}

void KivoSendDataUser::callGetAdMobReward(int kind) {
    if (kind == AdMobManager::kNone) return;
    AdMobManager::getInstance()->setCurrentEventType(AdMobManager::kNone);
    Request r("get_ad_reward", Procedure::user);
    r.data = {userId(), kind};
    r.more.emplace("rdata2", kind);
    r.send(&KivoCallBackUser::callBackGetAdMobReward);
}

void KivoSendDataUser::callCheckReview() {
    Request r("reviewcheck", Procedure::event);
    r.data = {userId()};
    r.send(&KivoCallBackUser::callBackCheckReview);
}

void KivoSendDataUser::callSetReview() {
    Request r("reviewinsert", Procedure::event);
    r.data = {userId()};
    r.send();
}
