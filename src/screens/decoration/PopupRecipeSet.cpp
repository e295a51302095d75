/*
 * Announces that a new recipe has begun a set or completed it. announce is the way in: it files
 * the recipe with RecipeSetInven, reads the flags of its set and opens the popup if one of them is
 * up. Confirming a begun set may lead on to PopupNewAlba.
 */
#include "screens/decoration/PopupRecipeSet.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/Player.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "screens/staff/PopupNewAlba.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

using Type = POPUP_RCSET_TYPE;

void PopupRecipeSet::announce(const RecipeData& recipe) {
    RecipeSetInven& sets = *RecipeSetInven::getInstance();
    // The recipe is filed first, as the flags read below must already count it.
    sets.addRecipe(recipe);
    const InvenRecipeSetInfo* set = sets.getRecipeSet(recipe.setNum);
    if (!set || !(set->acquiredNow || set->completeNotice)) return;
    // Returning here skips acquiredNowCompleted, so the news is not marked as told.
    if (player::isInLesson()) return;              // arrows would lie over it; the set's next recipe announces it
    // If both flags are up, the set is announced as begun. The flags are read before
    // acquiredNowCompleted is called, because the choice of type depends on them.
    openPopup(new PopupRecipeSet(set->acquiredNow ? Type::begun : Type::completed, *set->setData));
    sets.acquiredNowCompleted(recipe.setNum);
}

PopupRecipeSet::PopupRecipeSet(Type type, const RecipeSetData& set) : m_type(type), m_set(set) {
    load("UI_Resources_brask/Xml/recipe_pop4.xml");
    setPositionCenter();
}

void PopupRecipeSet::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("btn_confirm"):
            addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupRecipeSet::onSelectYes});
            break;
        case hashStr("collection_dummy"): {
            Sprite* place = createSprite("collection_dummy");
            // The picture is named after the set, for example Setimg_7.jpg for set 7, and takes
            // the size of its place in the layout.
            put(KivoUtility::createDownloadSprite("/UI_Resources/Collection_Set",
                                                  MakeStr("Setimg_%d.jpg", m_set.setNum),
                                                  place ? place->size() : Size{}, {0.5f, 0.5f}),
                place, part(0.5, 0.5));
            break;
        }
        case hashStr("comment"):
            addText(createSprite("comment"), textOf("DESC_POPUP_RCSET_ACQUIRED01"), part(0.5, 0.5), {.maxWidth = 260});
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupRecipeSet::onSelectYes() {
    // A single training below 1 is enough to leave out PopupNewAlba.
    const bool bringsTrainings = std::ranges::all_of(m_set.trainings, [](int training) { return training >= 1; });
    if (m_type == Type::begun && bringsTrainings) openPopup(new PopupNewAlba(m_set.setNum));
    BackToGamePlay();
}

static TourStop stop{"begun set", []() -> Node* {
                         const RecipeSetData* set = RecipeSetManager::getInstance()->getItemByID(1);
                         // Shown as begun, so that confirming can lead on to PopupNewAlba as well.
                         return set ? openPopup(new PopupRecipeSet(Type::begun, *set)) : nullptr;
                     }};
