// A cell of the shop map: x is its column, y its row. Rows are staggered; see `KivoUtility::shiftPos`.
#pragma once

#include "engine/Types.h"

struct IntPoint {
    int x = 0, y = 0;

    engine::Point point() const { return {static_cast<float>(x), static_cast<float>(y)}; }
    bool operator==(const IntPoint&) const = default;

    static IntPoint pointWithXY(int x, int y) { return {x, y}; }  // a second way: IntPoint{x, y}
};
