// The shop map: which cells of the building belong to the shop or the farm, what lies and stands on them, and their
// sprites. There is one.
//
// A cell is (x, y): column and row of a staggered grid, whose odd rows lie half a tile to the right. Inside the shop one
// counts along two axes from its back corner: `a` runs down-left, `b` down-right; see `KivoUtility::shiftPos`. Floors are
// -1 to 2, each drawn 81 points above the one below.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "map/BackgroundMap.h"
#include "map/KivoSpriteMap.h"

class AStar;
class CFurnitureMng;
class CTileMng;
class Furniture;
class GCharacter;
class GCharacterManager;
class GameScene;

// A floor tile that the player laid.
struct KivoTileData {
    int x = 0, y = 0, floor = 0, kind = 0;
};

// A piece as the decoration save lists it.
struct PlacedFurniture {
    int x = 0, y = 0, type = 0, kind = 0, size = 0, slot = 0, direction = 0;
};

class CIsometricMap : public BackgroundMap {
public:
    static constexpr IntPoint kShopOrigin{25, 50}, kFarmOrigin{125, 50};  // on the ground floor
    static constexpr int kAllFloors = 100;                 // a focus, no floor
    static constexpr int kEveryOpenFloor = -100;
    static constexpr float kFloorHeight = 81;              // points
    enum Area { kOutside = 0, kShop = 1, kFarm = 2, kAnyArea = 3 };

    static CIsometricMap* sharedMap();

    // --- Life (CIsometricMap.cpp). `init` comes once for each shop floor, before any tile or furniture.
    void init(GameScene* scene, int width, int height, float tileWidth, float tileHeight) NOT_BUILT();
    void MapDataInit() NOT_BUILT();                                    // empty grids
    void deleteInfo() NOT_BUILT();                                     // forgets which cells are shop, farm and wall
    void initDataStruct() NOT_BUILT();
    void setCharacterManager(GCharacterManager* manager) { m_characterManager = manager; }
    CFurnitureMng* getM_furnitureMng() const { return m_furnitureMng; }
    int getWidth() const { return m_width; }
    int getHeight() const { return m_height; }

    // --- Cells (CIsometricMapGrids.cpp)
    int getshopType(int x, int y, int floor) const { return m_area.at(x, y, floor); }     // an Area
    int GetValueTileCheckArrayWithX(int x, int y, int floor) const { return getshopType(x, y, floor); }
    int getTileArrayElement(int x, int y, int floor) const { return m_tiles.at(x, y, floor); }
    void setNewTile(int x, int y, int kind, int floor) { m_tiles.set(x, y, floor, kind); }
    void setTileAll(int kind, int area, int floor) NOT_BUILT();
    void setPreTileKind(int x, int y, int floor) { m_preTileKind = getTileArrayElement(x, y, floor); }
    int getPreTileKind() const { return m_preTileKind; }
    bool isRealShopWall(int x, int y, int floor) const { return m_wall.at(x, y, floor) == 1; }
    bool isRealShopTile(int x, int y, int area, int floor) const NOT_BUILT(false);
    bool isShopTileArea(int x, int y, int area, int floor) const NOT_BUILT(false);   // and has a shop floor tile
    bool isShopArea(int x, int y, int area, int floor) const NOT_BUILT(false);       // or has a wall on it
    bool isCharacterInShop(int x, int y, int floor) const NOT_BUILT(false);          // or on its wall
    static bool isShopFloorTile(int kind) NOT_BUILT(false);

    int getElementFurnitureArray(int x, int y, int slot, int floor) const NOT_BUILT(0);
    bool insertFurnitureArray(int x, int y, int id, int slot, int floor) NOT_BUILT(false);
    void removeFurnitureArray(int x, int y, int id, int floor) NOT_BUILT();
    int spliceFurnitureArray(int x, int y, int slot, int floor) NOT_BUILT(0);    // answers what was there
    int getLengthFurnitureArray(int x, int y, int floor) const NOT_BUILT(0);     // how many pieces stand there
    bool isFurnitureEmptyArea(int x, int y, int floor) const NOT_BUILT(false);       // the main place is free
    bool isTileCanSetFurniture(int x, int y, int floor) const { return isFurnitureEmptyArea(x, y, floor); }
    bool isWallTile(int x, int y, int floor) const NOT_BUILT(false);

    void setCheckTile(int shopLevel, int floor) NOT_BUILT();                    // marks the shop and its walls
    void setCheckTileFarm(int farmLevel) NOT_BUILT();
    void setOuterTile(int floor) NOT_BUILT();
    void initAccessableTile() NOT_BUILT();
    // Whether a path leads there. Cells found unreachable are remembered until the layout changes; with an `occupant`,
    // the target counts as held by that character, and nothing is looked up.
    bool checkAccessableTile(int fromX, int fromY, int toX, int toY, int floor, int occupant = -1) NOT_BUILT(false);

    // --- Points (CIsometricMapPoints.cpp). Map points are those of the map layer.
    void SetScreenPosWithPosX(float x, float y) { m_start = {-x, -y}; }
    Point screenStart() const { return m_start; }
    Size tileSize() const { return m_tileSize; }
    IntPoint getMapPosFromScrPos(Point screen, int floor) const NOT_BUILT({});
    IntPoint getTilePosFromMapPos(int x, int y) const NOT_BUILT({});              // of the ground floor, clamped to it
    IntPoint getNextMapPosFromTilePos(IntPoint cell) const NOT_BUILT({});         // where somebody on the cell is drawn
    // The cell after steps along b, back or forth, and then forward along a; it never leaves the ground floor.
    static IntPoint getMapPosAddXY(int x, int y, int stepsB, int stepsA) NOT_BUILT({});
    Point getTilePoint(int x, int y) const NOT_BUILT({});
    KivoSpriteMap* getTileSprite(int x, int y, int floor) const NOT_BUILT(nullptr);
    KivoSpriteMap* getShopTileKivoSpriteMap(int x, int y, int floor) const NOT_BUILT(nullptr);

    bool isSpriteInVisibleArea(const Node* sprite, int floor) const NOT_BUILT(false);
    bool isSpriteInVisibleAreaCharac(const Node* sprite, int floor) const NOT_BUILT(false);
    void setIsometricMapVisiblility() NOT_BUILT();                              // hides what lies outside the window
    Point GetRealPositionWithMapObject(const Node* sprite, int floor = 0) const NOT_BUILT({});  // in the world
    Point GetRealPositionWithCharacter(const Node* sprite, int floor) const NOT_BUILT({});      // above its head, for balloons

    void setFirstLastTile(int area) NOT_BUILT();                                // the corners that the view stays within
    Point GetModifiedPointWithMovedPoint(Point drag) const NOT_BUILT({});
    void SetMapLayerPositionByScale() NOT_BUILT();

    // --- Tiles and floors (CIsometricMapTiles.cpp)
    void Tileload() NOT_BUILT();
    void mapTileload(int floor) NOT_BUILT();
    void loadTile(int id) NOT_BUILT();
    void MapDataLoad(int floor) NOT_BUILT();
    void MapDataLoadForVisitFriend(int floor) NOT_BUILT();
    void createBackgroundObjects(bool skip) NOT_BUILT();
    bool drawBackgroundFurniture(bool = true) NOT_BUILT(false);
    void drawAllTile(int floor) NOT_BUILT();
    void TileCreate(int kind, Point at, int x, int y, int floor) NOT_BUILT();
    void addShopTile(const KivoTileData& tile) { m_pendingShopTiles.push_back(tile); }
    void clearShopTiles() { m_pendingShopTiles.clear(); }
    void ShopTileSetting() NOT_BUILT();                                         // lays the tiles added
    void patchShopTile(bool, int floor) NOT_BUILT();                            // default tiles where the shop has none
    std::vector<KivoTileData> SerchAllShopTile(int floor) NOT_BUILT({});
    int getAllShopTileNum() const NOT_BUILT(0);
    void reloadShopTiles(int floor) NOT_BUILT();                                // or kEveryOpenFloor
    const std::vector<Ptr<KivoSpriteMap>>& getM_arrayTiles() const { return m_arrayTiles; }
    const std::vector<Ptr<KivoSpriteMap>>& shopTileSprites() const { return m_shopTileSprites; }

    int m_focusedFloor = 0;                                         // -1 to 2, or kAllFloors
    void setFocusedFloor(int floor) NOT_BUILT();
    static void setVisibleByTag(Node* layer, int tag, bool visible) NOT_BUILT();
    static int m_getFloorTag(int floor) NOT_BUILT(0);

    void removeBgBuildingAll() NOT_BUILT();
    void deleteTiles() NOT_BUILT();
    void deleteShopFurnitures() NOT_BUILT();
    void RemoveSpriteAllTileFurniture(bool all) NOT_BUILT();

    // --- Furniture (CIsometricMapFurniture.cpp, CIsometricMapSelection.cpp)
    void furnitureCreate(int id, Point at, int z, int x, int y, int floor) NOT_BUILT();   // its sprite
    // Makes a piece with all its parts and places it: its object id, or -1.
    int setNewFurnitureByType(int x, int y, int type, int direction, int size, int kind, bool set, bool preview,
                              int floor) NOT_BUILT(0);
    bool setNewFurniture(int x, int y, int id, int direction, bool set, bool preview, int floor) NOT_BUILT(false);
    void furnitureSettingFirst(int x, int y, int type, int direction, int kind, int size, int floor) NOT_BUILT();   // walls
    void furnitureSettingSecond(int x, int y, int type, int direction, int kind, int size, int floor) NOT_BUILT();  // the others
    void PatchShopFurniture(int floor) NOT_BUILT();                             // walls where the shop lacks them
    void drawShopFurniture(int floor) NOT_BUILT();
    bool isFurnitureDrawn() const { return m_isFurnitureDrawn; }
    void changeDepthFurnitureArray(int x, int y, int id, int newSlot, int floor) NOT_BUILT();
    // Takes a piece off the map and deletes it. Street pieces leave their own node with `background`.
    void removeFurnitureProcessing(Furniture* piece, bool background, int kind = 2) NOT_BUILT();
    void removeFurnitureByObjectID(int id) NOT_BUILT();                         // with all its parts
    void removeFurnitureSpriteFromMap(Sprite* sprite, int floor) NOT_BUILT();

    void setSelectFurniture(int id) NOT_BUILT();
    void setSelectedFurnitureOpacity(int opacity) NOT_BUILT();
    void setSelectedFurnitureDirection() NOT_BUILT();
    void resetSelectedFurnitureDirection(int id) NOT_BUILT();
    bool isChangeMousePos(int x, int y) const NOT_BUILT(false);
    bool isFurnitureMoved() const NOT_BUILT(false);
    bool isRotatableTile(int x, int y, int slot, int floor) const NOT_BUILT(false);
    bool isCanMoveFurnitureAtTile(int x, int y, int kind, int floor) const NOT_BUILT(false);
    int getMainFurniture(int id) const NOT_BUILT(0);

    std::vector<PlacedFurniture> SearchAllShopFurniture(int floor, int area) const NOT_BUILT({});
    std::vector<Furniture*> searchAllShopDecoFurniture() const NOT_BUILT({});
    std::vector<int> searchAllShopDecoFurnitureObjectNum(int floor, int area) const NOT_BUILT({});  // types
    int getFurnitureType(int id) const NOT_BUILT(0);
    int getFurnitureSize(int id) const NOT_BUILT(0);

    bool getM_isFurnitureSelected() const { return m_isFurnitureSelected; }
    void setM_isFurnitureSelected(bool on) { m_isFurnitureSelected = on; }
    int getM_selectedFurnitureID() const { return m_selectedFurnitureID; }    // -1: none
    void setM_selectedFurnitureID(int id) { m_selectedFurnitureID = id; }
    bool getM_isFurnitureclicked() const { return m_isFurnitureclicked; }
    void setM_isFurnitureclicked(bool on) { m_isFurnitureclicked = on; }
    bool getM_isFurnitureValidLocation() const { return m_isFurnitureValidLocation; }
    void setM_isFurnitureValidLocation(bool on) { m_isFurnitureValidLocation = on; }
    bool getM_isPreWallExist() const { return m_preWall.has_value(); }
    void setM_isPreWallExist(bool on) { if (!on) m_preWall.reset(); }
    bool getM_tileClicked() const { return m_tileClicked; }
    void setM_tileClicked(bool on) { m_tileClicked = on; }
    int getM_firstFurnitureTileX() const { return m_firstFurnitureTile.x; }
    int getM_firstFurnitureTileY() const { return m_firstFurnitureTile.y; }
    void setM_firstFurnitureTileX(int x) { m_firstFurnitureTile.x = x; }
    void setM_firstFurnitureTileY(int y) { m_firstFurnitureTile.y = y; }
    int getM_firstFurnitureDirection() const { return m_firstFurnitureDirection; }
    void setM_firstFurnitureDirection(int direction) { m_firstFurnitureDirection = direction; }

    // --- Pictures that are still to be downloaded (CIsometricMapDownloads.cpp)
    static bool defaultResourceDownload() NOT_BUILT(false);
    static bool loadTileResourceDownload(int id, bool queue, Callback<> done) NOT_BUILT(false);        // true: wait for it
    static int loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue,
                                             Callback<> done) NOT_BUILT(0);                        // how many are missing
    static int loadFurniture(int kind, int type, int imageNumber, int size) NOT_BUILT(0);

    // --- Walking and doors (CIsometricMapWalking.cpp)
    static bool isWalkableTileNum(int tileKind) NOT_BUILT(false);
    bool isWalkable(int x, int y, int characterIndex, int floor) const NOT_BUILT(false);
    bool isCharacterExist(int x, int y, int floor) const NOT_BUILT(false);
    void setCharacterObjectIDFromTile(int characterIndex, int x, int y, bool = true) NOT_BUILT();
    bool isGuestTargetingOK(IntPoint cell, int floor) const NOT_BUILT(false);
    IntPoint getRandomShopTilePosForCharac(int floor) const NOT_BUILT({});
    IntPoint getNearShopTilePosForCharac(int x, int y, int floor) const NOT_BUILT({});  // (x, y) itself when none is free
    std::vector<int> getDoorsObjectID() const NOT_BUILT({});
    int getDoorObjectIdForAI() const NOT_BUILT(0);                               // the shop's door; -1: none
    std::optional<IntPoint> getDoorOpenPosition(bool inside) const NOT_BUILT({});
    int getDoorOpenPosX() const NOT_BUILT(0);
    int getDoorOpenPosY() const NOT_BUILT(0);
    int getDoorCount() const NOT_BUILT(0);
    void doorAniStart() NOT_BUILT();
    void aniStart(int id) NOT_BUILT();
    int getFurnitureCountWithUsable(int kind) const NOT_BUILT(0);

    // --- What is built around the shop (CIsometricMapWalls.cpp, CIsometricMapExtension.cpp)
    static bool getIsFrontWallType(int type) { return type >= 2987 && type <= 2994; }
    void setWallAll(int wallType, int floor) NOT_BUILT();
    void setShopFrontWall() NOT_BUILT();
    void delShopFrontWall() NOT_BUILT();
    void setExpandAndFence(int shopLevel, int floor) NOT_BUILT();
    void delExpandAndFence(int shopLevel, int floor) NOT_BUILT();
    void setFlowerFence(int shopLevel) NOT_BUILT();
    void delFlowerFence(int shopLevel) NOT_BUILT();
    void setFarmBoundary(int farmLevel) NOT_BUILT();
    void setExpandSignInFarm(int farmLevel) NOT_BUILT();
    void delExpandSignInFarm(int farmLevel) NOT_BUILT();
    void createTileByFarmExtend(int farmLevel) {}                   // the farm's ground is always laid in full
    void createTileAndWallByExtend(int shopLevel, int floor) NOT_BUILT();
    void moveMovingwalkByExpand(int floor) NOT_BUILT();
    void setShopEdgeTileWithLevel(int x, int y, bool on) NOT_BUILT();

private:
    CIsometricMap() = default;

    struct PreviousWall {
        int id = -1;
        IntPoint cell;
    };

    GameScene* m_scene = nullptr;
    Node* m_layerMap = nullptr;
    GCharacterManager* m_characterManager = nullptr;
    CFurnitureMng* m_furnitureMng = nullptr;
    CTileMng* m_tileMng = nullptr;
    Size m_window, m_tileSize;
    Point m_start;                                                  // the layer's start, negated
    int m_width = 0, m_height = 0;

    MapGrid<int> m_area, m_wall, m_unreachable;
    MapGrid<KivoSpriteMap*> m_tileSprites;                          // the first of each cell
    std::vector<Ptr<KivoSpriteMap>> m_arrayTiles, m_shopTileSprites, m_shopFurnitureSprites;
    Weak<KivoSpriteMap> m_firstTile, m_lastTile;                    // the corners of the view
    std::vector<KivoTileData> m_pendingShopTiles;
    int m_preTileKind = 0;

    std::optional<PreviousWall> m_preWall;                          // replaced by the wallpaper that is tried on
    bool m_tileClicked = false, m_isFurnitureSelected = false, m_isFurnitureclicked = false,
         m_isFurnitureValidLocation = true, m_isFurnitureDrawn = false;
    int m_selectedFurnitureID = -1, m_firstFurnitureDirection = 0;
    IntPoint m_firstFurnitureTile, m_selectedTile;
};
