/*
 * Draws a sprite up to a percentage, as a bar or as the sector of a clock. Both ways work in a
 * square of size 1 whose y runs up, and carry its points over to the sprite's box and to its
 * texture, where y runs down. A bar becomes one smaller picture, a clock a fan of triangles.
 * Nothing is worked out before draw, so a new percentage shows at the next one.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/Sprite.h"

namespace engine {
namespace {

// The part of 0 to 1 that a bar covers, growing from `start` with the percentage as far as `rate` lets it.
std::pair<float, float> covered(float part, float start, float rate) {
    // Rate 1 makes the length the part itself, rate 0 makes it 1 from the start. Part 0.4, start
    // 0.5 and rate 1 give 0.3 to 0.7.
    const float length = std::clamp(1 - rate * (1 - part), 0.0f, 1.0f);
    const float first = start * (1 - length);
    return {first, first + length};
}

// Where the hand of a clock, `turn` turns after twelve, leaves the square of size 1 around it.
Point edge(Point middle, float turn) {
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    const Point hand{std::sin(angle), std::cos(angle)};
    // More than the diagonal of the square, so a side sets the reach while the middle lies within.
    // A hand almost parallel to a side skips it, rather than divide by nearly 0.
    float reach = 2;
    if (std::abs(hand.x) > 1e-6f) reach = std::min(reach, ((hand.x > 0 ? 1 : 0) - middle.x) / hand.x);
    if (std::abs(hand.y) > 1e-6f) reach = std::min(reach, ((hand.y > 0 ? 1 : 0) - middle.y) / hand.y);
    return middle + hand * reach;
}

// The turn at which the hand points at a corner.
float turnTo(Point middle, Point corner) {
    // The swapped arguments make 0 point up and turns grow clockwise. Corner 0, 1 seen from 0.5,
    // 0.5 gives -0.125, which becomes 0.875.
    const float turn = std::atan2(corner.x - middle.x, corner.y - middle.y) / (2 * std::numbers::pi_v<float>);
    return turn < 0 ? turn + 1 : turn;
}

}  // namespace

ProgressTimer::ProgressTimer(Sprite* sprite, Kind kind) : m_kind(kind) {
    setAnchor({0.5f, 0.5f});
    setSprite(sprite);
}

void ProgressTimer::setSprite(Sprite* sprite) {
    m_sprite = sprite;
    if (sprite) setSize(sprite->size());
}

void ProgressTimer::setPercentage(float percent) {
    // A NaN would pass through std::clamp unchanged.
    m_percent = std::isnan(percent) ? 0 : std::clamp(percent, 0.0f, 100.0f);
}

void ProgressTimer::draw(Renderer& renderer, const Transform& world) {
    if (!m_sprite || !m_sprite->texture() || m_percent == 0) return;
    const Sprite::Shown all = m_sprite->shown();
    const bool flipX = m_sprite->isFlipX(), flipY = m_sprite->isFlipY();
    Color color = shownColor() * m_sprite->shownColor();
    const float part = m_percent / 100;

    // A full clock covers what a full bar does, 0 to 1 on both axes, so one picture is enough.
    if (m_kind == Kind::bar || m_percent == 100) {
        const auto [left, right] = covered(part, m_midpoint.x, m_rate.x);
        const auto [bottom, top] = covered(part, m_midpoint.y, m_rate.y);
        const Rect box(all.box.x + left * all.box.width, all.box.y + bottom * all.box.height,
                       (right - left) * all.box.width, (top - bottom) * all.box.height);
        // The renderer mirrors within this rectangle, so a flip has to move the rectangle too: the
        // left quarter of a flipped sprite shows 0.75 to 1 of its pixels.
        const Rect pixels(all.pixels.x + (flipX ? 1 - right : left) * all.pixels.width,
                          all.pixels.y + (flipY ? bottom : 1 - top) * all.pixels.height,
                          (right - left) * all.pixels.width, (top - bottom) * all.pixels.height);
        renderer.picture(m_sprite->texture(), pixels, box, world, color, m_sprite->blend(), flipX, flipY);
        return;
    }

    // A fan of triangles from the middle, by way of the corners that the hand has passed.
    const Point middle{std::clamp(m_midpoint.x, 0.0f, 1.0f), std::clamp(m_midpoint.y, 0.0f, 1.0f)};
    // Room for both ends and four corners. At 25 percent around the centre the turns are 0, 0.125
    // and 0.25, which make two triangles.
    std::array<float, 6> turns{0, part, 1, 1, 1, 1};
    size_t count = 2;
    for (const Point corner : {Point{1, 1}, Point{1, 0}, Point{0, 0}, Point{0, 1}}) {
        const float turn = turnTo(middle, m_reversed ? Point{1 - corner.x, corner.y} : corner);
        if (turn > 0 && turn < part) turns[count++] = turn;
    }
    std::sort(turns.begin(), turns.begin() + static_cast<ptrdiff_t>(count));
    const Size texture{static_cast<float>(m_sprite->texture()->pixelWidth()),
                       static_cast<float>(m_sprite->texture()->pixelHeight())};
    const auto corner = [&](Point at) {
        if (m_reversed) at.x = 1 - at.x;
        const float u = flipX ? 1 - at.x : at.x, v = flipY ? at.y : 1 - at.y;
        return Vertex{{all.box.x + at.x * all.box.width, all.box.y + at.y * all.box.height},
                      {(all.pixels.x + u * all.pixels.width) / texture.width,
                       (all.pixels.y + v * all.pixels.height) / texture.height},
                      color};
    };
    for (size_t i = 0; i + 1 < count; ++i)
        renderer.triangles(
            m_sprite->texture(),
            std::array{corner(middle), corner(edge(middle, turns[i])), corner(edge(middle, turns[i + 1]))},
            m_sprite->blend(), world);
}

}  // namespace engine
