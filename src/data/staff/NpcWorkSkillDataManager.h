// What a clerk does better than others, at each level of his fondness.
#pragma once

#include <string>

#include "data/TableStore.h"

// Reads PassiveSkill.plist, where a row joins a clerk, a level and an ability to a value in
// percent. A clerk can have several rows, so the lookups differ in how much they pin down: the
// clerk alone, clerk and level, or clerk, level and ability. The single lookups give a pointer
// into the table and the list gives pointers to its rows, so nothing is copied.
struct NpcWorkSkillData {
    enum Ability {
        kMoreGoods = 1, kMoreExp = 2, kMoreBeerGold = 3, kMoreSpecialExp = 4, kMoreSpecialGold = 5, kMoreWeapons = 6,
        kMoreArmour = 7
    };
    int index = -1, npcId = -1, level = -1, skillId = -1;
    int ability = -1;                             // an Ability
    int value = -1;                               // percent
    std::string name, abilityName;
};

class NpcWorkSkillDataManager : public TableStore<NpcWorkSkillData> {
public:
    static NpcWorkSkillDataManager* getInstance() {
        static auto* const instance = new NpcWorkSkillDataManager;
        return instance;
    }
    // The level plays no part in this search, so the row found need not match the clerk's present
    // level. Use one of the lookups below where the level matters.
    const NpcWorkSkillData* getSkillDataByNpcID(int npcId) const { return find(&NpcWorkSkillData::npcId, npcId); }
    // Ability 0 fits any.
    const NpcWorkSkillData* getSkillDataByNpcIdAndLv(int npcId, int level, int ability) const {
        return findIf([=](const NpcWorkSkillData& row) {
            // With ability 0 the last test always holds: (7, 2, 0) accepts whichever skill clerk 7
            // has at level 2, while (7, 2, 3) accepts only kMoreBeerGold.
            return row.npcId == npcId && row.level == level && (ability == 0 || row.ability == ability);
        });
    }
    std::vector<const NpcWorkSkillData*> getSkillListByNpcIdAndLv(int npcId, int level) const {
        return findAllIf([=](const NpcWorkSkillData& row) { return row.npcId == npcId && row.level == level; });
    }

private:
    NpcWorkSkillDataManager()
        : TableStore("PassiveSkill.plist", {{"NPCID", &NpcWorkSkillData::npcId},
                                            {"NPCLevel", &NpcWorkSkillData::level},
                                            {"ID", &NpcWorkSkillData::skillId},
                                            {"AbilityType", &NpcWorkSkillData::ability},
                                            {"Value", &NpcWorkSkillData::value},
                                            {"Name", &NpcWorkSkillData::name},
                                            {"AbilityName", &NpcWorkSkillData::abilityName}}) {}
};
