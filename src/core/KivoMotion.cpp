/*
 * Builds ready-made action sequences for a thrown and for an outgoing object; the caller runs them
 * on a node.
 */
#include "core/KivoMotion.h"

#include <algorithm>
#include <cmath>

#include "engine/Action.h"

namespace act = engine::act;

engine::Action* KivoDrop::create(Point from, Point by, float scale) {
    constexpr float kFlight = 0.3f, kSquash = 0.07f, kBelow = 10, kHop = 6;
    // The turning height of the throw, not its end. From (100, 50) by (40, 80) the curve is drawn
    // towards (100, 130) and (140, 130), but ends at (140, 40), 10 below the starting height.
    const Point over{from.x + by.x, from.y + by.y};
    return act::sequence(
        {act::together(
             {act::bezierTo(kFlight, {from.x, over.y}, over, {over.x, from.y - kBelow}), act::scaleTo(kFlight, scale)}),
         act::together({act::jumpBy(3 * kSquash, {}, kHop, 1),
                        act::sequence({act::scaleTo(kSquash, scale, 0.8f * scale),
                                       act::scaleTo(kSquash, scale, 1.4f * scale), act::scaleTo(kSquash, scale)})})});
}

engine::Action* KivoOut::create(Point from, const Curve& curve, float scale) {
    constexpr float kSpeed = 300, kShortest = 0.5f, kEnd = 0.3f;  // points in a second; seconds
    // Only the horizontal way counts: 600 points take 2 seconds, and anything under 150 takes the
    // shortest time, 0.5. The end is an absolute position, unlike the control points.
    const float flight = std::max(kShortest, std::abs(std::trunc(curve.end.x - from.x)) / kSpeed);
    return act::sequence({act::bezierTo(flight, from + curve.control1, from + curve.control2, curve.end),
                          act::together({act::scaleTo(kEnd, 3 * scale), act::fadeOut(kEnd)})});
}
