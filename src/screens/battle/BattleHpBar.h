// The HP bar over a fighter.
//
//     make<BattleHpBar>()->setHpBarInfo(level, element, hp, isEnemy)->setGrade(grade)->build(figure, 10);
#pragma once

#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class ProgressTimer;
}

class BattleHpBar : public Node {
public:
    static constexpr int kTag = 369;

    BattleHpBar* setHpBarInfo(int level, int element, int hp, bool isEnemy);
    BattleHpBar* setGrade(int grade);             // 0 shows the level alone
    BattleHpBar* build(Node* fighter, int z);     // hangs it over the fighter
    void setAfterBuffHp(int hp) { m_maxHp = m_hp = hp; }

    void addDamageToHpBar(int damage);            // runs there; a negative one heals
    void setHpBar(int hp);                        // is there at once
    int getCurHp() const { return m_hp; }

private:
    float clampHp();

    Ptr<engine::ProgressTimer> m_gauge;
    int m_level = 0, m_element = 1, m_grade = 0, m_maxHp = 0, m_hp = 0;
    bool m_isEnemy = false;
};
