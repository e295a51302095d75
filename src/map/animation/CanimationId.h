// The numbers of the characters' animations, by name.
#pragma once

#include "core/NotBuilt.h"

class CanimationId {
public:
    static CanimationId* sharedCanimationId() {
        static auto* const instance = new CanimationId;
        return instance;
    }
    void loadJson() NOT_BUILT();
};
