// The file of a battle that the player has left. Its fighters are built anew; it tells how they were.
#include "battle/Battle.h"

#include <algorithm>

#include "core/Row.h"
#include "engine/Random.h"

namespace {

constexpr const char *kTurn = "TurnCount", *kSide = "WhosPhase", *kLeft = "RemainTime", *kFighters = "BattleObject";
// The places in a fighter's row, in the order in which `save` writes them; the cool times follow
// from kFirstSkill on. Moving one here without the other would misread the files.
enum Place { kIsEnemy, kIndex, kId, kLocalIndex, kHp, kFirstSkill };

engine::Value text(int64_t number) { return std::to_string(number); }

}  // namespace

// Lasting effects and the order of acting aren't kept. With less than a second left nothing is
// written.
bool Battle::save(const std::string& path, int64_t secondsLeft) const {
    if (secondsLeft < 1) return false;
    engine::ValueList list;
    for (const Team& team : m_teams)
        for (const BattleObjectData& one : team.fighters) {
            engine::ValueList row{text(!one.isAlly), text(one.battleIndex), text(one.id), text(one.localIndex),
                                  text(one.hp)};
            for (size_t i = 0; i < m_rules.slowedSkills; ++i) row.push_back(text(one.skills[i].coolTime));
            list.push_back(std::move(row));
        }
    return engine::writePropertyList(path, engine::ValueMap{{kTurn, text(m_turnCount)},
                                                            {kSide, text(m_side != kAllies)},
                                                            {kLeft, text(secondsLeft)},
                                                            {kFighters, std::move(list)}});
}

int64_t Battle::restore(const std::string& path) {
    const engine::Value file = engine::readPropertyList(path);
    const Row saved = file;
    // The five numbers before the skills, and two cool times.
    constexpr int kLeastNumbers = 7;
    for (const char* key : {kTurn, kSide, kLeft})
        if (!saved.row(key).isThere()) return -1;
    // All checks come before the first change, so a refused file leaves the fighters as they were
    // built.
    for (Row row : saved.row(kFighters)) {
        if (row.size() < kLeastNumbers) return -1;
        const BattleObjectData* one = find(row.integer(kIndex));
        if (one && one->id != row.integer(kId)) return -1;  // that of another player on this device
    }
    if (saved.row(kFighters).size() == 0) return -1;
    for (Row row : saved.row(kFighters)) {
        BattleObjectData* one = fighter(row.integer(kIndex));
        if (!one || one->isAlly != (row.number(kIsEnemy) == 0)) continue;
        // The most HP he can have is that of today's stats, which may be lower than when the file
        // was written.
        one->hp = std::clamp(row.integer(kHp), 0, one->maxHp());
        one->alive = one->hp > 0;
        for (size_t i = 0; i < m_rules.slowedSkills; ++i)
            if (one->skills[i].id >= 1)
                one->skills[i].coolTime = std::max(0, row.integer(kFirstSkill + static_cast<int>(i)));
    }
    // The saved turn and side are put in after this call, so they stand whatever it chooses.
    setFirstAttackForce();
    // Each place from the last down to the second is swapped with a random one up to itself.
    for (Team& team : m_teams)  // in which order they go on is drawn anew
        for (size_t i = team.order.size(); i > 1; --i)
            std::swap(team.order[i - 1],
                      team.order[static_cast<size_t>(engine::randomBetween(0, static_cast<int>(i) - 1))]);
    m_turnCount = saved.integer(kTurn, 1);
    m_side = saved.number(kSide) == 0 ? kAllies : kEnemies;
    return saved.number(kLeft);
}
