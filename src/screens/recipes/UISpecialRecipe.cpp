/*
 * Fills a shelf with one cell for each special recipe that the data manager lists for the current
 * choice, and decides what each cell offers. A cell asks for its state once, when it is made, and
 * keeps it. action() chooses by that state, so a change shows only once setDPList has built new
 * cells. Only a learnable recipe gets a callback, and it leads to onBtnLearn.
 */
#include "screens/recipes/UISpecialRecipe.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/SpecialRecipeDataManager.h"
#include "screens/dialogs/Offers.h"
#include "ui/KivoUtilityUi.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr int kAnyBench = -1;

}  // namespace

void UISpecialRecipe::setDPList() {
    std::vector<Ptr<cUIScrollitem>> cells;
    for (const auto* row : SpecialRecipeDataManager::getInstance()->getSpecialRecipeList(m_choice, kAnyBench))
        cells.push_back(Ptr<cUIScrollitem>::adopt(new UISpecialRecipeDP(*this, RecipeDPInfo(*row))));
    fill(cells);
}

// The list tells what the player knows, not what stands in his shop.
UISpecialRecipeDP::UISpecialRecipeDP(UISpecialRecipe& list, const RecipeDPInfo& recipe)
    : RecipeShelfCell(&list, "UI_Resources_brask/Xml/recipeSpecial_list.xml", recipe),
      m_state(SpecialRecipeDataManager::getInstance()->getDPState(
          *recipe.special, false,
          recipe.special->needFurniture.empty() ? kAnyBench : recipe.special->needFurniture.front())) {
    // This leans on the order of the enum: states up to learnable count as not owned, those after
    // it as owned. A new state must stand on the right side of learnable, or its recipe is sorted
    // wrongly.
    enum Sort { kOwned = 1, kNotOwned = 2 };
    if (m_state == eRECIPE_DP_STATE::needsFurniture) return;  // no workbench makes it
    SpecialRecipeDataManager::getInstance()->setRecipeSort(m_state <= eRECIPE_DP_STATE::learnable ? kNotOwned : kOwned,
                                                           *recipe.special);
}

RecipeShelfCell::Action UISpecialRecipeDP::action() {
    switch (m_state) {
        case eRECIPE_DP_STATE::levelTooLow: return {textOf("DESC_LICENSE_DP01", m_recipe.levelLimit)};
        case eRECIPE_DP_STATE::fameTooLow: return {textOf("MTRL_SHOP_FAME", m_recipe.fameLimit)};
        case eRECIPE_DP_STATE::learnable:
            return {textOf("DESC_RECIPE_DP01_STR", KivoUtility::getPriceString(m_recipe.cost.amount)),
                    {this, &UISpecialRecipeDP::onBtnLearn},
                    m_recipe.cost.icon()};
        case eRECIPE_DP_STATE::needsFurniture: return {};
        case eRECIPE_DP_STATE::lacksMaterial: return {textOf("DESC_NOT_ENOUGH_MTRL")};
        default: return {textOf("DESC_RECIPE_MAKE")};  // at a workbench
    }
}

void UISpecialRecipeDP::onBtnLearn() {
    // Checked at the press, since the player's money can change after the cell is built. Too
    // little of it leads to the offer, and the question is not asked.
    if (!m_recipe.cost.canPay()) return offerMoney(m_recipe.cost.currency, closesList());
    askToLearn("STR_POPUP_TEXT_BUY");
}

static TourStop stop{
    "special recipes",
    [] { return openPopup(new UISpecialRecipe, {.tag = Tag::specialRecipes, .move = tUiMove::fromRight}); }};
