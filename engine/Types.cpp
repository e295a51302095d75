/*
 * Works out the longer sums for rectangles, colours and transforms; results come back as new
 * values and the operands stay as they are.
 */
#include "engine/Types.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

float Point::length() const {
    return std::hypot(x, y);
}

Rect Rect::united(const Rect& o) const {
    const float left = std::min(x, o.x), bottom = std::min(y, o.y);
    return {left, bottom, std::max(right(), o.right()) - left, std::max(top(), o.top()) - bottom};
}

Rect Rect::common(const Rect& o) const {
    const float left = std::max(x, o.x), bottom = std::max(y, o.y);
    // Rectangles apart would give a negative size here: spans 0 to 10 and 20 to 25 give left 20
    // and right 10, so the width is raised from -10 to 0.
    return {left, bottom, std::max(0.0f, std::min(right(), o.right()) - left),
            std::max(0.0f, std::min(top(), o.top()) - bottom)};
}

Color Color::operator*(Color o) const {
    // Adding 127 rounds to the nearest: 100 and 150 give 15127 / 255 = 59, where 15000 / 255 would
    // drop to 58.
    const auto lit = [](int one, int other) { return static_cast<uint8_t>((one * other + 127) / 255); };
    return {lit(r, o.r), lit(g, o.g), lit(b, o.b), lit(a, o.a)};
}

Color Color::hex(std::string_view text) {
    constexpr Color kBroken{0, 0, 0, 0};
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.size() != 6 && text.size() != 8) return kBroken;
    uint32_t bits = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
    // The conversion stops at the first character that is no hex digit, so "12345G" is caught by
    // where it ended.
    if (error != std::errc() || end != text.data() + text.size()) return kBroken;
    if (text.size() == 6) bits = bits << 8 | 0xFF;
    return {static_cast<uint8_t>(bits >> 24), static_cast<uint8_t>(bits >> 16), static_cast<uint8_t>(bits >> 8),
            static_cast<uint8_t>(bits)};
}

Rect Transform::operator*(const Rect& r) const {
    // A turn can make any corner the outermost, so all four are carried over.
    const Point corners[] = {*this * Point{r.x, r.y}, *this * Point{r.right(), r.y}, *this * Point{r.x, r.top()},
                             *this * Point{r.right(), r.top()}};
    Point least = corners[0], most = corners[0];
    for (Point p : corners) {
        least = {std::min(least.x, p.x), std::min(least.y, p.y)};
        most = {std::max(most.x, p.x), std::max(most.y, p.y)};
    }
    return {least, Size{most.x - least.x, most.y - least.y}};
}

Transform Transform::operator*(const Transform& first) const {
    return {a * first.a + c * first.b, b * first.a + d * first.b,        a * first.c + c * first.d,
            b * first.c + d * first.d, a * first.tx + c * first.ty + tx, b * first.tx + d * first.ty + ty};
}

Transform Transform::inverse() const {
    const float area = a * d - b * c;
    if (area == 0) return {};
    // Twice the size and moved by 10 has area 4 and gives back scale 0.5 and tx -20 / 4 = -5: 12
    // returns to 1.
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

}  // namespace engine
