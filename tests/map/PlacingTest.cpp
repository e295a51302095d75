/*
 * Places, lifts, removes and reloads furniture and checks that the map's cells and the furniture
 * manager tell the same story. The cells hold ids, which idAt() reads and piece() turns into
 * objects, while at() translates shop cells a and b into those of the map. Changes go through the
 * map, which has to keep both sides in step. Later tests save and restore the layout, switch
 * between floors and enlarge the shop.
 */
#include "engine/Stage.h"
#include "map/CTileMng.h"
#include "map/DemoShop.h"
#include "map/KivoUtilityMap.h"
#include "map/Layout.h"
#include "map/furniture/FurnitureStaffed.h"
#include "state/player/PlayerFloors.h"

// Furniture on the map of the demo world's first shop, 12 cells wide.
class PlacingTest : public Stage {
protected:
    // Gives the new piece's id, or -1 if the map refuses it.
    int place(int a, int b, int type, int kind, int size = 1, int direction = 0, int floor = 0) {
        const IntPoint cell = at(a, b);
        return shop.map.setNewFurnitureByType(cell.x, cell.y, type, direction, size, kind, true, false, floor);
    }
    IntPoint at(int a, int b) const { return CIsometricMap::shopCell(a, b); }
    // An empty cell gives -1. A cell has several slots, and without a slot the one for ordinary
    // pieces is read.
    int idAt(int a, int b, int slot = 0, int floor = 0) const {
        return shop.map.getElementFurnitureArray(at(a, b).x, at(a, b).y, slot, floor);
    }
    Furniture* piece(int id) const { return furniture.getFurniture(id); }
    bool canWalk(int a, int b) const { return shop.map.isWalkable(at(a, b).x, at(a, b).y, -1, 0); }
    // Counts cells, not pieces, by the beginning of a name, so "Furniture29" takes in
    // "Furniture2984" as well.
    int countNames(int floor, const std::string& start) {
        int count = 0;
        eachCell(floor, [&](int x, int y) {
            const Furniture* piece = furniture.getFurnitureByTileXY(x, y, 0, floor);
            count += piece && piece->name().starts_with(start);
        });
        return count;
    }

    DemoShop shop;
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
};

TEST_F(PlacingTest, KeepsWhatStandsOnACellAndRefusesTheNewcomer) {
    // Taken beforehand, because the demo shop is already furnished.
    const size_t pieces = furniture.getM_furnitureObjectIDList().size();
    const int stand = place(8, 8, 22006, 33);
    ASSERT_GE(stand, 0);
    EXPECT_EQ(place(8, 8, 23001, 8), -1);
    EXPECT_EQ(idAt(8, 8), stand);
    EXPECT_EQ(furniture.getM_furnitureObjectIDList().size(), pieces + 1) << "the newcomer is gone";
}

TEST_F(PlacingTest, StandsABlockOnAllItsCells) {
    const int stairs = idAt(2, 11);
    ASSERT_NE(piece(stairs), nullptr) << "the first floor's stairs come by themselves";
    for (int row = 0; row < 2; ++row)
        for (int column = 0; column < 3; ++column) {
            // The block runs from its main part at (2, 11) towards smaller a and b: row 1, column
            // 2 is cell (0, 10) with image 35005.
            const Furniture* part = piece(idAt(2 - column, 11 - row));
            ASSERT_NE(part, nullptr);
            EXPECT_EQ(part->imageNumber(), 35000 + row * 3 + column);
            // The main part is known by its own id, the others by the id of the main part they
            // point to.
            EXPECT_EQ(part->isMainFurniture() ? part->getM_objectID() : part->getMainFurniture(), stairs);
        }
    shop.map.removeFurnitureByObjectID(idAt(0, 10));  // any of its parts takes all away
    EXPECT_EQ(idAt(2, 11), -1);
    EXPECT_EQ(idAt(1, 10), -1);
    EXPECT_EQ(piece(stairs), nullptr);
}

TEST_F(PlacingTest, OpensTheWallBehindTheDoor) {
    EXPECT_EQ(shop.map.getDoorCount(), 1);
    EXPECT_EQ(shop.map.getDoorOpenPosition(false), at(6, 0));
    // Inside is row 0, outside is -1, the row in which the walls stand.
    EXPECT_EQ(shop.map.getDoorOpenPosition(true), at(6, -1));
    for (int a : {5, 6, 7}) {
        EXPECT_TRUE(canWalk(a, 0)) << "the door and its wings";
        EXPECT_TRUE(canWalk(a, -1));
    }
    EXPECT_FALSE(canWalk(3, -1)) << "a wall";
    EXPECT_TRUE(canWalk(4, 4));
    EXPECT_FALSE(canWalk(3, 3)) << "the counter";
    place(5, 5, 1201, 0);
    EXPECT_EQ(idAt(5, 5), -1) << "a door needs a wall";
}

TEST_F(PlacingTest, LiftsAPieceThatIsMovedAndPutsItDownAgain) {
    const int counter = idAt(3, 3);
    // The scene has to be decorating before a piece is selected for moving.
    shop.scene->setGameState(GameScene::kDecorating);
    shop.map.setSelectFurniture(counter);
    // The id changes slots within its cell: the main one becomes free for others while the piece
    // hangs in kMoving.
    EXPECT_EQ(idAt(3, 3), -1);
    EXPECT_EQ(idAt(3, 3, slot::kMoving), counter);
    EXPECT_LT(piece(counter)->getM_sprite()->opacity(), 255);
    // Lifting alone is not yet a move.
    EXPECT_FALSE(shop.map.isFurnitureMoved());
    shop.map.changeDepthFurnitureArray(at(3, 3).x, at(3, 3).y, counter, slot::kMain, 0);
    EXPECT_EQ(idAt(3, 3), counter);
}

// Along the walls, in the corner, and in a row.
TEST_F(PlacingTest, LeavesWhoeverWorksAtAPieceRoomInTheShop) {
    constexpr int kOven = 12003, kKind = 13;
    for (const IntPoint cell : {IntPoint{0, 0}, {0, 5}, {0, 6}, {0, 7}, {9, 0}, {10, 0}, {11, 0}, {8, 8}})
        for (int direction : {0, 1}) {
            const int id = place(cell.x, cell.y, kOven, kKind, 1, direction);
            const auto* oven = dynamic_cast<const FurnitureStaffed*>(piece(id));
            ASSERT_TRUE(oven);
            const auto baker = oven->getActionTileData(0);
            ASSERT_TRUE(baker);
            EXPECT_TRUE(shop.map.isRealShopTile(baker->cell.x, baker->cell.y, CIsometricMap::kShop, 0) &&
                        shop.map.isFurnitureEmptyArea(baker->cell.x, baker->cell.y, 0))
                << cell.x << ", " << cell.y << ", turned " << direction;
            // The oven with direction 1 stays. So the ones at (0, 5), (0, 6) and (0, 7) come to
            // stand side by side, and the later ones have less room for their baker.
            if (direction == 0) shop.map.removeFurnitureByObjectID(id);
        }
}

TEST_F(PlacingTest, HangsOneWallpaperOnAllWalls) {
    shop.map.setWallAll(10507, 0);
    int walls = 0;
    eachCell(0, [&](int x, int y) {
        // Leaves this cell only, as the loop's body is a function of its own.
        if (!shop.map.isRealShopWall(x, y, 0)) return;
        const Furniture* wall = furniture.getFurnitureByTileXY(x, y, 0, 0);
        ASSERT_NE(wall, nullptr);
        EXPECT_EQ(wall->getType(), 10507);
        EXPECT_TRUE(wall->getM_sprite()->isRunning());
        // x = 25 divides the two walls, and the picture is mirrored on one of them.
        EXPECT_EQ(wall->getM_sprite()->isFlipX(), x >= 25);
        ++walls;
    });
    // Two walls of 12 cells.
    EXPECT_EQ(walls, 24);
}

TEST_F(PlacingTest, ListsWhatTheSaveTellsOf) {
    int walls = 0, others = 0;
    for (const PlacedFurniture& one : shop.map.SearchAllShopFurniture(0, CIsometricMap::kShop)) {
        // Kind 4 is a wall.
        one.kind == 4 ? ++walls : ++others;
        EXPECT_NE(one.type, BackgroundMap::kBackCorner);
    }
    EXPECT_EQ(walls, 24);
    // The stairs cover six cells but are listed once, by their main part.
    EXPECT_EQ(others, 8) << "the door, carts, the counter, four stands and the stairs";
    // 12 × 12 cells.
    EXPECT_EQ(shop.map.SerchAllShopTile(0).size(), 144u);
}

TEST_F(PlacingTest, BringsEachPieceBackAsItWasSaved) {
    constexpr int kPlant = 23301, kBench = 22006, kWindow = 1, kRug = 5, kPlot = 45;
    place(9, 0, kBench, kWindow);
    place(0, 9, kBench, kWindow, 1, 1);
    // Plant and rug share this cell, in different slots, so the layout has to keep both.
    place(4, 9, kPlant, 2);
    place(4, 9, kBench, kRug);
    place(7, 9, kBench, 7, 2, 1);
    place(9, 5, kBench, 7, 32, 1);
    const IntPoint field = KivoUtility::shiftPos(5, 5, CIsometricMap::kFarmOrigin);
    shop.map.setNewFurnitureByType(field.x, field.y, kBench, 0, 33, kPlot, true, false, 0);
    // Saved before anything is cleared; the comparison at the end needs these texts.
    const std::string inShop = furnitureLayout(0, CIsometricMap::kShop),
                      onFarm = furnitureLayout(0, CIsometricMap::kFarm);

    // Empties the shop as for a fresh start: first the sprites, while their pieces still exist,
    // then the pieces, then the map. The shop's area is marked out before loading, because the
    // pieces are put down on it.
    shop.map.RemoveSpriteAllTileFurniture(false);
    furniture.furnitureInit();
    shop.map.MapDataInit();
    shop.map.setCheckTile(5, 0);
    shop.map.setCheckTileFarm(1);
    shop.scene->getM_furnitureData()->setFurnitureData(inShop, 0, true);
    shop.scene->getM_furnitureData()->setFurnitureData(onFarm, 0, false);
    shop.load(0);
    EXPECT_EQ(furnitureLayout(0, CIsometricMap::kShop), inShop);
    EXPECT_EQ(furnitureLayout(0, CIsometricMap::kFarm), onFarm);
    EXPECT_NE(idAt(4, 9, slot::kFront), -1);
    EXPECT_EQ(piece(idAt(4, 9))->getType(), kPlant);
}

TEST_F(PlacingTest, HidesTheGroundShopFromAboveButNotTheStreet) {
    shop.open(1, 2);
    shop.load(1);
    const Furniture* counter = piece(idAt(3, 3));
    shop.map.setFocusedFloor(1);
    EXPECT_TRUE(shop.scene->getLayerIso(0)->isVisible());
    EXPECT_FALSE(counter->getM_sprite()->isVisible());
    // Working out the visibility anew must not bring the ground shop back.
    shop.map.setIsometricMapVisiblility();
    EXPECT_FALSE(counter->getM_sprite()->isVisible());
    EXPECT_TRUE(CTileMng::sharedMng()->getM_batchNodeBackgroundBack()->isVisible());
    // The names with 297 and 2984 also begin with 29, so they are added on the right side; 24
    // front walls and 3 posts remain.
    EXPECT_EQ(countNames(0, "Furniture29"), 24 + 3 + countNames(0, "Furniture297") + countNames(0, "Furniture2984"))
        << "front walls along both sides, and three posts";
    EXPECT_EQ(countNames(1, "expand"), 2);
    EXPECT_GT(countNames(1, "fence"), 0);

    shop.map.setFocusedFloor(-1);
    EXPECT_FALSE(shop.scene->getLayerIso(0)->isVisible());
    // The fence is taken away with the view from above, not just hidden.
    EXPECT_EQ(countNames(1, "fence"), 0);

    shop.map.setFocusedFloor(0);
    EXPECT_TRUE(counter->getM_sprite()->isVisible());
    EXPECT_TRUE(shop.scene->getLayerIso(0)->isVisible());
    EXPECT_FALSE(shop.scene->getLayerIso(1)->isVisible());
}

TEST_F(PlacingTest, GrowsTheShop) {
    PlayerFloors& player = *PlayerFloors::sharedData();
    // Level and size come first, since the map is extended by what the player owns.
    player.setM_shopLevel(6, 0);
    player.setM_shopSizeX(13, 0);
    player.setM_shopSizeY(13, 0);
    // The signs of the old level go before those of the new one are put up: 5 remain, then 10
    // stand.
    shop.map.delFlowerFence(5);
    EXPECT_EQ(countNames(0, "expand"), 5) << "the farm's sign stays";
    shop.map.setCheckTile(6, 0);
    shop.map.createTileAndWallByExtend(6, 0);
    shop.map.setFlowerFence(6);
    EXPECT_EQ(countNames(0, "expand"), 10);
    // From 12 to 13 cells a side: the walls in row and column -1 have to reach cell 12, and row a
    // = 12 becomes part of the shop.
    for (int i = 0; i < 13; ++i) {
        EXPECT_EQ(furniture.getFurnitureKind(idAt(i, -1)), 4) << i;
        EXPECT_EQ(furniture.getFurnitureKind(idAt(-1, i)), 4) << i;
        EXPECT_TRUE(shop.map.isShopTileArea(at(12, i).x, at(12, i).y, CIsometricMap::kShop, 0)) << i;
    }
    EXPECT_EQ(piece(idAt(13, -1))->getType(), 2985);
    EXPECT_EQ(piece(idAt(-1, 13))->getType(), 2986);

    // Both ids are noted before the move, to show that the same pieces turn up one cell further
    // on.
    const int stairs = idAt(2, 11), front = shop.map.stairsFront(*piece(stairs))->getM_objectID();
    shop.map.moveMovingwalkByExpand(0);
    EXPECT_EQ(idAt(2, 12), stairs) << "the stairs stay at the shop's edge";
    EXPECT_EQ(idAt(2, 13), front);
    EXPECT_EQ(piece(idAt(0, 11))->getMainFurniture(), stairs);
    // The block now covers rows 12 and 11, so row 10 is free again.
    EXPECT_EQ(idAt(0, 10), -1);

    std::vector<int> grown, anew;
    // Collects the ground tiles outside shop and farm in a fixed order, so two lists can be
    // compared cell by cell.
    const auto street = [this](std::vector<int>& tiles) {
        eachCell(0, [&](int x, int y) {
            if (!shop.map.getshopType(x, y, 0)) tiles.push_back(shop.map.getTileArrayElement(x, y, 0));
        });
    };
    street(grown);
    // Lays the street afresh, which has to give what the enlargement left behind.
    shop.map.setBgTilesGarosu();
    street(anew);
    EXPECT_EQ(grown, anew) << "after a restart it looks the same";
}
