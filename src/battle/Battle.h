// A battle in numbers: who acts, with what, and what it does to whom. It needs no screen.
//
//     Battle battle;
//     battle.add(fighterOf(*hero, index, stats));
//     battle.add(fighterOf(*monster, 100));
//     battle.setFirstAttackForce();
//     while (!battle.winner()) {
//         show(battle.act());
//         battle.attackForceSwitch();
//     }
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/BattleObjectData.h"
#include "battle/HpChange.h"

struct MercSkill;
struct MercSkillEffectInfo;

enum BattleSide { kNobody = 0, kAllies = 1, kEnemies = 2 };

struct BattleHit {
    int battleIndex = 0, localIndex = -1;
    bool isAlly = false;
    int damage = 0;                          // below 0 he was healed
    HP_CHANGE_TYPE type = HP_CHANGE_NONE;
    bool isBlocked = false;
};

struct BattleAction {
    BattleSide side = kNobody;
    int localIndex = -1;                     // of who acts
    int skill = -1;                          // -1: a plain attack
    int seconds = 0;                         // that it takes
    std::vector<BattleHit> hits;             // one for each whose HP has changed
};

// In what the battles differ.
struct BattleRules {
    using ElementRate = std::function<float(const BattleObjectData& attacker, const BattleObjectData& target)>;

    int leastDamage = 1;                     // of an attack that is no stronger than the defence
    bool skillsLookAtTarget = true;          // some count by the target's numbers
    bool enemiesAreHeroes = false;           // and choose their skills as such
    bool fastestFirst = false;               // in all things, and not only when it is whose turn
    size_t slowedSkills = 3;                 // of each fighter: effects may slow them, and files keep their cool time
    int attackSeconds = 2;
    ElementRate elementRate = plainElementRate;

    static float affinity(const BattleObjectData& attacker, const BattleObjectData& target);  // 0.2: a fifth more
    static float plainElementRate(const BattleObjectData& attacker, const BattleObjectData& target);
};

class Battle {
public:
    using Fighters = std::vector<BattleObjectData>;

    explicit Battle(BattleRules rules = {}) : m_rules(std::move(rules)) {}

    // --- Getting ready: allies first, then enemies
    void add(BattleObjectData fighter);
    void amplify(float rate);                // everybody's attack and magic
    void raiseHp(BattleSide side);           // by the best passive skill of its fighters
    void setFirstAttackForce();              // the faster side begins

    // --- Turns (Battle.cpp)
    BattleSide winner() const;               // nobody while both sides stand
    BattleAction act();
    void attackForceSwitch();                // now the other side acts
    void reduceSkillCoolTime(int seconds);   // as time goes by
    // Plays on by itself until somebody has won or so many seconds are over, and tells the winner. With `rest`, skills
    // recover by so much after each use instead of by the time that passes.
    BattleSide playFast(int64_t seconds, int rest = 0);

    // --- As it stands
    const Fighters& fighters(BattleSide side) const { return m_teams[side == kEnemies].fighters; }
    const BattleObjectData* find(int battleIndex) const;
    BattleSide side() const { return m_side; }
    int turnCount() const { return m_turnCount; }
    int hpOf(BattleSide side) const;
    // Who strikes the last blow of a battle that nobody has watched: one who still stands, or any of the winners.
    int getFinishAttacker(BattleSide winner, bool includeFallen) const;
    // The passive skills that helped in the latest attack.
    const std::vector<const MercSkill*>& passiveSkills(BattleSide side) const {
        return m_teams[side == kEnemies].helpful;
    }

    // --- On leaving and coming back (BattleFile.cpp)
    bool save(const std::string& path, int64_t secondsLeft) const;
    // Into the same fighters; gives the seconds that were left, or -1 for a file that isn't there or is broken.
    int64_t restore(const std::string& path);

private:
    struct Passive {                         // those of one kind add up
        const MercSkillEffectInfo* row;
        int ratio;
    };
    struct Lasting {
        const MercSkillEffectInfo* row;
        int endTurn;                         // the last one in which it counts
        int ratio;                           // percent, with what the level of its skill adds
    };
    struct Team {
        Fighters fighters;
        std::vector<int> order;              // battle indexes; the first acts next
        std::vector<Passive> passives;
        std::vector<Lasting> effects;
        std::vector<const MercSkill*> helpful;
    };
    struct Instant {                         // what counts in this turn alone
        bool isNullified = false;
        const MercSkillEffectInfo* boost = nullptr;
    };
    struct Blow {
        float power = 0;
        bool isMagic = false, isSureCritical = false, ignoresDefence = false;
    };

    Team& team(bool isAlly) { return m_teams[!isAlly]; }
    const Team& team(bool isAlly) const { return m_teams[!isAlly]; }
    BattleObjectData* fighter(int battleIndex);
    void makeAttackOrderQueue();

    int getNextAttackerIndex();
    int getSkillUsableCharIndex(int battleIndex);
    int chooseSkillAndSetCoolTime(BattleObjectData& fighter);
    bool checkPartyHp(bool isAlly) const;    // all who stand are unhurt

    // --- Skills and attacks (BattleAttacks.cpp)
    std::vector<int> getSkillTargetListByFunc(const BattleObjectData& user, const MercSkillEffectInfo& effect) const;
    void useEffect(const BattleObjectData& user, const MercSkill& skill, const MercSkillEffectInfo& effect,
                   BattleAction& action);
    void attack(const BattleObjectData& attacker, BattleAction& action);
    BattleHit strike(const BattleObjectData& attacker, const BattleObjectData& target, const Blow& blow) const;
    int bonusOf(const BattleObjectData& user, int skill, bool amount) const;
    void setHp(const BattleHit& hit, BattleAction& action);

    // --- Effects that last (BattleEffects.cpp)
    void updatePassive();
    void updateTurnEffect(bool byAlly, const MercSkillEffectInfo& effect, int bonus);
    void makeInstantPassive(bool byAlly, const MercSkillEffectInfo& effect);
    Instant getInstantPassive(bool byAlly) const;
    BattleObjectData withEffects(const BattleObjectData& fighter) const;
    BattleObjectData withBoost(const BattleObjectData& attacker, int bonus) const;

    BattleRules m_rules;
    Team m_teams[2];
    int m_lastIndex = 0, m_turnCount = 1;
    BattleSide m_first = kNobody, m_side = kNobody;
};
