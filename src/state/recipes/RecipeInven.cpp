/*
 * Keeps the player's ordinary and special recipes in two lists, each entry joining a number, a
 * level and a batch count to the table row for that level. Entries stay in the order they were
 * added, and lookups take the first that fits. Lookups of ordinary recipes through getRecipe pass
 * over entries without a row, so their callers may read the row unchecked; getSpecialRecipe
 * promises no row. Both kinds climb through raise, which keeps level and row in step.
 */
#include "state/recipes/RecipeInven.h"

#include "core/Order.h"

namespace {

// To the level after the given one, if there is such a row.
template <class Entry, class Manager>
void raise(Entry& entry, const Manager& table, int level) {
    // The entry is replaced as a whole, so the batch count starts again at 0 for the new level.
    // Without a next row it keeps its level and its count.
    if (const auto* next = table.getItemByIdAndLv(entry.recipeNum, level + 1))
        entry = {entry.recipeNum, level + 1, 0, next};
}

}  // namespace

void RecipeInven::set(int recipe, int level, int makeCount) {
    // Number and level are compared together here, while special recipes are compared by number
    // alone.
    if (!getRecipe(recipe, level))
        m_recipes.push_back({recipe, level, makeCount, RecipeManager::getInstance()->getItemByIdAndLv(recipe, level)});
}

void RecipeInven::setSpecialRc(int recipe, int level, int makeCount) {
    if (!getSpecialRecipe(recipe))
        m_special.push_back(
            {recipe, level, makeCount, SpecialRecipeDataManager::getInstance()->getItemByIdAndLv(recipe, level)});
}

// The level must match, so a repeated call does no harm: after going from 1 to 2, a second call
// for level 1 finds nothing to raise.
void RecipeInven::renewRecipeProgressInfo(int recipe, int level) {
    for (InvenRecipeInfo& entry : m_recipes)
        if (entry.recipeNum == recipe && entry.recipeData && entry.level == level)
            return raise(entry, *RecipeManager::getInstance(), level);
}

void RecipeInven::renewSpecialRecipeProgressInfo(int recipe, int level) {
    // The entry lands one above the level passed in, whatever it held: an entry at 1 called with 2
    // goes to 3.
    for (InvenSpecialRecipeInfo& entry : m_special)  // of any level: an answer may have been lost
        if (entry.recipeNum == recipe && entry.recipeData)
            return raise(entry, *SpecialRecipeDataManager::getInstance(), level);
}

void RecipeInven::addMakeCount(int recipe) {
    for (InvenRecipeInfo& entry : m_recipes)
        if (entry.recipeData && entry.recipeNum == recipe) return void(++entry.makeCount);
}

void RecipeInven::addSpecialMakeCount(int recipe) {
    for (InvenSpecialRecipeInfo& entry : m_special)
        if (entry.recipeNum == recipe) return void(++entry.makeCount);
}

const InvenRecipeInfo* RecipeInven::getRecipe(int recipe) const {
    return firstOf(m_recipes, [=](const auto& one) { return one.recipeData && one.recipeNum == recipe; });
}

const InvenRecipeInfo* RecipeInven::getRecipe(int recipe, int level) const {
    return firstOf(m_recipes,
                   [=](const auto& one) { return one.recipeData && one.recipeNum == recipe && one.level == level; });
}

// Two recipes of one group are told apart only by their order in the list; the first is returned.
const InvenRecipeInfo* RecipeInven::getRecipeOfGroup(int group) const {
    return firstOf(m_recipes, [=](const auto& one) { return one.recipeData && one.recipeData->group == group; });
}

const InvenSpecialRecipeInfo* RecipeInven::getSpecialRecipe(int recipe) const {
    return firstOf(m_special, [=](const auto& one) { return one.recipeNum == recipe; });
}

int RecipeInven::getMyMaximumLevelById(int recipe, bool special) const {
    const auto levelIn = [=](const auto& list) {
        const auto* entry = firstOf(list, [=](const auto& one) { return one.recipeNum == recipe; });
        // The level comes from the table row and not from the entry, so a recipe without a row
        // counts as 0, like one not owned.
        return entry && entry->recipeData ? entry->recipeData->lv : 0;
    };
    return special ? levelIn(m_special) : levelIn(m_recipes);
}

std::vector<const RecipeData*> RecipeInven::getListByKind(int kind) const {
    std::vector<const RecipeData*> list;
    for (const InvenRecipeInfo& one : m_recipes)
        if (one.recipeData && (kind == -1 || one.recipeData->kind == kind)) list.push_back(one.recipeData);
    return list;
}

// The grade is matched against the level at which the recipe is owned.
std::vector<const RecipeData*> RecipeInven::getListByGrade(int grade) const {
    std::vector<const RecipeData*> list;
    for (const InvenRecipeInfo& one : m_recipes)
        if (one.recipeData && one.level == grade) list.push_back(one.recipeData);
    return list;
}

void RecipeInven::forget() {
    m_recipes.clear();
    m_special.clear();
}
