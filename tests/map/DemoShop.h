// The first shop of the demo world, laid out on the map without the rest of the game.
#pragma once

#include "World.h"
#include "data/cKivoPlistManager.h"
#include "data/levels/ShopExtendDataManager.h"
#include "engine/App.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Scene.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/Furniture.h"
#include "map/GameScene.h"
#include "state/player/PlayerFloors.h"

class DemoShop {
public:
    // On the running scene. The ground floor is loaded; the others wait for `load`. People may come in `withPeople`;
    // `live` moves them.
    explicit DemoShop(int shopLevel = 5, bool withPeople = false) {
        namespace fs = std::filesystem;
        for (const char* folder : {"Tile", "Furniture", "Plist"}) {
            const fs::path link = fs::path(engine::files::writablePath()) / folder;
            if (fs::is_symlink(link)) fs::remove(link);  // it may lead to another build
            if (!fs::exists(link)) fs::create_directory_symlink(builtWorld() / "cdn/patch_new" / folder, link);
        }
        engine::files::addSearchPath(builtWorld() / "package/");
        cKivoPlistManager::GetInstance()->loadAllPlistFiles();

        mapLayer = make<Layer>();
        scene = make<GameScene>();
        engine::runningScene()->add(mapLayer, 1, GameScene::kMapTag);
        engine::runningScene()->add(scene, 3, GameScene::kTag);
        if (withPeople) {
            scene->initVariable();
            scene->setUpdating(false);
        } else {
            scene->createMapLayers(mapLayer);
            scene->initMap();
        }
        open(0, shopLevel);
        PlayerFloors::sharedData()->setM_farmLevel(1);
        map.setCheckTileFarm(1);
        map.MapDataLoad(0);
        scene->getM_furnitureData()->setFurnitureData(kPieces, 0, true);
        load(0);
    }

    void open(int floor, int level) {
        PlayerFloors& player = *PlayerFloors::sharedData();
        const int size = ShopExtendDataManager::getInstance()->getMapSizeByLevel(level, floor, 1);
        player.setM_shopLevel(level, floor);
        player.setM_shopSizeX(size, floor);
        player.setM_shopSizeY(size, floor);
        player.openFloors.push_back(floor);
        map.setCheckTile(level, floor);
    }

    void load(int floor) {
        scene->downloadCompleteLoadResource(floor);
        scene->processAfterLoadTile(floor);
        scene->placeFurniture(floor);
        scene->drawFloor(floor);
        scene->reorderObjectInShop();
    }

    // One step of all minds and walks.
    void live() {
        for (const auto& one : scene->getM_charManager()->getM_charInstance())
            one->getM_kivoCharacter()->updateAniFrame(0.055f);
        scene->characterDelete();
        engine::advanceClock(0.055);
    }

    // A stand on every free cell.
    void fill() {
        const int size = PlayerFloors::sharedData()->getM_shopSizeX(0);
        for (int a = 0; a < size; ++a)
            for (int b = 0; b < size; ++b) {
                const IntPoint cell = KivoUtility::shiftPos(a, b, CIsometricMap::kShopOrigin);
                if (map.isFurnitureEmptyArea(cell.x, cell.y, 0))
                    map.furnitureSettingSecond(cell.x, cell.y, 22006, 0, 33, 1, 0);
            }
        map.drawShopFurniture(0);
    }

    // Puts a cell into the middle of the window.
    void lookAt(IntPoint cell, float scale) {
        mapLayer->setScale(scale);
        const Point at = mapLayer->toWorld(CFurnitureUtil::getScreenPos(cell.x, cell.y, 0));
        const Size window = engine::app().windowSize();
        mapLayer->setPosition(mapLayer->position() + Point{window.width / 2, window.height / 2} - at);
        map.SetMapLayerPositionByScale();
        map.setIsometricMapVisiblility();
    }

    CIsometricMap& map = *CIsometricMap::sharedMap();
    Ptr<Layer> mapLayer;
    Ptr<GameScene> scene;

private:
    // The door, carts, the counter and four stands; the stairs come by themselves.
    static constexpr const char* kPieces =
        "[[22,56,1201,0,1,0,0],[21,61,23001,8,1,0,0],[25,56,24013,52,1,0,0],[25,62,22006,33,1,0,0],"
        "[23,65,22006,33,1,0,0],[26,65,22006,33,1,0,0],[25,68,22006,33,1,0,0]]";
};
