// The shop map: which cells of the building belong to the shop or the farm, what lies and stands on them, and their
// sprites. There is one.
//
// A cell is (x, y): column and row of a staggered grid, whose odd rows lie half a tile to the right. Inside the shop
// one counts along two axes from its back corner: `a` runs down-left, `b` down-right; see `KivoUtility::shiftPos`.
// Floors are -1 to 2, each drawn 81 points above the one below.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "map/BackgroundMap.h"
#include "map/KivoSpriteMap.h"
#include "map/KivoUtilityMap.h"

class CFurnitureFarm;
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

struct FloorShown { int floor; };  // -1 to 2; the player looks at it now

class CIsometricMap : public BackgroundMap {
public:
    static constexpr int kAllFloors = 100;                 // a focus, no floor
    static constexpr int kEveryOpenFloor = -100;
    static constexpr float kFloorHeight = 81;              // points
    enum Area { kOutside = 0, kShop = 1, kFarm = 2, kAnyArea = 3 };

    static CIsometricMap* sharedMap();

    // --- Life (CIsometricMap.cpp). `init` comes once for each shop floor, before any tile or furniture.
    void init(GameScene* scene, int width, int height, float tileWidth, float tileHeight);
    void MapDataInit();                                    // empty grids
    void deleteInfo();                                     // forgets which cells are shop, farm and wall
    void setCharacterManager(GCharacterManager* manager);
    CFurnitureMng* getM_furnitureMng() const { return m_furnitureMng; }
    int getWidth() const { return m_width; }
    int getHeight() const { return m_height; }

    // --- Cells (CIsometricMapGrids.cpp)
    int getshopType(int x, int y, int floor) const { return m_area.at(x, y, floor); }     // an Area
    int GetValueTileCheckArrayWithX(int x, int y, int floor) const { return getshopType(x, y, floor); }
    int getTileArrayElement(int x, int y, int floor) const { return m_tiles.at(x, y, floor); }
    void setNewTile(int x, int y, int kind, int floor) { m_tiles.set(x, y, floor, kind); }
    void setTileAll(int kind, int area, int floor);
    void setPreTileKind(int x, int y, int floor) { m_preTileKind = getTileArrayElement(x, y, floor); }
    int getPreTileKind() const { return m_preTileKind; }
    bool isRealShopWall(int x, int y, int floor) const { return m_wall.at(x, y, floor) == 1; }
    bool isRealShopTile(int x, int y, int area, int floor) const;
    bool isShopTileArea(int x, int y, int area, int floor) const;   // and has a shop floor tile
    bool isShopArea(int x, int y, int area, int floor) const;       // or has a wall on it
    bool isCharacterInShop(int x, int y, int floor) const;          // or on its wall
    static bool isShopFloorTile(int kind);

    int getElementFurnitureArray(int x, int y, int slot, int floor) const;
    void insertFurnitureArray(int x, int y, int id, int slot, int floor);
    void removeFurnitureArray(int x, int y, int id, int floor);
    int spliceFurnitureArray(int x, int y, int slot, int floor);    // answers what was there
    int getLengthFurnitureArray(int x, int y, int floor) const;     // how many pieces stand there
    bool isFurnitureEmptyArea(int x, int y, int floor) const;       // the main place is free
    bool isTileCanSetFurniture(int x, int y, int floor) const { return isFurnitureEmptyArea(x, y, floor); }
    bool isWallTile(int x, int y, int floor) const;

    void setCheckTile(int shopLevel, int floor);                    // marks the shop and its walls
    void setCheckTileFarm(int farmLevel);
    void setOuterTile(int floor);
    void initAccessableTile();
    // Whether a path leads there. Cells found unreachable are remembered until the layout changes; with an `occupant`,
    // the target counts as held by that character, and nothing is looked up.
    bool checkAccessableTile(int fromX, int fromY, int toX, int toY, int floor, int occupant = -1);

    // --- Points (CIsometricMapPoints.cpp). Map points are those of the map layer.
    void SetScreenPosWithPosX(float x, float y) { m_start = {-x, -y}; }
    Point screenStart() const { return m_start; }
    Size tileSize() const { return m_tileSize; }
    IntPoint getMapPosFromScrPos(Point screen, int floor) const;
    IntPoint getTilePosFromMapPos(int x, int y) const;              // of the ground floor, clamped to it
    IntPoint getNextMapPosFromTilePos(IntPoint cell) const;         // where somebody on the cell is drawn
    // The cell after steps along b, back or forth, and then forward along a; it never leaves the ground floor.
    static IntPoint getMapPosAddXY(int x, int y, int stepsB, int stepsA);
    Point getTilePoint(int x, int y) const;
    KivoSpriteMap* getTileSprite(int x, int y, int floor) const;
    KivoSpriteMap* getShopTileKivoSpriteMap(int x, int y, int floor) const;

    bool isSpriteInVisibleArea(const Node* sprite, int floor) const;
    bool isSpriteInVisibleAreaCharac(const Node* sprite, int floor) const;
    void setIsometricMapVisiblility();                              // hides what lies outside the window
    Point GetRealPositionWithMapObject(const Node* sprite, int floor = 0) const;  // in the world
    Point GetRealPositionWithCharacter(const Node* sprite, int floor) const;      // above its head, for balloons

    void setFirstLastTile(int area);                                // the corners that the view stays within
    Point GetModifiedPointWithMovedPoint(Point drag) const;
    void SetMapLayerPositionByScale();

    // --- Tiles and floors (CIsometricMapTiles.cpp)
    void Tileload();
    void mapTileload(int floor);
    void loadTile(int id);
    void MapDataLoad(int floor);
    void MapDataLoadForVisitFriend(int floor);
    void createBackgroundObjects();
    void drawBackgroundFurniture();
    void drawAllTile(int floor);
    void TileCreate(int kind, Point at, int x, int y, int floor);
    void addShopTile(const KivoTileData& tile) { m_pendingShopTiles.push_back(tile); }
    void clearShopTiles() { m_pendingShopTiles.clear(); }
    void ShopTileSetting();                                         // lays the tiles added
    void patchShopTile(int floor);                                  // default tiles where the shop has none
    std::vector<KivoTileData> SerchAllShopTile(int floor);
    int getAllShopTileNum() const;
    void reloadShopTiles(int floor);                                // or kEveryOpenFloor
    const std::vector<Ptr<KivoSpriteMap>>& getM_arrayTiles() const { return m_arrayTiles; }

    int m_focusedFloor = 0;                                         // -1 to 2, or kAllFloors
    void showIcons(int floor, bool shown);                          // over its furniture
    void setFocusedFloor(int floor);
    void hideOnOtherFloor(GCharacter& character) const;             // who came while another floor is in view
    static void setVisibleByTag(Node* layer, int tag, bool visible);
    static int m_getFloorTag(int floor);

    void removeBgBuildingAll();
    void deleteTiles();
    void deleteShopFurnitures();
    void RemoveSpriteAllTileFurniture(bool all);

    // --- Furniture (CIsometricMapFurniture.cpp, CIsometricMapSelection.cpp)
    void furnitureCreate(int id, Point at, int z, int x, int y, int floor);   // its sprite
    // Makes a piece with all its parts and places it: its object id, or -1.
    int setNewFurnitureByType(int x, int y, int type, int direction, int size, int kind, bool set, bool preview,
                              int floor);
    bool setNewFurniture(int x, int y, int id, int direction, bool set, bool preview, int floor);
    void furnitureSettingFirst(int x, int y, int type, int direction, int kind, int size, int floor);   // walls
    void furnitureSettingSecond(int x, int y, int type, int direction, int kind, int size, int floor);  // the others
    void PatchShopFurniture(int floor);                             // walls where the shop lacks them
    void drawShopFurniture(int floor);
    bool isFurnitureDrawn() const { return m_isFurnitureDrawn; }
    void changeDepthFurnitureArray(int x, int y, int id, int newSlot, int floor);
    void removeFurnitureProcessing(Furniture* piece);               // takes it off the map and deletes it
    void removeFurnitureByObjectID(int id);                         // with all its parts
    Furniture* stairsFront(const Furniture& stairs) const;          // their lowest steps, a piece of its own; or null
    void removeFurnitureSpriteFromMap(Sprite* sprite, int floor);

    void setSelectFurniture(int id);
    void setSelectedFurnitureOpacity(int opacity);
    void setSelectedFurnitureDirection();
    void resetSelectedFurnitureDirection(int id);
    bool isChangeMousePos(int x, int y) const;
    bool isFurnitureMoved() const;
    bool isRotatableTile(int x, int y, int slot, int floor) const;
    bool isCanMoveFurnitureAtTile(int x, int y, int kind, int floor) const;
    int getMainFurniture(int id) const;

    std::vector<PlacedFurniture> SearchAllShopFurniture(int floor, int area) const;
    std::vector<Furniture*> searchAllShopDecoFurniture() const;
    std::vector<int> searchAllShopDecoFurnitureObjectNum(int floor, int area) const;  // types

    bool getM_isFurnitureSelected() const { return m_isFurnitureSelected; }
    void setM_isFurnitureSelected(bool on) { m_isFurnitureSelected = on; }
    int getM_selectedFurnitureID() const { return m_selectedFurnitureID; }    // -1: none
    void setM_selectedFurnitureID(int id) { m_selectedFurnitureID = id; }
    bool getM_isFurnitureclicked() const { return m_isFurnitureclicked; }
    void setM_isFurnitureclicked(bool on) { m_isFurnitureclicked = on; }
    bool getM_isFurnitureValidLocation() const { return m_isFurnitureValidLocation; }
    void setM_isFurnitureValidLocation(bool on) { m_isFurnitureValidLocation = on; }
    bool getM_tileClicked() const { return m_tileClicked; }
    void setM_tileClicked(bool on) { m_tileClicked = on; }
    int getM_firstFurnitureTileX() const { return m_firstFurnitureTile.x; }
    int getM_firstFurnitureTileY() const { return m_firstFurnitureTile.y; }
    void setM_firstFurnitureTileX(int x) { m_firstFurnitureTile.x = x; }
    void setM_firstFurnitureTileY(int y) { m_firstFurnitureTile.y = y; }
    int getM_firstFurnitureDirection() const { return m_firstFurnitureDirection; }
    void setM_firstFurnitureDirection(int direction) { m_firstFurnitureDirection = direction; }

    // --- Pictures that are still to be downloaded (CIsometricMapDownloads.cpp)
    static bool defaultResourceDownload();
    static bool loadTileResourceDownload(int id, bool queue, Callback<> done);        // true: wait for it
    static int loadFurnitureDownloadResource(int kind, int type, int imageNumber, int size, bool queue,
                                             Callback<> done);                        // how many are missing

    // --- Walking and doors (CIsometricMapWalking.cpp)
    static bool isWalkableTileNum(int tileKind);
    bool isWalkable(int x, int y, int characterIndex, int floor) const;
    bool isCharacterExist(int x, int y, int floor) const;
    bool isGuestTargetingOK(IntPoint cell, int floor) const;
    IntPoint getRandomShopTilePosForCharac(int floor) const;
    IntPoint getNearShopTilePosForCharac(int x, int y, int floor) const;  // (x, y) itself when none is free
    IntPoint landing(int floor) const;                              // where guests come in and leave without stairs
    std::vector<int> getDoorsObjectID() const;
    int getDoorObjectIdForAI() const;                               // the shop's door; -1: none
    std::optional<IntPoint> getDoorOpenPosition(bool street) const;  // or its own cell
    int getDoorOpenPosX() const;
    int getDoorOpenPosY() const;
    int getDoorCount() const;
    void doorAniStart();
    void aniStart(int id);
    int getFurnitureCountWithUsable(int kind) const;

    // --- What is built around the shop (CIsometricMapWalls.cpp, CIsometricMapExtension.cpp)
    static bool getIsFrontWallType(int type) { return type >= 2987 && type <= 2994; }
    void setWallAll(int wallType, int floor);
    void setShopFrontWall();
    void delShopFrontWall();
    void setExpandAndFence(int shopLevel, int floor);
    void delExpandAndFence(int floor);
    void setFlowerFence(int shopLevel);
    void delFlowerFence(int shopLevel);
    void setFarmBoundary(int farmLevel);
    void setExpandSignInFarm(int farmLevel);
    void delExpandSignInFarm(int farmLevel);
    void createTileAndWallByExtend(int shopLevel, int floor);
    void moveMovingwalkByExpand(int floor);
    void setShopEdgeTileWithLevel(bool on);

    // --- Second ways. What stands behind each does its job.
    int getFurnitureType(int id) const;                                   // CFurnitureMng::getCFurnitureType
    int getFurnitureSize(int id) const;                                   // CFurnitureMng::getFurnitureSizeByID
    void setCharacterObjectIDFromTile(int characterIndex, int x, int y);  // GCharacter::setCurrentCell

private:
    CIsometricMap();

    bool isInArea(int x, int y, int area, int floor) const;
    bool isInWindow(Point world) const;
    float mapScale() const;
    bool isDecorating() const;
    Node* objectLayer(int floor) const;                             // null without a shop floor
    Node* tileLayer(int floor) const;

    void showInsideGroundShop(bool shown);
    void showStreetFolk(bool shown);

    // --- Furniture
    Node* layerFor(const Furniture& piece, int floor) const;
    void addBlock(Furniture& main, int imageNumber, bool set, bool preview, int floor);
    void addDoorWings(Furniture& door, int imageNumber, bool set, bool preview, int floor);
    void addPlotFence(Furniture& plot, int imageNumber, bool set, bool preview);
    void takeLivestock(Furniture& plot);
    Furniture* addPart(Furniture& main, int index, int id, IntPoint cell, int direction, bool set, bool preview,
                       int floor);
    int addWall(IntPoint cell, int type, int floor);
    void recordNewPiece(const Furniture& piece);
    bool setNewFurnitureDoor(IntPoint cell, int id);
    bool setNewFurnitureWindow(IntPoint cell, int id, int floor);
    bool setNewFurnitureWall(IntPoint cell, Furniture& piece, bool set, int floor);
    bool setNewFurnitureEtc(IntPoint cell, Furniture& piece, int direction, int floor);
    Furniture* wallAt(IntPoint cell, int floor) const;              // in any place of the cell
    std::vector<Furniture*> partsOf(Furniture& piece) const;        // of a block or a door; else the piece alone
    void moveToSlot(Furniture& piece, int newSlot, int floor);
    void moveWithPlot(const CFurnitureFarm& plot, int newSlot);
    void turn(Furniture& piece, int steps);

    // --- Walking
    bool isActionCell(const Furniture& main, IntPoint cell) const;
    bool isHisSeat(const Furniture& seat, const Furniture* main, int characterIndex) const;

    // --- Around the shop
    int putDecoration(int type, const std::string& picture, int kind, IntPoint cell, bool flipped, int floor);
    void putStreetType(int type, int kind, IntPoint cell, bool flipped);
    void putSign(int board, IntPoint cell);
    void removeSign(IntPoint cell);
    void removeMainPiece(IntPoint cell, int floor);
    // Calls `use(a, b, cell)` where an upper floor is still smaller than the ground floor, walls included.
    void eachOuterCell(int shopLevel, const std::function<void(int, int, IntPoint)>& use) const;

    Weak<GameScene> m_scene;
    Weak<Node> m_layerMap;
    Weak<GCharacterManager> m_characterManager;
    CFurnitureMng* const m_furnitureMng;
    CTileMng* const m_tileMng;
    Size m_window, m_tileSize;
    Point m_start;                                                  // the layer's start, negated
    int m_width = 0, m_height = 0;

    PerFloor<std::vector<Weak<Furniture>>> m_fences;                // round the upper floors, with their signs
    MapGrid<int> m_area, m_wall, m_unreachable;
    MapGrid<KivoSpriteMap*> m_tileSprites;                          // the first of each cell
    std::vector<Ptr<KivoSpriteMap>> m_arrayTiles, m_shopFurnitureSprites;
    Weak<KivoSpriteMap> m_firstTile, m_lastTile;                    // the corners of the view
    std::vector<KivoTileData> m_pendingShopTiles;
    int m_preTileKind = 0;

    bool m_tileClicked = false, m_isFurnitureSelected = false, m_isFurnitureclicked = false,
         m_isFurnitureValidLocation = true, m_isFurnitureDrawn = false;
    int m_selectedFurnitureID = -1, m_firstFurnitureDirection = 0;
    IntPoint m_firstFurnitureTile, m_selectedTile;
};
