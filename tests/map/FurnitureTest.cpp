/*
 * Puts pieces of furniture into a demo shop and checks how they are made, grouped, filled, timed
 * and used. The fixture first clears away the shop's own display stands; then place sets a piece
 * on a cell and hands it back as the class a test asks for. The pieces belong to the shared
 * CFurnitureMng, which the tests question again by id, cell or kind. Ovens and fields are given an
 * end time relative to the player's clock and then told to check their state, so nobody has to
 * wait for them. Goods whose picture must first be downloaded have a fixture of their own, which
 * goes through the patch states before it builds a shop.
 */
#include "map/KivoUtilityMap.h"
#include "map/furniture/Furniture.h"

#include "data/NpcKinds.h"
#include "data/furniture/FurnituresManager.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/TaskMtrlManager.h"
#include "engine/Stage.h"
#include "engine/Widget.h"
#include "map/DecoPop.h"
#include "map/DemoShop.h"
#include "map/farm/CFurnitureField.h"
#include "map/furniture/CFurniture.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/CFurniturePickup.h"
#include "map/furniture/CFurniturePlayZone.h"
#include "map/furniture/CFurniturePos.h"
#include "map/furniture/CFurnitureSofa.h"
#include "map/furniture/CFurnitureStair.h"
#include "map/furniture/CFurnitureStandBread.h"
#include "map/furniture/CFurnitureTable.h"
#include "map/icons/CIconFurnitureStandMng.h"
#include "scene/PatchStage.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerNotes.h"

namespace {

// kBreadStand is a type, the third argument of place, while the others are kinds, its fourth. The
// kind decides the class: the chairs below have the type kBreadStand and the kind 226.
constexpr int kBreadStand = 22006, kStand = 33, kOven = 13, kDecoration = 2, kCounter = 52;

class FurnitureTest : public Stage {
protected:
    // The shop is built before this body runs. Without its own stands, the counts of displayed
    // goods and the free cells depend on what a test places.
    FurnitureTest() {
        for (Furniture* stand : furniture.getArrayFurnitureKind(kStand, true, 0))
            shop.map.removeFurnitureProcessing(stand);
    }

    // Counted from the back corner of the shop, which has 12 cells a side.
    static IntPoint cellAt(int a, int b) { return CIsometricMap::shopCell(a, b); }

    // The piece goes on floor 0. EXPECT_TRUE is used because a fatal assertion cannot stand in a
    // function that returns a value; a piece of another class is reported and comes back as
    // nullptr.
    template <class T = Furniture>
    T* place(int a, int b, int type, int kind, int direction = 0, int size = 1) {
        const IntPoint cell = cellAt(a, b);
        const int id = shop.map.setNewFurnitureByType(cell.x, cell.y, type, direction, size, kind, true, false, 0);
        T* piece = dynamic_cast<T*>(furniture.getFurniture(id));
        EXPECT_TRUE(piece) << "of kind " << kind << " at " << a << ", " << b;
        return piece;
    }

    // Where the pieces of a group stand, counted from the main one.
    std::vector<IntPoint> layout(Furniture& main) {
        std::vector<IntPoint> steps;
        for (const Furniture* part : main.group()) {
            steps.push_back(KivoUtility::arcShiftPos(main.tile(), part->tile()));
            // Looks the part up by its cell as well, so a move that changes the part's own
            // coordinates but not the manager's record of the cells fails here.
            EXPECT_EQ(furniture.getFurnitureByTileXY(part->getM_tileX(), part->getM_tileY(), slot::kMain, 0), part);
        }
        return steps;
    }

    // A moment on the player's clock: in(0) is now, and a negative number lies in the past.
    int64_t in(int seconds) const { return PlayerClock::sharedData()->get_totalsecond() + seconds; }

    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    DemoShop shop;
};

// --- Making

TEST_F(FurnitureTest, IsMadeByItsKind) {
    // The second argument is a null pointer that serves to deduce T. Asking for the base class
    // Furniture, as the last two checks do, and getting false means that no piece was made at all.
    const auto is = [this]<class T>(int kind, T*) {
        const int id = furniture.furnitureCreateByFurnitureType(1, 1, 0, 0, 0, 1, kind, 0);
        return dynamic_cast<T*>(furniture.getFurniture(id)) != nullptr;
    };
    EXPECT_TRUE(is(9, (CFurnitureStair*)nullptr));
    EXPECT_TRUE(is(19, (CFurnitureMake*)nullptr));
    EXPECT_TRUE(is(53, (CFurniturePlayZone*)nullptr));
    EXPECT_TRUE(is(54, (CFurniture*)nullptr));
    EXPECT_TRUE(is(219, (CFurniturePickup*)nullptr));
    EXPECT_FALSE(is(46, (Furniture*)nullptr)) << "the server knows of no such animal";
    EXPECT_FALSE(is(202, (Furniture*)nullptr)) << "nor of a storage place";
}

TEST_F(FurnitureTest, GivesTheIdOfTheLastPieceOutAgain) {
    const auto make = [this] { return furniture.furnitureCreate(1, "Furniture1", kDecoration, false); };
    const int first = make(), second = make(), third = make();
    EXPECT_EQ(third, first + 2);
    // With first as 10, the three ids are 10, 11 and 12. Deleting 11 leaves a gap that is not
    // filled, so the next id is 13; deleting 13, the highest, lets 13 be given out again.
    furniture.deleteObjectFromList(furniture.getFurniture(second));
    EXPECT_EQ(make(), first + 3);
    furniture.deleteObjectFromList(furniture.getFurniture(first + 3));
    EXPECT_EQ(make(), first + 3);
    EXPECT_EQ(furniture.getFurniture(second), nullptr);
    EXPECT_EQ(furniture.getFurniture(-1), nullptr);
}

TEST_F(FurnitureTest, AsksForEveryPictureOfAPiece) {
    // The number returned is compared, not the pictures themselves, so nothing has to arrive
    // before the check.
    EXPECT_EQ(furniture.loadFurnitureDownloadResource(45, 500, 500, 33, true, {}), 14) << "a farm plot, with its fence";
    EXPECT_EQ(furniture.loadFurnitureDownloadResource(0, 500, 500, 1, true, {}), 3) << "a door";
    EXPECT_EQ(furniture.loadFurnitureDownloadResource(kDecoration, 500, 500, 2, true, {}), 2);
}

// --- Groups

TEST_F(FurnitureTest, MovesAndTurnsAsOneGroup) {
    using Cells = std::vector<IntPoint>;
    // Size 23 makes six parts, two cells along the first axis and three along the second, listed
    // from the main one at {0, 0}.
    Furniture* block = place(9, 9, 9000, kDecoration, 0, 23);
    EXPECT_EQ(layout(*block), (Cells{{0, 0}, {-1, 0}, {0, -1}, {-1, -1}, {0, -2}, {-1, -2}}));
    const IntPoint there = cellAt(8, 11);
    block->moveByTile(there.x, there.y, true, false);
    EXPECT_EQ(layout(*block), (Cells{{0, 0}, {-1, 0}, {0, -1}, {-1, -1}, {0, -2}, {-1, -2}}));
    // The direction is set first and then applied to the group. Turning swaps the axes, so the
    // part at {0, -2} goes to {-2, 0}, while the order of the parts stays. The last part is
    // checked for its flip because the main one alone would not show that the turn reaches the
    // others.
    block->setDirectionForDeco(1);
    block->rotateByDirectionValue();
    EXPECT_EQ(layout(*block), (Cells{{0, 0}, {0, -1}, {-1, 0}, {-1, -1}, {-2, 0}, {-2, -1}}));
    EXPECT_TRUE(block->group().back()->getM_flipX());

    Furniture* pair = place(4, 9, 9000, kDecoration, 0, 2);
    EXPECT_EQ(layout(*pair), (Cells{{0, 0}, {-1, 0}}));
    Furniture* partner = pair->getLinkedFurniture();
    const IntPoint elsewhere = cellAt(2, 10);
    // The partner stands one cell before the main piece, at {-1, 0}. Sent to (2, 10), it must pull
    // the main piece to (3, 10).
    partner->moveByTile(elsewhere.x, elsewhere.y, true, false);
    EXPECT_EQ(pair->tile(), cellAt(3, 10)) << "a part takes the main piece along";
    EXPECT_EQ(layout(*pair), (Cells{{0, 0}, {-1, 0}}));
}

// --- Rows of what is not saved yet

TEST_F(FurnitureTest, KeepsTheRowsOfNewPiecesApart) {
    const size_t before = furniture.savedPieces().size();
    // Interior mode comes before the placing, because the new pieces must get rows that are not
    // saved yet.
    shop.scene->setM_isInteriorMode(true);
    auto* one = place<FurnitureFunc>(8, 9, kBreadStand, kStand);
    auto* other = place<FurnitureFunc>(10, 9, kBreadStand, kStand);
    ASSERT_EQ(furniture.savedPieces().size(), before + 2);
    const IntPoint there = cellAt(8, 11);
    one->moveByTile(there.x, there.y, true, false);
    // The move has to be written to the row of the moved piece; the row of its neighbour still
    // matches the neighbour's own cell.
    EXPECT_EQ(one->unsavedRow()->cell(), there);
    EXPECT_EQ(other->unsavedRow()->cell(), other->tile());

    // The row of the first piece goes. Had the last row been dropped instead, the final check
    // would find the cell of the removed piece.
    shop.map.removeFurnitureProcessing(one);
    ASSERT_EQ(furniture.savedPieces().size(), before + 1);
    EXPECT_EQ(furniture.savedPieces().back().cell(), other->tile());
}

// --- Display stands

TEST_F(FurnitureTest, SellsWhatLiesOnAStand) {
    auto* stand = place<CFurnitureStandBread>(9, 9, kBreadStand, kStand);
    stand->initStandState();
    EXPECT_EQ(stand->state(), SaleState::empty);
    const RecipeData* rolls = RecipeManager::getInstance()->getItemByID(501);
    ASSERT_TRUE(rolls);
    // An amount of 0 does not fill the stand, even with a valid recipe.
    stand->displayItem(rolls, 0, 1);
    EXPECT_EQ(stand->state(), SaleState::empty);
    stand->displayItem(rolls, 10, 1);
    EXPECT_EQ(stand->state(), SaleState::selling);
    // The argument is what remains, not what was sold: soldItem(4) leaves 4 of 10, and soldItem(0)
    // makes the stand soldOut.
    stand->soldItem(10);
    EXPECT_EQ(stand->getRemainCntForDB(), 10) << "an old answer brings nothing back";
    stand->soldItem(4);
    EXPECT_EQ(stand->getRemainCntForDB(), 4);
    // With 4 pieces left this changes nothing. The same call on a sold-out stand empties it and
    // sets its recipe to -1.
    stand->completeCollecting();
    EXPECT_EQ(stand->state(), SaleState::selling);
    stand->soldItem(0);
    EXPECT_EQ(stand->state(), SaleState::soldOut);
    stand->completeCollecting();
    EXPECT_EQ(stand->state(), SaleState::empty);
    EXPECT_EQ(stand->recipeId(), -1);
}

TEST_F(FurnitureTest, LeavesAStandEmptyThatCannotBeFilled) {
    auto* stand = place<CFurnitureStandBread>(9, 9, kBreadStand, kStand);
    stand->initStandState();
    stand->callRecipeDisplay(501, 1, 10, false);
    EXPECT_EQ(stand->state(), SaleState::empty) << "the server does not know it yet";
    // The key is what the stand lacked: the same call was ignored a moment ago and now makes it
    // busy.
    stand->setKeyForDB(7);
    stand->callRecipeDisplay(501, 1, 10, false);
    EXPECT_EQ(stand->state(), SaleState::busy);
    // The goods count as displayed while the stand is still busy, so a refusal has to take all 10
    // back.
    EXPECT_EQ(furniture.getDisplayingRecipeCnt(501), 10);
    stand->refuseRecipeDisplay();
    EXPECT_EQ(stand->state(), SaleState::empty);
    EXPECT_EQ(furniture.getDisplayingRecipeCnt(501), 0);
}

// What the player has chosen for his stands goes on as many as it fills.
TEST_F(FurnitureTest, SharesChosenGoodsAmongStands) {
    using Chosen = std::pair<int, int>;
    PlayerNotes& player = *PlayerNotes::sharedData();
    const int holds = FurnituresManager::getInstance()->getItemByID(kBreadStand)->displayCapacity;
    std::vector<CFurnitureStandBread*> stands;
    for (int b : {3, 6, 9}) {
        stands.push_back(place<CFurnitureStandBread>(9, b, kBreadStand, kStand));
        stands.back()->initStandState();
        stands.back()->initViewStandState();
    }
    // Three more than one stand holds, so two stands are needed. With room for 10, the choice of
    // 13 falls to 3 after the second stand and to (-1, -1), nothing chosen, after the third. The
    // first stand has no key and takes nothing.
    player.setM_dpRecipe(501, holds + 3);
    CIconFurnitureStandMng::sharedMng()->convertWaitToRecipe();
    stands[0]->selectFurniture();
    EXPECT_EQ(Chosen(player.getM_dpRecipe()), Chosen(501, holds + 3)) << "the server does not know the stand yet";
    stands[1]->setKeyForDB(7);
    stands[1]->selectFurniture();
    EXPECT_EQ(Chosen(player.getM_dpRecipe()), Chosen(501, 3));
    stands[2]->setKeyForDB(8);
    stands[2]->selectFurniture();
    EXPECT_EQ(Chosen(player.getM_dpRecipe()), Chosen(-1, -1));
    // Counts both stands together, so no goods are lost or doubled in the sharing.
    EXPECT_EQ(furniture.getDisplayingRecipeCnt(501), holds + 3);
}

class GoodsTest : public PatchStage {};

TEST_F(GoodsTest, LieOnAStandOnceTheirPictureHasCome) {
    patchOnce();
    EXPECT_EQ(CFurnitureMng::sharedMng()->loadFurnitureDownloadResource(kStand, kBreadStand, kBreadStand, 1, true, {}),
              1);
    patch->changeState(ePatchState_Download_SyncData);
    run(ePatchState_Download_Complete);
    // The shop is built after the first download is complete, and the second is started after
    // that, so the stand exists before the picture of its goods.
    DemoShop shop;
    patch->changeState(ePatchState_Download_NonSyncData);
    // This fixture does not clear the demo shop's stands, so there is one to take.
    auto* stand = CFurnitureMng::sharedMng()->getArrFurnitureStand().front();
    stand->takeSaved({.key = 1, .state = engine::ValueList{501, 1, 10, 10, 600, "261222194000"}});
    stand->initStandState();
    stand->updateRecipeSprite();
    EXPECT_EQ(stand->getM_sprite()->childCount(), 0u);
    // updateRecipeSprite is not called again: the sprite must appear by itself when the picture
    // arrives.
    wait([&] { return stand->getM_sprite()->childCount() > 0; });
    EXPECT_EQ(stand->getM_sprite()->childCount(), 1u);
    // A negative rest takes the goods off the stand, and their picture goes at once, without a
    // wait.
    stand->soldItem(-1);
    EXPECT_EQ(stand->getM_sprite()->childCount(), 0u);
}

// --- Pieces with a state

TEST_F(FurnitureTest, MakesGoodsForTheirTime) {
    using State = eRCP_MAKE_FUR_STATE;
    auto* oven = place<CFurnitureMake>(9, 9, 12003, kOven);
    // Sets the end of the work to so many seconds from now and lets the oven draw its state from
    // that.
    const auto stateAt = [&](int secondsLeft) {
        oven->setTimeForDB(in(secondsLeft));
        oven->checkState();
        return oven->getMakeState();
    };
    // The missing clerk is reported before the missing recipe, so the clerk has to be given first
    // to see noRecipe.
    EXPECT_EQ(stateAt(0), State::noClerk);
    oven->setClerkKey(5);
    EXPECT_EQ(stateAt(0), State::noRecipe);
    oven->takeSaved({.values = {5}, .key = 1, .state = engine::ValueList{501, 1, 0, 10, 600, 0}});
    // The saved state carries a time of 600 seconds. Half of it is 300, so 301 seconds left are
    // still the first half and 300 begin the second.
    EXPECT_EQ(stateAt(301), State::firstHalf);
    EXPECT_EQ(stateAt(300), State::secondHalf);
    EXPECT_EQ(stateAt(0), State::ready);
    // waiting is not worked out from the time, and checkState must leave it as it is.
    oven->setMakeState(State::waiting);
    EXPECT_EQ(stateAt(301), State::waiting);
}

TEST_F(FurnitureTest, GrowsACrop) {
    using State = eHARVEST_FUR_STATE;
    auto* field = place<CFurnitureField>(9, 9, 9000, 43);
    const auto stateAt = [&](int secondsLeft) {
        field->setTimeForDB(in(secondsLeft));
        field->checkState();
        return field->getMakeState();
    };
    EXPECT_EQ(stateAt(100), State::empty);
    TaskMtrlData wheat;
    // With 100 seconds in all, 51 left is growing and 50 left is halfGrown. Without a task the
    // field was empty whatever its time.
    wheat.time = 100;
    field->setTaskData(&wheat);
    EXPECT_EQ(stateAt(51), State::growing);
    EXPECT_EQ(stateAt(50), State::halfGrown);
    EXPECT_EQ(stateAt(-1), State::ripe);
    EXPECT_EQ(stateAt(100), State::ripe) << "it does not shrink";
    // A ripe field stays ripe even when its time is set back; unset makes checkState work the
    // state out from the time again.
    field->changeState(State::unset);
    EXPECT_EQ(stateAt(100), State::growing);
    // wheat is a local and ends before the shop does, so the field lets go of it here.
    field->setTaskData(nullptr);
}

TEST_F(FurnitureTest, QueuesGuestsAtTheCounter) {
    auto* counter = dynamic_cast<CFurniturePos*>(furniture.getAnyFurnitureWithKind(kCounter));
    ASSERT_TRUE(counter);
    const auto comes = [&](int guest) { return counter->moveForwardWaitPos(guest); };
    // The line has three places, 2 at its end and 0 at the counter. A call puts a newcomer on
    // place 2 or moves a guest up by one, and gives false if the place ahead is taken or there is
    // none.
    EXPECT_TRUE(comes(1));
    EXPECT_FALSE(counter->isCanWait());
    EXPECT_FALSE(comes(2));
    // Two steps take guest 1 from place 2 to place 0 and so free the end of the line for guest 2.
    EXPECT_TRUE(comes(1) && comes(1));
    EXPECT_FALSE(comes(1)) << "he is at the front";
    EXPECT_TRUE(comes(2) && comes(2));
    EXPECT_FALSE(comes(2));
    EXPECT_EQ(counter->getWaitingGuestPos(2), KivoUtility::shiftPos(-1, 1, counter->tile()));
    // Guest 1 is still ahead of him, so the call is ignored and guest 2 keeps place 1.
    counter->delWaitingGuest(2);
    EXPECT_EQ(counter->getWaitingGuestIdx(2), 1) << "nobody leaves from the middle";
    counter->delWaitingGuest(1);
    EXPECT_TRUE(comes(2));
    EXPECT_EQ(counter->getWaitingGuestIdx(2), 0);
    EXPECT_EQ(counter->getWaitingGuestPos(3), std::nullopt);
}

// --- Room to be used

TEST_F(FurnitureTest, NeedsRoomForItsGuests) {
    const auto* stand = place(9, 9, kBreadStand, kStand);
    EXPECT_TRUE(CFurnitureUtil::isUsableFurniture(*stand));
    // The stand can be used from (9, 10) and from (10, 9). Blocking one of them is allowed;
    // blocking both makes it unusable.
    place(9, 10, 9000, kDecoration);
    EXPECT_TRUE(CFurnitureUtil::isUsableFurniture(*stand)) << "there is a second place";
    place(10, 9, 9000, kDecoration);
    EXPECT_FALSE(CFurnitureUtil::isUsableFurniture(*stand));
    // Writes the result into the pieces, where getM_isAccessible reads it.
    furniture.setUnusableSign();
    EXPECT_FALSE(furniture.getFuncFurniture(stand->getM_objectID())->getM_isAccessible());
}

TEST_F(FurnitureTest, NeedsNoRoomOnTheFloorBelow) {
    shop.open(1, 4);
    shop.load(1);
    const IntPoint cell = cellAt(4, 4);
    const int id = shop.map.setNewFurnitureByType(cell.x, cell.y, kBreadStand, 0, 1, kStand, true, false, 1);
    const Furniture* stand = furniture.getFurniture(id);
    ASSERT_TRUE(stand);
    // place puts the decoration on floor 0, while the stand is on floor 1. It covers both cells
    // from which the stand is used, so mixing up the floors would make the stand unusable.
    for (const auto& [a, b] : {std::pair(4, 5), std::pair(5, 4)}) place(a, b, 9000, kDecoration);
    EXPECT_TRUE(CFurnitureUtil::isUsableFurniture(*stand));
}

TEST_F(FurnitureTest, FindsThePlaceWhereOneStandsAtAPiece) {
    const auto* stand = place(9, 9, kBreadStand, kStand);
    const auto from = [&](IntPoint cell) {
        return furniture.getActionTile(stand->getM_objectID(), npcGuest, cell).point;
    };
    // Of the two cells before the stand, the one nearer to the guest is chosen.
    EXPECT_EQ(from(cellAt(9, 11)), cellAt(9, 10));
    EXPECT_EQ(from(cellAt(11, 9)), cellAt(10, 9));
    const auto* turned = place(6, 9, kBreadStand, kStand, 1);
    // From here on this name hides the fixture's place, so further pieces have to be placed above
    // this line.
    const auto place = furniture.getActionTile(turned->getM_objectID(), npcGuest, cellAt(6, 11));
    EXPECT_EQ(place.point, cellAt(6, 10));
    EXPECT_EQ(place.face, 5);
}

TEST_F(FurnitureTest, SeatsChairsThatFaceATable) {
    auto* table = place<CFurnitureTable>(9, 9, 9000, 225, 1);
    EXPECT_FALSE(CFurnitureUtil::isAvailableTable(*table));
    auto* chair = place<CFurnitureSofa>(8, 9, kBreadStand, 226, 0);    // looks at it
    // The chairs stand on opposite sides of the table, so they need directions 0 and 2 to look at
    // it; with 1 this one is not counted.
    auto* turned = place<CFurnitureSofa>(10, 9, kBreadStand, 226, 1);  // past it
    EXPECT_TRUE(CFurnitureUtil::isAvailableSofa(*chair));
    EXPECT_FALSE(CFurnitureUtil::isAvailableSofa(*turned));
    EXPECT_EQ(CFurnitureUtil::getLinkedChairCountForTable(*table), 1);
    turned->setDirection(2);
    EXPECT_EQ(CFurnitureUtil::getLinkedChairCountForTable(*table), 2);
    EXPECT_EQ(CFurnitureUtil::getOppositeChair(chair), turned->getM_objectID());

    // Turns the chair from 0 to 3, away from the table, which makes it unavailable until all
    // chairs are arranged again.
    chair->messUpChair();
    EXPECT_EQ(chair->getDirection(), 3);
    EXPECT_FALSE(CFurnitureUtil::isAvailableSofa(*chair));
    furniture.arrangeAllChairFurniture();
    EXPECT_EQ(chair->getDirection(), 0);
}

// --- The popularity that decoration brings

TEST_F(FurnitureTest, DrawsMoreGuestsWithMoreDecoration) {
    const Ptr<DecoPop> pop = make<DecoPop>();
    const int most = pop->getPopPointMax();
    ASSERT_GT(most, 0);
    struct Case {
        int percentOfMost, percent, rate;
    };
    // Each case gives the points as a share of the maximum, then the percentage and rate expected.
    // The last one goes beyond the maximum: 150 percent of the points count as 100.
    for (const Case& one : {Case{0, 0, 0}, {25, 25, 50}, {50, 50, 100}, {75, 75, 200}, {150, 100, 300}}) {
        PlayerFloors::sharedData()->setMyDecoPoint(most * one.percentOfMost / 100, 0);
        EXPECT_EQ(pop->getPopPointPercent(), one.percent);
        EXPECT_EQ(pop->getPopPointDropRate(), one.rate);
    }
}

// --- Cells

TEST(FurnitureCells, KnowTheirNeighbours) {
    // One cell lies in an odd row and one in an even row, since the rows are staggered and the
    // column of a slanting neighbour depends on that. Going a step and asking for its direction
    // must give the same direction back.
    for (IntPoint cell : {IntPoint{5, 3}, IntPoint{5, 4}})
        for (int direction = 0; direction < 8; ++direction)
            EXPECT_EQ(CFurnitureUtil::getDirectionBetweenObjects(
                          cell, CFurnitureUtil::getTargetPoint(cell, static_cast<TileDirection>(direction))),
                      direction);
    // Cells that do not touch have no direction, which is told by -1.
    EXPECT_EQ(CFurnitureUtil::getDirectionBetweenObjects({5, 3}, {9, 9}), -1);
}

}  // namespace
