/*
 * Builds a confirmation popup that compares a recipe's yield now with its yield one level up, and
 * sends the level-up request once the gold is there. open() is the only way in: it looks up the
 * next level first, so the popup always holds two existing rows. The constructor loads the layout,
 * for which createControl makes the panel and buttons, then adds the picture and texts. confirm()
 * ends the exchange either way.
 */
#include "screens/recipes/PopupRecipeUpgrade.h"

#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupRecipeUpgrade* PopupRecipeUpgrade::open(const RecipeDPInfo& recipe, const RecipePlace& place) {
    const auto next = recipe.nextLevel();
    return next ? openPopup(new PopupRecipeUpgrade(recipe, *next, place), {.z = Z::top - 1}) : nullptr;
}

PopupRecipeUpgrade::PopupRecipeUpgrade(const RecipeDPInfo& recipe, const RecipeDPInfo& next, const RecipePlace& place)
    : m_recipe(recipe), m_next(next) {
    load("UI_Resources_Q/Xml/recipe_upgrade.xml");
    cKivoIcon* picture = recipe.icon(52);
    picture->setPosition(175.5f, 209);
    add(picture);
    addText(this, textOf("RECIPE_UPGRADE_INFO_NAME", recipe.level, recipe.name), points(175.5, 170.25),
            {.size = 17, .maxWidth = 310});
    addText(this, textOf("RECIPE_UPGRADE_INFO_MESSAGE", next.level), points(175.5, 131), {.size = 13, .maxWidth = 310});
    // Both yields are worked out for the same place, so the figures differ by the level alone. The
    // cast in whole() drops fractions: 12.9 is shown as 12.
    const RecipeYield now(recipe, place), then(next, place);
    const auto whole = [](const RecipeYield::Figure& figure) { return static_cast<int>(figure.value); };
    addText(this,
            textOf("RECIPE_UPGRADE_GAIN", whole(now.count), whole(then.count), whole(now.gold), whole(then.gold),
                   whole(now.exp), whole(then.exp)),
            points(175.5, 106), {.size = 11, .maxWidth = 310});
}

void PopupRecipeUpgrade::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"): createSprite("sub_pop"); break;
        case hashStr("btn_x"): makeButton(r, {this, &PopupRecipeUpgrade::BackToGamePlay}, this); break;
        // The price stands in the row of the level being left, not in that of the level to reach,
        // so it comes from m_recipe here and in confirm().
        case hashStr("btn_confirm"):
            addText(makeButton(r, {this, &PopupRecipeUpgrade::confirm}, this),
                    KivoUtility::getPriceString(m_recipe.levelUpPrice), part(0.58, 0.55), {.size = 14});
            break;
        case hashStr("icon_gold1"):
            if (Sprite* coin = createSprite("icon_gold1")) coin->setZ(1);
            break;
        default: break;  // the announcement of the new level shares the layout
    }
}

void PopupRecipeUpgrade::confirm() {
    const Cost cost{Currency::gold, m_recipe.levelUpPrice};
    BackToGamePlay();
    if (!cost.canPay()) return offerMoney(cost.currency);
    // levelUp() asks for the level it is called on, hence m_next.
    m_next.levelUp();
}

static TourStop stop{"recipe upgrade", []() -> Node* {
                         const auto recipe = RecipeDPInfo::find(false, 501, 1);
                         return recipe ? PopupRecipeUpgrade::open(*recipe, {}) : nullptr;
                     }};
