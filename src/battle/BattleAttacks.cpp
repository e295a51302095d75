// What skills and attacks do to whom.
#include <algorithm>
#include <cmath>

#include "battle/Battle.h"
#include "core/Order.h"
#include "data/mercenary/MercenarySkillDataManager.h"

namespace {

using Effect = MercSkillEffectInfo;

// The fighter's number that an effect names.
int statOf(const BattleObjectData& fighter, int effect) {
    // The place in this table is the effect's number, so the order of the entries must stay as it
    // is: number 2 reads RATE_AD. BattleEffects.cpp has the same table for the numbers it changes,
    // and the two must agree.
    constexpr int kStats[] = {-1, RATE_HP, RATE_AD, RATE_AP, RATE_AD_DEF, RATE_AP_DEF, RATE_SPEED, RATE_CRI,
                              RATE_CRI_AVOID, RATE_DEF, RATE_DEF_AVOID};
    const int* stat = at(kStats, effect);
    return stat ? fighter.stats.of(*stat) : 0;
}

// Relies on the order of the effect types: whatever is put between MERC_SKILL_DRAIN and
// MERC_SKILL_IGNORE_DEF is treated as a strike or a heal. What is neither this, nor instant, nor
// about cool time becomes a lasting effect in `useEffect`.
bool changesHp(const Effect& effect) {
    return effect.effectType == MERC_SKILL_HP ||
           (effect.effectType >= MERC_SKILL_DRAIN && effect.effectType <= MERC_SKILL_IGNORE_DEF);
}

// Both ends are excluded, so a new type between MERC_SKILL_COOLTIME and MERC_SKILL_DRAIN goes to
// `makeInstantPassive`.
bool isInstant(const Effect& effect) {
    return effect.effectType > MERC_SKILL_COOLTIME && effect.effectType < MERC_SKILL_DRAIN;
}

// Chances come as differences of two numbers and may be below 0; then nothing is drawn.
bool happens(int chance) { return chance > 0 && chance > randomPercent(); }

}  // namespace

// Gives battle indexes of those who stand, as seen from the user: for an enemy who aims at
// MERC_SKILL_ENEMIES, false == false picks the allies. A skill on oneself skips the draw and the
// count.
std::vector<int> Battle::getSkillTargetListByFunc(const BattleObjectData& user, const Effect& effect) const {
    if (effect.target == MERC_SKILL_SELF) return {user.battleIndex};
    std::vector<int> targets;
    for (const BattleObjectData& one : team(user.isAlly == (effect.target != MERC_SKILL_ENEMIES)).fighters)
        if (one.alive) targets.push_back(one.battleIndex);
    const size_t count = static_cast<size_t>(std::max(0, effect.targetCount));
    // Draws without repeating anybody: with 5 standing and a count of 2, place 0 is swapped with
    // one of 0 to 4, place 1 with one of 1 to 4, and the rest is cut off. If the count covers all
    // of them, they stay in the order of the team.
    for (size_t i = 0; i < count && count < targets.size(); ++i)
        std::swap(targets[i], targets[static_cast<size_t>(
                                  engine::randomBetween(static_cast<int>(i), static_cast<int>(targets.size()) - 1))]);
    if (count < targets.size()) targets.resize(count);
    return targets;
}

// What the level of a skill adds to its effect. The passive skill is looked at before the active
// ones; a skill that the fighter doesn't have, or has at level 0, adds nothing.
int Battle::bonusOf(const BattleObjectData& user, int skill, bool amount) const {
    const auto* own = user.passive.id == skill
                          ? &user.passive
                          : firstOf(user.skills, [=](const BattleObjectData::Skill& one) { return one.id == skill; });
    if (!own || own->level < 1) return 0;
    const std::vector<int> bonus =
        MercenarySkillDataManager::getInstance()->getPlusEffetValue(skill, own->level, amount);
    return bonus.empty() ? 0 : bonus.front();
}

void Battle::useEffect(const BattleObjectData& user, const MercSkill& skill, const Effect& effect,
                       BattleAction& action) {
    // An earlier effect of the same skill may have felled somebody, whose passive skill must no
    // longer count.
    updatePassive();
    const std::vector<int> targets = getSkillTargetListByFunc(user, effect);
    // Without a stat to count by, `valueInt` is a plain amount; otherwise `valueRatio` is a
    // percentage of that stat.
    const bool isAmount = effect.value == MERC_SKILL_NONE;
    const int bonus = bonusOf(user, skill.id, isAmount || effect.effectType == MERC_SKILL_COOLTIME);
    if (isInstant(effect)) return makeInstantPassive(user.isAlly, effect);
    // Slots without a skill are left alone, and a cool time stops at 0: 5 seconds with a change of
    // -8 give 0, not -3, so that `isReady` holds.
    if (effect.effectType == MERC_SKILL_COOLTIME) {
        for (int target : targets)
            for (size_t i = 0; i < m_rules.slowedSkills; ++i)
                if (BattleObjectData::Skill& one = fighter(target)->skills[i]; one.id >= 1)
                    one.coolTime = std::max(0, one.coolTime + effect.valueInt + bonus);
        return;
    }
    if (!changesHp(effect)) {
        // It is stored once for the side and not for each target, so the targets matter here just
        // by there being one.
        if (!targets.empty()) updateTurnEffect(user.isAlly, effect, bonusOf(user, skill.id, false));
        return;
    }
    // The boost comes first and the percentages of the effects build on it: 100 with a boost of 50
    // is 150, and a raise of 50 makes that 225. It is one copy for all targets, taken before the
    // first blow.
    const BattleObjectData attacker = withEffects(withBoost(user, bonusOf(user, skill.id, false)));
    for (int index : targets) {
        const BattleObjectData target = withEffects(*find(index));
        const BattleObjectData& source = effect.valueTarget == 0 || !m_rules.skillsLookAtTarget ? attacker : target;
        // The bonus belongs to the user's own numbers and is left out when the target's stat
        // counts. With a ratio of 150, a bonus of 25 and a stat of 200, the amount is 1.75 * 200 =
        // 350.
        const float part = static_cast<float>(effect.valueRatio + (&source == &attacker ? bonus : 0)) / 100;
        const float amount = isAmount ? static_cast<float>(effect.valueInt + bonus)
                                      : part * static_cast<float>(statOf(source, effect.value));
        if (effect.isHeal()) {
            setHp({.battleIndex = index, .damage = -static_cast<int>(std::floor(amount)), .type = HP_CHANGE_HEAL},
                  action);
            continue;
        }
        // The stat that the effect names decides which defence it meets; for a plain amount or
        // another stat the attack type of the user does.
        const bool isMagic =
            effect.value == MERC_SKILL_AP || (effect.value != MERC_SKILL_AD && attacker.attackType == 2);
        const BattleHit hit = strike(attacker, target,
                                     {.power = std::ceil(amount),
                                      .isMagic = isMagic,
                                      .isSureCritical = effect.effectType == MERC_SKILL_SURE_CRITICAL,
                                      .ignoresDefence = effect.effectType == MERC_SKILL_IGNORE_DEF});
        setHp(hit, action);
        // What the first target suffers heals all of the user's side who stand, each by the full
        // number and not by a share. A nullified blow has damage 0 and heals nobody.
        if (effect.effectType == MERC_SKILL_DRAIN && index == targets.front() && hit.damage > 0)
            for (const BattleObjectData& one : team(user.isAlly).fighters)
                if (one.alive)
                    setHp({.battleIndex = one.battleIndex, .damage = -hit.damage, .type = HP_CHANGE_HEAL}, action);
    }
}

void Battle::attack(const BattleObjectData& attacker, BattleAction& action) {
    updatePassive();
    // A copy, so that taking out the fallen leaves the team itself as it is.
    Fighters others = team(!attacker.isAlly).fighters;
    std::erase_if(others, [](const BattleObjectData& one) { return !one.alive; });
    const BattleObjectData* target = pick(others);
    if (!target) return;
    const BattleObjectData strong = withEffects(withBoost(attacker, 0));
    const bool isMagic = strong.attackType == 2;
    const int power = strong.stats[isMagic ? RATE_AP : RATE_AD];
    setHp(strike(strong, withEffects(*target), {.power = static_cast<float>(power), .isMagic = isMagic}), action);
}

// Both come with their effects.
BattleHit Battle::strike(const BattleObjectData& attacker, const BattleObjectData& target, const Blow& blow) const {
    BattleHit hit{.battleIndex = target.battleIndex, .type = HP_CHANGE_DAMAGE};
    float power = blow.power;
    float defence =
        blow.ignoresDefence ? 0 : static_cast<float>(target.stats[blow.isMagic ? RATE_AP_DEF : RATE_AD_DEF]);
    const int critical = attacker.stats[RATE_CRI] - target.stats[RATE_CRI_AVOID];
    // A sure critical skips the draw, but the attacker's rate must still exceed the target's
    // avoidance.
    if (blow.isSureCritical ? critical > 0 : happens(critical)) {
        power *= 2;
        hit.type = HP_CHANGE_CRITICAL;
    }
    // Critical and block may both happen, and then it shows as ordinary damage though both
    // doublings count. With power 100 and defence 30: plain 70, critical 170, blocked 40, both
    // 140.
    if (happens(target.stats[RATE_DEF] - attacker.stats[RATE_DEF_AVOID])) {
        defence *= 2;
        hit.isBlocked = true;
        hit.type = hit.type == HP_CHANGE_CRITICAL ? HP_CHANGE_DAMAGE : HP_CHANGE_BLOCK;
    }
    // The rate applies to what is left after the defence, and rounding comes last: (100 - 70) *
    // 1.25 = 37.5 becomes 38.
    const float damage = std::ceil((power - defence) * m_rules.elementRate(attacker, target));
    hit.damage = damage < 0 ? 1 : std::max(m_rules.leastDamage, static_cast<int>(damage));
    // Comes last, because a shield on the target's side overrides the least damage and a critical
    // alike.
    if (getInstantPassive(attacker.isAlly).isNullified) {
        hit.damage = 0;
        hit.type = HP_CHANGE_IGNORE;
    }
    return hit;
}

// Whoever is hit several times by one skill shows the sum.
void Battle::setHp(const BattleHit& hit, BattleAction& action) {
    BattleObjectData* one = fighter(hit.battleIndex);
    // The fallen stay as they are: no later heal of the same action brings them back.
    if (!one || !one->alive) return;
    one->hp = std::clamp(one->hp - hit.damage, 0, one->maxHp());
    one->alive = one->hp > 0;
    // One entry for each fighter, however often he is hit: 30 and then 20 show as 50, with the
    // type of the latter. The sum takes the full damage, even where his HP stopped at 0.
    BattleHit* shown =
        firstOf(action.hits, [&](const BattleHit& other) { return other.battleIndex == hit.battleIndex; });
    if (!shown) {
        action.hits.push_back(hit);
        // Callers fill in the battle index alone; the figure and the side come from the fighter.
        action.hits.back().localIndex = one->localIndex;
        action.hits.back().isAlly = one->isAlly;
        return;
    }
    shown->damage += hit.damage;
    shown->type = hit.type;
    shown->isBlocked = hit.isBlocked;
}
