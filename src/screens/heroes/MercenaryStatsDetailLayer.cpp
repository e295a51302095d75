/*
 * Puts a list of numbers on a wooden board: the level first, then each major stat with its total
 * and the share that comes from gear. The constructor only builds the empty list and asks for the
 * equipment; setLabelData fills it when called back, looking the hero up by index.
 */
#include "screens/heroes/MercenaryStatsDetailLayer.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "engine/Sprite.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

MercenaryStatsDetailLayer::MercenaryStatsDetailLayer(int hero) : m_hero(hero) {
    Sprite* board = addPicture(this, "UI_Resources_Q/Image_Manage/all_numbers", points(0, 0), {0, 0});
    if (!board) return;
    setSize(board->size());
    m_list = addStatList(board, StatLook::onWood({190, 168}), points(5, 8));
    // Comes last, since the callback writes into m_list. Without the board picture the constructor
    // has already returned, so setLabelData is never registered with a null list.
    MercenaryEquipmentDataManager::getInstance()->initMyEquipment({this, &MercenaryStatsDetailLayer::setLabelData});
}

void MercenaryStatsDetailLayer::setLabelData() {
    const sMERCENARY* one = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(m_hero);
    if (!one) return;
    const auto* stats = MercenaryStatManager::getInstance();
    const int most =
        MercenaryAbilityManager::getInstance()->getMaxLevelByGrade(one->job, one->grade, one->limitBreakLevel);
    // The level reads as current over highest, such as 12/30, where the highest depends on job,
    // grade and limit break.
    std::vector<StatLine> lines{{textOf("MERCENARY_INFO_02"), MakeStr("%d/%d", one->level, most)}};
    for (const int type : CMercenaryDataManager::getMajorStatList())
        lines.push_back({statName(type), KivoUtility::getPriceString(stats->getMercenaryTotalStat(m_hero, type)),
                         changeText(stats->getMercenaryEquipStat(m_hero, type))});
    m_list->show(lines);
}

// Takes the first hero of grades 1 to 7; a player without one gives null, and no panel opens.
static TourStop stop{"hero numbers", []() -> Node* {
                         const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(1, 7);
                         if (heroes.empty()) return nullptr;
                         auto* panel = new MercenaryStatsDetailLayer(heroes.front()->localIndex);
                         openOnFloor(panel, {.tag = Tag::named});
                         return panel;
                     }};
