// What the server keeps of a functional piece of furniture. All kinds share it.
#pragma once

#include "core/Row.h"
#include "map/IntPoint.h"

struct SavedPiece {
    static constexpr int kNoKey = -1, kAnyFloor = -100;

    int type = 0, kind = 0, x = 0, y = 0;
    int values[4] = {};     // of a production piece and a counter the first one is the clerk, -1 without one
    int floor = 0;          // kAnyFloor: the server did not tell
    int key = kNoKey;       // none until the piece has been saved for the first time
    engine::Value state{};  // a list, which each kind reads in its own way

    IntPoint cell() const { return {x, y}; }
    int clerk() const { return values[0]; }
};
