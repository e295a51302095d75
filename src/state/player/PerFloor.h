// The floors of the shop, numbered -1 (basement), 0, 1 and 2, and a value for each of them.
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

inline constexpr int kLowestFloor = -1, kHighestFloor = 2;
inline constexpr int kFloors = kHighestFloor - kLowestFloor + 1;

// A number that is no floor stands for the one nearest to it.
template <class T>
class PerFloor {
public:
    PerFloor() = default;
    explicit PerFloor(const T& all) { m_values.fill(all); }
    explicit PerFloor(const std::array<T, kFloors>& fromTheLowest) : m_values(fromTheLowest) {}
    T& operator[](int floor) { return m_values[place(floor)]; }
    const T& operator[](int floor) const { return m_values[place(floor)]; }

private:
    static size_t place(int floor) {
        return static_cast<size_t>(std::clamp(floor, kLowestFloor, kHighestFloor) - kLowestFloor);
    }
    std::array<T, kFloors> m_values{};
};
