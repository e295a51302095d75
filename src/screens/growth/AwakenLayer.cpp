/*
 * Builds the page about a hero's awakening: his face, notes, skill buttons, a hidden bubble with
 * the stat gains, the materials and the button that asks and then sends the command. It is laid
 * out once, in the constructor, from the hero as he is at that moment. addMaterials() keeps the
 * first material that is short in m_missing, which decides both how the button looks and what
 * awaken() does. The stat bubble and the skill bubble share the page, and opening either one
 * closes the other.
 */
#include "screens/growth/AwakenLayer.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/sMERCENARY.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"
#include "ui/UIBasePopup.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/StatList.h"

namespace {

std::string picture(const char* name) {
    return MakeStr("UI_Resources_Q/Image_Manage/%s", name);
}

constexpr Color kDark{57, 32, 12, 255}, kShort{173, 42, 25, 255};

Sprite* addFace(Node* parent, const char* folder, const std::string& file, Place place, float size) {
    Sprite* frame = addPicture(parent, picture("skill"), place);
    put(KivoUtility::createDownloadSprite(folder, file, {size, size}, {0.5f, 0.5f}), frame, part(0.5, 0.5));
    return frame;
}

}  // namespace

AwakenLayer::AwakenLayer(UIBasePopup& screen, const sMERCENARY& hero) : m_hero(hero.localIndex), m_number(hero.NO) {
    constexpr int kLeast = 5;  // the grade
    setSize(MercenaryEquipmentLayer::kPage);
    const auto* row = MercenaryAbilityManager::getInstance()->getMercAwakenData(hero.NO);
    // A missing row is told before a low grade. In both cases the text is all there is: no buttons
    // are made and m_stats stays null.
    if (!row || hero.grade < kLeast) {
        addText(this, textOf(row ? "SCRIPT_MERC_AWAKEN_12" : "SCRIPT_MERC_AWAKEN_03"), part(0.5, 0.5),
                {.size = 13, .box = {220, 0}});
        return;
    }
    addFace(this, "/Icon_Resources/Mercenary_thumb", hero.thumb, points(28, 234), 44);
    addText(this, textOf("SCRIPT_MERC_AWAKEN_04", hero.nickname), points(60, 244),
            {.size = 13, .maxWidth = 190, .anchor = {0, 0.5f}});
    constexpr const char* kNotes[] = {"SCRIPT_MERC_AWAKEN_01", "SCRIPT_MERC_AWAKEN_02", "SCRIPT_MERC_AWAKEN_11"};
    // The notes stand at y = 190, 156 and 122. The stats button and the two rows of skills use the
    // same heights, so these numbers have to move together.
    for (double y = 190; const char* note : kNotes) {
        addText(this, textOf(note), points(10, y), {.size = 11, .maxWidth = 150, .anchor = {0, 0.5f}});
        y -= 34;
    }
    addSkills(screen, *row);

    m_stats = addPicture(this, picture("awaken_stats"), points(60, 60), {0, 0}, 2);
    if (m_stats) {
        std::vector<StatLine> gains;
        for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type)
            gains.push_back({statName(type), "+" + KivoUtility::getPriceString(row->stats.of(type))});
        addText(m_stats, textOf("SCRIPT_MERC_AWAKEN_10"), part(0.5, 0.92), {.size = 12});
        StatLook look = StatLook::onPaper({136, 0});
        look.line = 12;
        // As tall as all its lines together: ten gains at 12 each make 120.
        look.view.height = look.line * static_cast<float>(gains.size());
        addStatList(m_stats, look, points(8, 14))->show(gains);
        m_stats->setVisible(false);
        closeByTouch(m_stats, {}, 1);
    }
    screen.addPictureButton(this, picture("key_small"), textOf("SCRIPT_MERC_AWAKEN_10"), points(205, 190),
                            {this, &AwakenLayer::toggleStats});

    // Has to come before canAwaken, which reads m_missing. For an awakened hero the materials are
    // left out and m_missing stays empty.
    if (!hero.isAwakened) addMaterials(*row);
    const bool canAwaken = !hero.isAwakened && !m_missing;
    auto* button = screen.addPictureButton(this, picture("key_best"),
                                           textOf(hero.isAwakened ? "SCRIPT_MERC_AWAKEN_09" : "SCRIPT_MERC_AWAKEN_05"),
                                           points(212, 26), {this, &AwakenLayer::awaken});
    if (!button || canAwaken) return;
    // An awakened hero's button is truly disabled. One that lacks material only looks off and
    // still takes the tap, so that awaken() can tell what is missing.
    if (hero.isAwakened) button->setEnable(false);
    else button->setLooksOff(true);
}

void AwakenLayer::addSkills(UIBasePopup& screen, const sMERCENARY_AWAKEN_STAT& row) {
    const auto* skills = MercenarySkillDataManager::getInstance();
    // An id the manager does not know gets no button. The caller moves x on all the same, so its
    // place stays empty and the others keep theirs.
    const auto add = [&](int id, double x, double y) {
        const MercSkill* skill = skills->getSkill(id);
        auto* button = skill ? screen.addPictureButton(this, picture("skill_small"), "", points(x, y),
                                                       {this, [this, id] { onTouchSkillBtn(id); }})
                             : nullptr;
        if (button)
            put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {24, 24}, {0.5f, 0.5f}), button,
                part(0.5, 0.5));
    };
    add(row.skill, 176, 156);
    // The advanced skills start below the first one and go right by 32: x = 176, 208, 240.
    for (double x = 176; const int id : row.skillAdv) {
        add(id, x, 122);
        x += 32;
    }
}

void AwakenLayer::addMaterials(const sMERCENARY_AWAKEN_STAT& row) {
    for (double x = 24; const auto& needed : row.materials) {
        // An id of 0 or less is an empty slot. Nothing is drawn, but x still moves on, so the
        // third slot is at 24 + 2 * 43 = 110 whether or not the second is filled.
        if (needed.id > 0) {
            const MaterialNeed need({needed.id, needed.quantity});
            Node* place = addPicture(this, picture("material"), points(x, 28));
            if (need.row) put(need.icon(26), place, part(0.5, 0.6));
            addText(place, need.text(), part(0.5, 0.18),
                    {.size = 9, .color = need.isShort() ? kShort : kDark, .maxWidth = 38, .z = 1});
            // Later shortages do not replace the first, so the player is told of one material at a
            // time.
            if (need.isShort() && !m_missing) m_missing.emplace(need);
        }
        x += 43;
    }
}

void AwakenLayer::toggleStats() {
    if (!m_stats) return;
    m_stats->setVisible(!m_stats->isVisible());
    if (m_stats->isVisible()) m_skill.close();  // one bubble at a time
}

void AwakenLayer::onTouchSkillBtn(int id) {
    m_skill.toggle(this, id, points(10, 50));
    // A tap that closes the skill bubble leaves the stats as they are.
    if (m_stats && m_skill.isOpen()) m_stats->setVisible(false);
}

void AwakenLayer::awaken() {
    // Tested before the question, so a hero short of material is never sent. The name of the
    // dungeon is left empty when none drops the material.
    if (m_missing) {
        const DungeonData* place = RecipeMtrlManager::getInstance()->getDropDungeon(m_missing->id);
        return tell(textOf("MATERIAL_MISSING", m_missing->name(), place ? place->name : ""));
    }
    // The command goes out only from the answer to this question, not from the tap on the button.
    ask(textOf("SCRIPT_MERC_AWAKEN_06"),
        {this, [this] { KivoSendDataMercenary::sendDataMercAwaken(m_hero, m_number); }});
}
