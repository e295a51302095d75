// Requests about friends and other players.
#pragma once

#include <string>

#include "core/NotBuilt.h"

class KivoSendDataSocial {
public:
    static void callSaveUserPhoto(const std::string& photo, int isPath) NOT_BUILT();  // the file's bytes in Base64
};
