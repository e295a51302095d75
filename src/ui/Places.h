// Places and sizes of elements that a screen makes several times, and for which its layout file has no entry. In
// points, as in the layout files, from the lower left corner.
#pragma once

#include <array>

#include "core/Engine.h"

namespace places {

// The boxes of the order boards, four to a row from the top.
inline constexpr std::array<Point, 12> g_pt_box{{{279.5f, 226.5f},
                                                 {364, 226.5f},
                                                 {448.5f, 226.5f},
                                                 {533, 226.5f},
                                                 {279.5f, 150.5f},
                                                 {364, 150.5f},
                                                 {448.5f, 150.5f},
                                                 {533, 150.5f},
                                                 {279.5f, 74},
                                                 {364, 74},
                                                 {448.5f, 74},
                                                 {533, 74}}};

// The advert missions on the customers' order board.
inline constexpr std::array<Point, 9> g_pt_mission{
    {{22, 97}, {94, 97}, {165, 97}, {22, 20}, {94, 20}, {165, 20}, {22, -57}, {94, -57}, {165, -57}}};

inline constexpr std::array<Point, 6> collectionBoxes{
    {{127, 136}, {284, 136}, {441, 136}, {127, 43}, {284, 43}, {441, 43}}};

inline constexpr std::array<Point, 10> shopInShopBoxes{
    {{75, 100}, {143, 100}, {210, 100}, {278, 100}, {345, 100}, {75, 44}, {143, 44}, {210, 44}, {278, 44}, {345, 44}}};

// Where the delivery of material order 1 to 5 starts.
inline constexpr std::array<Point, 5> materialOrders{{{77, 193}, {77, 73}, {194, 193}, {312, 193}, {194, 73}}};

// How far the four panels of a visit move.
inline constexpr std::array<Point, 4> visitPanels{{{-100, 0}, {200, 0}, {0, 140}, {0, -100}}};

// The mercenaries that are given for a higher rank.
inline constexpr std::array<Point, 6> rankUpMaterials{
    {{55, 31}, {103, 31}, {152, 31}, {200, 31}, {249, 31}, {297, 31}}};

// A list of cells: one of them, the part that is seen, and a whole row.
struct ListSizes {
    Size cell, view, row;
};
inline constexpr ListSizes dungeonRewards{{39.5f, 43.5f}, {200, 97.5f}, {201.5f, 43.5f}};
inline constexpr ListSizes sweepRewards{{50, 50}, {266, 105}, {266, 50}};
inline constexpr Size equipmentCell{61, 61.5f};

}  // namespace places
