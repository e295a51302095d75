// The HP bar over a fighter, and the hit that he has taken but that isn't shown yet.
//
//     make<BattleHpBar>()->setHpBarInfo(level, element, hp, hp, isEnemy)->setGrade(grade)->build(figure, 1);
//     BattleHpBar::of(figure)->addDamageToHpBar(damage);
#pragma once

#include "battle/HpChange.h"
#include "core/Engine.h"
#include "engine/Node.h"

namespace engine {
class ProgressTimer;
}

class BattleHpBar : public Node {
public:
    static constexpr int kTag = 369;
    static BattleHpBar* of(const Node* fighter);  // null without one

    BattleHpBar* setHpBarInfo(int level, int element, int maxHp, int hp, bool isEnemy);
    BattleHpBar* setGrade(int grade);             // 0 shows the level alone
    BattleHpBar* build(Node* fighter, int z);     // hangs it over the fighter
    void setAfterBuffHp(int hp) { m_maxHp = m_hp = hp; }

    void addDamageToHpBar(int damage);            // runs there; a negative one heals
    void setHpBar(int hp);                        // is there at once
    int getCurHp() const { return m_hp; }
    int getMaxHp() const { return m_maxHp; }

    // --- The pending hit
    void addDamageOnly(int damage) { m_damage += damage; }
    int getStackDmg() const { return m_damage; }
    void setStackDmg(int damage) { m_damage = damage; }
    HP_CHANGE_TYPE getHpChanageType() const { return m_change; }
    void setHpChanageType(HP_CHANGE_TYPE type) { m_change = type; }
    bool getIgnore() const { return m_isIgnored; }
    void setIgnore(bool on) { m_isIgnored = on; }
    bool getBlock() const { return m_isBlocked; }
    void setBlock(bool on) { m_isBlocked = on; }

private:
    float clampHp();

    Ptr<engine::ProgressTimer> m_gauge;
    int m_level = 0, m_element = 1, m_grade = 0, m_maxHp = 0, m_hp = 0;
    bool m_isEnemy = false;
    HP_CHANGE_TYPE m_change = HP_CHANGE_NONE;
    int m_damage = 0;
    bool m_isIgnored = false, m_isBlocked = false;
};
