// What the map, the furniture, its users and decoration mode all ask: the geometry of cells, and what a kind is.
#pragma once

#include <string>

#include "core/Engine.h"
#include "data/furniture/FurnitureKind.h"
#include "map/IntPoint.h"

class CFurnitureSofa;
class CFurnitureTable;
class Furniture;

// A neighbour of a cell. The first four share an edge with it: up-left is back along `b`, up-right back along `a`.
enum class TileDirection { upLeft, upRight, downRight, downLeft, up, down, left, right };

class CFurnitureUtil {
public:
    // --- Points of the map layer
    static Point getScreenPos(int x, int y, int floor);              // of a tile
    static Point getScreenPosForFurniture(int x, int y, int floor);  // of what stands on it
    static IntPoint getTargetPoint(IntPoint cell, TileDirection direction);
    static int getDirectionBetweenObjects(IntPoint from, IntPoint to);  // a TileDirection; -1: no neighbour
    // Where a piece goes that is bound to one that moves from `base` to `newBase`.
    static IntPoint getLinkedFurniturePointByBaseMove(IntPoint linked, IntPoint base, IntPoint newBase);

    // --- Kinds
    static constexpr bool isBakingFurniture(int kind) { return ::isBakingFurniture(kind); }
    static constexpr bool isFactoryFurniture(int kind) { return kind >= kindFreeze && kind <= kindFresh; }
    static constexpr bool isStandFurniture(int kind) { return ::isStandFurniture(kind); }
    static constexpr bool isSpecialFurniture(int kind) { return kind == kindSpecialRecipe; }
    static constexpr bool isTrainFurniture(int kind) { return kind == kindTraining; }
    static constexpr bool isStorageFurniture(int kind) { return kind >= kindStorage && kind <= kindLastStorage; }
    static constexpr bool isHarvestFurniture(int kind) {
        return kind == kindField || kind == kindTree || kind == kindLivestock || kind == kindBoat;
    }
    static constexpr bool isTreeFurniture(int kind) { return kind == kindTree; }
    static constexpr bool isPlayZoneFurniture(int kind) { return kind == kindPlayZone; }
    static constexpr bool isSitOnFurniture(int kind) { return kind == kindPlayZone || kind == kindChair; }
    static constexpr bool isOneTileWallFuncFurniture(int kind) { return kind == kindWallRest; }
    static constexpr bool isTwoTileWallFuncFurniture(int kind) { return kind == kindBeverage; }
    static constexpr bool isHasOccupiedArea(int kind) {
        return (kind >= kindGrain && kind <= kindFreeze) || kind == kindCounter || isStorageFurniture(kind) ||
               kind == kindChair;
    }
    static constexpr bool isFunctionalFurniture(int kind) {
        return kind == kindCart || isBakingFurniture(kind) || isStandFurniture(kind) || kind == kindCounter ||
               kind == kindBeverage || isStorageFurniture(kind) || kind == kindTraining || kind == kindTable ||
               kind == kindChair;
    }
    static constexpr bool isInstallLimitFuniture(int kind) {
        return kind == kindRug || kind == kindSpecialRecipe || kind == kindCart || isBakingFurniture(kind) ||
               isStandFurniture(kind) || (kind >= kindField && kind <= kindPlot) || kind == kindBoat ||
               kind == kindCounter || kind == kindPlayZone;
    }
    static constexpr bool isDessertFurniture(int) { return false; }  // none at present

    // --- Pieces
    static bool isEdgeWallFurniture(const Furniture& piece);                // the corner between the back walls
    static bool isBgObjectBench(const Furniture& piece);                    // the bench in the street
    static bool isUsableFurniture(const Furniture& piece);                  // there is room for who uses it
    static bool isTouchFurnitureByAlpha(const Furniture& piece, Point at);  // its picture is there
    static bool getIsRotatableFurniture(int id);
    static bool getIsCanChangeDirection(int id, int direction, bool checkTiles);

    // --- Tables and the chairs around them
    static bool isAvailableSofa(const Furniture& chair);   // it faces a table
    static bool isAvailableTable(const Furniture& table);  // a chair faces it
    static CFurnitureTable* getPairTableFurniture(const Furniture& chair, bool keepPart);
    static int getLinkedChairCountForTable(CFurnitureTable& table);  // and tells the table which
    static bool hasPairSofaWithoutDirection(const Furniture& table);
    static int getOppositeChair(const Furniture* chair);  // its object id; -1: none
    static CFurnitureSofa* getChairForConfusedFight(const Furniture& chair);
    static int getChairForDragGuest(int tableId);

    // --- How many may stand
    static int getAnimalInstallCount(int subKind);
    static bool isLimitForFuncFuniture(int kind, int floor);  // the player's level allows no more
    static int getFurnitureInstCapaByComplexity(int floor);

    // --- What a kind is called and looks like in the shop; empty for most
    static std::string getFuncFurnitureName(int kind);
    static std::string getFuncFurnitureIconPath(int kind);

    // --- Signs and buildings of the street, by the name of their picture
    static bool isDeliveryZoneLockSign(const std::string& name);
    static int getDeliveryZoneLvByFurName(const std::string& name);
    static bool isRivalRankSign(const std::string& name);
    static int getRivalRankByFurName(const std::string& name);
    static bool isLaboratoryBuilding(const std::string& name);

    // --- All at once
    static void collectAllPlayZoneRewards(int floor);
    static void workingAllPlayZone(int floor);
    static bool checkFarmFieldWorkingOnTutorial();  // something grows on a field
};
