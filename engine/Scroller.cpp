/*
 * Moves a content node inside a view, the node's position being the scroll offset. A touch runs
 * through press, drag and release; step then has to be called repeatedly, as it measures the
 * finger's speed, lets the content coast on with it, pulls it back from beyond its ends and
 * advances an animation. place and glide drop inertia and any earlier animation. The bounds are
 * computed anew from the sizes of view and content whenever they are needed.
 */
#include "engine/Scroller.h"

#include <algorithm>
#include <cmath>

#include "engine/TouchDispatcher.h"

namespace engine {
namespace {

constexpr float kDragStart = 10;   // points; a shorter way is still a tap
constexpr float kOutside = 0.5f;   // how far content that is drawn beyond its end follows the finger
constexpr float kSlowDown = 3.5f;  // a second: speed falls by this power of e
constexpr float kSlowDownOutside = 20;
// Also a power of e for a second: in a step of 1/60 s the way beyond the end shrinks to about 82
// %.
constexpr float kPullBack = 12;
constexpr float kRest = 8;       // points a second: slower is standing still
constexpr float kThere = 0.25f;  // points

}  // namespace

Scroller::Scroller(Node& view, Node* content) : m_view(view), m_content(content ? content : make<Node>()) {
    m_content->setAnchor({0, 0});
    m_content->setAnchorOnlyPivot(false);
    view.add(m_content);
}

void Scroller::childAdded(Node* child) {
    // The content itself has to stay in the view; otherwise it would be put into itself.
    if (child == m_content) return;
    // Keeps the child alive between the two parents.
    const Ptr<Node> held(child);
    m_view.remove(child, false);
    m_content->add(child);
}

void Scroller::childRemoved(Node* child) {
    if (child != m_content) return;
    // Removing the content from the view means emptying it: it goes straight back, so the view
    // keeps a container.
    m_content->removeChildren();
    m_view.add(m_content);
}

Size Scroller::contentSize() const {
    return {m_content->size().width * m_content->scaleX(), m_content->size().height * m_content->scaleY()};
}

Point Scroller::least() const {
    // In a view of 300 by 300, content of 500 by 500 ranges from -200 to 0 on both axes. Content
    // of 200 by 200 is pinned at x = 0 and y = 100, the upper left, because most() then equals
    // least(). So low is not above high, as std::clamp demands.
    return {std::min(m_view.size().width - contentSize().width, 0.0f), m_view.size().height - contentSize().height};
}

Point Scroller::most() const {
    return {0, std::max(least().y, 0.0f)};
}

Point Scroller::clamped(Point offset) const {
    const Point low = least(), high = most();
    return {std::clamp(offset.x, low.x, high.x), std::clamp(offset.y, low.y, high.y)};
}

Point Scroller::allowed(Point way) const {
    return {direction == Direction::horizontal || direction == Direction::both ? way.x : 0,
            direction == Direction::vertical || direction == Direction::both ? way.y : 0};
}

bool Scroller::move(Point to) {
    if (to == offset()) return false;
    m_content->setPosition(to);
    return true;
}

void Scroller::rest() {
    m_pressed = m_dragging = m_coasting = false;
    m_speed = m_dragged = {};
    m_glideLength = 0;
}

// The press is left alone, so a finger that is down goes on dragging from the new offset.
void Scroller::place(Point offset) {
    m_coasting = false;
    m_speed = {};
    m_glideLength = 0;
    move(clamped(offset));
}

void Scroller::glide(Point to, float seconds) {
    if (seconds <= 0) return place(to);
    m_coasting = false;
    m_speed = {};
    m_from = offset();
    // The goal is clamped once, at the start. While a finger is down, step does not advance the
    // animation.
    m_to = clamped(to);
    m_glideTime = 0;
    m_glideLength = seconds;
}

void Scroller::press(Touch& touch) {
    // Read before rest() clears it. Content caught in motion is dragged at once, without the 10
    // points of a new drag.
    const bool caught = isMoving();
    rest();
    m_pressed = true;
    m_dragging = caught;
    if (caught) touches().takeOver(touch, m_view);
}

bool Scroller::drag(Touch& touch) {
    if (!m_pressed) return false;
    if (!m_dragging) {
        // Only the way along the direction counts: 30 points sideways and 4 up are 4 for a
        // vertical list, still a tap.
        if (allowed(touch.in(m_view)-touch.startIn(m_view)).length() < kDragStart) return false;
        m_dragging = true;
        touches().takeOver(touch, m_view);
    }
    // Measured from the previous point and not from the start, so the content doesn't jump by the
    // first 10 points.
    const Point way = allowed(touch.in(m_view)-m_view.fromWorld(touch.previous));
    const Point now = offset(), next = now + way, inside = clamped(next);
    m_dragged += way;
    // Only pulling further out is damped. From the end at 0, a way of 10 moves the content by 5;
    // going back by 3 then moves it the full 3, to 2.
    const bool outwards = next != inside && (next - inside).length() > (now - clamped(now)).length();
    return move(!bounces ? inside : outwards ? now + way * kOutside : next);
}

void Scroller::release() {
    m_pressed = false;
    // Content beyond its end has to coast even without a drag, or it would stay there.
    m_coasting = m_dragging || offset() != clamped(offset());
}

bool Scroller::isMoving() const {
    return m_dragging || m_coasting || m_glideLength > 0;
}

bool Scroller::step(float seconds) {
    if (seconds <= 0) return false;
    if (m_pressed) {
        const Point now = std::exchange(m_dragged, {}) / seconds;
        // Averaging smooths the finger's jitter and forgets old speed: a finger held still halves
        // it at each step, so a late release hardly throws the content.
        m_speed = m_dragging ? (m_speed + now) / 2 : Point{};
        return false;
    }
    m_dragging = false;
    if (m_glideLength > 0) {
        m_glideTime += seconds;
        const float at = std::min(m_glideTime / m_glideLength, 1.0f);
        if (at == 1) m_glideLength = 0;
        // Fast at first, then slowing: at half the time it has gone 0.5 * 1.5 = 75 % of the way.
        // The last step takes m_to itself, free of rounding.
        return move(at == 1 ? m_to : m_from + (m_to - m_from) * (at * (2 - at)));
    }

    if (!m_coasting) return false;
    Point next = offset() + m_speed * seconds;
    const Point inside = clamped(next);
    const bool outside = next != inside;
    m_speed = m_speed * std::exp(-(outside ? kSlowDownOutside : kSlowDown) * seconds);
    if (outside) next = bounces ? inside + (next - inside) * std::exp(-kPullBack * seconds) : inside;
    if ((outside && !bounces) || m_speed.length() < kRest) {
        m_speed = {};
        if (next.distance(inside) < kThere) next = inside;
        // Slow content that is still outside keeps coasting at speed 0, so that the pull brings it
        // back.
        m_coasting = next != inside;
    }
    return move(next);
}

}  // namespace engine
