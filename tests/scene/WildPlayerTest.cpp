// Somebody who taps, drags and types whatever comes under his fingers. Nothing he does may end the game, lock the
// floor, keep him in a screen, or make the game's money another than the server's.
//
//     SEED=7 ROUNDS=10000 build/sanitize/tests/game_tests --gtest_filter='*WildPlayer*/1'
//
// 0 is a new shop, 1 a grown one, 2 that of a pupil; each wants a process of its own. With PICTURE=/tmp/end.png one
// sees where he got stuck.
#include "scene/BothSides.h"
#include "scene/WildGame.h"
#include "state/player/PlayerEarnings.h"
#include "state/player/PlayerMoney.h"

class WildPlayerTest : public WildGame, public testing::WithParamInterface<const char*> {
protected:
    WildPlayerTest() : WildGame(isTaught() ? "new" : GetParam()) {
        server.player()->isNew = false;  // he has a name
        server.player()->tutorial = isTaught() ? 0 : 27;
        meetAnybody();
    }
    static bool isTaught() { return GetParam() == std::string("taught"); }

    // Both sides have the same, and the floor is free.
    void compare() {
        ASSERT_TRUE(answered()) << where();
        const auto unlike = [&] {
            const PlayerEarnings& player = *PlayerEarnings::sharedData();
            const SaveActivity earned = player.pending + player.deferred;
            Holdings booked = bookedFor(*server.player());
            booked["gold"] += earned.gold;
            if (!PlayerMoney::sharedData()->amIMaxLevel()) booked["exp"] += earned.exp;  // there it is full
            return difference(shownToPlayer(), booked);
        };
        EXPECT_TRUE(until([&] { return unlike().empty(); })) << unlike() << where();
        ASSERT_TRUE(until([] { return !KivoUtility::getGameScenePtr()->isNetworkLocked(); })) << where();
    }
};

TEST_P(WildPlayerTest, AlwaysFindsHisWayHomeWithAllHisMoney) {
    constexpr int kSteps = 40;
    enterShop();
    for (int round = 0; round < Chance::rounds(2) && !HasFailure(); ++round) {
        SCOPED_TRACE("round " + std::to_string(round));
        chance = Chance(static_cast<unsigned>(round));
        server.setDelay(std::chrono::milliseconds(chance.one(3) ? chance.below(60) : 0));  // a slow line
        for (int step = 0; step < kSteps; ++step) act();
        ASSERT_NO_FATAL_FAILURE(leaveAll());
        ASSERT_NO_FATAL_FAILURE(compare());
    }
}

INSTANTIATE_TEST_SUITE_P(Shops, WildPlayerTest, testing::Values("new", "grown", "taught"));
