/*
 * Reads the fusion recipes and answers which hero comes from which others. Recipes come from the
 * table and are only looked up, while the heroes put in so far are separate records in m_states
 * that share the recipe's number.
 */
#include "state/mercenary/MercenaryMixManager.h"

#include <algorithm>

using D = MercMixInfo;

namespace {

// Makes a column that writes into one element of the needs array. The place counts from 0, so req1
// goes to 0, and it isn't checked against the array's four elements.
Column<D> need(const char* name, size_t place, int D::Need::*member) {
    return {name, [=](D& row, const char* text) { cells::read(text, row.needs[place].*member); }};
}

}  // namespace

MercenaryMixManager::MercenaryMixManager()
    : m_recipes("Mix_soldier.plist", {{"Index", &D::number},
                                   {"rwd_no", &D::result},
                                   need("req1_no", 0, &D::Need::npcId),
                                   need("req2_no", 1, &D::Need::npcId),
                                   need("req3_no", 2, &D::Need::npcId),
                                   need("req4_no", 3, &D::Need::npcId),
                                   need("req1_lv", 0, &D::Need::level),
                                   need("req2_lv", 1, &D::Need::level),
                                   need("req3_lv", 2, &D::Need::level),
                                   need("req4_lv", 3, &D::Need::level),
                                   {"gold", &D::gold}}) {}

const D* MercenaryMixManager::getMtrlMercByID(int npcId) const { return m_recipes.find(&D::result, npcId); }

const D* MercenaryMixManager::getMtrlMercByIdx(int number) const { return m_recipes.find(&D::number, number); }

// Expects a real id, because a need that was never filled holds -1 and would match that.
bool MercenaryMixManager::isMixMercById(int npcId) const {
    return m_recipes.findIf([=](const D& row) {
        return std::any_of(row.needs.begin(), row.needs.end(), [=](const D::Need& one) { return one.npcId == npcId; });
    });
}

// Looks at the player's records, not the recipes. One record with this number and a hero in the
// slot is enough; slots count from 0, and an unfilled need at -1 doesn't count.
bool MercenaryMixManager::getMixMtrlInput(int number, int slot) const {
    return std::any_of(m_states.begin(), m_states.end(), [=](const D& state) {
        const D::Need* input = at(state.needs, slot);
        return state.number == number && input && input->npcId > 0;
    });
}
