// The platform manager: logins and facts about the device, through the Java host.
#pragma once

#include <cstdint>
#include <string>

#include "core/NotBuilt.h"

class VXRManagerAndroid {
public:
    static VXRManagerAndroid* getInstance() {
        static auto* const instance = new VXRManagerAndroid;
        return instance;
    }
    std::string getClientVersion() NOT_BUILT({});
    int64_t getFree_InternalMemory() NOT_BUILT(1024);  // megabytes
};
