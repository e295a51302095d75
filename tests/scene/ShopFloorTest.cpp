// The shop floor in the demo world: what the server tells, and what the player's fingers do.
#include <atomic>
#include <functional>

#include "commands/account/KivoCallBackUser.h"
#include "commands/account/KivoSendDataUser.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "data/InstanceManager.h"
#include "data/furniture/FurnitureKind.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Settings.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "scene/DemoGame.h"
#include "scene/GameSceneTouch.h"
#include "screens/decoration/UIDecoShop.h"
#include "screens/dialogs/PopupAdExit.h"
#include "screens/hud/GameSceneUI.h"
#include "screens/hud/UIMain.h"
#include "screens/recipes/UIRecipePannel.h"
#include "server/Furnishing.h"
#include "state/KivoGameData.h"
#include "state/KivoUtilityTime.h"
#include "state/NoticeDataManager.h"
#include "state/levels/LevelUpManager.h"
#include "state/quests/StoryDataManager.h"
#include "state/staff/ClerkInven.h"
#include "ui/Popups.h"
#include "ui/Tags.h"
#include "ui/dialogs/CommonAlertPopup.h"

// Plays the shop of the demo world frame by frame and checks what taps, drags, pinches, server
// answers and lost time make of it. The fixtures enter the shop in their constructors, and those
// that need another world change the server's player before that. A test then acts through
// engine::app(), the floor or the server, lets frames pass, and reads the result from the
// singletons of the game. Where a finger must count, it first waits for isFree(), because the
// floor ignores touches while it is locked for the server.
class ShopFloorTest : public DemoGame {
protected:
    ShopFloorTest() {
        // Comes before entering, so that whatever is drawn by chance while the shop opens is
        // repeatable as well.
        engine::seedRandom(7);
        enterShop();
    }
    GCharacterManager& people() { return *floor->getM_charManager(); }
    // addPlayer() gives an index, which is looked up to get the character. The pointer is
    // borrowed: after deletePlayer() with that index it must not be used any more.
    GCharacter* add(int npcType, IntPoint cell, int job = jobAny) {
        return people().getM_character(floor->addPlayer(npcType, cell.x, cell.y, 0, 0, job, 0, false));
    }
    // He hopes that the player carries him to the carts.
    GCharacter* addHopeful(IntPoint cell, int64_t patience = 60'000) {
        // Sets state and step by hand instead of waiting until the guest's own course leads him
        // there. The wish takes its type from a cart that is already in the shop, so the demo
        // world must have one.
        GCharacter* guest = add(npcGuest, cell);
        guest->ai()->setM_AIState(GuestFSM::kUnexpected3);
        guest->ai()->setM_AIStep(GuestFSM::kHopesToBeCarried);
        // This is a point in time and not a duration: patience is counted from now, in the unit of
        // getCurrentTime().
        guest->setM_delayTime(KivoUtility::getCurrentTime() + patience);
        guest->ai()->m_wishKind = kindCart;
        guest->ai()->m_wishType = CFurnitureMng::sharedMng()->getAnyFurnitureWithKind(kindCart)->getType();
        frames(2);
        return guest;
    }
    // Asks the touch handler for its own box, so that a finger put here meets the guest just where
    // the game looks for him.
    Point middleOf(GCharacter* one) { return floor->getM_isGameSceneTouch()->boxOf(*one).middle(); }
    float zoom() { return floor->getLayerMap()->scale(); }

    // The object outlasts the shop: after leaving, the same reference reads 0 gold, and 5000 again
    // once the shop has been loaded anew.
    KivoGameData& player = *KivoGameData::sharedData();
    CIsometricMap& map = *CIsometricMap::sharedMap();
};

TEST_F(ShopFloorTest, OpensTheShopAsTheServerTellsIt) {
    EXPECT_EQ(player.getM_gold(), 5000);
    EXPECT_EQ(player.getM_level(), 4);
    EXPECT_EQ(map.getFurnitureCountWithUsable(kindVegetablesDisplay + 2), 4);
    EXPECT_FALSE(floor->getGameUI()->isLoading());
    EXPECT_TRUE(isFree());

    frames(60);
    const GCharacter* mina = people().GetClerkCharacter(jobCashier);
    ASSERT_TRUE(mina) << "she stands at her counter";
    const IntPoint counter = *CFurnitureMng::sharedMng()->GetPosFirstFurniture(kindCounter);
    EXPECT_EQ(mina->currentCell(), KivoUtility::shiftPos(0, -1, counter));
    EXPECT_EQ(ClerkInven::getInstance()->getClerkData(mina->getM_charIndex())->m_nickname, "Mina");
}

TEST_F(ShopFloorTest, LetsGuestsComeUntilTheShopIsCrowded) {
    const int cells = player.getM_shopSizeX(0) * player.getM_shopSizeY(0);
    frames(1);
    const int first = people().GetCharacterCount(npcGuest);
    // With so large a value the next guest is due at once, so a single frame is enough to add
    // exactly one.
    player.setM_lastPlayerAddedTime(1e9, 0);
    frames(1);
    EXPECT_EQ(people().GetCharacterCount(npcGuest), first + 1);
    while (people().GetCharacterCount(npcGuest) <= 0.3 * cells) ASSERT_TRUE(add(npcGuest, {7, 80}));
    // The loop above ends with strictly more than three tenths of the cells taken: a floor of 100
    // cells would get 31 guests. add() isn't bound by this limit, else the loop would not come to
    // its end.
    const int crowd = people().GetCharacterCount(npcGuest);
    // The next guest is due again, so only the crowd can be what keeps him out.
    player.setM_lastPlayerAddedTime(1e9, 0);
    frames(1);
    EXPECT_EQ(people().GetCharacterCount(npcGuest), crowd);
    // Asking for a baker's job doesn't make a guest a baker: he gets one of the guests' jobs,
    // which begin at jobGuestGroup1.
    EXPECT_GE(add(npcGuest, {7, 80}, jobBaker)->m_job, jobGuestGroup1);
}

TEST_F(ShopFloorTest, StaffsTheShopAnew) {
    // Done twice on top of the staff that came with the shop. If the old clerks weren't replaced,
    // there would be more than three.
    for (int i = 0; i < 2; ++i) floor->processForAllClerkCreate();
    frames(60);
    EXPECT_EQ(people().GetCharacterCount(npcClerk), 3);
    EXPECT_TRUE(people().GetClerkCharacter(jobCashier));
    EXPECT_TRUE(people().GetClerkCharacter(jobBaker));
}

TEST_F(ShopFloorTest, UsesThePieceUnderTheFinger) {
    frames(60);
    const auto stands = CFurnitureMng::sharedMng()->getArrFurnitureStand();
    ASSERT_EQ(stands.size(), 4u);
    for (const auto* stand : stands) {
        // Forgets the stand of the last round, so that the number read below can only come from
        // this tap.
        map.setM_selectedFurnitureID(-1);
        ASSERT_TRUE(isFree());
        const engine::Rect box = stand->getM_sprite()->worldBox();
        // Halfway across and three tenths of the height from box.y. A box at 100, 200 that is 40
        // wide and 50 high is tapped at 120, 215.
        engine::app().tap({box.x + box.width / 2, box.y + box.height * 0.3f});
        frames(2);
        EXPECT_EQ(map.getM_selectedFurnitureID(), stand->getM_objectID());
        // The tap may bring up a question, which would be in the way of the next round.
        if (Node* offer = floor->child(Tag::question)) offer->removeFromParent();
    }
    map.setM_selectedFurnitureID(-1);
    engine::app().tap({320, 340});
    frames(2);
    EXPECT_EQ(map.getM_selectedFurnitureID(), -1) << "there is only floor";
}

TEST_F(ShopFloorTest, GoesOnWhenAnEggIsGoneBeforeItHatches) {
    constexpr int kBlocker = 999;
    player.setM_level(14);
    const GCharacter* egg = add(npcPet, {21, 42});
    floor->HatchPet();
    ASSERT_TRUE(floor->child(kBlocker));
    frames(60);
    // The hatching has been going on for 60 frames and has lost its egg now. The blocker must
    // still go within the next 600 frames, or the player could do nothing more. The pointer to the
    // egg is dead from here on.
    floor->deletePlayer(egg->getM_charIndex());
    frames(60 * 10);
    EXPECT_FALSE(floor->child(kBlocker));
}

TEST_F(ShopFloorTest, AnEggWaitsForTheStoryOfItsLevel) {
    constexpr int kBlocker = 999;
    player.setM_level(14);
    // Level and steps together bring him to the point where a story is due as soon as level 14 has
    // been seen.
    player.setGuideTutorialStep(27);
    player.setEpisodeStep(3);
    player.setStoryStep(2);
    add(npcPet, {21, 42});
    news::tell(LevelSeen{14});
    ASSERT_TRUE(StoryDataManager::getInstance()->getIsStory());
    EXPECT_FALSE(floor->child(kBlocker)) << "it hatches where nobody sees it, and the story takes no taps";
    frames(60);  // whoever taps at once hasn't read it
    tap("All the jam tastes of cheese today.");
    tap("Madam Mould has moved into the cellar.\nShe says she was there first.");
    // Only the tap on the last page ends the story, and the hatching that was put off begins then.
    EXPECT_TRUE(floor->child(kBlocker));
}

TEST_F(ShopFloorTest, TellsASlowPanFromATap) {
    const auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    // Without a recipe a tap on the oven opens the recipe panel. In another state its absence
    // would prove nothing about panning.
    ASSERT_TRUE(until([&] { return oven->getMakeState() == eRCP_MAKE_FUR_STATE::noRecipe; }));
    frames(60);
    ASSERT_TRUE(isFree());
    const engine::Rect box = oven->getM_sprite()->worldBox();
    Point finger{box.x + box.width / 2, box.y + box.height * 0.3f};
    engine::app().touchDown(finger);
    // One unit a frame is very little, but it adds up to 20. The whole way has to count, not the
    // single step.
    for (int i = 0; i < 20; ++i) finger.x += 1, engine::app().touchMove(finger), frames(1);
    engine::app().touchUp();
    frames(2);
    EXPECT_FALSE(findOnFloor<UIRecipePannel>());

    // Back again, and another finger comes down before this one leaves.
    engine::app().touchDown(finger);
    // Ten frames 20 to the left, then ten at the starting point. Down and up are at the same
    // place, so comparing just these two would take it for a tap. What lies between has to be
    // remembered.
    for (int i = 0; i < 20; ++i) engine::app().touchMove(finger + Point{i < 10 ? -20.f : 0, 0}), frames(1);
    engine::app().touchDown(finger + Point{100, 40}, 1);
    frames(1);
    engine::app().touchUp();
    frames(2);
    EXPECT_FALSE(findOnFloor<UIRecipePannel>());
    // The second finger is still down. It has to be ended before a new tap can count as one
    // finger's.
    engine::app().touchCancel();
    frames(1);

    ASSERT_TRUE(isFree());
    // The floor went along with the first pan, and the second ended where it began, so the finger
    // is still over the same spot of the oven. That this tap opens the panel shows that the checks
    // above failed to find it for the right reason.
    engine::app().tap(finger);
    EXPECT_TRUE(until([] { return findOnFloor<UIRecipePannel>(); }));
}

TEST_F(ShopFloorTest, PansAndZoomsWithinTheStreet) {
    frames(60);
    ASSERT_TRUE(isFree());
    engine::App& app = engine::app();
    // The layer has to follow the finger one to one: from 320, 180 to 300, 190 makes -20, 10. It
    // is used again after the pinch, to see that the zoom doesn't change this.
    const auto pan = [&] {
        const Point before = floor->getLayerMap()->position();
        app.touchDown({320, 180});
        frames(1);
        app.touchMove({300, 190});
        frames(1);
        app.touchUp();
        frames(1);
        EXPECT_EQ(floor->getLayerMap()->position() - before, (Point{-20, 10}));
    };
    pan();

    // The point under the fingers stays where it is.
    const IntPoint under = map.getMapPosFromScrPos({320, 180}, 0);
    const float before = zoom();
    app.pinch({320, 180}, 1.5f);
    frames(2);
    EXPECT_NEAR(zoom(), 1.5f * before, 0.01f);
    // Cells are whole numbers and the zoom shifts their edges on the screen, hence the two cells
    // of tolerance.
    EXPECT_NEAR(map.getMapPosFromScrPos({320, 180}, 0).x, under.x, 2);
    EXPECT_NEAR(map.getMapPosFromScrPos({320, 180}, 0).y, under.y, 2);
    pan();  // both fingers have been lifted
    // Five doublings would be 32 times the zoom, so the upper limit of 2.8 is surely reached.
    for (int i = 0; i < 5; ++i) app.pinch({320, 180}, 2), frames(2);
    EXPECT_FLOAT_EQ(zoom(), 2.8f);
    // Nine halvings would lead from 2.8 to about 0.005, far below the lower limit of 0.6.
    for (int i = 0; i < 9; ++i) app.pinch({320, 180}, 0.5f), frames(2);
    EXPECT_FLOAT_EQ(zoom(), 0.6f);
}

TEST_F(ShopFloorTest, ShowsBalloonsUntilTheirTimeIsOver) {
    GCharacter* guest = add(npcPasserby, {25, 60});  // somebody who stands still
    const auto say = [&](int kind, bool repeat) {
        // Weak, because the test outlives the balloons and has to see which of them are gone.
        return Weak<CStateBalloon>(floor->AddStateBalloonWithKind(kind, guest, repeat, -1, false, 0, -1));
    };
    // The order matters: the guest refers to the balloon that was added last, which is the one for
    // the queue.
    const Weak<CStateBalloon> once = say(1, false), always = say(4, true), talk = say(57, true), queue = say(56, false);
    EXPECT_EQ(guest->m_stateBalloon.get(), queue.get());
    ASSERT_TRUE(once->picture());
    EXPECT_EQ(once->picture()->parent(), floor->getLayerMap());
    // 241 frames are just over four seconds, and the one that doesn't repeat is over.
    frames(60 * 4 + 1);
    EXPECT_FALSE(floor->IsBalloonObject(once.get()));
    // Now 362 frames have passed, just over six seconds. Kind 57 goes although it was told to
    // repeat, and kind 56 stays although it wasn't: for these two the kind decides, not the
    // argument.
    frames(60 * 2 + 1);
    EXPECT_FALSE(floor->IsBalloonObject(talk.get()));
    EXPECT_TRUE(floor->IsBalloonObject(always.get()));
    EXPECT_TRUE(floor->IsBalloonObject(queue.get()));

    // They all go with him.
    const size_t parts = floor->getLayerMap()->childCount();
    // The pictures are children of the layer and not of the guest, so they must be taken away
    // along with him. The count of the layer's children tells whether that was done.
    floor->deletePlayer(guest->getM_charIndex());
    frames(2);
    EXPECT_FALSE(always.get());
    EXPECT_FALSE(queue.get());
    EXPECT_LT(floor->getLayerMap()->childCount(), parts);
}

TEST_F(ShopFloorTest, WaitsForTheServerWithoutTroublingThePlayerAtOnce) {
    ASSERT_TRUE(settled());
    frames(30);
    // Asking for the lock doesn't lock at once. It is withdrawn after 3 frames, before it takes
    // hold, whereas the 10 frames further down are long enough.
    floor->setNetworkLock(true);
    frames(3);
    floor->setNetworkLock(false);
    frames(10);
    EXPECT_FALSE(floor->isNetworkLocked()) << "a quick answer is never noticed";
    floor->setNetworkLock(true);
    frames(10);
    EXPECT_TRUE(floor->isNetworkLocked());
    // The same movement shifts the layer by -20, 10 when the floor is free.
    const Point before = floor->getLayerMap()->position();
    engine::app().touchDown({320, 180});
    frames(1);
    engine::app().touchMove({300, 190});
    frames(1);
    EXPECT_EQ(floor->getLayerMap()->position(), before);
    // Lifted while still locked, so that no touch is left over when the floor is free again.
    engine::app().touchUp();
    floor->setNetworkLock(false);
    frames(10);
    EXPECT_FALSE(floor->isNetworkLocked());
}

TEST_F(ShopFloorTest, TakesALateAnswerThatSetsTheClockForwardForAnAnswer) {
    ASSERT_TRUE(settled());
    floor->setNetworkLock(true);
    frames(30);
    ASSERT_TRUE(floor->isNetworkLocked());
    // The clock leaps by an hour while an answer is awaited. Taken for waiting time, that would be
    // far beyond what brings up the alert. Nobody calls setNetworkLock(false) here: the answer
    // itself has to release the floor.
    server.advance(3600);
    ASSERT_TRUE(answered());
    EXPECT_TRUE(until([this] { return !floor->isNetworkLocked(); }));
    EXPECT_FALSE(findOnFloor<CommonAlertPopup>(CommonAlertPopup::kTag));
}

TEST_F(ShopFloorTest, TellsThePlayerWhenTheServerKeepsSilent) {
    engine::setClock(engine::nowSeconds());  // goes by frames from now on
    const auto alert = [] { return findOnFloor<CommonAlertPopup>(CommonAlertPopup::kTag); };
    // Nothing may be seen after 29 seconds, and the alert must be there after 32. An answer in
    // between spoils a round, so this is tried up to three times, and || stops at the first
    // success.
    const auto waits = [&] {
        floor->setNetworkLock(true);
        frames(60 * 29);
        EXPECT_FALSE(alert());
        frames(60 * 3);
        return alert() != nullptr;
    };
    ASSERT_TRUE(answered());
    ASSERT_TRUE(waits() || waits() || waits());  // the answer to what the shop itself has asked would count
    floor->setNetworkLock(false);            // now it answers
    frames(60);
    EXPECT_FALSE(alert()) << "the line is back";
    EXPECT_FALSE(floor->isNetworkLocked());
    // The clock belongs to the whole program, so later tests would otherwise go on with the one
    // that only frames move.
    engine::useSystemClock();
}

TEST_F(ShopFloorTest, DoesNotStandStillForEverWithoutAWordAfterComingBack) {
    ASSERT_TRUE(isFree());
    std::atomic<bool> isSilent = true;
    // wait(true) blocks for as long as the value is true, and then the answer passes unchanged.
    // The value is atomic because answers are made on another thread than the one that plays the
    // frames.
    server.changeAnswers([&](std::string answer) { return isSilent.wait(true), answer; });
    engine::app().pause();
    engine::app().resume();
    EXPECT_TRUE(floor->isNetworkLocked());
    // Longer than the 32 seconds after which the alert must have come.
    frames(60 * 35);
    EXPECT_TRUE(findOnFloor<CommonAlertPopup>(CommonAlertPopup::kTag));
    // The value has to change before the waiting threads are woken, as they look at it again and
    // would go on sleeping.
    isSilent = false;
    isSilent.notify_all();
    EXPECT_TRUE(isFree());
    // The function refers to isSilent, which ends with this test, so it must not stay with the
    // server.
    server.changeAnswers({});
}

TEST_F(ShopFloorTest, PutsADraggedGuestDownUnderTheFingerOrWhereHeWas) {
    constexpr IntPoint kPlace{28, 60}, kFree{24, 62};
    frames(60);
    const auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>([](const auto&) { return true; });
    // Each pair is where the finger goes and where the guest must be afterwards. On the oven's
    // tile nobody can stand, so he returns to kPlace; on the free cell he stays.
    for (const auto& [to, lands] : {std::pair{oven->tile(), kPlace}, {kFree, kFree}}) {
        GCharacter* guest = addHopeful(kPlace);
        ASSERT_TRUE(isFree());
        engine::app().touchDown(middleOf(guest));
        frames(2);
        engine::app().touchMove(map.getTileSprite(to.x, to.y, 0)->worldBox().middle());
        frames(2);
        ASSERT_TRUE(player.getCharacDrag());
        engine::app().touchUp();
        frames(1);
        EXPECT_FALSE(player.getCharacDrag());
        EXPECT_EQ(guest->currentCell(), lands);
        // The next guest begins on the same cell, so this one has to make room.
        floor->deletePlayer(guest->getM_charIndex());
    }
}

TEST_F(ShopFloorTest, PutsDownWhomThePlayerCarriesNotWhomAnotherFingerTouches) {
    constexpr IntPoint kThere{24, 62};
    frames(60);
    GCharacter *guest = addHopeful({28, 60}), *other = addHopeful(kThere);
    ASSERT_TRUE(isFree());
    engine::App& app = engine::app();
    const Point start = middleOf(guest), second = middleOf(other);
    app.touchDown(start);
    app.touchMove(start + Point{0, 20});
    app.touchDown(second, 1);
    // The second finger is on another guest who would like to be carried, too, while the first one
    // moves on. Each event must be matched to its finger, or the wrong guest would be moved or put
    // down.
    app.touchMove(start + Point{0, 30});
    frames(1);
    app.touchUp(1);
    frames(1);
    EXPECT_TRUE(player.getCharacDrag()) << "the first finger still holds him";
    app.touchUp();
    frames(2);
    // The steps are compared by their order: any step after kIsCarried means that he has been put
    // down and goes on from there.
    EXPECT_GT(guest->ai()->getM_AIStep(), GuestFSM::kIsCarried);
    EXPECT_EQ(other->currentCell(), kThere);
}

TEST_F(ShopFloorTest, ACallOrAWindowPutsACarriedGuestBack) {
    constexpr IntPoint kPlace{28, 60};
    frames(60);
    // Both are over before the next frame: the application is paused and resumed, or a window
    // opens and closes again.
    const std::function<void()> interruptions[] = {[] { engine::app().pause(), engine::app().resume(); },
                                                   [] { openPopup(new PopupAdExit)->BackToGamePlay(); }};
    GCharacter* guest = addHopeful(kPlace);
    for (const auto& interrupt : interruptions) {
        ASSERT_TRUE(isFree());
        const Point start = middleOf(guest);
        engine::app().touchDown(start);
        frames(1);
        engine::app().touchMove(start + Point{60, 30});
        frames(2);
        ASSERT_TRUE(player.getCharacDrag());
        // The finger is still down at this moment. When it is lifted afterwards, this must not put
        // the guest down under it, as he is back at his place already.
        interrupt();
        engine::app().touchUp();
        EXPECT_FALSE(player.getCharacDrag());
        EXPECT_EQ(guest->currentCell(), kPlace);
        // The same guest serves for the next interruption, so he must hope again before he can be
        // picked up once more.
        EXPECT_TRUE(until([&] { return guest->ai()->getM_AIStep() == GuestFSM::kHopesToBeCarried; }));
    }
}

TEST_F(ShopFloorTest, LetsGoOfAGuestWhoWasTouchedWhileTheServerIsAsked) {
    frames(60);
    GCharacter* guest = addHopeful({28, 60});
    ASSERT_TRUE(isFree());
    const Point at = middleOf(guest), street = at + Point{120, 60};
    engine::app().touchDown(at);
    floor->setNetworkLock(true);
    ASSERT_TRUE(until([this] { return floor->isNetworkLocked(); }));
    // The finger leaves while the floor takes no touches. If the guest were still remembered as
    // touched, the next movement, far away on the street, would pick him up.
    engine::app().touchUp();
    floor->setNetworkLock(false);
    ASSERT_TRUE(isFree());
    engine::app().touchDown(street);
    engine::app().touchMove(street + Point{20, 20});
    EXPECT_EQ(guest->ai()->getM_AIStep(), GuestFSM::kHopesToBeCarried);
    engine::app().touchUp();
}

TEST_F(ShopFloorTest, ShowsThatAGuestWaitedInVain) {
    constexpr int kIgnored = 22, kHalfASecond = 30;
    frames(60);
    // His patience is short here, so that it runs out while the test waits. By default it is
    // 60'000, and he would outlast it.
    const GCharacter* guest = addHopeful({28, 60}, 500);
    const auto isCross = [&] { return guest->m_stateBalloon && guest->m_stateBalloon->m_kind == kIgnored; };
    ASSERT_TRUE(until(isCross));
    // The balloon must stay long enough to be seen, so it is looked at again 30 frames after it
    // has appeared, and only then may he give up this state.
    frames(kHalfASecond);
    EXPECT_TRUE(isCross());
    EXPECT_TRUE(until([&] { return guest->ai()->getM_AIState() != GuestFSM::kUnexpected3; }));
}

// A child plays with it. The build that finds memory errors makes the most of this.
TEST_F(ShopFloorTest, BearsAnybodysFingers) {
    engine::App& app = engine::app();
    const auto upTo = [](int most) { return static_cast<float>(engine::randomBetween(0, most)); };
    // In eight rounds there are one pinch, one drag and six taps, which makes 50, 50 and 300 in
    // all. The fixture's seed makes the same series come again.
    for (int i = 0; i < 400; ++i) {
        const Point at{upTo(640), upTo(360)};
        if (i % 8 == 0) {
            // The factor lies between 0.5 and 2.5: when 10 is drawn, it is 1.5.
            app.pinch(at, 0.5f + upTo(20) / 10);
        } else if (i % 8 == 1) {
            app.touchDown(at);
            for (int step = 0; step < 5; ++step) frames(1), app.touchMove(at + Point{upTo(80) - 40, upTo(80) - 40});
            app.touchUp();
        } else {
            app.tap(at);
        }
        play(10 + static_cast<int>(upTo(50)));
    }
    EXPECT_TRUE(KivoUtility::getGameScenePtr());
}

TEST_F(ShopFloorTest, IsLeftWithoutATrace) {
    add(npcGuest, {25, 60});
    floor->BackToMenuScene();
    frames(2);
    EXPECT_FALSE(GameScene::sInstance);
    EXPECT_TRUE(KivoUtility::getMenuScene());
    // What belongs to the player is emptied on leaving. Otherwise the next visit would start with
    // the remains of this one.
    EXPECT_EQ(player.getM_gold(), 0);
    EXPECT_TRUE(CFurnitureMng::sharedMng()->getM_furnitureObjectIDList().empty());
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr() != nullptr; })) << "and the player may come back";
    ASSERT_TRUE(until([] { return KivoUtility::getGameScenePtr()->getGameState() == GameScene::kMapReady; }));
    EXPECT_EQ(player.getM_gold(), 5000);
}

// He leaves while the server has still to answer him.
TEST_F(ShopFloorTest, ReportsOnceWhatWasEarnedBeforeLeaving) {
    // The menu button's way and two others, which clear the data first and then change the scene.
    // What was earned has to survive all three.
    void (*const ways[])(GameScene&) = {
        [](GameScene& shop) { shop.BackToMenuScene(); },
        [](GameScene& shop) { shop.deleteInfo(), shop.gotoMenuScene(); },
        [](GameScene& shop) { shop.deleteInfo(), shop.gotoLogoScene(); },
    };
    int64_t gold = 5000;
    for (const auto& leave : ways) {
        ASSERT_TRUE(answered());
        // The answer is held back, so that he leaves with one report under way and 5 more gold
        // that it doesn't contain.
        server.setDelay(std::chrono::milliseconds(200));
        player.saveSaveActivity(70, 0);
        Request("rdate", Procedure::user).send();
        player.saveSaveActivity(5, 0);  // the report has left without this
        leave(*floor);
        frames(2);
        server.setDelay({});
        goIn();
        ASSERT_TRUE(answered());
        // 70 from the report and 5 from the rest, so the three ways lead to 5075, 5150 and 5225. A
        // report counted twice would make the first 5145, and a lost rest would make it 5070.
        gold += 75;
        EXPECT_EQ(player.getM_gold(), gold) << "way " << &leave - ways;
        EXPECT_EQ((*server.player())["gold"], gold);
    }
}

// Else goods that are ready would seem to be in the making, and he would pay for finishing them.
TEST_F(ShopFloorTest, KeepsTheServersTimeThroughLongFrames) {
    constexpr int kFrames = 40, kSeconds = 2, kLate = 12;
    ASSERT_TRUE(answered());
    // The two clocks needn't agree at the start. Only what the distance grows by is judged below.
    const int64_t ahead = engine::nowSeconds() - player.get_totalsecond();
    for (int i = 0; i < kFrames; ++i) {
        // The clock gains 80 seconds while only 40 frames are played. If each were counted as a
        // sixtieth of a second, the player's time would fall behind by more than 79 seconds, and
        // kLate allows 12.
        engine::advanceClock(kSeconds);
        play(1);
        ASSERT_TRUE(until([] { return !KivoSendData::isOpen(""); }));  // a busy machine answers frames later
    }
    play(60);
    ASSERT_TRUE(until([] { return !KivoSendData::isOpen(""); }));
    EXPECT_LE(engine::nowSeconds() - player.get_totalsecond() - ahead, kLate);
}

TEST_F(ShopFloorTest, TurnsThePagesOfTheNoticeBoard) {
    auto* notices = NoticeDataManager::getInstance();
    ASSERT_TRUE(until([&] { return notices->getNoticeList().size() == 1; }));
    // The one notice that the server sent is used for two equal pages, because going back must
    // turn the page before it closes the board.
    const engine::Value page(engine::ValueList{notices->getNoticeList()[0].picture, "none"});
    const engine::Value two(engine::ValueList{page, page});
    notices->setNotices(Row(two));
    const auto isOpen = [] { return InstanceManager::getInstance()->getItem("GameSceneNotice") != nullptr; };
    auto* board = openPopup(new GameSceneNotice(false), {.tag = Tag::notice});
    engine::settings::set("NOTICE_VIEW", 0);
    board->BackToGamePlay();
    frames(60);
    EXPECT_TRUE(isOpen()) << "it closes on the first page";
    board->BackToGamePlay();
    frames(60);
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(GameScene::checkNotice()) << "it may open by itself again";
    // The same question gets the opposite answer after this: he has asked to be left alone for
    // today.
    GameSceneNotice::notAgainToday();
    EXPECT_FALSE(GameScene::checkNotice());
}

TEST_F(ShopFloorTest, LetsNobodyOntoANewFloorBeforeItIsBuilt) {
    const IntPoint from = CIsometricMap::shopCell(1, 1), to = CIsometricMap::shopCell(5, 5);
    const auto isReached = [&] { return map.checkAccessableTile(from.x, from.y, to.x, to.y, 1); };
    const auto isBuilt = [&] { return map.getTileSprite(from.x, from.y, 1) != nullptr; };
    // The floor counts as open now, but its layout hasn't come yet. In this gap no guest may be
    // sent there and no path may be found.
    player.openFloors.push_back(1);
    KivoCallBackUser::openFloor(1, 1);
    frames(5);
    EXPECT_EQ(people().getGuestCntInFloor(1), 0);
    EXPECT_FALSE(isReached());
    KivoSendDataUser::callSetMapInfo(1);  // now the layout comes
    ASSERT_TRUE(until(isBuilt));
    EXPECT_TRUE(isReached());
}

// Adds a cellar and two upper storeys to the server's player, with one table each, before the shop
// is entered. A test can thus tell by the number of tables which storeys have been built.
class TallShopTest : public DemoGame {
protected:
    TallShopTest() {
        for (int number : {-1, 1, 2}) {
            demo::Floor& storey = server.player()->floors[number];
            storey.level = 2;
            storey.furniture = "[[26,60,22501,225,2,0,0]]";
        }
        enterShop();
    }
    static size_t tables(int number) {
        return CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindTable, true, number).size();
    }
    bool isBuilt() {
        return until([] { return tables(-1) == 1 && tables(1) == 1 && tables(2) == 1; });
    }
    // Serves for the way to a neighbour and for the way home, with his own number and false.
    // Number and flag must be set before the call, which takes no arguments. The identity is
    // awaited first, because the state may still be the old shop's kPlaying.
    bool go(int64_t member, bool isVisit) {
        KivoGameData::sharedData()->visitedFriendNumber = member;
        KivoGameData::sharedData()->visitsFriend = isVisit;
        floor->processForVisitingFriend();
        return until([member] { return KivoGameData::sharedData()->getFriendGameID() == member; }) &&
               until([this] { return floor->getGameState() == GameScene::kPlaying; });
    }
};

TEST_F(TallShopTest, BuildsOneFloorAfterTheOther) {
    ASSERT_TRUE(isBuilt());
    for (int number : {-1, 1, 2}) EXPECT_TRUE(CIsometricMap::sharedMap()->getTileSprite(25, 56, number)) << number;
    // Ten frames pass at each look, until any one guest has got to the second floor.
    EXPECT_TRUE(until([this] {  // guests come up the stairs
        frames(10);
        const auto& people = floor->getM_charManager()->getM_charInstance();
        return std::any_of(people.begin(), people.end(), [](const auto& one) {
            return one->getM_npcType() == npcGuest && one->getFloor() == 2;
        });
    }));

    const int64_t home = KivoGameData::sharedData()->visitedFriendNumber;
    const Ptr<UIBasePopup> open = openPopup(new GameSceneNotice(false), {.tag = Tag::notice});  // nothing holds him up
    ASSERT_TRUE(go(2001, true));
    frames(60);
    EXPECT_EQ(tables(-1) + tables(1) + tables(2), 0u) << "the neighbour's shop is lower";
    EXPECT_FALSE(CIsometricMap::sharedMap()->getTileSprite(25, 56, 1));
    ASSERT_TRUE(go(home, false));
    EXPECT_TRUE(isBuilt());
}

TEST_F(TallShopTest, GetsItsPeopleAlsoWhenTheFirstFloorsPicturesComeLast) {
    ASSERT_TRUE(isBuilt());
    // By now all floors have reported. Clearing the people and reporting floor 1 once more makes
    // it the last to arrive, and the staff has to appear from that call as well.
    ASSERT_TRUE(until([] { return KivoGameData::sharedData()->getLastFloorCallBack(); }));
    floor->deleteAllPlayer();
    floor->checkExtraFloorFurniureLoad(1);
    EXPECT_GT(floor->getM_charManager()->GetCharacterCount(npcClerk), 0);
}

// Starts with the grown world, which has riders in its street.
class StreetTest : public DemoGame {
protected:
    StreetTest() : DemoGame(builtWorld(), "grown") { enterShop(); }
};

TEST_F(StreetTest, IsSeenFromTheUpperFloorsAndTappedWhereItIsSeen) {
    CIsometricMap& map = *CIsometricMap::sharedMap();
    ASSERT_TRUE(answered());
    // The staff is made anew while an upper floor is shown. Nobody may stay hidden for that reason
    // once the ground floor is in view again.
    map.setFocusedFloor(1);
    floor->processForAllClerkCreate();  // as when the player has decorated up there
    map.setFocusedFloor(0);
    int riders = 0;
    for (const auto& one : floor->getM_charManager()->getM_charInstance()) {
        EXPECT_TRUE(one->getM_kivoCharacter()->M_bShowOnMap) << "type " << one->getM_npcType();
        if (one->getM_npcType() != npcRider) continue;
        ++riders;
        // The street is seen from the ground floor and from above, but not from the cellar. A
        // rider can be tapped exactly where he is seen.
        for (const auto& [focus, isSeen] : {std::pair{-1, false}, {0, true}, {1, true}}) {
            map.setFocusedFloor(focus);
            EXPECT_EQ(floor->getM_isGameSceneTouch()->isOnShownFloor(*one), isSeen) << "from floor " << focus;
        }
        map.setFocusedFloor(0);
    }
    // Without a rider the loop would have checked nothing of this.
    EXPECT_GT(riders, 0);
}

// Begins with the small new shop, but with a player who has his name, the tutorial behind him, and
// gold and level for extending. An oven at 1, 1 and somebody hired for it are put in before the
// shop is entered.
class NewShopTest : public DemoGame {
protected:
    NewShopTest() : DemoGame(builtWorld(), "new") {
        constexpr int kAllLearned = 27;
        server.player()->isNew = false;  // he has a name
        server.player()->tutorial = kAllLearned;
        (*server.player())["gold"] = 100000;
        (*server.player())["level"] = 10;
        demo::furnish(*server.player(), 0, {{1, 1, demo::furniture::bakeryOven, 13}});
        demo::hire(*server.player(), {2, "Joon", 3, 0, demo::furniture::bakeryOven});
        enterShop();
    }
};

TEST_F(NewShopTest, GrowsWithoutItsStairsRunningIntoAnything) {
    auto* pieces = CFurnitureMng::sharedMng();
    for (int step = 0; step <= 3; ++step) {
        // Looked up again in each round, since an extension may have given the stairs another
        // place.
        CFurnitureStair* stairs = pieces->stairHead(0);
        ASSERT_TRUE(stairs);
        // The stairs take up several tiles, so each part is compared with the pieces of the ground
        // floor. Other stairs don't count, because the parts would find themselves.
        for (const Furniture* part : stairs->group())
            for (const auto& other : pieces->getM_furnitureObjectIDList())
                if (other->getM_floor() == 0 && other->tile() == part->tile() && other->getKind() != kindStairs)
                    ADD_FAILURE() << "after step " << step << " they stand in a piece of kind " << other->getKind();
        openPopup(new UIDecoShop, {.tag = Tag::named})->extend(1);
        // The extension is the server's decision, so the next round must not look at the stairs
        // before its answer.
        ASSERT_TRUE(answered());
    }
}

// Under a counter the sign would be hidden, and a tap on it would be one on the counter.
TEST_F(NewShopTest, ShowsWhatFloatsOverItsBackOven) {
    const auto* oven = CFurnitureMng::sharedMng()->first<CFurnitureMake>(
        [](const auto& one) { return one.tile() == CIsometricMap::shopCell(1, 1); });
    ASSERT_TRUE(oven);
    ASSERT_TRUE(until([=] { return oven->balloon() != nullptr; }));
    play(60);
    const engine::Rect sign = oven->balloon()->picture()->worldBox();
    // The sign's far edge is compared with the place of the gold display: a sign at 250 that is 40
    // high ends at 290 and fits under a display at 330.
    EXPECT_LE(sign.y + sign.height,
              KivoUtility::getUIMain()->m_topInfo[UIMain::kGold].label->parent()->position().y);
}
