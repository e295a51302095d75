// The skills of heroes and monsters, what each does, and what its levels add.
#pragma once

#include <string>
#include <vector>

#include "data/TableStore.h"

enum MERC_SKILL_EFFECT {
    MERC_SKILL_NONE = 0,
    MERC_SKILL_HP,
    MERC_SKILL_AD,
    MERC_SKILL_AP,
    MERC_SKILL_AD_DEF,
    MERC_SKILL_AP_DEF,
    MERC_SKILL_SPEED,
    MERC_SKILL_CRI,
    MERC_SKILL_CRI_AVOID,
    MERC_SKILL_DEF,
    MERC_SKILL_DEF_AVOID,
    MERC_SKILL_MAX_HP,
    MERC_SKILL_COOLTIME,
    MERC_SKILL_DRAIN = 15,     // damage that heals whoever deals it
    MERC_SKILL_SURE_CRITICAL,
    MERC_SKILL_IGNORE_DEF,
};
enum MERC_SKILL_TARGET { MERC_SKILL_SELF, MERC_SKILL_ALLIES, MERC_SKILL_ENEMIES };

struct MercSkillEffectInfo {
    static constexpr int kWholeSide = 4;        // of `targetCount`

    int id = -1;
    int type = 0;                               // 1 raises, 2 lowers; 3 nullifies, 4 amplifies, 5 is neutral
    int valueTarget = 0;  // whose number the percentage is taken of: 0 the user's, else the target's
    int value = MERC_SKILL_NONE;                // and which number; none: the fixed amount counts
    int effectType = MERC_SKILL_NONE;           // what is affected
    int valueInt = 0, valueRatio = 0;           // the fixed amount, and the percentage
    int target = MERC_SKILL_SELF, targetCount = 0;
    int effectCount = 0, turn = 0;              // how often it applies, and for how many turns it lasts
    int activationCondition = 0, activationValue = 0, activationRate = 0;  // of a passive one

    bool isHeal() const { return type == 1 && effectType == MERC_SKILL_HP && target != MERC_SKILL_ENEMIES; }
    int skillKind() const;                      // see MercenarySkillDataManager::getSkillKindBySkillNumber
};

struct MercSkill {
    int id = 0;
    std::string name, description, icon;
    int animation = 0, animationTime = 0;       // in milliseconds
    int kind = 0;                               // 1 active, else passive
    int coolTime = 0;                           // in seconds
    int growType = 0;
    std::vector<int> functions;
    std::vector<const MercSkillEffectInfo*> effects;  // of these numbers, as far as they exist

    bool isPassive() const { return kind != 1; }
};

struct MercSkillGrowData {
    int growType = -1, level = 0;
    int ratio = 0, amount = 0;                  // what this level adds
};

class MercenarySkillDataManager {
public:
    static MercenarySkillDataManager* getInstance();

    const MercSkill* getSkill(int skill) const;
    const MercSkillEffectInfo* getSkillEffect(int effect) const;
    int getSkillGrowType(int skill) const;                       // -1 without such a skill
    int getSkillNumByFuncNum(int effect) const;                  // -1 when no skill has the effect

    int getMaxLvByGrowType(int growType) const { return static_cast<int>(getMaxLvListByGrowType(growType).size()); }
    std::vector<const MercSkillGrowData*> getMaxLvListByGrowType(int growType) const;
    bool isMaxLevel(int skill, int level) const;
    int getSkillLvValue(int growType, int level) const;          // the sum of the amounts up to the level
    int getSkillLvRate(int growType, int level) const;           // and of the percentages

    // What the level adds: once for an active skill, for each effect of a passive one.
    std::vector<int> getPlusEffetValue(int skill, int level, bool amount) const;
    std::vector<int> getTotalEffetValue(int skill, int level) const;  // with the effects' own values

    bool isHealSkill(int skill) const;
    bool isPassiveBySkillNum(int skill) const;
    bool isPassiveByFuncNum(int effect) const { return isPassiveBySkillNum(getSkillNumByFuncNum(effect)); }
    // 1 heals, 2 cool time, 5 drains, 6 a sure critical hit, 7 ignores defence, 0 anything else.
    int getSkillKindBySkillNumber(int skill) const;
    int getSkillKindByFunctionNumber(int effect) const;

    // --- A second way: the effect itself knows (`isHeal`).
    bool isHealFunction(int effect) const;

private:
    MercenarySkillDataManager();

    TableStore<MercSkillEffectInfo> m_effects;
    TableStore<MercSkill> m_skills;
    TableStore<MercSkillGrowData> m_growth;
};
