// What is left on the field when a battle is over.
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/battle/BattleField.h"
#include "screens/battle/BattleHpBar.h"
#include "ui/MadeInCode.h"

namespace act = engine::act;

// The callback keeps the battleIndex and asks figureOf again when it runs. A reference to the
// figure would not do, because placeHeroes erases from m_figures and what it pointed at could then
// be another figure or none.
void BattleField::cheer(BattleSide side) {
    for (Figure& one : m_figures)
        if (one.side == side && !one.isDown())
            take(one, kCheers, {this, [this, index = one.battleIndex] { take(*figureOf(index), kIdle); }});
}

void BattleField::collapse(BattleSide side) {
    for (Figure& one : m_figures)
        if (one.side == side && !one.isDown()) take(one, kGroggy);
}

void BattleField::fadeEnemies() {
    constexpr float kSeconds = 2;
    for (Figure& one : m_figures) {
        if (one.side != kEnemies) continue;
        // The bar goes at once, so it does not shrink along with its owner.
        one.bar->setVisible(false);
        // Without this the fade would stop at the node itself and not reach the body under it.
        one.node->setPassesOpacity(true);
        // Hiding leaves the figure in m_figures; placeHeroes is what takes the enemies out.
        one.node->run(act::sequence(
            {act::together({act::fadeOut(kSeconds), act::scaleTo(kSeconds, 0.6f, 0.2f)}), act::hide()}));
    }
}

// In pairs, each looks at his neighbour.
void BattleField::placeHeroes(const std::array<Point, 4>& places, int action, bool inPairs) {
    m_attacker = 0;
    lookAtAll();
    size_t place = 0;
    // One pass does both jobs: enemies lose their node and are erased, all others are set up anew.
    // The counter moves on only for those who stay, so gaps left by enemies cost no place. There
    // are four places, so no more than four may stay.
    std::erase_if(m_figures, [&](Figure& one) {
        one.node->stopActions();
        one.bar->setVisible(false);
        if (one.side == kEnemies) return one.node->removeFromParent(), true;
        one.node->setPosition(places[place]);
        // A listener from an earlier action, such as the return to idle after a cheer, must not
        // break into the endless one.
        one.body->setEndListener({});
        // In pairs, places 0 and 2 get -1 while 1 and 3 get 1, so the places have to come as left,
        // right, left, right.
        one.body->setAnimation(action, inPairs && place % 2 == 0 ? -1 : 1, CkivoCharacter::kEndless, true, false);
        ++place;
        return false;
    });
    reorderByY();
}

void BattleField::tellWayHome() {
    addText(this, textOf("BATTLE_WAY_HOME"), points(320, 225),
            {.size = 12, .color = engine::kWhite, .outline = 1, .outlineColor = {57, 32, 12, 255}, .z = kNumberZ});
}

void BattleField::celebrate() {
    constexpr int kFeast = 1620;
    placeHeroes({{{260, 60}, {380, 60}, {292, 78}, {348, 78}}}, kFeast, true);
    if (m_pet) m_pet->setPosition(222, 113);
}

void BattleField::mourn() {
    constexpr int kWalksHome = 2385;
    constexpr float kSecondsPerPicture = 80;
    placeHeroes({{{295, 40}, {375, 70}, {325, 100}, {385, 120}}}, kWalksHome, false);
    for (Ptr<CkivoCharacter>& other : {std::ref(m_pet), std::ref(m_effect)})
        if (other) other->removeFromParent();
    auto* way = make<Node>();
    m_ground->add(way, 1);
    const Sprite* first = addPicture(way, "UI_Resources_Q/Image_World/WorldMap_bg_defeated", points(0, 0), {0, 0});
    if (!first) return;
    const float width = first->size().width;
    // A second copy stands right of the first. With a width of 900 the strip starts at -900, where
    // the second copy begins at 0, and ends at 0, where the first does. Both look alike, so the
    // jump back is not seen.
    addPicture(way, "UI_Resources_Q/Image_World/WorldMap_bg_defeated", points(width, 0), {0, 0});
    way->setPosition(-width, 0);
    way->run(act::forever(act::sequence({act::moveTo(kSecondsPerPicture, {0, 0}), act::place({-width, 0})})));
}

void BattleField::mournAfter(const std::string& title) {
    Sprite* board =
        addPicture(m_ground, "UI_Resources_brask/Image_World/bg_world_pop3", part(0.5, 0.5), {0.5f, 0.5f}, kNumberZ);
    Sprite* words = addPicture(board, "UI_Resources_Q/Image_World/" + title, part(0.5, 0.5));
    if (!words) return mourn();
    words->setScale(1.5f);
    // The words last 0.2 + 2.5 + 0.5 = 3.2 seconds, and then mourn changes the field. The board
    // waits just as long and fades only afterwards, so the two times have to be changed together.
    words->run(act::sequence(
        {act::scaleTo(0.2f, 1), act::delay(2.5f), act::fadeOut(0.5f), act::call({this, &BattleField::mourn})}));
    board->run(act::sequence({act::delay(3.2f), act::fadeOut(0.5f), act::removeSelf()}));
}

void BattleField::showTitle(const std::string& picture) {
    constexpr int kShine = 1000;
    Sprite* title = addPicture(this, picture, part(0.5, 0.5));
    if (!title) return;
    auto* shine = make<CkivoCharacter>();
    title->setScale(1.7f);
    // The title is unseen after its fade but stays for another 1.5 seconds, because its own
    // sequence also sends the shine away. The shine, held by a Ptr until it is added, is gone 0.2
    // + 1.5 + 0.5 = 2.2 seconds after it appeared.
    title->run(act::sequence({act::scaleTo(0.1f, 0.9f), act::scaleTo(0.1f, 1),
                              act::call({this,
                                         [this, shine = Ptr(shine)] {
                                             shine->readyToRender(0, kShine, false);
                                             shine->setPosition(262, 61);
                                             m_ground->add(shine, kFrontZ);
                                         }}),
                              act::fadeOut(0.2f), act::delay(1.5f),
                              act::call({this,
                                         [shine = Ptr(shine)] {
                                             shine->run(act::sequence({act::fadeOut(0.5f), act::removeSelf()}));
                                         }}),
                              act::removeSelf()}));
}
