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
#include "screens/heroes/MercenaryEquipmentLayer.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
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
    if (!row || hero.grade < kLeast) {
        addText(this, textOf(row ? "SCRIPT_MERC_AWAKEN_12" : "SCRIPT_MERC_AWAKEN_03"), part(0.5, 0.5),
                {.size = 13, .box = {220, 0}});
        return;
    }
    addFace(this, "/Icon_Resources/Mercenary_thumb", hero.thumb, points(28, 234), 44);
    addText(this, textOf("SCRIPT_MERC_AWAKEN_04", hero.nickname), points(60, 244),
            {.size = 13, .maxWidth = 190, .anchor = {0, 0.5f}});
    constexpr const char* kNotes[] = {"SCRIPT_MERC_AWAKEN_01", "SCRIPT_MERC_AWAKEN_02", "SCRIPT_MERC_AWAKEN_11"};
    for (double y = 190; const char* note : kNotes) {
        addText(this, textOf(note), points(10, y), {.size = 11, .maxWidth = 150, .anchor = {0, 0.5f}});
        y -= 34;
    }
    addSkills(screen, *row);

    m_stats = addPicture(this, picture("awaken_stats"), points(60, 60), {0, 0}, 2);
    if (m_stats) {
        std::vector<StatLine> gains;
        for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type)
            gains.push_back({statName(type), "+" + std::to_string(row->stats.of(type))});
        addText(m_stats, textOf("SCRIPT_MERC_AWAKEN_10"), part(0.5, 0.91), {.size = 12});
        addStatList(m_stats, StatLook::onPaper({136, 130}), points(8, 8))->show(gains);
        m_stats->setVisible(false);
    }
    screen.addPictureButton(this, picture("key_small"), textOf("SCRIPT_MERC_AWAKEN_10"), points(205, 190),
                            {this, [this] { m_stats->setVisible(!m_stats->isVisible()); }});

    const bool hasAll = hero.isAwakened || addMaterials(*row);
    const bool canAwaken = hasAll && !hero.isAwakened;
    auto* button = screen.addPictureButton(this, picture(canAwaken ? "key_best" : "key_sell"),
                                           textOf(hero.isAwakened ? "SCRIPT_MERC_AWAKEN_09" : "SCRIPT_MERC_AWAKEN_05"),
                                           points(212, 26), {this, &AwakenLayer::awaken});
    if (button && !canAwaken) button->setEnable(false);
}

void AwakenLayer::addSkills(UIBasePopup& screen, const sMERCENARY_AWAKEN_STAT& row) {
    const auto* skills = MercenarySkillDataManager::getInstance();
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
    for (double x = 176; const int id : row.skillAdv) {
        add(id, x, 122);
        x += 32;
    }
}

bool AwakenLayer::addMaterials(const sMERCENARY_AWAKEN_STAT& row) {
    bool hasAll = true;
    for (double x = 24; const auto& needed : row.materials) {
        if (needed.id > 0) {
            const MaterialNeed need({needed.id, needed.quantity});
            Sprite* place = addPicture(this, picture("material"), points(x, 28));
            if (need.row) put(need.icon(26), place, part(0.5, 0.6));
            addText(place, need.text(), part(0.5, 0.18),
                    {.size = 9, .color = need.isShort() ? kShort : kDark, .maxWidth = 38, .z = 1});
            hasAll = hasAll && !need.isShort();
        }
        x += 43;
    }
    return hasAll;
}

void AwakenLayer::onTouchSkillBtn(int id) {
    if (m_skill) m_skill->removeFromParent();
    m_skill = nullptr;
    m_shownSkill = id == m_shownSkill ? -1 : id;
    const MercSkill* skill = MercenarySkillDataManager::getInstance()->getSkill(m_shownSkill);
    if (!skill) return;
    m_skill = addPicture(this, picture("awaken_skill"), points(10, 56), {0, 0}, 2);
    addText(m_skill, skill->name, part(0.5, 0.74), {.size = 12, .maxWidth = 220});
    addText(m_skill, skill->description, part(0.5, 0.34), {.size = 10, .maxWidth = 220});
}

void AwakenLayer::awaken() {
    ask(textOf("SCRIPT_MERC_AWAKEN_06"),
        {this, [this] { KivoSendDataMercenary::sendDataMercAwaken(m_hero, m_number); }});
}
