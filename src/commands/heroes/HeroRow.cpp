/*
 * Turns the positional rows of answers into sMERCENARY values and writes fight progress into the
 * player's roster. heroOf starts from the table copy that newHero makes, lays the row's places
 * over it, and leaves the skills to takeSkillLevels and awaken. The copy enters no roster here,
 * the caller adds it, but the gear is noted at once under the hero's local index. takeProgress
 * alone changes heroes whom the player already has.
 */
#include "commands/heroes/HeroRow.h"

#include "data/mercenary/MercenaryAbilityManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/player/PlayerNotes.h"

void takeProgress(Row rows) {
    PlayerNotes& player = *PlayerNotes::sharedData();
    auto* heroes = CMercenaryDataManager::Instance();
    if (!rows.isList()) return;
    player.clearMercLevelupData();
    for (Row row : rows) {
        const sMERCENARY* hero = heroes->getMyMercenaryDataByLocalIdx(row.integer(0, -1));
        if (!hero) continue;
        // Noted before the update below, so that the level and experience from before the answer
        // are kept.
        player.setMercLevelupData(hero->localIndex, hero->level, hero->exp);
        const int level = row.integer(1, -1);
        // A level of -1 means unchanged: [12, -1, 340] leaves hero 12 at level 7 if he had 7, with
        // experience 340.
        heroes->setMercenaryCurrentLvExp(hero->localIndex, level == -1 ? hero->level : level, row.integer(2));
    }
}

void takeSkillLevels(sMERCENARY& hero, Row levels) {
    // A short list leaves the remaining slots as they were, and surplus levels are ignored.
    for (int slot = 0; slot < sMERCENARY::kSkillSlots && slot < levels.size(); ++slot)
        hero.skills[static_cast<size_t>(slot)].skillLevel = levels.integer(slot);
}

void awaken(sMERCENARY& hero) {
    hero.isAwakened = true;
    const sMERCENARY_AWAKEN_STAT* row = MercenaryAbilityManager::getInstance()->getMercAwakenData(hero.NO);
    // Without a row in the awakening table he still counts as awakened, but keeps his skill ids.
    for (size_t slot = 0; row && slot < row->skillAdv.size(); ++slot) hero.skills[slot].skillId = row->skillAdv[slot];
}

std::optional<sMERCENARY> newHero(int npcId, int localIndex) {
    const sMERCENARY* row = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId);
    if (!row) return std::nullopt;
    // A copy, so that changes to this hero never reach the table.
    sMERCENARY hero = *row;
    hero.localIndex = localIndex;
    hero.level = 1;
    return hero;
}

std::optional<sMERCENARY> heroOf(Row row, HeroTail tail) {
    enum {
        kNpc,
        kIndex,
        kStart = 11,
        kEnd,
        kWorking,
        kArranged,
        kExp = 17,
        kGear,
        kLevel = 25,
        kSkills,
        kAwakened,
        kEnchant,
        kGauge,
        kLimitBreak
    };
    std::optional<sMERCENARY> hero = newHero(row.integer(kNpc), row.integer(kIndex));
    if (!hero) return hero;
    hero->startTime = row.number(kStart, hero->startTime);
    hero->endTime = row.number(kEnd, hero->endTime);
    hero->isWorking = row.number(kWorking) != 0;
    hero->isArranged = row.number(kArranged) != 0;
    hero->exp = row.integer(kExp);
    hero->level = row.integer(kLevel);
    takeSkillLevels(*hero, row.row(kSkills));
    if (row.number(kAwakened) == 1) awaken(*hero);
    hero->enchantLevel = row.integer(kEnchant);
    if (tail == HeroTail::own) hero->enchantGauge = row.integer(kGauge);
    // A borrowed hero's row has no gauge, so his broken limits stand at place 29, an own hero's at
    // 30.
    hero->limitBreakLevel = row.integer(tail == HeroTail::own ? kLimitBreak : kGauge);
    MercenaryEquipmentDataManager::getInstance()->addMercenaryPartDatas(hero->localIndex, row.row(kGear));
    return hero;
}
