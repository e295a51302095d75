// Visitors with a story of their own, and what moves many people at once.
#include <set>

#include "data/NpcKinds.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/DemoShop.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/Furniture.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerMoney.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerStock.h"

class FloorEventsTest : public DemoGame {
protected:
    // The seed is set after enterShop, so the random draws of a test begin at the same point,
    // however many the entering has used up.
    FloorEventsTest() {
        enterShop();
        engine::seedRandom(3);
        PlayerMoney::sharedData()->setM_level(1);  // nobody comes by himself
        people = floor->getM_charManager();
    }

    // auto copies the manager's list, so erase_if thins out the copy, and a caller may delete
    // people while walking through the result.
    std::vector<Ptr<GCharacter>> all(int npcType) const {
        auto list = people->getM_charInstance();
        std::erase_if(list, [=](const auto& one) { return one->getM_npcType() != npcType; });
        return list;
    }

    GCharacterManager* people = nullptr;
};

TEST_F(FloorEventsTest, TheFigureOfTheNoticeBoardPassesInSight) {
    constexpr IntPoint kInSight{15, 24};
    people->createNoticeNPC();
    // A Weak turns false once the figure is deleted, which the last check waits for. at throws if
    // createNoticeNPC made nobody.
    const Weak<GCharacter> figure = all(npcNotice).at(0).get();
    EXPECT_TRUE(until([&] { return figure->currentCell() == kInSight; }));
    EXPECT_TRUE(until([&] { return !figure; }));
}

TEST_F(FloorEventsTest, RidersWaitInTheirPlacesUntilTheyAreSentOff) {
    constexpr int kSlot = 1, kWaits = 11;
    people->createRiderForWait(kSlot);
    // The place is taken by now, so the second call must leave a single rider.
    people->createRiderForWait(kSlot);
    ASSERT_EQ(all(npcRider).size(), 1u);
    const Weak<GCharacter> rider = all(npcRider)[0].get();
    ASSERT_TRUE(until([&] { return rider->ai()->getM_AIStep() == kWaits; }));
    EXPECT_TRUE(rider->m_stateBalloon);
    // The new state takes his balloon but leaves him at step 11. It takes fournitureRiderGo to
    // make him leave, after which the place reads -1.
    people->changeRiderState(kSlot, 4);
    EXPECT_FALSE(rider->m_stateBalloon);
    EXPECT_EQ(rider->ai()->getM_AIStep(), kWaits);
    people->fournitureRiderGo(kSlot);
    EXPECT_TRUE(until([&] { return !rider; }));
    EXPECT_EQ(people->getRiderCharacIdx(kSlot), -1);
}

TEST_F(FloorEventsTest, GuestsFightInPairsAndAreThemselvesAgain) {
    // Guests who came with the shop could be drawn into the fight too and would spoil the counts
    // of three below.
    for (const GCharacter* early : all(npcGuest)) floor->deletePlayer(early->getM_charIndex());
    floor->characterDelete();
    std::vector<GCharacter*> guests;
    for (const IntPoint cell : {IntPoint{23, 58}, IntPoint{24, 60}, IntPoint{25, 62}})
        guests.push_back(people->getM_character(floor->addPlayer(npcGuest, cell.x, cell.y, 0, 0, jobAny, 0, false)));
    const auto shown = [&] {
        return std::count_if(guests.begin(), guests.end(),
                             [](const GCharacter* one) { return one->getM_kivoCharacter()->M_bShowOnMap; });
    };
    people->setFighters();
    const auto fighters = all(npcFighter);
    ASSERT_EQ(fighters.size(), 3u);
    EXPECT_EQ(shown(), 0);
    const auto itemSet = [](const GCharacter& one) { return one.getM_kivoCharacter()->getClothesCore().back(); };
    EXPECT_EQ(itemSet(*fighters[0]), itemSet(*guests[2]));
    // The step between the first two fighters must have length 1, as {1, 0} has, so they stand on
    // neighbouring cells.
    EXPECT_EQ(KivoUtility::arcShiftPos(fighters[0]->currentCell(), fighters[1]->currentCell()).point().distance({}), 1);
    people->delFighters();
    frames(1);
    EXPECT_TRUE(all(npcFighter).empty());
    EXPECT_EQ(shown(), 3);
}

// Now and then everybody would say something.
TEST_F(FloorEventsTest, WhoHasNothingToSayKeepsHisBalloon) {
    constexpr int kMayLevelUp = 4;
    GCharacter* waitress = people->getM_character(floor->addPlayer(npcClerk, 24, 60, 0, 0, jobWaitress, 0, false));
    floor->AddStateBalloonWithKind(kMayLevelUp, waitress, true, -1, false, 0, -1);
    PlayerClock::sharedData()->speechWindowActive = false;
    // Her balloon was put up from outside and does not belong to her own talk, so a thousand runs
    // of the talk timer must not take it down.
    for (int i = 0; i < 1000; ++i) waitress->RunMentTimer();
    EXPECT_TRUE(waitress->m_stateBalloon);
}

// --- The farm

class FarmEventsTest : public Stage {
protected:
    FarmEventsTest() { engine::seedRandom(3); }

    // Counts a and b from the farm's origin. The result is nullptr if the new piece is not a T.
    template <class T = Furniture>
    T* place(int a, int b, int type, int kind) {
        const IntPoint cell = KivoUtility::shiftPos(a, b, CIsometricMap::kFarmOrigin);
        return dynamic_cast<T*>(CFurnitureMng::sharedMng()->getFurniture(
            shop.map.setNewFurnitureByType(cell.x, cell.y, type, 0, 1, kind, true, false, 0)));
    }

    // Members are initialised in the order of declaration, so shop has to stay above people, which
    // reads shop.scene.
    DemoShop shop{5, true};
    GCharacterManager& people = *shop.scene->getM_charManager();
};

TEST_F(FarmEventsTest, FourBirdsOfAKindPerchUntilTheyAreFrightened) {
    constexpr int kPlant = 23301;
    for (int a = 0; a < 7; ++a)
        for (int b = 0; b < 3; ++b) ASSERT_TRUE(place(a, b, kPlant, kindDecoration));
    people.createBird();
    ASSERT_EQ(people.GetCharacterCount(npcBird), 4);
    std::set<int> perches;
    for (const auto& bird : people.getM_charInstance()) {
        const Furniture* perch = CFurnitureMng::sharedMng()->getFurniture(bird->ai()->getM_occupyFurObjId());
        ASSERT_TRUE(perch);
        // Bird and perch refer to each other: the bird holds the object id of the piece, the piece
        // holds the index of the bird.
        EXPECT_EQ(perch->m_workerCharacter, bird->getM_charIndex());
        perches.insert(perch->getM_objectID());
    }
    // A set drops duplicates, so a size of 4 proves that no two birds share a perch.
    EXPECT_EQ(perches.size(), 4u);

    const auto isFrightened = [](const GCharacter& bird) { return bird.ai()->getM_bFright(); };
    const GCharacter& first = *people.getM_charInstance().front();
    const Point at = first.getM_kivoCharacter()->toWorld({});
    first.ai()->setM_AIStep(1);
    // The distance is multiplied by the scale of the map because at is a world point: at a scale
    // of 0.5 the 200 map units are 100 in the world.
    people.frightenBird(at + Point{200, 0} * shop.mapLayer->scale());
    EXPECT_FALSE(isFrightened(first)) << "too far away";
    people.frightenBird(at);
    EXPECT_TRUE(isFrightened(first));
}

TEST_F(FarmEventsTest, BirdsRestBetweenTheirFlightsAndTakeOffWhereTheySit) {
    constexpr int kPlant = 23301, kInFlight = 2, kStepsASecond = 18;
    for (int a = 0; a < 7; ++a) ASSERT_TRUE(place(a, 0, kPlant, kindDecoration));
    people.createBird();
    const GCharacter& bird = *people.getM_charInstance().front();
    const auto flies = [&] { return bird.ai()->getM_AIStep() == kInFlight; };
    int flights = 0, rests = 0;
    float leap = 0;
    // Runs 120 * 18 = 2160 steps of 0.055 seconds, about two minutes, since 18 steps last 0.99
    // seconds.
    for (int i = 0; i < 120 * kStepsASecond; ++i) {
        const Point before = bird.getM_kivoCharacter()->position();
        const bool flew = flies();
        shop.live();
        frames(1, 0.055f);
        // Counts the moments of taking off, not the steps in the air: the bird flies now and did
        // not before this step.
        flights += flies() && !flew;
        rests += !flies();
        leap = std::max(leap, before.distance(bird.getM_kivoCharacter()->position()));
    }
    // Has to be fatal, for the next line divides by flights. That one asks for more than 36
    // resting steps to a flight, about two seconds.
    ASSERT_GT(flights, 3);
    EXPECT_GT(rests / flights, 2 * kStepsASecond);
    // A flight that began elsewhere than on the perch would show as one long jump within a single
    // step.
    EXPECT_LT(leap, 20);
}

TEST_F(FarmEventsTest, ACropGrowsThoughItsFarmerWasSentAwayWhilePlanting) {
    constexpr int kFlour = 1, kPlant = 0;
    TaskMtrlData flour;
    flour.mtrlNum = kFlour;
    flour.time = 100;
    flour.actions.fill(0);
    auto* field = place<CFurnitureField>(1, 1, 9000, kindField);
    field->setTaskData(&flour);
    // Planting calls a worker to the field. He is gone again before the time is set, so the crop
    // must get on without him.
    field->playActionAni(kPlant);
    ASSERT_GE(field->m_workerCharacter, 0);
    shop.scene->deleteAllPlayer();  // the player decorates his shop
    // 90 of 100 seconds are left, less than half the time has passed, and so the crop is growing
    // and not yet halfGrown.
    field->setTimeForDB(PlayerClock::sharedData()->get_totalsecond() + 90);
    field->checkState();
    EXPECT_EQ(field->getMakeState(), eHARVEST_FUR_STATE::growing);
    // flour is a local and ends before the shop of the fixture does, so the field is parted from
    // it first.
    field->setTaskData(nullptr);
}

TEST_F(FarmEventsTest, AFingerHarvestsEachRipeFieldOnce) {
    constexpr int kFlour = 1, kHarvest = -1;
    TaskMtrlData flour;
    flour.mtrlNum = kFlour;
    flour.actions.fill(0);
    std::vector<CFurnitureField*> fields;
    for (const int key : {7, 8}) {
        // Key 7 gives 3 * 7 - 20 = 1 and key 8 gives 4, so the two fields stand three cells apart.
        fields.push_back(place<CFurnitureField>(3 * key - 20, 1, 9000, kindField));
        fields.back()->setKeyForDB(key);
        fields.back()->setTaskData(&flour);
        fields.back()->changeState(eHARVEST_FUR_STATE::ripe);
    }
    PlayerNotes& player = *PlayerNotes::sharedData();
    PlayerStock& stock = *PlayerStock::sharedData();
    // Touches the field through its worker, at a point of his figure turned into world
    // coordinates. A failing ASSERT_TRUE leaves only this lambda, and the test goes on.
    const auto touch = [&](const CFurnitureField* field) {
        const GCharacter* worker = people.getM_character(field->m_workerCharacter);
        ASSERT_TRUE(worker);
        people.harvestInFarm(worker->getM_kivoCharacter()->toWorld({25, 35}));
    };
    stock.set_iInventoryGrade(1);
    touch(fields[0]);
    EXPECT_EQ(fields[0]->getMakeState(), eHARVEST_FUR_STATE::ripe) << "nobody harvests";
    player.createFarmDragObject({}, kHarvest, kindField);
    const FarmDrag& drag = *player.farmDrag();
    // The offset is measured after scaling: at a scale of 0.5 the icon has to lie {-20, 20} from
    // the background to come out at {-10, 10}.
    const Point beside = (drag.icon->position() - drag.background->position()) * shop.scene->getLayerMap()->scale();
    EXPECT_NEAR(beside.distance({-10, 10}), 0, 0.01) << "it hangs in the bubble's upper left at every zoom";
    // Field 7 is touched twice in a row and again after field 8, yet its key is listed once.
    for (const int i : {0, 0, 1, 0}) touch(fields[i]);
    EXPECT_EQ(player.farmDrag()->fields, (std::vector{7, 8}));
    EXPECT_EQ(fields[1]->getMakeState(), eHARVEST_FUR_STATE::busy);

    stock.set_iInventoryGrade(-1);  // a bag without room
    fields[0]->setMakeState(eHARVEST_FUR_STATE::ripe);
    // The keys and the last worker are what the drag remembers of earlier touches. Both are
    // cleared so that the touch on field 7 counts as a new one.
    player.farmDrag()->fields.clear();
    player.farmDrag()->lastWorker = -1;
    touch(fields[0]);
    EXPECT_FALSE(player.farmDrag()) << "there is no room for more";
    for (CFurnitureField* field : fields) field->setTaskData(nullptr);
}
