/*
 * Builds the pictures and numbers that float over the scene for a few seconds. Each factory makes
 * an Effect whose holder node is already in the scene, hangs pictures on that holder and then runs
 * one animation on it, so they move and fade as one. The pictures must be added before the
 * animation starts, because the opacity setting is handed down only to children present at that
 * moment.
 */
#include "map/effects/Effect.h"

#include <cstdlib>

#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "ui/MadeInCode.h"

namespace {

constexpr float kWay = 50;

// Goes down the whole tree, so a fade on the holder also reaches pictures nested deeper, such as
// the light strip on the star's clover.
void passOpacity(Node* node) {
    node->setPassesOpacity(true);
    for (const auto& child : node->children()) passOpacity(child);
}

}  // namespace

Effect::Effect(GameScene* scene, float life, Point at) : EffectBase(scene, life) {
    m_icon = make<Node>();
    m_icon->setPosition(at);
    const CIsometricMap* map = scene->getM_isometricManager();
    const int floor = map ? map->m_focusedFloor : 0;
    // The depth follows the floor in focus: 411 on floor 1, 413 from floor 2 up, otherwise 3.
    // Without a map the floor counts as 0.
    scene->add(m_icon, floor == 1 ? 411 : floor >= 2 ? 413 : 3);
}

Effect* Effect::number(GameScene* scene, const Look& look, int amount, Point at) {
    auto* effect = new Effect(scene, look.seconds, at);
    if (look.icon)
        if (Sprite* icon = addPicture(effect->m_icon, look.icon, points(0, 0))) icon->setScale(look.iconScale);
    effect->addNumber(look, amount);
    effect->rise(look.seconds, look.fading);
    return effect;
}

void Effect::addNumber(const Look& look, int amount) {
    const std::string folder = "UI_Resources_Q/Image_Legacy/";
    Sprite* sign = addPicture(m_icon, folder + (amount < 0 ? "deco_minus_gold_hd.png" : "gold_plus-hd.png"),
                              points(look.signX, 0));
    if (sign) sign->setScale(look.numberScale);
    float x = look.digitX;
    // The amount is widened before abs, since the lowest int has no positive counterpart in 32
    // bits. Zero gets the plus sign and a single digit.
    for (const char digit : std::to_string(std::abs(int64_t{amount}))) {
        // Digits are anchored at their left edge. With the default look, 120 puts them at 25, 37
        // and 49.
        Sprite* picture = addPicture(m_icon, folder + "gold_" + digit + "-hd.png", points(x, 0), {0, 0.5f});
        if (picture) picture->setScale(look.numberScale);
        // The step is taken even if a digit's picture is missing, so the later digits keep their
        // places.
        x += look.digitStep;
    }
}

void Effect::rise(float seconds, Fading fading) {
    namespace act = engine::act;
    passOpacity(m_icon);
    auto* up = act::moveBy(seconds, {0, kWay});
    // The fade either shares the rise or follows it for a twentieth of its time: after 3 seconds
    // of rising it takes 0.15.
    m_icon->run(fading == whileRising ? act::together({up, act::fadeOut(seconds)})
                                      : act::sequence({up, act::fadeOut(seconds / 20)}));
}

Effect* Effect::notice(GameScene* scene, const char* picture, float seconds, Point at, float scale) {
    auto* effect = new Effect(scene, seconds, at);
    if (Sprite* shown = addPicture(effect->m_icon, picture, points(0, 0))) shown->setScale(scale);
    effect->rise(seconds, whileRising);
    return effect;
}

Effect* Effect::star(GameScene* scene, Point at) {
    auto* effect = new Effect(scene, 2, at);
    Sprite* clover = addPicture(effect->m_icon, "UI_Resources_Q/Image_Drop/lucky_green.png", points(0, 0));
    addStrip(clover, "UI_Resources_Q/sprite_sheet/coinlight.png", {.columns = 7, .rows = 2}, part(0.5, 0.5));
    effect->rise(2, whileRising);
    return effect;
}

Effect* Effect::visitBonus(GameScene* scene, Point at) {
    namespace act = engine::act;
    auto* effect = new Effect(scene, 3, at);
    addPicture(effect->m_icon, "UI_Resources_Q/Image_Legacy/Friend_bonus_Panel.png", points(0, 0), {0, 0});
    // This notice stands still and does not go through rise, so it has to hand the opacity down
    // itself.
    passOpacity(effect->m_icon);
    effect->m_icon->run(act::sequence({act::delay(2), act::fadeOut(1)}));
    return effect;
}

Effect* Effect::debugText(GameScene* scene, int color, int value, Point at) {
    constexpr Color kColors[] = {{255, 0, 0, 255},   {0, 0, 255, 255},   {0, 255, 0, 255},    {255, 255, 0, 255},
                                 {255, 0, 255, 255}, {255, 127, 0, 255}, {166, 166, 166, 255}};
    auto* effect = new Effect(scene, 3, at);
    effect->addNumber({.icon = nullptr, .signX = 0, .digitX = 7, .digitStep = 15}, value);
    // Counting starts at 1 because child 0 is the sign, as this look has no icon; only the digits
    // are coloured. A colour outside the table leaves them plain.
    if (color >= 0 && color < static_cast<int>(std::size(kColors)))
        for (size_t i = 1; i < effect->m_icon->childCount(); ++i) effect->m_icon->childAt(i)->setColor(kColors[color]);
    effect->rise(3, afterwards);
    return effect;
}
