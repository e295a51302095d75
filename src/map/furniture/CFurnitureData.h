// Single columns of the furniture table, by the number of the item.
//
// Each answers what is in brackets for an item without a row. Before the tables are loaded, no item has one.
#pragma once

#include <cstdint>

#include "core/NotBuilt.h"

class Table;

class CFurnitureData {
public:
    static const Table* getData() NOT_BUILT(nullptr);                // all of it; null before it is loaded

    static int getImgNum(int type) NOT_BUILT(type);                  // [the item's own number]
    static int getItemSize(int type) NOT_BUILT(1);                   // [1]
    static int getListKind(int type) NOT_BUILT(1);                   // [1]
    static int getSubKind(int type) NOT_BUILT(0);
    static int getAward(int type) NOT_BUILT(0);                      // [0], as all below
    static int getDecoPopPoint(int type) NOT_BUILT(0);
    static int64_t getRewardTimeForStand(int type) NOT_BUILT(0);
    static int64_t getRewardValueForStand(int type) NOT_BUILT(0);
    static int getReverse(int type) NOT_BUILT(0);                    // has a picture of its own when turned
    static int getSpin(int type) NOT_BUILT(0);                       // can face four ways
    static int getAniFrames(int type) NOT_BUILT(0);
    static int getAniDelayTime(int type) NOT_BUILT(0);               // milliseconds between two runs
    static int getAniFrameRate(int type) NOT_BUILT(200);             // milliseconds a frame [200]
    static bool getIsGardenFur(int type) NOT_BUILT(false);
};
