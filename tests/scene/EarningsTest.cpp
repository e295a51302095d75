// What the player has seen himself earn is his, however the shop is left, and whoever comes after him.
#include <utility>

#include "core/News.h"
#include "map/CStateBalloon.h"
#include "map/FloorNews.h"
#include "map/animation/CkivoCharacter.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/games/ConfuseFightManager.h"
#include "screens/games/PopupIntruder.h"
#include "screens/games/QuizGame.h"
#include "server/PlayerStates.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerMoney.h"

class EarningsTest : public DemoGame {
protected:
    // By taps that no request follows, so that the server doesn't know of it yet.
    void earnFromThief() {
        const IntPoint door = GCharacterManager::kExitTile;
        const GCharacterManager& people = *floor->getM_charManager();
        const Weak<GCharacter> thief =
            people.getM_character(floor->addPlayer(npcIntruder, door.x, door.y, 0, 0, jobAny, 0, false));
        // While a request is out, or he isn't in the shop yet, a tap does nothing.
        ASSERT_TRUE(until([&] {
            if (thief && thief->m_stateBalloon) {
                floor->moveMapAtMapObject(thief->getM_kivoCharacter(), 0, 0, 0.1f);
                tap(thief->m_stateBalloon->picture());
            }
            return !thief || findOnFloor<PopupIntruder>();
        }));
        ASSERT_TRUE(thief);
        earn();
    }
    void earnFromQuarrel() {
        const auto* fight = ConfuseFightManager::getInstance();
        ASSERT_TRUE(until([&] {
            news::tell(GuestsQuarrel{});
            return fight->isFighting();
        }));
        tap("I'm coming!");
        play(100);  // they begin
        earn();
    }
    void earn() {
        constexpr int kTaps = 3;
        earned = player.getM_gold() + kTaps * KivoRuleData::sharedData()->m_intruder_gold;
        for (int i = 0; i < kTaps; ++i) tapAt({320, 180});
    }

    // Taps a guest who asks for advice, or a clerk with a worry, and says what he likes best.
    void earnThanks(bool fromClerk) {
        KivoRuleData& rules = *KivoRuleData::sharedData();
        constexpr int kAlways = 100;
        const IntPoint door = GCharacterManager::kExitTile;
        rules.m_gift_drop_chance = kAlways;
        if (fromClerk)
            rules.m_love_chance = {1, kAlways};
        else
            rules.m_chance_accident = kAlways;
        ASSERT_TRUE(until([&] {
            const GCharacterManager& people = *floor->getM_charManager();
            if (!fromClerk && people.GetCharacterCount(npcGuest) == 0)
                floor->addPlayer(npcGuest, door.x, door.y, 0, 0, jobAny, 0, false);
            for (const auto& one : std::vector(people.getM_charInstance())) {
                const bool asks = fromClerk ? one->ai()->m_askLoveResult == NpcAI::kAsks
                                            : one->ai()->getM_AIState() == GuestFSM::kAskAdvice;
                if (!asks || !one->m_stateBalloon) continue;
                floor->moveMapAtMapObject(one->getM_kivoCharacter(), 0, 0, 0.1f);
                tap(one->m_stateBalloon->picture());
            }
            return findOnFloor<QuizGame>();
        }));
        rules.m_chance_accident = 0, rules.m_love_chance[1] = -1;
        QuizGame& game = *findOnFloor<QuizGame>();
        const int64_t before = player.getM_gold();
        int best = 0;
        while (game.gradeOf(best) != QuizGame::kGood) ++best;
        game.onBtnChoose(best);
        tap(fromClerk ? "Say it" : "Try it!");
        ASSERT_TRUE(until([] { return read("OK"); }));
        ASSERT_TRUE(settled());
        earned = player.getM_gold();
        EXPECT_GT(earned, before) << "with the thanks";
    }

    int64_t earned = 0;  // all that he has seen himself get
    PlayerMoney& player = *PlayerMoney::sharedData();
};

TEST_F(EarningsTest, StayWithWhoeverIsSignedOut) {
    enterShop();
    for (const bool isQuarrel : {false, true}) {
        SCOPED_TRACE(isQuarrel);
        isQuarrel ? earnFromQuarrel() : earnFromThief();
        signOut();
        goIn();
        ASSERT_TRUE(settled());
        EXPECT_EQ(player.getM_gold(), earned);
        EXPECT_EQ((*server.player())["gold"], earned);
    }
}

// He has them as soon as he reads the thanks, and once, whether he closes them or not.
TEST_F(EarningsTest, ComeWithTheThanksForAnAnswer) {
    enterShop();
    for (const bool fromClerk : {false, true})
        for (const bool closes : {true, false}) {
            SCOPED_TRACE(std::string(fromClerk ? "clerk" : "guest") + (closes ? ", closed" : ""));
            earnThanks(fromClerk);
            if (closes) {
                tap("OK");
                play(600);  // he thanks, and goes on
            }
            signOut();
            goIn();
            ASSERT_TRUE(settled());
            EXPECT_EQ(player.getM_gold(), earned);
            EXPECT_EQ((*server.player())["gold"], earned);
        }
}

TEST_F(EarningsTest, WaitWhileSomebodyElsePlaysOnThisDevice) {
    demo::Player away = demo::playerIn("", server.now());
    away.id = 1002;
    int64_t goldAway = away["gold"];
    enterShop();
    for (int turn = 0; turn < 4; ++turn) {
        SCOPED_TRACE(turn);
        earnFromThief();
        const int64_t gold = std::exchange(goldAway, earned);
        RWSocialUserData::sharedRWSocialUserData()->clearUserData();
        signOut();
        std::swap(*server.player(), away);
        goIn();
        EXPECT_EQ(player.getM_gold(), gold);
        ASSERT_TRUE(settled());
        EXPECT_EQ((*server.player())["gold"], gold);
    }
}
