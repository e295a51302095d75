/*
 * Looks up rows of the recipe set table and keeps track of the sets the player has begun. init
 * rebuilds that list from what RecipeInven says he owns, and addRecipe then moves it on by one
 * recipe at a time. Both enter a set through addSet, which also gathers the rows of the trainings
 * that the set unlocks. Entries keep pointers to table rows, not copies. Screens read the list, or
 * a sorted copy of it, and clear the notices once they have been shown.
 */
#include "state/recipes/RecipeSetManager.h"

#include <tuple>
#include <utility>

#include "core/Order.h"
#include "state/recipes/NGameData.h"
#include "state/recipes/RecipeInven.h"

namespace {

using D = RecipeSetData;

// Recipe 0 is never owned. For a set of groups the number is looked up as a group, otherwise as a
// single recipe.
bool owns(const D& set, int recipe) {
    const auto* inventory = RecipeInven::getInstance();
    return recipe != 0 && (set.isOfGroups ? inventory->hasGroupRecipe(recipe) : inventory->IsRecipe(recipe));
}

}  // namespace

RecipeSetManager::RecipeSetManager()
    : TableStore("recipe_set.plist", {{"SetNum", &D::setNum},
                                      {"SetName", &D::name},
                                      {"Setimg", &D::image},
                                      {"Traning", &D::trainings},
                                      {"RewardFurniture", &D::reward},
                                      {"License", &D::recipes},
                                      {"RewardType", &D::rewardType},
                                      {"Special", &D::isOfGroups},
                                      {"Legendary", &D::isLegendary},
                                      {"ElementNum", &D::elementNum},
                                      {"SetBonus1", &D::bonus, 0},
                                      {"SetBonus2", &D::bonus, 1},
                                      {"SetBonus3", &D::bonus, 2},
                                      {"SetBonus4", &D::bonus, 3}}) {}

// Created at the first call and not deleted here. The entries of RecipeSetInven point to its rows,
// so it has to outlive them.
RecipeSetManager* RecipeSetManager::getInstance() {
    static auto* const instance = new RecipeSetManager;
    return instance;
}

// A set that is not legendary gives null even if its row exists; addRecipe therefore passes over
// recipes of such sets.
const RecipeSetData* RecipeSetManager::getItemByID(int set) const {
    return findIf([=](const D& row) { return row.isLegendary && row.setNum == set; });
}

// The number is compared with all five cells as they stand. For a set of groups it must be a group
// number, and -1 would match a cell left at its default.
const RecipeSetData* RecipeSetManager::getItemByRecipeID(int recipe) const {
    return findIf([=](const D& row) {
        return row.isLegendary && std::find(row.recipes.begin(), row.recipes.end(), recipe) != row.recipes.end();
    });
}

// The meaning of reward depends on rewardType, so the type is checked too; a furniture number
// could equal a recipe number.
const RecipeSetData* RecipeSetManager::getItemByRewardRcId(int recipe) const {
    return findIf(
        [=](const D& row) { return row.isLegendary && row.rewardType == D::kRecipe && row.reward == recipe; });
}

// --- The player's sets

bool InvenRecipeSetInfo::isCompleted() const {
    // Places beyond elementNum keep recipeNum 0 and count as done: a set of three is complete with
    // three collected, though it has five places.
    return std::all_of(members.begin(), members.end(),
                       [](const Member& one) { return one.collected || one.recipeNum <= 0; });
}

bool InvenRecipeSetInfo::isRewarded() const { return NGameData::getInstance()->isRewarded(setNum()); }

// The pointer leads into m_sets, so it must not be kept after addSet or init, which can move or
// replace the entries.
InvenRecipeSetInfo* RecipeSetInven::find(int set) {
    return firstOf(m_sets, [=](const auto& one) { return one.setNum() == set; });
}

const InvenRecipeSetInfo* RecipeSetInven::getRecipeSet(int set) const {
    return const_cast<RecipeSetInven*>(this)->find(set);
}

// Searches only the sets that the player has begun, and gives the first that unlocks the training.
const InvenRecipeSetInfo* RecipeSetInven::getRecipeTraining(int training) const {
    for (const InvenRecipeSetInfo& one : m_sets) {
        const auto& unlocked = one.setData->trainings;
        if (std::find(unlocked.begin(), unlocked.end(), training) != unlocked.end()) return &one;
    }
    return nullptr;
}

void RecipeSetInven::addSet(const RecipeSetData& set, bool isNew) {
    InvenRecipeSetInfo info{.setData = &set};
    // Keeps the count within the array: an elementNum of -1 gives 0 members, and 7 would give 5.
    const size_t count = std::min(info.members.size(), static_cast<size_t>(std::max(0, set.elementNum)));
    for (size_t i = 0; i < count; ++i) info.members[i] = {set.recipes[i], owns(set, set.recipes[i])};
    const auto collected =
        std::count_if(info.members.begin(), info.members.end(), [](const auto& one) { return one.collected; });
    // A set of which nothing is owned is not listed, and its trainings are not unlocked either.
    if (collected == 0) return;
    info.isNew = info.acquiredNow = isNew && collected == 1;  // he may have had others before the list was made
    // A set with a single member is begun and complete at once, so this can be due on the first
    // recipe.
    info.completeNotice = isNew && info.isCompleted();
    m_sets.push_back(info);
    for (int training : set.trainings)
        if (const TrainingData* row = TrainingManager::getInstance()->getItemByTrainingNum(training))
            m_trainings.push_back(row);
}

void RecipeSetInven::init() {
    // The old list is moved out first, because addSet appends to m_sets and the notices are still
    // needed below.
    const auto before = std::exchange(m_sets, {});
    m_trainings.clear();
    for (const D* set : RecipeSetManager::getInstance()->getSortList()) addSet(*set, false);
    for (const InvenRecipeSetInfo& old : before)
        if (InvenRecipeSetInfo* set = find(old.setNum())) {
            // What is owned cannot tell whether the player has seen a notice, so these two flags
            // are carried over. acquiredNow is not, and is false after a rebuild.
            set->isNew = old.isNew;
            set->completeNotice = old.completeNotice;
        }
}

void RecipeSetInven::addRecipe(const RecipeData& recipe) {
    InvenRecipeSetInfo* set = find(recipe.setNum);
    if (!set) {
        // addSet counts what RecipeInven holds, so the recipe must be in there before this call;
        // otherwise a set without other recipes would not be entered.
        if (const D* row = RecipeSetManager::getInstance()->getItemByID(recipe.setNum)) addSet(*row, true);
        return;
    }
    // A recipe in a group counts by its group: recipe 340 of group 12 looks for member 12. Another
    // recipe of that group then finds the member already collected.
    const int number = recipe.group >= 1 ? recipe.group : recipe.recipeNum;
    for (auto& member : set->members)
        if (member.recipeNum == number && !std::exchange(member.collected, true))
            set->completeNotice = set->isCompleted();
}

void RecipeSetInven::newCheckCompleted(int set) {
    if (InvenRecipeSetInfo* info = find(set)) info->isNew = false;
}

void RecipeSetInven::acquiredNowCompleted(int set) {
    if (InvenRecipeSetInfo* info = find(set)) info->acquiredNow = info->completeNotice = false;
}

std::vector<InvenRecipeSetInfo> RecipeSetInven::getSortedListCollection(int order) const {
    // Sorts a copy, so m_sets keeps its own order.
    auto list = m_sets;
    sortBy(list, [order](const InvenRecipeSetInfo& set) {  // what is true comes first
        const bool isOld = !set.isNew, isOpen = !set.isRewarded(), isUnfinished = !set.isCompleted();
        switch (order) {
            // Keys are compared from left to right and false comes before true. New sets lead,
            // then those not yet rewarded, then the complete ones; the minus puts set 8 before set
            // 3 when all else is equal.
            case kNewFirst: return std::tuple(isOld, !isOpen, isUnfinished, -set.setNum());
            case kRewardedFirst: return std::tuple(isOpen, isOld, isUnfinished, -set.setNum());
            case kUnfinishedFirst: return std::tuple(!isOpen, isOld, !isUnfinished, -set.setNum());
            // The constant false only fills the third place: every return of the lambda must have
            // the same tuple type.
            case kLegends: return std::tuple(isOld, !isUnfinished, false, -set.setNum());
        }
        return std::tuple(false, false, false, 0);
    });
    return list;
}

// --- Trainings

void RecipeSetInven::setTrainingSort(int sort, const TrainingData& training) {
    // The marks are written on the shared table row, although it is const here. The chosen order
    // gets 1 and the others -1; kTrainingAll leaves all three at -1.
    training.sortNotOwnMark = sort == kTrainingNotOwned ? 1 : -1;
    training.sortOwnMark = sort == kTrainingOwned ? 1 : -1;
    training.sortWaitMark = sort == kTrainingWaiting ? 1 : -1;
}

// For the three marked orders, setTrainingSort must have marked the rows beforehand. The minus
// turns a mark of 1 into -1, which sorts before the 1 of the unmarked rows; sortNum decides among
// equals.
void RecipeSetInven::setRecipeSorting(int sort, bool ofFriend) {
    sortBy(m_trainings, [=](const TrainingData* row) {
        switch (sort) {
            case kTrainingWaiting: return std::tuple(-row->sortWaitMark, row->sortNum, 0);
            case kTrainingOwned: return std::tuple(-row->sortOwnMark, row->sortNum, 0);
            case kTrainingNotOwned: return std::tuple(-row->sortNotOwnMark, row->sortNum, 0);
        }
        // In a friend's list the highest friendSortNum comes first, in one's own the lowest
        // sortNum; setNum breaks ties.
        return std::tuple(0, ofFriend ? -row->friendSortNum : row->sortNum, row->setNum);
    });
}

void RecipeSetInven::forget() {
    m_sets.clear();
    m_trainings.clear();
}
