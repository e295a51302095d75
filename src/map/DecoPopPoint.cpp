/*
 * Counts the decoration points of a floor, stores them in the player's floors and flags the owner
 * as changed. The list of decorating pieces is a separate cache: it is filled on the first request
 * and dropped at a recount, and the points are not taken from it.
 */
#include "map/DecoPopPoint.h"

#include "data/furniture/FurnituresManager.h"
#include "map/CIsometricMap.h"
#include "map/DecoPop.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/Furniture.h"
#include "map/people/AStar.h"
#include "state/player/PlayerFloors.h"
#include "state/player/PlayerGuests.h"

const std::vector<Furniture*>& DecoPopPoint::getAllDecoFurnitures() {
    if (!m_isListed) m_list = CIsometricMap::sharedMap()->searchAllShopDecoFurniture();
    m_isListed = true;
    return m_list;
}

void DecoPopPoint::setPopPointWithShopDeco(int floor, int mapArea) {
    int points = 0;
    // A type that is listed twice adds its points twice.
    for (int type : CIsometricMap::sharedMap()->searchAllShopDecoFurnitureObjectNum(floor, mapArea))
        points += FurnituresManager::getInstance()->getDecoPopPoint(type);
    PlayerFloors& player = *PlayerFloors::sharedData();
    // The farm has one total without a floor; an area that is neither farm nor shop stores
    // nothing, yet the flag still goes up.
    if (mapArea == CIsometricMap::kFarm) player.setFarmDecoPoint(points);
    if (mapArea == CIsometricMap::kShop) player.setMyDecoPoint(points, floor);
    m_owner->m_isChanged = true;
}

void DecoPopPoint::updatePoint(Sprite*, bool onlyWhenMoved) {
    CIsometricMap* map = CIsometricMap::sharedMap();
    if (onlyWhenMoved && !map->isFurnitureMoved()) return;
    AStar::resetMapInfo();
    map->initAccessableTile();
    // The cache holds plain pointers, so the next request has to search anew.
    removeAllDecoFurnitures();
    PlayerGuests& player = *PlayerGuests::sharedData();
    const int floor = map->m_focusedFloor;
    setPopPointWithShopDeco(floor, PlayerFloors::sharedData()->getM_mapArea());
    // Comes after the recount, so the new points are already stored when the time is asked for.
    player.setM_createClientTime(player.getTimeForNewGuest(floor), floor);
}

void DecoPopPoint::setM_ClerkClothPopularPoint(int, int) { m_owner->m_isChanged = true; }

// Measured from the piece's one tile, whatever its size; callers get the cells in the fixed order
// below.
std::array<IntPoint, 4> DecoPopPoint::getArroundPoints(const Furniture& piece) {
    const auto beside = [&](TileDirection direction) {
        return CFurnitureUtil::getTargetPoint(piece.tile(), direction);
    };
    return {beside(TileDirection::upLeft), beside(TileDirection::upRight), beside(TileDirection::downLeft),
            beside(TileDirection::downRight)};
}
