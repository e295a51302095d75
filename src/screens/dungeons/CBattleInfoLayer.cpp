/*
 * Weighs the player's deck against a dungeon's monsters by battle points and shows who waits
 * there. Loading the layout makes createControl build the nodes, which addMonsters and Update then
 * fill, so both must come after it. Update can be called again for another deck strength: it
 * refreshes the odds picture and label, and it also draws success or failure anew, which isSuccess
 * then reports.
 */
#include "screens/dungeons/CBattleInfoLayer.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/DungeonDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Shield.h"

namespace {

constexpr Color kGrey{120, 110, 100, 255}, kRed{200, 40, 40, 255}, kOrange{190, 100, 10, 255}, kGreen{50, 120, 30, 255};

struct Odds {
    int picture;             // 0 none
    const char* text;
    Color color;
};
// Levels 0 and 1 share the worst odds, 3 and 4 the best. An unknown level keeps the red text but
// has picture 0, which makes Update hide the image.
Odds oddsOf(int level) {
    switch (level) {
        case 0:
        case 1: return {1, "WORLDMAP_DUNGEON_TEXT_01", kRed};
        case 2: return {2, "WORLDMAP_DUNGEON_TEXT_02", kOrange};
        case 3:
        case 4: return {3, "WORLDMAP_DUNGEON_TEXT_03", kGreen};
        default: return {0, "WORLDMAP_DUNGEON_TEXT_01", kRed};
    }
}

void addPortrait(Node* parent, const MonsterData& monster, Place place) {
    Node* face =
        put(KivoUtility::createDownloadSprite("/Icon_Resources/Monster", monster.thumb, {54, 54}, {0.5f, 0.5f}), parent,
            place);
    // The element badge is a child of the face, so its place is a part of the face's size. An
    // element of 0 or less has no badge.
    if (face && monster.element > 0)
        addPicture(face, MakeStr("UI_Resources_Q/Image_Manage/element_%02d", monster.element), part(0.86, 0.14),
                   {0.5f, 0.5f}, 5);
}

}  // namespace

CBattleInfoLayer::CBattleInfoLayer(const DungeonData& dungeon, bool isOpen) : m_dungeon(dungeon), m_isOpen(isOpen) {
    // Summed before load, because createControl prints the sum while the layout is being built.
    for (const MonsterData* one : MonsterDataManager::getInstance()->getMonsterListByDungeonId(dungeon.id))
        m_monsterBattlePoint += one->stats[RATE_BATTLE_POINT];
    load("UI_Resources_Q/Xml/worldmap3.xml");
    addMonsters();
    // No deck is known yet, so 0 points fill the label that createControl left empty.
    Update(0);
}

void CBattleInfoLayer::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("bg"):
            m_bg = createSprite("bg");
            shield(m_bg.get());
            addText(m_bg, textOf("WORLDMAP_DUNGEON_RECOMMAND_BP", KivoUtility::getPriceString(m_monsterBattlePoint)),
                    part(0.28, 0.68), {.size = 12, .maxWidth = 122, .anchor = {0, 0.5f}});
            m_oddsLabel = addText(m_bg, "", part(0.28, 0.34), {.size = 11, .anchor = {0, 0.5f}});
            break;
        case hashStr("layer_detail"): closeByTouch(m_detail = createSprite("layer_detail", false)); break;
        case hashStr("odds"): m_oddsImage = createSprite("odds"); break;
        case hashStr("btn_detail"):
            // m_detail is looked up at the touch and not here, so the button may stand before
            // layer_detail in the layout.
            makeButton(r, {this, [this] { if (m_detail) m_detail->setVisible(!m_detail->isVisible()); }}, this);
            break;
        default: createSprite(r->id.c_str());
    }
}

void CBattleInfoLayer::addMonsters() {
    constexpr size_t kCards = 3;
    auto monsters = MonsterDataManager::getInstance()->getMonsterListByDungeonId(m_dungeon.id);
    // Also guards front() below and the size minus one further down, which would wrap around for
    // an empty list.
    if (monsters.empty()) return;
    addPortrait(m_bg, *monsters.front(), part(0.13, 0.5));
    addText(m_detail, m_dungeon.tip, part(0.5, 0.14), {.size = 11, .color = {138, 84, 48, 255}, .maxWidth = 300});
    monsters.resize(std::min(monsters.size(), kCards));
    // Centres the row around 0.5 with steps of 0.3: three cards stand at 0.2, 0.5 and 0.8, two at
    // 0.35 and 0.65, one at 0.5.
    double x = 0.5 - 0.15 * static_cast<double>(monsters.size() - 1);
    for (const MonsterData* one : monsters) {
        Sprite* card = addPicture(m_detail, "UI_Resources_Q/Image_World/monster_box", part(x, 0.62));
        // Moves on before the null check, so a card without a picture leaves a gap and the others
        // keep their places.
        x += 0.3;
        if (!card) continue;
        addPortrait(card, *one, part(0.5, 0.5));
        addText(card, MakeStr("Lv.%d", one->level), part(0.5, 1.12), {.size = 10});
        addText(card, one->name, part(0.5, -0.14), {.size = 11, .maxWidth = 94});
    }
}

void CBattleInfoLayer::closeDetail() {
    if (m_detail) m_detail->setVisible(false);
}

void CBattleInfoLayer::Update(int playerBattlePoint) {
    const int most = std::max(playerBattlePoint, m_monsterBattlePoint);
    // Dividing by the stronger side caps the chance at 100: 800 against 1000 gives 80, 1500
    // against 1000 gives 100. The product is taken in 64 bits so that large points don't overflow.
    const int chance = playerBattlePoint < 1 ? 0 : static_cast<int>(int64_t{playerBattlePoint} * 100 / most);
    m_isSuccess = engine::randomBetween(0, 100) <= chance;
    // Not capped, unlike the chance: 1500 against 1000 gives 150, so getWinRateLevel can tell a
    // stronger deck from an equal one. Zero on either side gives 0 and avoids a division by zero.
    const int percent = playerBattlePoint < 1 || m_monsterBattlePoint < 1
                            ? 0
                            : static_cast<int>(int64_t{playerBattlePoint} * 100 / m_monsterBattlePoint);
    const Odds odds = oddsOf(KivoRuleData::sharedData()->getWinRateLevel(percent));
    if (m_oddsImage) {
        m_oddsImage->setVisible(odds.picture != 0 && m_isOpen);
        if (odds.picture)
            m_oddsImage->setPicture(KivoUtility::getImageFileFullPath(
                MakeStr("UI_Resources_Q/Image_World/character_level_%d.png", odds.picture)));
    }
    if (!m_oddsLabel) return;
    m_oddsLabel->setText(textOf(m_isOpen ? odds.text : "WORLDMAP_DUNGEON_IMPOSSIBLE_EXPLORE"));
    m_oddsLabel->setTextColor(m_isOpen ? odds.color : kGrey);
}
