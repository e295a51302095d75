// The answers about the player.
#pragma once

#include "core/NotBuilt.h"
#include "network/Request.h"

class GameScene;

class KivoCallBackUser : public ReplyHandlers<KivoCallBackUser> {
public:
    void callBackGetGuestSocialID(CommonMap reply);

    // --- The player's shop (KivoCallBackUserInit.cpp)
    void callBackGameInit(CommonMap reply);
    // What else the floor needs, once the shop's pictures are here: recipes, goods, orders and the other floors.
    static void callSeverAfterLoadResource();
    void callBackGetMapInfo(CommonMap reply);
    static void processAfterGetMapInfo(Row data, int floor);

private:
    static void callBackGameInitExistUser(CommonMap reply);
    static void readOffers(Row data) NOT_BUILT();  // packages, attendance, tickets and the sizes of inventories
};
