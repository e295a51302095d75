// The shop through a long evening, with each set of floors: guests come to all of them, and find their way out.
#include <map>

#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "scene/DemoGame.h"
#include "scene/Visit.h"
#include "scene/WayOut.h"
#include "screens/friends/UIFriendShop.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerNotes.h"

// Lets the shop run through long stretches of game time and counts the guests on each floor, once
// for each Building in the list at the end. The constructor gives the server's player his floors
// before the test enters the shop. The same count is then made at first, after a new login, at a
// friend's and back at home, so that each of these ways into a shop is tried.
struct Building {
    const char* name;
    std::vector<int> floors;
    // googletest finds this by its argument and names the building when a test fails.
    friend void PrintTo(const Building& one, std::ostream* out) { *out << one.name; }
};

class EveningTest : public DemoGame, public testing::WithParamInterface<Building> {
protected:
    EveningTest() {
        meetAnybody();
        for (const int number : GetParam().floors)
            if (number != 0) server.player()->floors[number].level = 3;  // without any stairs
    }

    // How many guests come to each floor meanwhile.
    std::map<int, int> pass(int minutes) {
        constexpr float kStep = 0.1f;  // seconds
        std::map<int, int> came;
        std::map<int, Weak<GCharacter>> known;
        // A minute is 600 steps of 0.1 seconds, so pass(5) makes 3000 of them.
        for (int step = 0; step < minutes * 600; ++step) {
            engine::app().step(kStep);
            // A guest counts when the pointer known under his index changes: once when he is first
            // seen, and again for a later guest who gets the same index. The map begins empty in
            // each pass(), so those who are already in the shop count once too.
            for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance())
                if (one->getM_npcType() == npcGuest &&
                    std::exchange(known[one->getM_charIndex()], one.get()).get() != one.get())
                    ++came[one->getFloor()];
            until([] { return !KivoSendData::isOpen(""); });  // the server needs real time
            if (frontScreen()) closeAll();
        }
        return came;
    }
    void expectGuests(const char* when, const std::vector<int>& floors) {
        pass(35);  // whoever can't get out fills the shop by then
        std::map<int, int> came = pass(5);
        // A floor that nobody came to reads as 0 here and fails.
        for (const int number : floors) EXPECT_GT(came[number], 20) << when << ", floor " << number;
    }

    // What he is told meanwhile.
    void closeAll() {
        while (frontScreen() && tapWayOut()) play(60);
    }
    // The old shop may still be playing when the way is chosen, so a pending change of scene has
    // to be over as well. Messages are closed at each look, as they could stand in the way.
    bool arrives() {
        return until([this] {
            closeAll();
            return floor->getGameState() == GameScene::kPlaying && !floor->getGameUI()->isLoading() &&
                   !PlayerNotes::sharedData()->sceneChangePending;
        });
    }
};

TEST_P(EveningTest, BringsGuestsToEachFloorUntilTheEnd) {
    constexpr int kLotte = 2005;
    enterShop();
    expectGuests("at first", GetParam().floors);
    floor->BackToMenuScene();
    frames(2);
    goIn();
    expectGuests("after a new login", GetParam().floors);
    startVisit(kLotte, kLotte);
    ASSERT_TRUE(arrives());
    // These are the friend's floors, whichever building the player has himself.
    expectGuests("at a friend's", {0, 1});
    tap(findOnFloor<UIFriendShop>()->element("btn_home"));
    ASSERT_TRUE(arrives());
    expectGuests("after a visit", GetParam().floors);
}

INSTANTIATE_TEST_SUITE_P(With, EveningTest,
                         testing::Values(Building{"the ground floor", {0}}, Building{"a second floor", {0, 1}},
                                         Building{"three floors", {0, 1, 2}}, Building{"a basement", {-1, 0}},
                                         Building{"all floors", {-1, 0, 1, 2}}));
