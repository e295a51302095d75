// What the player has seen himself earn is his, however the shop is left, and whoever comes after him.
#include <utility>

#include "core/News.h"
#include "map/CStateBalloon.h"
#include "map/FloorNews.h"
#include "map/animation/CkivoCharacter.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/games/ConfuseFightManager.h"
#include "screens/games/PopupIntruder.h"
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
