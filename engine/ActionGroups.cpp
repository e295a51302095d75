// Actions made of others: one after another, together, again and again, and eased.
#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>
#include <numbers>

#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Node.h"

namespace engine::act {
namespace {

// Holds the parts, each of which belongs to it alone.
class Group : public Action {
public:
    // `taken` gives the part itself, or a copy when it already belongs to somebody, so an action
    // listed twice becomes two that each keep their own time.
    Group(float seconds, const std::vector<Action*>& parts) : Action(seconds) {
        for (Action* part : parts)
            if (part) m_parts.emplace_back(part->taken());
    }
    // Copies the parts too, since shared ones would be moved on by both groups.
    Group(const Group& other) : Action(other) {
        for (const auto& part : other.m_parts) m_parts.emplace_back(part->copy()->taken());
    }
    ~Group() override {
        // Clears the mark, so that a part somebody still holds can be used again without a copy.
        for (const auto& part : m_parts) part->giveBack();
    }

    void start(Node& node) override { m_shown = 0; }
    void stop(Node& node) override {
        for (const auto& part : m_parts) part->end(node);
    }
    bool endless() const override {
        return std::ranges::any_of(m_parts, [](const auto& part) { return part->endless(); });
    }

    // An ease says where it stands. What has happened is not undone when it swings back.
    void show(Node& node, float at) override {
        // Turns the position into seconds since the furthest one shown. With a length of 2, 0.5
        // moves the parts to 1; a swing back to 0.4 does nothing, and 0.6 moves them on by 0.2.
        // From 1 on the seconds are infinite, so no rounding keeps a part from ending.
        const double now = at < 1 ? at * duration() : std::numeric_limits<double>::infinity();
        if (now > m_shown) advance(node, now - std::exchange(m_shown, now));
    }

protected:
    // Runs a part on, from its beginning if it has not begun.
    static double run(Action& part, Node& node, double seconds) {
        if (!part.isUnderWay()) part.begin(node);
        const double left = part.advance(node, seconds);
        if (left != kGoesOn) part.end(node);
        return left;
    }

    std::vector<Ptr<Action>> m_parts;

private:
    double m_shown = 0;
};

float sumOf(const std::vector<Action*>& parts) {
    float sum = 0;
    for (const Action* part : parts) sum += part ? part->duration() : 0;
    return sum;
}

float longestOf(const std::vector<Action*>& parts) {
    float longest = 0;
    for (const Action* part : parts) longest = std::max(longest, part ? part->duration() : 0);
    return longest;
}

class Sequence final : public Group {
public:
    explicit Sequence(const std::vector<Action*>& parts) : Group(sumOf(parts), parts) {}
    Action* copy() const override { return make<Sequence>(*this); }
    void start(Node& node) override {
        Group::start(node);
        m_now = 0;
    }

    double advance(Node& node, double seconds) override {
        for (; m_now < m_parts.size(); ++m_now) {
            // What one part leaves over goes to the next in the same step: with parts of 0.1, 0
            // and 0.5, a step of 0.25 ends the first two and shows the third at 0.15 / 0.5 = 0.3.
            seconds = run(*m_parts[m_now], node, seconds);
            if (seconds == kGoesOn || !isUnderWay()) return kGoesOn;  // a part may stop all this
        }
        return seconds;
    }

private:
    size_t m_now = 0;
};

class Together final : public Group {
public:
    explicit Together(const std::vector<Action*>& parts) : Group(longestOf(parts), parts) {}
    Action* copy() const override { return make<Together>(*this); }
    void start(Node& node) override {
        Group::start(node);
        m_done.assign(m_parts.size(), false);
    }

    double advance(Node& node, double seconds) override {
        double least = seconds;
        for (size_t i = 0; i < m_parts.size(); ++i) {
            if (m_done[i]) continue;
            const double left = run(*m_parts[i], node, seconds);
            if (!isUnderWay()) return kGoesOn;
            m_done[i] = left != kGoesOn;
            // The part that ends last leaves the least: parts of 0.2 and 0.5 in a step of 0.6
            // leave 0.4 and 0.1, so the whole leaves 0.1. `kGoesOn` is below any such rest, so one
            // part under way keeps the whole going.
            least = std::min(least, left);
        }
        return least;
    }

    // Parts that last as long as the whole follow an ease beyond their ends and back.
    void show(Node& node, float at) override {
        for (size_t i = 0; i < m_parts.size() && isUnderWay(); ++i) {
            Action& part = *m_parts[i];
            if (m_done[i]) continue;
            if (!part.isUnderWay()) part.begin(node);
            const bool whole = part.duration() == duration();
            // The same moment in the part's own length: 0.2 of 2 seconds is 0.4, which is 0.8 of a
            // part of 0.5.
            const float own = part.duration() > 0 ? at * duration() / part.duration() : 1;
            part.show(node, whole ? own : std::min(own, 1.0f));
            // A part without length acts once; another show would, say, call its function again.
            m_done[i] = part.duration() == 0;
        }
    }

private:
    std::vector<bool> m_done;
};

class Repeat final : public Group {
public:
    static constexpr int kForever = -1;

    Repeat(Action* part, int times)
        : Group(part ? part->duration() * static_cast<float>(times == kForever ? 1 : times) : 0, {part}),
          m_times(times) {}
    Action* copy() const override { return make<Repeat>(*this); }
    bool endless() const override { return m_times == kForever || Group::endless(); }
    void start(Node& node) override {
        Group::start(node);
        m_done = 0;
    }

    double advance(Node& node, double seconds) override {
        if (m_parts.empty()) return seconds;
        while (m_times == kForever || m_done < m_times) {
            // `run` begins an ended part anew, and rounds share a step: with a part of 0.3, a step
            // of 0.7 ends two and gives 0.1 to the third. Counted rounds of no length all happen
            // in one step.
            seconds = run(*m_parts[0], node, seconds);
            if (seconds == kGoesOn || !isUnderWay()) return kGoesOn;
            ++m_done;
            // A round shorter than a frame runs once a frame at most: one of no length would never let go.
            if (m_times == kForever && (seconds <= 0 || m_parts[0]->duration() < kFrame)) return kGoesOn;
        }
        return seconds;
    }

private:
    int m_times;
    int m_done = 0;
};

using Curve = std::function<float(float)>;

class Ease final : public Group {
public:
    Ease(Action* part, Curve curve) : Group(part->duration(), {part}), m_curve(std::move(curve)) {}
    Action* copy() const override { return make<Ease>(*this); }
    void start(Node& node) override { m_parts[0]->begin(node); }
    // Skipping the curve at the ends makes them exact: `exponential` at 0 is about 0.001, so its
    // mirror would end at 0.999. It also keeps an outer ease's positions below 0 from `std::pow`,
    // which has no result there for a fractional rate.
    void show(Node& node, float at) override { m_parts[0]->show(node, at > 0 && at < 1 ? m_curve(at) : at); }
    double advance(Node& node, double seconds) override { return Action::advance(node, seconds); }

private:
    Curve m_curve;
};

// What has no end has no curve either.
Action* ease(Action* part, Curve curve) {
    // `Group::show` ends its parts with infinite seconds, from which a `forever` among them would
    // take rounds without end.
    return part && !part->endless() ? make<Ease>(part, std::move(curve)) : part;
}

// The curve that starts like `in` and ends like its mirror.
Curve mirrored(Curve in) {
    return [in](float t) { return 1 - in(1 - t); };
}
Curve bothWays(Curve in) {
    // Two half-size curves that meet at 0.5, provided `in(1)` is 1. With t squared, 0.25 gives
    // 0.125 and 0.75 gives 0.875.
    return [in](float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; };
}

constexpr float kPi = std::numbers::pi_v<float>;

float sine(float t) {
    return 1 - std::cos(t * kPi / 2);
}
float exponential(float t) {
    return std::exp2(10 * (t - 1));
}
Curve elastic(float period) {
    // The reach doubles with each tenth, and `period`, which must not be 0, is the length of one
    // swing. The quarter period makes the sine -1 at the end, so the curve ends at 1. With 0.3,
    // 0.85 gives about -0.35, which `elasticOut` shows as 1.35 at 0.15.
    return [period](float t) { return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period); };
}
float back(float t) {
    constexpr float kSwing = 1.70158f;  // goes a tenth beyond
    // Below 0 until t is about 0.63: 0.5 gives about -0.088, so `backOut` stands at 1.088 there.
    return t * t * ((kSwing + 1) * t - kSwing);
}
// Four hops, each lower than the one before, seen from their end.
float bounce(float t) {
    // This is 2.75 squared, so the highest hop comes down to 0 just at `rest` 1 / 2.75, where the
    // next begins. `middle` is where a hop peaks, and `floor` is 1 less its height: the heights
    // are 1, 0.25, 0.0625 and 0.015625.
    constexpr float kSteep = 7.5625f;
    const float rest = 1 - t;
    float middle = 0, floor = 0;
    if (rest >= 2.5f / 2.75f) {
        middle = 2.625f / 2.75f, floor = 0.984375f;
    } else if (rest >= 2 / 2.75f) {
        middle = 2.25f / 2.75f, floor = 0.9375f;
    } else if (rest >= 1 / 2.75f) {
        middle = 1.5f / 2.75f, floor = 0.75f;
    }
    return 1 - (kSteep * (rest - middle) * (rest - middle) + floor);
}

}  // namespace

Action* sequence(const std::vector<Action*>& actions) {
    return make<Sequence>(actions);
}
Action* together(const std::vector<Action*>& actions) {
    return make<Together>(actions);
}
Action* repeat(Action* action, int times) {
    // Negative counts become 0, else -1 would be taken for `kForever`. With 0 the part is never
    // begun.
    return make<Repeat>(action, std::max(times, 0));
}
Action* forever(Action* action) {
    return make<Repeat>(action, Repeat::kForever);
}

Action* easeIn(Action* action, float rate) {
    return ease(action, [rate](float t) { return std::pow(t, rate); });
}
Action* easeOut(Action* action, float rate) {
    return ease(action, [rate](float t) { return std::pow(t, 1 / rate); });
}
Action* easeInOut(Action* action, float rate) {
    return ease(action, bothWays([rate](float t) { return std::pow(t, rate); }));
}
Action* sineIn(Action* action) {
    return ease(action, sine);
}
Action* sineInOut(Action* action) {
    return ease(action, bothWays(sine));
}
Action* exponentialOut(Action* action) {
    return ease(action, mirrored(exponential));
}
Action* elasticOut(Action* action, float period) {
    return ease(action, mirrored(elastic(period)));
}
Action* bounceOut(Action* action) {
    return ease(action, mirrored(bounce));
}
Action* backOut(Action* action) {
    return ease(action, mirrored(back));
}

}  // namespace engine::act
