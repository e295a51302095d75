// Tiles and their sprites, and how a floor is loaded and taken down.
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/CTileMng.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"
#include "state/player/PerFloor.h"
#include "state/player/PlayerFloors.h"

namespace {

// Stands in wherever a shop cell has no floor of its own. It is also among kFixedFloors, so
// Tileload registers its picture before patchShopTile or SerchAllShopTile lay it.
constexpr int kDefaultTile = 10007;

// Among the children of the map layer.
constexpr int kGroundZ = 0, kBackZ = 6, kFrontZ = 900;

// Floors that are there from the start; the player's own are registered as they become known.
constexpr int kFixedFloors[] = {1000, 10007, 8105, 499, 21062, 21063};

// Street tiles that show the frame of another number.
struct StreetTile {
    int id, frame;
};
constexpr StreetTile kStreetTiles[] = {
    {22, 110}, {23, 113}, {24, 117}, {25, 124}, {26, 125}, {27, 126},  {28, 127},  {29, 128},  {30, 129},
    {31, 130}, {32, 131}, {33, 119}, {50, 50},  {340, 340}, {341, 341}, {342, 342}, {343, 343}, {344, 344},
};
// Both ends are registered. None of the ids in kStreetTiles falls into this range, so no number is
// registered twice.
constexpr int kFirstStreetTile = 110, kLastStreetTile = 205;  // these show their own

std::string tileName(int number) { return "Tile" + std::to_string(number); }
std::string floorName(int id) { return "Furniture" + std::to_string(id); }

}  // namespace

// --- Registering pictures

void CIsometricMap::Tileload() {
    for (int id : kFixedFloors) loadTile(id);
    // These two take the "Tile" name but are still files of their own, not frames.
    // SerchAllShopTile treats them as bare ground.
    for (int id : {20, 21}) m_tileMng->tileAdd(id, tileName(id), KivoTile::kFile);
}

// Only the ground floor has a street, so other floors register nothing here. Tile 22 is registered
// under the name Tile110, while tile 110 gets its own number in the name.
void CIsometricMap::mapTileload(int floor) {
    if (floor != 0) return;
    for (int id = kFirstStreetTile; id <= kLastStreetTile; ++id) m_tileMng->tileAdd(id, tileName(id), KivoTile::kFrame);
    for (const StreetTile& tile : kStreetTiles) m_tileMng->tileAdd(tile.id, tileName(tile.frame), KivoTile::kFrame);
}

void CIsometricMap::loadTile(int id) { m_tileMng->tileAdd(id, floorName(id), KivoTile::kFile); }

// --- Loading a floor

void CIsometricMap::MapDataLoad(int floor) {
    // The batches and the street frames come before anything is drawn, because TileCreate lays no
    // street tile while its batch or picture is null.
    m_tileMng->initBatchNodeBackground();
    const auto put = [this](Node* node, int z) {
        // A batch that already has a parent stays where it is, so loading a second floor does not
        // add it to the layer twice.
        if (m_layerMap && node && !node->parent()) m_layerMap->add(node, z);
    };
    put(m_tileMng->getM_batchNodeBackgroundTile(), kGroundZ);
    put(m_tileMng->getM_batchNodeBackgroundBack(), kBackZ);
    put(m_tileMng->getM_batchNodeBackgroundFront(), kFrontZ);
    mapTileload(floor);
    MapDataLoadForVisitFriend(floor);
}

// Makes no batches and registers no frames; MapDataLoad does both before it comes here. The
// furniture drawn is that of the street on floor 0, whichever floor is passed.
void CIsometricMap::MapDataLoadForVisitFriend(int floor) {
    if (floor == 0) createBackgroundObjects();
    drawBackgroundFurniture();
}

void CIsometricMap::createBackgroundObjects() {
    setBgTilesGarosu();
    setBgBuildingsGarosu();
}

void CIsometricMap::drawBackgroundFurniture() {
    eachCell(0, [this](int x, int y) {
        // A cell holds one id per slot. Pieces of the shop itself share the same grid, so the kind
        // decides which are drawn here.
        for (int id : m_furniture.at(x, y, 0))
            if (const Furniture* piece = m_furnitureMng->getFurniture(id); piece && isStreetKind(piece->getKind()))
                furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(x, y, 0), 0, x, y, 0);
    });
}

void CIsometricMap::drawAllTile(int floor) {
    eachCell(floor, [=, this](int x, int y) {
        // A zero in the grid means that the cell has no tile.
        if (const int kind = getTileArrayElement(x, y, floor))
            TileCreate(kind, CFurnitureUtil::getScreenPos(x, y, 0), x, y, floor);
    });
    if (floor == 0) setFirstLastTile(kShop);
}

// Street frames go into the shared batch without a tag; tiles with a file of their own go to the
// layer of their floor and carry its tag. Kinds below 1, dummies, and kinds lacking a picture or a
// layer leave no sprite.
void CIsometricMap::TileCreate(int kind, Point at, int x, int y, int floor) {
    if (kind < 1 || m_tileMng->isDummyTile(kind)) return;
    const Sprite* picture = m_tileMng->getTileBitmap(kind);
    const bool isFrame = m_tileMng->getTileKind(kind) == KivoTile::kFrame;
    Node* layer = isFrame ? m_tileMng->getM_batchNodeBackgroundTile() : tileLayer(floor);
    if (!picture || !layer) return;

    auto* tile = make<KivoSpriteMap>();
    // The frame is found by the registered name, not by the kind: kind 22 shows Tile110.png.
    if (isFrame)
        tile->setPicture(engine::sheets().frame(m_tileMng->getTile(kind)->getM_fileName() + ".png"));
    else
        tile->setPicture(picture->texture());
    tile->setPosition(at);
    tile->setM_tileX(x);
    tile->setM_tileY(y);
    tile->setM_floor(floor);
    layer->add(tile, 0, isFrame ? Node::kNoTag : m_getFloorTag(floor));
    m_arrayTiles.push_back(tile);
    // The first sprite on a cell stays the one that getTileSprite finds. A later one is still kept
    // in m_arrayTiles, so deleteTiles takes it down as well.
    if (!getTileSprite(x, y, floor)) m_tileSprites.set(x, y, floor, tile);
}

// --- The shop's own floor

void CIsometricMap::ShopTileSetting() {
    // A waiting tile is laid if its cell belongs to the shop or its number is at least 500. The
    // others are dropped, since the list is emptied afterwards.
    for (const KivoTileData& tile : m_pendingShopTiles)
        if (getshopType(tile.x, tile.y, tile.floor) == kShop || tile.kind >= 500)
            setNewTile(tile.x, tile.y, tile.kind, tile.floor);
    m_pendingShopTiles.clear();
}

// Covers a square whose two sides are both the X size. Numbers below 500 give way to the default
// floor: an empty cell (0) and tile 499 become 10007, while 8105 stays.
void CIsometricMap::patchShopTile(int floor) {
    const int size = PlayerFloors::sharedData()->getM_shopSizeX(floor);
    for (int a = 0; a < size; ++a)
        for (int b = 0; b < size; ++b) {
            const IntPoint cell = shopCell(a, b);
            if (getTileArrayElement(cell.x, cell.y, floor) < 500) setNewTile(cell.x, cell.y, kDefaultTile, floor);
        }
}

// Repairs the floor while it collects: street numbers and bare ground inside are replaced first,
// and the tile is then read from the grid again, so the list holds the new number and not the old
// one.
std::vector<KivoTileData> CIsometricMap::SerchAllShopTile(int floor) {
    std::vector<KivoTileData> tiles;
    eachCell(floor, [&](int x, int y) {
        const int kind = getTileArrayElement(x, y, floor);
        const bool isBare = (kind == 20 || kind == 21) && !isWallTile(x, y, 0);
        if (isBare || (kind < 500 && getshopType(x, y, floor) == kShop)) setNewTile(x, y, kDefaultTile, floor);
        if (isShopArea(x, y, kShop, floor) && !isWallTile(x, y, floor))
            tiles.push_back({x, y, floor, getTileArrayElement(x, y, floor)});
    });
    return tiles;
}

int CIsometricMap::getAllShopTileNum() const {
    int count = 0;
    for (int floor = kLowestFloor; floor <= kHighestFloor; ++floor) {
        if (!PlayerFloors::sharedData()->isOpenFloor(floor)) continue;
        eachCell(floor, [&](int x, int y) {
            // The comparison adds 1 or 0 for each cell. Every area other than kOutside counts, not
            // just kShop.
            count += getshopType(x, y, floor) != kOutside && getTileArrayElement(x, y, floor) >= 500 &&
                     !isWallTile(x, y, floor);
        });
    }
    return count;
}

void CIsometricMap::reloadShopTiles(int floor) {
    for (const Ptr<KivoSpriteMap>& tile : m_arrayTiles) {
        const int x = tile->getM_tileX(), y = tile->getM_tileY(), on = tile->getM_floor();
        // A tile is passed over when its floor is not the one asked for, and also when that floor
        // is not open, even if it was asked for by number.
        if ((floor != on && floor != kEveryOpenFloor) || !PlayerFloors::sharedData()->isOpenFloor(on)) continue;
        const int kind = getTileArrayElement(x, y, on);
        const bool isInStreet = tile->parent() == m_tileMng->getM_batchNodeBackgroundTile();
        // Sprites in the street batch show frames of a sheet, so they must not be given the
        // texture of a whole file.
        if (isInStreet || getshopType(x, y, on) == kOutside || !isShopFloorTile(kind)) continue;
        // Without a picture the sprite keeps the one it has.
        if (const Sprite* picture = m_tileMng->getTileBitmap(kind)) tile->setPicture(picture->texture());
    }
}

// --- Taking it down

void CIsometricMap::deleteTiles() {
    m_tileSprites.clear();
    while (!m_arrayTiles.empty()) {
        // The sprite leaves its layer while the list still holds it; once popped, it could no
        // longer be reached from here.
        m_arrayTiles.back()->removeFromParent();
        m_arrayTiles.pop_back();
    }
}

void CIsometricMap::deleteShopFurnitures() {
    for (const Ptr<KivoSpriteMap>& sprite : m_shopFurnitureSprites) sprite->removeFromParent();
    m_shopFurnitureSprites.clear();
}

// The furniture objects stay in their manager and lose only their sprites, so the floor can be
// drawn again from them. With all set, the tile manager starts anew, and this comes after
// deleteTiles has emptied the batches.
void CIsometricMap::RemoveSpriteAllTileFurniture(bool all) {
    deleteTiles();
    for (const Ptr<Furniture>& piece : m_furnitureMng->getM_furnitureObjectIDList())
        if (piece && piece->getM_sprite()) piece->getM_sprite()->removeFromParent();
    deleteShopFurnitures();
    if (!all) return;
    m_tileMng->removeBatchNodeBackground();
    m_tileMng->init();
    // Registers the fixed floors after init. The street frames are left to mapTileload, which runs
    // with the next MapDataLoad of floor 0.
    Tileload();
}

void CIsometricMap::removeBgBuildingAll() {
    // A copy, so that the walk stays valid and the pieces stay alive if a removal changes the
    // manager's own list.
    const std::vector<Ptr<Furniture>> pieces = m_furnitureMng->getM_furnitureObjectIDList();
    for (const Ptr<Furniture>& piece : pieces)
        if (piece && isStreetKind(piece->getKind())) removeFurnitureProcessing(piece);
}
