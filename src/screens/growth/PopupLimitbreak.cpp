/*
 * Compares a hero at his present highest level with the same hero two levels further on, and asks
 * whether to go ahead. The constructor does all the work: it finds the hero by local index, fills
 * a stat list, and leaves a yes callback that sends the request and closes the popup.
 */
#include "screens/growth/PopupLimitbreak.h"

#include "commands/heroes/KivoSendDataMercenary.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/StatList.h"

PopupLimitbreak::PopupLimitbreak(int index, int food) : CommonPopup(kYesNo, kWide) {
    constexpr int kMoreLevels = 2;
    constexpr Color kRed{173, 42, 25, 255};
    const sMERCENARY* hero = CMercenaryDataManager::Instance()->getMyMercenaryDataByLocalIdx(index);
    // With no such hero the popup stays bare, and the callback that sends the request is not
    // hooked up.
    if (!hero) return;
    const int now =
        MercenaryAbilityManager::getInstance()->getMaxLevelByGrade(hero->job, hero->grade, hero->limitBreakLevel);
    const int then = now + kMoreLevels;
    std::vector<StatLine> lines{{textOf("MERCENARY_INFO_05"), std::to_string(then), changeText(kMoreLevels)}};
    for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type) {
        // Both levels go through the same lookup, so the gain is a plain difference: 1200 at
        // `then` and 1150 at `now` give a line of 1200 with a change of 50.
        const auto with = [&](int level) {
            return MercenaryStatManager::getInstance()->getMercenaryBodyAndLevelStat(hero->npc_id, level, type);
        };
        lines.push_back({statName(type), KivoUtility::getPriceString(with(then)), changeText(with(then) - with(now))});
    }
    addText(this, textOf("SCRIPT_MERC_LIMIT_BREAK_13"), part(0.5, 0.88), {.size = 13});
    addStatList(this, StatLook::onPaper({280, 100}), points(35, 106))->show(lines);
    addText(this, textOf("SCRIPT_MERC_LIMIT_BREAK_02"), part(0.5, 0.37), {.size = 11, .maxWidth = 300});
    addText(this, textOf("SCRIPT_MERC_LIMIT_BREAK_11"), part(0.5, 0.3), {.size = 10, .color = kRed, .maxWidth = 300});
    m_yesCallback = {this, [this, index, food] {
                         KivoSendDataMercenary::sendDataMercLimitBreak(index, food);
                         BackToGamePlay();
                     }};
}

static TourStop stop{
    "hero limit question", []() -> Node* {
        const auto heroes = CMercenaryDataManager::Instance()->getListByGrade(3, 7);
        // One hero is raised and the other is the food, so front() and back() must differ; with
        // fewer than two there is nothing to show.
        return heroes.size() < 2 ? nullptr
                                 : openPopup(new PopupLimitbreak(heroes.front()->localIndex, heroes.back()->localIndex),
                                             {.tag = Tag::dialog});
    }};
