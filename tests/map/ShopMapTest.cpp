/*
 * Pins down how the isometric shop map counts cells, turns points into cells, fills the tables of
 * its floors and sorts what stands there for drawing. Some tests ask the shared map or tile table
 * directly. The others build a DemoShop first and work through its map and scene. The drawing
 * tests put objects of their own on a floor's layer, let the scene reorder it, and then read the
 * drawing order back.
 */
#include "engine/Stage.h"
#include "map/CTileMng.h"
#include "map/DemoShop.h"
#include "map/GameIsoSprite.h"
#include "map/KivoUtilityMap.h"
#include "map/SimpleSortGameObject.h"
#include "state/player/PlayerFloors.h"

// --- Cells

TEST(ShopSteps, CountBothWaysAcrossTheStaggeredRows) {
    // A step along b goes one row down. It keeps x when it leaves an even row, (5, 4) to (5, 5),
    // and adds 1 to x when it leaves an odd one, (5, 5) to (6, 6). A step along a also goes one
    // row down, but to the other side: (5, 4) to (4, 5).
    EXPECT_EQ(KivoUtility::shiftPos(0, 1, 5, 4), (IntPoint{5, 5}));
    EXPECT_EQ(KivoUtility::shiftPos(0, 1, 5, 5), (IntPoint{6, 6}));
    EXPECT_EQ(KivoUtility::shiftPos(1, 0, 5, 4), (IntPoint{4, 5}));
    // One start is in an even row and one in an odd row, because the change of x depends on that.
    // The 15 × 15 shifts around each must come back unchanged, negative ones included.
    for (IntPoint from : {IntPoint{25, 50}, IntPoint{24, 51}})
        for (int a = -7; a <= 7; ++a)
            for (int b = -7; b <= 7; ++b)
                ASSERT_EQ(KivoUtility::arcShiftPos(from, KivoUtility::shiftPos(a, b, from)), (IntPoint{a, b}));
}

class ShopMapTest : public Stage {
protected:
    // The answer of fits is added as a number, so it should be a bool, or the sum would no longer
    // be a count of cells.
    int countCells(int floor, auto fits) {
        int count = 0;
        eachCell(floor, [&](int x, int y) { count += fits(x, y); });
        return count;
    }
};

TEST_F(ShopMapTest, ReadsCellsOutsideTheFloorAsEmptyOnes) {
    CIsometricMap& map = *CIsometricMap::sharedMap();
    // On floor 1, column 38 and row 98 are already outside, while floor 0 still has a cell at
    // (140, 109), which is written and read below.
    const IntPoint outside[] = {{-1, 0}, {0, -1}, {38, 0}, {0, 98}};
    for (IntPoint cell : outside) {
        // Writing comes first, so that the 0 and the -1 read afterwards show that the values were
        // dropped and not merely absent.
        map.setNewTile(cell.x, cell.y, 500, 1);
        map.insertFurnitureArray(cell.x, cell.y, 7, 0, 1);
        EXPECT_EQ(map.getTileArrayElement(cell.x, cell.y, 1), 0);
        EXPECT_EQ(map.getElementFurnitureArray(cell.x, cell.y, 0, 1), -1);
        EXPECT_FALSE(map.isRealShopTile(cell.x, cell.y, CIsometricMap::kOutside, 1));
    }
    map.setNewTile(140, 109, 500, 0);
    EXPECT_EQ(map.getTileArrayElement(140, 109, 0), 500);
    // kAllFloors is no floor that a tile can be stored on: the write is ignored and reading gives
    // 0.
    map.setNewTile(0, 0, 500, CIsometricMap::kAllFloors);
    EXPECT_EQ(map.getTileArrayElement(0, 0, CIsometricMap::kAllFloors), 0);
}

TEST_F(ShopMapTest, MarksTheShopAndTheWallsBehindIt) {
    CIsometricMap& map = *CIsometricMap::sharedMap();
    map.setCheckTile(1, 1);  // without a table a shop is 8 cells wide
    // 8 × 8 cells make the 64 of the shop. The walls follow two of its sides, 8 cells each, which
    // makes 16 because the corner where they meet is not counted.
    EXPECT_EQ(countCells(1, [&](int x, int y) { return map.getshopType(x, y, 1) == CIsometricMap::kShop; }), 64);
    EXPECT_EQ(countCells(1, [&](int x, int y) { return map.isRealShopWall(x, y, 1); }), 16);
    EXPECT_FALSE(map.isRealShopWall(25, 48, 1)) << "the corner between the walls";
    EXPECT_EQ(countCells(0, [&](int x, int y) { return map.isCharacterInShop(x, y, 0); }), 0);
}

// --- Points

TEST_F(ShopMapTest, FindsTheCellUnderEachTile) {
    DemoShop shop;
    eachCell(0, [&](int x, int y) {
        // The casts cut off fractions, and the shortened point must still fall into the cell it
        // came from.
        const Point at = CFurnitureUtil::getScreenPos(x, y, 0);
        ASSERT_EQ(shop.map.getTilePosFromMapPos(static_cast<int>(at.x), static_cast<int>(at.y)), (IntPoint{x, y}));
    });
    // Points far off the map are drawn in to its nearest corner cell. Row 0 is at the top, where y
    // is large.
    EXPECT_EQ(shop.map.getTilePosFromMapPos(-90000, 90000), (IntPoint{0, 0}));
    EXPECT_EQ(shop.map.getTilePosFromMapPos(90000, -90000), (IntPoint{140, 109}));

    // The view is scaled, so this also checks that the scale is taken out again on the way from
    // the screen to the map.
    shop.lookAt({25, 60}, 1.2f);
    const IntPoint ground = shop.map.getMapPosFromScrPos({320, 180}, 0);
    EXPECT_EQ(shop.map.getTilePosFromMapPos(ground.x, ground.y), (IntPoint{25, 60}));
    // The same point of the screen, read for floor 2, lies 162 lower on the map than for floor 0.
    EXPECT_EQ(shop.map.getMapPosFromScrPos({320, 180}, 2), (IntPoint{ground.x, ground.y - 162}));
}

TEST_F(ShopMapTest, NeverStepsOffTheGround) {
    struct Case {
        IntPoint from;
        int stepsB, stepsA;
        IntPoint to;
    };
    // Steps that would leave the map stay at the corner cell. From (25, 50), two steps of b lead
    // over (25, 51) to (26, 52), and two of a over (24, 51) to (24, 52). For a, -2 gives the same
    // cell as 2.
    const Case cases[] = {{{0, 0}, -3, 0, {0, 0}}, {{140, 109}, 5, 5, {140, 109}}, {{25, 50}, 2, 0, {26, 52}},
                          {{25, 50}, 0, 2, {24, 52}}, {{25, 50}, 0, -2, {24, 52}}};
    for (const Case& c : cases) EXPECT_EQ(CIsometricMap::getMapPosAddXY(c.from.x, c.from.y, c.stepsB, c.stepsA), c.to);
}

TEST_F(ShopMapTest, KeepsTheViewWithinTheStreet) {
    DemoShop shop;
    shop.lookAt({10, 23}, 1);  // the upper left corner: the view stops before it
    // The result is the part of the move that is still allowed, and each axis is cut by itself: at
    // this corner a positive x and a negative y become 0, while the rest passes unchanged.
    EXPECT_EQ(shop.map.GetModifiedPointWithMovedPoint({5, -5}), Point());
    EXPECT_EQ(shop.map.GetModifiedPointWithMovedPoint({5, 5}), (Point{0, 5}));
    EXPECT_EQ(shop.map.GetModifiedPointWithMovedPoint({-5, 5}), (Point{-5, 5}));
}

// --- Tiles

TEST_F(ShopMapTest, RegistersEachTileOnce) {
    CTileMng& tiles = *CTileMng::sharedMng();
    // The table is shared, so it is set up anew before the test expects id 5 to be free.
    tiles.init();
    EXPECT_TRUE(tiles.isDummyTile(5));
    EXPECT_EQ(tiles.getTileKind(5), KivoTile::kEmpty);
    EXPECT_TRUE(tiles.tileAdd(5, "Tile5", KivoTile::kFrame)) << "its sheet may come later";
    // The second call for an id is refused and the first name stays, as the next check shows.
    EXPECT_FALSE(tiles.tileAdd(5, "other", KivoTile::kFile));
    EXPECT_EQ(tiles.getTile(5)->getM_fileName(), "Tile5");
    EXPECT_EQ(tiles.getTileBitmap(5), nullptr);
    // kTiles is one past the last id. Such ids can be asked about without harm, but nothing can be
    // registered under them.
    for (int id : {-1, CTileMng::kTiles}) {
        EXPECT_FALSE(tiles.tileAdd(id, "x", 2));
        EXPECT_TRUE(tiles.isDummyTile(id));
        EXPECT_EQ(tiles.getTileKind(id), 0);
        EXPECT_EQ(tiles.getTile(id), nullptr);
    }
}

TEST_F(ShopMapTest, LaysTheStreetBeforeAShopOfAnySize) {
    DemoShop shop;
    struct Case {
        int size, edge, corner;
    };
    // Sizes 12 and 20 get the same tiles. Sizes 22 and 23 share another edge and differ at the
    // corner.
    for (const Case& c : {Case{12, 340, 342}, Case{20, 340, 342}, Case{22, 343, 344}, Case{23, 343, 342}}) {
        // The size has to be set before the street is laid, since the choice of tiles and their
        // places follow from it.
        PlayerFloors::sharedData()->setM_shopSizeX(c.size, 0);
        shop.map.setBgTilesGarosu();
        // Counts from the shop's own first cell, so an index equal to the size is the first one
        // past the shop.
        const auto tile = [&](int a, int b) {
            const IntPoint cell = CIsometricMap::shopCell(a, b);
            return shop.map.getTileArrayElement(cell.x, cell.y, 0);
        };
        EXPECT_EQ(tile(c.size, 3), c.edge) << c.size;
        EXPECT_EQ(tile(c.size, c.size), c.corner) << c.size;
        // Tiles alternate with the row. Size 12 gives 16 % 2 = 0, hence 28 and 124; size 23 gives
        // 27 % 2 = 1, hence 32 and 128.
        const int row = 4 * ((c.size + 4) % 2);
        EXPECT_EQ(tile(1, c.size + 4), 25 + 3 + row) << "one may walk there";
        EXPECT_EQ(tile(2, c.size + 4), 124 + row);
    }
    for (IntPoint corner : {IntPoint{10, 23}, IntPoint{42, 109}})
        EXPECT_NE(shop.map.getTileSprite(corner.x, corner.y, 0), nullptr) << "the view is held by it";
}

// --- Depth

namespace {

// Something on the map with a letter for a name.
struct Thing : GameObject {
    Thing(char letter, eObjectType type, IntPoint cell) : letter(letter), type(type), cell(cell) {}
    int getIso_Y() override { return cell.y; }
    GameIsoSprite* getIso_Sprite() override { return nullptr; }
    eObjectType getObjectType() override { return type; }
    Point getTilePos() override { return cell.point(); }

    char letter;
    eObjectType type;
    IntPoint cell;
};

}  // namespace

TEST_F(ShopMapTest, DrawsWhatStandsFurtherForwardLater) {
    DemoShop shop;
    Node* floor = shop.scene->getLayerIso(0);
    // order() casts each child to a GameIsoSprite around a Thing and does not check the result, so
    // nothing else may remain on this layer.
    floor->removeChildren();
    std::vector<Ptr<Thing>> things;
    const auto put = [&](char letter, eObjectType type, IntPoint cell) {
        things.push_back(make<Thing>(letter, type, cell));
        floor->add(make<GameIsoSprite>(things.back()));
    };
    // Lets the scene sort the layer the given number of times, then joins the letters from the one
    // drawn first, at the back, to the one drawn last.
    const auto order = [&](int frames) {
        for (int i = 0; i < frames; ++i) shop.scene->reorderObjectInShop();
        std::string letters;
        for (Node* child : floor->drawingOrder())
            letters += dynamic_cast<Thing*>(static_cast<GameIsoSprite*>(child)->getGameObject())->letter;
        return letters;
    };
    using enum eObjectType;
    // On one cell: a fence before everything, then people, an animal, a table, and the window at the back.
    const IntPoint cell{25, 60};
    put('F', kinds5And48, cell);
    put('P', character, cell);
    put('W', window, cell);
    put('A', livestock, cell);
    EXPECT_EQ(order(3), "WAPF");
    // Rows from the back to the front, and from right to left within a row.
    put('5', furniture, {25, 61});
    put('1', character, {30, 59});
    put('2', furniture, {20, 59});
    // The row decides before the type does: both things of row 59 come before all of row 60.
    // Within row 59, x = 30 is drawn before x = 20. One pass is enough, and further passes must
    // change nothing.
    EXPECT_EQ(order(1), "12WAPF5");
    EXPECT_EQ(order(5), "12WAPF5");
}

// They are wider than a piece of wall.
TEST_F(ShopMapTest, CutsNobodyOffAtTheEdgeOfAPieceOfWall) {
    DemoShop shop;
    Node* floor = shop.scene->getLayerIso(0);
    const auto isWall = [](Node* child) {
        // Children that are not furniture give null here and so do not count as wall.
        const auto* piece = dynamic_cast<Furniture*>(dynamic_cast<GameIsoSprite&>(*child).getGameObject());
        return piece && piece->getKind() == kindWall;
    };
    // The first two stand outside, behind the walls, where no wall may be drawn before them. The
    // last two stand on the shop's first cells, where no wall may be drawn after them.
    for (const auto& [x, y] : {std::pair{6, -1}, {-2, 6}, {6, 0}, {0, 6}}) {
        const Ptr<Thing> person = make<Thing>('P', eObjectType::character, CIsometricMap::shopCell(x, y));
        const auto picture = make<GameIsoSprite>(person);
        floor->add(picture);
        shop.scene->reorderObjectInShop();
        const auto& order = floor->drawingOrder();
        const auto place = std::ranges::find(order, picture);
        // Without any wall on the layer, both none_of checks below would pass and prove nothing.
        ASSERT_TRUE(std::ranges::any_of(order, isWall));
        const bool isInside = std::min(x, y) >= 0;
        EXPECT_TRUE(isInside ? std::none_of(place, order.end(), isWall) : std::none_of(order.begin(), place, isWall))
            << x << ", " << y;
        // Leaves the layer as it was, so that the next person is sorted without this one.
        picture->removeFromParent();
    }
}
