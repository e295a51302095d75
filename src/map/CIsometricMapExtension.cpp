// What changes on the map when the shop has grown.
#include "data/levels/ShopExtendDataManager.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoUtilityMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"

namespace {

constexpr int kDefaultTile = 10007, kDefaultWall = 10503;
constexpr int kWallEndA = 2985, kWallEndB = 2986;   // the posts at the ends of the back walls

}  // namespace

void CIsometricMap::createTileAndWallByExtend(int shopLevel, int floor) {
    const auto& steps = *ShopExtendDataManager::getInstance();
    // The edge length that belongs to `shopLevel`. With 12, the cells with index 11 along either
    // axis get default tiles, and walls go to (11, -1) and (-1, 11).
    const int size = steps.getMapSizeByLevel(shopLevel, floor, kShop);
    if (m_scene && !m_scene->getM_gameDeco()) m_scene->initDeco();  // it saves what has moved

    const IntPoint wallEnds[] = {shopCell(size - 1, -1), shopCell(-1, size - 1)};
    // The end posts are put at index `size`, so after growth by one cell the old posts stand where
    // the walls must now continue. They have to go before the new walls come.
    for (IntPoint cell : wallEnds) removeMainPiece(cell, floor);
    if (floor == 0 && size < steps.getMapMaxSize(kShop)) {
        for (int b = 0; b <= size + 1; ++b) removeMainPiece(shopCell(size, b), 0);
        if (size == 20)
            for (int b = 7; b <= 14; ++b) removeMainPiece(shopCell(size + 2, b), 0);
    }
    for (IntPoint cell : wallEnds) {
        // This enters the wall into the grid; its sprite joins a layer in `furnitureCreate`, which
        // needs the scene.
        const int id = setNewFurnitureByType(cell.x, cell.y, kDefaultWall, 0, 1, 4, true, false, floor);
        if (m_scene)
            furnitureCreate(id, CFurnitureUtil::getScreenPosForFurniture(cell.x, cell.y, 0), 0, cell.x, cell.y, floor);
    }
    if (floor == 0) {
        for (const auto& [type, cell] :
             {std::pair(kWallEndA, shopCell(size, -1)), std::pair(kWallEndB, shopCell(-1, size))}) {
            removeMainPiece(cell, 0);
            putStreetType(type, kindStreetMiddle, cell, false);
        }
    }

    // The corner (size - 1, size - 1) comes up twice and gets the same tile again.
    for (int i = 0; i < size; ++i)
        for (IntPoint cell : {shopCell(i, size - 1), shopCell(size - 1, i)})
            setNewTile(cell.x, cell.y, kDefaultTile, floor);
    if (floor != 0) return;
    // The street moves on by one cell.
    const auto clear = [this](IntPoint cell) { setNewTile(cell.x, cell.y, groundTile(cell), 0); };
    for (int a = -2; a < 19; ++a) clear(shopCell(a, size));
    clear(shopCell(-3, size + 5));
    layStreetFront(size);
}

void CIsometricMap::moveMovingwalkByExpand(int floor) {
    // A copy that holds its pieces, so the loop stays valid even if a move changes the manager's
    // list.
    const std::vector<Ptr<Furniture>> pieces = m_furnitureMng->getM_furnitureObjectIDList();
    for (const Ptr<Furniture>& piece : pieces) {
        if (!piece || piece->getM_floor() != floor || (piece->getKind() != 6 && piece->getKind() != 9)) continue;
        const IntPoint cell = KivoUtility::shiftPos(0, 1, piece->tile());
        piece->moveByTile(cell.x, cell.y, false, false);
    }
}
