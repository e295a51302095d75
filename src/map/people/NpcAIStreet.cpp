// The ways of those who pass by: around the shop, from one side of the map to another.
#include <algorithm>
#include <array>

#include "core/Order.h"
#include "map/CIsometricMap.h"
#include "map/KivoUtilityMap.h"
#include "map/characters/GCharacter.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/people/NpcAI.h"
#include "state/KivoGameData.h"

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

IntPoint onMap(IntPoint cell) {
    const GridSize size = gridSize(0);
    return {std::clamp(cell.x, 0, size.columns - 1), cell.y >= size.rows ? size.rows - 2 : cell.y};
}

// Where people turn; the shop's corners move as it grows.
std::array<IntPoint, 11> streetPlaces() {
    const int last = KivoGameData::sharedData()->getM_shopSizeX(0) - 1;
    const IntPoint left = CIsometricMap::shopCell(last, 0), right = CIsometricMap::shopCell(0, last), front = CIsometricMap::shopCell(last, last);
    std::array<IntPoint, 11> places{{{0, 41},
                                     KivoUtility::shiftPos(6, -2, left),
                                     KivoUtility::shiftPos(3, -2, left),
                                     KivoUtility::shiftPos(3, 3, front),
                                     KivoUtility::shiftPos(-2, 3, right),
                                     KivoUtility::shiftPos(-2, 6, right),
                                     {27, 56},
                                     KivoUtility::shiftPos(6, 5, front),
                                     KivoUtility::shiftPos(5, 6, front),
                                     {front.x - 1, 78},
                                     {front.x + 1, 78}}};
    places[6].y = std::max(places[6].y, places[5].y + 1);
    places[0].y = std::max(places[0].y, places[1].y + 1);
    for (IntPoint& place : places) place = onMap(place);
    return places;
}

// Beside the shop: its left corner, and its front one.
std::vector<IntPoint> bicyclePlaces() {
    const KivoGameData& player = *KivoGameData::sharedData();
    const int width = player.getM_shopSizeX(0), depth = player.getM_shopSizeY(0);
    return {onMap(KivoUtility::shiftPos(3, -2, CIsometricMap::shopCell(width - 1, 0))),
            onMap(KivoUtility::shiftPos(3, 3, CIsometricMap::shopCell(width - 1, depth - 1)))};
}

}  // namespace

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
