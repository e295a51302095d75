// Single columns of the furniture table, by the number of the item.
//
// Each answers what is in brackets for an item without a row. Before the tables are loaded, no item has one.
#pragma once

#include <cstdint>

class Table;

class CFurnitureData {
public:
    static const Table* getData();  // all of it; null before it is loaded

    static int getImgNum(int type);    // [the item's own number]
    static int getItemSize(int type);  // [1]
    static int getListKind(int type);  // [1]
    static int getSubKind(int type);
    static int getAward(int type);  // [0], as all below
    static int getDecoPopPoint(int type);
    static int64_t getRewardTimeForStand(int type);
    static int64_t getRewardValueForStand(int type);
    static int getReverse(int type);  // has a picture of its own when turned
    static int getSpin(int type);     // can face four ways
    static int getAniFrames(int type);
    static int getAniDelayTime(int type);  // milliseconds between two runs
    static int getAniFrameRate(int type);  // milliseconds a frame [200]
    static bool getIsGardenFur(int type);
};
