// What all state machines of the people share: animations by direction, and how long they take.
#pragma once

#include "core/NotBuilt.h"

class GCharacter;

class FSMUtil {
public:
    static void initPathData() NOT_BUILT();         // forgets the ways through the shop
    static void updatePathShopping() NOT_BUILT();   // plans them anew

    // Plays an animation of the pair that fits the way he faces; loops 0 plays it once, -1 for ever.
    static void setAnimationByDirection(GCharacter* character, int action, int loops) NOT_BUILT();
    static int getAnimationTimeMake(int furnitureKind, int commandType) NOT_BUILT(0);  // milliseconds
};
