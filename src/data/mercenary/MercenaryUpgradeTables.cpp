/*
 * Answers two questions about upgrades, each from its own table and by a pair of keys. One table
 * gives the gold and materials for a grade and job, the other the points and limits for a grade
 * and the grade of the material. The two managers share no state, and each is built at the first
 * call of its Instance().
 */
#include "data/mercenary/MercenaryUpgradeTables.h"

using U = sUPGRADE_INFO;
using P = sUPGRADE_POINT_INFO;

namespace {

// A plain pointer to a member can't reach into an element of materials, so the column gets a
// reader that does. It captures place and member by value, because it is used after this call has
// ended. place must lie within materials.
Column<U> need(const char* name, size_t place, int U::Need::*member) {
    return {name, [=](U& row, const char* text) { cells::read(text, row.materials[place].*member); }};
}

}  // namespace

// Only the place ties a material to its quantity: "upgrade_mtrl2" and "upgrade_mtrl2_num" both
// have to say 1. U::need is a field of the row, while need(...) is the helper above.
CMercenaryUpgradeDataManager::CMercenaryUpgradeDataManager()
    : TableStore("NPC_upgrade.plist", {{"index", &U::number},
                                       {"grade", &U::grade},
                                       {"job", &U::job},
                                       {"upgrade_gold", &U::gold},
                                       {"need", &U::need},
                                       need("upgrade_mtrl1", 0, &U::Need::id),
                                       need("upgrade_mtrl2", 1, &U::Need::id),
                                       need("upgrade_mtrl3", 2, &U::Need::id),
                                       need("upgrade_mtrl1_num", 0, &U::Need::quantity),
                                       need("upgrade_mtrl2_num", 1, &U::Need::quantity),
                                       need("upgrade_mtrl3_num", 2, &U::Need::quantity)}) {}

CMercenaryUpgradeDataManager* CMercenaryUpgradeDataManager::Instance() {
    static auto* const instance = new CMercenaryUpgradeDataManager;
    return instance;
}

const U* CMercenaryUpgradeDataManager::getDataFromPlistByGradeAndJob(int grade, int job) const {
    // Both keys have to match; there is no default row for a grade, so callers must be ready for
    // null.
    return findIf([=](const U& row) { return row.grade == grade && row.job == job; });
}

CMercenaryUpgradePointDataManager::CMercenaryUpgradePointDataManager()
    : TableStore("NPC_upgrade_point.plist", {{"index", &P::number},
                                             {"grade", &P::grade},
                                             {"need_point", &P::needPoint},
                                             {"mtrl_npc_grade", &P::materialGrade},
                                             {"up_point", &P::point},
                                             {"up_point2", &P::point2},
                                             {"gold", &P::gold},
                                             {"Limit_Level", &P::limitLevel},
                                             {"Limit_Battle_Point", &P::limitBattlePoint},
                                             {"Limit_mtrl_Search", &P::limitSearch},
                                             {"Reward_MaxLevel_Type", &P::rewardType},
                                             {"Reward_MaxLevel_Value", &P::rewardValue}}) {}

CMercenaryUpgradePointDataManager* CMercenaryUpgradePointDataManager::Instance() {
    static auto* const instance = new CMercenaryUpgradePointDataManager;
    return instance;
}

const P* CMercenaryUpgradePointDataManager::getData(int grade, int materialGrade) const {
    // The order of the arguments matters: both are grades, and swapping them compiles but asks for
    // another row.
    return findIf([=](const P& row) { return row.grade == grade && row.materialGrade == materialGrade; });
}

int CMercenaryUpgradePointDataManager::getExptedExpPoint(int grade, int materialGrade, bool isExpFood) const {
    const P* row = getData(grade, materialGrade);
    // A pair without a row is worth 0 points. For a row with point 10 and point2 25, isExpFood
    // gives 25, otherwise 10.
    return !row ? 0 : isExpFood ? row->point2 : row->point;
}
