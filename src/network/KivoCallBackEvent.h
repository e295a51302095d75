// The answers about events, coupons and packages.
#pragma once

#include "core/NotBuilt.h"
#include "network/Request.h"

// Groups the handlers for answers about event rewards, serial checks and packages. They share one
// signature and take the whole reply, so each must look at its success and pick out its fields by
// itself.
class KivoCallBackEvent : public ReplyHandlers<KivoCallBackEvent> {
public:
    void callBackGetPackageItem(CommonMap reply) NOT_BUILT();      // opens the screen that "rdata2" names
    void callBackEventConsumeBonus(CommonMap reply) NOT_BUILT();
    void callBackEventConsumeReward(CommonMap reply) NOT_BUILT();
    void callBackEventConsumeReset(CommonMap reply) NOT_BUILT();
    void callBackEvnetCheckSerial(CommonMap reply) NOT_BUILT();
    void callBackEventReward(CommonMap reply) NOT_BUILT();
    void callBackEventRewardList(CommonMap reply) NOT_BUILT();
    void callBackTnkReward(CommonMap reply) NOT_BUILT();
};
