// The answers about the clerks.
#pragma once

#include "network/Request.h"

class KivoCallBackClerk : public ReplyHandlers<KivoCallBackClerk> {
public:
    void callBackClerkList(CommonMap reply);
    void callBackClerkHire(CommonMap reply);
    void callBackClerkFire(CommonMap reply);
    void callBackClerkPutIn(CommonMap reply);
    void callBackClerkPutOut(CommonMap reply);
    void callBackNpcLevelup(CommonMap reply);  // he likes the player more, by points or by a whole degree
    void callBackClothesList(CommonMap reply);
    void callBackClerkDP(CommonMap reply);     // clothes are bought

    // What `callClerkDP` has asked for is bought and worn.
    static void takeClothes(Row basket);

    // Fills the shop floor's list of clerks; an empty one changes none of them.
    static void processForClerkList(Row clerks);
};
