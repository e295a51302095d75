// What heroes gain with each level, and by awakening; and how far each can grow.
#pragma once

#include <array>
#include <utility>

#include "data/TableStore.h"
#include "data/mercenary/MercenaryStats.h"

struct sMERCENARY_ABILITY_INFO {
    int index = 0, job = 0, grade = 0, level = 0;
    int exp = 0;              // to the next level; 0 on the last one
    bool isTranscend = false; // a level that only broken limits open
    MercenaryStats stats{};   // added to his own
};

struct sMERCENARY_AWAKEN_STAT {
    struct Need {
        int id = -1, quantity = -1;
    };
    int id = -1;                                // sMERCENARY::NO
    int skill = -1, awakenDate = -1;
    std::array<int, 3> skillAdv{-1, -1, -1};    // take the place of his first three skills
    std::array<Need, 4> materials;
    MercenaryStats stats{};
};

struct MercenaryProgress {
    int level = 0, exp = 0;
};

class MercenaryAbilityManager {
public:
    static MercenaryAbilityManager* getInstance();

    const sMERCENARY_ABILITY_INFO* getMercenaryData(int job, int grade, int level) const;
    const sMERCENARY_AWAKEN_STAT* getMercAwakenData(int no) const;
    const std::vector<sMERCENARY_ABILITY_INFO>& getMercenaryList() const { return m_levels.all(); }

    int getMaxLevelByGrade(int job, int grade, int limitBreak) const;
    bool isMaxLevel(int job, int grade, int level, int limitBreak) const;
    bool checkAvailableGradeUp(int job, int grade, int level) const;
    int getNextLevelExp(int job, int grade, int level,
                        int limitBreak) const;  // that leads out of the level; 0 at the last
    int getRemainExpToMaxLevel(int job, int grade, int level, int exp, int limitBreak) const;
    // What he has gained between two points of his way.
    int getGainTotalExpValue(int job, int grade, MercenaryProgress from, MercenaryProgress to, int limitBreak) const;
    // Where a gain leads him. When it doesn't complete his level, the experience is the gain alone.
    MercenaryProgress getPredictionLvByGainExp(int job, int grade, MercenaryProgress now, int gain,
                                               int limitBreak) const;

private:
    using Levels = std::vector<const sMERCENARY_ABILITY_INFO*>;

    MercenaryAbilityManager();
    Levels levelsOf(int job, int grade) const;
    // Those that he can reach, with the experience that leads out of each.
    std::vector<MercenaryProgress> openLevels(int job, int grade, int limitBreak) const;

    TableStore<sMERCENARY_ABILITY_INFO> m_levels;
    TableStore<sMERCENARY_AWAKEN_STAT> m_awakenings;
};
