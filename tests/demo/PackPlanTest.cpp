// The shops that players begin with, on their maps: whoever enters must be able to reach every piece.
#include <algorithm>
#include <gtest/gtest.h>
#include <json/json.h>

#include <array>
#include <set>
#include <sstream>

#include "World.h"
#include "server/Neighbours.h"
#include "server/PlayerStates.h"
#include "server/Tables.h"

namespace {

using Cell = std::pair<int, int>;  // steps along a and b from the shop's far corner

// The map counts columns and rows of a staggered grid; the corner is at (25, 50).
Cell cellAt(int x, int y) {
    // In the grid y grows with a + b and x with half of b - a, rounded down. With the sum known,
    // each a gives another x, so the search finds at most one cell. (25, 51) is {0, 1} and (24,
    // 51) is {1, 0}.
    const int sum = y - 50;
    for (int a = -20; a <= 40; ++a) {
        const int b = sum - a, half = b - a;
        // Division in C++ cuts towards zero, so negative odd values are lowered by one first.
        // Otherwise -1 / 2 would be 0 and both of those cells would land on column 25.
        if (25 + (half >= 0 ? half / 2 : (half - 1) / 2) == x) return {a, b};
    }
    // Far outside any shop, so a piece off the grid can't pass for one on the floor.
    return {-99, -99};
}

// What can be reached on foot from the door, without stepping on a piece.
std::set<Cell> reachable(Cell from, int width, const std::set<Cell>& taken) {
    std::set<Cell> seen{from};
    std::vector<Cell> next{from};
    while (!next.empty()) {
        const Cell at = next.back();
        next.pop_back();
        for (const auto& [da, db] : std::array<Cell, 4>{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}}) {
            const Cell to{at.first + da, at.second + db};
            const bool inside = to.first >= 0 && to.second >= 0 && to.first < width && to.second < width;
            // A cell goes on the list only when it is new in seen, which keeps the walk from going
            // round in circles.
            if (inside && !taken.count(to) && seen.insert(to).second) next.push_back(to);
        }
    }
    return seen;
}

}  // namespace

// Of a beginning, or of a neighbour.
demo::Player playerCalled(const std::string& name) {
    // A fixed moment, so that the shops come out the same on every run.
    constexpr int64_t kNow = 1606016024;
    for (const demo::Neighbour& one : demo::everybody())
        if (one.name == name) return demo::shopOf(one, kNow);
    return demo::playerIn(name, kNow);
}

// The names also become test names, so they have to be unique and made of letters, digits and
// underscores.
std::vector<std::string> shops() {
    std::vector<std::string> names{"bakery", "new", "grown"};
    for (const demo::Neighbour& one : demo::everybody()) names.push_back(one.name);
    return names;
}

class PackPlan : public testing::TestWithParam<std::string> {};
INSTANTIATE_TEST_SUITE_P(Of, PackPlan, testing::ValuesIn(shops()), [](const auto& shop) { return shop.param; });

TEST_P(PackPlan, LeadsFromTheDoorToEveryPiece) {
    demo::Tables tables(builtWorld() / "cdn/patch_new/Plist");
    const demo::Player player = playerCalled(GetParam());
    const demo::Floor& ground = player.floors.at(0);
    // The floor is a square that grows with its level: level 1 gives 8 by 8 cells.
    const int width = ground.level + 7;
    Json::Value pieces;
    std::istringstream(ground.furniture) >> pieces;
    constexpr int kWall = 4;
    Json::Value onFloor(Json::arrayValue);
    // Pieces on the wall take up no floor and would otherwise seem to collide with what stands
    // below them.
    for (const Json::Value& piece : pieces)
        if (piece[3] != kWall) onFloor.append(piece);
    pieces = onFloor;

    // If no piece is a door this value stays, and the check for the back wall stops the test.
    Cell door{-1, -1};
    std::set<Cell> taken;
    constexpr int kStairs = 6;
    if (std::none_of(pieces.begin(), pieces.end(),
                     [](const Json::Value& piece) { return piece[3].asInt() == kStairs; }))
        for (int i = 0; i < 6; ++i) taken.insert({i % 3, width - 1 - i / 3});  // the game adds some
    for (const Json::Value& piece : pieces) {
        const Cell cell = cellAt(piece[0].asInt(), piece[1].asInt());
        if (piece[3].asInt() == 0)
            door = cell;
        else
            EXPECT_TRUE(taken.insert(cell).second) << piece;
        // A size above 10 holds columns and rows as two digits: 23 is 2 by 3, and 20 is 2 by 1.
        // Smaller sizes are a single row.
        const int size = piece[4].asInt(), columns = size > 10 ? size / 10 : size,
                  rows = size > 10 ? std::max(1, size % 10) : 1;
        const bool turned = piece[6].asInt() != 0;
        for (int part = 1; part < columns * rows; ++part) {
            const int column = part % columns, row = part / columns;
            // A piece extends from its cell towards smaller a and b, and turning it swaps the two.
            // Size 23 at {5, 5} covers a 4 to 5 and b 3 to 5, or turned a 3 to 5 and b 4 to 5.
            const Cell next{cell.first - (turned ? row : column), cell.second - (turned ? column : row)};
            EXPECT_TRUE(taken.insert(next).second) << piece;
        }
    }
    ASSERT_EQ(door.second, 0) << "the door stands in the back wall";

    const std::set<Cell> floor = reachable(door, width, taken);
    // The walk never enters a taken cell, so the two sets add up to the whole square only if each
    // free cell was reached, 64 for a width of 8.
    EXPECT_EQ(floor.size() + taken.size(), size_t(width * width)) << "a part of the floor is cut off";
    for (const Json::Value& piece : pieces) {
        const int type = piece[2].asInt();
        // A type without a row gives -1, which matches no kind and fails as well.
        EXPECT_EQ(tables.find("ShopItems", {{"ObjectNum", type}}).number("Kind", -1), piece[3].asInt()) << piece;
        // These need no place of the table.
        constexpr int kDoor = 0, kDecoration = 2, kTap = 200, kDriveThru = 207, kCorner = 223, kTable = 225,
                      kChair = 226;
        const std::set<int> alone{kDoor, kStairs, kDecoration, kTap, kDriveThru, kCorner, kTable, kChair};
        if (alone.count(piece[3].asInt())) continue;
        const Cell cell = cellAt(piece[0].asInt(), piece[1].asInt());
        const auto& places = tables.find("SISItems2", {{"ObjectNum", type}});
        int free = 0;
        for (const char* column : {"guest_action_tile", "clerk_action_tile"}) {
            const auto found = places.find(column);
            if (found == places.end()) continue;
            std::istringstream list(found->second);
            // Places are separated by ^, each with two steps from the piece's cell and a
            // direction. "1,0,2" at {3, 3} means {4, 3}; the direction is read only to check the
            // form.
            for (std::string place; std::getline(list, place, '^');) {
                int da = 0, db = 0, facing = 0;
                ASSERT_EQ(std::sscanf(place.c_str(), "%d,%d,%d", &da, &db, &facing), 3) << place;
                free += floor.count({cell.first + da, cell.second + db});
            }
        }
        // One reachable place is enough, whether it is meant for a guest or a clerk.
        EXPECT_GT(free, 0) << "nobody can stand at " << piece;
    }
}
