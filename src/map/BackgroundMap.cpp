#include "map/BackgroundMap.h"

#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "state/player/PlayerFloors.h"

namespace {

constexpr BackgroundMap::Slots kFreeCell = {-1, -1, -1, -1, -1, -1, -1, -1, -1};
constexpr IntPoint kShop = BackgroundMap::kShopOrigin, kFarm = BackgroundMap::kFarmOrigin;

// --- The ground

constexpr int kPavement = 22, kFarmGround = 50, kWater = 193;
constexpr int kFirstLawn = 111, kLawns = 8;   // with and without flowers
constexpr int kFirstPatch = 194;

struct Area {
    int left, top, right, bottom;
    constexpr bool has(IntPoint at) const { return at.x >= left && at.x <= right && at.y >= top && at.y <= bottom; }
};
constexpr Area kStreet{7, 23, 42, 109};
constexpr IntPoint kCorners[] = {{10, 23}, {110, 33}, {139, 99}};  // of what the player may see
// One picture, a tile on each of these.
constexpr IntPoint kPatch[] = {{12, 81}, {12, 82}, {13, 82}, {13, 83}, {11, 83}, {14, 84},
                               {12, 83}, {13, 84}, {13, 85}, {12, 84}, {12, 85}, {13, 86}};

// The ways, in steps from the shop's origin.
struct Way {
    Area area;
    int tile;
};
constexpr Way kWays[] = {
    {{-6, -6, 33, -2}, kPavement},    // behind the shop, from its door to the edge of the map
    {{-6, -2, -4, 99}, kPavement},    // from there round the shop to the street before it
    {{-6, -24, -3, -7}, kPavement},   // and out of the town
    {{21, -1, 21, 28}, kPavement},    // on both sides of the hedge
    {{22, -1, 22, 28}, 172}, {{23, -1, 23, 28}, 129}, {{24, -1, 24, 28}, 126}, {{25, -1, 25, 28}, 171},
};

// 0 beside the ways.
int wayTile(IntPoint steps) {
    for (const Way& way : kWays)
        if (way.area.has(steps)) return way.tile;
    return 0;
}

// Always the same for a cell, without a pattern that one would see.
int variety(int x, int y) {
    return static_cast<int>((static_cast<unsigned>(x) * 73 ^ static_cast<unsigned>(y) * 151) >> 2);
}

// --- What stands on it

// What a street piece looks like goes by the remainder of its type.
enum Look { kCreamHouse, kMintHouse, kTree, kAppleTree, kBush, kFlowers, kLamp, kBench, kLooks };

// A row of equal pieces, in steps from the shop's origin.
struct PieceRow {
    Look look;
    IntPoint first, step;
    int count;
};

// Above the pavement and beyond the way round the shop; nobody walks behind these.
constexpr PieceRow kBehind[] = {
    {kMintHouse, {1, -12}, {10, 0}, 4},  {kCreamHouse, {6, -12}, {10, 0}, 3}, {kTree, {4, -14}, {5, 0}, 7},
    {kAppleTree, {-1, -19}, {5, 0}, 7},  {kLamp, {-1, -8}, {5, 0}, 7},        {kFlowers, {1, -8}, {5, 0}, 7},
    {kCreamHouse, {-13, -3}, {0, 1}, 1}, {kTree, {-9, -1}, {0, 6}, 6},        {kAppleTree, {-12, 2}, {0, 6}, 5},
    {kBush, {-8, 1}, {0, 6}, 5},         {kBench, {-8, 4}, {0, 12}, 3},       {kFlowers, {-8, 10}, {0, 12}, 2},
    {kTree, {-15, 3}, {0, 5}, 5},
};

// Below the shop at its largest, nearest to the player.
constexpr PieceRow kBefore[] = {
    {kTree, {27, 4}, {0, 6}, 5},       {kAppleTree, {30, 1}, {0, 7}, 4},  {kBush, {26, 7}, {0, 6}, 4},
    {kFlowers, {30, 5}, {0, 7}, 3},    {kTree, {3, 33}, {8, 0}, 3},       {kBush, {0, 32}, {8, 0}, 3},
    {kMintHouse, {15, 36}, {9, 0}, 1}, {kAppleTree, {7, 35}, {12, 0}, 2}, {kCreamHouse, {24, 31}, {9, 0}, 1},
    {kFlowers, {21, 33}, {9, 0}, 1},
};

// Types whose pictures lie in the sheet of each layer, from the first on.
struct TypeRange {
    int first, last;
};
constexpr TypeRange kBackTypes[] = {{2013, 2721}};
constexpr TypeRange kFrontTypes[] = {{2002, 2012}, {2722, 2757}, {2767, 2769}};

// Hedges, lamps and benches along the ways.
struct StreetPiece {
    int type;
    IntPoint cell;
    bool flipped = false;
};
constexpr StreetPiece kMiddle[] = {
    {2760, {21, 30}}, {2762, {27, 42}}, {2760, {23, 44}}, {2765, {24, 47}},
    {2761, {25, 47}}, {2765, {26, 49}, true}, {2765, {28, 53}, true}, {2765, {30, 56}, true},
    {2761, {13, 69}, true}, {2763, {14, 72}}, {2766, {12, 74}, true}, {2765, {15, 74}, true},
    {2765, {10, 75}}, {2763, {11, 75}}, {2759, {15, 75}}, {2765, {13, 76}, true},
    {2758, {16, 76}}, {2758, {16, 77}}, {2759, {17, 78}}, {2765, {8, 79}},
    {2758, {17, 79}}, {2758, {18, 80}}, {2761, {7, 81}, true}, {2759, {18, 81}},
    {2766, {7, 82}}, {2758, {19, 82}}, {2758, {19, 83}}, {2759, {20, 84}},
    {2758, {20, 85}}, {2758, {21, 86}}, {2759, {21, 87}}, {2758, {22, 88}},
    {2758, {22, 89}}, {2759, {23, 90}}, {2758, {23, 91}}, {2758, {24, 92}},
    {2759, {24, 93}}, {2758, {25, 94}},
};

}  // namespace

BackgroundMap::BackgroundMap() : m_furniture(kFreeCell) {}

// --- Tiles

IntPoint BackgroundMap::shopCell(int a, int b) { return KivoUtility::shiftPos(a, b, kShopOrigin); }

int BackgroundMap::groundTile(IntPoint cell) {
    const int way = wayTile(KivoUtility::arcShiftPos(kShop, cell));
    return way ? way : kFirstLawn + variety(cell.x, cell.y) % kLawns;
}

void BackgroundMap::setBgTilesGarosu() {
    const auto lay = [this](IntPoint cell, int kind) { m_tiles.set(cell.x, cell.y, 0, kind); };
    for (int y = kStreet.top; y <= kStreet.bottom; ++y)
        for (int x = kStreet.left; x <= kStreet.right; ++x) lay({x, y}, groundTile({x, y}));
    for (size_t i = 0; i < std::size(kPatch); ++i) lay(kPatch[i], kFirstPatch + static_cast<int>(i));
    for (IntPoint corner : kCorners) lay(corner, kFarmGround);
    layStreetFront(PlayerFloors::sharedData()->getM_shopSizeX(0));
    for (int b = 0; b <= 21; ++b) {
        for (int a = 0; a <= 21; ++a) lay(KivoUtility::shiftPos(a, b, kFarm), kFarmGround);
        lay(KivoUtility::shiftPos(-5, b, kFarm), kWater);  // where the boats lie
    }
}

// The tile of the street before the shop, `i` cells along it and `j` across.
int BackgroundMap::frontTile(int i, int j, int b) {
    constexpr int kAny = -1;
    struct Rule {
        int i, fromJ, toJ, tile;
    };
    static constexpr Rule kRules[] = {
        {0, 0, 2, 171},  {0, 3, 3, 173},  {0, 6, 6, 121},  {1, 0, 0, 175},    {1, 1, 2, 172},    {1, 3, 3, 122},
        {20, 0, 0, 174}, {20, 1, 5, 171}, {20, 6, 6, 132}, {kAny, 0, 0, 120}, {kAny, 6, 6, 119},
    };
    for (const Rule& rule : kRules)
        if ((rule.i == i || rule.i == kAny) && j >= rule.fromJ && j <= rule.toJ) return rule.tile;
    const bool walkable = j == 5 || (j >= 3 && i >= 3 && i % 3 == 0);
    return (walkable ? 25 : 124) + i % 4 + 4 * (b % 2);
}

void BackgroundMap::layStreetFront(int size) {
    const auto lay = [this](int a, int b, int kind) {
        const IntPoint cell = shopCell(a, b);
        m_tiles.set(cell.x, cell.y, 0, kind);
    };
    for (int i = 0; i <= 20; ++i)
        for (int j = 0; j <= 6; ++j) lay(i - 2, size + 1 + j, frontTile(i, j, size + 1 + j));
    lay(-3, size + 6, 28 + 4 * (size % 2));

    // The step that ends the shop's floor; the widest shops reach the lawn's own edge.
    for (int i = 0; i < size; ++i) {
        lay(size, i, size == 22 || size == 23 ? 343 : 340);
        lay(i, size, 341);
    }
    lay(size, size, size == 22 ? 344 : 342);
    if (size == 24)
        for (int b = 0; b <= size; ++b) lay(size + 1, b, groundTile(shopCell(size + 1, b)));
}

// --- Pieces

void BackgroundMap::putStreetPiece(int type, int kind, IntPoint cell, bool flipped) {
    Slots* slots = m_furniture.cell(cell.x, cell.y, 0);
    if (!slots) return;
    (*slots)[slot::kMain] =
        CFurnitureMng::sharedMng()->furnitureCreate(type, "Furniture" + std::to_string(type), kind, flipped);
}

void BackgroundMap::removeStreetPiece(IntPoint cell) {
    Slots* slots = m_furniture.cell(cell.x, cell.y, 0);
    if (!slots) return;
    CFurnitureMng& furniture = *CFurnitureMng::sharedMng();
    if (Furniture* piece = furniture.getFurniture((*slots)[slot::kMain])) {
        furniture.deleteObjectFromList(piece);
        (*slots)[slot::kMain] = kNoFurniture;
    }
}

template <class Rows, class Types>
void BackgroundMap::putRows(const Rows& rows, const Types& types, int kind) {
    int next[kLooks];
    for (int look = 0; look < kLooks; ++look) next[look] = std::begin(types)->first;
    // Each piece is a type of its own: the next that looks so.
    const auto typeOf = [&](Look look) {
        for (const TypeRange& range : types)
            for (int type = std::max(next[look], range.first); type <= range.last; ++type)
                if (type % kLooks == look) {
                    next[look] = type + 1;
                    return type;
                }
        return 0;
    };
    for (const PieceRow& row : rows)
        for (int i = 0; i < row.count; ++i) {
            const IntPoint cell = shopCell(row.first.x + i * row.step.x, row.first.y + i * row.step.y);
            const bool isInSight = cell.x >= kStreet.left && cell.x <= kStreet.right && cell.y >= kStreet.top + 3 &&
                                   cell.y < kStreet.bottom;
            if (!isInSight || m_furniture.at(cell.x, cell.y, 0)[slot::kMain] != kNoFurniture) continue;
            if (const int type = typeOf(row.look)) putStreetPiece(type, kind, cell);
        }
}

void BackgroundMap::setBgBuildingsGarosu() {
    setBgBuildingsGarosuMiddle();
    setBgBuildingsGarosuBack();
    setBgBuildingsGarosuFront();
    delShopIntrudeBgObject();
    setShopEndWall();
}

void BackgroundMap::setBgBuildingsGarosuBack() { putRows(kBehind, kBackTypes, kindStreetBack); }

void BackgroundMap::setBgBuildingsGarosuFront() { putRows(kBefore, kFrontTypes, kindStreetFront); }

void BackgroundMap::setBgBuildingsGarosuMiddle() {
    for (const StreetPiece& piece : kMiddle) putStreetPiece(piece.type, kindStreetMiddle, piece.cell, piece.flipped);
}

// What lies where the shop, its walls or the street before it now are.
void BackgroundMap::delShopIntrudeBgObject() {
    const int size = PlayerFloors::sharedData()->getM_shopSizeX(0);
    for (int a = -1; a <= size; ++a)
        for (int b = -1; b <= size; ++b)
            if (b != -1 || (a != -1 && a != size)) removeStreetPiece(shopCell(a, b));
    if (size == 20 || size == 21)
        for (int b = 7; b <= 14; ++b) removeStreetPiece(shopCell(22, b));
    for (int a = -2; a <= 19; ++a)
        for (int b = size + 1; b <= size + 6; ++b) removeStreetPiece(shopCell(a, b));
}

// The posts where the back walls meet and end.
void BackgroundMap::setShopEndWall() {
    const int size = PlayerFloors::sharedData()->getM_shopSizeX(0);
    putStreetPiece(kBackCorner, kindStreetMiddle, shopCell(-1, -1));
    putStreetPiece(2985, kindStreetMiddle, shopCell(size, -1));
    putStreetPiece(2986, kindStreetMiddle, shopCell(-1, size));
}
