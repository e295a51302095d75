/*
 * Joins three tables, so that a skill's number leads to its row, from there to its effects, and by
 * its growType to what its levels add. While the skills are read, their function numbers are
 * looked up among the effects, and the skills keep pointers to those rows. The effects therefore
 * have to be in place first and must not move afterwards. Gains are summed anew from the growth
 * rows on each call.
 */
#include "data/mercenary/MercenarySkillDataManager.h"

#include <algorithm>

using Effect = MercSkillEffectInfo;
using Growth = MercSkillGrowData;

int MercSkillEffectInfo::skillKind() const {
    if (type == 1 && effectType == MERC_SKILL_HP) return isHeal() ? 1 : 0;
    // The kinds are the enum's numbers less 10: cool time 12 gives 2, drain 15 gives 5, ignored
    // defence 17 gives 7. Renumbering the enum would change what callers get.
    return effectType >= MERC_SKILL_COOLTIME && effectType <= MERC_SKILL_IGNORE_DEF ? effectType - 10 : 0;
}

// Members are built in the order of their declaration, so m_effects has to stay above m_skills in
// the class.
MercenarySkillDataManager::MercenarySkillDataManager()
    : m_effects("skill_function.plist", {{"Index", &Effect::id},
                                         {"type", &Effect::type},
                                         {"value_target", &Effect::valueTarget},
                                         {"value", &Effect::value},
                                         {"effect_type", &Effect::effectType},
                                         {"value_int", &Effect::valueInt},
                                         {"value_ratio", &Effect::valueRatio},
                                         {"target", &Effect::target},
                                         {"target_qty", &Effect::targetCount},
                                         {"effect_qty", &Effect::effectCount},
                                         {"turn", &Effect::turn},
                                         {"activation_condition", &Effect::activationCondition},
                                         {"activation_value", &Effect::activationValue},
                                         {"activation_rate", &Effect::activationRate}}),
      m_skills("skill.plist", {{"Index", &MercSkill::id},
                               {"name", &MercSkill::name},
                               {"desc", &MercSkill::description},
                               {"icon_img", &MercSkill::icon},
                               {"ani_no", &MercSkill::animation},
                               {"ani_time", &MercSkill::animationTime},
                               {"kind", &MercSkill::kind},
                               {"cooltime", &MercSkill::coolTime},
                               {"levelup", &MercSkill::growType},
                               {"function", [this](MercSkill& skill, const char* text) {
                                    // Uses this and not getInstance(), which would enter the
                                    // static's initialisation a second time while it is still
                                    // running.
                                    cells::read(text, skill.functions);
                                    // Unknown numbers are left out, so places in the two lists can
                                    // differ: for functions 7, 99, 8 without an effect 99,
                                    // effects[1] belongs to 8.
                                    for (int one : skill.functions)
                                        if (const Effect* effect = getSkillEffect(one)) skill.effects.push_back(effect);
                                }}}),
      m_growth("skill_levelup.plist", {{"Index", &Growth::growType},
                                       {"lv", &Growth::level},
                                       {"ratio", &Growth::ratio},
                                       {"int", &Growth::amount}}) {}

MercenarySkillDataManager* MercenarySkillDataManager::getInstance() {
    static auto* const instance = new MercenarySkillDataManager;
    return instance;
}

const MercSkill* MercenarySkillDataManager::getSkill(int skill) const { return m_skills.find(&MercSkill::id, skill); }

const Effect* MercenarySkillDataManager::getSkillEffect(int effect) const {
    return m_effects.find(&Effect::id, effect);
}

int MercenarySkillDataManager::getSkillGrowType(int skill) const {
    return m_skills.value(&MercSkill::id, skill, &MercSkill::growType, -1);
}

int MercenarySkillDataManager::getSkillNumByFuncNum(int effect) const {
    // Searches the raw numbers, so it also finds a skill whose effect has no row. Where skills
    // share an effect, just one of them is returned.
    const MercSkill* skill = m_skills.findIf([=](const MercSkill& one) {
        return std::find(one.functions.begin(), one.functions.end(), effect) != one.functions.end();
    });
    return skill ? skill->id : -1;
}

// --- Levels

std::vector<const Growth*> MercenarySkillDataManager::getMaxLvListByGrowType(int growType) const {
    // The number of these rows is taken as the highest level, so the table needs exactly one row
    // for each level.
    return m_growth.findAll(&Growth::growType, growType);
}

bool MercenarySkillDataManager::isMaxLevel(int skill, int level) const {
    const MercSkill* row = getSkill(skill);
    // Without growth rows the maximum is 0, and the skill counts as complete from level 0 on.
    return row && level >= getMaxLvByGrowType(row->growType);
}

int MercenarySkillDataManager::getSkillLvValue(int growType, int level) const {
    int sum = 0;
    // Rows hold steps, not totals: amounts of 5, 5, 10 make 10 at level 2 and 20 at level 3.
    for (const Growth* step : getMaxLvListByGrowType(growType))
        if (step->level <= level) sum += step->amount;
    return sum;
}

int MercenarySkillDataManager::getSkillLvRate(int growType, int level) const {
    int sum = 0;
    for (const Growth* step : getMaxLvListByGrowType(growType))
        if (step->level <= level) sum += step->ratio;
    return sum;
}

std::vector<int> MercenarySkillDataManager::getPlusEffetValue(int skill, int level, bool amount) const {
    const MercSkill* row = getSkill(skill);
    if (!row) return {};
    // A level beyond the last row counts as the last one.
    const int reached = std::min(level, getMaxLvByGrowType(row->growType));
    // Every effect of a kind 0 skill gets the full sum, not a share: with three effects and a sum
    // of 10 the result is 10, 10, 10. Other kinds get a single 10, and a skill without effects an
    // empty list.
    const size_t count = row->kind == 0 ? row->effects.size() : std::min<size_t>(row->effects.size(), 1);
    return std::vector<int>(count,
                            amount ? getSkillLvValue(row->growType, reached) : getSkillLvRate(row->growType, reached));
}

std::vector<int> MercenarySkillDataManager::getTotalEffetValue(int skill, int level) const {
    std::vector<int> values;
    const MercSkill* row = getSkill(skill);
    if (!row) return values;
    const int reached = std::min(level, getMaxLvByGrowType(row->growType));
    // Each effect takes either the percentage or the fixed amount, never both: a valueRatio of 120
    // with steps summing to 15 gives 135. The results keep the order of row->effects.
    for (const Effect* effect : row->effects)
        values.push_back(effect->value != MERC_SKILL_NONE
                             ? effect->valueRatio + getSkillLvRate(row->growType, reached)
                             : effect->valueInt + getSkillLvValue(row->growType, reached));
    return values;
}

// --- What they are

bool MercenarySkillDataManager::isHealSkill(int skill) const {
    // One healing effect anywhere in the list is enough, whereas getSkillKindBySkillNumber goes by
    // the first effect alone. The two can disagree on a skill that strikes first and heals second.
    const MercSkill* row = getSkill(skill);
    return row &&
           std::any_of(row->effects.begin(), row->effects.end(), [](const Effect* one) { return one->isHeal(); });
}

bool MercenarySkillDataManager::isHealFunction(int effect) const {
    const Effect* row = getSkillEffect(effect);
    return row && row->isHeal();
}

bool MercenarySkillDataManager::isPassiveBySkillNum(int skill) const {
    const MercSkill* row = getSkill(skill);
    // An unknown skill gives false too, so false alone doesn't prove that a skill is active.
    return row && row->isPassive();
}

int MercenarySkillDataManager::getSkillKindBySkillNumber(int skill) const {
    const MercSkill* row = getSkill(skill);
    return row && !row->effects.empty() ? row->effects.front()->skillKind() : 0;
}

int MercenarySkillDataManager::getSkillKindByFunctionNumber(int effect) const {
    const Effect* row = getSkillEffect(effect);
    // A missing effect gives 0, the same as an effect of no special kind.
    return row ? row->skillKind() : 0;
}
