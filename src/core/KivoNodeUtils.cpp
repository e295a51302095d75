/*
 * Works out where nodes lie in the window and tests points against them, and pauses or resumes
 * whole trees. There are two kinds of outline: an upright box, and a polygon that follows the
 * node's full transform. The point tests for turned nodes end in the single-point containsPoint.
 */
#include "core/KivoNodeUtils.h"

#include <algorithm>

#include "engine/Node.h"
#include "engine/Touch.h"

void KivoNodeUtils::recursivePause(Node* node) {
    if (!node) return;
    node->pause();
    for (const auto& child : node->children()) recursivePause(child.get());
}

void KivoNodeUtils::recursiveResume(Node* node) {
    if (!node) return;
    node->resume();
    for (const auto& child : node->children()) recursiveResume(child.get());
}

bool KivoNodeUtils::hasVisibleParents(const Node* node) { return node && node->isShown(); }

Rect KivoNodeUtils::getBoundingBoxInWorld(const Node* node, float scaleX, float scaleY) {
    if (!node) return {};
    const Size size = node->size();
    // A position is given in the parent's coordinates. A node without a parent, or not running, is
    // taken at its own position as it stands.
    const Point at = node->isRunning() && node->parent() ? node->parent()->toWorld(node->position()) : node->position();
    // The anchor is a fraction of the size. A node of 100 by 40 with anchor (0, 0) has its middle
    // 50 and 20 further on; with (0.5, 0.5) the position is the middle already.
    const Point middle = at + Point{size.width * (0.5f - node->anchor().x), size.height * (0.5f - node->anchor().y)};
    const Size scaled{size.width * scaleX, size.height * scaleY};
    return {middle - Point{scaled.width, scaled.height} / 2, scaled};
}

KivoNodeUtils::Polygon KivoNodeUtils::getPolygon(const Node* node) {
    if (!node) return {};
    const auto [width, height] = node->size();
    const engine::Transform toWorld = node->toWorld();
    // The corners must go round the outline in order, since containsPoint joins neighbours in the
    // list by edges.
    return {toWorld * Point{}, toWorld * Point{width, 0}, toWorld * Point{width, height}, toWorld * Point{0, height}};
}

bool KivoNodeUtils::containsPoint(const Polygon& polygon, Point point) {
    // A ray from the point to the left crosses the outline of what holds the point an odd number of times.
    bool inside = false;
    for (size_t i = 0; i < polygon.size(); ++i) {
        // Each corner is joined to the one before it, and the first to the last, which closes the
        // outline.
        const Point a = polygon[i], b = polygon[i ? i - 1 : polygon.size() - 1];
        // The first test wants exactly one end of the edge above the point, so level edges drop
        // out and b.y - a.y is never 0 in the division. In a square from (0, 0) to (10, 10), the
        // point (4, 5) passes the edge at x = 0 but not the one at x = 10: one crossing, so it is
        // inside.
        if ((point.y > a.y) != (point.y > b.y) && point.x > a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x))
            inside = !inside;
    }
    return inside;
}

bool KivoNodeUtils::containsPoint(const Polygon& polygon, const std::vector<Point>& points) {
    return std::any_of(points.begin(), points.end(), [&](Point point) { return containsPoint(polygon, point); });
}

bool KivoNodeUtils::containsPoint(const Polygon& polygon, const Rect& rect) {
    return containsPoint(polygon, std::vector<Point>{rect.corner(), {rect.right(), rect.y}, {rect.right(), rect.top()},
                                                     {rect.x, rect.top()}});
}

bool KivoNodeUtils::isPointInside(const Node* node, Point point, bool turned) {
    return turned ? containsPoint(getPolygon(node), point) : getBoundingBoxInWorld(node, 1, 1).contains(point);
}

bool KivoNodeUtils::isTouchInside(const Node* node, const Touch& touch, bool turned) {
    return isPointInside(node, touch.point, turned);
}
