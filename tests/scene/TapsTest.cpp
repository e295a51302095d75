// What a tap on people and furniture of the shop floor does.
#include "commands/farm/KivoSendDataRider.h"
#include "data/effects/BgAniDataManager.h"
#include "data/furniture/FurnituresManager.h"
#include "data/games/DriveRewardDataManager.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "scene/WayOut.h"
#include "screens/arena/UIArenaLobby.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupAdExit.h"
#include "screens/dialogs/PopupLv8Delivery.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "screens/farm/UIFarm.h"
#include "screens/farm/UIFarmRemainTime.h"
#include "screens/farm/UILaboratory.h"
#include "screens/farm/UIRider.h"
#include "screens/friends/FriendRewardInfo.h"
#include "screens/gear/PopupEquipGet.h"
#include "screens/hud/UIMain.h"
#include "screens/orders/UIFourniture.h"
#include "screens/staff/PopupAlbaState.h"
#include "server/Furnishing.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "tests/data/SmallTable.h"
#include "tests/ui/Shown.h"
#include "ui/MainIconManager.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopup.h"
#include "ui/dialogs/Notices.h"

// Each test of this fixture starts in an open shop. The random seed is set before the shop is
// entered, so that whatever is drawn by lot on the way in comes out the same on each run.
class TapsTest : public DemoGame {
protected:
    TapsTest() {
        engine::seedRandom(7);
        enterShop();
    }
    // Puts somebody on cell 25, 60. addPlayer answers with an index, which the manager turns into
    // the character. Whoever is added this way starts on the same cell, so people cover one
    // another, and some tests below rely on it.
    GCharacter* add(int npcType, int job = jobAny) {
        return floor->getM_charManager()->getM_character(floor->addPlayer(npcType, 25, 60, 0, 0, job, 0, false));
    }
    void giveBalloon(GCharacter* one, int kind) { floor->AddStateBalloonWithKind(kind, one, true, -1, false, 0, -1); }
    // Asks the touch handler directly, past the search for whoever lies under the finger. The
    // answer tells whether the tap was used up, not whether it did anything.
    bool touch(GCharacter* one) { return floor->getM_isGameSceneTouch()->onTouchCharacter(one); }

    PlayerMoney& player = *PlayerMoney::sharedData();
    const KivoRuleData& rules = *KivoRuleData::sharedData();
};

// Each row puts a character into one state, taps him and compares both the answer of the touch and
// the event that then waits for him. The two are independent: a cashier in state 2 gets event 3,
// yet the touch answers false.
TEST_F(TapsTest, TellPeopleWhatToDoNext) {
    const struct {
        int npcType, job, state, event;  // -1: none
        bool usesTap;
    } cases[] = {
        {npcGuest, jobAny, 6, 1, true},     {npcGuest, jobAny, 7, 2, true},     {npcGuest, jobAny, 9, 3, true},
        {npcGuest, jobAny, 0, -1, false},   {npcClerk, jobCashier, 2, 3, false}, {npcClerk, jobBaker, 0, -1, false},
        {npcClerk, jobFood, 5, 4, false},   {npcClerk, jobFood, 6, 4, true},     {npcClerk, jobFresh, 6, 4, true},
        {npcClerk, jobBarista, 4, 4, false}, {npcClerk, jobBarista, 5, 4, true}, {npcClerk, jobWaitress, 3, 4, true},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << "type " << c.npcType << " job " << c.job << " state " << c.state);
        GCharacter* one = add(c.npcType, c.job);
        ASSERT_TRUE(one);
        one->m_job = c.job;
        // An event left over from his arrival would be taken for the answer to the tap, and the
        // rows with -1 would fail by it.
        one->ai()->removeEvent();
        one->ai()->setM_AIState(c.state);
        EXPECT_EQ(touch(one), c.usesTap);
        EXPECT_EQ(one->ai()->getNextEvent(), c.event);
        floor->deletePlayer(one->getM_charIndex());
    }
}

// Signs that cover one another: two guests' and, the latest, one of a stand.
TEST_F(TapsTest, WhatLiesOnTopTakesTheTap) {
    constexpr int kWantsAdvice = 24, kIsHungry = 48, kAsks = 9, kIsAdvised = 3;
    GCharacter *first = add(npcGuest), *second = add(npcGuest);
    // The second guest comes last again, so his balloon is newer than the first one's. Age must
    // not decide what lies on top, for the checks below want the first one's balloon there.
    for (GCharacter* one : {second, first, second}) {
        one->removeStateBalloon();
        giveBalloon(one, kWantsAdvice);
        one->ai()->removeEvent();
        one->ai()->setM_AIState(kAsks);
    }
    const auto sign = make<CStateBalloon>();
    sign->BalloonWithKind(kIsHungry, CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindCounter), true);
    const std::vector<Node*>& drawn = floor->getLayerMap()->drawingOrder();
    // Gives the place in the drawing order, where a smaller one is painted earlier and lies lower.
    // The sign of the counter, made last of all, has to be the lowest.
    const auto height = [&](const CStateBalloon* one) { return std::ranges::find(drawn, one->picture()); };
    EXPECT_LT(height(sign), height(second->m_stateBalloon));
    EXPECT_LT(height(second->m_stateBalloon), height(first->m_stateBalloon));
    const Point at = KivoUtility::getRectInMap(first->m_stateBalloon->picture(), 0, 0).middle();
    EXPECT_TRUE(floor->getM_isGameSceneTouch()->touchEndedGameTouch(at));
    EXPECT_EQ(first->ai()->getNextEvent(), kIsAdvised);
    EXPECT_NE(second->ai()->getNextEvent(), kIsAdvised);
}

TEST_F(TapsTest, APasserbyTakesNoTapFromWhoeverIsBehindHim) {
    constexpr int kWantsAdvice = 24, kAsks = 9, kIsAdvised = 3;
    GCharacter* guest = add(npcGuest);
    // He comes after the guest and to the same cell, so a tap in the middle of the guest's box
    // meets both. It has to reach the guest and turn his state 9 into event 3.
    add(npcPasserby);
    giveBalloon(guest, kWantsAdvice);
    guest->ai()->removeEvent();
    guest->ai()->setM_AIState(kAsks);
    tapAt(floor->getM_isGameSceneTouch()->boxOf(*guest).middle());
    EXPECT_EQ(guest->ai()->getNextEvent(), kIsAdvised);
}

TEST_F(TapsTest, ARiderIsPaidForOnce) {
    constexpr int kIvy = 2;
    (*server.player())["gold"] = 3000;
    // Server and game start from the same sum. At level 8 the price is 300 * (8 + 1) = 2700, so
    // 3000 is enough for one purchase and would not cover a second.
    player.setGold(3000);
    const auto ivy = [this] {
        const auto& people = floor->getM_charManager()->getM_charInstance();
        const auto found =
            std::ranges::find_if(people, [](const auto& one) { return one->getChainIndex() == kIvy; });
        return found == people.end() ? nullptr : found->get();
    };
    player.setM_level(8);
    KivoSendDataRider::callRiderBuy(kIvy);
    ASSERT_TRUE(until([&] { return ivy() != nullptr; }));
    // The first round taps the rider as the purchase left things, the second after the riders were
    // asked for again. Both must open the player's own riders, without the price of 2,700.
    for (const bool isLater : {false, true}) {
        SCOPED_TRACE(isLater);
        if (isLater) {
            KivoSendDataRider::callRiderInfo();
            ASSERT_TRUE(answered());
        }
        EXPECT_TRUE(touch(ivy()));
        ASSERT_TRUE(until([] { return read("My riders"); }));
        EXPECT_FALSE(read("2,700"));
        shown<UIRider>(floor).front()->BackToGamePlay();
        frames(60);
    }
    KivoSendDataRider::callRiderPlace(kIvy, true);
    ASSERT_TRUE(answered());
    openPopup(new UIRider(UIRider::pageMine));
    tap("Send out");                               // Theo, whom nobody has hired
    EXPECT_FALSE(read("Buy")) << "his place would be paid for in vain";
    tap("OK");
    EXPECT_TRUE(until([] { return read("Nobody has hired Theo yet. Tap the rider behind your shop!"); }));
    tap("OK");
    tap("Let go");
    EXPECT_TRUE(read("0")) << "nor does he bring anything";
}

TEST_F(TapsTest, NoBalloonHangsWithoutItsSpeaker) {
    constexpr int kHey = 1;
    GCharacter* guest = add(npcGuest);
    giveBalloon(guest, kHey);
    ASSERT_TRUE(guest->m_stateBalloon);
    // The picture is kept from here on: the balloon has to be hidden with the guest and shown
    // again, not taken away and made anew.
    const Sprite* picture = guest->m_stateBalloon->picture();
    play(2);
    EXPECT_TRUE(picture->isVisible());
    auto* popup = new PopupAdExit;
    openPopup(popup);
    play(2);
    EXPECT_TRUE(guest->getM_kivoCharacter()->isHiddenByPopups());
    EXPECT_FALSE(picture->isVisible());
    popup->BackToGamePlay();
    play(2);
    EXPECT_TRUE(picture->isVisible());
}

TEST_F(TapsTest, PayForBeerWaitingAndCars) {
    GCharacter *guest = add(npcGuest), *companion = add(npcGuest);
    guest->ai()->setM_AIState(0);
    // The partner is set in one direction: the guest knows his companion. State 0 alone wouldn't
    // use the tap, as the table of the first test shows, so it is balloon 20 that does, and
    // balloon 2 then hangs over the companion.
    guest->ai()->m_partner = companion;
    giveBalloon(guest, 20);
    EXPECT_TRUE(touch(guest));
    EXPECT_FALSE(guest->m_stateBalloon);
    ASSERT_TRUE(companion->m_stateBalloon);
    EXPECT_EQ(companion->m_stateBalloon->m_kind, 2);

    int64_t gold = player.getM_gold();
    // Tells what came in since the last call and moves the mark up to now. With a mark of 5000 and
    // 5030 in the purse it gives 30, and 0 if called again at once. The mark is first set after
    // the tap on the guest, so whatever that brought doesn't count.
    const auto earned = [&] { return player.getM_gold() - std::exchange(gold, player.getM_gold()); };
    GCharacter* waiting = add(npcPasserby);
    giveBalloon(waiting, 19);
    EXPECT_FALSE(touch(waiting)) << "whoever stands behind him may be meant, too";
    EXPECT_EQ(earned(), rules.getLineAccidentReward());
    EXPECT_FALSE(touch(waiting));
    EXPECT_EQ(earned(), 0);

    GCharacter* car = add(npcCar);
    // A car with this job takes the tap once it has a balloon. The sum is read after both taps, so
    // it also shows that the first, without a balloon, brought nothing.
    car->m_job = jobCarToPay;
    EXPECT_FALSE(touch(car));
    giveBalloon(car, 1);
    EXPECT_TRUE(touch(car));
    EXPECT_EQ(earned(), DriveRewardDataManager::getInstance()->getDataByLv(player.getM_level())->withoutGame);
    PlayerVisit::sharedData()->visitsFriend = true;
    EXPECT_FALSE(touch(car));
}

TEST_F(TapsTest, HireARiderWhoWaitsBehindTheShop) {
    constexpr int kWaits = 32, kHasNoTask = 49;  // balloons
    const auto rider = [this]() -> GCharacter* {
        for (const auto& one : floor->getM_charManager()->getM_charInstance())
            if (one->getM_npcType() == npcChain) return one;
        return nullptr;
    };
    const auto balloon = [&] { return rider() && rider()->m_stateBalloon ? rider()->m_stateBalloon->m_kind : 0; };
    ASSERT_TRUE(until([&] { return rider(); }));
    EXPECT_EQ(balloon(), 0) << "he is for a greater shop";
    player.setM_level(5);
    floor->chainclerkCreate();
    frames(1);
    ASSERT_EQ(balloon(), kWaits);
    const IntPoint place = rider()->currentCell();
    floor->addPlayer(npcPasserby, place.x, place.y, 0, 0, jobAny, 0, false);  // walks past, and hides nobody
    tapAt(floor->getM_isGameSceneTouch()->boxOf(*rider()).middle());
    frames(40);
    const auto questions = shown<CommonAlertPopup>(engine::runningScene());
    ASSERT_EQ(questions.size(), 1u);
    tapOn(shown<engine::Button>(questions.front())[1]);  // the first is the cross in the corner
    // The new balloon is waited for, and only then is the money read. The price is 300 * (5 + 1) =
    // 1800, which leaves 3200 of 5000.
    EXPECT_TRUE(until([&] { return balloon() == kHasNoTask; }));
    EXPECT_EQ(player.getM_gold(), 5000 - 300 * (5 + 1));
}

TEST_F(TapsTest, TidyUpAndCareForFriends) {
    auto* furniture = CFurnitureMng::sharedMng();
    GameSceneTouch& touch = *floor->getM_isGameSceneTouch();
    auto* chair = furniture->first<CFurnitureSofa>([](const auto&) { return true; });
    ASSERT_TRUE(chair);
    // The touch methods get no piece handed over but work on the selected one, so the chair has to
    // be selected first. The care for friends further down relies on the same selection.
    CIsometricMap::sharedMap()->setSelectFurniture(chair->getM_objectID());
    chair->messUpChair();
    // Two taps on purpose: the chair has to end up tidy and the reward be paid once, not for each
    // tap.
    for (int i = 0; i < 2; ++i) touch.onTouchFurnitureSofa();
    EXPECT_FALSE(chair->isMessedUp());
    EXPECT_EQ(player.getM_gold(), 5000 + rules.m_chair_theorem);

    EXPECT_FALSE(touch.touchFriendCare());
    PlayerVisit::sharedData()->visitsFriend = true;
    EXPECT_FALSE(touch.touchFriendCare()) << "the piece asks for nothing";
    // There is a new balloon for each round, so the number of cares decides: three are accepted,
    // and the fourth is refused although the piece asks for it.
    for (int i = 1; i <= 4; ++i) {
        furniture->createBalloon(chair, 34, true);
        EXPECT_EQ(touch.touchFriendCare(), i <= 3) << i;
    }
}

// The demo world's meadow has nothing to touch.
class MooringTest : public DemoGame {
protected:
    // The row has to be written and loaded before the shop is entered, so that the meadow gets its
    // area from it. The count makes sure that the row got through, or the test below would search
    // for nothing.
    MooringTest() {
        writeTable("FieldVFxList",
                   "AniID xPos yPos isTouch Width Height DeleteLevel\n"
                   "2385  25   60   1       200   200    8");
        loadTables();
        EXPECT_EQ(BgAniDataManager::getInstance()->getBgAniList().size(), 1u);
        enterShop();
    }
};

TEST_F(MooringTest, TellsWhichLevelItNeeds) {
    const auto areas = shown<engine::Widget>(floor->getNodeBgAni());
    ASSERT_EQ(areas.size(), 1u);
    tapOn(areas.front());
    frames(40);
    EXPECT_EQ(shown<PopupLv8Delivery>(engine::runningScene()).size(), 1u);
}

class LaboratoryTest : public DemoGame {
protected:
    LaboratoryTest() : DemoGame(builtWorld(), "grown") {}
    // Brings the piece into the window, then taps the middle of its picture. The map gets two
    // frames to arrive before the box is measured, and beginning and end share one point, so that
    // it is a tap and not a drag. A missing piece fails the test but leaves only this method, not
    // its caller.
    void tapOnPiece(const Furniture* piece) {
        ASSERT_TRUE(piece);
        floor->moveMapAtMapObject(piece->getM_sprite(), 0, 0, 0);
        frames(2);
        const Point at = piece->getM_sprite()->worldBox().middle();
        floor->getM_isGameSceneTouch()->touchBeganGameTouch(at);
        floor->getM_isGameSceneTouch()->touchEndedGameTouch(at);
        frames(2);
    }
};

TEST_F(LaboratoryTest, OpensAtItsPiece) {
    constexpr int kLaboratory = 25001;
    enterShop();
    ASSERT_TRUE(answered());
    auto* pieces = CFurnitureMng::sharedMng();
    const auto isOpen = [] { return findOnFloor<UILaboratory>() != nullptr; };
    // The id is kept in the state of the floors, apart from the piece itself. Taking the piece
    // away at the end therefore has to set it back to -1, or it would name a piece that is gone.
    const int id = PlayerFloors::sharedData()->getM_orderBoardObjId();
    ASSERT_TRUE(pieces->getFurniture(id));
    EXPECT_EQ(pieces->getFurniture(id)->getType(), kLaboratory);
    EXPECT_TRUE(until([&] {                        // a guest in front of it takes a tap for himself
        tapOnPiece(pieces->getFurniture(id));
        return isOpen();
    }));

    CIsometricMap::sharedMap()->removeFurnitureProcessing(pieces->getFurniture(id));
    EXPECT_EQ(PlayerFloors::sharedData()->getM_orderBoardObjId(), -1);
}

class PlotTest : public LaboratoryTest {};

TEST_F(PlotTest, TheAnimalTakesTapsAndItsGroundNone) {
    enterShop();
    ASSERT_TRUE(answered());
    KivoUtility::getUIMain()->onBtnAreaChange();
    frames(60);
    const auto cards = [this] { return shown<UIFarmRemainTime>(floor->getLayerMap()).size(); };
    // A copy of the list, because frames run inside the loop and may change the manager's own.
    const auto people = floor->getM_charManager()->getM_charInstance();
    int animals = 0;
    for (const Ptr<GCharacter>& one : people) {
        const auto* home = dynamic_cast<const CFurnitureHarvest*>(
            CFurnitureMng::sharedMng()->getFurniture(one->ai()->getM_occupyFurObjId()));
        // What is ripe is left out, since the card shows a remaining time and belongs to what
        // still grows. The null check comes before the state is asked for and covers animals
        // without a plot.
        if (one->m_job != jobLivestock || !home || home->getMakeState() == eHARVEST_FUR_STATE::ripe) continue;
        ++animals;
        floor->moveMapAtMapObject(one->getM_kivoCharacter(), 0, 0, 0);
        frames(2);
        const Rect animal = floor->getM_isGameSceneTouch()->boxOf(*one);
        tapAt({animal.x - 5, animal.y - 5});
        frames(2);
        EXPECT_EQ(cards(), 0u);
        tapAt(animal.middle());
        frames(2);
        EXPECT_EQ(cards(), 1u);
        for (UIFarmRemainTime* card : shown<UIFarmRemainTime>(floor->getLayerMap())) card->removeFromParent();
    }
    // Without this the test would pass even if each animal had been skipped.
    EXPECT_GT(animals, 1);
}

// Two tables among the fields, one before what grows and one behind what is ripe; and a free field behind a tree.
TEST_F(PlotTest, OneTapOpensOneThingTheOneInFront) {
    using namespace demo::furniture;
    constexpr int kWheat = 14;
    // The farm is laid out in the player's data on the server before the shop is entered, so the
    // game loads it that way. The wheat gets -10 against the present and is ripe from the start.
    demo::plant(*server.player(), engine::nowSeconds(),
                {{{7, 7, tastingTable, kindPlayZone}},
                 {{1, 7, tastingTable, kindPlayZone}},
                 {{2, 8, field, kindField}, kWheat, -10},
                 {{8, 4, field, kindField}}});
    enterShop();
    ASSERT_TRUE(answered());
    KivoUtility::getUIMain()->onBtnAreaChange();
    frames(60);
    // The place names the piece whose picture is measured, not the one that should open: in the
    // last row it is the tree on 8, 5, while the field on 8, 4 answers. A part above 1, as with
    // the ears, lies outside the box of that picture.
    const struct {
        const char* where;
        IntPoint place;
        Point part;  // of the picture that stands there
        const char* opens;
    } cases[] = {
        {"the umbrella", {7, 7}, {0.2f, 0.61f}, "table "},
        {"what grows under it", {7, 7}, {0.3f, 0.48f}, "time "},
        {"ripe ears before a table", {2, 8}, {0.5f, 1.1f}, "sickle "},
        {"the table behind them", {1, 7}, {0.3f, 0.3f}, "table "},
        {"a tree", {8, 5}, {0.5f, 0.7f}, "time "},
        {"the free field beside its trunk", {8, 5}, {0.2f, 0.4f}, "crops "},
    };
    for (const auto& c : cases) {
        const IntPoint cell = KivoUtility::shiftPos(c.place.x, c.place.y, CIsometricMap::kFarmOrigin);
        const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0);
        ASSERT_TRUE(piece) << c.where;
        floor->moveMapAtMapObject(piece->getM_sprite(), 0, 0, 0);
        frames(2);
        const Rect box = KivoUtility::getRectInMap(piece->getM_sprite(), 0, 0);
        tapAt({box.x + c.part.x * box.width, box.y + c.part.y * box.height});
        frames(2);
        // All that opened is gathered into one string, so a second thing fails the comparison as
        // well as a wrong one: ears and table at once would give "sickle table ".
        std::string opened;
        if (PlayerNotes::sharedData()->farmDrag()) opened += "sickle ";
        for (UIFarmRemainTime* card : shown<UIFarmRemainTime>(floor->getLayerMap()))
            opened += "time ", card->removeFromParent();
        if (findOnFloor<UIFarm>()) opened += "crops ";
        if (findOnFloor<PopupAlbaState>()) opened += "table ";
        EXPECT_EQ(opened, c.opens) << c.where;
        PlayerNotes::sharedData()->delFarmDragObject(0);
        for (UIBasePopup* popup : shown<UIBasePopup>(floor)) popup->BackToGamePlay();
        frames(60);
    }
}

TEST_F(PlotTest, TheListOfCropsTakesTheCardOfATreeAway) {
    enterShop();
    ASSERT_TRUE(answered());
    KivoUtility::getUIMain()->onBtnAreaChange();
    frames(60);
    auto* pieces = CFurnitureMng::sharedMng();
    const auto cards = [this] { return shown<UIFarmRemainTime>(floor->getLayerMap()).size(); };
    auto* tree = pieces->first<CFurnitureHarvest>(
        [](const CFurnitureHarvest& one) { return one.getKind() == kindTree && one.getTaskData(); });
    auto* field = pieces->first<CFurnitureField>([](const auto&) { return true; });
    ASSERT_TRUE(tree && field);
    floor->openFarmRemainTime(tree->getM_sprite()->position(), tree);
    ASSERT_EQ(cards(), 1u);
    field->setMakeState(eHARVEST_FUR_STATE::empty);
    CIsometricMap::sharedMap()->setSelectFurniture(field->getM_objectID());
    floor->getM_isGameSceneTouch()->onTouchFurnitureField();
    EXPECT_TRUE(findOnFloor<UIFarm>());
    EXPECT_EQ(cards(), 0u);
}

TEST_F(PlotTest, ANewAnimalBeginsOnOneOfItsKind) {
    constexpr int kCow = 44602, kGoat = 44603;
    server.player()->farm = "[]";
    demo::plant(*server.player(), 0, {{{10, 6, demo::furniture::cowMeadow, kindPlot, 33}}});
    enterShop();
    ASSERT_TRUE(answered());
    KivoUtility::getUIMain()->onBtnAreaChange();
    frames(60);
    KivoUtility::getUIMain()->ProcessBtnShopDeco(-1);
    frames(60);
    auto* shop = findOnFloor<UIDecoShop>();
    ASSERT_TRUE(shop);
    const auto* rows = FurnituresManager::getInstance();
    shop->onBtnDPAction(*rows->getItemByID(kGoat));
    EXPECT_TRUE(read("First it needs a home.\nPut this up for it: Hill for a goat"));
    EXPECT_FALSE(floor->getM_gameDeco() && floor->getM_gameDeco()->selected());
    tap("OK");
    shop->onBtnDPAction(*rows->getItemByID(kCow));
    ASSERT_TRUE(until([&] { return floor->getM_gameDeco() && floor->getM_gameDeco()->selected(); }));
    EXPECT_TRUE(CIsometricMap::sharedMap()->getM_isFurnitureValidLocation());
    const IntPoint cell = floor->getM_gameDeco()->selected()->tile();
    // The plot is looked up beneath the cell where the cow begins. It has to be one without
    // livestock, and the place has to be valid at once, before any dragging.
    const Furniture* plot = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0);
    ASSERT_TRUE(plot);
    EXPECT_EQ(CFurnitureMng::sharedMng()->getLivestockCntInFarm(plot->getM_objectID(), slot::kLivestock), 0)
        << "another one has a cow";
}

// Opens one thing after another and leaves it with the back key or tapWayOut, which answers
// whether there was something to close. The 60 frames in between let one screen finish its opening
// or closing before the next key.
TEST_F(TapsTest, TheBackKeyLeavesWhatIsOpenAndOnlyThenTheGame) {
    UIMain* hud = KivoUtility::getUIMain();
    hud->onClickMenu();
    EXPECT_TRUE(tapWayOut());
    EXPECT_FALSE(MainIconManager::getInstance()->isMenuShown());

    hud->ProcessBtnShopDeco(0);
    ASSERT_TRUE(until([] { return frontScreen() != nullptr; }));
    play(60);
    engine::app().pressBack();
    EXPECT_TRUE(until([] { return !frontScreen(); }));
    play(60);

    tell("Fresh rolls!");
    play(60);
    engine::app().pressBack();
    EXPECT_TRUE(until([] { return !frontScreen(); }));
    play(60);

    openPopup(new UIFourniture(0, -1), {.tag = Tag::orders, .z = Z::hud});
    play(60);
    engine::app().pressBack();
    EXPECT_TRUE(until([] { return !frontScreen(); }));
    play(60);

    // What lies open on a window goes first.
    auto* arena = openPopup(new UIArenaLobby, {.tag = Tag::arena, .z = Z::screen});
    ASSERT_TRUE(answered());
    tap(arena->element("btn_question"));
    const Node* bubble = arena->element("sp_question");
    ASSERT_TRUE(bubble->isVisible());
    engine::app().pressBack();
    EXPECT_TRUE(until([&] { return !bubble->isVisible(); }));
    EXPECT_TRUE(findOnFloor<UIArenaLobby>());
    play(60);
    for (int screens = 2; screens-- > 0; play(60)) engine::app().pressBack();  // the map comes back behind it
    EXPECT_TRUE(until([] { return !frontScreen(); }));
    play(60);

    hud->onBtnDecoMode();
    ASSERT_TRUE(floor->getM_gameDeco());
    EXPECT_TRUE(tapWayOut());
    EXPECT_TRUE(until([&] { return !floor->getM_gameDeco(); }));
    EXPECT_TRUE(answered());
    EXPECT_FALSE(tapWayOut());

    // These have more keys than one, and none with a cross.
    openPopup(new FriendRewardInfo, {.tag = Tag::named});
    openPopup(new PopupEquipGet(100216, 1), {.tag = Tag::question});
    openPopup(new PopupTwoButton(PopupTwoButton::kFinishQuest), {.tag = Tag::question});
    play(60);
    // Inside the loop open runs 2, 1, 0, which is the number that must remain after each press:
    // one press closes one popup.
    for (int open = 3; open-- > 0;) {
        engine::app().pressBack();
        EXPECT_TRUE(until([&] { return UIBasePopup::popupCount == open; })) << open;
        play(60);
    }

    for (const char* question : {"Really?", "Sure?"}) ask(question, {});
    play(60);
    for (int i = 0; i < 2; ++i, play(10)) engine::app().pressBack();  // quicker than anybody's finger may answer them
    EXPECT_FALSE(frontScreen());

    openPopup(new PopupAdExit);                        // pressed once too often, it does not end the game
    play(60);
    EXPECT_TRUE(tapWayOut());
    EXPECT_TRUE(until([] { return !frontScreen(); }));
}
