/*
 * Moves and draws a cloud of small pictures described by a property list. The constructor reads
 * the list into a shared State, and its numbers are looked up by key as they are needed. With each
 * update the living particles age and move, the dead are removed, and new ones are born up to a
 * limit; draw then works out size, colour and turn from the age. When no more are coming and the
 * last has died, the node can take itself out of its parent.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Value.h"

namespace engine {
namespace {

struct Particle {
    Point at, speed;
    float age = 0, life = 1, turn = 0;
};

// A randomPart() of 0 gives middle - by, 0.5 gives the middle and 1 gives middle + by.
float spread(double middle, double by) {
    return static_cast<float>(middle + by * (2 * randomPart() - 1));
}

Color mixed(Color a, Color b, float part) {
    const auto mix = [part](uint8_t x, uint8_t y) {
        // The difference is taken as int, so it may be negative: from 200 to 100 at 0.25 gives
        // 175.
        return static_cast<uint8_t>(std::lround(static_cast<float>(x) + static_cast<float>(y - x) * part));
    };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

}  // namespace

struct Particles::State {
    Value set;
    Ptr<Texture> texture;
    Blend blend = Blend::normal;
    Color startColor = kWhite, endColor = kWhite;
    std::vector<Particle> alive;
    // time is how long particles have been coming; due holds the part of a particle still owed
    // from earlier updates.
    float time = 0, due = 0;
    bool coming = true, removesItself = false;

    double number(const char* key, double otherwise = 0) const {
        return set[key].empty() ? otherwise : set[key].real();
    }
    // Clamped before the cast, since a negative number has no size_t.
    size_t most() const { return static_cast<size_t>(std::clamp(number("count", 50), 0.0, 5000.0)); }
    void emit(float seconds);
    Particle born() const;
};

Particle Particles::State::born() const {
    const float angle = spread(number("angle", 90), number("angleSpread")) * std::numbers::pi_v<float> / 180;
    const float speed = spread(number("speed", 60), number("speedSpread"));
    Particle one;
    // x and y are the reach to either side of the node's origin, not a place.
    one.at = {spread(0, number("x")), spread(0, number("y"))};
    one.speed = Point{std::cos(angle), std::sin(angle)} * speed;
    // Above 0, because draw divides by it.
    one.life = std::max(spread(number("life", 1), number("lifeSpread")), 0.01f);
    return one;
}

void Particles::State::emit(float seconds) {
    const auto lasts = static_cast<float>(number("seconds"));
    if (!coming) return;
    // No duration means a single burst: the cloud is filled at once and nothing follows. A
    // negative duration never ends, as the last line tests only those above 0.
    if (lasts == 0) {
        while (alive.size() < most()) alive.push_back(born());
        coming = false;
        return;
    }
    // As many per second as keep the cloud full: 50 with a life of 2 are 25 a second. An update of
    // 0.1 seconds owes 2.5, so two are born and 0.5 waits.
    due += seconds * static_cast<float>(static_cast<double>(most()) / std::max(number("life", 1), 0.01));
    // Counts down even when the cloud is full, so no crowd is saved up for later.
    for (; due >= 1; --due)
        if (alive.size() < most()) alive.push_back(born());
    time += seconds;
    if (lasts > 0 && time >= lasts) coming = false;
}

Particles::Particles(const std::string& plist) : m_state(new State) {
    State& s = *m_state;
    s.set = readPropertyList(plist);
    // A list that could not be read as a map gives no particles.
    s.coming = s.set.isMap();
    if (!s.set["picture"].empty()) s.texture = textures().load(s.set["picture"].text());
    if (!s.set["startColor"].empty()) s.startColor = Color::hex(s.set["startColor"].text());
    // Without an end colour the particles keep their own and fade out.
    s.endColor = s.set["endColor"].empty() ? Color{s.startColor.r, s.startColor.g, s.startColor.b, 0}
                                           : Color::hex(s.set["endColor"].text());
    if (s.set["additive"].flag()) s.blend = Blend::additive;
    setUpdating(true);
}

Particles::~Particles() {
    delete m_state;
}

void Particles::restart() {
    m_state->alive.clear();
    m_state->time = m_state->due = 0;
    m_state->coming = m_state->set.isMap();
}

void Particles::stop() {
    // Those alive live out their time.
    m_state->coming = false;
}
void Particles::setBlend(Blend blend) {
    m_state->blend = blend;
}
void Particles::setRemovesItself(bool on) {
    m_state->removesItself = on;
}
bool Particles::isActive() const {
    return m_state->coming || !m_state->alive.empty();
}

void Particles::update(float seconds) {
    State& s = *m_state;
    const Point pull{static_cast<float>(s.number("gravityX")), static_cast<float>(s.number("gravityY"))};
    for (Particle& one : s.alive) {
        one.age += seconds;
        one.speed += pull * seconds;
        one.at += one.speed * seconds;
        one.turn += static_cast<float>(s.number("spin")) * seconds;
    }
    // Before emit, so the dead make room for new ones, and draw meets only ages below the life.
    std::erase_if(s.alive, [](const Particle& one) { return one.age >= one.life; });
    s.emit(seconds);
    // Comes last, as nothing here touches the node after it has left its parent.
    if (s.removesItself && !isActive()) removeFromParent();
}

void Particles::draw(Renderer& renderer, const Transform& world) {
    const State& s = *m_state;
    const Color light = shownColor();
    const Rect pixels = s.texture ? Rect(0, 0, static_cast<float>(s.texture->pixelWidth()),
                                         static_cast<float>(s.texture->pixelHeight()))
                                  : Rect(0, 0, 1, 1);
    const auto first = static_cast<float>(s.number("startSize", 8)),
               last = static_cast<float>(s.number("endSize", first));
    for (const Particle& one : s.alive) {
        const float part = one.age / one.life;
        // Sizes are widths; the height follows the picture, so 64 by 32 at a width of 8 is 4 high.
        const float width = first + (last - first) * part, height = width * pixels.height / pixels.width;
        const float angle = -one.turn * std::numbers::pi_v<float> / 180;
        // The rectangle below has its middle at 0, so the particle turns about its own middle
        // before it is moved to its place.
        const Transform place{std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle), one.at.x, one.at.y};
        renderer.picture(s.texture, pixels, Rect(-width / 2, -height / 2, width, height), world * place,
                         mixed(s.startColor, s.endColor, part) * light, s.blend);
    }
}

}  // namespace engine
