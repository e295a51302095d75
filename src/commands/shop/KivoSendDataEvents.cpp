// General requests about packages, store purchases, coupons and events.
#include "commands/KivoCallBack.h"
#include "commands/shop/KivoCallBackEvent.h"
#include "core/Format.h"
#include "network/KivoSendData.h"
#include "network/PlayerRequest.h"
#include "platform/VXRManagerAndroid.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerOffers.h"

using Answers = KivoCallBackEvent;

// The first list goes to the procedure, the second comes back as the echo. From the echo
// callBackGetPackageItem learns which screen to open and on which tab.
void KivoSendData::callGetPackageItem(eOPENUI opens, int tab) {
    constexpr int kPlatform = 2;
    Request("payitems", Procedure::event, {kPlatform, VXRManagerAndroid::getInstance()->getClientVersion()},
            {opens, tab})
        .send(&Answers::callBackGetPackageItem);
}

void KivoSendData::callGetPaymentKey(const std::string& product, float price) {
    // The price travels as text with six decimals, so 4.5 becomes 4.500000.
    PlayerRequest("getpaymentkey", Procedure::user, {product, MakeStr("%f", price)})
        .send(&KivoCallBack::callBackGetPaymentKey);
}

void KivoSendData::callConsumeBonusState() {
    PlayerRequest("cashevent_info", Procedure::event).send(&Answers::callBackEventConsumeBonus);
}

void KivoSendData::callConsumeBonusReward() {
    PlayerRequest("cashevent_reward", Procedure::event).send(&Answers::callBackEventConsumeReward);
}

void KivoSendData::callConsumeBonusReset() {
    // The lock is read at the moment of sending, so whoever changes it must do so before this
    // call.
    PlayerRequest("cashevent_reset", Procedure::event, {PlayerOffers::sharedData()->getm_bConsumeBonusLock()})
        .send(&Answers::callBackEventConsumeReset);
}

void KivoSendData::callCheckSerial(const std::string& code) {
    PlayerRequest("partyevent", Procedure::event, {code}).send(&Answers::callBackEvnetCheckSerial);
}

void KivoSendData::callEventReward(int event, const std::string& code) {
    PlayerRequest r("geteventreward", Procedure::event, {std::to_string(event)});
    // The code is added only when there is one; without it the request holds the event number
    // alone rather than an empty second value.
    if (!code.empty()) r.data.push_back(code);
    r.send(&Answers::callBackEventReward);
}

void KivoSendData::callEventRewardList() {
    PlayerRequest("geteventrewardlist", Procedure::event, {1}).send(&Answers::callBackEventRewardList);
}

void KivoSendData::callTnkReward(int64_t amount, const std::string& key) {
    // The key goes first and the amount second, the reverse of the parameters.
    PlayerRequest("tnkreward", Procedure::event, {key, amount}).send(&Answers::callBackTnkReward);
}

void KivoSendData::callLeveleventrewardlist() {
    // The level is the one the player has when the request is sent, and the answer goes to
    // KivoCallBack, not to the event answers.
    Request("leveleventrewardlist", Procedure::event, {PlayerMoney::sharedData()->getM_level()})
        .send(&KivoCallBack::callBackLeveleventrewardlist);
}
