// Fusing heroes: which four make which other.
#pragma once

#include <array>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"

struct MercMixInfo {
    struct Need {
        int npcId = -1, level = -1;
    };
    int number = -1;
    int result = -1;                                 // sMERCENARY::npc_id, as those of the needs
    std::array<Need, 4> needs;
    int gold = -1;
};

class MercenaryMixManager : public Lasting<MercenaryMixManager, Until::otherPlayer> {
public:
    MercenaryMixManager();
    void forget() override { removeAllMixStateData(); }

    const std::vector<MercMixInfo>& getList() const { return m_recipes.all(); }
    const MercMixInfo* getMtrlMercByID(int npcId) const;  // that makes him; null without one
    const MercMixInfo* getMtrlMercByIdx(int number) const;
    bool isMixMercById(int npcId) const;                  // a recipe needs him

    // Whom the player has put in already: records in which the filled needs have a hero.
    void setMixStateData(const MercMixInfo& state) { m_states.push_back(state); }
    void removeAllMixStateData() { m_states.clear(); }
    bool getMixMtrlInput(int number, int slot) const;

private:
    TableStore<MercMixInfo> m_recipes;
    std::vector<MercMixInfo> m_states;
};
