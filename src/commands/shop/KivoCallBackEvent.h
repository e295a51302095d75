// The answers about events, coupons and packages.
#pragma once

#include "network/Request.h"

class KivoCallBackEvent : public ReplyHandlers<KivoCallBackEvent> {
public:
    void callBackGetPackageItem(CommonMap reply);  // opens the screen that "rdata2" names
    void callBackEventConsumeBonus(CommonMap reply);
    void callBackEventConsumeReward(CommonMap reply);
    void callBackEventConsumeReset(CommonMap reply);
    void callBackEvnetCheckSerial(CommonMap reply);
    void callBackEventReward(CommonMap reply);
    void callBackEventRewardList(CommonMap reply);
    void callBackTnkReward(CommonMap reply);
};
