#include "map/people/AStar.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <cstdlib>
#include <limits>
#include <unordered_map>

#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/CFurnitureWallIn.h"

namespace {

constexpr size_t kRememberedWays = 1000;  // of each floor

// Sets of directions: bit d stands for the TileDirection d. The first four directions lead over an edge, the others
// over a corner, which is passable only when both cells beside it can be walked on.
using Directions = uint8_t;

constexpr Directions bits(std::initializer_list<int> directions) {
    Directions set = 0;
    for (int direction : directions) set |= static_cast<Directions>(1 << direction);
    return set;
}

// Each direction in steps along the axes `a` and `b` of the map.
constexpr std::array<IntPoint, 8> kSteps{{{0, -1}, {-1, 0}, {0, 1}, {1, 0}, {-1, -1}, {1, 1}, {1, -1}, {-1, 1}}};

// Where one may step, by which of the neighbours can be walked on.
constexpr auto kPassable = [] {
    std::array<Directions, 256> passable{};
    for (int walkable = 0; walkable < 256; ++walkable)
        for (int to = 0; to < 8; ++to) {
            Directions needed = bits({to});
            for (int edge = 0; edge < 4 && to >= 4; ++edge)
                if (kSteps[edge].x * kSteps[to].x + kSteps[edge].y * kSteps[to].y > 0) needed |= bits({edge});
            if ((walkable & needed) == needed) passable[walkable] |= bits({to});
        }
    return passable;
}();

// After a step: the directions that can lead to a cell that the cell before has not reached itself. By the step's
// direction, and by where one could step from the cell before.
constexpr auto kStillNew = [] {
    std::array<std::array<Directions, 256>, 8> still{};
    for (int by = 0; by < 8; ++by)
        for (int to = 0; to < 8; ++to) {
            const IntPoint end{kSteps[by].x + kSteps[to].x, kSteps[by].y + kSteps[to].y};
            if (end == IntPoint{0, 0}) continue;
            Directions sameEnd = 0;  // the one step from the cell before that leads there, too
            for (int d = 0; d < 8; ++d)
                if (kSteps[d] == end) sameEnd |= bits({d});
            const Directions further = bits({to});
            for (int before = 0; before < 256; ++before)
                if (!(before & sameEnd)) still[by][before] |= further;
        }
    return still;
}();

// One floor, as the search sees it. Around its cells lies a border on which nobody walks, so that no step needs a test.
class Floor {
public:
    void read(int floor) {
        m_size = gridSize(floor);
        m_stride = m_size.columns + 2;
        const size_t cells = static_cast<size_t>(m_stride * (m_size.rows + 4));
        m_walkable.assign(cells, 0);
        m_closed.assign(cells, 0);
        m_stairs.assign(cells, 0);
        m_open.assign(cells, 0);
        m_reachedBy.resize(cells);
        m_queue.resize(cells);
        m_axes.resize(cells);
        for (size_t cell = 0; cell < cells; ++cell) {
            const int row = static_cast<int>(cell) / m_stride,
                      half = 2 * (static_cast<int>(cell) % m_stride) + (row & 1);
            m_axes[cell] = {(row - half) >> 1, (row + half) >> 1};
        }
        for (int odd : {0, 1})
            m_offsets[odd] = {-m_stride + odd - 1,
                              -m_stride + odd,
                              m_stride + odd,
                              m_stride + odd - 1,
                              -2 * m_stride,
                              2 * m_stride,
                              -1,
                              1};
        eachCell(floor, [&](int x, int y) {
            m_walkable[index({x, y})] = CIsometricMap::sharedMap()->isWalkable(x, y, -1, floor);
        });
        if (floor == 0) readStairs();
        if (floor == 1) readWalls();
        eachCell(floor, [&](int x, int y) { look(index({x, y})); });
    }
    bool isRead() const { return !m_open.empty(); }
    void forget() {
        m_open.clear();
        ways.clear();
    }

    // Of several shortest ways the one whose directions come first. Most ways need no detour. For the others, cells
    // that would lead far astray are left out at first: they can't lie on a shortest way.
    std::vector<IntPoint> search(IntPoint from, IntPoint to) {
        const int start = index(from), goal = index(to);
        if (!m_walkable[goal]) return {};
        const int straight = stepsBetween(start, goal);
        begin(start);
        if (goStraight(start, goal, straight)) return wayBack(start, goal);
        for (int detour : {10, std::numeric_limits<int>::max() / 2}) {
            bool isAll = true;
            std::vector<IntPoint> way = search(start, goal, straight + detour, isAll);
            if (!way.empty() || isAll) return way;
        }
        return {};
    }

    // The same while more cells can be walked on.
    std::vector<IntPoint> search(IntPoint from, IntPoint to, const std::vector<IntPoint>& opened) {
        if (opened.empty()) return search(from, to);
        const auto walkable = m_walkable;
        const auto open = m_open;
        for (IntPoint cell : opened) m_walkable[index(cell)] = 1;
        for (IntPoint cell : opened)
            for (int offset : offsets(index(cell))) look(index(cell) + offset);
        std::vector<IntPoint> way = search(from, to);
        m_walkable = walkable;
        m_open = open;
        return way;
    }

    std::unordered_map<uint32_t, std::vector<IntPoint>> ways;  // by start and goal

private:
    static constexpr uint8_t kStart = 8, kNotReached = 9;

    struct Reached {
        uint16_t cell, steps;
        Directions stillNew;
        bool isOdd;  // its row
    };

    void begin(int start) {
        std::fill(m_reachedBy.begin(), m_reachedBy.end(), kNotReached);
        m_reachedBy[start] = kStart;
    }

    // Each step brings the goal nearer. A cell from which that fails isn't tried again: it lies as far from the start
    // on any such way.
    bool goStraight(int cell, int goal, int stepsLeft) {
        if (cell == goal) return true;
        const auto& offsets = this->offsets(cell);
        for (unsigned left = m_open[cell]; left; left &= left - 1) {
            const auto by = static_cast<uint8_t>(std::countr_zero(left));
            const int next = cell + offsets[by];
            if (m_reachedBy[next] != kNotReached || stepsBetween(next, goal) >= stepsLeft) continue;
            m_reachedBy[next] = by;
            if (goStraight(next, goal, stepsLeft - 1)) return true;
        }
        return false;
    }

    // A way of at most so many steps; `isAll` becomes false when a longer one might exist.
    std::vector<IntPoint> search(int start, int goal, int most, bool& isAll) {
        begin(start);
        m_queue[0] = {static_cast<uint16_t>(start), 0, 0xff, isOdd(start)};
        for (size_t next = 0, end = 1; next < end; ++next) {
            const Reached here = m_queue[next];
            const Directions open = m_open[here.cell];
            const auto& offsets = m_offsets[here.isOdd];
            for (unsigned left = open & here.stillNew; left; left &= left - 1) {
                const auto by = static_cast<uint8_t>(std::countr_zero(left));
                const int cell = here.cell + offsets[by];
                if (m_reachedBy[cell] != kNotReached) continue;
                if (here.steps + 1 + stepsBetween(cell, goal) > most) {
                    isAll = false;
                    continue;
                }
                m_reachedBy[cell] = by;
                if (cell == goal) return wayBack(start, goal);
                m_queue[end++] = {static_cast<uint16_t>(cell), static_cast<uint16_t>(here.steps + 1),
                                  kStillNew[by][open], here.isOdd != (by < 4)};
            }
        }
        return {};
    }

    int index(IntPoint cell) const { return (cell.y + 2) * m_stride + cell.x + 1; }
    IntPoint cellAt(int index) const { return {index % m_stride - 1, index / m_stride - 2}; }
    bool isOdd(int index) const { return index / m_stride & 1; }
    const std::array<int, 8>& offsets(int index) const { return m_offsets[isOdd(index)]; }
    // As if nothing stood between them.
    int stepsBetween(int cell, int other) const {
        const IntPoint a = m_axes[static_cast<size_t>(cell)], b = m_axes[static_cast<size_t>(other)];
        return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
    }
    int neighbour(int cell, int direction) const { return cell + offsets(cell)[direction]; }

    void look(int cell) {
        if (cell < 2 * m_stride || cell >= static_cast<int>(m_open.size()) - 2 * m_stride) return;  // the border
        Directions walkable = 0;
        for (int d = 0; d < 8; ++d) walkable |= static_cast<Directions>(m_walkable[neighbour(cell, d)] << d);
        m_open[cell] = static_cast<Directions>((kPassable[walkable] & ~m_closed[cell]) | (m_stairs[cell] & walkable));
    }

    // From one cell of the stairs to the next one may cut the corner.
    void readStairs() {
        std::vector<uint8_t> isStair(m_open.size(), 0);
        const auto* furniture = CFurnitureMng::sharedMng();
        for (const Furniture* piece : furniture->getArrayFurnitureKind(kindStairs, false, 0))
            if (m_size.has(piece->getM_tileX(), piece->getM_tileY())) isStair[index(piece->tile())] = 1;
        for (int cell = 0; cell < static_cast<int>(isStair.size()); ++cell)
            for (int d = 4; isStair[cell] && d < 8; ++d)
                if (isStair[neighbour(cell, d)]) m_stairs[cell] |= bits({d});
    }

    // The walls inside the upper floor stand on the edge of a cell: those in place 3 on its down-right edge, those in
    // place 4 on its down-left one.
    void readWalls() {
        constexpr int kFull = 0;  // sub-kind: closes the way
        for (const Furniture* piece : CFurnitureMng::sharedMng()->getArrayFurnitureKind(kindWallIn, false, 1)) {
            const bool isRight = piece->m_tileSlot == 3, isLeft = piece->m_tileSlot == 4;
            if (piece->getSubKind() != kFull || !(isRight || isLeft) ||
                !m_size.has(piece->getM_tileX(), piece->getM_tileY()))
                continue;
            const int cell = index(piece->tile()), behind = neighbour(cell, isRight ? 2 : 3);
            // Over the wall itself and past its two ends, and back.
            const Directions out = isRight ? bits({2, 5, 7}) : bits({3, 5, 6}),
                             in = isRight ? bits({0, 4, 6}) : bits({1, 4, 7});
            close(cell, out);
            close(behind, in);
        }
    }

    void close(int cell, Directions directions) {
        m_closed[cell] |= directions;
        for (int d = 0; d < 8; ++d)
            if (directions >> d & 1) m_closed[neighbour(cell, d)] |= bits({kBack[d]});
    }

    std::vector<IntPoint> wayBack(int start, int goal) const {
        std::vector<IntPoint> way;
        for (int cell = goal; cell != start;) {
            way.push_back(cellAt(cell));
            cell = neighbour(cell, kBack[m_reachedBy[cell]]);
        }
        return way;
    }

    static constexpr std::array<int, 8> kBack{2, 3, 0, 1, 5, 4, 7, 6};

    GridSize m_size;
    int m_stride = 0;
    std::array<std::array<int, 8>, 2> m_offsets;  // to the neighbours, from even and odd rows
    std::vector<IntPoint> m_axes;                // the cells, in steps along the map's two axes
    std::vector<uint8_t> m_walkable;
    std::vector<Directions> m_open;              // where one may step
    std::vector<Directions> m_closed, m_stairs;  // what walls forbid and stairs allow
    std::vector<uint8_t> m_reachedBy;            // directions, of the search that runs
    std::vector<Reached> m_queue;
};

PerFloor<Floor> floors;

}  // namespace

void AStar::resetMapInfo() {
    for (int floor = kLowestFloor; floor <= kHighestFloor; ++floor) floors[floor].forget();
}

void AStar::SetOccupideTile(int x, int y) {
    if (gridSize(m_floor).has(x, y)) m_opened.push_back({x, y});
}

std::vector<IntPoint> AStar::getSolve() const {
    const GridSize size = gridSize(m_floor);
    if (!size.has(m_start.x, m_start.y) || !size.has(m_goal.x, m_goal.y)) return {};
    if (m_start == m_goal) return {m_start};
    Floor& floor = floors[m_floor];
    if (!floor.isRead()) floor.read(m_floor);

    const auto number = [&](IntPoint cell) { return static_cast<uint32_t>(cell.y * size.columns + cell.x); };
    const uint32_t key = number(m_start) << 16 | number(m_goal);
    if (const auto known = floor.ways.find(key); known != floor.ways.end()) return known->second;
    const std::vector<IntPoint> way = floor.search(m_start, m_goal, m_opened);
    if (!way.empty() && floor.ways.size() < kRememberedWays) floor.ways.emplace(key, way);
    return way;
}
