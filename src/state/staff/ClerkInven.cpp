/*
 * Answers questions about the clerks of the shown shop by searching one list, and joins them with
 * the tables of people, skills, love levels and level caps. A clerk leads to his table rows
 * through his npcId, and clerkOf goes the other way, from a person to his clerk. Two methods of
 * NpcManager stand here too, because whom one may hire depends on who is in that list.
 */
#include "state/staff/ClerkInven.h"

#include <numeric>

#include "core/Order.h"
#include "data/levels/LevelCapManager.h"
#include "data/staff/LoveDegreeManager.h"
#include "data/staff/NpcManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/player/PlayerMoney.h"

namespace {

constexpr int kAnySkill = 0, kLastSkill = 7, kAllRecipes = -1;

// The skill depends on the love level, not on m_level, so a clerk who grows fonder of the player
// may work with another value.
const NpcWorkSkillData* skillOf(const ClerkData& clerk, int kind) {
    return NpcWorkSkillDataManager::getInstance()->getSkillDataByNpcIdAndLv(clerk.m_npcId, clerk.m_loveLevel, kind);
}

const ClerkData* clerkOf(const NpcData* person) {
    return ClerkInven::getInstance()->getClerkDataByNpcID(person->npcId);
}

}  // namespace

// A clerk whom nobody shows has index -1, so asking for -1 finds the first of those.
ClerkData* ClerkInven::getClerkData(int characterIndex) const {
    return firstOf(m_clerks, [=](const ClerkData& clerk) { return clerk.m_charIndex == characterIndex; });
}

ClerkData* ClerkInven::getClerkDataByClerkID(int clerkId) const {
    return firstOf(m_clerks, [=](const ClerkData& clerk) { return clerk.m_clerkId == clerkId; });
}

ClerkData* ClerkInven::getClerkDataByNpcID(int npcId) const {
    return firstOf(m_clerks, [=](const ClerkData& clerk) { return clerk.m_npcId == npcId; });
}

// The job must match exactly: jobAny is no wildcard here, unlike in getNpcDataCanHire.
ClerkData* ClerkInven::getClerkDataCanPutIn(int job) const {
    return firstOf(m_clerks, [=](const ClerkData& clerk) { return clerk.m_job == job && !clerk.m_inShop; });
}

void ClerkInven::changeClerkDataByPutOut(int clerkId) {
    for (const Ptr<ClerkData>& clerk : m_clerks)
        if (clerk->m_clerkId == clerkId) clerk->m_inShop = false;
}

int ClerkInven::getClerkBuffRate(int skillKind, int clerkId) const {
    const ClerkData* clerk = getClerkDataByClerkID(clerkId);
    const NpcWorkSkillData* skill = clerk ? skillOf(*clerk, skillKind) : nullptr;
    return skill ? skill->value : 0;
}

// Only skills 1 to 7 have a total. With values 5 and 3, recipe kind -1 gives 8, and a kind that is
// the job of the first clerk alone gives 5. A kind that is no making job gives 0. Clerks without a
// place in the shop count too.
int ClerkInven::getClerkTotalBuffRate(int skillKind, int recipeKind) const {
    if (skillKind <= kAnySkill || skillKind > kLastSkill) return 0;
    return std::accumulate(m_clerks.begin(), m_clerks.end(), 0, [=](int sum, const Ptr<ClerkData>& clerk) {
        const bool counts = recipeKind == kAllRecipes || (isMakingJob(recipeKind) && clerk->m_job == recipeKind);
        const NpcWorkSkillData* skill = counts ? skillOf(*clerk, skillKind) : nullptr;
        return sum + (skill ? skill->value : 0);
    });
}

bool ClerkInven::canLvUpClerk(int clerkId) const {
    const ClerkData* clerk = getClerkDataByClerkID(clerkId);
    const NpcData* person = clerk ? NpcManager::getInstance()->getItemByNpcID(clerk->m_npcId) : nullptr;
    const auto* degrees = LoveDegreeManager::getInstance();
    // A person without a liked item is never ready, and the last love level ends it. The level is
    // checked before getMaxPoint is asked about it. If the level's maximum is 20, 19 gifts are too
    // few and 20 are enough.
    return person && person->likedItem != -1 && clerk->m_loveLevel < degrees->size() &&
           InventoryItemDataManager::getInstance()->getItemTotalCount(0, person->likedItem) >=
               degrees->getMaxPoint(clerk->m_loveLevel);
}

bool ClerkInven::canHire() const {
    const int level = PlayerMoney::sharedData()->getM_level();
    const LevelCapData* cap = LevelCapManager::getInstance()->getItemByLevel(level);
    // Without a row for the player's level nobody can be hired. With a cap of 3, a third clerk may
    // still come, a fourth may not.
    return cap && static_cast<int>(m_clerks.size()) < cap->employees() &&
           NpcManager::getInstance()->getNpcDataCanHire(level, jobAny);
}

// --- Whom the player has and whom he may hire

const NpcData* NpcManager::getNpcDataCanHire(int level, int job) const {
    return findIf([=](const NpcData& row) {
        return row.canBeHiredAt(level) && (job == jobAny || row.job == job) && !clerkOf(&row);
    });
}

std::vector<const NpcData*> NpcManager::getSortList(int filter) const {
    auto people = findAllIf([filter](const NpcData& row) {
        switch (filter) {
            case employeesToHire: return !clerkOf(&row);
            case employeesHired:
            case employeesByLove: return clerkOf(&row) != nullptr;
            default: return true;
        }
    });
    // Uses the clerk without a null check, so it may sort only the list of employeesByLove, where
    // the filter has kept nobody without one. Level goes before points: level 3 with 10 points
    // stands ahead of level 2 with 90.
    const auto love = [](const NpcData* person) {
        const ClerkData* clerk = clerkOf(person);
        return std::tuple(clerk->m_loveLevel, clerk->m_lovePoints, person->levelCap);
    };
    if (filter == employeesByLove) sortBy(people, love, Order::falling);
    return people;
}
