// The answers about riders.
#pragma once

#include "network/Request.h"

class KivoCallBackRider : public ReplyHandlers<KivoCallBackRider> {
public:
    void callBackRiderInfo(CommonMap reply);
    void callBackRiderOpen(CommonMap reply);
    void callBackRiderBuy(CommonMap reply);
    void callBackRiderSell(CommonMap reply);
    void callBackRiderPlace(CommonMap reply);
    void callBackRiderTaskSet(CommonMap reply);
    void callBackRiderTaskCollect(CommonMap reply);

    // Clears the player's riders and fills them again from the given rows. It is static, so a list
    // can be applied without a handler object.
    static void processForRiderList(Row riders);
};
