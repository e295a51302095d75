// The people who can be hired.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/TableStore.h"

struct NpcData {
    int index = -1, npcId = -1, gender = 2, levelCap = -1, job = -1;
    int costType = -1, costGold = -1, costCash = -1, likedItem = -1;
    std::string nickname, thumbnail;
    std::array<int, 3> tips{-1, -1, -1};
    std::array<int, 13> clothes{-1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1};

    bool canBeHiredAt(int level) const {
        return levelCap >= 0 && levelCap <= level;
    }  // without a level nobody ever can
};

enum EMPLOYEES_FILTER : int { employeesToHire = 0, employeesHired = 1, employeesByLove = 2, employeesAll = 3 };

class NpcManager : public TableStore<NpcData> {
public:
    static NpcManager* getInstance();

    const NpcData* getItemByNpcID(int npcId) const { return find(&NpcData::npcId, npcId); }
    // The first one for this job, or for any with -1, whom a player of this level can hire; null without one.
    const NpcData* getNpcDataCanHire(int level, int job) const;

    std::vector<const NpcData*> getSortList() const;  // by the level from which on they can be hired
    // In the order of the table, but by love those most fond of the player first.
    std::vector<const NpcData*> getSortList(int filter) const;

    static const char* getJobName(int job);

    // --- Second ways: `at`, and the row that `getItemByNpcID` finds
    const NpcData* getItemByNpcIDX(int index) const { return at(index); }
    int getNpcLikeItemId(int npcId) const { return value(&NpcData::npcId, npcId, &NpcData::likedItem, -1); }

private:
    NpcManager();
    void complete(NpcData& row, const QZStrDict& cells) const override;
};
