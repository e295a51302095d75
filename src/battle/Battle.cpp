/*
 * Plays a fight between two teams, one action at a time. Fighters are added and strengthened
 * first; setFirstAttackForce() then builds the attack orders and picks the side that begins. act()
 * takes the next fighter of m_side, prefers one with a skill ready, and applies the skill or a
 * plain attack. It leaves m_side alone: a caller that steps through the fight changes sides with
 * attackForceSwitch(), while playFast() does so itself. The orders hold battle indices, not
 * pointers, so sorting the fighters does not upset them.
 */
#include "battle/Battle.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "core/Order.h"
#include "data/mercenary/CSynastryDataManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"

namespace {

const MercenarySkillDataManager& skillTable() { return *MercenarySkillDataManager::getInstance(); }

// An average, so numbers alone do not make a team faster.
float speedOf(const Battle::Fighters& fighters) {
    if (fighters.empty()) return 0;
    const float sum = std::accumulate(
        fighters.begin(), fighters.end(), 0.0f,
        [](float all, const BattleObjectData& one) { return all + static_cast<float>(one.stats[RATE_SPEED]); });
    return sum / static_cast<float>(fighters.size());
}

Battle::Fighters bySpeed(Battle::Fighters fighters) {
    sortBy(fighters, [](const BattleObjectData& one) { return one.stats[RATE_SPEED]; }, Order::falling);
    return fighters;
}

bool hasReadySkill(const BattleObjectData& one) {
    return one.alive && std::any_of(one.skills.begin(), one.skills.end(),
                                    [](const BattleObjectData::Skill& skill) { return skill.isReady(); });
}

}  // namespace

// The table counts in hundredths: 20 gives 0.2 here and a rate of 1.2 in plainElementRate(). The
// target's element goes first.
float BattleRules::affinity(const BattleObjectData& attacker, const BattleObjectData& target) {
    return static_cast<float>(CSynastryDataManager::Instance()->getValueByElement(target.element, attacker.element)) /
           100;
}

float BattleRules::plainElementRate(const BattleObjectData& attacker, const BattleObjectData& target) {
    return 1 + affinity(attacker, target);
}

// --- Getting ready

void Battle::add(BattleObjectData fighter) {
    // One counter serves both teams, so find() needs no side to tell fighters apart.
    fighter.battleIndex = ++m_lastIndex;
    team(fighter.isAlly).fighters.push_back(std::move(fighter));
}

// Rounds down: 15 at rate 1.5 becomes 22. A rate of zero or less changes nothing.
void Battle::amplify(float rate) {
    if (rate <= 0) return;
    for (Team& team : m_teams)
        for (BattleObjectData& one : team.fighters)
            for (int type : {RATE_AD, RATE_AP}) {
                int& stat = one.stats[static_cast<size_t>(type)];
                stat = static_cast<int>(std::floor(static_cast<float>(stat) * rate));
            }
}

// The highest bonus on the side counts for all its fighters; bonuses do not add up. With 10 and 15
// in the team, a fighter with 230 gains floor(34.5) = 34. Health is refilled even when there is no
// bonus, and a second call would raise the maximum again.
void Battle::raiseHp(BattleSide side) {
    Fighters& fighters = team(side == kAllies).fighters;
    int best = 0;
    for (const BattleObjectData& one : fighters) {
        const MercSkill* skill = skillTable().getSkill(one.passive.id);
        if (!skill) continue;
        const int bonus = bonusOf(one, skill->id, false);
        for (const MercSkillEffectInfo* effect : skill->effects)
            if (effect->effectType == MERC_SKILL_MAX_HP) best = std::max(best, effect->valueRatio + bonus);
    }
    for (BattleObjectData& one : fighters) {
        one.stats[RATE_HP] +=
            static_cast<int>(std::floor(static_cast<float>(best) / 100 * static_cast<float>(one.maxHp())));
        one.hp = one.maxHp();
    }
}

void Battle::setFirstAttackForce() {
    if (m_rules.fastestFirst)
        for (Team& team : m_teams) team.fighters = bySpeed(team.fighters);
    makeAttackOrderQueue();
    // Equal speeds let the allies begin. m_first stays put while m_side changes, so that
    // attackForceSwitch() can tell when a round is complete.
    m_first = m_side = speedOf(fighters(kAllies)) < speedOf(fighters(kEnemies)) ? kEnemies : kAllies;
}

void Battle::makeAttackOrderQueue() {
    for (Team& team : m_teams) {
        team.order.clear();
        for (const BattleObjectData& one : bySpeed(team.fighters))
            if (one.alive) team.order.push_back(one.battleIndex);
    }
}

// --- As it stands

const BattleObjectData* Battle::find(int battleIndex) const {
    for (const Team& team : m_teams)
        if (const auto* one = firstOf(team.fighters, [=](const auto& one) { return one.battleIndex == battleIndex; }))
            return one;
    return nullptr;
}

// The cast is sound because this method is not const, so neither are its fighters. The pointer
// lasts until the team's vector changes.
BattleObjectData* Battle::fighter(int battleIndex) {
    return const_cast<BattleObjectData*>(find(battleIndex));
}

// The allies are looked at first, so the enemies win if nobody stands on either side. playFast()
// negates the result, which relies on kNobody being zero.
BattleSide Battle::winner() const {
    const auto stands = [this](BattleSide side) {
        return std::any_of(fighters(side).begin(), fighters(side).end(), [](const auto& one) { return one.alive; });
    };
    return !stands(kAllies) ? kEnemies : !stands(kEnemies) ? kAllies : kNobody;
}

int Battle::hpOf(BattleSide side) const {
    return std::accumulate(fighters(side).begin(), fighters(side).end(), 0,
                           [](int sum, const BattleObjectData& one) { return sum + one.hp; });
}

int Battle::getFinishAttacker(BattleSide winner, bool includeFallen) const {
    Fighters able = fighters(winner);
    if (!includeFallen) std::erase_if(able, [](const BattleObjectData& one) { return !one.alive; });
    const BattleObjectData* one = pick(able);
    return one ? one->localIndex : -1;
}

// --- Turns

BattleAction Battle::act() {
    BattleAction action;
    action.side = m_side;
    // The first call moves the order on and the second may move it further, so they must run once
    // per action and in this sequence.
    const int next = getNextAttackerIndex(), ready = getSkillUsableCharIndex(next);
    BattleObjectData* actor = fighter(ready == -1 ? next : ready);
    if (!actor) return action;
    action.localIndex = actor->localIndex;
    // This can still be -1, for instance when an ally has just a heal ready and nobody is hurt. A
    // plain attack follows then.
    action.skill = ready == -1 ? -1 : chooseSkillAndSetCoolTime(*actor);
    const MercSkill* skill = skillTable().getSkill(action.skill);
    // Whole seconds, at least one: an animation time of 2500 counts as 2, and 700 as 1.
    action.seconds = skill ? std::max(1, skill->animationTime / 1000) : m_rules.attackSeconds;
    if (!skill)
        attack(*actor, action);
    else
        for (const MercSkillEffectInfo* effect : skill->effects) useEffect(*actor, *skill, *effect, action);
    return action;
}

void Battle::attackForceSwitch() {
    // A turn is over when the side that did not begin has acted, so one turn spans both sides.
    if (m_side != m_first) ++m_turnCount;
    m_side = m_side == kAllies ? kEnemies : kAllies;
}

void Battle::reduceSkillCoolTime(int seconds) {
    for (Team& team : m_teams)
        for (BattleObjectData& one : team.fighters)
            if (one.alive)
                for (BattleObjectData::Skill& skill : one.skills)
                    if (skill.coolTime > 0) skill.coolTime = std::max(0, skill.coolTime - seconds);
}

BattleSide Battle::playFast(int64_t seconds, int rest) {
    constexpr int kMostActions = 1000;
    int passed = 0;
    // Time is checked before an action, not during it: with 5 seconds and actions of 2, three are
    // played, at 5, 3 and 1 left. The cap ends the loop even if actions take no time. If both
    // sides still stand, the result is kNobody.
    for (int i = 0; i < kMostActions && !winner() && seconds > 0; ++i) {
        reduceSkillCoolTime(passed);
        const BattleAction action = act();
        seconds -= action.seconds;
        if (rest == 0)
            passed = action.seconds;
        else if (action.skill != -1)
            passed = rest;
        m_side = m_side == kAllies ? kEnemies : kAllies;
        ++m_turnCount;
    }
    return winner();
}

// --- Who acts, and how

int Battle::getNextAttackerIndex() {
    std::vector<int>& order = team(m_side == kAllies).order;
    std::erase_if(order, [this](int battleIndex) { return !find(battleIndex)->alive; });
    if (order.empty()) return -1;
    // The one whose turn it is goes to the back and is read from there: 1, 2, 3 becomes 2, 3, 1
    // and gives 1.
    std::rotate(order.begin(), order.begin() + 1, order.end());
    return order.back();
}

// Whoever has a skill ready goes first. Those who let him pass wait for another round.
int Battle::getSkillUsableCharIndex(int battleIndex) {
    Team& own = team(m_side == kAllies);
    const auto passes = [&own] {
        if (!own.order.empty()) std::rotate(own.order.begin(), own.order.begin() + 1, own.order.end());
    };
    const BattleObjectData* turn = find(battleIndex);
    if (!turn) return -1;
    if (hasReadySkill(*turn)) return battleIndex;
    // Say the order is 2, 3, 1 after fighter 1 was called, and only 3 has a skill ready. Passing 1
    // and then 2 turns it to 1, 2, 3, so 3 acts and 1 is next. If nobody is ready, every living
    // fighter passes once, which brings the order full circle, and 1 attacks.
    passes();
    for (const BattleObjectData& one : own.fighters) {
        if (!one.alive || one.battleIndex == battleIndex) continue;
        if (hasReadySkill(one)) return one.battleIndex;
        passes();
    }
    return -1;
}

// True when no living member is hurt, and so also for a side without any.
bool Battle::checkPartyHp(bool isAlly) const {
    return std::none_of(team(isAlly).fighters.begin(), team(isAlly).fighters.end(),
                        [](const BattleObjectData& one) { return one.alive && one.hp < one.maxHp(); });
}

int Battle::chooseSkillAndSetCoolTime(BattleObjectData& fighter) {
    std::vector<BattleObjectData::Skill*> heals, others;
    // Skills unknown to the table are left out, which the lookup of the cool time below depends
    // on. The lists point into the fighter's own skills, so that the change reaches him.
    for (BattleObjectData::Skill& skill : fighter.skills)
        if (skill.isReady() && skillTable().getSkill(skill.id))
            (skillTable().isHealSkill(skill.id) ? heals : others).push_back(&skill);
    const bool isHurt = !checkPartyHp(fighter.isAlly);
    // A creature that could heal in two ways cannot make up its mind.
    if (!fighter.isAlly && !m_rules.enemiesAreHeroes && heals.size() > 1) heals.clear();
    // Healing goes before other skills as soon as one living member, the fighter included, lacks
    // any health.
    BattleObjectData::Skill* chosen = isHurt && !heals.empty() ? pick(heals) : pick(others);
    // And the only skill that it has ready it uses, needed or not.
    if (!fighter.isAlly && !m_rules.enemiesAreHeroes && others.empty() && heals.size() == 1) chosen = pick(heals);
    if (!chosen) return -1;
    chosen->coolTime = skillTable().getSkill(chosen->id)->coolTime;
    return chosen->id;
}
