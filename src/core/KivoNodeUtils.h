// Outlines of nodes in the window, and what lies within them; pauses of whole trees.
//
// Rests: nothing in the game asks for it at present.
#pragma once

#include <vector>

#include "core/Engine.h"

class KivoNodeUtils {
public:
    using Polygon = std::vector<Point>;

    static KivoNodeUtils* getInstance() {
        static auto* const instance = new KivoNodeUtils;
        return instance;
    }

    // The node and all below it stand still: their timers, actions and touches.
    static void recursivePause(Node* node);
    static void recursiveResume(Node* node);

    static bool hasVisibleParents(const Node* node);  // and is visible itself

    // The node's box without its own scale, scaled by these factors around its middle; empty for null.
    static Rect getBoundingBoxInWorld(const Node* node, float scaleX, float scaleY);
    static Polygon getPolygon(const Node* node);      // the box's corners, however the node is turned

    static bool containsPoint(const Polygon& polygon, Point point);
    static bool containsPoint(const Polygon& polygon, const std::vector<Point>& points);  // any of them
    static bool containsPoint(const Polygon& polygon, const Rect& rect);                  // any corner of it
    static bool isPointInside(const Node* node, Point point, bool turned);  // turned: by the polygon, else by the box
    static bool isTouchInside(const Node* node, const Touch& touch, bool turned);
};
