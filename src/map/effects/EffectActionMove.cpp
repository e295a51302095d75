/*
 * Flies the icon of a collected reward along a curve to its counter, with sparks behind it and a
 * burst at the end. create puts the icon into the scene; start derives the path from the icon's
 * position, so it must come after. The end point is kept in m_target for the burst, and m_inFlight
 * keeps isLive true until finishAction has run, even when the life is over earlier. Whether the
 * player is on a visit changes both the path and the way its duration is measured.
 */
#include "map/effects/EffectActionMove.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/DecoPop.h"
#include "map/GameScene.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/StoryDataManager.h"

namespace {

using K = EffectKind;

struct Look {
    const char* icon;
    float scale;
};

Look lookOf(EffectKind kind) {
    switch (kind) {
        case K::exp:
        case K::specialExp:
        case K::star:
        case K::buffExp: return {"UI_Resources_Q/Image_Drop/exp_drop.png", 1};
        case K::merExp: return {"UI_Resources_Q/Image_Drop/exp2_drop.png", 1};
        case K::heart:
        case K::loveDegree:
        case K::npcGift:
        case K::goldKey: return {"UI_Resources_Q/Image_Drop/icon_pbox_heart.png", 1};
        case K::popBonus:
        case K::popular:
        case K::pop: return {popularityIcon(), 1};
        case K::goldPocket: return {"UI_Resources_Q/Image_Drop/coin_drop.png", 1.2f};
        case K::ticket: return {"UI_Resources_Q/Image_Common/icon_ticket1.png", 1.2f};
        case K::madeMaterial: return {"UI_Resources_Q/Image_Drop/material-icon_drop.png", 1.3f};
        case K::cash: return {"UI_Resources_Q/Image_Common/icon_cash_2.png", 1};
        case K::ap: return {"UI_Resources_Q/Image_Common/icon_ap_2.png", 1};
        // Every kind not named above flies as a plain coin. Harvest and recipe do not come here,
        // as create gives them their own icons.
        default: return {"UI_Resources_Q/Image_Drop/coin_drop.png", 1};
    }
}

}  // namespace

// As with the drop, the amount is an item id for harvest and recipe, and an id without a row gives
// null. For other kinds a missing picture becomes an empty sprite, so the flight and its ending
// still take place.
EffectActionMove* EffectActionMove::create(GameScene* scene, EffectKind kind, int amount, Point from) {
    Node* icon = nullptr;
    float scale;
    if (kind == K::harvest) {
        icon = materialIcon(amount), scale = 0.73f;
    } else if (kind == K::recipe) {
        // The same scale at which the recipe lay on the map, so it does not change size when it
        // takes off.
        icon = recipeIcon(amount), scale = 0.5f;
    } else {
        const Look look = lookOf(kind);
        icon = KivoUtility::spriteWithFile(look.icon), scale = look.scale;
        if (!icon) icon = make<Sprite>();
    }
    if (!icon) return nullptr;
    auto* flight = new EffectActionMove(scene, kind);
    flight->m_icon = icon;
    icon->setAnchor({0.5f, 0.5f});
    icon->setPosition(from);
    icon->setScale(scale);
    scene->add(icon, 6);
    return flight;
}

// The counters stand where the HUD's layout has them. During a visit all goes to the way home.
EffectActionMove::Curve EffectActionMove::curve() const {
    const Point from = m_icon->position();
    const Size window = engine::app().windowSize();
    // Leaves sideways in the direction of the end and arrives from a third of the height
    // difference. From (300, 200) to (30, 26) the control points are (240, 200) and (30, 83.42).
    const auto toward = [&](Point end) {
        const float aside = end.x < from.x ? -60 : 60;
        return Curve{end, {from.x + aside, from.y}, {end.x, end.y + 0.33f * (from.y - end.y)}};
    };
    // The end is absolute, but both control points are given relative to the start.
    const auto by = [&](Point end, Point first, Point second) { return Curve{end, from + first, from + second}; };
    // Places given as parts of the window move with its size: 0.95625 of a height of 640 is 612.
    const auto ofWindow = [&](float x, float y) { return Point{window.width * x, window.height * y}; };
    constexpr Point kMenu{610, 38}, kHome{30, 26};

    if (isVisiting()) {
        switch (m_kind) {
            case K::merExp:
            case K::harvest:
            case K::recipe: return toward(kMenu);
            case K::socialGold:
            case K::goldKey: return by(kHome, {-60, -40}, {40, -80});
            case K::heart: return by(kHome, {-50, -80}, {50, -80});
            case K::popBonus: return by({0, 0}, {-40, -80}, {80, -80});
            case K::loveDegree:
            case K::npcGift: return by({30, 28}, {-40, 20}, {-60, -40});
            case K::todayGold:
            case K::ticket:
            case K::madeMaterial:
            case K::pop:
            case K::buffGold:
            case K::buffExp: return {};
            default: return toward(kHome);
        }
    }
    switch (m_kind) {
        case K::exp:
        case K::specialExp:
        case K::buffExp: return toward({52.5f, 313.5f});
        case K::harvest:
        case K::recipe: return toward(kMenu);
        case K::merExp: return by({610, 28}, {60, -40}, {60, 80});
        case K::heart: return by(ofWindow(0.90416664f, 0.95625f), {50, -40}, {50, 80});
        case K::popBonus: return by(ofWindow(0.29166666f, 0.95625f), {40, -80}, {-80, -80});
        case K::popular:
        case K::pop: return by(ofWindow(0.29166666f, 0.95625f), {60, -40}, {60, 80});
        // Built by hand because its second control point is a fixed place, while the first moves
        // with the start.
        case K::ticket: return {ofWindow(0.94166666f, 0.0875f), from + Point{0, 50}, {452, 200}};
        case K::madeMaterial: return by({156, 335.5f}, {60, -40}, {60, 80});
        case K::loveDegree:
        case K::npcGift: return by({30, 28}, {-40, 20}, {-60, -40});
        case K::cash:
        case K::ap: return by({530, 340.5f}, {60, -40}, {60, 80});
        case K::goldKey: return by(ofWindow(0.9375f, 0.3125f), {60, -60}, {60, 20});
        case K::star: return by(ofWindow(0.359375f, 0.95625f), {60, -40}, {60, 80});
        default: return toward({329, 342});
    }
}

bool EffectActionMove::isLive() {
    // Repeated on each call, so the icon vanishes or returns when a story begins or ends during
    // the flight.
    hideFromStory();
    return age() || m_inFlight;
}

// It is told at the height at which rewards fly.
void EffectActionMove::hideFromStory() { m_icon->setVisible(!StoryDataManager::getInstance()->getIsStory()); }

void EffectActionMove::start() {
    hideFromStory();
    namespace act = engine::act;
    constexpr float kSparkEvery = 0.1f;
    const Curve way = curve();
    const float from = m_icon->position().x;
    // On a visit the real horizontal way counts; at home it is the distance from x = 30, wherever
    // the curve ends.
    const float distance = isVisiting() ? way.end.x - from : from - 30;
    // The speed is 300 units per second, with at least half a second. At home a start at x = 630
    // takes 600 / 300 = 2 seconds, while one at 130 would take 0.33 and gets 0.5.
    const float seconds = std::max(std::trunc(std::abs(distance)) / 300, 0.5f);
    m_target = way.end;
    m_inFlight = true;
    // On arrival the icon swells and fades for 0.3 seconds before finishAction is called, so burst
    // and sound come after that.
    m_icon->run(act::sequence({act::easeIn(act::bezierTo(seconds, way.control1, way.control2, way.end), 2.2f),
                               act::together({act::scaleTo(0.3f, 3), act::fadeOut(0.3f)}),
                               act::call({this, &EffectActionMove::finishAction})}));
    // One spark per 0.1 seconds, so a flight of 0.5 seconds leaves 5. The small addition keeps a
    // quotient just below a whole number from losing a spark in the cast.
    m_icon->run(act::repeat(act::sequence({act::delay(kSparkEvery), act::call({this, &EffectActionMove::addSpark})}),
                            static_cast<int>(seconds / kSparkEvery + 0.001f)));
}

void EffectActionMove::addSpark() {
    namespace act = engine::act;
    Sprite* spark = KivoUtility::spriteWithFile("UI_Resources_Q/Image_Drop/FarmTwinkle_01.png");
    if (!spark) return;
    m_scene->add(spark, 3);
    spark->setAnchor({0.5f, 0.5f});
    // The spark belongs to the scene and not to the icon, so it stays behind where the icon was at
    // that moment.
    spark->setPosition(m_icon->position());
    spark->setScale(0.15f);
    const float way = static_cast<float>(engine::randomBetween(20, 39));
    // A random direction on the full circle. The spark grows to between half and full size and
    // shrinks again, 0.35 seconds each, which fills the 0.7 seconds of its movement; then it
    // removes itself.
    const float angle = engine::randomPart() * 2 * std::numbers::pi_v<float>;
    const float largest = engine::randomPart() / 2 + 0.5f;
    spark->run(act::sequence(
        {act::easeOut(act::together({act::rotateBy(0.7f, 360),
                                     act::moveBy(0.7f, {way * std::cos(angle), way * std::sin(angle)}),
                                     act::sequence({act::scaleTo(0.35f, largest), act::scaleTo(0.35f, 0.05f)})}),
                      2),
         act::removeSelf()}));
}

void EffectActionMove::finishAction() {
    m_inFlight = false;
    constexpr int kFrames = 6;
    constexpr float kFrame = 0.07f;
    if (Sprite* burst =
            KivoUtility::createSpriteAnimation("UI_Resources_Q/Image_Legacy/effect_b", kFrames, 1, kFrame, 1)) {
        burst->setPosition(m_target);
        m_scene->add(burst, m_scene->z() + 1);
        // The burst is removed after 6 frames of 0.07 seconds, 0.42 in all, when its single run is
        // over.
        burst->run(engine::act::sequence({engine::act::delay(kFrame * kFrames), engine::act::removeSelf()}));
    }

    constexpr int kCounted = 20, kStored = 17;
    int sound = kCounted;
    switch (m_kind) {
        case K::harvest:
        case K::recipe: sound = kStored; break;
        case K::pop:
            // An open decoration popup has its points refreshed as the reward arrives; the usual
            // sound follows.
            if (m_scene->decoPop()) m_scene->decoPop()->points()->updatePoint(nullptr, false);
            break;
        case K::merExp:
        case K::popBonus:
        case K::popular:
        case K::ticket:
        case K::buffGold:
        case K::buffExp:
        // These kinds end without a sound, but the burst has been shown already.
        case K::ap: return;
        default: break;
    }
    playSound(sound);
}
