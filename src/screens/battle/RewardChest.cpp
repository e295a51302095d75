/*
 * Plays a reward chest from its appearance to the last thing flying off. The chest fades in and
 * wobbles until a tap or its timer opens it, and open reports to m_onOpen. After that, close makes
 * it tappable again, or throwOut moves it to the middle and lets the things land around it. They
 * leave by themselves after m_rest seconds, or on a tap if there is no such time. The counters
 * m_landed and m_gone find the last thing at each stage, which alone starts the next one or calls
 * m_onGone.
 */
#include "screens/battle/RewardChest.h"

#include <algorithm>
#include <cmath>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "data/shop/BoxItemsDataManager.h"
#include "engine/Action.h"
#include "engine/Label.h"
#include "engine/App.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"
#include "ui/MadeInCode.h"
#include "ui/lists/RewardCell.h"

namespace act = engine::act;

namespace {

constexpr const char *kClosed = "UI_Resources_Q/Image_fight/treasure box_01",
                     *kOpen = "UI_Resources_Q/Image_fight/treasure box_01_open";
constexpr int kWobbleSound = 90, kOpenSound = 89, kLandSound = 115, kGoneSound = 20;
constexpr float kGap = 50, kThingSize = 41;
constexpr float kUnseen = 0.7f;  // seconds; a tap until then was meant for the closed chest

engine::Action* sound(Ref* owner, int number) {
    return act::call({owner, [number] { playSound(number); }});
}

// Goes through the whole tree, so that pictures and words deep inside a thing fade together with
// it.
void fadeAsOne(Node* node) {
    node->setPassesOpacity(true);
    for (const auto& child : node->children()) fadeAsOne(child);
}

}  // namespace

RewardChest::Thing RewardChest::amount(const std::string& picture, int count, bool isCounted) {
    Sprite* icon = KivoUtility::spriteWithFile("UI_Resources_Q/Image_World/" + picture);
    // An empty Thing has no node, and throwOut drops it.
    if (!icon) return {};
    addText(icon, (isCounted ? "x" : "") + KivoUtility::getPriceString(count), part(0.5, 0.2),
            {.size = 15, .color = {255, 255, 0, 255}, .outline = 1, .outlineColor = {85, 33, 15, 255}});
    return {icon, {62, 312}, {40, -80}, {-80, -80}};
}

namespace {

template <class... What>
RewardChest::Thing intoTheBag(const What&... what) {
    auto* holder = make<Node>();
    // If addReward gives nothing, the empty holder is still returned and counts as a thing like
    // the others.
    const Node* thing = addReward(holder, what..., points(0, 0), kThingSize);
    for (size_t i = 0; thing && i < thing->childCount(); ++i)   // its name has to be read in the shade
        if (auto* words = dynamic_cast<Label*>(thing->childAt(i))) words->setTextColor(engine::kWhite);
    return {holder, {550, 320}, {350, 80}, {400, 200}};
}

}  // namespace

RewardChest::Thing RewardChest::item(const BoxItemsData& row, int count) { return intoTheBag(row, count); }
RewardChest::Thing RewardChest::item(const Reward& reward) { return intoTheBag(reward); }

RewardChest::RewardChest(Point foot) {
    setSize(engine::app().windowSize());
    m_shade = make<engine::ColorLayer>(Color{0, 0, 0, 200}, size());
    m_shade->setVisible(false);
    add(m_shade, -1);
    m_box = KivoUtility::buttonWithFile(kClosed);
    if (!m_box) return;
    // The foot is the lower edge while the position is the middle: a foot at y 100 and a height of
    // 60 give 130.
    m_box->setPosition(foot.x, foot.y + m_box->size().height / 2);
    // Not to be tapped until wobble, which comes when the chest has fully appeared after 2
    // seconds.
    m_box->setTakesTouches(false);
    m_box->setOpacity(0);
    m_box->onClick({this, &RewardChest::open});
    add(m_box, 10);
    m_box->run(act::sequence({act::delay(1), act::fadeIn(1), act::call({this, &RewardChest::wobble})}));
    // Runs beside the fade and the wobble, and opens the chest after 4 seconds if nobody has
    // tapped it.
    m_box->run(act::sequence({act::delay(4), act::call({this, &RewardChest::open})}));
}

void RewardChest::wobble() {
    constexpr float kSeconds = 0.2f, kDegrees = 10;
    m_box->setTakesTouches(true);
    m_box->run(act::forever(act::sequence(
        {act::rotateTo(kSeconds, -kDegrees), act::rotateTo(kSeconds, kDegrees), sound(this, kWobbleSound)})));
}

void RewardChest::open() {
    // Ends the timer as well as the wobble; otherwise a chest opened by a tap would be opened
    // again at 4 seconds.
    m_box->stopActions();
    // The wobble can be stopped at any angle up to 10 degrees.
    m_box->setRotation(0);
    m_box->setOpacity(255);
    // Keeps a second tap from reporting twice. Only close allows taps again, and it starts neither
    // wobble nor timer.
    m_box->setTakesTouches(false);
    playSound(kOpenSound);
    m_onOpen();
}

void RewardChest::close() { m_box->setTakesTouches(true); }

// --- What was in it

void RewardChest::throwOut(std::vector<Thing> things, Callback<> gone) {
    constexpr float kSeconds = 0.5f, kLarger = 1.5f;
    m_things = std::move(things);
    // Has to happen before anything is counted: land uses each node, and both counters wait for
    // the size of m_things.
    std::erase_if(m_things, [](const Thing& one) { return !one.node; });
    m_onGone = std::move(gone);
    // With nothing to show the caller still gets his call, at once.
    if (m_things.empty() || !m_box) return m_onGone();
    const Point middle{size().width / 2 + 16, size().height / 2 - 50};
    m_box->run(act::sequence(
        {act::together({act::easeIn(act::moveTo(kSeconds, middle), 3), act::scaleTo(kSeconds, kLarger)}),
         act::call({this, [this, middle] {
                        m_shade->setVisible(true);
                        m_box->setPictures(KivoUtility::getImageFileFullPath(kOpen));
                        m_glow = addPicture(this, "Particles/levelup_title_bg_effect", points(middle.x, middle.y));
                        if (m_glow) {
                            m_glow->setScale(kLarger);
                            m_glow->setOpacity(128);
                            m_glow->run(act::forever(act::rotateBy(4, 360)));
                        }
                        // Only now, since land takes the chest's position as the start of the
                        // jump.
                        for (size_t i = 0; i < m_things.size(); ++i) land(i);
                    }})}));
}

// They jump into a row above the chest.
void RewardChest::land(size_t index) {
    const Point from = m_box->position();
    // The row is centred over the chest. Three things give a row of 100 and stand at -50, 0 and 50
    // from it; a single one stands straight above.
    const float row = kGap * static_cast<float>(m_things.size() - 1);
    const Point to{from.x - row / 2 + kGap * static_cast<float>(index), from.y + 120};
    Node* thing = m_things[index].node;
    thing->setPosition(from);
    thing->setVisible(false);
    add(thing, 11);
    const float beat = 0.07f;
    // The small hop lasts three beats, as long as the three changes of height beside it: squashed
    // to 0.8, stretched to 1.4, and back to 1.
    thing->run(act::sequence(
        {act::delay(0.2f), act::show(), act::bezierTo(0.3f, from, {from.x + 20, from.y + 250}, to),
         sound(this, kLandSound),
         act::together(
             {act::jumpBy(3 * beat, {0, 0}, 6, 1),
              act::sequence({act::scaleTo(beat, 1, 0.8f), act::scaleTo(beat, 1, 1.4f), act::scaleTo(beat, 1, 1)})}),
         act::call({this, [this] {
                        // Each thing comes by here, but only the last to land goes on.
                        if (++m_landed < m_things.size()) return;
                        run(act::sequence({act::delay(m_rest > 0 ? m_rest : kUnseen),
                                           act::call({this, m_rest > 0 ? &RewardChest::takeOff : &RewardChest::rest})}));
                    }})}));
}

void RewardChest::rest() {
    // As large as the window, so a tap anywhere counts.
    auto* anywhere = make<engine::Widget>(size());
    anywhere->setPosition(size().width / 2, size().height / 2);
    anywhere->setTakesTouches(true);
    anywhere->onClick({this, [this, anywhere] {
                           // Hidden first, so that another tap can't start takeOff twice and spoil
                           // the count in m_gone.
                           anywhere->setVisible(false);
                           takeOff();
                       }});
    addText(anywhere, textOf("DESC_POPUP_LEVELUP_MENT_02"), points(size().width / 2, 22),
            {.size = 12, .color = {245, 189, 37, 255}, .outline = 1});
    add(anywhere, 20);
}

void RewardChest::takeOff() {
    constexpr float kSpeed = 300, kLeastSeconds = 0.5f;
    m_shade->setVisible(false);
    m_box->setVisible(false);
    if (m_glow) m_glow->setVisible(false);
    for (const Thing& one : m_things) {
        const Point from = one.node->position();
        // Needed before the fadeOut at the end of the flight, which is run on the outer node only.
        fadeAsOne(one.node);
        // The time depends on the way across alone, at 300 a second: 300 takes 1 second, while 100
        // would take 0.33 and is raised to 0.5. Both bends are counted from where the thing
        // stands, but its goal is a fixed point.
        one.node->run(
            act::sequence({act::bezierTo(std::max(std::abs(one.to.x - from.x) / kSpeed, kLeastSeconds),
                                         from + one.bend1, from + one.bend2, one.to),
                           sound(this, kGoneSound), act::together({act::fadeOut(0.3f), act::scaleTo(0.3f, 1.5f)}),
                           act::delay(0.5f), act::call({this, [this] {
                                                            // Flights differ in length, so the last to finish
                                                            // need not be the last in the row. m_onGone is
                                                            // called once, by whichever fills the count.
                                                            if (++m_gone == m_things.size()) m_onGone();
                                                        }})}));
    }
}
