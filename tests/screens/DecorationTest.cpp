/*
 * Plays through the decoration mode on a small demo shop: moving, turning, buying, selling and
 * putting away pieces. A test calls start() first, then gets a piece in hand, either by touching
 * one that stands in the shop or by setting m_item, selecting a type and generating the object.
 * The piece is then settled by the select or cancel step, or by the purchase question and its
 * answer. Results are read from the furniture manager, which finds pieces by cell, slot and floor,
 * and from the player's money. Manager and player are shared singletons, so counts are compared
 * with those taken beforehand.
 */
#include "data/furniture/FurnituresManager.h"
#include "engine/Random.h"
#include "engine/Stage.h"
#include "engine/Widget.h"
#include "map/DemoShop.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureSIS.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/FurnitureFunc.h"
#include "screens/decoration/CursorCircle.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoPopup.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "screens/dialogs/PopupTwoButton.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerFriends.h"
#include "state/player/PlayerMoney.h"
#include "ui/Popups.h"
#include "ui/tutorial/GuideTutorialManager.h"

class DecorationTest : public Stage {
protected:
    // The state and both modes are set before initDeco(), and the decoration object is fetched
    // after it. With relocating the test moves pieces that are there; without it, it buys new
    // ones.
    void start(bool relocating) {
        shop.scene->setGameState(GameScene::kDecorating);
        shop.scene->setM_isRelocateMode(relocating);
        shop.scene->setM_isInteriorMode(true);
        shop.scene->initDeco();
        deco = shop.scene->getM_gameDeco();
        ASSERT_TRUE(deco);
        deco->setM_popupCategoryLocation(GameSceneDeco::kMap);
    }
    // The stand that the tests move about; it is null once the piece has left this cell.
    Furniture* stand() const { return pieces.getFurnitureByTileXY(25, 62, slot::kMain, 0); }
    // Brings the piece into view and touches the middle of its picture. If another piece is drawn
    // in front, that one may be picked up instead, so callers who care check selected().
    void pickUp(const Furniture& piece) {
        shop.lookAt(piece.tile(), 1);
        deco->touchBegan(KivoUtility::getRectInMap(piece.getM_sprite(), 0, 0).middle());
    }
    // Needs a piece in hand. The finger goes down on it and moves by the distance between its
    // present cell and the target, both taken as map points, so the piece ends on the target cell
    // whatever the view.
    void drag(IntPoint to) {
        const Point from = shop.map.GetRealPositionWithMapObject(deco->selected()->getM_sprite(), 0);
        deco->touchBegan(from);
        deco->touchMoved(from + shop.map.getTilePoint(to.x, to.y) -
                         shop.map.getTilePoint(deco->selected()->getM_tileX(), deco->selected()->getM_tileY()));
        deco->touchEnded(from, 1);
    }

    // The shop comes first: it is built before the decoration object is fetched and outlives it,
    // as members are destroyed in reverse order.
    DemoShop shop;
    CFurnitureMng& pieces = *CFurnitureMng::sharedMng();
    Ptr<GameSceneDeco> deco;
};

TEST_F(DecorationTest, MovesAPieceAndPutsItBackOnCancel) {
    start(true);
    Furniture* piece = stand();
    ASSERT_TRUE(piece);
    pickUp(*piece);
    ASSERT_EQ(deco->selected(), piece);

    // The neighbouring cell is used for both rounds. The first is cancelled and must restore cell
    // and lookup alike; the second is confirmed and must leave the piece there and the hand empty.
    const IntPoint to = KivoUtility::shiftPos(0, 1, piece->tile());
    drag(to);
    EXPECT_EQ(piece->tile(), to);
    EXPECT_TRUE(shop.map.getM_isFurnitureValidLocation());
    deco->getM_decoProcess().processAfterCancelButton(false);
    EXPECT_EQ(piece->tile(), (IntPoint{25, 62}));
    EXPECT_EQ(stand(), piece);

    pickUp(*piece);
    drag(to);
    deco->getM_decoProcess().processAfterSelectButton(false);
    EXPECT_EQ(pieces.getFurnitureByTileXY(to.x, to.y, slot::kMain, 0), piece);
    EXPECT_FALSE(deco->selected());
}

TEST_F(DecorationTest, KeepsAPieceWhileTheFingerTrembles) {
    start(true);
    const IntPoint cell = stand()->tile();
    pickUp(*stand());
    for (const Point way : {Point{0, 8}, Point{0, -8}, Point{16, 0}, Point{-16, 0}}) {
        // The finger lands 7 and 11 points beside the piece's own point. Only the way it moves
        // afterwards may count, and 8 up or down or 16 sideways is too short to reach the next
        // cell.
        const Point finger = shop.map.GetRealPositionWithMapObject(deco->selected()->getM_sprite(), 0) + Point{7, 11};
        deco->touchBegan(finger);
        deco->touchMoved(finger + way);
        deco->touchEnded(finger, 1);
        EXPECT_EQ(deco->selected()->tile(), cell) << way.x << ", " << way.y;
    }
}

TEST_F(DecorationTest, KeepsTheButtonsAroundAPieceOnTheScreen) {
    start(true);
    const IntPoint cell = stand()->tile();
    pickUp(*stand());
    const Rect window{{0, 0}, engine::app().windowSize()};
    // Looking 9 cells past the piece in each diagonal direction pushes it towards the borders of
    // the screen, where its ring of buttons would stick out if it weren't shifted.
    for (const IntPoint away : {IntPoint{9, 9}, {-9, -9}, {9, -9}, {-9, 9}}) {
        shop.lookAt({cell.x + away.x, cell.y + away.y}, 1);
        frames(2);
        // The buttons are counted because the loop would pass without checking anything if no ring
        // were shown.
        int buttons = 0;
        for (const auto& ring : shop.scene->children())
            for (const auto& button : ring->children())
                if (dynamic_cast<CursorCircle*>(ring.get()) && dynamic_cast<engine::Button*>(button.get())) {
                    EXPECT_TRUE(window.contains(button->worldBox().middle())) << away.x << ", " << away.y;
                    ++buttons;
                }
        EXPECT_EQ(buttons, 4);
    }
}

TEST_F(DecorationTest, CanPutAPieceDownAgainAfterAnotherOneFoundNoPlace) {
    start(false);
    deco->m_item = {.gold = 400, .infoKind = 33};
    deco->selectSmallSizeObject(22006, 33);
    // The new piece is put on the cell of the stand, so its location is invalid when it is
    // cancelled. That verdict must not stick: the stand picked up next hasn't moved and has to go
    // down again.
    deco->generateObject(stand()->getM_tileX(), stand()->getM_tileY(), 0);
    ASSERT_FALSE(shop.map.getM_isFurnitureValidLocation());
    deco->getM_decoProcess().processAfterCancelButton(false);
    shop.scene->setM_isRelocateMode(true);
    pickUp(*stand());
    ASSERT_TRUE(deco->selected());
    deco->getM_decoProcess().processAfterSelectButton(false);
    EXPECT_FALSE(deco->selected());
}

TEST_F(DecorationTest, ForgetsOnlyWhatWasPutAwayOnItsOwnFloor) {
    start(true);
    // Both rows have the same cell and differ in floor and key. Completing the work on floor 0 may
    // drop row 70, but row 71 is all that is known of a piece on a floor that hasn't been loaded.
    pieces.addNewPiece({.type = 22006, .kind = 33, .x = 25, .y = 62, .floor = 0, .key = 70});
    pieces.addNewPiece({.type = 22006, .kind = 33, .x = 25, .y = 62, .floor = 1, .key = 71});  // not loaded yet
    deco->touchEndedButtonCompleteDP(true);
    const auto isKnown = [this](int key) {
        return std::ranges::any_of(pieces.savedPieces(), [key](const SavedPiece& row) { return row.key == key; });
    };
    EXPECT_FALSE(isKnown(70));
    EXPECT_TRUE(isKnown(71));
}

TEST_F(DecorationTest, RefusesAnOccupiedCell) {
    start(true);
    Furniture* piece = stand();
    // isCanFurnitureSet() is given only a cell and judges it for the piece in hand, so one must be
    // picked up first. That is also why its own cell counts as free.
    pickUp(*piece);
    EXPECT_FALSE(deco->isCanFurnitureSet(23, 65, false));  // another stand
    EXPECT_TRUE(deco->isCanFurnitureSet(25, 62, false));   // its own
    EXPECT_FALSE(deco->isCanFurnitureSet(0, 0, false));    // the street
}

TEST_F(DecorationTest, TurnsAChairToTheTable) {
    start(true);
    const auto place = [&](int a, int b, int kind, int direction) {
        const IntPoint cell = CIsometricMap::shopCell(a, b);
        return shop.map.setNewFurnitureByType(cell.x, cell.y, 22006, direction, 1, kind, true, false, 0);
    };
    place(8, 8, kindTable, 1);
    // The chair starts two cells from the table with direction 0. Moved to one side of the table,
    // at a = 9, it must turn to 2, and on the opposite side, at a = 7, back to 0.
    const int chair = place(8, 10, kindChair, 0);
    shop.map.setSelectFurniture(chair);
    const auto directionAt = [&](int a, int b) {
        const IntPoint cell = CIsometricMap::shopCell(a, b);
        deco->moveObject(cell.x, cell.y);
        return pieces.getCFurnitureDirection(chair);
    };
    EXPECT_EQ(directionAt(9, 8), 2);
    EXPECT_EQ(directionAt(7, 8), 0);
}

TEST_F(DecorationTest, TurnsTablesAndChairsWhereTheyStand) {
    start(true);
    // Kind and size; the table covers more than one cell, so turning it must still leave it a
    // valid place.
    const std::pair<int, int> pieceSizes[] = {{kindTable, 2}, {kindChair, 1}, {kindTraining, 1}};
    IntPoint cell = CIsometricMap::shopCell(4, 9);
    for (const auto& [kind, size] : pieceSizes) {
        const int id = shop.map.setNewFurnitureByType(cell.x, cell.y, 22006, 0, size, kind, true, false, 0);
        shop.map.setSelectFurniture(id);
        ASSERT_TRUE(deco->selected()) << kind;
        deco->getM_decoProcess().processAfterRotateButton();
        deco->getM_decoProcess().processAfterSelectButton(false);
        EXPECT_FALSE(deco->selected()) << kind;
        EXPECT_EQ(pieces.getCFurnitureDirection(id), 1) << kind;
        // Moves on by three cells, so that the next piece doesn't collide with the one just set
        // down.
        cell = KivoUtility::shiftPos(3, 0, cell);
    }
}

TEST_F(DecorationTest, BuysANewPieceAndTakesItBackWithoutMoney) {
    start(false);
    PlayerMoney& player = *PlayerMoney::sharedData();
    player.setGold(1000);
    const int before = pieces.getCountFurniture(22006);
    // The price comes from m_item: 400 of the 1000 gold go, which leaves 600.
    deco->m_item = {.gold = 400, .infoKind = 33};
    deco->selectSmallSizeObject(22006, 33);
    deco->generateObject(26, 60, 0);
    ASSERT_TRUE(deco->selected());
    EXPECT_TRUE(deco->isBeforeBuyItem());
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuy);
    EXPECT_EQ(GameSceneDecoPopup::priceOf(*deco), 400);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    EXPECT_EQ(player.getM_gold(), 600);
    EXPECT_TRUE(pieces.getFurnitureByTileXY(26, 60, slot::kMain, 0));

    player.setGold(10);
    // After a purchase the next piece of the same type may already be in hand; a new one is
    // generated only if it isn't.
    if (!deco->selected()) {
        deco->selectSmallSizeObject(22006, 33);
        deco->generateObject(28, 60, 0);
    }
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuy);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    EXPECT_EQ(player.getM_gold(), 10);
    deco->m_popupState = GameSceneDeco::kNone;
    deco->getM_decoProcess().processAfterCancelButton(false);
    // The first stand was paid for and stays. The second cost 400 with 10 gold at hand, so it is
    // taken back and doesn't count.
    EXPECT_EQ(pieces.getCountFurniture(22006), before + 1);
}

TEST_F(DecorationTest, TeachesToPutUpAStandForFree) {
    start(false);
    // 5 gold would never pay for the stand at 400. That the piece stands at the end with the 5
    // untouched shows that the tutorial gives it away.
    PlayerMoney::sharedData()->setGold(5);
    const int before = pieces.getCountFurniture(22006);
    // Searches the scene depth first and returns the first step object, or null if none is shown.
    // It is a std::function because it has to call itself.
    const std::function<GuideTutorial::StepObject*(Node&)> stepIn = [&](Node& node) -> GuideTutorial::StepObject* {
        if (auto* step = dynamic_cast<GuideTutorial::StepObject*>(&node)) return step;
        for (const Ptr<Node>& child : node.children())
            if (auto* step = stepIn(*child)) return step;
        return nullptr;
    };
    auto* tutorial = GuideTutorialManager::getInstance();
    tutorial->init(GuideTutorial::kStand);
    // The step is set before run(), so that the tutorial begins at the placing of the piece and
    // not at its start.
    tutorial->setStep(GuideTutorial::StandStep::placePiece);
    tutorial->run(shop.scene, Z::top);
    deco->setPopupCategoryLocation(GameSceneDeco::kMap);
    deco->m_item = {.gold = 400, .infoKind = 33};
    deco->selectSmallSizeObject(22006, 33);
    deco->generateObject(26, 60, 0);
    deco->initGuideTutorial();
    for (const int step : {9, 10, 12}) {            // the mentor has nothing to say between the last two
        frames(60);
        ASSERT_EQ(tutorial->getStep(), step);
        GuideTutorial::StepObject* shown = stepIn(*shop.scene);
        ASSERT_TRUE(shown) << step;
        // Completing a step stands for the player's tap and leads on to the next one. After step
        // 10 the tutorial also waits for the answer that the oven is learned, which is given by
        // hand here.
        shown->onComplete();
        if (step == 10) tutorial->answered(Learned::ovenBought);
    }
    EXPECT_EQ(pieces.getCountFurniture(22006), before + 1);
    EXPECT_EQ(PlayerMoney::sharedData()->getM_gold(), 5);
    EXPECT_EQ(shop.scene->getGameState(), GameScene::kPlaying);
}

TEST_F(DecorationTest, KeepsTheLevelOfACornerThatWasPutAway) {
    constexpr int kCorner = 7501;
    // A cell of -1, -1 means that the corner is put away. The last value of its state, 2, is the
    // level it must have when it is set up again.
    pieces.addNewPiece(
        {.type = kCorner, .kind = kindShopInShop, .x = -1, .y = -1, .state = engine::ValueList{-1, -1, -1, 2}});
    start(false);
    const size_t rows = pieces.savedPieces().size();
    const int id = shop.map.setNewFurnitureByType(27, 66, kCorner, 0, 1, kindShopInShop, true, false, 0);
    const auto* corner = dynamic_cast<CFurnitureSIS*>(pieces.getFurniture(id));
    ASSERT_TRUE(corner);
    EXPECT_EQ(corner->m_level, 2);
    // The row as the server would return it: key 40, kind, cell 27, 66 and the state, now with
    // level 3. The corner is found by its cell, takes over level and key, and no further saved row
    // may appear.
    const engine::Value saved = engine::ValueList{40, kindShopInShop, 27, 66, "[-1,-1,100,3]", 0, 0, 0, 0};
    GameSceneDeco::renewDBInfoForFurnitureFuncByPos(Row(saved));
    EXPECT_EQ(corner->m_level, 3);
    EXPECT_EQ(corner->getKeyForDB(), 40);
    EXPECT_EQ(pieces.savedPieces().size(), rows);
}

TEST_F(DecorationTest, HasNothingInHandOnceTheWholeFloorIsLaid) {
    start(false);
    // Enough gold for the whole floor at 10 a tile, so that the purchase can't fail for want of
    // money.
    PlayerMoney::sharedData()->setGold(100000);
    deco->m_item = {.gold = 10, .infoKind = kindTile};
    deco->selectTile(10007);
    deco->generateObject(26, 60, 0);
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuyWholeFloor);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    EXPECT_FALSE(deco->isBeforeBuyItem());
}

TEST_F(DecorationTest, SellsAWholeFloorForHeartsAtTheShownPrice) {
    start(false);
    PlayerFloors& player = *PlayerFloors::sharedData();
    PlayerFriends& friends = *PlayerFriends::sharedData();
    const int cells = player.getM_shopSizeX(0) * player.getM_shopSizeY(0);
    // Exactly the price and 5 more. For a floor of 8 by 8 that would be 64 cells at 2 hearts, 128
    // in all, with 133 at hand and 5 left.
    friends.setM_socialHeart(2 * cells + 5);
    deco->m_item = {.heart = 2, .infoKind = kindTile};
    deco->selectTile(10008);
    deco->generateObject(26, 60, 0);
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuyWholeFloor);
    EXPECT_EQ(GameSceneDecoPopup::priceOf(*deco), 2 * cells);
    auto* question = findOnFloor<PopupTwoButton>(Tag::question);
    ASSERT_TRUE(question);
    question->answered(true);
    EXPECT_EQ(friends.getM_socialHeart(), 5);
    // Looks at the cells (0, 7), (3, 4) and (7, 0), which lie across the floor, to see that more
    // than the touched one was laid.
    for (int a : {0, 3, 7}) {
        const IntPoint cell = CIsometricMap::shopCell(a, 7 - a);
        EXPECT_EQ(shop.map.getTileArrayElement(cell.x, cell.y, 0), 10008);
    }
}

TEST_F(DecorationTest, HasNobodyAtANewOven) {
    start(false);
    const int id = shop.map.setNewFurnitureByType(27, 66, 12003, 0, 1, 13, true, false, 0);
    const auto* oven = dynamic_cast<FurnitureFunc*>(pieces.getFurniture(id));
    ASSERT_TRUE(oven);
    // A state without a clerk. The key 41 shows that the row has reached this oven, and the clerk
    // key must then still be -1, which means nobody, and not 0.
    const engine::Value saved = engine::ValueList{41, 13, 27, 66, "[-1,-1,0,0,0,-1]", 0, 0, 0, 0};
    GameSceneDeco::renewDBInfoForFurnitureFuncByPos(Row(saved));
    EXPECT_EQ(oven->getKeyForDB(), 41);
    EXPECT_EQ(oven->getClerkKey(), -1);
}

TEST_F(DecorationTest, TakesTheOldWallpaperOff) {
    start(false);
    PlayerMoney::sharedData()->setGold(1000);
    const auto walls = [this] { return pieces.getArrayFurnitureKind(kindWall, true, 0); };
    const size_t before = walls().size();
    // Held by a counted pointer, because the shop lets go of the wall when it is replaced and its
    // cell and type are still needed.
    const Ptr<Furniture> old = walls()[before / 2];
    deco->m_item = {.gold = 10, .infoKind = kindWall};
    // The new paper has the same type as the old one, so the check after the purchase compares the
    // pieces themselves and not their types.
    deco->selectWall(old->getType());
    deco->generateObject(old->getM_tileX(), old->getM_tileY(), 0);
    const Ptr<Furniture> paper = deco->selected();
    ASSERT_TRUE(paper);
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuy);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    EXPECT_EQ(pieces.getFurnitureByTileXY(old->getM_tileX(), old->getM_tileY(), slot::kMain, 0), paper);
    deco->getM_decoProcess().processAfterCancelButton(false);  // of the next one
    // One wall came and one went: the number stays the same only if the old one was taken out and
    // the one tried on afterwards has gone too.
    EXPECT_EQ(walls().size(), before);
}

TEST_F(DecorationTest, ClosesTheWallWhereADoorWas) {
    start(false);
    PlayerMoney::sharedData()->setGold(1000);
    // The wall of column a lies at b = -1, behind the first row of cells. Its texture tells
    // whether there is an opening in it.
    const auto wallOf = [&](int a) {
        const IntPoint cell = CIsometricMap::shopCell(a, -1);
        return pieces.getFurnitureByTileXY(cell.x, cell.y, slot::kMain, 0)->getM_sprite()->texture();
    };
    // At the start the door is at column 6, and column 3 is plain wall.
    const auto *open = wallOf(6), *closed = wallOf(3);
    const IntPoint cell = CIsometricMap::shopCell(3, 0);
    // Trying on a door opens the wall behind it at once, before anything is paid. Cancelling must
    // close it, while buying moves the one door: column 6 closes and column 3 stays open.
    const auto tryOn = [&] {
        deco->m_item = {.gold = 100, .infoKind = kindDoor};
        deco->selectSmallSizeObject(1201, kindDoor);
        deco->generateObject(cell.x, cell.y, 0);
    };
    tryOn();
    EXPECT_NE(wallOf(3), closed);
    deco->getM_decoProcess().processAfterCancelButton(false);
    EXPECT_EQ(wallOf(3), closed);
    tryOn();
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuy);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    EXPECT_EQ(shop.map.getDoorCount(), 1);
    EXPECT_NE(wallOf(6), open);
    EXPECT_NE(wallOf(3), closed);
}

TEST_F(DecorationTest, ReplacesTheWholeFlightOfStairs) {
    shop.map.setFocusedFloor(1);  // the shop's front wall comes, and goes again
    shop.map.setFocusedFloor(0);
    start(false);
    PlayerMoney::sharedData()->setGold(10000);
    const auto count = [this] {  // with the lowest steps, which are a piece of their own
        return std::pair(pieces.getArrayFurnitureKind(kindStairs, false, 0).size(),
                         pieces.getArrayFurnitureKind(kindMovingWalk, false, 0).size());
    };
    const auto before = count();
    // Copied before anything is tried on, since the old stairs may be gone after the purchase.
    const IntPoint cell = pieces.getStairFurnitureByFloor(0)->tile();
    const auto tryOn = [&] {
        deco->m_item = {.gold = 2000, .infoKind = kindStairs};
        deco->selectBigSizeObject(35000, kindStairs, 32);
        deco->generateObject(cell.x, cell.y, 0);
    };
    tryOn();
    deco->getM_decoProcess().processAfterCancelButton(false);
    EXPECT_EQ(count(), before);
    tryOn();
    deco->getM_decoProcess().showYesNoPopup(GameSceneDeco::kBuy);
    GameSceneDecoPopup::processTouchPopupBuySell(false);
    // Equal counts after the purchase mean that all parts of the old flight have left as the new
    // ones came; a forgotten step would show up as one too many.
    EXPECT_EQ(count(), before);
    const Furniture* front = shop.map.stairsFront(*pieces.getStairFurnitureByFloor(0));
    ASSERT_TRUE(front);
    // It isn't enough that the front piece exists: without a parent its sprite wouldn't be drawn.
    EXPECT_TRUE(front->getM_sprite()->parent());
}

TEST_F(DecorationTest, AsksBeforeItPutsAnimalsAway) {
    start(true);
    const IntPoint cell = KivoUtility::shiftPos(4, 4, CIsometricMap::kFarmOrigin);
    const auto place = [&](int kind, int size) {
        return shop.map.setNewFurnitureByType(cell.x, cell.y, 22006, 0, size, kind, true, false, 0);
    };
    // Plot and animal are set on the same cell, so the animal lives on that plot. An id below 0
    // would mean that it wasn't placed.
    const int plot = place(kindPlot, 33);
    ASSERT_GE(place(kindLivestock, 1), 0);
    shop.map.setSelectFurniture(plot);
    // The first call only leads to the question and leaves the plot where it is.
    // processItemToInven() is what a yes does, and it takes the plot away.
    deco->getM_decoProcess().processAfterKeepButton();
    EXPECT_TRUE(pieces.getFurniture(plot));
    deco->getM_decoProcess().processItemToInven();
    EXPECT_FALSE(pieces.getFurniture(plot));
}

// A spare one may go, though there is no room for a queue before it.
TEST_F(DecorationTest, KeepsTheCounterThatTheShopNeeds) {
    constexpr int kOakCounter = 24013, kLamp = 23302;
    start(true);
    const Furniture* needed = pieces.getAnyFurnitureWithKind(kindCounter);
    ASSERT_TRUE(needed);
    const int used = needed->getM_objectID();
    const IntPoint cell = CIsometricMap::shopCell(9, 7), before = CIsometricMap::shopCell(9, 8);
    // The lamp at (9, 8) takes the cell before the spare counter at (9, 7), so nobody can queue
    // there and the usable count stays at 1.
    shop.map.setNewFurnitureByType(before.x, before.y, kLamp, 0, 1, kindDecoration, true, false, 0);
    const int spare = shop.map.setNewFurnitureByType(cell.x, cell.y, kOakCounter, 0, 1, kindCounter, true, false, 0);
    ASSERT_EQ(shop.map.getFurnitureCountWithUsable(kindCounter), 1);
    // The needed counter is tried first and must stay. The spare one goes, though it is unusable.
    // Then the needed one is tried again, now as the only counter left.
    for (const int id : {used, spare, used}) {
        shop.map.setSelectFurniture(id);
        deco->getM_decoProcess().processAfterKeepButton();
    }
    EXPECT_TRUE(pieces.getFurniture(used));
    EXPECT_FALSE(pieces.getFurniture(spare));
}

TEST_F(DecorationTest, CountsDealsByItemAndKind) {
    start(false);
    using enum ItemDealKind;
    // Two purchases of the same item fall into one deal with a count of 2, while the sale of that
    // item is a deal of its own. The total is what is paid for two minus what one brings in.
    deco->setPurchaseItem(22006, buy, ItemCurrencyKind::gold, 1);
    deco->setPurchaseItem(22006, buy, ItemCurrencyKind::gold, 1);
    deco->setPurchaseItem(22006, sell, ItemCurrencyKind::gold, 1);
    ASSERT_EQ(deco->deals().size(), 2u);
    const FurnitureData* row = FurnituresManager::getInstance()->getItemByID(22006);
    EXPECT_EQ(deco->getAllPurchaseGold(), 2 * row->price - row->sell);
}

TEST_F(DecorationTest, LosesNoPieceHoweverTheShopIsRearranged) {
    const auto inShop = [](int a, int b) { return CIsometricMap::shopCell(a, b); };
    struct Piece {
        IntPoint at;
        int kind, size;
    };
    for (const Piece& p :
         {Piece{{9, 0}, kindWindow, 1}, Piece{{4, 9}, kindRug, 1}, Piece{{4, 7}, 7, 2}, Piece{{11, 6}, 7, 22}})
        shop.map.setNewFurnitureByType(inShop(p.at.x, p.at.y).x, inShop(p.at.x, p.at.y).y, 22006, 0, p.size, p.kind,
                                       true, false, 0);
    // Holds the pieces themselves, so that a lost one can still be named and compared. Stairs and
    // whatever lies outside the shop's own floor are left out.
    std::vector<Ptr<Furniture>> all;
    for (const Ptr<Furniture>& piece : pieces.getM_furnitureObjectIDList())
        if (piece->getKind() != kindStairs && shop.map.isRealShopTile(piece->getM_tileX(), piece->getM_tileY(), 1, 0))
            all.push_back(piece);
    start(true);
    shop.map.drawShopFurniture(0);

    // A fixed seed makes the same 400 turns come up on each run, so a failing turn can be
    // repeated.
    engine::seedRandom(7);
    // Gives 0 to count - 1, as randomBetween() includes both ends.
    const auto chance = [](int count) { return engine::randomBetween(0, count - 1); };
    int moves = 0;
    for (int turn = 0; turn < 400; ++turn) {
        const Furniture& wanted = *all[static_cast<size_t>(chance(static_cast<int>(all.size())))];
        pickUp(wanted);
        const Ptr<Furniture> picked = deco->selected();  // or what stands before it
        if (!picked) continue;
        const IntPoint from = picked->tile();
        // chance(3) gives 0 to 2, and the loop also runs for 0, so there are one to three drags,
        // each followed by a turn in about one case out of three.
        for (int drags = chance(3); drags >= 0; --drags) {
            drag(inShop(chance(12), chance(12)));
            if (chance(3) == 0) deco->getM_decoProcess().processAfterRotateButton();
        }
        // Half of the turns try to put the piece down. If that is skipped or refused because the
        // place is taken, the piece is still in hand and is cancelled, so no turn ends with
        // something selected.
        if (chance(2) == 0) deco->getM_decoProcess().processAfterSelectButton(false);
        if (deco->selected()) deco->getM_decoProcess().processAfterCancelButton(false);
        moves += picked->tile() != from;
        // After each turn every piece must be found at the cell and slot it claims for itself; a
        // piece overwritten by another, or left behind in its old cell, shows up at once.
        for (const Ptr<Furniture>& piece : all)
            ASSERT_EQ(pieces.getFurnitureByTileXY(piece->getM_tileX(), piece->getM_tileY(),
                                                  slot::of(piece->getKind(), piece->getDirection()), 0),
                      piece)
                << "turn " << turn << ", kind " << piece->getKind();
    }
    // Guards the test itself: if hardly any drag succeeded, the checks above would pass without
    // having tried much.
    EXPECT_GT(moves, 50);
}
