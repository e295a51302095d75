// Play zones, and friends who help each other there.
#include "commands/account/KivoSendDataUser.h"
#include "commands/staff/KivoSendDataTraining.h"
#include "data/furniture/FuncFurDataManager.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/icons/CIconCare.h"
#include "map/icons/CIconPlayZoneMng.h"
#include "scene/DemoGame.h"
#include "screens/friends/CareManager.h"
#include "screens/staff/PopupAlbaState.h"
#include "screens/staff/PopupPlayzonePassword.h"
#include "state/items/TrainingInven.h"
#include "state/player/PlayerFloors.h"
#include "ui/Popups.h"

// Follows the play zone on the ground floor and the friend who asks to help there, from waiting
// through working to collecting, with the server's clock moved by hand. The helpers build on each
// other: letTableEnd waits for the request and lets the work finish, emptyTable also collects it,
// and takesOneMore checks the extra that a friend leaves. After the clock has moved, the game must
// ask for the server's time or load the shop again before a zone changes its state. Further tests
// cover newly sold tables, the daily limit on help and the lock of a zone.
class PartTimersTest : public DemoGame {
protected:
    PartTimersTest() : DemoGame(builtWorld(), "grown") {}
    // Looks the zone up afresh at each call, so no pointer is kept when the shop is left and
    // entered again. It is null before the furniture is there.
    static CFurniturePlayZone* zone() {
        return CFurnitureMng::sharedMng()->first<CFurniturePlayZone>(
            [](const auto& one) { return one.isMainFurniture() && one.getM_floor() == 0; });
    }
    // Than the table brings without a friend.
    void takesOneMore() {
        // The reward comes from the furniture table, and what he holds is counted on the server,
        // so the check sees what was really given. With a table reward of 2, the bag must grow by
        // 3.
        const PlayZoneRewardInfo& reward =
            FuncFurDataManager::getInstance()->getItemByObjectNum(zone()->getType())->reward;
        const auto held = [&] { return server.player()->count(reward.type, reward.id); };
        ASSERT_TRUE(until([] { return zone()->m_state == PlayZoneState::collecting; }));
        // Answers still on their way are let in before counting, so the difference stems from this
        // table alone.
        ASSERT_TRUE(settled());
        const int64_t before = held();
        zone()->selectFurniture();
        ASSERT_TRUE(settled());
        EXPECT_EQ(held(), before + reward.count + 1);
    }
    // Bora has asked where something ran, and it is done.
    void letTableEnd() {
        enterShop();
        // The request has to arrive before the clock moves, for the tests that follow want to
        // answer it after the work is done.
        ASSERT_TRUE(
            until([] { return TrainingInven::getInstance()->getNotCompleteReceiveRequest(zone()->getKeyForDB()); }));
        server.advance(3600);
        // Moving the server's clock does not change the game's own; this call brings the new time
        // over, and the zone turns to collecting.
        KivoSendDataUser::callGetServerTime();
        ASSERT_TRUE(until([] { return zone()->m_state == PlayZoneState::collecting; }));
    }
    // Leaves the zone idle with the friend's request still unanswered.
    void emptyTable() {
        letTableEnd();
        zone()->selectFurniture();
        ASSERT_TRUE(until([] { return zone()->m_state == PlayZoneState::wait; }));
    }
    static void open() { openPopup(new PopupAlbaState(zone()), {.tag = Tag::playZone}); }
};

// Bora wants to help at the tasting table, where something runs. It is done sooner then.
TEST_F(PartTimersTest, AFriendShortensTheWork) {
    enterShop();
    ASSERT_TRUE(zone());
    EXPECT_EQ(zone()->m_state, PlayZoneState::doing);
    // Start and length are added up, because help may change either of them; only the end tells
    // how much sooner it is done.
    const int64_t end = zone()->m_workStart + zone()->m_workSeconds;
    ASSERT_TRUE(
        until([] { return TrainingInven::getInstance()->getNotCompleteReceiveRequest(zone()->getKeyForDB()); }));
    open();
    EXPECT_TRUE(read("Bora"));
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_LT(zone()->m_workStart + zone()->m_workSeconds, end - 150);
    // The icon is looked up at each tap, since the one over the furniture may have been exchanged
    // for another in between.
    const auto tapHisBubble = [this] {
        CIconCare* bubble = CareManager::getInstance()->getCareIconWithFurnitureId(zone()->getM_objectID());
        ASSERT_TRUE(bubble && bubble->GetSprite());
        tap(bubble->GetSprite());
    };
    // An open popup would take the tap meant for the bubble.
    ASSERT_TRUE(until([] { return UIBasePopup::popupCount == 0; }));
    for (int tries = 0; tries < 3 && !read("Helps you"); ++tries) tapHisBubble();  // who asks for something is first
    EXPECT_TRUE(read("Helps you"));

    // He leaves something extra, though the player comes back long after both are done.
    server.advance(3600);
    // Leaves the shop and goes in again, so the help has to be known from what the server kept and
    // not from the running scene.
    floor->BackToMenuScene();
    frames(2);
    goIn();
    takesOneMore();
}

TEST_F(PartTimersTest, AFriendWhoIsAnsweredLateLeavesSomethingToo) {
    // The work is over before he says "Yes", so there is no time left to shorten, yet the extra
    // must still be given.
    letTableEnd();
    open();
    tap("Yes");
    takesOneMore();
}

TEST_F(PartTimersTest, AFriendWhoIsWelcomeWhereNothingRunsBegins) {
    emptyTable();
    open();
    tap("Yes");
    ASSERT_TRUE(until([] { return zone()->m_state == PlayZoneState::doing; }));
    ASSERT_TRUE(settled());
    // A friend's help takes a fifth off: 600 seconds become 480. The product is formed before the
    // division, so whole numbers lose as little as possible.
    EXPECT_EQ(zone()->m_workSeconds,
              FuncFurDataManager::getInstance()->getItemByObjectNum(zone()->getType())->playTime * 4 / 5);
    open();
    EXPECT_TRUE(read("Helps you"));
    findOnFloor<PopupAlbaState>()->BackToGamePlay();
    server.advance(3600);
    KivoSendDataUser::callGetServerTime();
    takesOneMore();
}

TEST_F(PartTimersTest, AFriendWaitsForTheIngredients) {
    constexpr int kMaterials = 99;
    demo::Player& owner = *server.player();
    // Takes away as many of each material as the player has. This happens on the server before the
    // shop is entered, so the game loads an empty store.
    for (int id = 1; id <= kMaterials; ++id) owner.take(demo::material, id, owner.count(demo::material, id));
    emptyTable();
    open();
    tap("Yes");
    EXPECT_TRUE(read("The ingredients are missing.\nI'll help as soon as they are here."));
    tap("OK");
    // The request is still open after the notice, and the server has not been asked, so he can say
    // yes later.
    EXPECT_TRUE(read("May I help?"));
    EXPECT_EQ(server.asked("orderaccept"), 0);
}

TEST_F(PartTimersTest, WhatATableBringsIsTakenBeforeTheFriendBehindItIsAnswered) {
    enterShop();
    // Both signs have to exist for the test to mean something: the friend's is there first, then
    // the reward joins it.
    ASSERT_TRUE(until([] { return CareManager::getInstance()->getCareIconWithFurnitureId(zone()->getM_objectID()); }));
    server.advance(3600);
    KivoSendDataUser::callGetServerTime();
    const auto brought = [] {
        return CIconPlayZoneMng::sharedMng()->getIconPlayZoneRewardByFurnitureId(zone()->getM_objectID());
    };
    ASSERT_TRUE(until(brought));
    // Brings the table into view, as the sign can only be tapped on the screen.
    floor->moveMapAtMapObject(zone()->getM_sprite(), 0, 0, 0);
    play(60);                                      // it pops up
    for (const Ptr<GCharacter>& one : floor->getM_charManager()->getM_charInstance())
        one->removeStateBalloon();                 // it would take the tap
    tap(brought()->picture());
    // Leaving the collecting state shows that the tap reached the reward and not the friend's
    // request.
    EXPECT_TRUE(until([] { return zone()->m_state != PlayZoneState::collecting; }));
}

// The player has just reached the level from which on it is sold.
class NewTableTest : public DemoGame, public testing::WithParamInterface<int> {
protected:
    static constexpr int kKey = 40, kMaterials = 5;
    NewTableTest() {
        constexpr int kTable = 53;
        // The table is entered in two lists, the floor's furniture text and the pieces with their
        // keys. Number, kind and position must agree in both for the key to lead to this table.
        const auto shop = server.player();
        (*shop)["level"] = demo::Tables(builtWorld() / "cdn/patch_new/Plist")
                               .find("ShopItems", {{"ObjectNum", GetParam()}})
                               .number("Level");
        for (int id = 1; id <= kMaterials; ++id) shop->add(demo::material, id, 20);
        std::string& pieces = shop->floors[0].furniture;
        // Goes in before the closing bracket, so that "[a]" becomes "[a,[24,70,...]]". The leading
        // comma relies on a list that already has an entry.
        pieces.insert(pieces.size() - 1, ",[24,70," + std::to_string(GetParam()) + ",53,1,0,0]");
        shop->pieces.append(demo::list(kKey, GetParam(), kTable, 24, 70, demo::idleState(kTable), -1, 0, 0, 0, 0));
    }
    // Opens nothing and returns null if the key leads to no play zone, so callers assert on the
    // result first.
    CFurniturePlayZone* openTable() {
        enterShop();
        auto* table = dynamic_cast<CFurniturePlayZone*>(CFurnitureMng::sharedMng()->getFuncFurnitureWithKeyForDB(kKey));
        if (table) openPopup(new PopupAlbaState(table), {.tag = Tag::playZone});
        return table;
    }
};

TEST_P(NewTableTest, BringsWhatItPromisesAtOnce) {
    CFurniturePlayZone* const table = openTable();
    ASSERT_TRUE(table);
    tap("Begin!");
    ASSERT_TRUE(until([&] { return table->m_state == PlayZoneState::doing; }));
    const int64_t gold = (*server.player())["gold"];
    // One second beyond the work's length, so that rounding at the border cannot leave it
    // unfinished.
    server.advance(table->m_workSeconds + 1);
    KivoSendDataUser::callGetServerTime();
    ASSERT_TRUE(until([&] { return table->m_state == PlayZoneState::collecting; }));
    table->selectFurniture();
    ASSERT_TRUE(settled());
    EXPECT_EQ((*server.player())["gold"],
              gold + FuncFurDataManager::getInstance()->getItemByObjectNum(GetParam())->reward.balloon);
}

TEST_P(NewTableTest, LeadsToWhatIsMissing) {
    demo::Player& owner = *server.player();
    // The constructor has just handed out these ingredients; they are taken back before the shop
    // loads them.
    for (int id = 1; id <= kMaterials; ++id) owner.take(demo::material, id, owner.count(demo::material, id));
    ASSERT_TRUE(openTable());
    tap("More ingredients!");
    EXPECT_FALSE(findOnFloor<PopupAlbaState>());
    // Besides closing the popup, the key must bring him to the farm, where the ingredients are
    // found.
    EXPECT_EQ(PlayerFloors::sharedData()->getM_mapArea(), CIsometricMap::kFarm);
}

// Runs both tests above for each of the three tables, six runs in all.
INSTANTIATE_TEST_SUITE_P(All, NewTableTest, testing::Values(53301, 45301, 45302));

TEST_F(PartTimersTest, NothingBeginsAtAZoneThatTheServerDoesNotKnow) {
    enterShop();
    zone()->m_state = PlayZoneState::wait;
    // Key -1 stands for a piece without an entry on the server. It looks idle and could begin, so
    // only the key can hold it back, and no request may go out.
    zone()->setKeyForDB(-1);
    open();
    tap("Begin!");
    EXPECT_TRUE(read("Put this piece into the attic first."));
    EXPECT_EQ(server.asked("playzoneworking"), 0);
}

// One help a day for each friend, not for all of them together.
TEST_F(PartTimersTest, WhoHelpedOneFriendMayHelpTheNext) {
    constexpr int kHelped = 2001, kNext = 2002, kKind = 2, kWorking = 2;
    enterShop();
    demo::Value help = demo::list("sent1", kHelped, 1, kKind, kWorking, 600, "201122033844", 0, "601231235959");
    help.resize(14);
    server.player()->more["helpSent"] = demo::list(help);
    // The answer for the given friend sets canAlba, so it must have arrived before the flag is
    // read.
    const auto mayHelp = [this](int friendNo) {
        KivoSendDataTraining::callDataTrainingOrderList(friendNo);
        EXPECT_TRUE(answered());
        return TrainingInven::getInstance()->canAlba;
    };
    EXPECT_FALSE(mayHelp(kHelped));
    EXPECT_TRUE(mayHelp(kNext));
}

TEST_F(PartTimersTest, AZoneIsLockedWithFourDigits) {
    enterShop();
    auto* pad = openPopup(new PopupPlayzonePassword(zone()->getKeyForDB()), {.tag = Tag::named});
    // The pad takes 0, 1, 2 and 3 and ignores the 4. The code is kept as a number, so 0123 is
    // stored as 123.
    for (const int digit : {0, 1, 2, 3, 4}) pad->onBtnNumber(digit);  // the fifth one is too much
    pad->onBtnYes();
    ASSERT_TRUE(until([] { return zone()->getPassword() == 123; }));

    int opened = 0;
    const auto enter = [&](std::initializer_list<int> digits) {
        // With the last argument true the pad compares the digits with the lock instead of setting
        // it, and runs the callback only if they match.
        auto* check =
            openPopup(new PopupPlayzonePassword(zone()->getKeyForDB(), {floor, [&opened] { ++opened; }}, true),
                      {.tag = Tag::named});
        for (const int digit : digits) check->onBtnNumber(digit);
        check->onBtnYes();
    };
    // Wrong in the last digit only, so a check of the first ones would not do.
    enter({0, 1, 2, 4});
    EXPECT_EQ(opened, 0);
    enter({0, 1, 2, 3});
    EXPECT_EQ(opened, 1);
}
