// The order boards, used as the player does.
#include <algorithm>
#include <functional>

#include "commands/guild/KivoSendDataGuild.h"
#include "commands/orders/KivoSendDataFourniture.h"
#include "core/KivoUtilityScene.h"
#include "data/orders/FournitureSelectDataManager.h"
#include "data/orders/FournitureStoryDataManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "scene/LessonGame.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/hud/UIMain.h"
#include "screens/orders/OrderEffects.h"
#include "screens/orders/PopupEventOrderSelect.h"
#include "screens/orders/UIFourniture.h"
#include "screens/orders/UIFournitureDP.h"
#include "screens/orders/UIFournitureEvent.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "screens/orders/UIGuildOrderSheetDP.h"
#include "screens/orders/UIResearchOrder.h"
#include "state/KivoRuleData.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/orders/FournitureDataManager.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "state/player/PlayerMoney.h"
#include "state/riders/RiderInven.h"
#include "ui/Popups.h"

// Plays the order boards (the shop's own, the friends', the drone's, the events' and the guild's)
// by tapping through them against the test server, whose clock, delays and refusals the tests
// steer. Most tests enter the shop first, wait until the needed order has arrived, open a board
// and let it pop in before they tap by coordinates. Results are checked twice over where possible:
// as text on the screen and as state in the data managers. The helpers leave a box taken or
// friends asked, so that a test can start from there. The price and truck tests at the end call
// plain functions and need no shop.
class OrderBoardsTest : public DemoGame {
protected:
    using Mission = FournitureMissionData;
    OrderBoardsTest() : DemoGame(builtWorld(), "grown") {}
    // Null until a drone order has arrived, so waits test the pointer before they look at its
    // boxes.
    static const Mission* droneOrder() { return FournitureMissionDataManager::getInstance()->getDronMissionByID(); }

    // He goes to the second page of the guild's orders, and wants a box there. Answers where he has said "Yes".
    Point wantTarts() {
        // The shop must be entered and the guild's mission be there already; takeTarts shows the
        // order of the steps.
        auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
        play(60);                                  // it has popped in
        sheet->onBtnPage(1);
        tapAt(kTarts);
        play(2);
        tap("Take it");
        // The place is copied before the tap, because the question may be gone after it. One test
        // taps the same spot again to play an impatient player.
        const Point yes = read("Yes")->worldBox().middle();
        tap("Yes");
        return yes;
    }

    // Afterwards the tart box is his and the sheet is still open on its page. A failed ASSERT in
    // here ends only this helper, not the test that called it.
    void takeTarts() {
        enterShop();
        ASSERT_TRUE(until([&] { return orders->guildMission(); }));
        wantTarts();
        ASSERT_TRUE(until([&] { return orders->checkAmIDoing(); }));
    }

    // He asks them to pack a box, and the board stays open.
    void askFriends() {
        // This place holds both boxes that the help tests look for, the one marked 90/20 and the
        // one marked 30/12.
        constexpr int kPlace = 3;
        enterShop();
        openPopup(new UIFourniture(0, kPlace), {.tag = Tag::orders});
        tap("90/20");
        // The number on the key is how many times he may still ask; after this tap it goes down to
        // 2.
        tap("Ask friends: 3");
        ASSERT_TRUE(answered());
    }

    // Fits only the guild sheet's page with index 1, once that page stands still.
    static constexpr Point kTarts{404, 185};
    // Const, so tests only read through it; the one that replaces the mission fetches the instance
    // itself. Two tests hide this name behind a local one for the shop's own orders.
    const GuildOrderManager* const orders = GuildOrderManager::getInstance();
};

// One row is full already; the next three boxes fill the second one.
TEST_F(OrderBoardsTest, TheDronePaysForFullRowsAndComesBackForGems) {
    // The boxes and both rows together must bring 1140 + 540 + 1140 = 2820 gold.
    constexpr int kFirstGold = 540, kSecondGold = 1140, kBoxesGold = 1140;
    enterShop();
    const auto* player = PlayerMoney::sharedData();
    const int64_t gold = player->getM_gold();
    openPopup(new UIResearchOrder, {.tag = 0});
    // The board may open before its order is there, and an order without boxes would give the taps
    // below nothing to hit.
    ASSERT_TRUE(until([] { return droneOrder() && !droneOrder()->subMissions.empty(); }));
    EXPECT_TRUE(read(FournitureStoryDataManager::getInstance()->getItemByIndex(droneOrder()->storyIndex)->title))
        << "whose thanks come in the end";
    play(60);
    // The explanation is opened on purpose before packing, so that its disappearance can be
    // checked once the rows are full.
    tapAt({227, 30});                  // the gift for three rows
    play(2);
    EXPECT_TRUE(read("For more full rows"));
    // Three neighbours in one row, 85 apart. Each one is answered by the server before the next is
    // tapped, so the count of rows below rests on finished boxes.
    for (const Point cell : {Point{320, 185}, Point{405, 185}, Point{490, 185}}) {
        tapAt(cell);
        play(2);
        tap("Pack");
        ASSERT_TRUE(answered());
    }
    // One row was full at the start and the three boxes have completed another.
    EXPECT_EQ(FournitureMissionDataManager::getInstance()->getDronMissionBingoLineCount(), 2);
    EXPECT_FALSE(read("For more full rows")) << "it would hide what the rows pay";
    tap("Take off!");
    // The gold is compared only after the flight has put the order into its rest, since the rows
    // are paid for with the take-off.
    ASSERT_TRUE(until([] { return droneOrder()->state == Mission::kCoolsDown; }));
    EXPECT_EQ(player->getM_gold(), gold + kBoxesGold + kFirstGold + kSecondGold);

    // Read before the rest is cut short, so that the comparison below sees just what that costs.
    // Only a drop is asked for, not a certain price.
    const int64_t gems = player->getM_cash();
    tap("OK");  // each row has brought a box
    play(120);
    tap("End it now");
    tap("Yes");
    ASSERT_TRUE(until([] { return droneOrder()->state == Mission::kRunning; }));
    EXPECT_LT(player->getM_cash(), gems);
    // The fresh order comes with its whole set of nine boxes, not with the packed ones of the last
    // flight.
    EXPECT_EQ(droneOrder()->subMissions.size(), 9u);
    // Ending the rest asks for a new order a single time, whatever else the board has fetched on
    // the way.
    EXPECT_EQ(server.asked("dron_order_set"), 1);

    // The ranking is fetched anew at each call, and his own entry in it may still be missing,
    // hence the null check before the points are read.
    const auto points = [] { return FournitureDataManager::getInstance()->ranking(true).own; };
    ASSERT_TRUE(until([&] { return points() && points()->point > 0; }));
    // The board is closed before the week turns, so the new week has to show on a fresh opening.
    findOnFloor<UIResearchOrder>()->BackToGamePlay();
    // Moves the clock exactly to the start of the next week: with three hours left in this one, it
    // advances by three hours.
    server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) - server.now());
    ASSERT_TRUE(settled());
    openPopup(new UIResearchOrder, {.tag = 0});
    EXPECT_TRUE(until([&] { return points() && points()->point == 0; })) << "another week has begun";
}

TEST_F(OrderBoardsTest, TheDroneHasATabAndShowsWhereGoodsComeFrom) {
    constexpr Point kPretzels{320, 185};
    enterShop();
    openPopup(new UIFourniture(0, 0), {.tag = Tag::orders});
    tap("By air");
    // The tab needs both the new board and its boxes before a tap by coordinates makes sense.
    ASSERT_TRUE(
        until([] { return findOnFloor<UIResearchOrder>() && droneOrder() && !droneOrder()->subMissions.empty(); }));
    // The tab replaces the first board instead of laying the drone's on top of it.
    EXPECT_FALSE(findOnFloor<UIFourniture>());
    play(60);
    tapAt(kPretzels);
    tap("Show me");
    // Only the closing is checked here, not the place where he is led.
    EXPECT_TRUE(until([] { return !findOnFloor<UIResearchOrder>(); }));
}

TEST_F(OrderBoardsTest, OneIsOpenAtATimeThoughTheirKeyWasTappedTwice) {
    enterShop();
    const Point key = KivoUtility::getUIMain()->m_btnFourniture->worldBox().middle();
    // With answers held back for half a second, the second tap falls into the time when the first
    // one is still unanswered.
    server.setDelay(std::chrono::milliseconds(500));
    for (int finger = 0; finger < 2; ++finger) {
        engine::app().tap(key);
        play(3);
    }
    ASSERT_TRUE(until([] { return read("Event"); }));
    frames(40);                                    // it has slid in, and the second answer is still out
    engine::app().tap(read("Event")->worldBox().middle());
    // Now the late second answer comes in. It must not bring up another board behind or above the
    // event board that he has moved on to.
    ASSERT_TRUE(settled());
    EXPECT_TRUE(findOnFloor<UIFournitureEvent>());
    EXPECT_FALSE(findOnFloor<UIFourniture>()) << "it would have taken the keys for closing";
}

TEST_F(OrderBoardsTest, EachOrderIsThankedForThoughTwoArePaidAtOnce) {
    enterShop();
    int thanks = 0;
    // Declared after the counter and therefore destroyed before it, so a callback that the effects
    // still hold does not outlive what it counts in.
    OrderEffects effects(*floor);
    // Nothing plays between the two calls, so the second celebration starts while the first is
    // under way. Each must still run its own callback.
    for (int order = 0; order < 2; ++order) effects.celebrate({floor, [&] { ++thanks; }});
    EXPECT_TRUE(until([&] { return thanks == 2; }));
}

// The sums on top move from board to board, and go with the last of them.
TEST_F(OrderBoardsTest, EachBoardShowsTheGoldOfNow) {
    enterShop();
    // Writes the sum straight into the player's money and waits for its text. Each call uses
    // another number, so a label left over from the board before cannot pass for the new one.
    const auto shows = [this](int64_t gold, const char* text) {
        PlayerMoney::sharedData()->setGold(gold);
        return until([text] { return read(text) != nullptr; });
    };
    openPopup(new UIFourniture, {.tag = Tag::orders});
    EXPECT_TRUE(shows(11111, "11,111"));
    tap("Event");
    EXPECT_TRUE(shows(22222, "22,222"));
    // With the last board closed the sums go too; the next board has to bring them back and keep
    // them up to date.
    findOnFloor<UIFournitureEvent>()->BackToGamePlay();
    play(2);
    openPopup(new UIFourniture, {.tag = Tag::orders});
    EXPECT_TRUE(shows(33333, "33,333"));
}

TEST_F(OrderBoardsTest, AnOrderThatIsOverOrRefusedMakesRoomForTheNext) {
    constexpr int kPlace = 0, kEmptyPlace = 4;
    enterShop();
    auto* orders = FournitureMissionDataManager::getInstance();
    // A place counts as empty in two ways: no order is known there, or one is offered that has no
    // boxes yet.
    const auto isEmpty = [&](int place) {
        const Mission* order = orders->getMissionByID(place);
        return !order || (order->state == Mission::kOffered && order->subMissions.empty());
    };
    auto* board = openPopup(new UIFourniture(0, kPlace), {.tag = Tag::orders});
    // Without an order at the start, the wait for an empty place would prove nothing.
    ASSERT_FALSE(isEmpty(kPlace));
    // Five hours are more than this order has left. The board stays open meanwhile and has to
    // notice by itself.
    server.advance(5 * 3600);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(until([&] { return isEmpty(kPlace); }));

    // A nonzero code makes the server turn the request down; 0 further below lets it through
    // again.
    server.refuse("ordersheetadd", 1);
    board->onBtnOrder(kEmptyPlace);
    // The order is shown at once, before the server has answered.
    EXPECT_FALSE(isEmpty(kEmptyPlace));
    ASSERT_TRUE(answered());
    // The refusal takes that early order back, so the place can be tried again instead of staying
    // blocked by an order that the server does not know.
    EXPECT_TRUE(isEmpty(kEmptyPlace));
    server.refuse("ordersheetadd", 0);
    board->onBtnOrder(kEmptyPlace);
    ASSERT_TRUE(answered());
    EXPECT_EQ(orders->getMissionState(kEmptyPlace), Mission::kRunning);
}

// On a slow line the lesson's arrow would have nothing to point at.
TEST_F(OrderBoardsTest, ABoxStaysOpenWhenTheServerHasHeardOfItsOrder) {
    constexpr int kEmptyPlace = 4;
    enterShop();
    auto* board = openPopup(new UIFourniture, {.tag = Tag::orders});
    play(60);  // it has popped in
    // Two seconds leave time to open a box while the order exists only on this side.
    server.setDelay(std::chrono::seconds(2));
    board->onBtnOrder(kEmptyPlace);
    frames(2);
    const auto all = texts();
    // The first label with a slash is taken as the count of a box, because the goods of a new
    // order are not known beforehand.
    const auto count =
        std::ranges::find_if(all, [](const Label* one) { return one->text().find('/') != std::string::npos; });
    // Must stop the test here, since the next step looks into what was found.
    ASSERT_NE(count, all.end());
    engine::app().tap((*count)->worldBox().middle());
    frames(2);
    // Checked before and again after the answer: the box opens without waiting for the server, and
    // the answer, which brings the order once more, must not close it.
    EXPECT_TRUE(read("Pack"));
    ASSERT_TRUE(settled());
    EXPECT_TRUE(read("Pack"));
}

TEST_F(OrderBoardsTest, AnAdsOrderCoversNoOtherPlace) {
    // Both keys lie in the same row at the top of the board, the ad's to the left of the first
    // place.
    constexpr Point kAd{40, 134.5f}, kFirst{103, 134.5f};
    constexpr const char* kGoldOfFirst = "945";
    enterShop();
    auto* board = openPopup(new UIFourniture(0, 0), {.tag = Tag::orders});
    play(60);                                      // it has popped in
    // The test puts the ad's key there itself instead of waiting for an ad to be offered.
    board->createInstanceAdMobMissionButton();
    tapAt(kAd);
    // The first order's gold has to vanish, which shows that the ad's order has taken the display,
    // and must return when its own key is tapped.
    ASSERT_TRUE(until([] { return !read(kGoldOfFirst); }));
    tapAt(kFirst);
    EXPECT_TRUE(until([] { return read(kGoldOfFirst) != nullptr; }));
}

TEST_F(OrderBoardsTest, AFriendsPlaceWithoutOrderShowsNoBoxesOfAnother) {
    constexpr int kFriend = 5;
    enterShop();
    // Set before the board is built, so that place 1 has no running order when it is chosen there.
    FournitureMissionDataManager::getInstance()->setMissionState(1, Mission::kOffered);
    auto* board = openPopup(new UIFourniture(kFriend, 0), {.tag = Tag::orders});
    // Counts only direct children of the board. The cast is made on a pointer, so children of
    // other kinds give null and are simply left out.
    const auto boxes = [board] {
        return std::ranges::count_if(board->children(),
                                     [](const auto& one) { return dynamic_cast<const UIFournitureDP*>(&*one); });
    };
    // There must be boxes first, or the zero below would say nothing about clearing them.
    EXPECT_GT(boxes(), 0);
    board->onBtnOrder(1);
    EXPECT_EQ(boxes(), 0);
}

TEST_F(OrderBoardsTest, AnOrderShowsHowHardItIsAndWhatItBrings) {
    constexpr int kPlace = 1;
    enterShop();
    auto* orders = FournitureMissionDataManager::getInstance();
    // A copy is changed and handed back through the manager before the board opens, so the board
    // meets a hard order from the start.
    Mission hard = *orders->getMissionByID(kPlace);
    hard.difficulty = Mission::kHard;
    orders->addMission(hard);
    auto* board = openPopup(new UIFourniture(0, 0), {.tag = Tag::orders});
    // Taps the question key and tells whether the given balloon shows. Which balloon it is depends
    // on the order chosen at that moment: the plain one at place 0, the second one for the hard
    // order.
    const auto explains = [&](const char* balloon) {
        tap(board->element("btn_question"));
        return board->element(balloon)->isVisible();
    };
    EXPECT_TRUE(explains("pn_reward_help"));
    EXPECT_FALSE(board->element("pn_reward_help2")->isVisible());
    board->onBtnOrder(kPlace);
    // The element keeps its name whatever the difficulty is; only its picture changes. So the path
    // of the picture is compared, not the name.
    const Texture* sign = board->element<Sprite>("diff_easy")->texture();
    EXPECT_TRUE(sign->path().ends_with("level_hard.png")) << sign->path();
    EXPECT_TRUE(explains("pn_reward_help2"));
    EXPECT_EQ(FournitureSelectDataManager::getInstance()->getRewardBoxIdList(Mission::kHard).size(), 2)
        << "both presents that it shows";
}

TEST_F(OrderBoardsTest, ThePlayerChoosesHowAnEventGoesOn) {
    constexpr int kLastPage = 2, kDance = 4;
    enterShop();
    auto* board = openPopup(new UIFournitureEvent, {.tag = 0});
    play(60);
    board->onBtnOrder(0);
    ASSERT_TRUE(read("Lantern Week"));
    // This page has no story yet, and choosing it brings up the choice instead.
    board->onBtnOrder(kLastPage);
    tap("Cancel");                                 // he looks at it first
    // Cancelling leaves him on the last page, so the feast of page 0 may not stay in view.
    EXPECT_FALSE(read("Lantern Week")) << "its keys would be dead: another page is chosen";
    board->onBtnOrder(kLastPage);
    auto* choice = findOnFloor<PopupEventOrderSelect>();
    ASSERT_TRUE(choice);
    // The choice itself is not final: "OK" takes it and "Yes" confirms it.
    choice->choose(kDance);
    tap("OK");
    tap("Yes");
    EXPECT_TRUE(until([] { return read("Dance!") != nullptr; }));
    // The dance must be kept in the page's data as well as shown, as the title alone could come
    // from the popup's pick.
    EXPECT_EQ(EventFournitureDataManager::getInstance()->getPageData(kLastPage)->selectedStory, kDance);
}

TEST_F(OrderBoardsTest, TheNextFeastFollowsOneThatEndsOnItsPage) {
    enterShop();
    auto* board = openPopup(new UIFournitureEvent, {.tag = 0});
    play(60);
    board->onBtnOrder(0);
    // Goes on to the next multiple of a week: with 100 seconds of it gone, the clock moves by a
    // week less 100 seconds, and exactly on the border by a whole one.
    server.advance(demo::kWeek - server.now() % demo::kWeek);
    ASSERT_TRUE(answered());
    tap("OK");  // he is told that it is over
    ASSERT_TRUE(settled());
    // The page is chosen again by hand once he has been told and the new data is in.
    board->onBtnOrder(0);
    EXPECT_TRUE(until([] { return read("Lantern Week"); }));
}

TEST_F(OrderBoardsTest, FlourForAnEventComesFromTheMaterialShop) {
    enterShop();
    auto* board = openPopup(new UIFournitureEvent, {.tag = 0});
    play(60);
    board->onBtnOrder(0);
    play(60);                                      // the boxes have come
    tapAt({574, 262});                 // the flour
    play(2);
    tap("Show me");
    // This text belongs to the place he is led to, so it proves more than the closing of the
    // board.
    EXPECT_TRUE(until([] { return read("On their way") != nullptr; }));
}

TEST_F(OrderBoardsTest, AnEventStaysOpenWhileNoRiderBringsWhatItWants) {
    constexpr int kFlour = 1, kRidersBringIt = 3;
    enterShop();
    auto* riders = RiderInven::getInstance();
    // With no rider on the map there is nobody who could bring the flour.
    for (const InvenRiderInfo* rider : riders->getListOpened()) riders->setOnMapState(rider->key, false);
    // The recipe table gives out its entries as const; the cast makes flour, for this test,
    // something that riders bring instead of the shop.
    const_cast<RecipeMtrlData*>(RecipeMtrlManager::getInstance()->getItemByID(kFlour))->getPlace = kRidersBringIt;
    auto* board = openPopup(new UIFournitureEvent, {.tag = 0});
    play(60);
    board->onBtnOrder(0);
    play(60);
    tapAt({574, 262});
    play(2);
    tap("Show me");
    // Leading him away would be of no use, so he gets a hint and the board stays as it was.
    EXPECT_TRUE(read("A rider brings it.\nHire one first."));
    EXPECT_TRUE(findOnFloor<UIFournitureEvent>());
}

TEST_F(OrderBoardsTest, FriendsMayBeAskedForHelpAgainTheNextDay) {
    askFriends();
    tap("30/12");
    ASSERT_TRUE(until([] { return read("Ask friends: 2"); }));
    // Ends exactly at the turn of the server's day: at an hour before it, the clock moves by one
    // hour. The allowance is then back at 3.
    server.advance(demo::kDay - server.now() % demo::kDay);
    ASSERT_TRUE(settled());
    // The order itself may be over by then.
    EXPECT_TRUE(until([] { return FournitureMissionDataManager::getInstance()->getNormalHelpCount() == 3; }));
}

TEST_F(OrderBoardsTest, WhatAFriendPacksWhileTheBoardIsOpenIsPackedThere) {
    askFriends();
    server.advance(15 * 60);                       // another place's rest ends, too, and the server sees who has helped
    ASSERT_TRUE(settled());
    // The box still looks unpacked here, because the board has not heard of the friend's help.
    // Trying to pack it is what brings the news.
    tap("90/20");
    tap("Pack");
    tap("OK");                                     // he is told
    EXPECT_TRUE(until([] { return !read("90/20"); }));
}

// A member takes a free box, fills it bit by bit, and the guild gets its points. He cannot have two at once.
TEST_F(OrderBoardsTest, AMemberFillsABoxOfTheGuildsOrders) {
    constexpr Point kPretzels{573, 185};
    takeTarts();
    // One of the three free boxes went with the tarts.
    EXPECT_TRUE(read("Free: 2/3"));

    // Noted while the box is his. Later checks find it by its id, so they do not depend on his
    // still having a box in hand.
    const int id = orders->myBox()->id, wanted = orders->myBox()->info.required,
              points = orders->myBox()->info.rewardLp;
    tapAt(kPretzels);
    play(2);
    // The other box is free, yet with one of his own he gets a notice instead of the key for
    // taking it.
    EXPECT_FALSE(read("Take it"));
    tap("OK");                                     // he is told so

    const int before = orders->getGuildLp();
    tapAt(kTarts);
    play(2);
    tap("Fill");
    tap("Yes");                                    // one of them
    // One piece is in, but the box is not done, so the guild has no points from it yet.
    ASSERT_TRUE(until([&] { return orders->getGuildSubMission(id)->delivered == 1; }));
    tapAt(kTarts);
    play(2);
    // Counted after the first piece has left the bag, so it matches the text, which tells of the
    // rest.
    const int left = InventoryItemDataManager::getInstance()->getItemTotalCount(orders->myBox()->info.itemKind,
                                                                                orders->myBox()->info.itemId);
    EXPECT_TRUE(read("In the box: 1, in your bag: " + std::to_string(left)));
    EXPECT_TRUE(read("18")) << "the key for gems tells its price";
    tap("Right now");
    play(5);
    EXPECT_TRUE(read("Gems: 18"));                  // of 20 for the whole box
    tap("Yes");
    // State 1 marks a packed box. Gems fill up whatever was missing, so the delivered count jumps
    // from 1 to the full number.
    ASSERT_TRUE(until([&] { return orders->getGuildSubMission(id)->state == 1; }));
    EXPECT_EQ(orders->getGuildSubMission(id)->delivered, wanted);
    EXPECT_EQ(orders->getGuildLp(), before + points);
}

TEST_F(OrderBoardsTest, TheLastBoxOfAPageStampsIt) {
    takeTarts();
    const int tarts = orders->myBox()->id;
    // A copy of the mission in which the whole page is packed is given to the manager while the
    // sheet is open. That way the sheet sees the change from unfinished to finished, which is what
    // sets off the stamp.
    GuildOrderMission full = *orders->guildMission();
    for (GuildOrderSubMission& box : full.pages[1].boxes) box.state = 1;
    GuildOrderManager::getInstance()->setGuildMission(full, tarts);  // the others have packed theirs
    Node* page = findOnFloor<UIGuildOrderSheet>()->element("order_box_1");
    // The mark starts large and shrinks into place. A child scaled beyond 1.5 is therefore one
    // still on its way down, and after the animation none may be left.
    const auto isStamping = [page] {
        return std::ranges::any_of(page->children(), [](const auto& mark) { return mark->scaleX() > 1.5f; });
    };
    EXPECT_TRUE(isStamping());
    play(60);
    EXPECT_FALSE(isStamping());
}

// As many "Yes" as for the free ones before it bring a question, and cost nothing.
TEST_F(OrderBoardsTest, ABoxAfterTheFreeOnesIsPaidForWhenHeHasReadItsPrice) {
    enterShop();
    ASSERT_TRUE(until([&] { return orders->guildMission(); }));
    // Uses up the three free boxes on the server's side. The list has to be fetched again, or the
    // game would still count them as free.
    server.player()->more["guild"]["picks"] = 3;
    KivoSendDataFourniture::callGuildOrderList(false);
    ASSERT_TRUE(settled());
    const int64_t gems = PlayerMoney::sharedData()->getM_cash();
    const Point yes = wantTarts();
    play(60);
    // Taps where the first "Yes" was. The price question may be there by now, and a quick second
    // tap must not answer it.
    tapAt(yes);
    ASSERT_TRUE(settled());
    EXPECT_FALSE(orders->checkAmIDoing());
    ASSERT_TRUE(read("Your free boxes are gone.\nOne more for 5 of your gems?"));
    tap("Yes");
    EXPECT_TRUE(until([&] { return orders->checkAmIDoing(); }));
    // Exactly the price from the question is taken, once.
    EXPECT_EQ(PlayerMoney::sharedData()->getM_cash(), gems - 5);
}

TEST_F(OrderBoardsTest, TheBackKeyClosesWhatTheRaceBringsAndThenTheSheet) {
    enterShop();
    ASSERT_TRUE(until([&] { return orders->guildMission(); }));
    auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
    play(60);                                      // it has popped in
    tap("Race");
    // Opened on top of the race, so the back key has two things to close, one after the other.
    tap(sheet->element("btn_question"));
    const auto isExplained = [] { return read("The race begins anew each Monday.") != nullptr; };
    ASSERT_TRUE(isExplained());
    engine::app().pressBack();
    EXPECT_TRUE(until([&] { return !isExplained(); }));
    // The first press may take only the explanation; the sheet goes with the second.
    EXPECT_TRUE(findOnFloor<UIGuildOrderSheet>());
    engine::app().pressBack();
    EXPECT_TRUE(until([] { return !findOnFloor<UIGuildOrderSheet>(); }));
}

// Its members vote one after the other.
TEST_F(OrderBoardsTest, TheSheetGoesWithItsGuild) {
    constexpr int kGuild = 1;
    enterShop();
    KivoSendDataGuild::callGuildVoteStart(kGuild, {});
    KivoSendDataGuild::callGuildVote(kGuild, false);
    ASSERT_TRUE(settled());
    auto* sheet = openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
    play(60);                                      // it has popped in
    sheet->onBtnPage(1);
    tapAt(kTarts);
    play(2);
    // The vote runs out while the sheet is open with a box chosen. The game learns of it through
    // the answer to "Take it".
    server.advance(2 * 3600);
    tap("Take it");
    tap("Yes");
    EXPECT_TRUE(until([] { return read("This guild is gone."); }));
    // Besides the message, the sheet itself has to go, for it would show orders of a guild that he
    // no longer has.
    EXPECT_FALSE(findOnFloor<UIGuildOrderSheet>());
}

TEST_F(OrderBoardsTest, ABoxWhoseTimeIsOverKeepsItsGoodsAndRestsForNothingInTheEnd) {
    takeTarts();
    const int id = orders->myBox()->id;
    tapAt(kTarts);
    play(2);
    tap("Fill");
    tap("Yes");
    ASSERT_TRUE(until([&] { return orders->getGuildSubMission(id)->delivered == 1; }));
    server.advance(5 * 3600);
    ASSERT_TRUE(answered());
    // Worker 0 means that the box belongs to nobody. The piece he put in stays there for whoever
    // takes it next.
    ASSERT_TRUE(until([&] { return orders->getGuildSubMission(id)->worker == 0; }));
    EXPECT_EQ(orders->getGuildSubMission(id)->delivered, 1);

    const int64_t gems = PlayerMoney::sharedData()->getM_cash();
    tap("60");                                     // gems for an hour
    // The price question stays open while the rest runs out, so by the time of his "Yes" there is
    // nothing left to pay for.
    server.advance(2 * 3600);
    ASSERT_TRUE(answered());
    tap("Yes");
    ASSERT_TRUE(answered());
    EXPECT_EQ(PlayerMoney::sharedData()->getM_cash(), gems);
}

TEST_F(OrderBoardsTest, ABoxWhoseTimeIsOverMakesRoomForAnotherOnAnyPage) {
    takeTarts();
    findOnFloor<UIGuildOrderSheet>()->BackToGamePlay();
    play(2);
    server.advance(5 * 3600);
    ASSERT_TRUE(settled());
    // Closed boards do not notice that the time is over, so he still counts as busy here. Opening
    // the sheet frees him, without his turning to the page of the tarts.
    ASSERT_TRUE(orders->checkAmIDoing());
    openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders});
    EXPECT_TRUE(until([&] { return !orders->checkAmIDoing(); }));
}

// In an open game another week begins, there and in the arena.
TEST_F(OrderBoardsTest, AWeekThatEndsOnThePageIsFollowedByTheNext) {
    enterShop();
    ASSERT_TRUE(until([&] { return orders->guildMission(); }));
    // Moves to the start of the next week plus the given seconds; -30 stops half a minute before
    // it.
    const auto toMonday = [this](int64_t seconds) {
        server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) - server.now() + seconds);
        ASSERT_TRUE(settled());
        play(60);
    };
    // Compares only the beginning of a label, since the rest of a countdown changes as time
    // passes.
    const auto counts = [](const char* left) {
        return std::ranges::any_of(texts(), [=](const Label* one) { return one->text().starts_with(left); });
    };
    // Each page comes with the start of its countdown in a new week. For the arena, ten seconds
    // into the week leave 6 days, 23 hours and some minutes, hence "6d 23:".
    const struct {
        std::function<void()> open;
        const char* next;
    } pages[] = {{[] { openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders}); }, "0d 23h"},
                 {[] { openPopup(new UIArenaLobby, {.tag = Tag::arena, .z = Z::screen}); }, "6d 23:"}};
    for (const auto& page : pages) {
        toMonday(-30);
        page.open();
        play(60);
        EXPECT_FALSE(counts(page.next));
        // From 30 seconds before the border to about 10 after it, with the page open the whole
        // time.
        server.advance(40);
        ASSERT_TRUE(settled());
        EXPECT_TRUE(until([&] { return counts(page.next); })) << page.next;
    }
}

TEST_F(OrderBoardsTest, RankingsThatAreOpenOnSundayGoOnWithTheNextWeek) {
    constexpr int kPacked = 1;
    enterShop();
    openPopup(new UIFourniture(0, kPacked), {.tag = Tag::orders});
    // The sent order gives him points for the running week before the rankings are opened.
    tap("Send it!");
    tap("OK");                                     // the thanks
    const struct {
        std::function<void()> open;
        const char* next;
    } pages[] = {{[] { KivoUtility::getUIMain()->onBtnFornitureKing(); }, "Reward"},
                 {[] { openPopup(new UIGuildOrderSheet, {.tag = Tag::guildOrders})->onBtnBottom(2); },
                  "This week: 0 points"}};
    // The page is opened 30 seconds before the week ends and must not show the new week's text
    // yet. The clock then moves 40 seconds, past the border, and the open page has to follow by
    // itself.
    for (const auto& page : pages) {
        server.advance(demo::startOfWeek(demo::weekOf(server.now()) + 1) - server.now() - 30);
        ASSERT_TRUE(settled());
        page.open();
        ASSERT_TRUE(settled());
        EXPECT_FALSE(read(page.next)) << page.next;
        server.advance(40);
        ASSERT_TRUE(settled());
        EXPECT_TRUE(until([&] { return read(page.next); })) << page.next;
    }
}

class OrderLessonTest : public LessonGame {
protected:
    // The level is set on the server's player before the shop is entered, so the game loads it
    // with everything else.
    OrderLessonTest() : LessonGame(builtWorld(), "bakery") { (*server.player())["level"] = 7; }
};

TEST_F(OrderLessonTest, BringsWhatItsThanksPromise) {
    enterShop();
    ASSERT_TRUE(settled());
    // Sums the server's bag by the names the player reads, so that the result can be compared with
    // the text of the thanks.
    const auto materials = [this] {
        std::map<std::string, int64_t> bag;
        const auto player = server.player();
        for (const demo::Value& item : player->inventory)
            if (item[1] == demo::material)
                bag[InventoryItemDataManager::getItemNameString(demo::material, item[2].asInt())] += item[3].asInt();
        return bag;
    };
    // Not const, because looking up a material that he did not have before adds it with a count of
    // 0.
    auto before = materials();
    follow(Learned::stall, static_cast<int>(GuideTutorial::FournitureStep::sendOrder));
    ASSERT_TRUE(until([] { return read("Well packed! This is for you."); }));
    int presents = 0;
    for (const auto& [name, count] : materials()) {
        if (count == before[name]) continue;
        // The thanks must name the true gain: from 2 to 5 of a material it has to read "x3".
        EXPECT_TRUE(read(name + " x" + std::to_string(count - before[name]))) << name;
        ++presents;
    }
    // Guards against a loop that found no change and so checked nothing, and against presents
    // beyond the one promised.
    EXPECT_EQ(presents, 1);
}

TEST(GuildOrderPrices, GrowWithWhatIsMissing) {
    constexpr int kHalfHour = 1800;
    // Each half hour begun costs 30: one second as much as 1800, and 1801 already 60.
    EXPECT_EQ(UIGuildOrderSheetDP::priceOfRest(1), 30);
    EXPECT_EQ(UIGuildOrderSheetDP::priceOfRest(kHalfHour), 30);
    EXPECT_EQ(UIGuildOrderSheetDP::priceOfRest(kHalfHour + 1), 60);
    GuildOrderSubMission box;
    box.info.required = 10, box.info.cashPrice = 20;
    EXPECT_EQ(UIGuildOrderSheetDP::priceOfMissing(box), 20);
    box.delivered = 9;
    // One piece of ten is missing. A plain tenth of 20 would be 2, but the last piece costs 3, so
    // buying the rest is a little dearer than its share.
    EXPECT_EQ(UIGuildOrderSheetDP::priceOfMissing(box), 3);
}

TEST(GuildRace, ATruckGrowsWithEachThirdOfTheWay) {
    // The steps lie at 33 and 66 percent of the way: of 600 that is 198 and 396. Those points
    // still have the lower grade, and one more brings the next. Past the end, as with 900, the
    // grade stays at 3.
    KivoRuleData::sharedData()->setGuildOrderMaxDef(600);
    const std::pair<int, int> grades[] = {{0, 1}, {198, 1}, {199, 2}, {396, 2}, {397, 3}, {900, 3}};
    for (const auto& [points, grade] : grades) EXPECT_EQ(truckGrade(points), grade) << points;
}
