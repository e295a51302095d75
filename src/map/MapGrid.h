// The floors of the shop as grids of cells.
//
// The ground floor, with the street and the farm, is larger than the others. A cell outside its floor, or on a floor
// that does not exist, reads as an empty one, and writing there does nothing: so nobody needs to ask first.
#pragma once

#include <algorithm>
#include <vector>

#include "map/IntPoint.h"
#include "state/player/PerFloor.h"

struct GridSize {
    int columns = 0, rows = 0;
    bool has(int x, int y) const { return x >= 0 && y >= 0 && x < columns && y < rows; }
};

// Of a floor's grid; nothing for a number that is no floor, such as 100, which shows all of them.
constexpr GridSize gridSize(int floor) {
    if (floor < kLowestFloor || floor > kHighestFloor) return {};
    return floor == 0 ? GridSize{141, 110} : GridSize{38, 98};
}

template <class T>
class MapGrid {
public:
    explicit MapGrid(T empty = {}) : m_empty(empty) { clear(); }

    void clear() {
        for (int floor = kLowestFloor; floor <= kHighestFloor; ++floor) {
            const GridSize size = gridSize(floor);
            m_cells[floor].assign(static_cast<size_t>(size.columns * size.rows), m_empty);
        }
    }

    const T& at(int x, int y, int floor) const {
        const GridSize size = gridSize(floor);
        return size.has(x, y) ? m_cells[floor][place(x, y, size)] : m_empty;
    }
    // Null outside the grid.
    T* cell(int x, int y, int floor) {
        const GridSize size = gridSize(floor);
        return size.has(x, y) ? &m_cells[floor][place(x, y, size)] : nullptr;
    }
    void set(int x, int y, int floor, const T& value) {
        if (T* held = cell(x, y, floor)) *held = value;
    }

private:
    static size_t place(int x, int y, GridSize size) { return static_cast<size_t>(y * size.columns + x); }

    T m_empty;
    PerFloor<std::vector<T>> m_cells;
};

// Calls `use(x, y)` for every cell of a floor, row by row.
template <class Use>
void eachCell(int floor, Use use) {
    const GridSize size = gridSize(floor);
    for (int y = 0; y < size.rows; ++y)
        for (int x = 0; x < size.columns; ++x) use(x, y);
}
