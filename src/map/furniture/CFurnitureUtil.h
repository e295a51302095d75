// What the map, the furniture, its users and decoration mode all ask: the geometry of cells, and what a kind is.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "map/IntPoint.h"

class Furniture;

// A neighbour of a cell. The first four share an edge with it: up-left is back along `b`, up-right back along `a`.
enum class TileDirection { upLeft, upRight, downRight, downLeft, up, down, left, right };

class CFurnitureUtil {
public:
    // --- Points of the map layer
    static Point getScreenPos(int x, int y, int floor);               // of a tile
    static Point getScreenPosForFurniture(int x, int y, int floor);   // of what stands on it
    static IntPoint getTargetPoint(IntPoint cell, TileDirection direction);

    // --- Kinds
    static bool isBakingFurniture(int kind) { return kind >= 11 && kind <= 19; }
    static bool isStandFurniture(int kind) { return kind >= 31 && kind <= 39; }
    static bool isTrainFurniture(int kind) { return kind == 217; }
    static bool isHarvestFurniture(int kind) { return kind == 43 || kind == 44 || kind == 46 || kind == 47; }
    static bool isSitOnFurniture(int kind) { return kind == 53 || kind == 226; }
    static bool isStorageFurniture(int kind) { return kind >= 202 && kind <= 206; }
    static bool isFunctionalFurniture(int kind) {
        return kind == 8 || isBakingFurniture(kind) || isStandFurniture(kind) || kind == 52 || kind == 200 ||
               isStorageFurniture(kind) || kind == 217 || kind == 225 || kind == 226;
    }

    // --- Pieces
    static bool isEdgeWallFurniture(const Furniture& piece);          // the corner between the back walls
    static bool isUsableFurniture(const Furniture& piece) NOT_BUILT(true);
    static bool getIsCanChangeDirection(int id, int direction, bool checkTiles) NOT_BUILT(true);
};
