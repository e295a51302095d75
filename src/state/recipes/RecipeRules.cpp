// What the player can do with a recipe, and what his recipes bring him. The tables declare it.
#include <tuple>

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/Order.h"
#include "data/Player.h"
#include "data/items/LicenseMtrlDropManage.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "data/staff/NpcWorkSkillDataManager.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/recipes/RecipeInven.h"
#include "state/staff/ClerkInven.h"

namespace {

using State = eRECIPE_DP_STATE;

bool isMadeOn(const SpecialRecipeData& recipe, int bench) {
    return std::find(recipe.needFurniture.begin(), recipe.needFurniture.end(), bench) != recipe.needFurniture.end();
}

template <class Recipe>
bool lacksMaterials(const Recipe& recipe) {
    return InventoryItemDataManager::getInstance()->lacks(recipe.materials);
}

}  // namespace

// --- Recipes

bool RecipeManager::isOwn(const RecipeData& recipe) {
    // Asks for this exact level: a recipe owned at level 2 is not owned as its level 1 row.
    return RecipeInven::getInstance()->getRecipe(recipe.recipeNum, recipe.lv);
}

// Only a level 1 row can be learned; higher levels are reached by upgrading.
bool RecipeManager::isLearnable(const RecipeData& recipe) {
    if (recipe.lv != 1 || player::level() < recipe.limitLevel || recipe.view == -1 || isOwn(recipe)) return false;
    if (recipe.group <= 0) return true;
    // Recipes of a group shut each other out, and they also have an upper limit: with maxLevel 20
    // a player at 20 may still learn one, at 21 no more.
    return player::level() <= recipe.maxLevel && !RecipeInven::getInstance()->hasGroupRecipe(recipe.group);
}

// Looks at the level the player holds, not at the level of the row passed in, so every row of one
// recipe gets the same answer.
bool RecipeManager::isLevelupable(const RecipeData& recipe) const {
    const InvenRecipeInfo* owned = RecipeInven::getInstance()->getRecipe(recipe.recipeNum);
    return owned && owned->level < getRecipeMaxLevelByRcNum(recipe.recipeNum);
}

RecipeManager::CollectionState RecipeManager::getRecipeState(const RecipeData* recipe) {
    if (!recipe || recipe->lv < 1 || recipe->lv > 4) return kHidden;
    const auto* inventory = RecipeInven::getInstance();
    // The level of the row plays no part here. Within a group, owning one recipe marks them all as
    // owned.
    if (recipe->group >= 1 ? inventory->hasGroupRecipe(recipe->group) : inventory->IsRecipe(recipe->recipeNum))
        return kOwned;
    // What is left is not owned. Levels 2 and 3 show as locked whatever their view is; levels 1
    // and 4 depend on it.
    if (recipe->lv == 2 || recipe->lv == 3) return kLocked;
    return recipe->view >= 0 ? kToAcquire : kHidden;
}

// The order of the tests decides which obstacle is reported: a player short of both level and fame
// is told of the level first.
eRECIPE_DP_STATE RecipeManager::getDPState(const RecipeData& recipe, bool forMaking) const {
    const auto* inventory = RecipeInven::getInstance();
    if (recipe.limitLevel < 0 || recipe.limitLevel > player::level()) return State::levelTooLow;
    // A required recipe and level without a row in the table ask for nothing.
    if (getItemByIdAndLv(recipe.requiredRecipe, recipe.requiredLevel)) {
        const InvenRecipeInfo* other = inventory->getRecipe(recipe.requiredRecipe);
        // getRecipe returns only entries that have a row, so recipeData needs no test of its own.
        if (!other || other->recipeData->lv < recipe.requiredLevel) return State::needsOther;
    }
    if (recipe.limitFame > player::fame()) return State::fameTooLow;
    // Looked up at the row's own level, so a recipe held at another level still comes out as
    // learnable here.
    const InvenRecipeInfo* owned = inventory->getRecipe(recipe.recipeNum, recipe.lv);
    if (!owned) return State::learnable;
    if (forMaking) return lacksMaterials(recipe) ? State::lacksMaterial : State::makeable;
    // With 10 batches required, level 2 of 3 is ready at the tenth batch; at the ninth, or at
    // level 3, it is notYet.
    const bool isReady =
        owned->makeCount >= recipe.requiredMakes && recipe.lv < getRecipeMaxLevelByRcNum(recipe.recipeNum);
    return isReady ? State::upgradeable : State::notYet;
}

bool RecipeManager::StateCheck(eRECIPE_STATE state, const RecipeData& recipe) const {
    switch (state) {
        case kRecipeAny: return isOwn(recipe) || isLearnable(recipe);
        case kRecipeOwned: return isOwn(recipe);
        case kRecipeLearnable: return isLearnable(recipe);
        case kRecipeUpgradeable: return (recipe.lv == 1 || recipe.lv == 2) && isLevelupable(recipe);
    }
    // A state outside the cases above filters nothing.
    return true;
}

const RecipeData* RecipeManager::getOwnListByRandomOne() const {
    std::vector<const RecipeData*> owned;
    // Entries without a row, or with a level outside 1 to 3, do not take part in the draw.
    for (const InvenRecipeInfo& one : RecipeInven::getInstance()->getList())
        if (one.recipeData && one.recipeData->lv >= 1 && one.recipeData->lv <= 3) owned.push_back(one.recipeData);
    return pick(owned);
}

std::vector<const RecipeData*> RecipeManager::getListByKindJobForStore(int kind, int job, int grade, int state,
                                                                       int sort) const {
    // A kind of 0 or less, a job of 0 and a grade of 0 each leave that filter off.
    const auto isShown = [&](const RecipeData& row) {
        if (state == kRecipeOwned && !isOwn(row)) return false;
        if (state == kRecipeLearnable && !isLearnable(row)) return false;
        if (state == kRecipeUpgradeable && !isLevelupable(row)) return false;
        if ((kind > 0 && row.kind != kind) || (job != 0 && row.job != job) || (grade != 0 && row.lv != grade))
            return false;
        // Shows one level of each recipe: the one the player holds, or level 1 when he has none,
        // since the lookup then gives 0. A recipe held at 2 appears only as its level 2 row, so a
        // grade filter of 1 hides it.
        return row.recipeNum >= 0 &&
               row.lv == std::max(1, RecipeInven::getInstance()->getMyMaximumLevelById(row.recipeNum));
    };
    auto list = findAllIf(isShown);
    // Moves the rows with enough materials to the front; a stable partition leaves the order
    // within both halves as it was.
    if (sort == kSortMakeable)
        std::stable_partition(list.begin(), list.end(), [](const RecipeData* row) { return !lacksMaterials(*row); });
    else
        RecipeSorting(sort, list);
    return list;
}

// --- Special recipes

eRECIPE_DP_STATE SpecialRecipeDataManager::getDPState(const SpecialRecipeData& recipe, bool forLevelUp,
                                                      int bench) const {
    if (recipe.limitLevel < 0 || recipe.limitLevel > player::level()) return State::levelTooLow;
    if (recipe.limitFame > player::fame()) return State::fameTooLow;
    // For a level-up it is enough that one of the listed pieces of furniture stands somewhere. For
    // making, the bench in question must itself be on the list. An empty list fails both ways.
    const auto stands = [](int type) { return player::standing(type) > 0; };
    if (forLevelUp ? std::none_of(recipe.needFurniture.begin(), recipe.needFurniture.end(), stands)
                   : !isMadeOn(recipe, bench))
        return State::needsFurniture;
    const InvenSpecialRecipeInfo* owned = RecipeInven::getInstance()->getSpecialRecipe(recipe.number);
    if (!owned) return State::learnable;
    if (!forLevelUp) return lacksMaterials(recipe) ? State::lacksMaterial : State::makeable;
    // A negative requirement has to be ruled out by itself, as any count would meet it.
    const bool isReady = recipe.requiredMakes >= 0 && owned->makeCount >= recipe.requiredMakes &&
                         getItemByIdAndLv(recipe.number, recipe.lv + 1);  // the highest level asks for none
    return isReady ? State::upgradeable : State::notYet;
}

std::vector<const SpecialRecipeData*> SpecialRecipeDataManager::getSpecialRecipeList(int sort, int bench) const {
    auto list = findAllIf([](const SpecialRecipeData& row) {
        // As in the shop's list, one row for each recipe: the player's level, or level 1 when it
        // is not owned.
        return row.lv == std::max(1, RecipeInven::getInstance()->getMyMaximumLevelById(row.number, true));
    });
    if (sort == kSortMakeable)
        std::stable_partition(list.begin(), list.end(), [bench](const SpecialRecipeData* row) {
            // To come first, a row needs the mark, this bench and the materials, all three.
            return row->sortOwnMark == 1 && isMadeOn(*row, bench) && !lacksMaterials(*row);
        });
    else
        sortBy(list, [sort](const SpecialRecipeData* row) {
            // For any other sort the mark is 0 for all rows, and the level needed alone decides.
            const int mark = sort == kSortOwned ? row->sortOwnMark : sort == kSortNotOwned ? row->sortNotOwnMark : 0;
            // The mark is negated because smaller tuples sort first: mark 1 at level 9 gives (-1,
            // 9), which goes ahead of mark 0 at level 3, (0, 3).
            return std::tuple(-mark, row->limitLevel);  // those with the mark come first
        });
    return list;
}

// --- What is found

int rollEquipment(const std::vector<int>& rates, const std::vector<int>& equipment) {
    using enum NpcWorkSkillData::Ability;
    constexpr int kNone = 0;
    // Indexed by the kind of equipment, so the order of the entries matters. Kind 0 has no skill
    // that helps, and a kind past the end gets no bonus either.
    constexpr int kSkillOfKind[] = {kNone,       kMoreWeapons, kMoreArmour, kMoreWeapons,
                                    kMoreArmour, kMoreArmour,  kMoreArmour, kMoreArmour};
    const ClerkInven& clerks = *ClerkInven::getInstance();
    // Rates and equipment belong together by place; if the lists differ in length, the surplus is
    // ignored. Pieces are tried in order and the first success ends the search, so a later piece
    // has a chance only when those before it failed.
    for (size_t i = 0; i < std::min(rates.size(), equipment.size()); ++i) {
        // Skipped before the clerks' bonus is added, or a rate of -1 with a bonus of 5 would
        // become a chance of 4.
        if (rates[i] < 0) continue;
        const auto* found = MercenaryEquipmentDataManager::getInstance()->getEquipmentData(equipment[i]);
        // Equipment missing from the table is still rolled for, at its bare rate.
        const int* skill = found ? at(kSkillOfKind, found->kind) : nullptr;
        const int chance = rates[i] + (skill && *skill ? clerks.getClerkTotalBuffRate(*skill, -1) : 0);
        const int roll = randomPercent();
        KIVOLOG("테이블 확율 : %d", chance);
        KIVOLOG("난수값 확율 : %d", roll);
        // A roll of 29 wins at a chance of 30, and a roll of 30 does not.
        if (roll >= chance) continue;
        KIVOLOG("드롭 장비 아이디 : %d", equipment[i]);
        return equipment[i];
    }
    return -1;
}

// One roll chooses where the material comes from, then one is picked from that source. With random
// 20 and have 50, a roll below 20 draws on all materials, 20 to 69 on all the player's recipes,
// and 70 or more on those of his latest levels.
int LicenseMtrlDropManage::getItemIdNumber(const LicenseMtrlDropData& drop) {
    constexpr int kWithoutRecipes = 1, kLatestLevels = 7, kFound = 16;  // a material, levels, a sound
    std::vector<int> materials;
    if (const int kind = randomPercent(); kind < drop.random) {
        for (const RecipeMtrlData& row : RecipeMtrlManager::getInstance()->all()) materials.push_back(row.mtrlNum);
    } else {
        const auto recipes = RecipeInven::getInstance()->getListByKind(-1);
        // 0 stands for no lower bound.
        int lowest = 0;
        // The bound ends up 6 below the highest level among the recipes: levels 12 and 30 give 24,
        // so 24 to 30 count. If the highest is 6 or less the bound stays 0 and all recipes count.
        if (kind >= drop.random + drop.have)
            for (const RecipeData* recipe : recipes) lowest = std::max(lowest, recipe->limitLevel - kLatestLevels + 1);
        // A material goes in once for each recipe place that names it, so repeats are kept.
        for (const RecipeData* recipe : recipes)
            if (lowest == 0 || recipe->limitLevel >= lowest)
                materials.insert(materials.end(), recipe->mtrl.begin(), recipe->mtrl.end());
    }
    const int* found = pick(materials);
    // Nothing to pick from, as when the player has no recipes yet, gives a fixed material instead.
    if (!found) return kWithoutRecipes;
    // The sound is kept for real materials; an empty place is returned as it is, in silence.
    if (*found > 0) playSound(kFound);  // recipes may leave places empty
    return *found;
}
