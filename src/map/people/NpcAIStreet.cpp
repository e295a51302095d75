// The ways of those who pass by: around the shop, from one side of the map to another.
#include <algorithm>
#include <array>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/NpcAI.h"
#include "map/people/Street.h"
#include "state/player/PlayerFloors.h"

namespace {

struct StreetWay {
    int from, to;             // sides of the map
    std::vector<int> places;  // indexes of `streetPlaces`
};
const std::vector<StreetWay>& streetWays() {
    static const std::vector<StreetWay> ways{
        {1, 2, {2, 3, 4, 6}},       {1, 3, {1, 7, 9}},          {1, 4, {2, 3, 4, 5, 8, 10}},
        {2, 1, {4, 3, 2, 0}},       {2, 3, {4, 3, 2, 1, 7, 9}}, {2, 4, {5, 8, 10}},
        {3, 1, {7, 1, 0}},          {3, 2, {7, 1, 2, 3, 4, 6}}, {3, 4, {7, 1, 2, 3, 4, 5, 8, 10}},
        {4, 1, {8, 5, 4, 3, 2, 0}}, {4, 2, {8, 5, 6}},          {4, 3, {8, 5, 4, 3, 2, 1, 7, 9}},
    };
    return ways;
}

const std::vector<int>& streetWay(int from, int to) {
    static const std::vector<int> none;
    for (const StreetWay& way : streetWays())
        if (way.from == from && way.to == to) return way.places;
    return none;
}

// What can be walked on outside the shop and is connected, as the street is now.
std::vector<IntPoint> pavement() {
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    const GridSize size = gridSize(0);
    std::vector<bool> isSeen(static_cast<size_t>(size.columns * size.rows));
    std::vector<IntPoint> cells;
    const auto visit = [&](IntPoint cell) {
        constexpr int kShopTiles = 500;
        if (!size.has(cell.x, cell.y) || isSeen[static_cast<size_t>(cell.y * size.columns + cell.x)]) return;
        isSeen[static_cast<size_t>(cell.y * size.columns + cell.x)] = true;
        if (map.getTileArrayElement(cell.x, cell.y, 0) < kShopTiles && map.isWalkable(cell.x, cell.y, 0, 0))
            cells.push_back(cell);
    };
    visit(CIsometricMap::shopCell(-5, -5));  // where the ways out of the town meet
    for (size_t i = 0; i < cells.size(); ++i)
        for (const IntPoint step : {IntPoint{1, 0}, IntPoint{-1, 0}, IntPoint{0, 1}, IntPoint{0, -1}})
            visit(KivoUtility::shiftPos(step.x, step.y, cells[i]));
    return cells;
}

IntPoint nearestOf(const std::vector<IntPoint>& cells, IntPoint to) {
    const auto distance = [to](IntPoint cell) {
        const IntPoint steps = KivoUtility::arcShiftPos(to, cell);
        return std::abs(steps.x) + std::abs(steps.y);
    };
    const auto nearest = std::ranges::min_element(cells, {}, distance);
    return nearest == cells.end() ? to : *nearest;
}

// Where people come from and go to, by the side of the map: the ends of the ways.
constexpr IntPoint kTownEnds[] = {{7, 79}, {15, 24}, {41, 73}, {42, 82}};

// Where people turn; the shop's corners move as it grows.
std::array<IntPoint, 11> streetPlaces() {
    const int last = PlayerFloors::sharedData()->getM_shopSizeX(0) - 1;
    const IntPoint left = CIsometricMap::shopCell(last, 0), right = CIsometricMap::shopCell(0, last),
                   front = CIsometricMap::shopCell(last, last);
    std::array<IntPoint, 11> places{{kTownEnds[0], KivoUtility::shiftPos(6, -2, left),
                                     KivoUtility::shiftPos(3, -2, left), KivoUtility::shiftPos(3, 3, front),
                                     KivoUtility::shiftPos(-2, 3, right), KivoUtility::shiftPos(-2, 6, right),
                                     kTownEnds[1], KivoUtility::shiftPos(6, 5, front),
                                     KivoUtility::shiftPos(5, 6, front), kTownEnds[2], kTownEnds[3]}};
    const std::vector<IntPoint> cells = pavement();
    for (IntPoint& place : places) place = nearestOf(cells, place);  // a corner may lie on the lawn
    return places;
}

// Beside the shop: its left corner, and its front one.
std::vector<IntPoint> bicyclePlaces() {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    const int width = player.getM_shopSizeX(0), depth = player.getM_shopSizeY(0);
    const std::vector<IntPoint> cells = pavement();
    return {nearestOf(cells, KivoUtility::shiftPos(3, -2, CIsometricMap::shopCell(width - 1, 0))),
            nearestOf(cells, KivoUtility::shiftPos(3, 3, CIsometricMap::shopCell(width - 1, depth - 1)))};
}

}  // namespace

IntPoint townEnd(int side) {
    const IntPoint* end = at(kTownEnds, side - 1);
    return nearestOf(pavement(), end ? *end : kTownEnds[0]);
}

std::vector<IntPoint> carLane() {
    constexpr int kFirst = -2, kLast = 20, kAcross = 5;  // of the street before the shop
    const int size = PlayerFloors::sharedData()->getM_shopSizeX(0), kerb = size + 1;
    std::vector<IntPoint> cells{CIsometricMap::shopCell(kLast, -1)};  // past the lamp where that way ends
    for (int b = kAcross; b > 0; --b) cells.push_back(CIsometricMap::shopCell(kFirst, kerb + b));
    for (int a = kFirst; a <= std::max(kLast, size); ++a) cells.push_back(CIsometricMap::shopCell(a, kerb));
    return cells;
}

// --- On foot

void NpcAI::Set_Passerby_WayCount() {
    m_wayCount = static_cast<int>(streetWay(m_routeFrom, m_routeTo).size());
}

bool NpcAI::Set_Passerby_SpotPosition() {
    const int* place = m_wayIndex < m_wayCount ? at(streetWay(m_routeFrom, m_routeTo), m_wayIndex) : nullptr;
    if (!place) return false;
    m_character->setTargetCell(streetPlaces()[static_cast<size_t>(*place)]);
    ++m_wayIndex;
    return true;
}

// --- To the shop and back, after a cyclist has got off. Only those who ride past its front stop, between the second
// place of their way and the fourth.

void NpcAI::Set_Passerby_Bicycle_In_WayCount() {
    m_bikeWayIndex = m_bikeWayCount = 0;
    if (m_wayIndex != 2 && m_wayIndex != 3) return;
    if (m_routeFrom == 2 && m_routeTo == 1) m_bikeWayCount = m_wayIndex == 3 ? 1 : 2;
    if (m_routeFrom == 1 && m_routeTo == 2) m_bikeWayCount = m_wayIndex == 3 ? 2 : 1;
}

bool NpcAI::Set_Passerby_Bicycle_In_SpotPosition() {
    if (m_bikeWayIndex >= m_bikeWayCount) return false;
    const std::vector<IntPoint> places = bicyclePlaces();
    m_character->setTargetCell(places[m_bikeWayCount == 2 && m_bikeWayIndex == 0 ? 1 : 0]);
    ++m_bikeWayIndex;
    return true;
}

void NpcAI::Set_Passerby_Bicycle_Out_WayCount() {
    m_bikeWayIndex = m_bikeWayCount = 0;
    if (m_wayIndex != 2 && m_wayIndex != 3) return;
    if (m_routeFrom == 2 && m_routeTo == 1) m_bikeWayCount = m_wayIndex == 3 ? 2 : 3;
    if (m_routeFrom == 1 && m_routeTo == 2) m_bikeWayCount = m_wayIndex;
}

bool NpcAI::Set_Passerby_Bicycle_Out_SpotPosition() {
    constexpr int kMiddle = 25;  // a column
    if (m_bikeWayIndex >= m_bikeWayCount) return false;
    const bool isLast = m_bikeWayIndex == m_bikeWayCount - 1;
    const GCharacter* bicycle = m_bicycle.get();
    if (isLast && !bicycle) return false;
    const IntPoint target =
        isLast ? CFurnitureUtil::getTargetPoint(bicycle->currentCell(), bicycle->getM_currTileX() < kMiddle
                                                                            ? TileDirection::upRight
                                                                            : TileDirection::upLeft)
               : bicyclePlaces()[static_cast<size_t>(m_bikeWayIndex)];
    ++m_bikeWayIndex;
    if (target == IntPoint{}) return false;
    m_character->setTargetCell(target);
    return true;
}
