// Who is on the shop floor, and what they say.
#include <gtest/gtest.h>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "state/KivoUtilityTime.h"
#include "state/staff/ClerkData.h"

namespace {

// The manager runs here alone, without a shop or frames, so a test sets cells and positions by
// hand.
class People : public testing::Test {
protected:
    People() { engine::printLog(false); }

    // addChar gives an index, which is turned into the character. His cell is then set directly,
    // as nobody walks here.
    GCharacter* add(int npcType, IntPoint cell, int job = jobAny) {
        GCharacter* one = people.getGcharacterByCharindex(people.addChar(npcType, 0, 0, cell.x, cell.y, job));
        one->setCurrentCell(cell);
        return one;
    }

    GCharacterManager people;
};

}  // namespace

TEST_F(People, KeepsTenLettersOfANickname) {
    struct Case {
        std::string name, kept;
        int width;
    };
    // Ten letters take 30 bytes in the first name and 40 in the second, so the limit counts
    // letters and not bytes. These letters are two wide, which gives 20.
    const std::string wide = "가나다라마바사아자차", faces = "😀😀😀😀😀😀😀😀😀😀";
    for (const auto& [name, kept, width] : std::vector<Case>{{"Jo", "Jo", 2},
                                                             {"", "", 0},
                                                             {"éa", "éa", 2},
                                                             {wide + "카타", wide, 20},
                                                             {faces + "😀", faces, 20},
                                                             {"Jo\xEA\xB0", "Jo", 2}}) {
        GCharacter one;
        one.setM_NickName(name);
        EXPECT_EQ(one.nickname(), kept);
        EXPECT_EQ(one.nicknameWidth(), width) << name;
    }
}

TEST_F(People, GivesTheIndexThatWasFreedLast) {
    // Indices are given out downwards from 999. The freed 998 is used before 996, and the bakers
    // left are 999 and 997.
    for (const int index : {999, 998, 997}) EXPECT_EQ(people.addChar(npcClerk, 0, 0, 0, 0, jobBaker), index);
    people.deleteChar(998);
    EXPECT_FALSE(people.getGcharacterByCharindex(998));
    EXPECT_EQ(people.addChar(npcClerk, 0, 0, 0, 0, jobCashier), 998);
    EXPECT_EQ(people.GetClerkCount(jobBaker), 2);
    while (people.getM_currTotCharNum() < GCharacterManager::kMaxCharacters)
        people.addChar(npcGuest2, 0, 0, 0, 0, jobAny);
    // A full house gives -1 instead of an index, and deleting an index that does not exist changes
    // nothing.
    EXPECT_EQ(people.addChar(npcGuest, 0, 0, 0, 0, jobAny), -1);
    people.deleteChar(5000);
    EXPECT_EQ(people.getM_currTotCharNum(), GCharacterManager::kMaxCharacters);
}

TEST_F(People, FindsWhoIsWhere) {
    EXPECT_FALSE(people.isCreateGcharac(npcAny));
    GCharacter* clerk = add(npcClerk, {20, 60}, jobBaker);
    GCharacter* second = add(npcGuest2, {21, 61}, jobGuestGroup2);
    // The clerk was added first, yet a search for a guest with any job passes him over.
    EXPECT_EQ(people.GetGuestCharacter(jobAny), second);
    EXPECT_EQ(people.getGuestCntInFloor(0), 0);
    EXPECT_EQ(people.getCharacterByTilePos(20, 60, npcAny, 0, -1), clerk);
    // The last argument names an index to leave out, -1 for nobody. Without the clerk himself the
    // cell is empty.
    EXPECT_FALSE(people.getCharacterByTilePos(20, 60, npcAny, 0, clerk->getM_charIndex()));
    EXPECT_FALSE(people.IsCharExist(20, 60, 1));
    EXPECT_EQ(people.GetPosClerk(jobBaker), (IntPoint{20, 60}));
    EXPECT_FALSE(people.GetPosClerk(jobCashier));
}

// A guest beside the cell is found in the direction in which one would walk to him.
TEST_F(People, TurnTowardsAGuestBesideThem) {
    const IntPoint here{20, 61};
    EXPECT_EQ(people.getCloseGuestDirection(here.x, here.y, 0), GCharacter::kNoDirection);
    GCharacter* guest = add(npcGuest, here);
    // The rows are staggered, so a cell straight above or below is two rows away, as 59 and 63 are
    // from 61, while the slanting neighbours are one row away. A guest on the very same cell gives
    // 7.
    const std::pair<IntPoint, int> cells[] = {{{21, 61}, 0}, {{19, 61}, 1}, {{20, 59}, 2}, {{20, 63}, 3}, {{21, 60}, 4},
                                              {{20, 60}, 5}, {{21, 62}, 6}, {{20, 62}, 7}, {here, 7}};
    for (const auto& [cell, direction] : cells) {
        guest->setCurrentCell(cell);
        EXPECT_EQ(people.getCloseGuestDirection(here.x, here.y, 0), direction) << cell.x << ", " << cell.y;
    }
    // Two columns away is no longer beside them, and the last direction must not linger.
    guest->setCurrentCell({22, 61});
    EXPECT_EQ(people.getCloseGuestDirection(here.x, here.y, 0), GCharacter::kNoDirection);
}

TEST_F(People, KnowWhenTheyHavePassedTheNextPoint) {
    GCharacter walker;
    // The point to reach is (10, 10), and reaching it counts as passing. Direction 0 looks at x
    // alone, so (10, 0) has passed and (9, 99) has not; direction 3 looks at y, which falls. An
    // unknown direction such as 100 has passed nothing.
    walker.setNextPath(10, 10);
    struct Case {
        int direction;
        Point at;
        bool passed;
    };
    for (const auto& [direction, at, passed] :
         {Case{0, {10, 0}, true}, Case{0, {9, 99}, false}, Case{3, {0, 10}, true}, Case{3, {0, 11}, false},
          Case{4, {11, 9}, false}, Case{5, {9, 11}, true}, Case{6, {11, 9}, true}, Case{100, {10, 10}, false}}) {
        walker.setM_direction(direction);
        walker.setM_mapPos(at);
        EXPECT_EQ(people.isOverMoved(&walker), passed) << direction;
    }
}

TEST_F(People, DressTheirGroup) {
    // The types are drawn at random, so a single draw would say little about the range.
    for (int i = 0; i < 50; ++i) {
        const int type = people.getClothTypeForGuestJob(false, jobGuestGroup3);
        EXPECT_TRUE(type >= 12 && type < 18) << type;
        EXPECT_LT(people.getClothTypeForGuestJob(false, jobFresh), 24);
        EXPECT_GE(people.getClothTypeForGuest(true), 100);
    }
}

TEST_F(People, AnswerWhenTheirTimeHasCome) {
    GCharacter* clerk = add(npcClerk, {20, 60}, jobCashier);
    clerk->m_talk.allowed = true;
    EXPECT_FALSE(clerk->CreateMent(0)) << "he has nothing to say";
    // The reply is kept with the time at which it is due; RunMentTimer leaves it alone before
    // then.
    clerk->CreateMentReply(59, 40, 2, 1);
    clerk->RunMentTimer();
    EXPECT_EQ(clerk->m_talk.kind, 59) << "too early";
    // No frames run here, so the test waits on the same clock that the timer reads.
    while (KivoUtility::getCurrentTime() < clerk->m_talk.due) {
    }
    clerk->RunMentTimer();
    EXPECT_EQ(clerk->m_talk.kind, 0) << "he has said it";
    EXPECT_TRUE(clerk->m_talk.allowed);
}
