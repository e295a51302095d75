// Requests about friends and other players.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class KivoSendDataSocial {
public:
    static void callFriendShopVisit() NOT_BUILT();
    static void callAllCleanFriendShop() NOT_BUILT();
    static void callSaveUserPhoto(const std::string& photo, int isPath) NOT_BUILT();  // the file's bytes in Base64
};
