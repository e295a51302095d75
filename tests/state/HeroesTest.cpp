// Heroes, their gear and pets, and the dungeons, over small tables.
#include <gtest/gtest.h>

#include "core/Json.h"
#include "data/SmallTable.h"
#include "data/mercenary/CSynastryDataManager.h"
#include "data/mercenary/MercenaryAbilityManager.h"
#include "data/mercenary/MercenarySkillDataManager.h"
#include "data/mercenary/MonsterDataManager.h"
#include "state/KivoRuleData.h"
#include "state/KivoUtilityTime.h"
#include "state/mercenary/CMercenaryDataManager.h"
#include "state/mercenary/DungeonDataManager.h"
#include "state/mercenary/EnchantDataManager.h"
#include "state/mercenary/MercenaryEquipmentDataManager.h"
#include "state/mercenary/MercenaryRentalManager.h"
#include "state/mercenary/MercenaryStatManager.h"
#include "state/mercenary/PetDataManager.h"
#include "state/mercenary/WorldMapDataManager.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"

namespace {

using Numbers = std::vector<int>;

PlayerClock& player() { return *PlayerClock::sharedData(); }
CMercenaryDataManager& heroes() { return *CMercenaryDataManager::Instance(); }
MercenaryEquipmentDataManager& gear() { return *MercenaryEquipmentDataManager::getInstance(); }

// The server's clock, YYMMDDhhmmss; in seconds.
int64_t tellTime(const std::string& time) {
    // The date has to be set before MakeTotalSec, which counts the seconds from it.
    player().setM_todayDate(time);
    player().getM_sYYMMDD() = time.substr(0, 6);
    player().MakeTotalSec();
    return player().get_totalsecond();
}

// A hero of the table whom the player now has.
void hire(int npcId, int localIndex, const std::function<void(sMERCENARY&)>& change = [](sMERCENARY&) {}) {
    // A copy, so what a test changes does not reach the table. The row is not checked for null:
    // npcId must stand in a table already loaded.
    sMERCENARY one = *heroes().getMercenaryDataFromPlistByIdx(npcId);
    one.localIndex = localIndex;
    one.level = 1;
    // Runs after the index and the level are set, so it may overrule both, and before the hero is
    // added.
    change(one);
    heroes().AddMercenaryToInvenList(one);
}

Numbers indexesOf(const MercenaryList& list) {
    Numbers indexes;
    for (const sMERCENARY* one : list) indexes.push_back(one->localIndex);
    return indexes;
}

// The places and pieces as the server tells them.
void wear(int localIndex, const char* parts, const char* pieces) {
    // Each place is a pair, a flag and the player's number of the piece, with [0,-1] for an empty
    // one. Each piece begins with that number and its index in the gear table.
    const engine::Value places = parseJson(parts), list = parseJson(pieces);
    gear().addMercenaryPartDatas(localIndex, places);
    gear().resetMyEquipment(list);
}

}  // namespace

TEST(Heroes, GrowAsFarAsTheirGradeAndTheirBrokenLimitsAllow) {
    // Levels 1 to 3, and four more that open two by two.
    writeTable("Mercenery_Level_XP", "job Grade Level EXP isTranscend HP\n"
                                     "1 1 1 100 0 5\n1 1 2 200 0 6\n1 1 3 0 0 7\n"
                                     "1 1 4 300 1 8\n1 1 5 300 1 9\n1 1 6 300 1 10\n1 1 7 0 1 11\n1 2 1 50 0 1\n");
    // Reads what was written above, so every table a test needs must be written before this.
    loadTables();
    const auto& growth = *MercenaryAbilityManager::getInstance();
    // Without a broken limit the rows with isTranscend 0 count, which gives 3. Each broken limit
    // opens two more, to 5 and 7. Nine of them end where the table does, and -1 asks for the end
    // of the table at once.
    const struct {
        int limitBreak, last;
    } limits[] = {{0, 3}, {1, 5}, {2, 7}, {9, 7}, {-1, 7}};
    for (const auto& [limitBreak, last] : limits)
        EXPECT_EQ(growth.getMaxLevelByGrade(1, 1, limitBreak), last) << limitBreak;
    EXPECT_TRUE(growth.isMaxLevel(1, 1, 3, 0));
    EXPECT_FALSE(growth.isMaxLevel(1, 1, 3, 1));
    EXPECT_TRUE(growth.isMaxLevel(1, 1, 5, 1));
    // Level 3 is the last without broken limits, and reaching it is enough for the next grade.
    EXPECT_TRUE(growth.checkAvailableGradeUp(1, 1, 3));
    EXPECT_FALSE(growth.checkAvailableGradeUp(1, 1, 2));
    // Levels 1 and 2 need 100 and 200; 30 of these 300 are there already, so 270 remain.
    EXPECT_EQ(growth.getRemainExpToMaxLevel(1, 1, 1, 30, 0), 270);
    // From level 1 with 30 it takes 70 to reach level 2, and 40 more make 110.
    EXPECT_EQ(growth.getGainTotalExpValue(1, 1, {1, 30}, {2, 40}, 0), 110);

    // With a broken limit the third level, which needs nothing by itself, needs as much as the fourth.
    const struct {
        MercenaryProgress now;
        int gain, limitBreak, level, exp;
    } gains[] = {{{1, 50}, 20, 0, 1, 20},  {{1, 50}, 50, 0, 2, 0},   {{1, 50}, 60, 0, 2, 10},
                 {{1, 0}, 5000, 0, 3, 0},  {{3, 0}, 9, 0, 3, 9},     {{2, 0}, 210, 1, 3, 10},
                 {{3, 0}, 299, 1, 3, 299}, {{3, 10}, 300, 1, 4, 10}, {{3, 0}, 5000, 1, 5, 0}};
    for (const auto& one : gains) {
        const MercenaryProgress then = growth.getPredictionLvByGainExp(1, 1, one.now, one.gain, one.limitBreak);
        EXPECT_EQ(std::pair(then.level, then.exp), std::pair(one.level, one.exp))
            << one.now.level << " and " << one.gain;
    }
    // Levels 3 and 4 need 300 each, and 5 is the last one with a single broken limit.
    EXPECT_EQ(growth.getRemainExpToMaxLevel(1, 1, 3, 0, 1), 600);
    EXPECT_EQ(growth.getNextLevelExp(1, 1, 3, 0), 0);
    EXPECT_EQ(growth.getNextLevelExp(1, 1, 3, 1), 300);
}

TEST(Heroes, AddUpWhatLevelAwakeningEnchantAndGearGive) {
    writeTable("NPC_soldier",
               "npc_id NO grade job AD HP Basic_Search battle_point Pskill Askill gradeMAX StageBonus StageBonusMtrl\n"
               "11 1 1 1 40 100 3 10 5 101,102,103 1 7 4\n21 2 1 1 10 10 1 1 - - 0 - -\n");
    writeTable("Mercenery_Level_XP", "job Grade Level AD mtrl_Search\n1 1 1 25 2\n");
    writeTable("Awaken", "ID skill skill_adv AD\n1 9 5^^7 100\n");
    writeTable("Merc_Encahnt", "Merc_Grade Enchant_Grade Stat\n1 2 10,20,30,40,50\n");
    writeTable(
        "gear",
        "index kind rank AD private_no private_penalty sell_cost\n50 1 1 30 2 0.5 8\n51 2 1 1 2 0.2 9\n52 4 1 0 - - 1\n");
    writeTable("Enchant", "EnchantGrade Shell_D Pay_D\n5 6 70\n");
    loadTables();
    gear().initEquipmentPartStatusData();
    const sMERCENARY* row = heroes().getMercenaryDataFromPlistByIdx(11);
    ASSERT_TRUE(row);
    // The active skills keep the order of their cell, so 102 is the second; the skill of the
    // awakening has a place of its own and comes from another table.
    EXPECT_EQ(row->skills[sMERCENARY::kActive2].skillId, 102);
    EXPECT_EQ(row->skills[sMERCENARY::kAwakening].skillId, 9);
    EXPECT_FALSE(row->hasNextGrade);
    // An empty piece between two separators is passed over, and places left at the end are filled
    // with -1.
    EXPECT_EQ(MercenaryAbilityManager::getInstance()->getMercAwakenData(1)->skillAdv, (std::array{5, 7, -1}));

    hire(11, 3);
    // 40 from his own row and 25 from the row of his level.
    EXPECT_EQ(heroes().getTotalRate(3, RATE_AD), 65);
    heroes().setMercenaryAwaken(3);
    // The row for grade 1 and enchant 2 is used. Its third number, 30, goes to the attack: 65 and
    // 100 for the awakening and 30 make 195.
    heroes().setMercenaryEnchant(3, 2, 0);
    EXPECT_EQ(heroes().getTotalRate(3, RATE_AD), 195) << "with awakening and enchant";
    EXPECT_EQ(heroes().getTotalRate(3, RATE_AD_DEF), 50) << "which is the fifth number of an enchant";
    // 3 from his own row and 2 from that of his level.
    EXPECT_EQ(heroes().getTotalRate(3, RATE_SEARCH), 5);
    const auto* fight = MercenaryStatManager::getInstance();
    EXPECT_EQ(fight->getMercenaryTotalStat(3, RATE_AD), 195) << "and with the same he fights";

    // The gear is made for the other hero, so a part of it is left; but never nothing.
    wear(3, "[[1,700],[1,701],[1,702],[0,-1],[0,-1],[0,-1],[0,-1]]",
         "[[700,50,0,0],[701,51,0,1],[702,52,5,0],[703,50,5,0],[703,51,0,0]]");
    // Piece 50 gives 30, but it is made for number 2 and he is number 1, so half of it, 15, is
    // left. Piece 51 would leave a fifth of 1 and is raised to 1. Piece 52 has no attack to give.
    EXPECT_EQ(fight->getMercenaryTotalStat(3, RATE_AD), 195 + 15 + 1);
    EXPECT_EQ(heroes().getTotalRate(3, RATE_AD), 195 + 15 + 1);
    // The 6 comes from the row for enchant 5 and is not cut by the penalty: only the 30 is halved.
    EXPECT_EQ(gear().getEquipmentPlusPoint(50, 5, RATE_AD, 11), 15 + 6);
    EXPECT_EQ(gear().getEquipmentPlusPoint(50, 5, RATE_AD, 21), 30 + 6) << "for him it is made";
    // Two rows carry the number 703, and they count as one piece.
    EXPECT_EQ(gear().getMyUnequipEquipmentDatas().size(), 1u);
    // The rows of the pieces do not say who wears them; the hero's number comes from the places
    // told before.
    EXPECT_EQ(gear().getMyEquipmentData(701)->mercIndex, 3);
    wear(3, "[[0,-1],[0,-1],[0,-1],[0,-1],[0,-1],[0,-1],[0,-1]]", "[]");
    // The same question gave 21 above. The penalty is left out now that the list of pieces is
    // empty.
    EXPECT_EQ(gear().getEquipmentPlusPoint(50, 5, RATE_AD, 11), 30 + 6) << "which the player has none of";

    heroes().FireMercenary(3);
    EXPECT_EQ(gear().getMercenaryIndexByUserEquipmentIndex(700), -1);
    EXPECT_TRUE(gear().getDataChanged());
    // A hero who is no longer there gives 0, not an error.
    EXPECT_EQ(heroes().getTotalRate(3, RATE_AD), 0);
}

TEST(Heroes, AreListedAsTheirScreensNeedThem) {
    writeTable(
        "NPC_soldier",
        "npc_id NO grade job kind skillup_group\n11 1 1 1 0 1\n12 1 2 1 0 1\n31 3 1 1 3 0\n41 4 5 1 4 0\n61 6 1 1 6 0\n");
    loadTables();
    // Hero 1 is arranged, 3 is working, and 5, 6 and 7 are of the special kinds 3, 4 and 6. The
    // lists below differ in which of these they let in.
    hire(11, 1, [](sMERCENARY& one) { one.isArranged = true; });
    hire(12, 2);
    hire(12, 3, [](sMERCENARY& one) { one.isWorking = true; });
    hire(11, 4);
    hire(31, 5, [](sMERCENARY& one) { one.isArranged = true; });
    hire(41, 6);
    hire(61, 7);
    EXPECT_EQ(indexesOf(heroes().getArrangedList()), (Numbers{1, 5}));
    // The highest grade comes first. Hero 3 is missing although he is not arranged, because he is
    // working.
    EXPECT_EQ(indexesOf(heroes().getNonArrangedList()), (Numbers{6, 2, 4, 7}));
    // Hero 1 is already chosen and stays out. Work is no hindrance here, so 3 is in; those of the
    // kinds 3, 4 and 6 are not.
    EXPECT_EQ(indexesOf(heroes().getInvenListForArena({1, -1, -1, -1}, CMercenaryDataManager::kByGrade)),
              (Numbers{3, 2, 4}));
    // The other way round: only the arranged hero 1 is offered, and 5, though arranged, is of kind
    // 3.
    EXPECT_EQ(indexesOf(heroes().getInvenListForDaily({-1, -1, -1, -1}, 0)), (Numbers{1}));
    // Hero 4 is the exception asked for, 2 has another grade, 3 is working, and 1 and 5 are
    // arranged.
    EXPECT_EQ(indexesOf(heroes().getNonArrangedNonUseMercFur(
                  {.except = 4, .grade = 1, .rankFood = true, .levelFairy = true})),
              (Numbers{6}))
        << "a fairy suits any grade";
    // Kind 3 comes first, even though 5 is arranged. After it come the free heroes of the same
    // skillup_group: 1 is arranged and 3 is working, so only 2 is left.
    EXPECT_EQ(indexesOf(heroes().getSkillLvUpMercList(4, 1)), (Numbers{5, 2}));
    // Here kind 6 leads in the same way, followed by 4, the one free hero of the group besides 2
    // himself.
    EXPECT_EQ(indexesOf(heroes().getLimitBreakMercList(2, 1)), (Numbers{7, 4}));
    EXPECT_FALSE(heroes().isCanFireMercenary(3));
    EXPECT_TRUE(heroes().isCanFireMercenary(4));
}

TEST(Heroes, HaveSkillsThatGrow) {
    writeTable("skill", "Index kind levelup function\n1 0 2 3,999,5\n2 1 2 3,5\n");
    writeTable("skill_function",
               "Index type effect_type target value value_int value_ratio\n3 1 1 1 0 40 0\n5 2 15 2 2 0 30\n");
    writeTable("skill_levelup", "Index lv int ratio\n2 1 10 1\n2 2 20 2\n2 3 30 3\n");
    writeTable("Synastry", "MecenaryElement Value\n1 0,20\n2 -20,0\n");
    loadTables();
    const auto& skills = *MercenarySkillDataManager::getInstance();
    EXPECT_EQ(skills.getSkill(1)->effects.size(), 2u) << "one has no row";
    // Level 9 lies past the table, so its three rows are added up: 10, 20 and 30 make 60. The
    // passive skill gets this once for each of its two effects.
    EXPECT_EQ(skills.getPlusEffetValue(1, 9, true), (Numbers{60, 60}));
    // Two rows count at level 2, and their ratios 1 and 2 make 3.
    EXPECT_EQ(skills.getPlusEffetValue(2, 2, false), (Numbers{3})) << "once for an active one";
    // The first effect has 40 of its own and gains 10 and 20, which makes 70; the second has a
    // ratio of 30 and gains 3.
    EXPECT_EQ(skills.getTotalEffetValue(2, 2), (Numbers{70, 33}));
    EXPECT_TRUE(skills.isMaxLevel(1, 3));
    EXPECT_TRUE(skills.isHealSkill(2));
    EXPECT_EQ(skills.getSkillKindBySkillNumber(1), 1);
    EXPECT_EQ(skills.getSkillKindByFunctionNumber(5), 5);
    EXPECT_TRUE(skills.isPassiveByFuncNum(5));
    const auto& tastes = *CSynastryDataManager::Instance();
    // The second argument picks the row, and the first the number in it, counted from 1: row 1
    // holds 0 and 20, so (2, 1) is 20. A number before or behind the list gives 0.
    EXPECT_EQ(tastes.getValueByElement(2, 1), 20);
    EXPECT_EQ(tastes.getValueByElement(1, 2), -20);
    EXPECT_EQ(tastes.getValueByElement(3, 1), 0);
    EXPECT_EQ(tastes.getValueByElement(0, 1), 0);
}

TEST(Dungeons, OpenOneBehindTheOther) {
    writeTable(
        "Dungeon",
        "ID Stage Order Difficulty Level PreDungeon RegenMonster_test Normal_droprate Normal_value Normal_gatcha Location\n"
        "1 0 1 1 3 -1 5,5,7 40 1,2,3 70,20 100,60\n2 0 2 1 3 1 7 40 4 1 -\n3 0 1 2 9 -1 - - - - -\n");
    writeTable("StageMap", "ID Name Location Level\n0 Mill 100,50,20,30 3\n1 Hill - 8\n");
    writeTable("Monster", "ID BattlePower Askill\n5 10 3\n7 30 4,5,6\n7 1 -\n");
    writeTable("gameData", "DungeonCompleteCash\n600,10^60,3\n");
    loadTables();
    PlayerMoney::sharedData()->setM_level(3);
    auto& map = *WorldMapDataManager::getInstance();
    // At level 3 the Mill opens, while the Hill waits for level 8.
    map.checkOpenStage();
    EXPECT_TRUE(map.isOpenStage(0));
    EXPECT_FALSE(map.isOpenStage(1));
    EXPECT_FLOAT_EQ(map.getStageMapDataByID(0)->location.width, 10);

    map.checkOpenDungeon();
    // The second dungeon waits for the first to be cleared, and the third asks for level 9.
    EXPECT_EQ(map.getUnsynchronizedOpenDungeonIds(), (Numbers{1}));
    // Takes the open ones off the list of news, so that after the next check only dungeon 2 is
    // new.
    map.synchronizedOpenDungeon();
    map.clearDungeon(1);
    map.checkOpenDungeon();
    EXPECT_EQ(map.getUnsynchronizedOpenDungeonIds(), (Numbers{2}));
    // A dungeon that is not open gives data with the id -1.
    EXPECT_EQ(map.getOpenDungeonData(3).id, -1);
    // Monster 7 has two rows, whose 30 and 1 add up. The first dungeon comes to 51 and the second
    // to 31.
    EXPECT_EQ(map.getHighBattlePointOpenDungeonID(), 1) << "two of 10 and one of 31";

    const auto& dungeons = *DungeonDataManager::getInstance();
    // There are three values but only two weights, and then the whole roll is worth nothing.
    EXPECT_EQ(dungeons.getItemById(1)->rolls[0].dropRate(), 0) << "one weight is missing";
    EXPECT_EQ(dungeons.getRewardTicketCount(1, 0), 0);
    EXPECT_EQ(dungeons.getRewardTicketCount(2, 0), 4);
    EXPECT_EQ(dungeons.getRewardTicketCount(2, 1), 0);
    // There is room for two skills, so the 6 is dropped; the monster's second row, which has none,
    // does not wipe them out.
    EXPECT_EQ(MonsterDataManager::getInstance()->getItemByID(7)->activeSkills, (std::array{4, 5}));

    // A price holds up to and including its number of seconds: 60 still cost 3, and 61 cost 10.
    // Past the greatest number, 600, the price stays at 10.
    const struct {
        int seconds, cash;
    } prices[] = {{0, 3}, {60, 3}, {61, 10}, {9999, 10}};
    for (const auto& [seconds, cash] : prices) EXPECT_EQ(map.getDungeonCompleteNeedCash(seconds), cash) << seconds;

    // Ends at the very moment the clock is set to, so it is over at once and its reward is
    // waiting.
    map.addDungeonAttackData({.key = "", .id = 1, .endTime = tellTime("240108120000"), .deck = {4}, .pet = 2});
    // A second entry for the same dungeon does not push out the first: pet 2 and hero 4 are still
    // found below.
    map.addDungeonAttackData({.key = "", .id = 1, .endTime = 9, .deck = {}, .pet = -1});
    EXPECT_FALSE(map.isCanGo(0));
    EXPECT_EQ(map.getDungeonIconStatus(), 1);
    EXPECT_TRUE(map.hasClearDungeon(0, 1));
    EXPECT_FALSE(map.hasClearDungeon(0, 2));
    EXPECT_TRUE(map.isPetGo(2));
    EXPECT_TRUE(map.isAtChest(4));
    // Taking the reward ends the attack, and hero 4 is free again.
    map.setRewardRecieved(1);
    EXPECT_EQ(map.getDungeonIconStatus(), 0);
    EXPECT_FALSE(map.hasClearDungeon(0, 1));
    EXPECT_FALSE(map.isAtChest(4));
}

TEST(Dungeons, OfTheDayAreOpenOnTheirDays) {
    writeTable("event_dungeon", "group stage kind openDay startDay endDay blockCondition\n"
                                "1 0 0 1 -1 -1 0\n1 1 0 1 -1 -1 [1,5],[2,30]\n2 0 0 0,2 -1 -1 0\n5 0 0 - -1 -1 0\n"
                                "6 0 1 - 240101 240107 0\n7 0 1 - 240201 240207 0\n");
    loadTables();
    auto& dungeons = *DungeonDataManager::getInstance();
    const auto groups = [&] {
        Numbers list;
        for (const EventDungeonMetaData* one : dungeons.getEventDungeonList()) list.push_back(one->group);
        return list;
    };
    tellTime("240107235958");  // a Sunday
    // Sunday is day 0. The open groups come first, the higher number before the lower: 6, 5 and 2.
    // Group 1 opens on day 1 and goes to the end; 7 has not begun and is missing.
    EXPECT_EQ(groups(), (Numbers{6, 5, 2, 1}));
    const int64_t now = tellTime("240108120000");
    // On Monday 1 and 2 change places, and 6, whose last day was yesterday, is gone.
    EXPECT_EQ(groups(), (Numbers{5, 1, 2}));
    // The last day counts in full, up to its last second.
    EXPECT_EQ(dungeons.getEventDungeonPassTime(6), KivoUtility::calcTotalSec("240107235959"));
    EXPECT_EQ(dungeons.getEventDungeonData(1, 1)->blockConditions[1].value, 30);
    EXPECT_EQ(dungeons.getDailyDungeonConunt(), 3);

    dungeons.setEveDungeonPrgress(
        {.group = 1, .stage = 1, .deck = {4, 5, -1, -1}, .startTime = now - 60, .battleFlag = true});
    // Group 1 has the stages 0 and 1, and group 5 only stage 0, so the two questions after this
    // one ask for stages that do not exist.
    EXPECT_TRUE(dungeons.isCanGoEventDungeon(1, 1));
    EXPECT_FALSE(dungeons.isCanGoEventDungeon(1, 2));
    EXPECT_FALSE(dungeons.isCanGoEventDungeon(5, 1));
    EXPECT_EQ(dungeons.getDoingDungeonGroup(), 1);
    EXPECT_TRUE(dungeons.getMercUseInDailyDungeon(5));
    // This is 121 seconds after the start.
    tellTime("240108120101");
    EXPECT_FALSE(dungeons.getMercUseInDailyDungeon(5)) << "the battle is over";
    // The old battle must go first, or it would be counted along with the new one.
    dungeons.removeAllEveDungeonProgress();
    dungeons.setEveDungeonPrgress({.group = 1, .stage = 1, .deck = {4, 5, -1, -1}, .startTime = now});
    EXPECT_EQ(dungeons.getDailyDungeonBalloonState(), DungeonDataManager::kRunningBalloon);
    // Exactly 120 seconds after the start the reward is ready.
    tellTime("240108120200");
    EXPECT_TRUE(dungeons.getRewardReadyDailyDungeon());
}

TEST(Heroes, ComeHomeWhenTheirTimeIsOver) {
    loadTables();
    // The rental times below are measured against these 100 seconds.
    KivoRuleData::sharedData()->setMercernaryCoolTime(100);
    const int64_t now = tellTime("240108120000");
    auto& rentals = *MercenaryRentalManager::getInstance();
    const auto rental = [now](int localIndex, int state, int askedBefore, int acceptedBefore) {
        MercenaryRentalData one;
        one.localIndex = localIndex;
        one.state = state;
        one.requestTime = now - askedBefore;
        one.acceptTime = now - acceptedBefore;
        return one;
    };
    // The limit itself counts as over: the second was accepted exactly 100 seconds ago and ends
    // with state 12, while the first, at 50, goes on.
    rentals.setRequestList({rental(1, 2, 200, 50), rental(2, 2, 200, 100), rental(3, 1, 50, 0)});
    rentals.setRecieveList({rental(4, 0, 10, 0), rental(5, 3, 0, 100), rental(6, 1, 99, 0), rental(7, 2, 0, 99)});
    rentals.addFriendMercenaryLocalIndex(2);
    // The second round finds everything settled already and must change nothing more.
    for (int i = 0; i < 2; ++i) {
        rentals.checkTimeExpired();
        EXPECT_EQ(rentals.getFriendMercenaryLocalIndexList(), (Numbers{1}));
        EXPECT_EQ(rentals.getRequestStateByLocalIndex(2), 12);
        EXPECT_EQ(rentals.getRequestStateByLocalIndex(3), 1);
        EXPECT_FALSE(rentals.getRecieveDataByLocalIndex(4)) << "it was refused";
    }
    EXPECT_TRUE(rentals.showMapBubble() && rentals.showReqBubble() && rentals.showBackBubble());
    EXPECT_EQ(rentals.getRemainRentTime(), 0);
    for (const int here : {4, 5, 6}) EXPECT_FALSE(rentals.isLent(here)) << here;
    // Accepted 99 seconds ago, he has one second left and is still away.
    EXPECT_TRUE(rentals.isLent(7)) << "so he fights for nobody else";
}

TEST(Pets, GiveMoreOfEverythingWithTheirBestSkill) {
    writeTable("dragon_basic",
               "index kind group grade monster name\n1 0 1 6 71 Toast\n2 1 1 1 81 Pudding\n3 2 1 1 91 Biscuit\n");
    writeTable(
        "dragon_skill",
        "ID dragon_kind kind grade ref_value ref_value_per\n1 0 1 4 40 4.5\n2 0 1 7 70 7.5\n3 0 6 2 3 0\n4 0 1 8 80 8\n");
    writeTable("dragon_upgrade",
               "kind grade level_max upgrade_mtrl1 upgrade_mtrl2\n2 1 10 1^5^2 1^6\n2 2 20 - -\n2 3 30 - -\n");
    writeTable("dragon_info", "kind grade level level_exp\n0 6 1 10\n0 6 2 20\n0 6 3 30\n");
    loadTables();
    // One entry only, and it belongs to kind 1, so kind 2 has no level to compare with.
    KivoRuleData::sharedData()->m_Second_Dragon_Level = {10};
    PlayerMoney::sharedData()->setM_level(10);
    auto& pets = *PetDataManager::getInstance();
    const std::vector<std::pair<int, int>> skills{{1, 4}, {2, 1}, {3, 1}, {4, 1}, {5, 1}, {6, 2}};
    pets.putUserPetData({.localIndex = 8, .grade = 6, .level = 1, .skills = skills, .kind = 0});
    // The first skill has level 4, and the sixth, at level 2, lifts it by 3. So the row of grade 7
    // counts, with 70.
    EXPECT_EQ(pets.getPetAbilityValueBySkillType(8, 1), 70);
    EXPECT_FLOAT_EQ(pets.getPetAbilityRateBySkillType(8, 1), 7.5f);
    EXPECT_EQ(pets.getPetSkillDataWithNextLevel(1, 4, 0).size(), 2u);
    // The same skills with grade 5 give only the 40 of grade 4, since the sixth no longer helps.
    pets.setUserPetDataOverWrite({.localIndex = 8, .grade = 5, .level = 1, .skills = skills, .kind = 0});
    EXPECT_EQ(pets.getPetAbilityValueBySkillType(8, 1), 40) << "it has not learned that one yet";

    // The tens are the kind and the ones the grade: 23 is kind 2 with grade 3, whose last level is
    // 30. For 20 and 99 there is no row, hence -1.
    EXPECT_EQ(pets.getMaxSkillLvBySkillNumber(23, 40), 30);
    EXPECT_EQ(pets.getMaxSkillLvBySkillNumber(20, 40), -1);
    EXPECT_EQ(pets.getMaxSkillLvBySkillNumber(99, 40), -1);
    EXPECT_EQ(pets.getPetUpgradeNeedItemCount(1, 2), 1);
    // Counted from level 2 to the end of the table: 20 and 30.
    EXPECT_EQ(pets.getExpGradeMaxLevel(6, 2, 0), 50);
    EXPECT_FALSE(pets.isBuyTypeDragonPossible(0));
    EXPECT_TRUE(pets.isBuyTypeDragonPossible(1));
    EXPECT_FALSE(pets.isBuyTypeDragonPossible(2)) << "the rules do not know this kind";

    pets.clearUserPetData();
    EXPECT_EQ(pets.getUserMaxPetLocalIndex(), -1);
    // Grade goes before level: the pet of grade 2 has level 50 and the index 70, and still is not
    // the strongest.
    const int strengths[][2] = {{3, 10}, {2, 50}, {3, 11}, {4, 1}};
    for (const auto& [grade, level] : strengths)
        pets.putUserPetData({.localIndex = 10 * grade + level, .grade = grade, .level = level, .skills = {}});
    EXPECT_EQ(pets.getUserMaxPetLocalIndex(), 41);
}
