/*
 * Shows one recipe that an upgrade takes, with a sign if the player has it or a button for what he
 * can do about it. Pressing the button closes the whole popup and hands the recipe to the floor to
 * be started.
 */
#include "screens/staff/UIShopInShopDP.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/KivoUtilityScene.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerVisit.h"
#include "state/recipes/RecipeInven.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

UIShopInShopDP::UIShopInShopDP(UIBasePopup* popup, const RecipeData& recipe)
    : PopupCell(popup, "UI_Resources/shopinshop_1_list.xml"), m_recipe(recipe) {
    // Comes after m_recipe is bound, because createControl() reads it.
    loadSprite();
    put(KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe.imageName, {34, 34}, {0.5f, 0.5f}), this,
        points(29, 34), {0.5f, 0.5f}, 1);
}

void UIShopInShopDP::createControl(UIResource* r) {
    const bool isOwned = RecipeInven::getInstance()->IsRecipe(m_recipe.recipeNum);
    const bool isLocked = PlayerMoney::sharedData()->getM_level() < m_recipe.limitLevel;
    Node* shown = nullptr;
    if (r->id == "complete") {
        if (isOwned) shown = createSprite("complete");
    } else if (r->id != "learn") {
        createSprite(r->id.c_str());
    } else if (!isOwned && (isLocked || !isVisiting())) {  // recipes are learned at home
        // With a limit of 12, a player at 10 sees the level he needs on a button without an
        // action, even on a visit. Once he has the level, the learning button appears only at
        // home.
        shown = isLocked ? addButton(r, textOf("SCRIPT_NEED_LEVEL", m_recipe.limitLevel), {}, 8)
                         : addButton(r, textOf("SCRIPT_LICENSE_LEARN"), {this, &UIShopInShopDP::onBtnAction}, 8);
    }
    // Above the recipe's icon, which lies at 1.
    if (shown) shown->setZ(2);
}

void UIShopInShopDP::onBtnAction() {
    // Copied first, because closing the popup may destroy this cell; after that only the local
    // number is used.
    const int recipe = m_recipe.recipeNum;
    if (popup()) popup()->BackToGamePlay();
    if (GameScene* floor = KivoUtility::getGameScenePtr()) floor->onStartRecipe(true, recipe, 0, false);
}
