#include "map/furniture/CFurnitureUtil.h"

#include "engine/App.h"
#include "map/CIsometricMap.h"
#include "map/furniture/Furniture.h"

Point CFurnitureUtil::getScreenPos(int x, int y, int floor) {
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    const Size tile = map.tileSize();
    const Point start = map.screenStart();
    return {start.x + tile.width * static_cast<float>(x) + (y % 2 ? tile.height : 0),
            engine::app().windowSize().height - (start.y + tile.height / 2 * static_cast<float>(y)) +
                CIsometricMap::kFloorHeight * static_cast<float>(floor)};
}

Point CFurnitureUtil::getScreenPosForFurniture(int x, int y, int floor) {
    return getScreenPos(x, y, floor) - Point{0, CIsometricMap::sharedMap()->tileSize().height / 2};
}

IntPoint CFurnitureUtil::getTargetPoint(IntPoint cell, TileDirection direction) {
    const int odd = cell.y % 2 == 1;
    switch (direction) {
        case TileDirection::upLeft: return {cell.x - 1 + odd, cell.y - 1};
        case TileDirection::upRight: return {cell.x + odd, cell.y - 1};
        case TileDirection::downRight: return {cell.x + odd, cell.y + 1};
        case TileDirection::downLeft: return {cell.x - 1 + odd, cell.y + 1};
        case TileDirection::up: return {cell.x, cell.y - 2};
        case TileDirection::down: return {cell.x, cell.y + 2};
        case TileDirection::left: return {cell.x - 1, cell.y};
        case TileDirection::right: return {cell.x + 1, cell.y};
    }
    return cell;
}

bool CFurnitureUtil::isEdgeWallFurniture(const Furniture& piece) { return piece.getType() == 2998; }
