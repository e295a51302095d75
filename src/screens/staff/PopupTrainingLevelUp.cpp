/*
 * Presents one training, either as newly unlocked or as a question about its hours; the kind picks
 * the layout, the texts and whether there is a cancel button. The constructor gathers the
 * training's row and the number of collected recipes, then loads the layout, whose elements
 * createControl() builds from those values. Both buttons just close the popup.
 */
#include "screens/staff/PopupTrainingLevelUp.h"

#include <algorithm>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/TrainingManager.h"
#include "map/effects/CPopupEffectSprite.h"
#include "state/KivoUtilityTime.h"
#include "state/recipes/RecipeSetManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupTrainingLevelUp::PopupTrainingLevelUp(int training, tPopup kind)
    : m_training(TrainingManager::getInstance()->getItemByTrainingNum(training)), m_kind(kind) {
    constexpr int kFanfare = 29;
    playSound(kFanfare);
    // This count must be ready before load(), because createControl() compares the sp_start
    // elements with it. It stays 0 when no recipe set belongs to the training.
    if (const InvenRecipeSetInfo* set = RecipeSetInven::getInstance()->getRecipeTraining(training))
        m_owned = static_cast<int>(std::ranges::count_if(set->members, &InvenRecipeSetInfo::Member::collected));
    load(kind == kAsks ? "UI_Resources/popup_L8.xml" : "UI_Resources_brask/Xml/alba_pop.xml");
    // Without a row the frame and its buttons still appear, so the popup can be closed, but every
    // text that needs the training is left out.
    if (!m_training) return;
    const bool asks = kind == kAsks;
    addText(this, textOf(asks ? "DESC_TRAINING_POPUP_MENT_06" : "DESC_TRAINING_POPUP_MENT_04"), part(0.5, 0.36),
            {.size = 12, .maxWidth = 260});
    addText(this,
            textOf(asks ? "DESC_TRAINING_POPUP_MENT_07" : "DESC_TRAINING_POPUP_MENT_05",
                   KivoUtility::getMSecondString(m_training->time)),
            part(0.5, 0.28), {.size = 11, .maxWidth = 260});
}

void PopupTrainingLevelUp::createControl(UIResource* r) {
    const auto closes = [this] { BackToGamePlay(); };
    if (r->id == "btn_yes") return void(addButton(r, textOf("DESC_CONFIRM"), {this, closes}));
    // An announcement has nothing to cancel: there the element is passed over, and no plain sprite
    // is drawn in its place either.
    if (r->id == "btn_no") return void(m_kind == kAsks ? addButton(r, textOf("DESC_CANCEL"), {this, closes}) : nullptr);
    // Draws as many sp_start elements as recipes are collected: with m_owned at 3, numbers 1 to 3
    // appear and 4 and 5 are skipped.
    if (r->name() == "sp_start" && r->number() > m_owned) return;
    Sprite* sprite = createSprite(r->id.c_str());
    if (!m_training) return;
    if (r->id == "sp_ribbon")
        addText(sprite, m_training->name, part(0.5, 0.58),
                {.size = 12, .color = {255, 255, 255, 255}, .outline = 1, .maxWidth = 120});
    if (r->id == "sp_alba_info")
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Training", m_training->image + ".jpg", {104, 78},
                                              {0.5f, 0.5f}),
            sprite, part(0.5, 0.5));
}

static TourStop isNew{"new training",
                      [] { return openPopup(new PopupTrainingLevelUp(1, PopupTrainingLevelUp::kIsNew)); }};
static TourStop asks{"training hours",
                     [] { return openPopup(new PopupTrainingLevelUp(1, PopupTrainingLevelUp::kAsks)); }};
