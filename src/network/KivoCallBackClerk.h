// The answers about the clerks.
#pragma once

#include "network/Request.h"

class KivoCallBackClerk : public ReplyHandlers<KivoCallBackClerk> {
public:
    void callBackClerkList(CommonMap reply);

    // Fills the shop floor's list of clerks; an empty one changes nothing.
    static void processForClerkList(Row clerks);
};
