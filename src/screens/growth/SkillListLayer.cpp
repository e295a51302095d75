/*
 * Lays out a hero's skills as a row of buttons and shows the chosen one below, with a line for
 * each of its levels. The constructor builds the row and opens the first skill; from then on
 * select() moves the marker and replaces the detail board. levelText() puts a level's line
 * together from numbered texts. The button for raising skills leads to UIMercSkillUp, unless all
 * of them are at their highest level.
 */
#include "screens/growth/SkillListLayer.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "screens/growth/UIMercSkillUp.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

std::string picture(const char* name) {
    return MakeStr("UI_Resources_Q/Image_Manage/%s", name);
}

constexpr Color kCream{255, 243, 220, 255}, kPassive{173, 42, 25, 255}, kActive{30, 90, 130, 255};

const MercSkill* skillOf(int id) {
    return MercenarySkillDataManager::getInstance()->getSkill(id);
}

}  // namespace

SkillListLayer::SkillListLayer(UIBasePopup& screen, const sMERCENARY& hero) : m_hero(hero) {
    constexpr int kRaisedFrom = 3;  // the grade
    setSize(MercenaryEquipmentLayer::kPage);
    // Centres the row. With four skills on a width of 300 the first is at (300 - 186) / 2 = 57 and
    // the last at 243. select() repeats this sum to place the marker, so both must change
    // together.
    const float apart = 62, first = (size().width - apart * static_cast<float>(skillCount() - 1)) / 2;
    m_marker = addPicture(this, picture("skill_chosen"), points(0, 0));
    for (int slot = 0; slot < skillCount(); ++slot) {
        const sMERCENARY::Skill& own = m_hero.skills[static_cast<size_t>(slot)];
        auto* button =
            screen.addPictureButton(this, picture("skill"), "", points(first + apart * static_cast<float>(slot), 228),
                                    {this, [this, slot] { select(slot); }});
        if (!button) continue;
        if (const MercSkill* skill = skillOf(own.skillId))
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {42, 42}, {0.5f, 0.5f}), button,
                part(0.5, 0.5));
        addText(button, std::to_string(own.skillLevel), part(0.9, 0.16),
                {.size = 13, .color = kCream, .outline = 1, .anchor = {1, 0.5f}, .z = 1});
    }
    // Raising needs grade 3 and a local index above 0, as that index is what UIMercSkillUp is
    // opened with.
    if (m_hero.grade >= kRaisedFrom && m_hero.localIndex > 0)
        screen.addPictureButton(this, picture("key_best"), textOf("SCRIPT_MERC_SKILL_UP_01"),
                                points(size().width / 2, 24), {this, &SkillListLayer::onBtnLevelUp});
    // This counts on m_selected not being 0 yet, or it would pass for a second tap and hide the
    // skill.
    select(0);
}

// A second tap hides it.
void SkillListLayer::select(int slot) {
    if (m_detail) m_detail->removeFromParent();
    m_detail = nullptr;
    // With slot 2 open, a tap on 2 gives -1 and closes it, while a tap on 1 goes straight over to
    // 1.
    m_selected = slot == m_selected ? -1 : slot;
    if (m_marker) m_marker->setVisible(m_selected >= 0);
    if (m_selected < 0) return;
    const float apart = 62, first = (size().width - apart * static_cast<float>(skillCount() - 1)) / 2;
    if (m_marker) m_marker->setPosition(first + apart * static_cast<float>(slot), 228);

    const sMERCENARY::Skill& own = m_hero.skills[static_cast<size_t>(slot)];
    const MercSkill* skill = skillOf(own.skillId);
    m_detail = addPicture(this, picture("skill_detail"), points(0, 48), {0, 0});
    // The board stays, empty, for a slot whose skill is unknown, and the marker still shows that
    // the slot is chosen.
    if (!skill || !m_detail) return;
    const bool isPassive = slot == sMERCENARY::kPassive;
    Label* name = addText(m_detail, skill->name, points(10, 134), {.size = 13, .maxWidth = 150, .anchor = {0, 0.5f}});
    // Stands 8 to the right of the name as drawn. A long name is scaled down, so its width has to
    // be multiplied by its scale: 200 at 0.75 takes 150.
    addText(m_detail, textOf(isPassive ? "MERCENARY_SKILL_PASSIVE_2" : "MERCENARY_SKILL_ACTIVE_2"),
            points(name->box().corner().x + name->size().width * name->scaleX() + 8, 134),
            {.size = 11, .color = isPassive ? kPassive : kActive, .anchor = {0, 0.5f}});
    addText(m_detail, skill->description, points(10, 112), {.size = 10, .maxWidth = 235, .anchor = {0, 0.5f}});
    std::vector<StatLine> levels;
    for (const auto* step : MercenarySkillDataManager::getInstance()->getMaxLvListByGrowType(skill->growType))
        levels.push_back({.name = levelText(*skill, *step),
                          .value = {},
                          .isPale = static_cast<int>(levels.size()) >= own.skillLevel});
    addStatList(m_detail, StatLook::onPaper({239, 92}), points(8, 6))->show(levels);
}

bool SkillListLayer::checkFullUp() const {
    for (int slot = 0; slot < skillCount(); ++slot) {
        const sMERCENARY::Skill& own = m_hero.skills[static_cast<size_t>(slot)];
        // One skill that can still rise is enough to open the next screen.
        if (!MercenarySkillDataManager::getInstance()->isMaxLevel(own.skillId, own.skillLevel)) return false;
    }
    return true;
}

void SkillListLayer::onBtnLevelUp() {
    if (checkFullUp()) return tell(textOf("SCRIPT_MERC_SKILL_UP_03"));
    openPopup(new UIMercSkillUp(m_hero.localIndex), {.tag = Tag::skillUp});
}

// --- What a level adds

std::string SkillListLayer::levelText(const MercSkill& skill, const MercSkillGrowData& level) {
    std::string text = MakeStr("Lv.%d ", level.level);
    // The code below takes the first and last effect, so a skill without any must leave here.
    if (skill.effects.empty()) return text;
    // An active skill is described by its first effect alone: as an attack when it takes health
    // from enemies, as healing when it gives health to others than enemies, and in general words
    // otherwise.
    if (!skill.isPassive()) {
        const MercSkillEffectInfo& effect = *skill.effects.front();
        const bool isAttack =
            effect.target == MERC_SKILL_ENEMIES && effect.effectType == MERC_SKILL_HP && effect.type == 2;
        const bool isHeal =
            effect.target != MERC_SKILL_ENEMIES && effect.effectType == MERC_SKILL_HP && effect.type == 1;
        text += textOf(isAttack ? "SCRIPT_MERC_SKILL_DP_20"
                       : isHeal ? "SCRIPT_MERC_SKILL_DP_21"
                                : "SCRIPT_MERC_SKILL_DP_23");
        // A ratio goes before an amount, so a level that has both shows just the ratio; one that
        // has neither ends with the wording.
        if (level.ratio > 0) return text + " " + textOf("SCRIPT_MERC_SKILL_DP_22", level.ratio);
        return level.amount > 0 ? text + " " + textOf("SCRIPT_MERC_SKILL_DP_24", level.amount) : text;
    }
    constexpr const char* kWhose[] = {"SCRIPT_MERC_SKILL_DP_01", "SCRIPT_MERC_SKILL_DP_02", "SCRIPT_MERC_SKILL_DP_03"};
    const int target = skill.effects.front()->target;
    // A target outside the table gets no word, and the line goes on with the effects.
    if (target >= 0 && target < static_cast<int>(std::size(kWhose))) text += textOf(kWhose[target]) + " ";
    for (size_t i = 0; i < skill.effects.size(); ++i) {
        // Their texts are numbered as the effects, from 4 on.
        const int effect = skill.effects[i]->effectType;
        // Within the range the text number is the effect plus 2, so effect 2 takes text 04. Drain
        // has a text of its own, 15, and all others share 16.
        const int number = effect >= MERC_SKILL_AD && effect <= MERC_SKILL_COOLTIME ? effect + 2
                           : effect == MERC_SKILL_DRAIN                             ? 15
                                                                                    : 16;
        text += textOf(MakeStr("SCRIPT_MERC_SKILL_DP_%02d", number));
        // A comma follows only the first of several effects; three of them read "A, B C".
        text += i == 0 && skill.effects.size() > 1 ? ", " : " ";
    }
    // A level has one number for all its effects, so a single word for up or down follows it,
    // taken from the last effect.
    const int last = skill.effects.back()->type;
    const std::string change = last == 1   ? textOf("SCRIPT_MERC_SKILL_DP_18")
                               : last == 2 ? textOf("SCRIPT_MERC_SKILL_DP_17")
                                           : "";
    if (level.ratio > 0) return text + textOf("SCRIPT_MERC_SKILL_DP_19", level.ratio, change);
    return level.amount > 0 ? text + MakeStr("%d %s", level.amount, change) : text;
}
