// Effects that last: passive skills, which count while their owner stands, and what skills leave behind for some turns.
#include <algorithm>
#include <cmath>

#include "battle/Battle.h"
#include "core/Order.h"
#include "data/mercenary/MercenarySkillDataManager.h"

namespace {

using Effect = MercSkillEffectInfo;

// kNeutral answers to both searches in `getInstantPassive`, for a shield and for a boost.
enum Type { kRaises = 1, kLowers = 2, kNullifies = 3, kBoosts = 4, kNeutral = 5 };  // of an effect

// Tells whether two effects are of one kind, so that they add up or prolong each other. The ratio
// isn't compared, as it is what may differ between them.
bool isAlike(const Effect& a, const Effect& b) {
    return a.target == b.target && a.targetCount == b.targetCount && a.effectType == b.effectType && a.type == b.type;
}

// Rounds down, also below 0, so a loss may be one point more than the same gain: 15 raised by 50
// percent is 22, lowered by 50 percent it is 7.
void change(int& stat, int percent) {
    stat += static_cast<int>(std::floor(static_cast<float>(stat) * (static_cast<float>(percent) / 100)));
}

void change(BattleObjectData& fighter, int effect, const Effect& row, int ratio) {
    constexpr int kStats[] = {-1, RATE_HP, RATE_AD, RATE_AP, RATE_AD_DEF, RATE_AP_DEF, RATE_SPEED, RATE_CRI,
                              RATE_CRI_AVOID, RATE_DEF, RATE_DEF_AVOID};
    const int* stat = at(kStats, effect);
    // Ratios are kept as positive numbers; the type of the row gives the sign. An effect that
    // names no stat changes nothing.
    if (stat && *stat != -1) change(fighter.stats[static_cast<size_t>(*stat)], row.type == kLowers ? -ratio : ratio);
}

// Whether an effect of a side changes the fighters of that side.
bool staysAtHome(const Effect& effect) { return effect.target != MERC_SKILL_ENEMIES; }

}  // namespace

// Builds the passives of both sides from nothing, by who stands now. It must run before
// `withEffects` is used for a blow, or the fallen would still help.
void Battle::updatePassive() {
    constexpr int kMostLowering = 50;  // percent, of several together
    for (Team& team : m_teams) {
        team.passives.clear();
        team.helpful.clear();
        for (const BattleObjectData& one : team.fighters) {
            const MercSkill* skill =
                one.alive ? MercenarySkillDataManager::getInstance()->getSkill(one.passive.id) : nullptr;
            if (!skill) continue;
            const int bonus = bonusOf(one, skill->id, false);
            for (const Effect* effect : skill->effects) {
                if (effect->effectType == MERC_SKILL_MAX_HP) continue;  // it was there from the start
                Passive* same =
                    firstOf(team.passives, [&](const Passive& other) { return isAlike(*other.row, *effect); });
                // A skill is listed as helpful, once, when it brings the first effect of some
                // kind; one that merely adds to another's isn't listed.
                if (!same) {
                    team.passives.push_back({effect, effect->valueRatio + bonus});
                    if (std::find(team.helpful.begin(), team.helpful.end(), skill) == team.helpful.end())
                        team.helpful.push_back(skill);
                } else if (effect->type == kRaises || effect->type == kLowers) {
                    // Raising and lowering add up, other types don't. Two that lower by 30 give 50
                    // and not 60, because of the limit.
                    same->ratio += effect->valueRatio + bonus;
                    if (effect->type == kLowers) same->ratio = std::min(same->ratio, kMostLowering);
                }
            }
        }
    }
}

// While one of its kind is in force, it only makes that one last longer.
void Battle::updateTurnEffect(bool byAlly, const Effect& effect, int bonus) {
    std::vector<Lasting>& effects = team(byAlly).effects;
    // The last turn is included: an effect of 2 turns used in turn 3 counts up to turn 5.
    const int endTurn = effect.turn + m_turnCount, ratio = effect.valueRatio + bonus;
    Lasting* same = firstOf(effects, [&](const Lasting& other) { return isAlike(*other.row, effect); });
    if (!same) return effects.push_back({&effect, endTurn, ratio});
    // Entries that have run out stay in the list and are taken up again here. Just then the new
    // ratio replaces the old one; while one is in force, a stronger skill can't change its
    // strength.
    if (same->endTurn < m_turnCount) same->ratio = ratio;
    same->endTurn = std::max(same->endTurn, endTurn);
}

// It counts when the others act next, or during the whole next turn.
void Battle::makeInstantPassive(bool byAlly, const Effect& effect) {
    constexpr int kForNextAction = MERC_SKILL_COOLTIME + 1;
    // The side that opens the turn still has the others' action ahead in it. If allies open, such
    // an effect used in turn 4 ends with turn 4 for them and with turn 5 for enemies.
    const bool opensTurn = m_first == (byAlly ? kAllies : kEnemies);
    team(byAlly).effects.push_back(
        {&effect, m_turnCount + (effect.effectType == kForNextAction && opensTurn ? 0 : 1), effect.valueRatio});
}

// The turn must match exactly, where `withEffects` takes any that hasn't run out. The first entry
// found decides, so an earlier neutral one hides a shield or boost behind it.
Battle::Instant Battle::getInstantPassive(bool byAlly) const {
    const auto found = [this](bool isAlly, int type) {
        const Lasting* one = firstOf(team(isAlly).effects, [=, this](const Lasting& other) {
            return other.endTurn == m_turnCount && (other.row->type == type || other.row->type == kNeutral);
        });
        return one ? one->row : nullptr;
    };
    // The shield is that of the other side. If one is found, no boost is looked for.
    if (const Effect* shield = found(!byAlly, kNullifies)) return {.isNullified = shield->type == kNullifies};
    const Effect* boost = found(byAlly, kBoosts);
    return {.boost = boost && boost->type == kBoosts ? boost : nullptr};
}

BattleObjectData Battle::withEffects(const BattleObjectData& fighter) const {
    // Works on a copy; the stored stats stay as they were at the start, so percentages don't pile
    // up from blow to blow.
    BattleObjectData one = fighter;
    // A fighter is changed by what his own side keeps at home and by what the other side aims at
    // its enemies. Each change builds on the one before: 100 raised by 50 percent and then lowered
    // by 50 percent is 75.
    for (const bool isAlly : {true, false})
        for (const Passive& passive : team(isAlly).passives)
            if (staysAtHome(*passive.row) == (isAlly == one.isAlly))
                change(one, passive.row->effectType, *passive.row, passive.ratio);
    for (const bool isAlly : {true, false})
        for (const Lasting& effect : team(isAlly).effects)
            if (effect.endTurn >= m_turnCount && staysAtHome(*effect.row) == (isAlly == one.isAlly))
                change(one, effect.row->value, *effect.row, effect.ratio);
    return one;
}

// Raises attack and magic alike, whichever the blow will use, and again in a copy.
BattleObjectData Battle::withBoost(const BattleObjectData& attacker, int bonus) const {
    BattleObjectData one = attacker;
    if (const Effect* boost = getInstantPassive(one.isAlly).boost)
        for (int type : {RATE_AD, RATE_AP}) change(one.stats[static_cast<size_t>(type)], boost->valueRatio + bonus);
    return one;
}
