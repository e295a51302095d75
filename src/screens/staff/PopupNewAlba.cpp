/*
 * Announces the trainings that belong to a set of recipes, with a sound and a layout whose
 * numbered elements receive their pictures and names.
 */
#include "screens/staff/PopupNewAlba.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/Order.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/TrainingManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

// The list is fetched before load, because createControl takes from it what each element shows.
PopupNewAlba::PopupNewAlba(int recipeSet) : m_trainings(TrainingManager::getInstance()->getItemBySetNum(recipeSet)) {
    constexpr int kCheer = 5;
    playSound(kCheer);
    load("UI_Resources_brask/Xml/alba_pop1.xml");
    addText(this, textOf("DESC_POPUP_RCSET_ACQUIRED04"), part(0.5, 0.3), {.size = 12, .maxWidth = 260});
}

void PopupNewAlba::createControl(UIResource* r) {
    if (r->id == "btn_yes") return void(addButton(r, textOf("DESC_CONFIRM"), {this, [this] { BackToGamePlay(); }}));
    Sprite* sprite = createSprite(r->id.c_str());
    // The element's number is its place in the list. Where the list has nothing at that place, the
    // sprite stays as bare decoration; otherwise "dm" gets the picture and "infobg" the name.
    const TrainingData* training = at(m_trainings, r->number());
    if (!training) return;
    if (r->name() == "dm")
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Training", training->image + ".jpg", {104, 78},
                                              {0.5f, 0.5f}),
            sprite, part(0.5, 0.5));
    if (r->name() == "infobg") addText(sprite, training->name, part(0.5, 0.55), {.size = 10, .maxWidth = 100});
}

// Shows set 1, without anything having been acquired.
static TourStop stop{"new part-timers", [] { return openPopup(new PopupNewAlba(1)); }};
