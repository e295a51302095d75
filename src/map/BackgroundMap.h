// The cells of all floors, with what lies and stands on them, and the street in front of the shop.
//
// A cell has room for nine pieces of furniture. They are named by their object ids, -1 for none.
#pragma once

#include <array>

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "map/MapGrid.h"

// Which place on a cell holds what.
namespace slot {
inline constexpr int kCount = 9;
inline constexpr int kMain = 0, kLivestock = 1, kWindow = 2, kInWall = 3, kInWallTurned = 4, kFront = 5;
inline constexpr int kMoving = 6, kMovingLivestock = 7, kMovingFront = 8;  // in decoration mode
}  // namespace slot

class BackgroundMap : public Ref {
public:
    using Slots = std::array<int, slot::kCount>;
    static constexpr int kNoFurniture = -1;

    // The street, laid around a shop of the present width. Its pieces get their sprites with `drawBackgroundFurniture`.
    void setBgTilesGarosu() NOT_BUILT();
    void setBgBuildingsGarosu() NOT_BUILT();

protected:
    BackgroundMap();

    // Makes a street piece by its type and puts it in the cell's main place.
    void putStreetPiece(int type, int kind, IntPoint cell, bool flipped = false);

    MapGrid<int> m_tiles;          // tile ids
    MapGrid<Slots> m_furniture;

private:
    void setBgBuildingsGarosuBack();
    void setBgBuildingsGarosuFront();
    void setBgBuildingsGarosuMiddle();
    void delShopIntrudeBgObject();
    void setShopEndWall();
    void removeStreetPiece(IntPoint cell);
};
