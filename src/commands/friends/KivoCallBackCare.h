// The answers about friends who care for the shop.
#pragma once

#include "network/Request.h"

class KivoCallBackCare : public ReplyHandlers<KivoCallBackCare> {
public:
    void callBackHomeCareList(CommonMap reply);
    void callBackSaveCare(CommonMap reply);
    void callBackRewardCare(CommonMap reply);
};
