/*
 * Turns a hero or a monster into a fighter at the start of a battle, with full HP and its skills
 * ready. The battle index isn't set here.
 */
#include "battle/BattleObjectData.h"

#include "data/mercenary/MonsterDataManager.h"
#include "data/mercenary/sMERCENARY.h"

namespace {

// A real skill starts with cool time 0 and can be used at once. An id below 1 keeps id and cool
// time at -1, so `isReady` is false.
BattleObjectData::Skill readySkill(int id, int level) {
    return id < 1 ? BattleObjectData::Skill{.level = level} : BattleObjectData::Skill{id, 0, level};
}

}  // namespace

BattleObjectData fighterOf(const sMERCENARY& hero, int localIndex, const std::function<int(int)>& statOf) {
    const auto skillAt = [&](sMERCENARY::SkillSlot slot) {
        return readySkill(hero.skills[slot].skillId, hero.skills[slot].skillLevel);
    };
    BattleObjectData one;
    one.id = hero.npc_id;
    one.localIndex = localIndex;
    // The stats must be filled before `maxHp` is asked for the HP below.
    for (int type = RATE_HP; type < kRateTypes; ++type) one.stats[static_cast<size_t>(type)] = statOf(type);
    one.hp = one.maxHp();
    one.attackType = hero.AttackType;
    one.element = hero.properties;
    one.passive = skillAt(sMERCENARY::kPassive);
    one.skills = {skillAt(sMERCENARY::kActive1), skillAt(sMERCENARY::kActive2),
                  hero.isAwakened ? skillAt(sMERCENARY::kAwakening) : BattleObjectData::Skill()};
    return one;
}

BattleObjectData fighterOf(const MonsterData& monster, int localIndex) {
    BattleObjectData one;
    one.isAlly = false;
    one.id = monster.id;
    one.localIndex = localIndex;
    one.stats = monster.stats;
    one.hp = one.maxHp();
    one.attackType = monster.attackType;
    one.element = monster.element;
    // Level 0 means that `bonusOf` adds nothing to a monster's skills.
    one.passive = readySkill(monster.passiveSkill, 0);
    // The third slot stays empty.
    one.skills = {readySkill(monster.activeSkills[0], 0), readySkill(monster.activeSkills[1], 0)};
    return one;
}
