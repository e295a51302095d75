// What the demo world's tables say about heroes fits together.
#include <gtest/gtest.h>

#include <functional>
#include <numeric>
#include <set>
#include <utility>

#include "battle/Battle.h"
#include "commands/arena/KivoSendDataArena.h"
#include "commands/dungeons/KivoSendDataEventDungeon.h"
#include "core/Format.h"
#include "data/mercenary/CSynastryDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Value.h"
#include "scene/DemoGame.h"
#include "screens/daily/UIDailyDungeonWaitRoom.h"
#include "server/Neighbours.h"
#include "state/KivoRuleData.h"
#include "state/mercenary/ArenaManager.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryMixManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "state/mercenary/PetDataManager.h"

// Holds the tables about heroes against each other, partly by looking up the ids that one table
// names in another, partly by fighting. For a fight a Team of heroes from the tables goes to one
// of the chance functions, which plays 200 battles and gives the share of wins and the average
// time. Where strength is the question, weakestWith() first finds a team that just has it, and
// expectStrengthToTell() does so for many teams and opponents. Each test enters the shop before it
// asks the shared managers.
class HeroesWorld : public DemoGame {};

TEST_F(HeroesWorld, NamesOnlyWhatThereIs) {
    enterShop();
    const auto* heroes = CMercenaryDataManager::Instance();
    const auto* skills = MercenarySkillDataManager::getInstance();
    const auto* materials = RecipeMtrlManager::getInstance();
    const auto all = heroes->getMercenaryListFromPlist(0, 0, 0, CMercenaryDataManager::kAnyAwakening);
    // The size is checked first, as an empty or shortened list would let the loop below pass with
    // little or nothing looked at.
    ASSERT_EQ(all.size(), 68u);
    for (const sMERCENARY* one : all) {
        // The list holds other kinds as well, of whom no skills or awakening are asked.
        if (one->kind != sMERCENARY::kHero) continue;
        for (const sMERCENARY::Skill& skill : one->skills) EXPECT_TRUE(skills->getSkill(skill.skillId)) << one->npc_id;
        EXPECT_TRUE(MercenaryAbilityManager::getInstance()->getMercenaryData(one->job, one->grade, 1)) << one->npc_id;
        const auto* awakening = MercenaryAbilityManager::getInstance()->getMercAwakenData(one->NO);
        ASSERT_TRUE(awakening) << one->NO;
        // A need with quantity 0 is an empty place, so its id doesn't have to exist.
        for (const auto& need : awakening->materials)
            EXPECT_TRUE(need.quantity == 0 || materials->getItemByID(need.id)) << need.id;
    }
    ASSERT_EQ(DungeonDataManager::getInstance()->getList().size(), 36u);
    for (const DungeonData& dungeon : DungeonDataManager::getInstance()->getList()) {
        // A creature that the monster table doesn't know would be missing from the list: of four
        // names only three would come back, and the sizes differ.
        EXPECT_EQ(MonsterDataManager::getInstance()->getMonsterListByDungeonId(dungeon.id).size(),
                  dungeon.monsters.size())
            << dungeon.id;
        // -1 stands for a dungeon that needs no other before it.
        EXPECT_TRUE(dungeon.preDungeon == -1 || DungeonDataManager::getInstance()->getItemById(dungeon.preDungeon))
            << dungeon.id;
    }
    for (int group = 1; group <= 6; ++group)
        for (int before = 0; const auto* stage : DungeonDataManager::getInstance()->getEventDungeonListByGroup(group)) {
            // Stages of the other kind name heroes instead of creatures, so their ids are looked
            // up in the heroes' table and their levels aren't compared.
            if (stage->kind != EventDungeonMetaData::kDaily) {
                for (int enemy : stage->monsters)
                    EXPECT_TRUE(heroes->getMercenaryDataFromPlistByIdx(enemy)) << group << " " << enemy;
                continue;
            }
            int levels = 0;
            for (int enemy : stage->monsters) {
                const MonsterData* monster = MonsterDataManager::getInstance()->getItemByID(enemy);
                ASSERT_TRUE(monster) << group << " " << enemy;
                levels += monster->level;
            }
            // exchange() hands out the sum of the stage before and keeps this one for the next.
            // With sums of 40 and 52 it checks 40 > 0 and then 52 > 40; two equal stages fail. The
            // sum begins at 0 again in each group.
            EXPECT_GT(levels, std::exchange(before, levels)) << "each stage is harder: " << group;
        }
    for (const MercMixInfo& recipe : MercenaryMixManager::getInstance()->getList())
        for (const auto& need : recipe.needs) {
            const sMERCENARY* one = heroes->getMercenaryDataFromPlistByIdx(need.npcId);
            ASSERT_TRUE(one) << need.npcId;
            // The level has to be within reach without any limit broken, which is the 0 in the
            // call.
            EXPECT_LE(need.level, MercenaryAbilityManager::getInstance()->getMaxLevelByGrade(one->job, one->grade, 0))
                << need.npcId << ", whose limits nobody has broken";
        }
    for (const auto* lent : MercenaryRentalManager::getInstance()->getNpcMercList())
        EXPECT_TRUE(heroes->getMercenaryDataFromPlistByIdx(lent->mercenaryId)) << lent->mercenaryId;
    const auto* pets = PetDataManager::getInstance();
    for (int kind = 0; kind < 3; ++kind)
        for (const PetBasicData* pet : pets->getPetBasicDataListByKind(kind)) {
            EXPECT_TRUE(MonsterDataManager::getInstance()->getItemByID(pet->monster)) << pet->monster;
            EXPECT_TRUE(pets->getExpDataByGradeAndLevel(pet->grade, 1, kind)) << pet->monster;
            EXPECT_EQ(pets->getPetUpgradeNeedItemCount(pet->grade, kind), 2);
        }
}

// Who pays for the next step is never worse off than before.
TEST_F(HeroesWorld, MakesGearAndSkillsBetterByAwakening) {
    constexpr int kBest = 6, kAwake = 100000, kTopEnchant = 15;
    enterShop();
    const auto* gear = MercenaryEquipmentDataManager::getInstance();
    int count = 0;
    for (const _EquipmentData* piece : gear->getEquipmentMetaDataList(0, EQUIPMENT_NONE, kBest, 0)) {
        // The awakened piece has the same id plus 100000, so 216 becomes 100216.
        const _EquipmentData* awake = gear->getEquipmentMetaData(piece->id + kAwake);
        if (!awake) continue;
        ++count;
        for (int type = RATE_BATTLE_POINT; type < kRateTypes; ++type) {
            const int best = CMercenaryDataManager::getTotalRateEnchant(*piece, kTopEnchant, type);
            // The awakened piece as it is, without enchantment, against the old one at its
            // highest: 250 asks for 27250 / 100 = 272 at least.
            EXPECT_GE(awake->stats.of(type), best * 109 / 100) << piece->name << " " << type;
        }
    }
    // Pieces without an awakened form are skipped above, so this count shows that ten pairs were
    // really compared.
    EXPECT_EQ(count, 10);

    const auto* skills = MercenarySkillDataManager::getInstance();
    for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getMercenaryListFromPlist(
             0, 0, 0, CMercenaryDataManager::kAnyAwakening)) {
        const auto* awakening = MercenaryAbilityManager::getInstance()->getMercAwakenData(one->NO);
        // The kind is asked first, so that awakening isn't read for somebody who isn't a hero and
        // may have none.
        for (size_t slot = 0; one->kind == sMERCENARY::kHero && slot < awakening->skillAdv.size(); ++slot)
            for (const int level : {0, 5}) {
                const auto was = skills->getTotalEffetValue(one->skills[slot].skillId, level),
                           is = skills->getTotalEffetValue(awakening->skillAdv[slot], level);
                // Both lists are read by the same index below, so a difference in length has to
                // end the test here.
                ASSERT_EQ(is.size(), was.size()) << one->nickname;
                // An effect of 50 has to become 60 or more.
                for (size_t i = 0; i < is.size(); ++i) EXPECT_GE(is[i], was[i] * 6 / 5) << one->nickname << " " << slot;
            }
    }
}

// They are what the map gives most often.
TEST_F(HeroesWorld, NeedsTheCrumbsOfEachTaste) {
    constexpr int kCanWakeUp = 5, kSalt = 151, kHoney = 155;
    enterShop();
    std::set<int> needed;
    for (const sMERCENARY* one : CMercenaryDataManager::Instance()->getMercenaryListFromPlist(
             kCanWakeUp, 0, 0, CMercenaryDataManager::kAnyAwakening))
        for (const auto& need : MercenaryAbilityManager::getInstance()->getMercAwakenData(one->NO)->materials)
            if (need.quantity > 0) needed.insert(need.id);
    // Each of the five ids from 151 to 155 must be needed by one hero at least, and a need with
    // quantity 0 doesn't count.
    for (int crumbs = kSalt; crumbs <= kHoney; ++crumbs) EXPECT_TRUE(needed.contains(crumbs)) << crumbs;
}

// Whom four heroes become is stronger from his first day on than any of them was, or could have become by a grade.
TEST_F(HeroesWorld, FusesHeroesIntoABetterOne) {
    enterShop();
    // Reckoned from the tables for any npcId and level, without gear, so the player doesn't have
    // to own the hero.
    const auto strength = [](int npcId, int level) {
        return MercenaryStatManager::getInstance()->getRivalMercenaryTotalStat(npcId, RATE_BATTLE_POINT, level, {});
    };
    for (const MercMixInfo& recipe : MercenaryMixManager::getInstance()->getList())
        for (const auto& need : recipe.needs) {
            EXPECT_GT(strength(recipe.result, 1), strength(need.npcId, need.level)) << recipe.result;
            // The last digit of an npcId is the grade, as weakestWith() puts it together, so 125 +
            // 1 is the same hero one grade higher.
            EXPECT_GT(strength(recipe.result, 1), strength(need.npcId + 1, 1)) << recipe.result;
        }
}

// How often heroes of these rows and levels win, and how long it takes.
struct Chance {
    int percent, seconds;
};
// Asks makeBattle for a new battle each time, because playing uses one up. Both results are whole
// numbers: 151 wins of 200 give 75 percent. Lost fights count in the average time as well.
template <class Make>
static Chance chanceIn(Make makeBattle) {
    constexpr int kBattles = 200;
    int won = 0, seconds = 0;
    for (int i = 0; i < kBattles; ++i) {
        Battle battle = makeBattle();
        battle.setFirstAttackForce();
        // A fight that isn't decided within 600 seconds is broken off and counts with the whole
        // 600.
        int left = 600;
        // Each call of playFast(1) that doesn't end the fight counts as two seconds and shortens
        // the wait for skills by as much. A fight that ends with the eleventh call has taken 20
        // seconds.
        for (; left > 0 && !battle.playFast(1); left -= 2) battle.reduceSkillCoolTime(2);
        won += battle.winner() == kAllies;
        seconds += 600 - left;
    }
    return {100 * won / kBattles, seconds / kBattles};
}

// A hero from the tables at some level and in some gear, whether or not the player owns him.
// Nothing is kept but these three, and statOf() reckons each stat anew from them.
struct Entrant {
    int npcId, level;
    std::vector<EquipmentLevel> gear{};

    int statOf(int stat) const {
        return MercenaryStatManager::getInstance()->getRivalMercenaryTotalStat(npcId, stat, level, gear);
    }
};
using Team = std::vector<Entrant>;

// As the map reckons it against creatures of this taste; 0 for none.
static int strengthOf(const Team& team, int against = 0) {
    return std::accumulate(team.begin(), team.end(), 0, [&](int sum, const Entrant& one) {
        const int taste = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(one.npcId)->properties;
        // Each hero is rounded down on his own before the sum: 500 points with a value of 20 for
        // his taste count as 500 * 120 / 100 = 600.
        return sum + one.statOf(RATE_BATTLE_POINT) *
                         (100 + CSynastryDataManager::Instance()->getValueByElement(against, taste)) / 100;
    });
}

static void add(Battle& battle, const Team& team, BattleSide side) {
    for (const Entrant& one : team) {
        BattleObjectData fighter =
            fighterOf(*CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(one.npcId), 0,
                      [&](int stat) { return one.statOf(stat); });
        // The side has to be set before the fighter is moved into the battle.
        fighter.isAlly = side == kAllies;
        battle.add(std::move(fighter));
    }
}

using Creatures = std::vector<const MonsterData*>;
// The side is taken only so that chanceAgainst() can call this and the add() for teams in the same
// way. The fighters keep the one that fighterOf() gives them.
static void add(Battle& battle, const Creatures& creatures, BattleSide) {
    for (const MonsterData* one : creatures) battle.add(fighterOf(*one, 100));
}
// The plain sum from the monster table, without regard to taste; weakestWith() puts the taste on
// the heroes' side.
static int strengthOf(const Creatures& creatures) {
    return std::accumulate(creatures.begin(), creatures.end(), 0, [](int sum, const MonsterData* one) {
        return sum + one->stats[RATE_BATTLE_POINT];
    });
}

// The others may be a Team or Creatures, and their type picks the right add(). Only the heroes get
// their HP raised, which has to wait until they are in the battle.
template <class Others>
static Chance chanceAgainst(const Others& others, const Team& heroes, const BattleRules& rules = {}) {
    return chanceIn([&] {
        Battle battle(rules);
        add(battle, heroes, kAllies);
        add(battle, others, kEnemies);
        battle.raiseHp(kAllies);
        return battle;
    });
}

static Creatures creaturesIn(int dungeon) {
    return MonsterDataManager::getInstance()->getMonsterListByDungeonId(dungeon);
}
// Dungeons have rules of their own, so fights there must go through here and not through
// chanceAgainst() with its defaults.
static Chance chanceIn(int dungeon, const Team& heroes) {
    return chanceAgainst(creaturesIn(dungeon), heroes, {.leastDamage = 0, .fastestFirst = true});
}

// The heroes come first here, while chanceAgainst() takes the others first. In the arena both
// sides are heroes, so both get their HP raised, after the amplification.
static Chance chanceInArena(const Team& heroes, const Team& others) {
    return chanceIn([&] {
        Battle battle({.skillsLookAtTarget = false, .enemiesAreHeroes = true});
        add(battle, heroes, kAllies);
        add(battle, others, kEnemies);
        battle.amplify(engine::toFloat(KivoRuleData::sharedData()->getAmplificationRate()));
        for (const BattleSide side : {kAllies, kEnemies}) battle.raiseHp(side);
        return battle;
    });
}

// What a hero wears who has everything of this rank: a weapon, a glove, a hat, an apron, gloves and clogs.
static std::vector<EquipmentLevel> gearOf(int npcId, int rank) {
    const int job = CMercenaryDataManager::Instance()->getMercenaryDataFromPlistByIdx(npcId)->job;
    // The last digit of a piece's id is its rank. For job 1 and rank 6 the weapon is 216, and the
    // rest are 26, 46, 56, 66 and 76, all without enchantment.
    std::vector<EquipmentLevel> gear{{200 + 10 * job + rank, 0}};
    for (const int kind : {2, 4, 5, 6, 7}) gear.push_back({10 * kind + rank, 0});
    return gear;
}

TEST_F(HeroesWorld, IsFairToBeginnersAndAsksMuchOfMasters) {
    enterShop();
    // Both limits are percentages and may be reached themselves. As chanceIn() rounds down, {0, 0}
    // still lets a single win of 200 pass. The same three heroes meet dungeon 334 twice, without
    // gear and in the best, to show that gear decides it.
    const struct {
        int dungeon;
        Team heroes;
        int atLeast, atMost;
    } fights[] = {{111, {{11, 1}, {12, 30}}, 90, 100},
                  {111, {{11, 3}, {41, 3}}, 50, 100},
                  {114, {{11, 10}, {41, 10}, {21, 10}}, 40, 100},
                  {134, {{93, 30}, {103, 30}, {123, 30}}, 40, 100},
                  {314, {{93, 30}, {103, 30}, {123, 30}}, 0, 50},
                  {314, {{206, 60}, {186, 60}}, 80, 100},
                  {334, {{205, 50}}, 0, 0},
                  {334, {{206, 60}, {186, 60}, {176, 60}}, 0, 60},
                  {334, {{206, 60, gearOf(206, 6)}, {186, 60, gearOf(186, 6)}, {176, 60, gearOf(176, 6)}}, 60, 100},
                  {334, {{11, 5}, {41, 5}, {21, 5}}, 0, 0}};
    // 99 percent takes 198 wins of 200, so any single hero of these may fail twice at most.
    for (const int firstHero : {11, 21, 31, 41, 51, 61, 71, 81})
        EXPECT_GE(chanceIn(111, {{firstHero, 1}}).percent, 99) << firstHero;
    for (const auto& fight : fights) {
        const Chance chance = chanceIn(fight.dungeon, fight.heroes);
        EXPECT_GE(chance.percent, fight.atLeast) << fight.dungeon;
        EXPECT_LE(chance.percent, fight.atMost) << fight.dungeon;
    }
}

// The weakest heroes of these kinds who are as strong as that, in gear that is good enough for them or without any;
// nobody when none are.
static Team weakestWith(int strength, const std::vector<int>& kinds, int gear, int against) {
    constexpr int kSalt = 0, kHoney = 16;
    // Goes up grade by grade, with levels from 1 to ten times the grade, and takes the first team
    // that is strong enough; all its heroes share grade and level. Gear of rank 3 begins with
    // grade 3, as lower heroes don't wear it.
    for (int grade = std::max(1, gear); grade <= 6; ++grade)
        for (int level = 1; level <= 10 * grade; ++level) {
            Team team;
            for (const int kind : kinds) {
                // Kind 2 gives 10 * 2 + 3 = 23 in grade 3, but 10 * (16 + 2) + 5 = 185 in grade 5,
                // because grades above 3 have other numbers.
                const int npcId = 10 * ((grade > 3 ? kHoney : kSalt) + kind) + grade;
                team.push_back({npcId, level, gear ? gearOf(npcId, gear) : std::vector<EquipmentLevel>()});
            }
            if (strengthOf(team, against) >= strength) return team;
        }
    // Callers have to look for this, as an empty team has strength 0 and nobody to fight.
    return {};
}

// One opponent, or group of them, with the way to fight it inside chance, so that dungeons, arena
// and contest can be judged by the same loop. Taste 0 means that tastes don't count.
struct Fight {
    std::string name;
    int strength, taste;                           // of the others
    std::function<Chance(const Team&)> chance;
};

// What heroes with a part of the others' strength may win, in percent: on an average, and in each fight.
struct Hope {
    double part;
    int average[2], each[2];
};

// The limits are an array by reference, so that a braced pair such as {10, 90} fits as well as the
// fields of a Hope. Both ends are allowed.
static void expectBetween(int percent, const int (&limits)[2], const std::string& which) {
    EXPECT_GE(percent, limits[0]) << which;
    EXPECT_LE(percent, limits[1]) << which;
}

// One number has to tell it for a hero alone as for a team, in gear and without any.
static void expectStrengthToTell(const std::vector<Fight>& fights, const std::vector<Hope>& hopes) {
    constexpr double kNearEnough = 1.1;            // nobody is that weak, or in gear that good
    // Five teams of one to four heroes, each without gear and in gear of rank 3, so three hopes
    // make 30 rounds over all the fights.
    for (const std::vector<int>& kinds : std::vector<std::vector<int>>{{2}, {4}, {1, 2}, {1, 3, 4}, {1, 2, 3, 4}})
        for (const int gear : {0, 3})
            for (const Hope& hope : hopes) {
                const std::string who =
                    MakeStr("%zu with %.1f of the strength, gear %d", kinds.size(), hope.part, gear);
                int all = 0, count = 0;
                for (const Fight& fight : fights) {
                    const double strength = hope.part * fight.strength;
                    const Team heroes = weakestWith(static_cast<int>(strength), kinds, gear, fight.taste);
                    // Levels go in steps, so the team found may be much stronger than asked. For
                    // 1000 one of 1100 still counts, and one of 1150 is left out, since its wins
                    // would say nothing about this part.
                    if (heroes.empty() || strengthOf(heroes, fight.taste) > kNearEnough * strength) continue;
                    const int percent = fight.chance(heroes).percent;
                    all += percent;
                    ++count;
                    // The wide limits hold for each fight by itself; the narrow ones below hold
                    // for the average of those that counted.
                    expectBetween(percent, hope.each, fight.name + " against " + who);
                }
                // An average needs more than three fights to mean something, and this also keeps
                // the division below from meeting a zero.
                ASSERT_GT(count, 3) << who;
                expectBetween(all / count, hope.average, who);
            }
}

// With the strength that a place calls safe heroes win there, and have something to do; with half of it they had better
// go somewhere else, but for the beginners' dungeons.
TEST_F(HeroesWorld, IsAsSafeAsItSays) {
    constexpr int kBeginners = 114;
    enterShop();
    std::vector<Fight> fights;
    for (const DungeonData& dungeon : DungeonDataManager::getInstance()->getList()) {
        const Creatures creatures = creaturesIn(dungeon.id);
        // The taste of the first creature stands for the whole dungeon.
        const int safe = strengthOf(creatures), taste = creatures.front()->element;
        // A dungeon that is too strong for any such team gives an empty one and is passed over
        // here.
        if (const Team three = weakestWith(safe, {1, 3, 4}, 0, taste); !three.empty()) {
            const Chance chance = chanceIn(dungeon.id, three);
            EXPECT_GE(chance.percent, 75) << dungeon.id;
            EXPECT_GE(chance.seconds, 20) << dungeon.id;
            EXPECT_LE(chance.seconds, 75) << dungeon.id;
        }
        // Up to 114 half the strength may well win, so these dungeons would break the first hope
        // below.
        if (dungeon.id > kBeginners)
            fights.push_back({std::to_string(dungeon.id), safe, taste,
                              [id = dungeon.id](const Team& heroes) { return chanceIn(id, heroes); }});
    }
    // The first hope reads: with half the strength heroes win 50 percent of all fights at most,
    // and no dungeon more than 90 percent of the time.
    expectStrengthToTell(fights, {{0.5, {0, 50}, {0, 90}}, {1, {80, 100}, {30, 100}}, {2, {97, 100}, {90, 100}}});
}

// Heroes who are good enough for a place find some things there, and not everything each time.
TEST_F(HeroesWorld, LetsGoodHeroesFindSomethingButNotEverything) {
    enterShop();
    for (const DungeonData& dungeon : DungeonDataManager::getInstance()->getList()) {
        // Taste is left out here with the last 0, so the team is measured by its plain strength.
        const Team three = weakestWith(strengthOf(creaturesIn(dungeon.id)), {1, 3, 4}, 0, 0);
        const int search = std::accumulate(three.begin(), three.end(), 0,
                                           [](int sum, const Entrant& one) { return sum + one.statOf(RATE_SEARCH); });
        // The team's search, summed over its heroes, is set against the rate of each thing: 300 of
        // 1000 make 30 percent. Below 10 it would hardly be found, and above 90 nearly each time.
        for (const BoxItemsData* find : BoxItemsDataManager::getInstance()->getBoxList(dungeon.rewardBox))
            if (!three.empty())
                expectBetween(100 * search / find->rotaryRate, {10, 90}, MakeStr("%d ", dungeon.id) + find->itemName);
    }
}

static Team teamOf(const _npcRivalData& rival) {
    Team team;
    for (const _npcRivalData::Slot& slot : rival.slots)
        team.push_back({slot.npcId, slot.level, {slot.gear.begin(), slot.gear.end()}});
    return team;
}

static Team teamOf(const ArenaTargetData& player) {
    Team team;
    for (const sMERCENARY& hero : player.mercenaries) {
        team.push_back({hero.npc_id, hero.level});
        // The deck has one list of gear for all its heroes, and localIndex tells whose a piece is.
        // back() is the hero who has just been added.
        for (const ArenaTargetData::Gear& piece : player.equipments)
            if (piece.localIndex == hero.localIndex) team.back().gear.push_back({piece.id, piece.level});
    }
    return team;
}

// Nobody wants to watch for a minute and more. Each rival meets heroes as good as his own.
TEST_F(HeroesWorld, FightsInTheArenaAreShort) {
    enterShop();
    const auto rivals = ArenaManager::getInstance()->getRivalDataList();
    ASSERT_FALSE(rivals.empty());
    for (const RivalData& rival : rivals) {
        // The same team stands on both sides, so only the time is checked and not who wins.
        const Chance even = chanceInArena(teamOf(*rival.data), teamOf(*rival.data));
        EXPECT_GE(even.seconds, 15) << rival.data->name;
        EXPECT_LE(even.seconds, 40) << rival.data->name;
    }
}

TEST_F(HeroesWorld, StrengthTellsWhoWins) {
    enterShop();
    std::vector<Fight> fights;
    // Copies the team and the function into the Fight, since both are gone when
    // expectStrengthToTell() calls it. Within this test the name hides the add() that fills a
    // battle.
    const auto add = [&](const std::string& name, const Team& others, auto chance) {
        fights.push_back({name, strengthOf(others), 0, [=](const Team& heroes) { return chance(heroes, others); }});
    };
    for (const demo::Neighbour& one : demo::neighbours()) {
        KivoSendDataArena::callTargetDeckData(one.id);
        ASSERT_TRUE(settled());
        const ArenaTargetData* deck = ArenaManager::getInstance()->getTargetData();
        // All decks arrive in the same place, so the id shows that this one has come and isn't
        // still the neighbour's before.
        ASSERT_TRUE(deck && deck->targetUserId == one.id);
        add(one.name, teamOf(*deck), chanceInArena);
    }
    for (const RivalData& rival : ArenaManager::getInstance()->getRivalDataList())
        add(rival.data->name, teamOf(*rival.data), chanceInArena);
    constexpr int kContest = 6;
    for (const auto* stage : DungeonDataManager::getInstance()->getEventDungeonListByGroup(kContest)) {
        Team others;
        for (const int npcId : stage->monsters) others.push_back({npcId, 0});
        // A Fight gives the heroes first and chanceAgainst() wants them second, so they change
        // places here.
        add(stage->dungeonDesc, others,
            [](const Team& heroes, const Team& guests) { return chanceAgainst(guests, heroes); });
    }
    // At equal strength a single fight may go nearly either way, from 5 to 100 percent, and only
    // the average is held closer. With twice the strength each opponent must be beaten three times
    // of four.
    expectStrengthToTell(
        fights,
        {{0.5, {0, 40}, {0, 80}}, {1, {35, 90}, {5, 100}}, {1.5, {75, 100}, {10, 100}}, {2, {90, 100}, {75, 100}}});
}

// Four creatures at once, for four heroes.
TEST_F(HeroesWorld, StrengthTellsWhoWinsInDailyDungeons) {
    enterShop();
    const struct {
        double part;                               // of the creatures' strength
        int percent[2];
    } hopes[]{{0.5, {0, 10}}, {1, {3, 95}}, {2, {95, 100}}};
    // Group 6 is left out, as its stages name heroes and not creatures; the test above has them as
    // the contest.
    for (int group = 1; group <= 5; ++group)
        for (const auto* stage : DungeonDataManager::getInstance()->getEventDungeonListByGroup(group)) {
            Creatures creatures;
            for (const int id : stage->monsters)
                creatures.push_back(MonsterDataManager::getInstance()->getItemByID(id));
            for (const auto& [part, percent] : hopes) {
                const double strength = part * strengthOf(creatures);
                const Team heroes = weakestWith(static_cast<int>(strength), {1, 2, 3, 4}, 0, 0);
                // The same limit as kNearEnough: a team more than a tenth too strong wouldn't show
                // what this part of the strength is worth.
                if (heroes.empty() || strengthOf(heroes) > 1.1 * strength) continue;
                expectBetween(chanceAgainst(creatures, heroes).percent, percent,
                              MakeStr("%d, stage %d, %.1f", group, stage->stage, part));
            }
        }
}

// Whom the town sends there most is whom the lobby calls stronger.
TEST_F(HeroesWorld, NamesThoseWhoWinInDailyDungeonsByTheirTastes) {
    enterShop();
    const auto* heroes = CMercenaryDataManager::Instance();
    const auto* dungeons = DungeonDataManager::getInstance();
    for (int group = 1; group <= 6; ++group)
        for (const EventDungeonMetaData* stage : dungeons->getEventDungeonListByGroup(group)) {
            SCOPED_TRACE(MakeStr("%d, stage %d", group, stage->stage));
            KivoSendDataEventDungeon::callEventDungeonMercRank(group, stage->stage);
            ASSERT_TRUE(settled());
            const MercPickDataList* picks = dungeons->getMercPickData(group, stage->stage);
            // With four heroes in a deck a list of four or fewer would leave nothing to compare.
            ASSERT_TRUE(picks && picks->rates.size() > 4);
            // before starts at 100, which the sum of the first hero may not pass.
            double all = 0, before = 100;
            for (const MercPickRate& pick : picks->rates) {
                // A pick names a hero by his group number, which all his grades share, and not by
                // an npcId.
                const sMERCENARY* hero = heroes->getMercenaryDataFromPlistByGroupNumber(pick.no);
                ASSERT_TRUE(hero && hero->kind == sMERCENARY::kHero);
                EXPECT_TRUE(UIDailyDungeonWaitRoom::isEventGoMerc(*stage, *hero)) << hero->nickname;
                double strength = 0;
                for (const int id : stage->monsters) {
                    const MonsterData* monster = MonsterDataManager::getInstance()->getItemByID(id);
                    // Daily stages hold creatures and the contest holds heroes, so the taste comes
                    // from a different table for each.
                    const int taste = stage->kind == EventDungeonMetaData::kDaily
                                          ? monster->element
                                          : heroes->getMercenaryDataFromPlistByIdx(id)->properties;
                    strength += UIDailyDungeonWaitRoom::getElementRate(*stage, *hero, taste);
                }
                // Down the list nobody may suit the stage better than the one above him. Equal
                // sums are fine, and 0.001 leaves room for the rounding of doubles.
                EXPECT_LE(strength, before + 0.001) << hero->nickname;
                before = strength;
                all += pick.rate;
                EXPECT_LE(pick.rate, 100) << hero->nickname;
            }
            // A rate is the share of decks with this hero, so with four in each deck all rates
            // together make 400. The list may leave out some who are rarely taken, but more than
            // 300 has to remain; the 0.1 below is for rounding.
            EXPECT_GT(all, 300) << "four heroes a deck";
            EXPECT_LE(all, 400.1);
        }
}
