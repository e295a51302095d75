// The answers about lucky boxes.
#pragma once

#include "network/Request.h"

class KivoCallBackBox : public ReplyHandlers<KivoCallBackBox> {
public:
    void callBackLuckyBoxLog(CommonMap reply);
    void callBackLuckyBoxBuy(CommonMap reply);
};
