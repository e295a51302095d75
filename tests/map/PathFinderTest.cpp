// Ways across a floor of the test's own making.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "engine/Log.h"
#include "engine/Random.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/AStar.h"

namespace {

constexpr int kMeadow = 22, kRock = 0;  // tiles
constexpr int kUpstairs = 1;            // 38 × 98 cells

// Tests work on the upper floor, which starts as one open meadow; rocks are the obstacles. AStar
// keeps what it has read of the layout, so a change of tiles takes effect only after
// resetMapInfo(), which lay() and block() call themselves.
class PathFinderTest : public testing::Test {
protected:
    PathFinderTest() {
        engine::printLog(false);
        map.MapDataInit();
        lay(kMeadow);
    }

    void lay(int tile) {
        eachCell(kUpstairs, [&](int x, int y) { map.setNewTile(x, y, tile, kUpstairs); });
        AStar::resetMapInfo();
    }
    void block(std::initializer_list<IntPoint> cells) {
        for (IntPoint cell : cells) map.setNewTile(cell.x, cell.y, kRock, kUpstairs);
        AStar::resetMapInfo();
    }
    // The way runs backwards, from the goal to the first step, and leaves out the start.
    static std::vector<IntPoint> way(IntPoint from, IntPoint to) { return AStar(from, to, kUpstairs).getSolve(); }

    CIsometricMap& map = *CIsometricMap::sharedMap();
};

// The same search, step by step: breadth first, and round no corner that is blocked.
std::vector<IntPoint> plainWay(IntPoint from, IntPoint to) {
    const auto isFree = [](IntPoint at) {
        // The bounds are tested first, so isWalkable() is not asked about cells outside the floor.
        return gridSize(kUpstairs).has(at.x, at.y) && CIsometricMap::sharedMap()->isWalkable(at.x, at.y, -1, kUpstairs);
    };
    std::map<std::pair<int, int>, IntPoint> reachedFrom{{{from.x, from.y}, from}};
    std::vector<IntPoint> queue{from};
    for (size_t i = 0; i < queue.size() && queue[i] != to; ++i) {
        const IntPoint here = queue[i];
        for (int direction = 0; direction < 8; ++direction) {
            const IntPoint next = CFurnitureUtil::getTargetPoint(here, static_cast<TileDirection>(direction));
            const IntPoint steps = KivoUtility::arcShiftPos(here, next);
            // The two cells beside a diagonal step. For a straight step with steps (1, 0) the
            // second of them is here itself, which is let through because a start need not be
            // free.
            const IntPoint corner[] = {KivoUtility::shiftPos(steps.x, 0, here),
                                       KivoUtility::shiftPos(0, steps.y, here)};
            const bool isPassable = std::all_of(std::begin(corner), std::end(corner),
                                                [&](IntPoint beside) { return beside == here || isFree(beside); });
            // try_emplace keeps the first entry for a cell, so it is queued once and remembers a
            // shortest way back.
            if (isFree(next) && isPassable && reachedFrom.try_emplace({next.x, next.y}, here).second)
                queue.push_back(next);
        }
    }
    std::vector<IntPoint> way;
    for (IntPoint at = to; at != from; at = reachedFrom[{at.x, at.y}]) {
        // Only the goal can be missing, as the cells on the way back were entered when they were
        // reached. No way gives an empty list.
        if (!reachedFrom.contains({at.x, at.y})) return {};
        way.push_back(at);
    }
    return way;
}

}  // namespace

TEST_F(PathFinderTest, TakesTheWayWithTheFewestSteps) {
    engine::seedRandom(3);
    const auto any = [] { return IntPoint{engine::randomBetween(0, 37), engine::randomBetween(0, 97)}; };
    for (int rocks : {0, 20, 35}) {  // percent
        lay(kMeadow);
        eachCell(kUpstairs, [&](int x, int y) {
            // With 20, the values 0 to 19 of 100 become rock; with 0 none do.
            if (engine::randomBetween(0, 99) < rocks) map.setNewTile(x, y, kRock, kUpstairs);
        });
        AStar::resetMapInfo();
        for (int i = 0; i < 30; ++i) {
            const IntPoint from = any(), to = any();
            // The two differ here: AStar gives the cell itself, plainWay() an empty list.
            if (from == to) continue;
            ASSERT_EQ(way(from, to), plainWay(from, to)) << rocks << " " << i;
        }
    }
}

TEST_F(PathFinderTest, KnowsWhenThereIsNoWay) {
    const IntPoint here{10, 20};
    EXPECT_EQ(way(here, here), std::vector{here});
    // x ends at 37, so 38 is the first column outside.
    EXPECT_TRUE(way(here, {38, 20}).empty());
    EXPECT_TRUE(way({-1, 0}, here).empty());

    // A cell shut in by rocks: one more cell to walk on opens it, for this search alone.
    const IntPoint shut{20, 40};
    std::vector<IntPoint> ring;
    for (int direction = 0; direction < 8; ++direction)
        ring.push_back(CFurnitureUtil::getTargetPoint(shut, static_cast<TileDirection>(direction)));
    for (IntPoint rock : ring) block({rock});
    EXPECT_TRUE(way(here, shut).empty());
    AStar finder(here, shut, kUpstairs);
    // Opens one rock of the ring for this finder. As the way is listed from the goal, that cell
    // has to come second, right after the shut one.
    finder.SetOccupideTile(ring[0].x, ring[0].y);
    ASSERT_GT(finder.getSolve().size(), 2u);
    EXPECT_EQ(finder.getSolve()[1], ring[0]);
    EXPECT_TRUE(way({10, 22}, shut).empty());

    // Changes the tile without block(), so nothing is reset and the old layout still holds.
    map.setNewTile(ring[1].x, ring[1].y, kMeadow, kUpstairs);
    EXPECT_TRUE(way({10, 22}, shut).empty()) << "the layout is read once";
    AStar::resetMapInfo();
    EXPECT_FALSE(way({10, 22}, shut).empty());
}

// The walls inside the upper floor stand on the edges of cells.
TEST_F(PathFinderTest, GoesRoundAWall) {
    constexpr int kSlots[] = {3, 4};
    constexpr TileDirection kBehind[] = {TileDirection::downRight, TileDirection::downLeft};
    for (int turned : {0, 1}) {
        // Takes away the wall of the round before, which would otherwise lengthen this way too.
        CFurnitureMng::sharedMng()->init();
        const IntPoint here{20, 40}, behind = CFurnitureUtil::getTargetPoint(here, kBehind[turned]);
        const int id = CFurnitureMng::sharedMng()->furnitureCreateByFurnitureType(0, 0, here.x, here.y, turned, 1,
                                                                                  kindWallIn, kUpstairs);
        ASSERT_NE(id, -1);
        // Set before the reset, since the search reads the walls when it reads the layout.
        CFurnitureMng::sharedMng()->getFurniture(id)->m_tileSlot = kSlots[turned];
        AStar::resetMapInfo();
        // Past its end, not over it and not round its corners.
        EXPECT_EQ(way(here, behind).size(), 3u);
        EXPECT_EQ(way(behind, here).size(), 3u);
        EXPECT_EQ(AStar(here, behind, 0).getSolve().size(), 0u) << "another floor";
    }
}
