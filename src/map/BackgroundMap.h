// The cells of all floors, with what lies and stands on them, and the street in front of the shop.
//
// A cell has room for nine pieces of furniture. They are named by their object ids, -1 for none.
#pragma once

#include <array>

#include "core/Engine.h"
#include "data/furniture/FurnitureKind.h"
#include "map/MapGrid.h"

// Which place on a cell holds what.
namespace slot {
inline constexpr int kCount = 9;
inline constexpr int kMain = 0, kLivestock = 1, kWindow = 2, kInWall = 3, kInWallTurned = 4, kFront = 5;
inline constexpr int kMoving = 6, kMovingLivestock = 7, kMovingFront = 8;  // in decoration mode

// Where a kind of furniture stands, and where it is while it is moved.
constexpr int of(int kind, int direction) {
    switch (kind) {
        case kindWindow: return kWindow;
        case kindRug:
        case kindPlotFence: return kFront;
        case kindLivestock: return kLivestock;
        case kindWallIn: return direction ? kInWallTurned : kInWall;
        default: return kMain;
    }
}
constexpr int moving(int kind) {
    return kind == kindLivestock ? kMovingLivestock : kind == kindPlotFence ? kMovingFront : kMoving;
}
}  // namespace slot

class BackgroundMap : public Ref {
public:
    using Slots = std::array<int, slot::kCount>;
    static constexpr int kNoFurniture = -1;
    static constexpr IntPoint kShopOrigin{25, 50}, kFarmOrigin{125, 50};  // on the ground floor: their back corners
    static IntPoint shopCell(int a, int b);  // so many steps from there

    static constexpr int kBackCorner = 2998;  // the type of the post where the back walls meet

    // The street, laid around a shop of the present width. Its pieces get their sprites with `drawBackgroundFurniture`.
    void setBgTilesGarosu();
    void setBgBuildingsGarosu();

protected:
    BackgroundMap();

    // The tile of a cell in the street on which nothing is built.
    static int groundTile(IntPoint cell);
    // The tiles before the shop's front edges, for a shop so many cells wide.
    void layStreetFront(int size);

    MapGrid<int> m_tiles;  // tile ids
    MapGrid<Slots> m_furniture;

private:
    static int frontTile(int i, int j, int b);
    void putStreetPiece(int type, int kind, IntPoint cell, bool flipped = false);
    void removeStreetPiece(IntPoint cell);
    template <class Rows, class Types>
    void putRows(const Rows& rows, const Types& types, int kind);
    void setBgBuildingsGarosuBack();
    void setBgBuildingsGarosuFront();
    void setBgBuildingsGarosuMiddle();
    void delShopIntrudeBgObject();
    void setShopEndWall();
};
