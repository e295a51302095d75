// The answers about shops in the shop.
#pragma once

#include "network/Request.h"

class KivoCallBackSis : public ReplyHandlers<KivoCallBackSis> {
public:
    void callBackSisCollect(CommonMap reply);
    void callBackSisUpgrade(CommonMap reply);
};
