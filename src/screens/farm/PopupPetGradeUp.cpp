/*
 * Shows the selected pet on a stage, first with the looks of the grade below and a second later
 * with those of its present grade. The constructor builds the picture and starts that sequence,
 * and dress() changes the figure both times. The pet's data must already hold the new grade when
 * this opens, because the old one is taken as grade - 1.
 */
#include "screens/farm/PopupPetGradeUp.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace act = engine::act;

PopupPetGradeUp::PopupPetGradeUp() {
    constexpr int kStars = 1160;
    constexpr Color kCream{255, 243, 220, 255};
    const auto* pets = PetDataManager::getInstance();
    const UserPetData* pet = pets->getSelectedPet();
    const PetBasicData* looks = pet ? pets->getPetBasicDataByGrade(pet->grade, pet->kind) : nullptr;
    Sprite* stage = addPicture(this, "UI_Resources_Q/Image_bear/stage_grown", points(320, 170));
    addText(addPicture(this, "UI_Resources_Q/Image_Manage/feast_title", points(320, 318)),
            textOf("PET_RANK_UP_SUCCESS"), part(0.5, 0.58), {.size = 16, .color = kCream, .maxWidth = 260});
    playEffect(this, kStars, {320 - 65.5f - 5, 160 - 113 + 48}, 1);
    // Looks are only searched for when there is a pet, so past this line pet is set as well.
    // Without them the title and the stars still show.
    if (!stage || !looks) return;
    addText(stage, MakeStr("Lv.%d %s", pet->level, looks->name.c_str()), part(0.5, 0.895),
            {.size = 13, .color = kCream});
    addPicture(stage, MakeStr("UI_Resources_Q/Image_Manage/grade_%d", pet->grade), part(0.14, 0.72));

    // It stands there as it was, and then as it is now.
    m_figure = make<CkivoCharacter>();
    dress(pets->getPetBasicDataByGrade(pet->grade - 1, pet->kind));
    put(m_figure.get(), stage, part(0.355, 0.05), {0.5f, 0});
    run(act::sequence({act::delay(1), act::call({this, [this, looks] { dress(looks); }})}));
}

void PopupPetGradeUp::dress(const PetBasicData* looks) {
    const MonsterData* row = looks ? MonsterDataManager::getInstance()->getItemByID(looks->monster) : nullptr;
    // Without a creature or an action the figure stays as it was, so a missing lower grade only
    // costs the first half of the show.
    if (!row || row->actions.empty()) return;
    m_figure->M_creatureId = row->id;
    m_figure->readyToRender(0, row->actions[0], false);  // which also resets the size
    m_figure->setScale(1.5f);
    m_figure->setAnimationAndLoopCount(row->actions[0], CkivoCharacter::kEndless);
}

static TourStop stop{"pet celebrated", [] { return openPopup(new PopupPetGradeUp); }};
