/*
 * Reads short JSON layouts into the tile and furniture messages and checks which entries are kept,
 * in what order, and what is added to them. Each message keeps its entries by floor, so a floor is
 * given with each layout. A new layout takes the place of the floor's earlier one, unless
 * furniture is told not to replace. The shop size and the checked tile live in shared objects and
 * are set before the layouts that need them.
 */
#include <gtest/gtest.h>

#include "map/CIsometricMap.h"
#include "map/cMsgFurnitureData.h"
#include "map/cMsgTileMap.h"
#include "state/player/PlayerFloors.h"

TEST(Layout, ReadsTilesAndSkipsWhatIsNoNumber) {
    cMsgTileMap tiles;
    // A string is passed over and the numbers behind it move up, so the first entry reads as 30,
    // 52, 1. An entry with two numbers still counts and has type 0.
    tiles.setTileMap(R"([[30,"x",52,1],[31,52],[32,52,3]])", 0);
    ASSERT_EQ(tiles.size(0), 3);
    EXPECT_EQ(tiles.getTileInfoByIdx(0, 0)->y, 52);
    EXPECT_EQ(tiles.getTileInfoByIdx(1, 0)->type, 0);
    tiles.removeTileData(0, 0);
    // Index 7 is past the end and removes nothing. After the one real removal the others move
    // down: 31 is at index 0 and index 2 gives null.
    tiles.removeTileData(7, 0);
    EXPECT_EQ(tiles.getTileInfoByIdx(0, 0)->x, 31);
    EXPECT_EQ(tiles.getTileInfoByIdx(2, 0), nullptr);
    EXPECT_EQ(tiles.size(1), 0);
    // A layout that cannot be parsed empties the floor instead of leaving the two earlier tiles
    // there.
    tiles.setTileMap("[[30", 0);
    EXPECT_EQ(tiles.size(0), 0);
}

TEST(Layout, GivesStairsToTheFloorsThatLackThem) {
    PlayerFloors::sharedData()->setM_shopSizeX(10, 0);
    cMsgFurnitureData pieces;
    struct Case {
        int floor;
        const char* layout;
        bool replace;
        int count;
    };
    // The cases build on each other. One piece and the stairs given to it make 2; adding a piece
    // without replacing makes 3, since the floor has its stairs already. A layout with its own
    // stairs (32 in the fifth place) stays at 1. Floor 1 gets stairs even when empty, floors 2 and
    // -1 get none.
    for (const Case& c : {Case{0, "[[1,2,3,4,1,0,0]]", true, 2}, Case{0, "[[1,2,3,4,1,0,0]]", false, 3},
                          Case{0, "[[1,2,3,6,32,0,0]]", true, 1}, Case{1, "[]", true, 1}, Case{2, "[]", true, 0},
                          Case{-1, "[]", true, 0}}) {
        pieces.setFurnitureData(c.layout, c.floor, c.replace);
        EXPECT_EQ(pieces.size(c.floor), c.count) << c.floor << " " << c.layout;
    }
    pieces.setFurnitureData("[]", 0, true);
    EXPECT_EQ(pieces.getFurnitureDataByIdx(0, 0)->x, 28);
    EXPECT_EQ(pieces.getFurnitureDataByIdx(0, 0)->y, 61);
}

// Whoever visits a friend would lose his game to the friend's broken shop.
TEST(Layout, SkipsWhatNoMapHasRoomFor) {
    cMsgFurnitureData pieces;
    // The first entry is kept. The next six differ from it in one number each, which is out of
    // range: x -1, y 110, a last number of 4 or -1, a fifth number of 2147483647 or -22. The
    // stairs are the second piece.
    pieces.setFurnitureData("[[1,2,3,4,1,0,0],[-1,2,3,4,1,0,0],[1,110,3,4,1,0,0],[1,2,3,4,1,0,4],[1,2,3,4,1,0,-1],"
                            "[1,2,3,4,2147483647,0,0],[1,2,3,4,-22,0,0],[1,2,3,6,32,0,3]]",
                            0, true);
    EXPECT_EQ(pieces.size(0), 2);
    cMsgTileMap tiles;
    tiles.setTileMap("[[30,52,1],[38,52,1],[30,98,1],[30,-1,1]]", 1);
    EXPECT_EQ(tiles.size(1), 1);
}

TEST(Layout, KeepsTheWallpaperThatIsNewerThanTheFarm) {
    CIsometricMap::sharedMap()->setCheckTile(1, 0);
    cMsgFurnitureData pieces;
    pieces.setFurnitureData("[[25,49,10507,4,1,0,1],[28,60,35000,6,32,0,0]]", 0, true);
    // Both layouts have a piece at 25, 49. The one that was there first stays, so 10503 is
    // dropped, two and two make three, and 25000 lands at index 2.
    pieces.setFurnitureData("[[25,49,10503,4,1,0,1],[125,60,25000,45,1,0,0]]", 0, false);
    ASSERT_EQ(pieces.size(0), 3);
    EXPECT_EQ(pieces.getFurnitureDataByIdx(0, 0)->type, 10507);
    EXPECT_EQ(pieces.getFurnitureDataByIdx(2, 0)->type, 25000);
}
