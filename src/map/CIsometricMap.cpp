/*
 * Creates the one map object on first use and brings it back to an empty state for a shop floor.
 * `init` takes the map layer and the window size, empties the grids through `MapDataInit`, which
 * also runs `deleteInfo`, and then calls `init` of the tile and furniture managers before it
 * resets sprite lists and selection. The scene is held weakly, so the layer getters check it and
 * answer null without one.
 */
#include "map/CIsometricMap.h"

#include "engine/App.h"
#include "engine/Node.h"
#include "map/CTileMng.h"
#include "map/GameScene.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureMng.h"

CIsometricMap* CIsometricMap::sharedMap() {
    static auto* const map = new CIsometricMap;
    return map;
}

CIsometricMap::CIsometricMap() : m_furnitureMng(CFurnitureMng::sharedMng()), m_tileMng(CTileMng::sharedMng()) {}

void CIsometricMap::init(GameScene* scene, int width, int height, float tileWidth, float tileHeight) {
    m_scene = scene;
    m_layerMap = scene->getLayerMap();
    m_window = engine::app().windowSize();
    m_width = width;
    m_height = height;
    m_tileSize = {tileWidth, tileHeight};
    MapDataInit();
    m_tileMng->init();
    m_furnitureMng->init();

    m_pendingShopTiles.clear();
    // This grid holds bare pointers that keep no sprite alive, so it is emptied together with the
    // lists of `Ptr`.
    m_tileSprites.clear();
    m_arrayTiles.clear();
    m_shopFurnitureSprites.clear();
    m_firstTile = m_lastTile = nullptr;

    m_tileClicked = m_isFurnitureSelected = m_isFurnitureclicked = m_isFurnitureDrawn = false;
    m_isFurnitureValidLocation = true;
    m_selectedFurnitureID = -1;
    m_firstFurnitureTile = m_selectedTile = {};
    m_firstFurnitureDirection = 0;
}

void CIsometricMap::MapDataInit() {
    m_focusedFloor = 0;
    m_tiles.clear();
    m_furniture.clear();
    deleteInfo();
}

void CIsometricMap::deleteInfo() {
    m_area.clear();
    m_wall.clear();
    m_unreachable.clear();
}

Node* CIsometricMap::objectLayer(int floor) const { return m_scene ? m_scene->getLayerIso(floor) : nullptr; }

Node* CIsometricMap::tileLayer(int floor) const { return m_scene ? m_scene->getLayerShopTile(floor) : nullptr; }

void CIsometricMap::setCharacterManager(GCharacterManager* manager) { m_characterManager = manager; }
