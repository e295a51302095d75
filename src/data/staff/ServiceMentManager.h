// What customers and clerks say in their balloons.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

struct ServiceMentData {
    int index = -1;
    int kind = 0, number = 0;
    std::array<std::string, 4> texts;
    int sex = 0, sound = 0, npc = 0;
};

class ServiceMentManager : public TableStore<ServiceMentData> {
public:
    enum Partner { kNobody = -1, kGuest = 0, kClerk = 2 };  // who answers a remark

    static ServiceMentManager* getInstance();

    // The remarks of a kind, or all for kind 0. Nobody is left without words: where none fits, it is the table's first.
    std::vector<const ServiceMentData*> getListByKind(int kind, int sex) const;
    std::vector<const ServiceMentData*> getListByTypeAndNpcNum(int kind, int npc) const;

    bool isChatTypeMent(int kind) const { return getChatMentPartner(kind) != kNobody; }
    int getChatMentPartner(int kind) const { return kind >= 9 && kind <= 12 ? kClerk : kind == 14 ? kGuest : kNobody; }

private:
    ServiceMentManager();
    std::vector<const ServiceMentData*> listOf(int kind, int ServiceMentData::*member, int value) const;
};
