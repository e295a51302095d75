// The people who can be hired.
#pragma once

#include <array>
#include <string>

#include "core/NotBuilt.h"
#include "data/TableStore.h"

struct NpcData {
    int index = -1, npcId = -1, gender = 2, levelCap = -1, job = -1;
    int costType = -1, costGold = -1, costCash = -1, likedItem = -1;
    std::string nickname, thumbnail;
    std::array<int, 3> tips{-1, -1, -1};
    std::array<int, 13> clothes{-1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1, -1};
};

class NpcManager : public TableStore<NpcData> {
public:
    static NpcManager* getInstance() {
        static auto* const instance = new NpcManager;
        return instance;
    }
    const NpcData* getItemByNpcIDX(int index) const { return at(index); }
    // The first clerk for this job, or any with -1, whom a player of this level can hire; null without one.
    const NpcData* getNpcDataCanHire(int level, int job) const NOT_BUILT(nullptr);
    const NpcData* getItemByNpcID(int npcId) const { return find(&NpcData::npcId, npcId); }

private:
    NpcManager()
        : TableStore("NPC.plist", {{"npc_id", &NpcData::npcId},
                                   {"nickname", &NpcData::nickname},
                                   {"gender", &NpcData::gender},
                                   {"thumb", &NpcData::thumbnail},
                                   {"levelcap", &NpcData::levelCap},
                                   {"jobtype", &NpcData::job},
                                   {"cost_type", &NpcData::costType},
                                   {"cost_gold", &NpcData::costGold},
                                   {"cost_cash", &NpcData::costCash},
                                   {"like_item", &NpcData::likedItem},
                                   {"tip", &NpcData::tips},
                                   {"NPC_Cloth", &NpcData::clothes}}) {}
};
