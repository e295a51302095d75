#include "data/recipes/RecipeManager.h"

#include <tuple>

#include "core/Format.h"
#include "core/Order.h"
#include "data/Player.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"

namespace {

using D = RecipeData;
using State = eRECIPE_DP_STATE;

// The player has come past a group's row once his level is above its highest one.
bool standsForGroup(const D& row, int group) { return row.group == group && row.maxLevel >= player::level(); }

std::vector<const D*> byNumber(std::vector<const D*> list) {
    sortBy(list, &D::sortNum);
    return list;
}

}  // namespace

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
    if (recipe.lv == kBaseLevel) recipe.baseIndex = m_baseRows++;
    if (recipe.price >= 3) recipe.priceThird = recipe.price / 3;
    recipe.unlockLevel = recipe.isNew == 1 || recipe.group >= 1 ? player::level() : recipe.limitLevel;
}

// --- Rows

const RecipeData* RecipeManager::getItemByID(int recipe, bool isGroup) const {
    if (recipe < 0) return nullptr;
    const RecipeData* row = isGroup ? findIf([=](const D& one) { return standsForGroup(one, recipe); })
                                    : find(&D::recipeNum, recipe);
    if (!row) KIVOLOG("%d 번 레시피 데이터가 없습니다.", recipe);
    return row;
}

const RecipeData* RecipeManager::getItemByIdAndLv(int recipe, int level, bool isGroup) const {
    if (recipe < 0) return nullptr;
    return findIf([=](const D& row) {
        return isGroup ? standsForGroup(row, recipe) : row.recipeNum == recipe && row.lv == level;
    });
}

int RecipeManager::getRecipeMaxLevelByRcNum(int recipe) const {
    return static_cast<int>(findAll(&D::recipeNum, recipe).size());
}

int RecipeManager::getMtrlKindByRecipeKind(int kind) {
    constexpr int kMaterials[] = {0, 1, 2, 3, 4, 5, 3};
    const int* material = ::at(kMaterials, kind);
    return material ? *material : 0;
}

int RecipeManager::getMakeFurKindByRecipeID(int recipe) const {
    int kind = -1;
    for (const D* row : findAll(&D::recipeNum, recipe))
        if (row->kind >= 1 && row->kind <= 9) kind = row->kind + 10;
    return kind;
}

int RecipeManager::getCnt_PutMTRL(const RecipeData* recipe, int material) {
    if (!recipe) return 0;
    const auto found = std::find(recipe->make.begin(), recipe->make.end(), material);
    return found == recipe->make.end() ? 0 : recipe->supply[static_cast<size_t>(found - recipe->make.begin())];
}

int RecipeManager::getQuestKindValue(int job, int kind) {
    constexpr int kKeys[4][4] = {{1, 5, -1, 9}, {2, 6, -1, -1}, {3, 7, -1, -1}, {4, 8, -1, 10}};
    constexpr int kFirstKind = 3;
    const bool isCounted = job >= 1 && job <= 4 && kind >= kFirstKind && kind < kFirstKind + 4;
    return isCounted ? kKeys[job - 1][kind - kFirstKind] : -1;
}

// --- What the player can do with it

bool RecipeManager::isOwn(const RecipeData& recipe) {
    return RecipeInven::getInstance()->getRecipe(recipe.recipeNum, recipe.lv);
}

bool RecipeManager::isLearnable(const RecipeData& recipe) {
    if (recipe.lv != 1 || player::level() < recipe.limitLevel || recipe.view == -1 || isOwn(recipe)) return false;
    if (recipe.group <= 0) return true;
    return player::level() <= recipe.maxLevel && !RecipeInven::getInstance()->hasGroupRecipe(recipe.group);
}

bool RecipeManager::isLevelupable(const RecipeData& recipe) const {
    const InvenRecipeInfo* owned = RecipeInven::getInstance()->getRecipe(recipe.recipeNum);
    return owned && owned->level < getRecipeMaxLevelByRcNum(recipe.recipeNum);
}

RecipeManager::CollectionState RecipeManager::getRecipeState(const RecipeData* recipe) {
    if (!recipe || recipe->lv < 1 || recipe->lv > 4) return kHidden;
    const auto* inventory = RecipeInven::getInstance();
    if (recipe->group >= 1 ? inventory->hasGroupRecipe(recipe->group) : inventory->IsRecipe(recipe->recipeNum))
        return kOwned;
    if (recipe->lv == 2 || recipe->lv == 3) return kLocked;
    return recipe->view >= 0 ? kToAcquire : kHidden;
}

eRECIPE_DP_STATE RecipeManager::getDPState(const RecipeData& recipe, bool forMaking) const {
    const auto* inventory = RecipeInven::getInstance();
    if (recipe.limitLevel < 0 || recipe.limitLevel > player::level()) return State::levelTooLow;
    if (getItemByIdAndLv(recipe.requiredRecipe, recipe.requiredLevel)) {
        const InvenRecipeInfo* other = inventory->getRecipe(recipe.requiredRecipe);
        if (!other || other->recipeData->lv < recipe.requiredLevel) return State::needsOther;
    }
    if (recipe.limitFame > player::fame()) return State::fameTooLow;
    const InvenRecipeInfo* owned = inventory->getRecipe(recipe.recipeNum, recipe.lv);
    if (!owned) return State::learnable;
    if (forMaking)
        return InventoryItemDataManager::getInstance()->lacks(recipe.materials) ? State::lacksMaterial : State::makeable;
    const bool isReady = owned->makeCount >= recipe.requiredMakes && recipe.lv < getRecipeMaxLevelByRcNum(recipe.recipeNum);
    return isReady ? State::upgradeable : State::notYet;
}

bool RecipeManager::StateCheck(eRECIPE_STATE state, const RecipeData& recipe) const {
    switch (state) {
        case kRecipeAny: return isOwn(recipe) || isLearnable(recipe);
        case kRecipeOwned: return isOwn(recipe);
        case kRecipeLearnable: return isLearnable(recipe);
        case kRecipeUpgradeable: return (recipe.lv == 1 || recipe.lv == 2) && isLevelupable(recipe);
    }
    return true;
}

// --- Lists

std::vector<const RecipeData*> RecipeManager::getSortList() const {
    return byNumber(findAllIf([](const D&) { return true; }));
}

std::vector<const RecipeData*> RecipeManager::getListByKind(int kind) const { return byNumber(findAll(&D::kind, kind)); }

std::vector<const RecipeData*> RecipeManager::getListByGrade(int grade) const { return byNumber(findAll(&D::lv, grade)); }

std::vector<const RecipeData*> RecipeManager::getListByLevel(int level) const {
    return byNumber(findAllIf([=](const D& row) { return row.limitLevel == level && row.group <= 0; }));
}

std::vector<const RecipeData*> RecipeManager::getListByMtrlItem(int material) const {
    auto list = findAllIf([=](const D& row) { return row.composes == material && row.lv == 1; });  // each recipe once
    if (list.size() > 2) list.erase(list.begin(), list.end() - 2);  // the table's latest
    return byNumber(std::move(list));
}

std::vector<int> RecipeManager::getCategoryInKind(int kind) const {
    std::vector<int> jobs;
    for (const D* row : findAll(&D::kind, kind))
        if (std::find(jobs.begin(), jobs.end(), row->job) == jobs.end()) jobs.push_back(row->job);
    return jobs;
}

std::vector<const RecipeData*> RecipeManager::getRecipeList() const {
    return findAllIf([](const D& row) { return row.baseIndex != -1; });
}

const RecipeData* RecipeManager::getOwnListByRandomOne() const {
    std::vector<const D*> owned;
    for (const InvenRecipeInfo& one : RecipeInven::getInstance()->getList())
        if (one.recipeData && one.recipeData->lv >= 1 && one.recipeData->lv <= 3) owned.push_back(one.recipeData);
    return pick(owned);
}

std::vector<const RecipeData*> RecipeManager::getListByKindJobForStore(int kind, int job, int grade, int state,
                                                                       int sort) const {
    const auto isShown = [&](const D& row) {
        if (state == kRecipeOwned && !isOwn(row)) return false;
        if (state == kRecipeLearnable && !isLearnable(row)) return false;
        if (state == kRecipeUpgradeable && !isLevelupable(row)) return false;
        if ((kind > 0 && row.kind != kind) || (job != 0 && row.job != job) || (grade != 0 && row.lv != grade)) return false;
        return row.recipeNum >= 0 && row.lv == std::max(1, RecipeInven::getInstance()->getMyMaximumLevelById(row.recipeNum));
    };
    auto list = findAllIf(isShown);
    if (sort == kSortMakeable)
        std::stable_partition(list.begin(), list.end(), [](const D* row) {
            return !InventoryItemDataManager::getInstance()->lacks(row->materials);
        });
    else
        RecipeSorting(sort, list);
    return list;
}

void RecipeManager::RecipeSorting(int sort, std::vector<const RecipeData*>& list) {
    sortBy(list, [sort](const D* row) {
        const int mark = sort == kSortOwned      ? row->sortOwnMark
                         : sort == kSortNotOwned ? row->sortNotOwnMark
                         : sort == kSortMakeable ? row->sortLevelUpMark
                                                 : 0;
        return std::tuple(-mark, row->unlockLevel, row->limitLevel);  // those with the mark come first
    });
}

void RecipeManager::setRecipeSort(int sort, const RecipeData& recipe) {
    if (sort == kSortOwned) recipe.sortOwnMark = 1;
    if (sort == kSortNotOwned) recipe.sortNotOwnMark = 1;
    if (sort == kSortMakeable) recipe.sortLevelUpMark = 1;
}

// --- What it brings

int RecipeManager::getAlbaGoldReward(int recipe, int count) const {
    const RecipeData* row = getItemByID(recipe);
    return row ? row->price * count : 0;
}

int RecipeManager::getAlbaExpReward(int recipe, int count) const {
    const RecipeData* row = getItemByID(recipe);
    return row ? row->exp * count : 0;
}

int RecipeManager::getRewardEquipmentId(int recipe, int level) const {
    const RecipeData* row = getItemByIdAndLv(recipe, level);
    return row ? rollEquipment(row->equipRate, row->equipGrade) : -1;
}

std::string RecipeManager::getRecipePartsName(int recipe) const {
    const RecipeData* row = getItemByID(recipe);
    if (!row) return {};
    const std::string file = MakeStr(row->imageName.c_str(), recipe);
    const size_t start = file.find_first_not_of('.');
    if (start == std::string::npos) return {};
    return MakeStr(row->partsNum < 1000 ? "%s_s_recipe_%03d" : "%s_s_recipe_%04d",
                   file.substr(start, file.find('.', start) - start), row->partsNum);
}

int rollEquipment(const std::vector<int>& rates, const std::vector<int>& equipment) {
    enum ClerkSkill { kNone = 0, kMoreWeapons = 6, kMoreArmour = 7 };
    constexpr int kSkillOfKind[] = {kNone,       kMoreWeapons, kMoreArmour, kMoreWeapons,
                                    kMoreArmour, kMoreArmour,  kMoreArmour, kMoreArmour};
    const ClerkInven& clerks = *ClerkInven::getInstance();
    for (size_t i = 0; i < std::min(rates.size(), equipment.size()); ++i) {
        if (rates[i] < 0) continue;
        const auto* found = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(equipment[i]);
        const int* skill = found ? at(kSkillOfKind, found->kind) : nullptr;
        const int chance = rates[i] + (skill && *skill ? clerks.getClerkTotalBuffRate(*skill, -1) : 0);
        const int roll = randomPercent();
        KIVOLOG("테이블 확율 : %d", chance);
        KIVOLOG("난수값 확율 : %d", roll);
        if (roll >= chance) continue;
        KIVOLOG("드롭 장비 아이디 : %d", equipment[i]);
        return equipment[i];
    }
    return -1;
}
