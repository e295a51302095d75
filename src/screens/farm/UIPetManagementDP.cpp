/*
 * Draws one skill of the selected pet and asks for its next level. The skill number and level are
 * fixed when the cell is made, while the grade comes from the pet's current record. From these,
 * isOpen and isAtTop decide which pictures and buttons createControl makes and whether a price is
 * written. Since the level never changes within a cell, a new one appears when the screen fills
 * its list again after the news of the training.
 */
#include "screens/farm/UIPetManagementDP.h"

#include "commands/farm/KivoSendDataPet.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "data/StringDefineDataManager.h"
#include "engine/Widget.h"
#include "map/GameScene.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "state/mercenary/PetDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"

namespace {

PetDataManager& pets() { return *PetDataManager::getInstance(); }

}  // namespace

UIPetManagementDP::UIPetManagementDP(UIBasePopup* screen, int skill, int level)
    : PopupCell(screen, "UI_Resources_Q/Xml/Bear_list.xml"), m_skill(skill), m_level(level) {}

// The last digit of the skill number is compared with the grade: skill 13 has place 3, closed for
// a pet of grade 2 and open from grade 3 on.
bool UIPetManagementDP::isOpen() const {
    const UserPetData* pet = pets().getSelectedPet();
    return pet && pet->grade >= place();
}

// The cap depends on the skill's place, not on the pet's present grade. A closed skill is never at
// the top, so its price is still shown.
bool UIPetManagementDP::isAtTop() const { return isOpen() && m_level >= pets().getMaxLevelByGrade(place()); }

// The row of the present level, whose gold is the price of the step to the next one. Null without
// a pet or a row.
const PetSkillData* UIPetManagementDP::data() const {
    const UserPetData* pet = pets().getSelectedPet();
    return pet ? pets().getPetSkillDataBySkillNumAndLevel(m_skill, m_level, pet->kind) : nullptr;
}

void UIPetManagementDP::loadSprite() {
    PopupCell::loadSprite();
    setSkillDataLabel();
}

void UIPetManagementDP::createControl(UIResource* r) {
    constexpr const char* kGrades[] = {"E", "D", "C", "B", "A", "S", "SS", "SSS"};
    // Place 3 reads as "B". The last digit can be 8 or 9, and the clamp keeps those at "SSS"
    // within the array.
    const char* const* grade = &kGrades[std::clamp(place(), 0, 7)];
    switch (hashStr(r->name())) {
        case hashStr("bg_skill"): createSprite(r->id.c_str()); break;
        case hashStr("icon_skill"): addButton(r, {this, &UIPetManagementDP::onTouchSkillIcon}, false); break;
        case hashStr("skill"):
            // Of the numbered skill pictures only the one with this skill's place is made, and
            // only when it is open; a closed one gets its picture in the default case, such as
            // skill_3g.
            if (r->number() == place() && isOpen()) createSprite(r->id.c_str());
            break;
        case hashStr("btn_gray"):
            if (!isOpen())
                addText(createSprite(r->id.c_str()), textOf("PET_GRADE_NEED", *grade), part(0.5, 0.5),
                        {.size = 11.5f, .maxWidth = 62});
            break;
        case hashStr("btn_learn"):
            if (isOpen() && !isAtTop())
                addButton(r, textOf("DESC_LEVELUP"), {this, &UIPetManagementDP::onBtnLearn}, 11);
            break;
        case hashStr("icon_gold"):
            if (!isAtTop()) createSprite(r->id.c_str());
            break;
        default:
            if (r->id == MakeStr("skill_%dg", place()) && !isOpen()) createSprite(r->id.c_str());
    }
}

void UIPetManagementDP::setSkillDataLabel() {
    const PetSkillData* now = data();
    if (!now) return;
    const TextLook look{.size = 11, .anchor = {0, 0.5f}, .z = 1};
    const TextLook small{.size = 9, .maxWidth = 133, .anchor = {0, 0.5f}, .z = 1};
    m_text = addText(this, "", points(60.5, 42), small);
    m_more = addText(this, "", points(60.5, 29), small);
    // Set to true because the call below flips it: the cell starts with the name above and the
    // effect beneath.
    m_tellsEffect = true;
    onTouchSkillIcon();
    if (isAtTop()) {
        addText(this, "Level MAX!", points(60, 14), look);
        return;
    }
    // The one point written here is the same that onBtnLearn demands.
    addText(this, "SP", points(60, 14), look);
    addText(this, "1", points(75, 14), {.size = 11, .color = {192, 0, 0, 255}, .anchor = {0, 0.5f}, .z = 1});
    addText(this, KivoUtility::getPriceString(now->gold), points(149, 14), look);
}

// It tells first what the skill is called or what it does, in turn, and then the other.
void UIPetManagementDP::onTouchSkillIcon() {
    const UserPetData* pet = pets().getSelectedPet();
    const auto next =
        pet ? pets().getPetSkillDataWithNextLevel(m_skill, m_level, pet->kind) : PetDataManager::List<PetSkillData>();
    m_tellsEffect = !m_tellsEffect;
    // The icon can be tapped even when setSkillDataLabel stopped before making the labels, hence
    // the check.
    if (!m_text || next.empty()) return;
    const PetSkillData& row = *next.front();
    const std::string name = MakeStr("Lv.%d %s", row.grade, row.name);
    const std::string effect = isAtTop() ? row.explain1 : row.explain1 + " ▶ " + row.explain2;
    m_text->setText(m_tellsEffect ? effect : name);
    m_more->setText(m_tellsEffect ? name : effect);
}

// Lacking points are told before lacking gold, so nobody is offered gold for a skill he could not
// learn anyway. A price of -1 ends the tap without a word. The level shown does not change here.
void UIPetManagementDP::onBtnLearn() {
    const UserPetData* pet = pets().getSelectedPet();
    const GameScene* floor = KivoUtility::getGameScenePtr();
    const PetSkillData* next = data();
    if (!pet || !floor || floor->isNetworkLocked()) return;
    if (pet->skillPoint < 1) return tell(textOf("NEED_SKIL_POINT"));
    if (!next || next->gold == -1) return;
    const Cost price{Currency::gold, next->gold};
    if (!price.canPay()) return offerMoney(price.currency, {popup(), [screen = popup()] { screen->BackToGamePlay(); }});
    if (isOpen()) KivoSendDataPet::callPetLearnSkill(pet->localIndex, m_skill);
}
