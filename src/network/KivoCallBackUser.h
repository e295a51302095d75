// The answers about the player.
#pragma once

#include "network/Request.h"

class KivoCallBackUser : public ReplyHandlers<KivoCallBackUser> {
public:
    void callBackGetGuestSocialID(CommonMap reply);
};
