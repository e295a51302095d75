/*
 * Gives recipe cells their shared parts: a picture, a gauge towards the next level, and a question
 * before learning. Derived cells call these helpers on their own layouts, which may lack some of
 * the elements. All of them read the cell's one constant m_recipe, so a cell shows the progress
 * held when that copy was made.
 */
#include "screens/recipes/RecipeCell.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "engine/Sprite.h"
#include "screens/recipes/PopupRecipeUpgrade.h"
#include "state/recipes/RecipeInven.h"
#include "ui/Gauge.h"
#include "ui/MadeInCode.h"
#include "ui/Tags.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/LowSheet.h"
#include "ui/tutorial/GuideTutorialManager.h"

// `part` is a fraction of the box, and the icon is anchored in its middle, so {0.5, 0.5} centres
// it.
void RecipeCell::showPicture(Node* box, Point part, float size) {
    if (!box) return;
    cKivoIcon* picture = m_recipe.icon(size);
    picture->setPosition(box->size().width * part.x, box->size().height * part.y);
    box->add(picture);
}

// Ends in one of three ways: the last-level text when nothing more is needed, the bare count at 3
// of 5, and the upgrade button at 5 of 5. A layout without all three elements gets no gauge.
void RecipeCell::setGauge(const std::string& whenFull) {
    auto* bar = element<Sprite>("sp_gauge");
    Node *back = element("sp_gauge_bg"), *next = element("btn_upgrade");
    if (!bar || !back || !next) return;
    back->setVisible(true);
    bar->setVisible(true);
    Gauge(bar).show(m_recipe.done, m_recipe.needed);
    const std::string count = KivoUtility::progressText(m_recipe.done, m_recipe.needed);
    const Point middle = back->box().middle();
    if (m_recipe.needed < 1) {
        addText(this, textOf("SCRIPT_STR_MAX_LEVEL"), points(middle.x, middle.y), {.size = 8, .z = 1});
    } else if (m_recipe.done < m_recipe.needed) {
        addText(this, count, points(middle.x, middle.y),
                {.size = 8,
                 .color = {239, 212, 161, 255},
                 .outline = 1,
                 .outlineColor = {140, 98, 57, 255},
                 .spacing = -1,
                 .z = 1});
    } else {
        addText(next, whenFull.empty() ? count : whenFull, part(0.5, 0.6), {.size = 8});
        next->setVisible(true);
    }
}

// The mentor pays for the next one, and only for that.
Cost RecipeCell::learningCost() const {
    const bool isTaught = GuideTutorialManager::getInstance()->isBefore(GuideTutorial::RecipeLearnStep::closeLearned);
    // A recipe is next when no recipe with a lower level limit is still unlearned. With limits 1,
    // 2 and 3 and only the first learned, the second is next and the third is not. Recipes that
    // share a limit do not hold each other back.
    const bool isNext =
        std::ranges::none_of(RecipeManager::getInstance()->getRecipeList(), [this](const RecipeData* one) {
            return one->limitLevel < m_recipe.levelLimit && !RecipeInven::getInstance()->IsRecipe(one->recipeNum);
        });
    return {m_recipe.cost.currency, isTaught && isNext ? 0 : m_recipe.cost.amount};
}

std::string RecipeCell::takes() const {
    std::string needs;
    // Unused places have no row and are skipped, so they leave no stray comma.
    for (const RecipeMtrl& material : m_recipe.materials)
        if (const MaterialNeed need(material); need.row) needs += (needs.empty() ? "" : ", ") + need.name();
    return needs.empty() ? "" : textOf("RECIPE_TAKES", needs);
}

CommonAlertPopup* RecipeCell::askToLearn(const char* question) {
    UIBasePopup* list = popup();
    if (!list) return nullptr;
    // An empty list of materials drops the second line from the message.
    const std::string needs = takes();
    auto* popup = CommonAlertPopup::create()
                      ->setMessage(textOf(question, m_recipe.name) + (needs.empty() ? "" : "\n" + needs), {0.5f, 0.6f})
                      ->setPositiveButton({list, [recipe = m_recipe] { recipe.learn(false); }})
                      ->setNegativeButton({});
    popup->setCostBar(learningCost());
    popup->show(list, Z::panel);
    lowerSheet(*popup);
    return popup;
}

void RecipeCell::onBtnUpgrade() { PopupRecipeUpgrade::open(m_recipe, place()); }
