/*
 * Shows a hero from the book as a card, a list of major stats and up to a few skills, each on its
 * own board of the layout. All of it is read from a private copy of the hero, since he need not
 * belong to the player. The layout's ids steer which part is built, and ids without a case become
 * plain pictures.
 */
#include "screens/heroes/PopupDictionaryMercInfo.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroCard.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

PopupDictionaryMercInfo::PopupDictionaryMercInfo(const sMERCENARY& hero) : m_hero(hero) {
    // The copy is changed before load, because the controls built from the layout read it. The
    // caller's hero stays as he was.
    m_hero.localIndex = -1;  // as nobody's
    // A level of 0 becomes 1, higher ones are kept.
    m_hero.level = std::max(1, m_hero.level);
    load("UI_Resources_Q/Xml/manage_E4_popup.xml");
}

void PopupDictionaryMercInfo::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("btn_close"): makeButton(r, {this, &PopupDictionaryMercInfo::BackToGamePlay}, this); break;
        case hashStr("merc_bg"): put(make<HeroCard>(m_hero), createSprite("merc_bg"), points(0, 0), {0, 0}); break;
        case hashStr("merc_state"): showStats(createSprite("merc_state")); break;
        case hashStr("merc_skill"): showSkills(createSprite("merc_skill")); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupDictionaryMercInfo::showStats(Node* board) {
    std::vector<StatLine> lines;
    for (const int stat : CMercenaryDataManager::getMajorStatList())
        lines.push_back({statName(stat), KivoUtility::getPriceString(worthOf(m_hero, stat))});
    if (!board) return;
    addText(board, textOf("MERCENARY_INFO_01"), points(board->size().width / 2, board->size().height - 11),
            {.size = 12});
    // The list is 16 narrower than the board, 8 on either side, and 34 lower: 8 beneath it and 26
    // above, where the title is centred 11 under the edge.
    addStatList(board, StatLook::onWood({board->size().width - 16, board->size().height - 34}), points(8, 8))
        ->show(lines);
}

void PopupDictionaryMercInfo::showSkills(Node* board) {
    constexpr float kIcon = 34, kRow = 74;
    if (!board) return;
    float y = board->size().height - 24;
    for (int slot = 0; slot <= sMERCENARY::kActive2; ++slot) {
        const MercSkill* skill =
            MercenarySkillDataManager::getInstance()->getSkill(m_hero.skills[static_cast<size_t>(slot)].skillId);
        // A slot without a skill leaves y alone, so the next skill moves up and no gap shows.
        if (!skill) continue;
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Skill", skill->icon, {kIcon, kIcon}, {0.5f, 0.5f}),
            board, points(24, y));
        addText(board, skill->name, points(46, y + 8), {.size = 12, .maxWidth = 118, .anchor = {0, 0.5f}});
        addText(board, textOf(slot == sMERCENARY::kPassive ? "MERCENARY_SKILL_PASSIVE" : "MERCENARY_SKILL_ACTIVE"),
                points(46, y - 8), {.size = 9, .color = {100, 63, 32, 255}, .anchor = {0, 0.5f}});
        // Hangs down from y - 20. The next icon is centred 74 lower and reaches 17 above its
        // centre, to y - 57, so a description has 37 points before it touches the next row.
        addText(board, skill->description, points(8, y - 20),
                {.size = 9, .box = {156, 0}, .alignX = engine::AlignX::left, .anchor = {0, 1}});
        y -= kRow;
    }
}

static TourStop stop{"hero of the book", [] {
                         return openPopup(new PopupDictionaryMercInfo(
                             *CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(196)));
                     }};
