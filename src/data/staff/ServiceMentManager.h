// What customers and clerks say in their balloons.
#pragma once

#include <string>
#include <vector>

#include "core/NotBuilt.h"

struct ServiceMentData {
    int kind = 0, sex = 0;
};

class ServiceMentManager {
public:
    static ServiceMentManager* getInstance() {
        static auto* const instance = new ServiceMentManager;
        return instance;
    }
    bool isChatTypeMent(int kind) const NOT_BUILT(false);     // somebody answers
    int getChatMentPartner(int kind) const NOT_BUILT(-1);     // 0 a guest, 2 a clerk
    std::vector<const ServiceMentData*> getListByKind(int kind, int sex) const NOT_BUILT({});
};
