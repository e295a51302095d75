/*
 * Keeps the clock of an action and builds the basic ones out of small functions. `begin` resets
 * the clock and calls `start`, `advance` turns seconds into a position for `show`, and `end` calls
 * `stop`. Every factory here but `blink` ends in a `Simple` with two nested lambdas: the outer one
 * reads the node at each start, the inner one sets it at each position. `change` heads for a
 * target fixed at the start, while `along` adds its path to wherever the node has been moved.
 * `Blink` is a class of its own, as a `Simple` does nothing when stopped.
 */
#include "engine/Action.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/Node.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"

namespace engine {

// A run still under way is ended first, so that `stop` has done its work before `start` reads the
// node.
void Action::begin(Node& node) {
    end(node);
    m_elapsed = 0;
    m_underWay = true;
    start(node);
}

// The flag is cleared before `stop` is called, so a second `end`, even one from within `stop`,
// returns at once.
void Action::end(Node& node) {
    if (!std::exchange(m_underWay, false)) return;
    stop(node);
}

// With a length of 0.5, 0.4 elapsed and a step of 0.25, this shows 1 and answers 0.15, which a
// sequence gives to its next part. A length of 0 never reaches the division: it shows 1 at once
// and leaves all the seconds over.
double Action::advance(Node& node, double seconds) {
    m_elapsed += seconds;
    if (m_elapsed < m_duration) {
        show(node, static_cast<float>(m_elapsed / m_duration));
        return kGoesOn;
    }
    // Exactly 1, not a quotient near it: setters compare with 1 to land on their target.
    show(node, 1);
    return m_elapsed - m_duration;
}

Action* Action::taken() {
    if (std::exchange(m_taken, true)) {
        // The copy constructor does not carry the mark over, so the copy is marked here for its
        // new owner.
        Action* const other = copy();
        other->m_taken = true;
        return other;
    }
    return this;
}

namespace act {
namespace {

using Show = std::function<void(Node&, float at)>;
using Start = std::function<Show(Node&)>;

// An action in one function: it reads the start values, and answers what shows the state at each moment.
class Simple final : public Action {
public:
    Simple(float seconds, Start start) : Action(seconds), m_start(std::move(start)) {}
    // Each run gets a fresh `m_show`, so what its lambda keeps begins anew. `show` needs this call
    // first: an empty function throws.
    void start(Node& node) override { m_show = m_start(node); }
    void show(Node& node, float at) override { m_show(node, at); }
    Action* copy() const override { return make<Simple>(*this); }

private:
    Start m_start;
    Show m_show;
};

Action* simple(float seconds, Start start) {
    return make<Simple>(seconds, std::move(start));
}

// What happens in one moment.
template <class Do>
Action* instant(Do what) {
    return simple(0, [what](Node&) { return [what](Node& node, float) { what(node); }; });
}

// Changes a value of the node from what it is at the start to what `goal` makes of that.
template <class Get, class Goal, class Set>
Action* change(float seconds, Get get, Goal goal, Set set) {
    return simple(seconds, [=](Node& node) -> Show {
        const auto from = get(node);
        const auto to = goal(from);
        // Sums of floats may miss the target by a little, so the end takes `to` itself. Beyond 1
        // it goes past: from 2 to 3, 1.1 gives 3.1.
        return [=](Node& node, float at) { set(node, at == 1 ? to : from + (to - from) * at); };
    });
}

// Moves along a path that starts at (0, 0). Whatever else moves the node meanwhile adds up.
template <class Path>
Action* along(float seconds, Path path) {
    return simple(seconds, [path](Node& node) -> Show {
        return [path, start = node.position(), last = node.position()](Node& node, float at) mutable {
            // What else moved the node since the last show goes into the base. Say the base is
            // (10, 0) and the node stands at (15, 0). If something sets it to (15, 20), the base
            // becomes (10, 20), and a path now at (6, 0) puts it at (16, 20).
            start += node.position() - last;
            node.setPosition(start + path(at));
            last = node.position();
        };
    });
}

// Each jump is the parabola 4p(1 - p), 0 at both ends and 1 in the middle. With 2 jumps, 0.25 is
// halfway through the first, at full height. At 1 the remainder is 0, so the last jump has landed.
Point hop(float at, float height, int jumps) {
    const float part = std::fmod(at * static_cast<float>(jumps), 1.0f);
    return {0, height * 4 * part * (1 - part)};
}

// The weights add up to 1: at 0.5 they are 0.125, 0.375, 0.375 and 0.125. At 1 only the last is
// left, so the end needs no case of its own.
Point bezier(Point from, Point control1, Point control2, Point to, float at) {
    const float rest = 1 - at;
    return from * (rest * rest * rest) + control1 * (3 * at * rest * rest) + control2 * (3 * at * at * rest) +
           to * (at * at * at);
}

Point scaleOf(const Node& node) {
    return {node.scaleX(), node.scaleY()};
}
void scale(Node& node, Point scale) {
    node.setScale(scale.x, scale.y);
}

float opacityOf(const Node& node) {
    return static_cast<float>(node.opacity());
}
void fade(Node& node, float opacity) {
    node.setOpacity(static_cast<int>(std::lround(opacity)));
}

// A colour whose parts may lie between and beyond whole ones.
struct Tint {
    float r, g, b;
    Tint operator+(Tint o) const { return {r + o.r, g + o.g, b + o.b}; }
    Tint operator-(Tint o) const { return {r - o.r, g - o.g, b - o.b}; }
    Tint operator*(float f) const { return {r * f, g * f, b * f}; }
};

Tint tintOf(Color color) {
    return {static_cast<float>(color.r), static_cast<float>(color.g), static_cast<float>(color.b)};
}

void tint(Node& node, Tint tint) {
    // Clamped before it becomes a byte: `tintBy`, or an ease beyond 1, may give 300, which would
    // wrap round to 44.
    const auto whole = [](float part) { return static_cast<uint8_t>(std::clamp(std::lround(part), 0L, 255L)); };
    node.setColor({whole(tint.r), whole(tint.g), whole(tint.b), 255});
}

}  // namespace

Action* moveTo(float seconds, Point to) {
    return change(
        seconds, [](Node& n) { return n.position(); }, [to](Point) { return to; },
        [](Node& n, Point at) { n.setPosition(at); });
}

Action* moveBy(float seconds, Point by) {
    return along(seconds, [by](float at) { return by * at; });
}

Action* jumpTo(float seconds, Point to, float height, int jumps) {
    return simple(seconds, [=](Node& node) -> Show {
        return [=, from = node.position()](Node& node, float at) {
            node.setPosition(at == 1 ? to : from + (to - from) * at + hop(at, height, jumps));
        };
    });
}

Action* jumpBy(float seconds, Point by, float height, int jumps) {
    return along(seconds, [=](float at) { return by * at + hop(at, height, jumps); });
}

Action* bezierTo(float seconds, Point control1, Point control2, Point to) {
    return simple(seconds, [=](Node& node) -> Show {
        return [=, from = node.position()](Node& node, float at) {
            node.setPosition(bezier(from, control1, control2, to, at));
        };
    });
}

Action* bezierBy(float seconds, Point control1, Point control2, Point by) {
    return along(seconds, [=](float at) { return bezier({}, control1, control2, by, at); });
}

Action* place(Point at) {
    return instant([at](Node& node) { node.setPosition(at); });
}

Action* scaleTo(float seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}
Action* scaleTo(float seconds, float x, float y) {
    return change(
        seconds, scaleOf,
        [=](Point) {
            return Point{x, y};
        },
        scale);
}
Action* scaleBy(float seconds, float factor) {
    return scaleBy(seconds, factor, factor);
}
Action* scaleBy(float seconds, float x, float y) {
    return change(
        seconds, scaleOf,
        [=](Point from) {
            return Point{from.x * x, from.y * y};
        },
        scale);
}

Action* rotateTo(float seconds, float degrees) {
    return simple(seconds, [degrees](Node& node) -> Show {
        const float from = node.rotation();
        // Brings the turn into -180 to 180. From 350 to 10 the difference is -340, which becomes
        // 20: the node turns on towards 370, and the last show sets the 10 that was asked for.
        const float way = std::remainder(degrees - from, 360.0f);
        return [=](Node& node, float at) { node.setRotation(at == 1 ? degrees : from + way * at); };
    });
}

Action* rotateBy(float seconds, float degrees) {
    return change(
        seconds, [](Node& n) { return n.rotation(); }, [degrees](float from) { return from + degrees; },
        [](Node& n, float at) { n.setRotation(at); });
}

Action* fadeIn(float seconds) {
    return fadeTo(seconds, 255);
}
Action* fadeOut(float seconds) {
    return fadeTo(seconds, 0);
}
Action* fadeTo(float seconds, int opacity) {
    return change(
        seconds, opacityOf, [opacity](float) { return static_cast<float>(opacity); }, fade);
}

Action* tintTo(float seconds, Color color) {
    return change(
        seconds, [](Node& n) { return tintOf(n.color()); }, [color](Tint) { return tintOf(color); }, tint);
}

Action* tintBy(float seconds, int red, int green, int blue) {
    const Tint by{static_cast<float>(red), static_cast<float>(green), static_cast<float>(blue)};
    return change(
        seconds, [](Node& n) { return tintOf(n.color()); }, [by](Tint from) { return from + by; }, tint);
}

namespace {

class Blink final : public Action {
public:
    Blink(float seconds, int times) : Action(seconds), m_times(static_cast<float>(times)) {}
    void start(Node& node) override {}
    // Each blink is hidden in its first half and visible in its second: of 2 blinks, 0.2 gives
    // 0.4, hidden, and 0.4 gives 0.8, visible. At 1 the remainder would be 0 and hide the node.
    void show(Node& node, float at) override { node.setVisible(at == 1 || std::fmod(at * m_times, 1.0f) > 0.5f); }
    void stop(Node& node) override { node.setVisible(true); }
    Action* copy() const override { return make<Blink>(*this); }

private:
    float m_times;
};

}  // namespace

Action* blink(float seconds, int times) {
    return make<Blink>(seconds, times);
}

Action* show() {
    return instant([](Node& node) { node.setVisible(true); });
}
Action* hide() {
    return instant([](Node& node) { node.setVisible(false); });
}
Action* toggleVisible() {
    return instant([](Node& node) { node.setVisible(!node.isVisible()); });
}
Action* removeSelf(bool cleanup) {
    return instant([cleanup](Node& node) { node.removeFromParent(cleanup); });
}
Action* delay(float seconds) {
    return simple(seconds, [](Node&) { return [](Node&, float) {}; });
}
Action* call(Callback<Node*> function) {
    return instant([function](Node& node) { function(&node); });
}

Action* animate(Animation* animation) {
    // Without frames, the remainder by `frames.size()` below would divide by zero.
    if (!animation || animation->frames().empty()) return delay(0);
    // Counts the frames of all loops: 4 frames in 2 loops make 8. Then 0.625 gives 5, and 5 modulo
    // 4 is the frame at index 1. At 1 the clamp holds it at 7, the last frame.
    const int shown = static_cast<int>(animation->frames().size()) * std::max(animation->loops(), 1);
    return simple(animation->secondsPerFrame() * static_cast<float>(shown),
                  [held = Ptr<Animation>(animation), shown](Node&) -> Show {
                      // `last` starts at -1, which no frame has, so the first show sets a picture;
                      // later ones do so only when the frame changes.
                      return [held, shown, last = -1](Node& node, float at) mutable {
                          // A hair more: frame times add up to slightly less than a whole picture's time.
                          const int now =
                              std::clamp(static_cast<int>(at * static_cast<float>(shown) + 1e-3f), 0, shown - 1);
                          const auto& frames = held->frames();
                          auto* sprite = dynamic_cast<Sprite*>(&node);
                          if (sprite && std::exchange(last, now) != now)
                              sprite->setPicture(frames[static_cast<size_t>(now) % frames.size()].get());
                      };
                  });
}

Action* gauge(float seconds, float from, float to) {
    return simple(seconds, [=](Node& node) -> Show {
        return [=](Node& node, float at) {
            if (auto* timer = dynamic_cast<ProgressTimer*>(&node))
                timer->setPercentage(at == 1 ? to : from + (to - from) * at);
        };
    });
}

}  // namespace act
}  // namespace engine
