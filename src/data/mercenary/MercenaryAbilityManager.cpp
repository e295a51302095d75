/*
 * Works out how far a hero can grow and what experience that takes, from a table of levels and one
 * of awakenings. Questions about experience go through openLevels, which cuts the rows from
 * levelsOf at the limit from getMaxLevelByGrade and builds a fresh list on each call. That limit
 * is a count of rows used as a level number, so the rows of a job and grade have to run upwards
 * from level 1 without gaps.
 */
#include "data/mercenary/MercenaryAbilityManager.h"

#include <algorithm>
#include <limits>

#include "core/Order.h"
#include "data/mercenary/StatColumns.h"

using Level = sMERCENARY_ABILITY_INFO;
using Awakening = sMERCENARY_AWAKEN_STAT;

namespace {

// Columns "mtrl1_id", "mtrl1_qty" and so on.
std::vector<Column<Awakening>> awakeningColumns() {
    static constexpr const char* kNames[][2] = {
        {"mtrl1_id", "mtrl1_qty"}, {"mtrl2_id", "mtrl2_qty"}, {"mtrl3_id", "mtrl3_qty"}, {"mtrl4_id", "mtrl4_qty"}};
    std::vector<Column<Awakening>> columns{{"ID", &Awakening::id},
                                           {"skill", &Awakening::skill},
                                           {"awaken_date", &Awakening::awakenDate},
                                           {"skill_adv", &Awakening::skillAdv, "^"}};
    // Each reader keeps its own copy of i, because it is called after this function has returned.
    // There may be no more pairs of names than places in row.materials, which are four.
    for (size_t i = 0; i < std::size(kNames); ++i) {
        columns.push_back(
            {kNames[i][0], [i](Awakening& row, const char* text) { cells::read(text, row.materials[i].id); }});
        columns.push_back(
            {kNames[i][1], [i](Awakening& row, const char* text) { cells::read(text, row.materials[i].quantity); }});
    }
    return withStats(std::move(columns), nullptr, "battle_point");
}

}  // namespace

MercenaryAbilityManager::MercenaryAbilityManager()
    : m_levels("Mercenery_Level_XP.plist", withStats<Level>({{"job", &Level::job},
                                                             {"Grade", &Level::grade},
                                                             {"Level", &Level::level},
                                                             {"EXP", &Level::exp},
                                                             {"isTranscend", &Level::isTranscend}},
                                                            "mtrl_Search", "Battle_Power")),
      m_awakenings("Awaken.plist", awakeningColumns()) {}

MercenaryAbilityManager* MercenaryAbilityManager::getInstance() {
    static auto* const instance = new MercenaryAbilityManager;
    return instance;
}

const Level* MercenaryAbilityManager::getMercenaryData(int job, int grade, int level) const {
    return m_levels.findIf(
        [=](const Level& row) { return row.level == level && row.grade == grade && row.job == job; });
}

const Awakening* MercenaryAbilityManager::getMercAwakenData(int no) const {
    return m_awakenings.find(&Awakening::id, no);
}

MercenaryAbilityManager::Levels MercenaryAbilityManager::levelsOf(int job, int grade) const {
    return m_levels.findAllIf([=](const Level& row) { return row.job == job && row.grade == grade; });
}

// --- How far he can grow

int MercenaryAbilityManager::getMaxLevelByGrade(int job, int grade, int limitBreak) const {
    const Levels levels = levelsOf(job, grade);
    constexpr int kForEachBreak = 2;
    // Each broken limit lets two transcend rows pass, and a negative number lets all pass. With 30
    // ordinary rows, 10 transcend ones and limitBreak 3, closed starts at 6, the seventh transcend
    // row ends the search and the result is 36.
    int closed = limitBreak < 0 ? std::numeric_limits<int>::max() : kForEachBreak * limitBreak;
    const auto end = std::find_if(levels.begin(), levels.end(),
                                  [&](const Level* one) { return one->isTranscend && closed-- == 0; });
    return static_cast<int>(end - levels.begin());
}

// The last level of a grade needs nothing by itself. Where broken limits open more, it needs as much as the next one.
std::vector<MercenaryProgress> MercenaryAbilityManager::openLevels(int job, int grade, int limitBreak) const {
    const int last = getMaxLevelByGrade(job, grade, limitBreak);
    std::vector<MercenaryProgress> levels;
    for (const Level* one : levelsOf(job, grade))
        if (one->level <= last) levels.push_back({one->level, one->exp});
    // Needs of 100, 0, 250, 300 become 100, 250, 250, 0: level 2 borrows from level 3, and the
    // last one is cleared after the pass, so that nothing leads beyond it.
    for (size_t i = 1; i < levels.size(); ++i)
        if (levels[i - 1].exp == 0) levels[i - 1].exp = levels[i].exp;
    if (!levels.empty()) levels.back().exp = 0;
    return levels;
}

bool MercenaryAbilityManager::isMaxLevel(int job, int grade, int level, int limitBreak) const {
    // With broken limits the count of open levels decides, and a negative number gives false. With
    // none broken, the 0 in the row's own experience decides, and a missing row gives false.
    if (limitBreak != 0) return limitBreak > 0 && level == getMaxLevelByGrade(job, grade, limitBreak);
    const Level* row = getMercenaryData(job, grade, level);
    return row && row->exp == 0;
}

bool MercenaryAbilityManager::checkAvailableGradeUp(int job, int grade, int level) const {
    // Levels that only broken limits open aren't asked for: the last ordinary one is enough.
    return level >= getMaxLevelByGrade(job, grade, 0);
}

// --- Experience

int MercenaryAbilityManager::getNextLevelExp(int job, int grade, int level, int limitBreak) const {
    // The list needs a name here, since own points into it.
    const auto levels = openLevels(job, grade, limitBreak);
    const MercenaryProgress* own = firstOf(levels, [=](const MercenaryProgress& one) { return one.level == level; });
    return own ? own->exp : 0;
}

int MercenaryAbilityManager::getRemainExpToMaxLevel(int job, int grade, int level, int exp, int limitBreak) const {
    int sum = 0;
    // With needs of 100, 250, 0, a hero at level 1 with 30 still lacks 70 + 250 + 0 = 320.
    for (const MercenaryProgress& one : openLevels(job, grade, limitBreak))
        if (one.level >= level) sum += one.exp - (one.level == level ? exp : 0);
    return sum;
}

int MercenaryAbilityManager::getGainTotalExpValue(int job, int grade, MercenaryProgress from, MercenaryProgress to,
                                                  int limitBreak) const {
    // With needs of 100, 250, 300, 0, the way from level 1 with 30 to level 3 with 20 adds 70 and
    // 250, then to.exp, which makes 340.
    const auto levels = openLevels(job, grade, limitBreak);
    int sum = 0;
    for (const MercenaryProgress& one : levels) {
        if (one.level < from.level) continue;
        if (one.level == to.level && one.level != from.level) break;
        sum += one.exp - (one.level == from.level ? from.exp : 0);
    }
    const bool isAtTheEnd = static_cast<int>(levels.size()) <= to.level;  // nothing counts beyond the last level
    return sum + (isAtTheEnd ? 0 : to.exp);
}

MercenaryProgress MercenaryAbilityManager::getPredictionLvByGainExp(int job, int grade, MercenaryProgress now, int gain,
                                                                    int limitBreak) const {
    const auto levels = openLevels(job, grade, limitBreak);
    // With needs of 100, 250, 0 and 30 done at level 1, a gain of 90 pays the missing 70 and ends
    // at level 2 with 20.
    int level = now.level, left = gain, done = now.exp;
    for (const MercenaryProgress& one : levels) {
        if (one.level != level) continue;
        const int need = one.exp - done;
        // Has to come before the test of need: in the same example a gain of 400 reaches level 3
        // with 80 left over, and this drops the 80.
        if (level != now.level && one.exp == 0) return {level, 0};
        if (need <= 0 || left < need) break;
        left -= need;
        done = 0;
        ++level;
    }
    return levels.empty() ? now : MercenaryProgress{level, left};
}
