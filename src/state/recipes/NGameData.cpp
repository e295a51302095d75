/*
 * Finds the one recipe set that the shop's goods stand for, and turns it into a style type and a
 * bonus rate. getShopStyleSet groups the goods by set and sends the groups through a chain of
 * rules; each takes a map of candidates and returns a map of those that win, and later rules run
 * only while several are left. The steps share no state, only the maps they pass on, and each rule
 * logs what it kept.
 */
#include "state/recipes/NGameData.h"

#include <cstdint>

#include "core/Format.h"
#include "core/Order.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Log.h"
#include "state/recipes/RecipeSetManager.h"

namespace {

using Recipes = NGameData::Recipes;
using SetGroups = NGameData::SetGroups;

constexpr size_t kWholeSet = 5;
// More than half of five, so in a whole set no two grades can both reach it.
constexpr int kMostOfASet = 3;  // recipes

int countOfGrade(const Recipes& group, int grade) {
    return static_cast<int>(
        std::count_if(group.begin(), group.end(), [=](const RecipeData* one) { return one->lv == grade; }));
}

template <class Fits>
SetGroups keepIf(const SetGroups& groups, Fits fits) {
    SetGroups kept;
    for (const auto& [set, group] : groups)
        if (fits(group)) kept.emplace(set, group);
    return kept;
}

// Those with the largest value, which must be at least 1.
template <class Value>
SetGroups keepLargest(const SetGroups& groups, Value value) {
    // Starting at 1 drops groups whose value is 0 or less, so the result can be empty. Values 2, 5
    // and 5 keep both fives, as ties are left to the next rule.
    int64_t largest = 1;
    for (const auto& [set, group] : groups) largest = std::max<int64_t>(largest, value(group));
    return keepIf(groups, [&](const Recipes& group) { return value(group) == largest; });
}

// Hands back the very reference it was given. A temporary passed in dies at the end of the
// caller's full expression, so callers copy the result into a map of their own at once.
const SetGroups& logged(const char* stage, const SetGroups& groups) {
    engine::log(MakeStr("----------------< %s >-------------", stage));
    for (const auto& [set, group] : groups) {
        for (const RecipeData* one : group)
            engine::log(MakeStr("ID: %d / SET: %d / NAME: %s / LV: %d / GRADE: %d", one->recipeNum, one->setNum,
                                one->name, one->limitLevel, one->lv));
        engine::log("------------------------------");
    }
    return groups;
}

// For so many recipes of a set; one alone brings nothing.
int bonusFor(const RecipeSetData& set, int recipes) {
    // Two recipes read place 0 and five read place 3; one recipe gives -1, which is no place and
    // so yields 0.
    const int* bonus = at(set.bonus, recipes - 2);
    return bonus ? *bonus : 0;
}

}  // namespace

SetGroups NGameData::resultSeparateBySet(const Recipes& recipes) {
    SetGroups groups;
    for (const RecipeData* recipe : recipes) {
        Recipes& group = groups[recipe->setNum];
        // A recipe that is both sold and being made counts once, and the row that came first is
        // the one kept.
        if (std::none_of(group.begin(), group.end(),
                         [=](const RecipeData* other) { return other->recipeNum == recipe->recipeNum; }))
            group.push_back(recipe);
    }
    return groups;
}

SetGroups NGameData::resultFirstCondition(const SetGroups& groups) {
    return logged("1", keepLargest(groups, [](const Recipes& group) { return static_cast<int64_t>(group.size()); }));
}

SetGroups NGameData::resultFirstOneCondition(const SetGroups& groups) {
    const SetGroups kept =
        logged("1-1", keepIf(groups, [](const Recipes& group) { return countOfGrade(group, 3) >= kMostOfASet; }));
    // The second rule starts again from the groups passed in, not from the empty result.
    return kept.empty() ? resultFirstTwoCondition(groups) : kept;
}

SetGroups NGameData::resultFirstTwoCondition(const SetGroups& groups) {
    return logged("1-2", keepIf(groups, [](const Recipes& group) { return countOfGrade(group, 2) >= kMostOfASet; }));
}

// Each group is judged by its most demanding recipe: levels 3, 8 and 12 make it a 12. If several
// groups share the top value, the last rule decides.
SetGroups NGameData::resultSecondCondition(const SetGroups& groups) {
    const SetGroups kept = logged("2", keepLargest(groups, [](const Recipes& group) -> int64_t {
                                      int highest = 0;
                                      for (const RecipeData* one : group) highest = std::max(highest, one->limitLevel);
                                      return highest;
                                  }));
    return kept.size() == 1 ? kept : resultLastCondition(kept);
}

// The map is ordered by set number, so the last entry is the highest number. An empty map has no
// last entry to read and is passed on as it is.
SetGroups NGameData::resultLastCondition(const SetGroups& groups) {
    return logged("3", groups.empty() ? groups : SetGroups{*groups.rbegin()});
}

int NGameData::getShopStyleState(const Recipes& group) {
    // One to four recipes are their own style type; more than five give 0.
    if (group.size() != kWholeSet) return group.size() < kWholeSet ? static_cast<int>(group.size()) : 0;
    // The third grade is asked first, so grades 3, 3, 3, 2, 2 give 7, while 2, 2, 2, 3, 3 give 6.
    if (countOfGrade(group, 3) >= kMostOfASet) return 7;
    return countOfGrade(group, 2) >= kMostOfASet ? 6 : 5;
}

ShopStyle NGameData::getShopStyleSet() const {
    SetGroups groups = resultFirstCondition(logged("0", resultSeparateBySet(getServiceStyleList())));
    // After the first rule all groups are of equal size, so looking at one tells whether they are
    // all whole.
    if (groups.size() > 1 && groups.begin()->second.size() == kWholeSet) groups = resultFirstOneCondition(groups);
    if (groups.size() > 1) groups = resultSecondCondition(groups);
    // No group is left when there are no goods, for instance; the style then has no set and type
    // 0.
    if (groups.size() != 1) return {};
    const auto& [set, recipes] = *groups.begin();
    return {RecipeSetManager::getInstance()->getItemByID(set), getShopStyleState(recipes)};
}

// Types 6 and 7 are cut to 5 before the lookup, so a style of 7 reads the bonus for five recipes.
int NGameData::getLicenceSetBonusRateByShopStyle(const ShopStyle& style) {
    // A whole set brings the same whatever its grades are.
    return style.recipeSet ? bonusFor(*style.recipeSet, std::min(style.styleType, static_cast<int>(kWholeSet))) : 0;
}
