/*
 * Turns shapes into triangles that pile up in `m_corners` until they are cleared, and draws them
 * all in one call. Lines and dots become outlines for `shape`, which fills them and lays bands
 * around them whose alpha runs out to nothing. Boxes skip the bands and are made of plain
 * rectangles. The helpers expect outlines that run against the clock, which `shape` sees to.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Sprite.h"

// Slanted edges are softened over one pixel of the window; upright boxes stay sharp.
namespace engine {
namespace {

constexpr float kSoft = 0.25f;  // points to either side of an edge
constexpr float kMaxMiter = 4;  // sharper corners are cut off

using Outline = std::vector<Point>;

float cross(Point a, Point b) {
    return a.x * b.y - a.y * b.x;
}

// Positive for an outline that runs against the clock: the square (0,0), (1,0), (1,1), (0,1) gives
// 2.
float doubleArea(const Outline& corners) {
    float sum = 0;
    for (size_t i = 0; i < corners.size(); ++i) sum += cross(corners[i], corners[(i + 1) % corners.size()]);
    return sum;
}

// The outline moved outwards (of one that runs against the clock).
Outline grown(const Outline& corners, float by) {
    const auto outwards = [](Point from, Point to) {
        const float length = from.distance(to);
        // Two equal corners in a row have no direction; zero avoids a division by zero and leaves
        // the move to the other edge.
        return length == 0 ? Point{} : Point{to.y - from.y, from.x - to.x} / length;
    };
    Outline moved;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point at = corners[i];
        const Point a = outwards(corners[(i + corners.size() - 1) % corners.size()], at);
        const Point b = outwards(at, corners[(i + 1) % corners.size()]);
        // Makes both edges move by exactly `by`: at a right angle a + b is as (1,-1) and `both` is
        // 1, on a straight line a + b is twice the normal and `both` is 2. At a spike `both` nears
        // 0, and the floor of 1/4 keeps the corner from flying off.
        const float both = 1 + a.x * b.x + a.y * b.y;
        moved.push_back(at + (a + b) * (by / std::max(both, 1 / kMaxMiter)));
    }
    return moved;
}

// For a triangle that runs against the clock; a point on its edge counts as inside.
bool within(Point p, Point a, Point b, Point c) {
    return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
}

void addTriangle(std::vector<Vertex>& to, Point a, Point b, Point c, Color color) {
    for (const Point at : {a, b, c}) to.push_back({at, {}, color});
}

// Cuts off one ear after another, so that hollow shapes are filled right, too.
void addFilled(std::vector<Vertex>& to, Outline corners, Color color) {
    while (corners.size() > 3) {
        const size_t count = corners.size();
        size_t ear = count;
        for (size_t i = 0; i < count && ear == count; ++i) {
            const size_t before = (i + count - 1) % count, after = (i + 1) % count;
            const Point a = corners[before], b = corners[i], c = corners[after];
            // An ear is a corner that doesn't bend inwards and whose triangle has no other corner
            // in it. A straight one counts, too, and only adds a flat triangle.
            bool free = cross(b - a, c - b) >= 0;
            for (size_t j = 0; j < count && free; ++j)
                free = j == before || j == i || j == after || !within(corners[j], a, b, c);
            if (free) ear = i;
        }
        // Cutting the first corner regardless makes the outline shorter in every round, so the
        // loop ends.
        if (ear == count) ear = 0;  // a shape that crosses itself
        addTriangle(to, corners[(ear + count - 1) % count], corners[ear], corners[(ear + 1) % count], color);
        corners.erase(corners.begin() + static_cast<ptrdiff_t>(ear));
    }
    if (corners.size() == 3) addTriangle(to, corners[0], corners[1], corners[2], color);
}

// Corners are paired by index, so both outlines need the same count; `grown` keeps it.
void addBand(std::vector<Vertex>& to, const Outline& inner, Color innerColor, const Outline& outer, Color outerColor) {
    for (size_t i = 0; i < inner.size(); ++i) {
        const size_t next = (i + 1) % inner.size();
        const Vertex a{inner[i], {}, innerColor}, b{inner[next], {}, innerColor};
        const Vertex c{outer[next], {}, outerColor}, d{outer[i], {}, outerColor};
        to.insert(to.end(), {a, b, c, a, c, d});
    }
}

// Keeps red, green and blue, so that only the alpha changes across a band.
Color faded(Color color) {
    return {color.r, color.g, color.b, 0};
}

}  // namespace

void Drawing::shape(const std::vector<Point>& given, Color fill, float border, Color borderColor) {
    if (given.size() < 3) return;
    Outline corners = given;
    if (doubleArea(corners) < 0) corners = Outline(given.rbegin(), given.rend());
    if (fill.a > 0) {
        // The fill stops a little inside and fades out as far outside, so half its alpha lies on
        // the true edge.
        const Outline inner = grown(corners, -kSoft);
        addFilled(m_corners, inner, fill);
        addBand(m_corners, inner, fill, grown(corners, kSoft), faded(fill));
    }
    if (border <= 0) return;
    // The border is centred on the outline: one of 2 points is solid from -0.75 to 0.75 and faded
    // out at -1.25 and 1.25.
    const Outline inner = grown(corners, kSoft - border / 2), outer = grown(corners, border / 2 - kSoft);
    addBand(m_corners, grown(corners, -border / 2 - kSoft), faded(borderColor), inner, borderColor);
    addBand(m_corners, inner, borderColor, outer, borderColor);
    addBand(m_corners, outer, borderColor, grown(corners, border / 2 + kSoft), faded(borderColor));
}

void Drawing::line(Point from, Point to, Color color, float width) {
    const float length = from.distance(to);
    if (length == 0) return;
    // Half the width, across the line: from (0,0) to (10,0) with width 2 this is (0,1).
    const Point side = Point{from.y - to.y, to.x - from.x} * (width / 2 / length);
    shape({from + side, from - side, to - side, to + side}, color);
}

void Drawing::dot(Point at, float radius, Color color) {
    // A radius of 5 gets 20 sides, one of 1 gets 12 and one of 30 gets 96.
    const int count = std::clamp(static_cast<int>(radius * 4), 12, 96);
    Outline corners;
    for (int i = 0; i < count; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
        corners.push_back(at + Point{std::cos(angle), std::sin(angle)} * radius);
    }
    shape(corners, color);
}

void Drawing::box(const Rect& box, Color fill, float border, Color borderColor) {
    const auto add = [this](const Rect& r, Color color) {
        if (color.a > 0 && r.width > 0 && r.height > 0)
            addFilled(m_corners, {r.corner(), {r.right(), r.y}, {r.right(), r.top()}, {r.x, r.top()}}, color);
    };
    add(box, fill);
    if (border <= 0) return;
    // Here the border lies inside the box. The upright strips leave out the top and bottom ones,
    // so that a half-clear colour isn't laid twice in the corners.
    add(Rect(box.x, box.y, box.width, border), borderColor);
    add(Rect(box.x, box.top() - border, box.width, border), borderColor);
    add(Rect(box.x, box.y + border, border, box.height - 2 * border), borderColor);
    add(Rect(box.right() - border, box.y + border, border, box.height - 2 * border), borderColor);
}

void Drawing::clear() {
    m_corners.clear();
}

void Drawing::draw(Renderer& renderer, const Transform& world) {
    renderer.triangles(nullptr, m_corners, Blend::normal, world, shownColor());
}

}  // namespace engine
