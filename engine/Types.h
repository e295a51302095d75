// Points, sizes, rectangles, colours and transforms. Lengths are points, y goes up, angles are degrees, clockwise.
#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

struct Point {
    float x = 0, y = 0;

    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    Point operator/(float f) const { return {x / f, y / f}; }
    Point operator-() const { return {-x, -y}; }
    Point& operator+=(Point o) { return *this = *this + o; }
    Point& operator-=(Point o) { return *this = *this - o; }
    bool operator==(const Point&) const = default;
    float length() const;
    float distance(Point o) const { return (*this - o).length(); }
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    Size operator/(float f) const { return {width / f, height / f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Rect() = default;
    Rect(float left, float bottom, float w, float h) : x(left), y(bottom), width(w), height(h) {}
    Rect(Point corner, Size size) : x(corner.x), y(corner.y), width(size.width), height(size.height) {}

    Point corner() const { return {x, y}; }
    Size size() const { return {width, height}; }
    Point middle() const { return {x + width / 2, y + height / 2}; }
    float right() const { return x + width; }
    float top() const { return y + height; }
    bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    bool touches(const Rect& o) const { return x <= o.right() && o.x <= right() && y <= o.top() && o.y <= top(); }
    Rect united(const Rect& o) const;
    Rect common(const Rect& o) const;  // of size 0 where they do not touch
    bool operator==(const Rect&) const = default;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    bool operator==(const Color&) const = default;
    Color operator*(Color o) const;                // as when light of one falls on the other
    static Color hex(std::string_view text);       // "#39200C" or "#39200CFF"; a broken text gives black, alpha 0
};

inline constexpr Color kWhite{255, 255, 255, 255};
inline constexpr Color kBlack{0, 0, 0, 255};

// x' = a·x + c·y + tx,  y' = b·x + d·y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    Rect operator*(const Rect& r) const;               // the upright box around the turned rectangle
    Transform operator*(const Transform& first) const;  // what `first` does, then this
    Transform inverse() const;                         // of a flat one (scale 0): the identity
    bool operator==(const Transform&) const = default;
};

}  // namespace engine
