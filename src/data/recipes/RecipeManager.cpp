/*
 * Loads the recipe table, in which a recipe has one row for each of its levels, and answers
 * questions about it. As rows come in, complete adds derived values that the lists and the sorting
 * later use. Lookups return pointers to the store's own rows, or null, and the reward methods
 * build on them. For a sorted screen, setRecipeSort puts marks on the rows first, and
 * RecipeSorting then orders a list by them.
 */
#include "data/recipes/RecipeManager.h"

#include <tuple>

#include "core/Format.h"
#include "core/Order.h"
#include "data/Player.h"

namespace {

using D = RecipeData;

// The player has come past a group's row once his level is above its highest one.
bool standsForGroup(const D& row, int group) { return row.group == group && row.maxLevel >= player::level(); }

// Takes the list by value and returns it, so that a search can be wrapped in a single call; it
// orders pointers and leaves the table as it is.
std::vector<const D*> byNumber(std::vector<const D*> list) {
    sortBy(list, &D::sortNum);
    return list;
}

}  // namespace

// A material's number and its quantity come from separate columns but land in the same place of
// materials: mtrl1_no and mtrl1_qty both fill place 0.
RecipeManager::RecipeManager()
    : TableStore("recipe.plist", {{"RecipeNum", &D::recipeNum},
                                  {"RecipeName", &D::name},
                                  {"ImageName", &D::imageName},
                                  {"explain", &D::explain},
                                  {"Kind", &D::kind},
                                  {"Job", &D::job},
                                  {"CraftCategory", &D::category},
                                  {"PartsNum", &D::partsNum},
                                  {"lv", &D::lv},
                                  {"Price", &D::price},
                                  {"trade_min_cost", &D::tradeMinCost},
                                  {"trade_max_cost", &D::tradeMaxCost},
                                  {"Exp", &D::exp},
                                  {"selling_qty", &D::sellingQuantity},
                                  {"time_making", &D::makingTime},
                                  {"BattlePower", &D::battlePower},
                                  {"limit_level", &D::limitLevel},
                                  {"LimitFame", &D::limitFame},
                                  {"cost_type", &D::costType},
                                  {"cost_gold", &D::costGold},
                                  {"cost_cash", &D::costCash},
                                  {"req_recipe_no", &D::requiredRecipe},
                                  {"req_recipe_lv", &D::requiredLevel},
                                  {"getfree_cash", &D::freeCash},
                                  {"req_make", &D::requiredMakes},
                                  {"upcost_kind", &D::levelUpKind},
                                  {"upcost_qty", &D::levelUpPrice},
                                  {"uprwd_kind", &D::levelUpRewardKind},
                                  {"uprwd_qty", &D::levelUpReward},
                                  {"RewardFame", &D::rewardFame},
                                  {"make_cash", &D::finishCash},
                                  {"make_add_cash", &D::finishAddCash},
                                  {"sell_cash", &D::sellCash},
                                  {"sell_add_cash", &D::sellAddCash},
                                  {"SortNum", &D::sortNum},
                                  {"SetNum", &D::setNum},
                                  {"Group", &D::group},
                                  {"max_level", &D::maxLevel},
                                  {"hapsung", &D::composes},
                                  {"New", &D::isNew},
                                  {"view", &D::view},
                                  {"mtrl", &D::mtrl},
                                  {"make", &D::make},
                                  {"SupplyArray", &D::supply},
                                  {"Equip_Rate", &D::equipRate},
                                  {"Equip_Grade", &D::equipGrade},
                                  materialNumber("mtrl1_no", &D::materials, 0),
                                  materialQuantity("mtrl1_qty", &D::materials, 0),
                                  materialNumber("mtrl2_no", &D::materials, 1),
                                  materialQuantity("mtrl2_qty", &D::materials, 1),
                                  materialNumber("mtrl3_no", &D::materials, 2),
                                  materialQuantity("mtrl3_qty", &D::materials, 2)}) {}

RecipeManager* RecipeManager::getInstance() {
    static auto* const instance = new RecipeManager;
    return instance;
}

void RecipeManager::complete(RecipeData& recipe, const QZStrDict&) const {
    constexpr int kBaseLevel = 1;
    // Numbers the first-level rows in the order they are completed. Rows of higher levels get no
    // number, and getRecipeList tells them apart by that.
    if (recipe.lv == kBaseLevel) recipe.baseIndex = m_baseRows++;
    // Rounded down: a price of 10 gives 3. Below 3 the result would be 0, so the field keeps its
    // default.
    if (recipe.price >= 3) recipe.priceThird = recipe.price / 3;
    // New and grouped recipes count as unlocked at the player's level, as it is when the row is
    // completed; others at their own limit. RecipeSorting orders by this value.
    recipe.unlockLevel = recipe.isNew == 1 || recipe.group >= 1 ? player::level() : recipe.limitLevel;
}

// --- Rows

const RecipeData* RecipeManager::getItemByID(int recipe, bool isGroup) const {
    // Negative numbers mean "no recipe" and return quietly, without the log entry below.
    if (recipe < 0) return nullptr;
    // In group mode the number names a group, and the answer depends on the player: at level 11 a
    // row with a highest level of 10 no longer fits, but one with 20 does.
    const RecipeData* row = isGroup ? findIf([=](const D& one) { return standsForGroup(one, recipe); })
                                    : find(&D::recipeNum, recipe);
    if (!row) KIVOLOG("%d 번 레시피 데이터가 없습니다.", recipe);
    return row;
}

// In group mode the level is ignored, since the player's own level picks the row. Unlike
// getItemByID, a miss is not logged.
const RecipeData* RecipeManager::getItemByIdAndLv(int recipe, int level, bool isGroup) const {
    if (recipe < 0) return nullptr;
    return findIf([=](const D& row) {
        return isGroup ? standsForGroup(row, recipe) : row.recipeNum == recipe && row.lv == level;
    });
}

// Counts the rows, so it holds as long as the table has one row per level without gaps: five rows
// mean level 5. An unknown recipe gives 0.
int RecipeManager::getRecipeMaxLevelByRcNum(int recipe) const {
    return static_cast<int>(findAll(&D::recipeNum, recipe).size());
}

int RecipeManager::getMtrlKindByRecipeKind(int kind) {
    // The place is the recipe's kind. Kind 6 shares material kind 3; a kind outside the list, such
    // as 7, gives 0.
    constexpr int kMaterials[] = {0, 1, 2, 3, 4, 5, 3};
    const int* material = ::at(kMaterials, kind);
    return material ? *material : 0;
}

// Kinds 1 to 9 become 11 to 19, so kind 4 gives 14. When rows of one recipe differ, the last
// fitting one decides; -1 means that none fits.
int RecipeManager::getMakeFurKindByRecipeID(int recipe) const {
    int kind = -1;
    for (const D* row : findAll(&D::recipeNum, recipe))
        if (row->kind >= 1 && row->kind <= 9) kind = row->kind + 10;
    return kind;
}

// The place found in make is used in supply, so the two must line up: with make 5, 8 and supply 2,
// 3, material 8 gives 3. If a material is listed twice, its first place counts.
int RecipeManager::getCnt_PutMTRL(const RecipeData* recipe, int material) {
    if (!recipe) return 0;
    const auto found = std::find(recipe->make.begin(), recipe->make.end(), material);
    return found == recipe->make.end() ? 0 : recipe->supply[static_cast<size_t>(found - recipe->make.begin())];
}

// Turns a job and a recipe kind into the target number of a questLearnOfKind quest. Job 2 with
// kind 4 reads row 1, column 1 and gives 6. Kind 5 gives -1 for every job.
int RecipeManager::getQuestKindValue(int job, int kind) {
    constexpr int kKeys[4][4] = {{1, 5, -1, 9}, {2, 6, -1, -1}, {3, 7, -1, -1}, {4, 8, -1, 10}};
    constexpr int kFirstKind = 3;
    // Both ranges are checked before the table is read; a new row or column in it needs these
    // bounds changed, too.
    const bool isCounted = job >= 1 && job <= 4 && kind >= kFirstKind && kind < kFirstKind + 4;
    return isCounted ? kKeys[job - 1][kind - kFirstKind] : -1;
}

// --- Lists

std::vector<const RecipeData*> RecipeManager::getSortList() const {
    // Takes every row, so a recipe appears once for each of its levels.
    return byNumber(findAllIf([](const D&) { return true; }));
}

std::vector<const RecipeData*> RecipeManager::getListByKind(int kind) const {
    return byNumber(findAll(&D::kind, kind));
}

std::vector<const RecipeData*> RecipeManager::getListByGrade(int grade) const {
    return byNumber(findAll(&D::lv, grade));
}

std::vector<const RecipeData*> RecipeManager::getListByLevel(int level) const {
    // Just the recipes that open at exactly this level, not those below it. Grouped rows are left
    // out, as their turn depends on the group.
    return byNumber(findAllIf([=](const D& row) { return row.limitLevel == level && row.group <= 0; }));
}

std::vector<const RecipeData*> RecipeManager::getListByMtrlItem(int material) const {
    auto list = findAllIf([=](const D& row) { return row.composes == material && row.lv == 1; });  // each recipe once
    // Has to come before byNumber, while the list is still in table order: of five rows, the first
    // three go.
    if (list.size() > 2) list.erase(list.begin(), list.end() - 2);  // the table's latest
    return byNumber(std::move(list));
}

// Each job appears once, in the order in which the table first names it.
std::vector<int> RecipeManager::getCategoryInKind(int kind) const {
    std::vector<int> jobs;
    for (const D* row : findAll(&D::kind, kind))
        if (std::find(jobs.begin(), jobs.end(), row->job) == jobs.end()) jobs.push_back(row->job);
    return jobs;
}

std::vector<const RecipeData*> RecipeManager::getRecipeList() const {
    // Keeps the rows that complete has numbered, which are those of level 1, and leaves them
    // unsorted.
    return findAllIf([](const D& row) { return row.baseIndex != -1; });
}

// Marks of 1 come before 0, and 0 before -1, because the mark is negated for an ascending sort.
// Equal marks go by unlock level, then by limit level. An unknown sort gives all rows the mark 0,
// so the levels alone decide.
void RecipeManager::RecipeSorting(int sort, std::vector<const RecipeData*>& list) {
    sortBy(list, [sort](const D* row) {
        const int mark = sort == kSortOwned      ? row->sortOwnMark
                         : sort == kSortNotOwned ? row->sortNotOwnMark
                         : sort == kSortMakeable ? row->sortLevelUpMark
                                                 : 0;
        return std::tuple(-mark, row->unlockLevel, row->limitLevel);  // those with the mark come first
    });
}

// The marks can be written though the recipe is const. They sit on the shared row, so everyone who
// holds a pointer to it sees them. Owned and not owned exclude each other, so setting one turns
// the other to -1; the makeable mark stands apart and is not taken back here.
void RecipeManager::setRecipeSort(int sort, const RecipeData& recipe) {
    if (sort == kSortOwned) recipe.sortOwnMark = 1, recipe.sortNotOwnMark = -1;  // he may just have learned it
    if (sort == kSortNotOwned) recipe.sortNotOwnMark = 1, recipe.sortOwnMark = -1;
    if (sort == kSortMakeable) recipe.sortLevelUpMark = 1;
}

// --- What it brings

int RecipeManager::getAlbaGoldReward(int recipe, int count) const {
    // Searched by number alone, so the level the player has reached plays no part. An unknown
    // recipe earns 0.
    const RecipeData* row = getItemByID(recipe);
    return row ? row->price * count : 0;
}

int RecipeManager::getAlbaExpReward(int recipe, int count) const {
    const RecipeData* row = getItemByID(recipe);
    return row ? row->exp * count : 0;
}

// The chances belong to one level of the recipe, so both number and level must match a row;
// otherwise the result is -1.
int RecipeManager::getRewardEquipmentId(int recipe, int level) const {
    const RecipeData* row = getItemByIdAndLv(recipe, level);
    return row ? rollEquipment(row->equipRate, row->equipGrade) : -1;
}

std::string RecipeManager::getRecipePartsName(int recipe) const {
    const RecipeData* row = getItemByID(recipe);
    if (!row) return {};
    // The image name serves as a format for the recipe's number: "cake%d.png" with recipe 12
    // becomes "cake12.png".
    const std::string file = MakeStr(row->imageName.c_str(), recipe);
    // Skips leading dots, or the search for the extension would stop at once and leave an empty
    // name. A name of nothing but dots gives an empty result.
    const size_t start = file.find_first_not_of('.');
    if (start == std::string::npos) return {};
    // Cuts the extension and appends the part, padded to three digits: "cake12.png" with part 7
    // gives "cake12_s_recipe_007". Without a further dot the length becomes huge, and substr then
    // takes the rest of the name.
    return MakeStr(row->partsNum < 1000 ? "%s_s_recipe_%03d" : "%s_s_recipe_%04d",
                   file.substr(start, file.find('.', start) - start), row->partsNum);
}
