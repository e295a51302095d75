// What the quest book listens to.
#include "core/News.h"
#include "data/quests/QuestKind.h"
#include "data/recipes/RecipeManager.h"
#include "state/items/RecipeMtrlInven.h"
#include "state/quests/QuestBook.h"
#include "state/recipes/RecipeInven.h"
#include "state/riders/RiderInven.h"
#include "state/staff/StaffNews.h"

namespace {

// The way from every listener below into the book. News without an amount counts as one.
void count(QuestKind kind, int target, int amount = 1) {
    QuestBook::getInstance()->Change_Quest_Value(kind, target, amount);
}

// A special recipe counts for its own kind alone. An ordinary one can count twice, once by its
// number and once by the kind of recipe it is.
void recipeLearned(const RecipeLearned& learned) {
    if (learned.special) return count(questLearnSpecial, learned.recipe);
    count(questLearn, learned.recipe);
    const auto* recipes = RecipeManager::getInstance();
    const RecipeData* row = recipes->getItemByIdAndLv(learned.recipe, learned.level);
    // Without a row for this level, or without a quest kind for the row, only the first count is
    // made.
    if (const int kind = row ? recipes->getQuestKindValue(row->job, row->kind) : -1; kind != -1)
        count(questLearnOfKind, kind);
}

}  // namespace

// Registers all listeners once, when the book is made; from then on deeds reach it as news.
QuestBook::QuestBook() {
    news::hear<Deed>([](const Deed& deed) { count(deed.kind, deed.target, deed.amount); });
    news::hear<RecipeLearned>(&recipeLearned);
    news::hear<RecipeImproved>([](const RecipeImproved& improved) {
        if (!improved.special) count(questMasterRecipe, improved.recipe);
    });
    news::hear<RecipeBegun>([](const RecipeBegun& begun) {
        // One piece of news stands for a whole batch, so a batch of 5 adds 5.
        count(begun.special ? questMakeSpecial : questMake, begun.recipe, begun.count);
    });
    news::hear<MaterialBought>(
        [](const MaterialBought& bought) { count(questBuyMaterial, bought.material, bought.count); });
    news::hear<ClerkHired>([](const ClerkHired& hired) { count(questHire, hired.npc); });
    news::hear<RiderBought>([](const RiderBought& bought) { count(questBuyRider, bought.rider); });
    // The target is 0 whoever was placed, so only objectives without a target of their own can
    // match.
    news::hear<RiderPlaced>([](const RiderPlaced&) { count(questPlaceRider, 0); });
}
