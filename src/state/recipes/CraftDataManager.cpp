/*
 * Binds the columns of two property lists to the fields of recipe and slot rows, and keeps the
 * player's learned recipe numbers and three slot records beside them. setCraftSlotState compares
 * the end time with the player's clock once and stores the outcome. The queries read that stored
 * state and not the clock, so a slot counts as making until setCraftSlotState,
 * setCraftSlotMakeDone or clearCraftSlots changes it. Slot numbers start at 1 and array places at
 * 0.
 */
#include "state/recipes/CraftDataManager.h"

#include "state/player/PlayerClock.h"

using R = CraftRecipeData;
using S = CraftSlotExtendData;

CraftDataManager::CraftDataManager()
    : m_recipes("CraftRecipe.plist", {{"No", &R::number},
                                      {"req_level", &R::limitLevel},
                                      {"req_fame", &R::limitFame},
                                      {"req_gold", &R::learnGold},
                                      {"mtrl_no", &R::materials},
                                      {"mtrl_kind", &R::materialKinds},
                                      {"mtrl_qty", &R::quantities},
                                      {"cost_time", &R::seconds},
                                      {"making_gold", &R::makingGold},
                                      {"cost_cash", &R::cashPerMinute},
                                      {"rwd_no", &R::reward},
                                      {"rwd_kind", &R::rewardKind},
                                      {"rwd_qty", &R::rewardCount},
                                      {"view", &R::view},
                                      {"name", &R::name},
                                      {"Image", &R::imageName}}),
      m_extensions("CraftSlotExtendTable.plist", {{"Index", &S::slot},
                                                  {"gold", &S::gold},
                                                  {"cash", &S::cash},
                                                  materialPair("mtrl1", &S::materials, 0),
                                                  materialPair("mtrl2", &S::materials, 1),
                                                  materialPair("mtrl3", &S::materials, 2)}) {
    // Gives the slots their numbers. A fresh record has slotNum -1, which
    // getUseableCraftSlotNumber would hand back as if no slot were free.
    clearCraftSlots();
}

std::vector<const CraftRecipeData*> CraftDataManager::getCraftRecipeList(int mode, int rewardKind) const {
    enum Mode { kLearned = 1, kNotLearned = 2 };
    // A mode other than 1 or 2 tests nothing about learning, so 0 lets both sorts through.
    return m_recipes.findAllIf([=, this](const R& row) {
        const bool isLearned = canMakeCraftRecipeByID(row.number);
        return row.rewardKind == rewardKind && row.view != -1 && !(mode == kLearned && !isLearned) &&
               !(mode == kNotLearned && isLearned);
    });
}

bool CraftDataManager::canMakeCraftRecipeByID(int id) const {
    return std::find(m_learned.begin(), m_learned.end(), id) != m_learned.end();
}

void CraftDataManager::setCraftSlotState(int slotNum, int recipe, int64_t start, int64_t end, int extra) {
    // Widened before the subtraction so that even the smallest int cannot overflow; a number
    // outside 1 to 3 changes nothing.
    CraftSlotStateData* slot = at(m_slots, int64_t{slotNum} - 1);
    if (!slot) return;
    // Tested ahead of isDone below, because an end of -1 or 0 also lies before now and would
    // otherwise pass for a finished craft.
    const bool isEmpty = recipe < 0 || end <= 0;
    // An end equal to now is done already: with end 1000 the slot is making at 999 and done at
    // 1000.
    const bool isDone = end <= PlayerClock::sharedData()->get_totalsecond();
    *slot = {slotNum, recipe, getCraftRecipeKindById(recipe), start, end, extra,
             isEmpty  ? CraftSlotStateData::kEmpty
             : isDone ? CraftSlotStateData::kDone
                      : CraftSlotStateData::kMaking};
}

void CraftDataManager::setCraftSlotMakeDone(int slotNum) {
    if (CraftSlotStateData* slot = at(m_slots, int64_t{slotNum} - 1)) slot->makeState = CraftSlotStateData::kDone;
}

void CraftDataManager::clearCraftSlots() {
    for (int i = 0; i < static_cast<int>(m_slots.size()); ++i) m_slots[static_cast<size_t>(i)] = {.slotNum = i + 1};
}

bool CraftDataManager::getKeepGoingUpdateTick() const {
    return std::any_of(m_slots.begin(), m_slots.end(),
                       [](const auto& slot) { return slot.makeState == CraftSlotStateData::kMaking; });
}

// The lowest free number wins. With 2 open slots and both making, slot 3 is empty but 3 > 2, so
// the answer is -1.
int CraftDataManager::getUseableCraftSlotNumber() const {
    for (const CraftSlotStateData& slot : m_slots)
        if (slot.slotNum <= m_openSlots && slot.makeState == CraftSlotStateData::kEmpty) return slot.slotNum;
    return -1;
}

// The tables stay loaded. With no open slots, none is usable until setOpenSlotCount is called
// again.
void CraftDataManager::forget() {
    m_learned.clear();
    clearCraftSlots();
    m_openSlots = 0;
}
