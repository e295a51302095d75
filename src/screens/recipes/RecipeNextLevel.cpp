/*
 * Asks whether a recipe should go up a level and shows what the next level brings.
 * askForNextLevel() finds the next row and sets up a general alert with its own layout; once that
 * has loaded, describe() fills in the time and rewards. On yes, the request goes out for the next
 * level, or the player is offered gold. secondsOf() supplies the time for both kinds of recipe.
 */
#include "screens/recipes/RecipeNextLevel.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "engine/Widget.h"
#include "map/people/SellingManager.h"
#include "screens/dialogs/Offers.h"
#include "state/player/PlayerMoney.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/TourStop.h"
#include "ui/dialogs/CommonAlertPopup.h"

namespace {

void describe(CommonAlertPopup& question, const RecipeDPInfo& next) {
    // Makes the plate and then raises its icons to z 1, so that they lie above it.
    const auto plate = [&](const char* id, std::initializer_list<const char*> icons) {
        Sprite* made = question.createSprite(id);
        for (const char* icon : icons)
            if (Sprite* on = question.createSprite(icon)) on->setZ(1);
        return made;
    };
    const int64_t seconds = secondsOf(next);
    // Splits the seconds into hours, minutes and seconds: 3725 gives 1, 2 and 5.
    addText(plate("timebg", {"timeicon"}),
            textOf("DESC_RIVAL_RANKING_05", seconds / 3600, seconds / 60 % 60, seconds % 60), part(0.57, 0.5));
    Sprite* reward = plate("rwdbg", {"goldicon", "expicon"});
    addText(reward, KivoUtility::getPriceString(next.gold), part(0.32, 0.5));
    addText(reward, KivoUtility::getPriceString(next.exp), part(0.8, 0.5));
    const TextLook caption{.maxWidth = 84, .anchor = {0, 0.5f}};
    addText(&question, textOf(next.special ? "DESC_RECIPE_MAKING_TIME" : "DESC_RECIPE_SELLING_TIME"), points(40, 137),
            caption);
    addText(&question, textOf("DESC_RECIPE_SELLING_REWARD"), points(40, 102), caption);
    plate("btngoldicon", {});
}

}  // namespace

// A special recipe has its making time in the row. An ordinary one has a selling time, worked out
// from the quantity it sells.
int64_t secondsOf(const RecipeDPInfo& recipe) {
    return recipe.special ? recipe.special->time
                          : SellingManager::getInstance()->selling_getSalePeriod(recipe.recipe->sellingQuantity);
}

CommonAlertPopup* askForNextLevel(const RecipeDPInfo& recipe) {
    const auto next = recipe.nextLevel();
    if (!next) return nullptr;
    auto* question = CommonAlertPopup::create("UI_Resources_brask/Xml/recipe_upgrade_info.xml");
    // The next row and the price are copied, as `recipe` and `next` are gone when the player
    // answers. The price is that of the current level.
    const auto confirm = [next = *next, price = recipe.levelUpPrice] {
        if (PlayerMoney::sharedData()->getM_gold() <= price) return offerMoney(Currency::gold);
        next.levelUp();
    };
    return question
        ->setOnLoadCompletedListener(
            {question, [next = *next](UIContiner*, const AlertComponent& made) { describe(*made.popup, next); }})
        ->setMessage(textOf("RECIPE_UPGRADE_INFO_QUESTION", recipe.level, recipe.name, next->level), {0.5f, 0.78f})
        ->setPositiveButton({question, confirm}, KivoUtility::getPriceString(recipe.levelUpPrice))
        ->setNegativeButton({})
        ->show(nullptr, Z::top - 1);
}

// Null when recipe 501 lacks level 1 or has no level after it.
static TourStop stop{"next level of a recipe", []() -> Node* {
                         const auto recipe = RecipeDPInfo::find(false, 501, 1);
                         return recipe ? askForNextLevel(*recipe) : nullptr;
                     }};
