/*
 * Loads the special recipes, one row for each level, and numbers the rows of level 1 as they are
 * completed. That number later picks out one row per recipe for the plain list and serves lookups
 * by place. The marks by which the recipe book orders its lists are kept on the shared rows
 * themselves, not in the table's columns. Equipment found among the goods is drawn from the two
 * lists of the row for the exact level.
 */
#include "data/recipes/SpecialRecipeDataManager.h"

#include "core/Format.h"

namespace {

using D = SpecialRecipeData;

}  // namespace

// Each material takes two columns, and the slots count from 0 while the column names count from 1:
// mtrl3_no and mtrl3_qty fill materials[2]. Equip_Rate and Equip_Grade belong together, as both go
// into the same roll.
SpecialRecipeDataManager::SpecialRecipeDataManager()
    : TableStore("SpecialRecipe.plist", {{"No", &D::number},
                                         {"lv", &D::lv},
                                         {"name", &D::name},
                                         {"Image", &D::imageName},
                                         {"req_level", &D::limitLevel},
                                         {"req_fame", &D::limitFame},
                                         {"cost_kind", &D::costType},
                                         {"cost_qty", &D::cost},
                                         {"upcost_make", &D::requiredMakes},
                                         {"upcost_kind", &D::levelUpKind},
                                         {"upcost_qty", &D::levelUpPrice},
                                         {"uprwd_kind", &D::levelUpRewardKind},
                                         {"uprwd_qty", &D::levelUpReward},
                                         {"cost_time", &D::time},
                                         {"cost_time_cash", &D::timeForCash},
                                         {"cost_time_cash_percent", &D::timeSavedForCash},
                                         {"cost_cash", &D::finishCash},
                                         {"cost_add_cash", &D::finishAddCash},
                                         {"rwd_gold", &D::gold},
                                         {"rwd_exp", &D::exp},
                                         {"rwd_Fame", &D::fame},
                                         {"rwd_type", &D::rewardType},
                                         {"rwd_no", &D::rewardNumber},
                                         {"rwd_qty", &D::count},
                                         {"rwd_qty_cash", &D::moreForCash},
                                         {"inven_sell", &D::sellPrice},
                                         {"trade_min_cost", &D::tradeMinCost},
                                         {"trade_max_cost", &D::tradeMaxCost},
                                         {"Description", &D::explain},
                                         {"Need_Furniture", &D::needFurniture},
                                         {"Equip_Rate", &D::equipRate},
                                         {"Equip_Grade", &D::equipGrade},
                                         materialNumber("mtrl1_no", &D::materials, 0),
                                         materialQuantity("mtrl1_qty", &D::materials, 0),
                                         materialNumber("mtrl2_no", &D::materials, 1),
                                         materialQuantity("mtrl2_qty", &D::materials, 1),
                                         materialNumber("mtrl3_no", &D::materials, 2),
                                         materialQuantity("mtrl3_qty", &D::materials, 2)}) {}

SpecialRecipeDataManager* SpecialRecipeDataManager::getInstance() {
    static auto* const instance = new SpecialRecipeDataManager;
    return instance;
}

void SpecialRecipeDataManager::complete(SpecialRecipeData& recipe, const QZStrDict&) const {
    // Rows of levels 1, 2, 3, 1 get the places 0, -1, -1, 1. The counter is mutable because this
    // method is const, and the places follow the order in which rows are completed.
    if (recipe.lv == 1) recipe.baseIndex = m_baseRows++;
}

// The levels of a recipe share its number, so this does not choose between them; code that depends
// on a level needs getItemByIdAndLv. Unlike there, a miss is logged here, and for 0 too.
const SpecialRecipeData* SpecialRecipeDataManager::getItemById(int recipe) const {
    const SpecialRecipeData* row = find(&D::number, recipe);
    if (!row) KIVOLOG("%d 번 스페셜 레시피 데이터가 없습니다.", recipe);
    return row;
}

std::vector<const SpecialRecipeData*> SpecialRecipeDataManager::getSpecialRecipeList() const {
    // Other levels keep the default of -1, so each row of level 1 appears and no higher one does.
    return findAllIf([](const D& row) { return row.baseIndex != -1; });
}

// Works on a const recipe because the marks are mutable, and everyone who holds this row sees the
// change. A sort of 0 changes nothing.
void SpecialRecipeDataManager::setRecipeSort(int sort, const SpecialRecipeData& recipe) {
    // The comma keeps both assignments under the one condition. Setting one mark and clearing its
    // opposite together means a recipe cannot stand as owned and not owned at once.
    if (sort == kSortOwned) recipe.sortOwnMark = 1, recipe.sortNotOwnMark = -1;  // he may just have learned it
    if (sort == kSortNotOwned) recipe.sortNotOwnMark = 1, recipe.sortOwnMark = -1;
    // Leaves the two ownership marks as they were, so it can be set beside either of them.
    if (sort == kSortMakeable) recipe.sortLevelUpMark = 1;
}

int SpecialRecipeDataManager::getRewardEquipmentId(int recipe, int level) const {
    const SpecialRecipeData* row = getItemByIdAndLv(recipe, level);
    // The first piece that falls wins, so with rates of 30 and 50 the second counts only in the 70
    // of 100 cases where the first did not fall. A level without a row gives -1, just like a roll
    // without luck. Each call rolls anew, so the result must be kept, not asked for again.
    return row ? rollEquipment(row->equipRate, row->equipGrade) : -1;
}
