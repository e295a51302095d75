// General requests about packages, store purchases, coupons and events.
#include "core/Format.h"
#include "network/KivoCallBack.h"
#include "network/KivoCallBackEvent.h"
#include "network/KivoSendData.h"
#include "network/Request.h"
#include "platform/VXRManagerAndroid.h"
#include "state/KivoGameData.h"

namespace {

int64_t userId() { return KivoGameData::sharedData()->userID(); }

}  // namespace

void KivoSendData::callGetPackageItem(eOPENUI opens, int tab) {
    constexpr int kPlatform = 2;
    Request r("payitems", Procedure::event);
    r.data = {kPlatform, VXRManagerAndroid::getInstance()->getClientVersion()};
    r.echo = {opens, tab};
    r.send(&KivoCallBackEvent::callBackGetPackageItem);
}

void KivoSendData::callGetPaymentKey(const std::string& product, float price) {
    Request r("getpaymentkey", Procedure::user);
    r.data = {userId(), product, MakeStr("%f", price)};
    r.send(&KivoCallBack::callBackGetPaymentKey);
}

void KivoSendData::callConsumeBonusState() {
    Request r("cashevent_info", Procedure::event);
    r.data = {userId()};
    r.send(&KivoCallBackEvent::callBackEventConsumeBonus);
}

void KivoSendData::callConsumeBonusReward() {
    Request r("cashevent_reward", Procedure::event);
    r.data = {userId()};
    r.send(&KivoCallBackEvent::callBackEventConsumeReward);
}

void KivoSendData::callConsumeBonusReset() {
    Request r("cashevent_reset", Procedure::event);
    r.data = {userId(), KivoGameData::sharedData()->getm_bConsumeBonusLock()};
    r.send(&KivoCallBackEvent::callBackEventConsumeReset);
}

void KivoSendData::callCheckSerial(const std::string& code) {
    Request r("partyevent", Procedure::event);
    r.data = {userId(), code};
    r.send(&KivoCallBackEvent::callBackEvnetCheckSerial);
}

void KivoSendData::callEventReward(int event, const std::string& code) {
    Request r("geteventreward", Procedure::event);
    r.data = {userId(), std::to_string(event)};
    if (!code.empty()) r.data.push_back(code);
    r.send(&KivoCallBackEvent::callBackEventReward);
}

void KivoSendData::callEventRewardList() {
    Request r("geteventrewardlist", Procedure::event);
    r.data = {userId(), 1};
    r.send(&KivoCallBackEvent::callBackEventRewardList);
}

void KivoSendData::callTnkReward(int64_t amount, const std::string& key) {
    Request r("tnkreward", Procedure::event);
    r.data = {userId(), key, amount};
    r.send(&KivoCallBackEvent::callBackTnkReward);
}

void KivoSendData::callLeveleventrewardlist() {
    Request r("leveleventrewardlist", Procedure::event);
    r.data = {KivoGameData::sharedData()->getM_level()};
    r.send(&KivoCallBack::callBackLeveleventrewardlist);
}
