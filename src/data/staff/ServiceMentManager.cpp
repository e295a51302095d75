/*
 * Reads NPC_ment.plist and picks out the remarks that fit a situation. Both public lists go
 * through listOf(), which differs between them only in the field it compares, the sex or the
 * clerk. The four "ment" columns land in one array, at the place given beside each.
 */
#include "data/staff/ServiceMentManager.h"

ServiceMentManager::ServiceMentManager()
    : TableStore("NPC_ment.plist", {{"Type", &ServiceMentData::kind},
                                    {"num", &ServiceMentData::number},
                                    {"ment0", &ServiceMentData::texts, 0},
                                    {"ment1", &ServiceMentData::texts, 1},
                                    {"ment2", &ServiceMentData::texts, 2},
                                    {"ment3", &ServiceMentData::texts, 3},
                                    {"sex", &ServiceMentData::sex},
                                    {"sound", &ServiceMentData::sound},
                                    {"NPC", &ServiceMentData::npc}}) {}

ServiceMentManager* ServiceMentManager::getInstance() {
    static auto* const instance = new ServiceMentManager;
    return instance;
}

std::vector<const ServiceMentData*> ServiceMentManager::listOf(int kind, int ServiceMentData::*member,
                                                               int value) const {
    auto list = findAllIf([=](const ServiceMentData& one) {
        // Kind 0 is tested first and lets every row through, so the sex or clerk passed along with
        // it has no effect.
        return kind == 0 || (one.kind == kind && one.*member == value);
    });
    // The size is checked because an empty table has no first row to fall back on; in that case
    // the list stays empty, and callers must allow for it.
    if (list.empty() && size() > 0) list.push_back(at(0));
    return list;
}

std::vector<const ServiceMentData*> ServiceMentManager::getListByKind(int kind, int sex) const {
    return listOf(kind, &ServiceMentData::sex, sex);
}

std::vector<const ServiceMentData*> ServiceMentManager::getListByTypeAndNpcNum(int kind, int npc) const {
    return listOf(kind, &ServiceMentData::npc, npc);
}
