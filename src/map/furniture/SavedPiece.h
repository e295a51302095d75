// What the server keeps of a functional piece of furniture. All kinds share it.
#pragma once

#include "core/Row.h"
#include "map/IntPoint.h"

struct SavedPiece {
    static constexpr int kNoKey = -1, kAnyFloor = -100;

    int type = 0, kind = 0, x = 0, y = 0;
    int values[4] = {};     // of a production piece and a counter the first one is the clerk
    int floor = 0;          // kAnyFloor: the server did not tell
    int key = kNoKey;       // none until the piece has been saved for the first time
    engine::Value state{};  // a list, which each kind reads in its own way

    // [key, type, kind, x, y, state, four values, floor]
    static SavedPiece from(Row row) {
        constexpr int kBasement = 101;  // as the server numbers it
        const auto number = [row](int place, int otherwise = 0) { return static_cast<int>(row.number(place, otherwise)); };
        const int floor = number(10, kAnyFloor);
        return {.type = number(1),
                .kind = number(2),
                .x = number(3),
                .y = number(4),
                .values = {number(6), number(7), number(8), number(9)},
                .floor = floor == kBasement ? -1 : floor,
                .key = number(0, kNoKey),
                .state = row.row(5).value()};
    }

    IntPoint cell() const { return {x, y}; }
    int clerk() const { return values[0] > 0 ? values[0] : -1; }  // -1: nobody
};
