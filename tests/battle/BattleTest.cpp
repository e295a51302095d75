// Battles in numbers, over small tables.
#include <gtest/gtest.h>

#include "battle/BattleManager.h"
#include "data/SmallTable.h"
#include "engine/Files.h"
#include "engine/Random.h"

namespace {

using Numbers = std::vector<int>;

// A test names just the numbers it is about. Left alone, a fighter has 100 hp and speed 10, no
// attack and no defence, and neither strikes critically nor blocks, so the damage can be worked
// out by hand.
struct Stats {
    int hp = 100, ad = 0, adDef = 0, speed = 10, cri = 0, def = 0;
};

// The fighter starts unhurt, as hp and its maximum get the same number; a test that wants a tired
// one lowers hp afterwards. The skills fill the places from the first on and are ready at once,
// and a place without a skill keeps its defaults. The list may hold no more skills than there are
// places. Fighters of one side share a localIndex, so a test that asks who has acted must give
// them their own.
BattleObjectData fighter(bool isAlly, const Stats& stats, std::initializer_list<int> skills = {}, int passive = -1) {
    BattleObjectData one;
    one.isAlly = isAlly;
    one.localIndex = isAlly ? 10 : 100;
    one.stats[RATE_HP] = one.hp = stats.hp;
    one.stats[RATE_AD] = stats.ad;
    one.stats[RATE_AD_DEF] = stats.adDef;
    one.stats[RATE_SPEED] = stats.speed;
    one.stats[RATE_CRI] = stats.cri;
    one.stats[RATE_DEF] = stats.def;
    one.passive.id = passive;
    size_t place = 0;
    for (int skill : skills) one.skills[place++] = {skill, 0, 0};
    return one;
}

// What the next action does to the first fighter of the other side, or of the own one.
int hitOf(Battle& battle, size_t place = 0) {
    // Each call plays an action and moves the battle on. A missing hit gives 0, just like a blow
    // that does no damage.
    const BattleAction action = battle.act();
    return place < action.hits.size() ? action.hits[place].damage : 0;
}

// The last column of a skill row is the index of its row in skill_function. In "7 1 5 2500 70",
// skill 7 has a cool time of 5 and an animation of 2500 ms, and does what row 70 says. The battle
// knows the rows only after loadTables().
void writeSkills(const std::string& skills, const std::string& effects) {
    writeTable("skill", "Index kind cooltime ani_time function\n" + skills);
    writeTable("skill_function",
               "Index type value_target value effect_type value_int value_ratio target target_qty turn\n" + effects);
}

// Writes down what the battle asks the screen to show. As finish begins with kNobody, a test can
// tell that no end was shown.
struct Screen : BattleScreen {
    void showAction(const BattleAction& action) override { actions.push_back(action); }
    void showFighters() override { ++refreshed; }
    void showFinish(BattleSide winner, int localIndex) override { finish = {winner, localIndex}; }
    void battleEnded(End how) override { ends.push_back(how); }
    std::vector<BattleAction> actions;
    int refreshed = 0;
    std::pair<BattleSide, int> finish{kNobody, 0};
    std::vector<End> ends;
};

}  // namespace

TEST(Battle, HitsByAttackAndDefence) {
    writeTable("Synastry", "MecenaryElement Value\n1 0,20\n2 -20,0\n");
    loadTables();
    // Attack less defence: 50 - 20 = 30. Element 1 against 2 finds 20 in the second place of row
    // 1, so 30 becomes 36; the other way round -20 makes it 24. A critical blow doubles the attack
    // before the defence is taken off, 100 - 20 = 80, and a block doubles the defence, 50 - 40 =
    // 10. When both happen it is 100 - 40 = 60, and it counts as plain damage. With 100 for either
    // chance nothing is left to luck.
    const struct {
        Stats attacker, target;
        int elements[2], least, damage;
        HP_CHANGE_TYPE type;
    } cases[] = {{{.ad = 50}, {.adDef = 20}, {0, 0}, 0, 30, HP_CHANGE_DAMAGE},
                 {{.ad = 50}, {.adDef = 20}, {1, 2}, 0, 36, HP_CHANGE_DAMAGE},
                 {{.ad = 50}, {.adDef = 20}, {2, 1}, 0, 24, HP_CHANGE_DAMAGE},
                 {{.ad = 20}, {.adDef = 20}, {0, 0}, 0, 0, HP_CHANGE_DAMAGE},
                 {{.ad = 20}, {.adDef = 20}, {0, 0}, 1, 1, HP_CHANGE_DAMAGE},
                 {{.ad = 20}, {.adDef = 50}, {0, 0}, 0, 1, HP_CHANGE_DAMAGE},
                 {{.ad = 50, .cri = 100}, {.adDef = 20}, {0, 0}, 0, 80, HP_CHANGE_CRITICAL},
                 {{.ad = 50}, {.adDef = 20, .def = 100}, {0, 0}, 0, 10, HP_CHANGE_BLOCK},
                 {{.ad = 50, .cri = 100}, {.adDef = 20, .def = 100}, {0, 0}, 0, 60, HP_CHANGE_DAMAGE}};
    for (const auto& one : cases) {
        Battle battle({.leastDamage = one.least});
        BattleObjectData attacker = fighter(true, one.attacker), target = fighter(false, one.target);
        attacker.element = one.elements[0];
        target.element = one.elements[1];
        battle.add(attacker);
        battle.add(target);
        battle.setFirstAttackForce();
        const BattleAction action = battle.act();
        ASSERT_EQ(action.hits.size(), 1u);
        EXPECT_EQ(std::pair(action.hits[0].damage, action.hits[0].type), std::pair(one.damage, one.type))
            << one.attacker.ad << " on " << one.target.adDef;
    }
}

TEST(Battle, GoesRoundBySpeedAndSkills) {
    // Skill 7 takes 30 hp from one fighter of the other side and then rests for 5.
    writeSkills("7 1 5 2500 70\n", "70 2 0 0 1 30 0 2 1 0\n");
    loadTables();
    Battle battle;
    // The mean speed of 10, 30 and 20 is 20, the same as the lone enemy's, and such a tie goes to
    // the allies. If the fastest counted alone, this case would not be a tie.
    for (int speed : {10, 30, 20}) battle.add(fighter(true, {.speed = speed}));
    battle.add(fighter(false, {.hp = 1000, .speed = 20}));
    battle.setFirstAttackForce();
    EXPECT_EQ(battle.side(), kAllies) << "as fast as the others";
    battle.act();
    battle.attackForceSwitch();
    EXPECT_EQ(std::pair(battle.side(), battle.turnCount()), std::pair(kEnemies, 1));
    battle.act();
    battle.attackForceSwitch();
    EXPECT_EQ(std::pair(battle.side(), battle.turnCount()), std::pair(kAllies, 2));

    // The cook is much slower than his comrade, yet he acts first because his skill is ready. The
    // 2500 ms of the animation come out as 2 whole seconds.
    Battle skilled;
    skilled.add(fighter(true, {.speed = 90}));
    BattleObjectData cook = fighter(true, {.speed = 10}, {7});
    cook.localIndex = 11;
    skilled.add(cook);
    skilled.add(fighter(false, {.hp = 1000}));
    skilled.setFirstAttackForce();
    const BattleAction first = skilled.act();
    EXPECT_EQ(std::tuple(first.localIndex, first.skill, first.seconds), std::tuple(11, 7, 2))
        << "who has a skill ready";
    EXPECT_EQ(skilled.find(2)->skills[0].coolTime, 5);
    // Without a switch the same side acts again. The only skill is resting now, so this is a plain
    // attack, which has the number -1.
    EXPECT_EQ(skilled.act().skill, -1);
    // More than the 5 that are left: the cool time stops at 0, and the empty place keeps its -1
    // instead of becoming ready.
    skilled.reduceSkillCoolTime(9);
    EXPECT_EQ(skilled.find(2)->skills[0].coolTime, 0);
    EXPECT_EQ(skilled.find(2)->skills[1].coolTime, -1);
}

// Whoever has a skill ready steps in: the first of the deck, or in dungeons the fastest.
TEST(Battle, LooksForSomebodyReadyInItsOwnOrder) {
    writeSkills("7 1 5 2500 70\n", "70 2 0 0 1 30 0 2 1 0\n");
    loadTables();
    // Number 13 is the fastest but has no skill, so neither order may choose him. Between the two
    // who have one, the order of adding gives 11, and speed gives 12.
    for (const auto& [fastestFirst, who] : {std::pair{false, 11}, {true, 12}}) {
        Battle battle({.fastestFirst = fastestFirst});
        for (const auto& [localIndex, speed] : {std::pair{11, 1}, {12, 2}, {13, 3}}) {
            BattleObjectData one = speed == 3 ? fighter(true, {.speed = speed}) : fighter(true, {.speed = speed}, {7});
            one.localIndex = localIndex;
            battle.add(one);
        }
        battle.add(fighter(false, {.hp = 1000, .speed = 1}));
        battle.setFirstAttackForce();
        EXPECT_EQ(battle.act().localIndex, who);
    }
}

TEST(Battle, HealsOnlyWhomItHurts) {
    // Skill 1 gives 50 hp to the own side, skill 2 drains the other side by the full attack, and
    // skill 3 takes 30 hp past any defence. With no cool time they are ready again at once.
    writeSkills("1 1 0 0 10\n2 1 0 0 20\n3 1 0 0 30\n",
                "10 1 0 0 1 50 0 1 4 0\n20 2 0 2 15 0 100 2 4 0\n30 2 0 0 17 30 0 2 1 0\n");
    loadTables();
    Battle battle;
    // The healing skill stands in the first place, so it would be chosen if it did not need
    // somebody who is hurt. A plain attack of 30 against a defence of 25 would take only 5 hp, so
    // the 470 below can only come from skill 3.
    battle.add(fighter(true, {.ad = 30}, {1, 3}));
    battle.add(fighter(true, {.speed = 1}));
    battle.add(fighter(false, {.hp = 500, .ad = 60, .adDef = 25, .speed = 1}));
    battle.setFirstAttackForce();
    EXPECT_EQ(battle.act().skill, 3) << "everybody is well";
    EXPECT_EQ(battle.find(3)->hp, 470) << "whatever his defence";
    battle.attackForceSwitch();
    // The enemy may strike either ally, so the test reads from the hit who it was. That one falls
    // from 100 to 40 and is healed by 50 to 90.
    const BattleHit hurt = battle.act().hits.at(0);
    EXPECT_EQ(hurt.damage, 60);
    battle.attackForceSwitch();
    const BattleAction heal = battle.act();
    EXPECT_EQ(heal.skill, 1);
    EXPECT_EQ(heal.hits.at(0).type, HP_CHANGE_HEAL);
    EXPECT_EQ(battle.find(hurt.battleIndex)->hp, 90);

    // What the first one loses, everybody on the other side gains.
    Battle draining;
    // The enemies lose 40 - 10 = 30 and 40 - 0 = 40. The tired ally gets only the 30 of the first
    // hit, 10 + 30 = 40, and not the sum of both.
    draining.add(fighter(true, {.ad = 40}, {2}));
    BattleObjectData tired = fighter(true, {.speed = 1});
    tired.hp = 10;
    draining.add(tired);
    draining.add(fighter(false, {.adDef = 10, .speed = 1}));
    draining.add(fighter(false, {.speed = 1}));
    draining.setFirstAttackForce();
    draining.act();
    EXPECT_EQ(draining.find(2)->hp, 40);
    EXPECT_EQ(draining.find(3)->hp, 70);
    EXPECT_EQ(draining.find(4)->hp, 60);
}

TEST(Battle, KeepsEffectsForTheirTime) {
    // Passive: own attack +30 %, others' defence -30 %. Skill 3 raises the own defence for one turn, 4 shields it.
    writeSkills(
        "1 0 0 0 10\n2 0 0 0 20\n3 1 99 0 30\n4 1 99 0 40\n5 0 0 0 50\n",
        "10 1 0 2 2 0 30 1 4 0\n20 2 0 4 4 0 30 2 4 0\n30 1 0 4 4 0 100 1 4 1\n40 3 0 0 13 0 0 1 4 0\n50 1 0 11 11 0 15 1 4 0\n");
    loadTables();
    // The shares are added before they are applied: 50 raised by 60 % is 80. One after the other
    // they would make 84.
    Battle strong;
    strong.add(fighter(true, {.ad = 50}, {}, 1));
    strong.add(fighter(true, {.ad = 50}, {}, 1));
    strong.add(fighter(false, {.hp = 999, .adDef = 10, .speed = 1}));
    strong.setFirstAttackForce();
    EXPECT_EQ(hitOf(strong), 80 - 10) << "both add up";

    // Two times 30 % would leave 8 of the defence of 20. The loss stops at half, so 10 remain and
    // the blow does 40.
    Battle weak;
    weak.add(fighter(true, {.ad = 50}, {}, 2));
    weak.add(fighter(true, {.ad = 50}, {}, 2));
    weak.add(fighter(false, {.hp = 999, .adDef = 20, .speed = 1}));
    weak.setFirstAttackForce();
    EXPECT_EQ(hitOf(weak), 50 - 10) << "but no more than half is lost";

    // The ally goes first and doubles his defence to 40, so the enemy does 50 - 40 = 10. An effect
    // of one turn covers two enemy attacks before the full 30 come through. The cool time of 99
    // keeps the skill from being used again meanwhile.
    Battle armoured;
    armoured.add(fighter(true, {.adDef = 20}, {3}));
    armoured.add(fighter(false, {.ad = 50, .speed = 1}));
    armoured.setFirstAttackForce();
    Numbers hits;
    for (int i = 0; i < 6; ++i) {
        const int hit = hitOf(armoured);
        // The side must be read before the switch, while it is still the one that has just acted.
        if (armoured.side() == kEnemies) hits.push_back(hit);
        armoured.attackForceSwitch();
    }
    EXPECT_EQ(hits, (Numbers{10, 10, 30}));

    // The shield swallows one blow whole, however strong, and is then used up.
    Battle shielded;
    shielded.add(fighter(true, {}, {4}));
    shielded.add(fighter(false, {.ad = 50, .speed = 1}));
    shielded.setFirstAttackForce();
    hits.clear();
    for (int i = 0; i < 4; ++i) {
        const int hit = hitOf(shielded);
        if (shielded.side() == kEnemies) hits.push_back(hit);
        shielded.attackForceSwitch();
    }
    EXPECT_EQ(hits, (Numbers{0, 50}));

    // The passive skill of the first ally raises both by 15 %. For the second, 999 * 1.15 =
    // 1148.85 is rounded down.
    Battle healthy;
    healthy.add(fighter(true, {.hp = 1000}, {}, 5));
    healthy.add(fighter(true, {.hp = 999}));
    healthy.raiseHp(kAllies);
    EXPECT_EQ(healthy.find(1)->hp, 1150);
    EXPECT_EQ(healthy.find(2)->maxHp(), 1148);
}

TEST(Battle, PractisedSkillsLeaveMoreBehind) {
    // Twice the own defence for one turn, and half as much again with each level.
    writeTable("skill", "Index kind cooltime levelup function\n3 1 2 1 30\n");
    writeTable("skill_function",
               "Index type value effect_type value_ratio target target_qty turn\n30 1 4 4 100 1 4 1\n");
    writeTable("skill_levelup", "Index lv ratio\n1 1 50\n1 2 50\n");
    loadTables();
    // Puts one ally with the skill into the deck for each level given, and returns what the
    // enemy's blows do. Each ally has his turn, because a skill that is ready goes before one that
    // is resting. Both have the same defence, so it does not matter whom the enemy strikes.
    const auto hits = [](std::initializer_list<int> levels) {
        Battle battle;
        for (const int level : levels) {
            BattleObjectData one = fighter(true, {.hp = 999, .adDef = 20}, {3});
            one.skills[0].level = level;
            battle.add(one);
        }
        battle.add(fighter(false, {.hp = 999, .ad = 100, .speed = 1}));
        battle.setFirstAttackForce();
        Numbers all;
        for (size_t i = 0; i < 2 * levels.size(); ++i) {
            const int hit = hitOf(battle);
            if (battle.side() == kEnemies) all.push_back(hit);
            battle.attackForceSwitch();
        }
        return all;
    };
    // Level 0 doubles the defence of 20, so 100 - 40 = 60. Level 2 adds 50 % twice, which makes it
    // threefold: 100 - 60 = 40.
    EXPECT_EQ(hits({0}), Numbers{60});
    EXPECT_EQ(hits({2}), Numbers{40});
    // While an effect lasts, a second one of the same kind does not replace it, whether it is
    // weaker, as here, or stronger, as in the next line.
    EXPECT_EQ(hits({2, 0}), (Numbers{40, 40}));
    EXPECT_EQ(hits({0, 2}), (Numbers{60, 60})) << "the second one only lengthens the first";
}

// Nothing slows an awakened hero's third skill in a dungeon.
TEST(Battle, SlowsTheSkillsThatItsRulesName) {
    writeSkills("1 1 9 0 10\n2 1 9 0 20\n", "10 2 0 0 12 4 0 2 4 0\n20 2 0 0 12 -4 0 2 4 0\n");
    loadTables();
    // Skill 1 adds 4 to the cool times and skill 2 takes 4 away. The rule counts places from the
    // first on: with 2, the third place stays at 0. Taking away from 0 leaves 0, never a negative
    // time.
    const struct {
        int skill;
        size_t slowed;
        Numbers times;
    } cases[] = {{1, 2, {4, 4, 0}}, {1, 3, {4, 4, 4}}, {2, 3, {0, 0, 0}}};  // what is ready stays so
    for (const auto& one : cases) {
        Battle battle({.slowedSkills = one.slowed});
        battle.add(fighter(true, {}, {one.skill}));
        battle.add(fighter(false, {.speed = 1}, {1, 1, 1}));
        battle.setFirstAttackForce();
        battle.act();
        Numbers times;
        for (const BattleObjectData::Skill& skill : battle.find(2)->skills) times.push_back(skill.coolTime);
        EXPECT_EQ(times, one.times) << one.skill << ", " << one.slowed;
    }
}

TEST(Battle, GoesOnWhileThePlayerIsAway) {
    loadTables();
    // An ally's blow takes 10 hp and an enemy's 7, and the faster ally begins. Each total below
    // therefore tells how many blows each side has struck.
    const auto fill = [](BattleManager& manager) {
        manager.battle().add(fighter(true, {.hp = 100, .ad = 10}));
        manager.battle().add(fighter(false, {.hp = 100, .ad = 7, .speed = 1}));
    };
    Screen screen;
    BattleManager left(&screen, {});
    fill(left);
    left.start();
    // The second update brings no further attack until the sides are switched. Three rounds are
    // ally, enemy, ally, which leaves 80 and 93 hp, with the enemy next.
    for (int i = 0; i < 3; ++i) {
        left.update(0.4f, 90);
        left.update(0.4f, 90);
        EXPECT_EQ(screen.actions.size(), static_cast<size_t>(i + 1)) << "one at a time";
        left.attackForceSwitch();
    }
    EXPECT_EQ(left.battle().find(2)->hp, 80);
    // The second argument is the time left, in seconds. The same battle is saved twice, once with
    // time to go on and once with none.
    left.saveBattleProcessBeforeExit("away.plist", 90);
    left.saveBattleProcessBeforeExit("late.plist", 0);

    Screen later;
    BattleManager back(&later, {});
    fill(back);
    EXPECT_FALSE(back.continueBattleByPrevInfo("late.plist", 80)) << "it was over";
    // From 90 to 80 ten seconds have gone by. The five attacks made up for are three of the
    // enemy's, 21 hp, and two of the ally's, 20 hp.
    ASSERT_TRUE(back.continueBattleByPrevInfo("away.plist", 80));
    EXPECT_EQ(back.battle().find(2)->hp, 60) << "five attacks of two seconds, the enemy's first";
    EXPECT_EQ(back.battle().find(1)->hp, 100 - 7 - 21);
    EXPECT_EQ(later.refreshed, 1);
    EXPECT_TRUE(back.isPlaying());
    back.update(0, 0);
    EXPECT_EQ(later.ends, (std::vector{BattleScreen::kTimeOver}));

    // The phone may end the game without a word.
    Screen killed;
    BattleManager lost(&killed, {});
    fill(lost);
    // Must come before the battle starts, so that its state is on disk without any call to save
    // it.
    lost.keepIn("killed.plist");
    lost.start();
    for (int i = 0; i < 3; ++i) {
        lost.update(1, 90);
        lost.attackForceSwitch();
    }
    BattleManager found(&killed, {});
    fill(found);
    ASSERT_TRUE(found.continueBattleByPrevInfo("killed.plist", 90));
    EXPECT_EQ(found.battle().find(2)->hp, 80);
    EXPECT_EQ(found.battle().find(1)->hp, 100 - 7 - 7) << "one turn has passed in any case";

    // A file that was cut off says nothing.
    const std::string path = BattleManager::pathOf("away.plist"), whole = engine::files::read(path);
    // The whole file is put back afterwards because the cases below read it again.
    engine::files::write(path, whole.substr(0, whole.size() / 2));
    EXPECT_FALSE(back.continueBattleByPrevInfo("away.plist", 80));
    engine::files::write(path, whole);

    // Nor does the file of somebody else's heroes.
    BattleManager other(&later, {});
    BattleObjectData stranger = fighter(true, {});
    stranger.id = 99;
    other.battle().add(stranger);
    EXPECT_FALSE(other.continueBattleByPrevInfo("away.plist", 80));

    Screen late;
    BattleManager gone(&late, {});
    fill(gone);
    // Eighty seconds are time for forty attacks. The ally needs eight more blows for the enemy's
    // 80 hp, and the enemy would need fourteen for his 93, so the ally wins on the way.
    ASSERT_TRUE(gone.continueBattleByPrevInfo("away.plist", 10));
    EXPECT_EQ(late.finish, std::pair(kAllies, 10));
    EXPECT_TRUE(gone.isPlayerWin());
    gone.update(1, 5);
    EXPECT_TRUE(late.ends.empty()) << "the last blow tells it";

    // The window may be gone, or the machine asleep, in the middle of it.
    Screen asleep;
    BattleManager watched(&asleep, {});
    fill(watched);
    watched.start();
    watched.update(1, 90);
    watched.attackForceSwitch();
    // The time left jumps from 90 to -300 between two updates. The battle is fought to its end
    // first, and so it is won and not timed out.
    watched.update(1, -300);
    EXPECT_TRUE(asleep.ends.empty()) << "they have fought on";
    EXPECT_EQ(asleep.finish, std::pair(kAllies, 10));

    Screen slow;
    BattleManager endless(&slow, {});
    // Neither has any attack, so no blow can decide it. A battle without a decision counts as lost
    // for the player.
    endless.battle().add(fighter(true, {.hp = 9999}));
    endless.battle().add(fighter(false, {.hp = 9999}));
    endless.showResultProcess(120);
    EXPECT_EQ(slow.finish.first, kEnemies) << "it took too long";
}

TEST(Battle, IsTheSameFromTheSameSeed) {
    writeSkills("1 1 5 2000 10\n2 1 8 2000 20\n", "10 1 0 0 1 50 0 1 4 0\n20 2 0 2 16 0 130 2 2 0\n");
    loadTables();
    const auto fought = [](const BattleRules& rules) {
        // The chances of 20 for critical blows and blocks draw on the shared random numbers, so
        // each battle must begin by seeding them anew.
        engine::seedRandom(7);
        Battle battle(rules);
        for (const bool isAlly : {true, false})
            for (int i = 0; i < 4; ++i)
                battle.add(
                    fighter(isAlly, {.hp = 400, .ad = 40 + i, .adDef = 9, .speed = i, .cri = 20, .def = 20}, {1, 2}));
        battle.setFirstAttackForce();
        std::string story;
        for (int i = 0; i < 500 && !battle.winner(); ++i) {
            for (const BattleHit& hit : battle.act().hits) story += std::to_string(hit.damage) + " ";
            battle.attackForceSwitch();
            // Without this the skills, with cool times of 5 and 8, would be used once and then
            // never again.
            battle.reduceSkillCoolTime(2);
        }
        return story;
    };
    const std::string dungeon = fought({});
    // Two empty stories would be equal as well, so the battle must have been a long one.
    EXPECT_GT(dungeon.size(), 100u);
    EXPECT_EQ(fought({}), dungeon);
}
