/*
 * Fills the roster's card: signs of use, a line for those who aren't heroes, and the buttons that
 * suit his state. createControl() meets the layout's elements one at a time and makes only those
 * that apply, with nextStep() choosing between growing and ranking up. Taps go to the roster with
 * the hero's localIndex, and the lessons call the same roster methods as the buttons.
 */
#include "screens/heroes/ManageDP.h"

#include "core/Format.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "engine/Widget.h"
#include "screens/heroes/MercenaryManage.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// The level limit comes first: below it he can only be upgraded. At the limit he ranks up if a
// next grade exists and the check allows it, otherwise the text says that he is fully grown.
const char* nextStep(const sMERCENARY& hero) {
    const auto* abilities = MercenaryAbilityManager::getInstance();
    if (hero.level < abilities->getMaxLevelByGrade(hero.job, hero.grade, hero.limitBreakLevel))
        return "SCRIPT_MERC_UPGRADE";
    return hero.hasNextGrade && abilities->checkAvailableGradeUp(hero.job, hero.grade, hero.level)
               ? "SCRIPT_MERC_RANK_UP"
               : "SCRIPT_MERC_MAX_GROW";
}

}  // namespace

void ManageDP::loadSprite() {
    HeroCell::loadSprite();
    addUses();
    if (hero()->kind != sMERCENARY::kHero)
        addText(this, textOf(MakeStr("MERC_FOOD_FOR_%d", hero()->kind)), points(65.5, 22),
                {.size = 10, .color = {57, 32, 12, 255}, .maxWidth = 122});
}

void ManageDP::createControl(UIResource* r) {
    const int key = hero()->localIndex;
    const bool isHero = hero()->kind == sMERCENARY::kHero;  // the others are there to be used up
    // Held as a std::string so that the comparisons below go by the text; two const char* would
    // compare addresses.
    const std::string step = nextStep(*hero());
    const bool canLeave = CMercenaryDataManager::Instance()->isCanFireMercenary(key);
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_info"):
            if (isHero) addButton(r, textOf("SCRIPT_MERC_INFO"), {this, [this, key] { m_roster.onBtnInfo(key); }}, 11);
            break;
        case hashStr("btn_upgrade"):
            // This button and btn_rankup exclude each other, and both call onBtnUpgrade(). A hero
            // who is fully grown keeps this one, with the text for that.
            if (isHero && step != "SCRIPT_MERC_RANK_UP")
                addButton(r, textOf(step.c_str()), {this, [this, key] { m_roster.onBtnUpgrade(key); }}, 11);
            break;
        case hashStr("btn_rankup"):
            if (isHero && step == "SCRIPT_MERC_RANK_UP")
                addButton(r, textOf(step.c_str()), {this, [this, key] { m_roster.onBtnUpgrade(key); }}, 11);
            break;
        case hashStr("btn_fire"):
            // Doesn't ask for isHero, so the others can be let go as well.
            if (canLeave) addButton(r, {this, [this, key] { m_roster.onBtnFire(key); }});
            break;
    }
}

// The lessons about gear and about growing go on here.
void ManageDP::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    const int key = hero()->localIndex;
    tutorial->setObject(GuideTutorial::EquipmentEquipStep::chooseHero,
                        {boxOfButton("btn_info"), {this, [this, key] { m_roster.onBtnInfo(key); }}});
    tutorial->setObject(GuideTutorial::MercEnhanceStep::chooseHero,
                        {boxOfButton("btn_upgrade"), {this, [this, key] { m_roster.onBtnUpgrade(key); }}});
    tutorial->resume();
}
