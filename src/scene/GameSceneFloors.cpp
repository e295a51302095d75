// Building the floors of the shop from what the server told of them.
#include <algorithm>

#include "core/KivoUtilityScene.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "screens/hud/UIMain.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"
#include "ui/TourStop.h"

namespace {

// Turns the tile and furniture data of one floor into what the isometric map shows, in four steps:
// sort out and load the tiles, hand over the shop tiles, place the furniture, draw. The steps pass
// their results on through m_tileData and the shared map, and open() runs them in that order. The
// second half lets a tour look at another floor: lookFrom() adds a FloorView to the scene, which
// builds the floor if the player lacks it, shifts the map layer, and shifts it back on its exit.
constexpr int kLastStreetType = 2499, kFirstStreetType = 2000;  // the street is laid by the map itself
constexpr int kLastWallType = 50000;

}  // namespace

void GameScene::downloadCompleteLoadResource(int floor) {
    if (floor == 0) m_isometricManager->Tileload();
    m_isNewUser = false;
    constexpr int kLeftAlone[] = {0, 3, 62, 133};
    // The index stays put after a removal, because the next tile has moved up into that place; it
    // advances past a tile that is kept. The loop ends when the index finds no tile.
    for (int i = 0; const tTILE_INFO* tile = m_tileData.getTileInfoByIdx(i, floor);) {
        const bool isShop = m_isometricManager->isRealShopTile(tile->x, tile->y, CIsometricMap::kShop, floor);
        const bool isLeftAlone =
            std::find(std::begin(kLeftAlone), std::end(kLeftAlone), tile->type) != std::end(kLeftAlone);
        // The types in kLeftAlone stay wherever they lie and are not loaded here. Other types must
        // lie on a real tile of the shop to be kept.
        if (!isLeftAlone && !isShop) {
            m_tileData.removeTileData(i, floor);
            continue;
        }
        if (!isLeftAlone) m_isometricManager->loadTile(tile->type);
        ++i;
    }
}

void GameScene::processAfterLoadTile(int floor) {
    m_isometricManager->clearShopTiles();
    for (const tTILE_INFO& tile : m_tileData.tiles(floor))
        if (tile.type >= 500) m_isometricManager->addShopTile({tile.x, tile.y, floor, tile.type});
    m_isometricManager->ShopTileSetting();
    m_isometricManager->patchShopTile(floor);
}

// Two passes with PatchShopFurniture() between them, and their type limits differ. Type 1500 goes
// through both, 2100 and -1 through the first alone, 60000 through the second alone.
void GameScene::placeFurniture(int floor) {
    for (const tFURNITURE_DATA& piece : m_furnitureData.pieces(floor))
        if (piece.type <= kLastWallType)
            m_isometricManager->furnitureSettingFirst(piece.x, piece.y, piece.type, piece.direction, piece.num,
                                                      piece.size, floor);
    m_isometricManager->PatchShopFurniture(floor);
    for (const tFURNITURE_DATA& piece : m_furnitureData.pieces(floor))
        if (piece.type != -1 && (piece.type < kFirstStreetType || piece.type > kLastStreetType))
            m_isometricManager->furnitureSettingSecond(piece.x, piece.y, piece.type, piece.direction, piece.num,
                                                       piece.size, floor);
    m_isometricManager->setOuterTile(floor);
    // downloadCompleteLoadResource() clears m_isNewUser, so once it has run, the floor number
    // alone decides whether fence and farm are set.
    if (floor != 0 || m_isNewUser) return;
    const PlayerFloors& player = *PlayerFloors::sharedData();
    m_isometricManager->setFlowerFence(player.getM_shopLevel(0));
    m_isometricManager->setFarmBoundary(player.getM_farmLevel());
    m_isometricManager->setExpandSignInFarm(player.getM_farmLevel());
}

void GameScene::drawFloor(int floor) {
    if (floor == 0) m_isometricManager->deleteTiles();
    m_isometricManager->drawAllTile(floor);
    m_isometricManager->drawShopFurniture(floor);
    m_isometricManager->setFocusedFloor(m_isometricManager->m_focusedFloor);
    m_isometricManager->setIsometricMapVisiblility();
}

// --- The shop as one sees it from its other floors. The tour opens those that the player does not have yet.

namespace {

class FloorView : public Node {
public:
    FloorView(GameScene& scene, int floor) : m_map(scene.getLayerMap()), m_start(m_map->position()) {
        if (!PlayerFloors::sharedData()->isOpenFloor(floor)) open(scene, floor);
        // The floors' layers hang in the map layer at multiples of kFloorHeight, so its scale
        // counts too: at scale 0.5, floor 2 lowers the map by one kFloorHeight. The basement gives
        // a negative height, which raises it.
        const float height = CIsometricMap::kFloorHeight * static_cast<float>(floor) * m_map->scale();
        look(floor, m_start - Point{0, height});
    }
    void onExit() override {
        look(0, m_start);
        Node::onExit();
    }

private:
    void look(int floor, Point at) {
        m_map->setPosition(at);
        if (UIMain* hud = KivoUtility::getUIMain()) {
            hud->showFloorIcon(true);
            hud->FloorChange(floor);
        }
        CIsometricMap::sharedMap()->setIsometricMapVisiblility();
    }

    static void open(GameScene& scene, int floor) {
        constexpr int kLevel = 2, kSize = 9;
        PlayerFloors& player = *PlayerFloors::sharedData();
        PlayerGuests& guests = *PlayerGuests::sharedData();
        player.openFloors.push_back(floor);
        player.setM_shopLevel(kLevel, floor);
        player.setM_shopSizeX(kSize, floor);
        player.setM_shopSizeY(kSize, floor);
        guests.setM_createClientTime(guests.getTimeForNewGuest(floor), floor);
        scene.getM_isometricManager()->setCheckTile(kLevel, floor);
        scene.getM_furnitureData()->setFurnitureData("[]", floor, true);
        scene.downloadCompleteLoadResource(floor);
        scene.processAfterLoadTile(floor);
        scene.placeFurniture(floor);
        scene.drawFloor(floor);
    }

    // Must be declared before m_start, whose first value is read through it in the constructor.
    Ptr<Node> m_map;
    Point m_start;
};

Node* lookFrom(int floor) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!scene || !scene->getLayerMap()) return nullptr;
    auto* view = make<FloorView>(*scene, floor);
    scene->add(view);
    return view;
}

// The stops are made at program start, before there is a scene, so each lambda looks for it when
// it is called.
TourStop basement{"shop basement", [] { return lookFrom(-1); }};
TourStop firstFloor{"shop first floor", [] { return lookFrom(1); }};
TourStop secondFloor{"shop second floor", [] { return lookFrom(2); }};

}  // namespace
