// What grows, grazes and floats on the farm: the numbers that its tables and pictures share.
//
// A crop has five actions: planting, three steps of growing, and the harvest. A tree has four from 2660 + 10 × number
// on, the boat six from 2690 on, an animal twelve from 2700 + 20 × number on.
#pragma once

#include "people/Figure.h"

namespace pack::farm {

constexpr int cropKind = 301, treeKind = 311, boatKind = 321, surf = 328, ripple = 329, animalKind = 331;  // of layers, plus the number
constexpr int treeActions = 2660, boatActions = 2690, animalActions = 2700;
constexpr int crops = 10, trees = 3, animals = 3;
constexpr int cropActions(int number) { return (number < 6 ? 2600 : 2700) + 10 * number; }
constexpr double ground = 111, middle = 50;  // where somebody stands in his box

}  // namespace pack::farm
