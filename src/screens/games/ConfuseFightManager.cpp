/*
 * Runs a fight between guests from its outbreak to the restored floor. startFight puts a balloon
 * over each pair and opens the clerk's call. If the player answers, startArbitration leads through
 * aniFight to selectRandomBalloon, which comes back after each settled pair until fightEnded
 * closes the show; otherwise the popup calls finishedFightByTimer. Both ways end in
 * finishedFightByTimer, which releases the fighters and the floor. The steps are joined by scene
 * timers, so the later ones test m_isFighting before they touch anything.
 */
#include "screens/games/ConfuseFightManager.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/News.h"
#include "core/Order.h"
#include "data/quests/QuestKind.h"
#include "engine/App.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/KivoSpriteMap.h"
#include "map/KivoUtilityMap.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/furniture/ShopFloor.h"
#include "screens/games/PopupClerkCryFight.h"
#include "state/player/PlayerFloors.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

// The two don't compete with each other: the ground is a child of the scene, the balloons lie on
// the map layer.
constexpr int kGroundZ = 415, kBalloonZ = 420;

// Dereferences the scene unchecked, so startFight tests the pointer before anything here uses it.
GameScene& floorScene() { return *KivoUtility::getGameScenePtr(); }

// Sits flush with the right edge, centred in height: a 200 by 100 popup in a 640 by 360 window is
// placed at 440, 130.
PopupClerkCryFight* callPlayer() {
    auto* call = new PopupClerkCryFight;
    const Size window = engine::app().windowSize();
    call->setPosition(window.width - call->size().width, (window.height - call->size().height) / 2);
    return openPopup(call, {.tag = Tag::named, .z = Z::hud, .move = tUiMove::fromRight});
}

}  // namespace

// Clears the state without touching the nodes or the fighters. A step that is still on a timer
// then finds m_isFighting false and returns.
void ConfuseFightManager::forget() {
    m_balloons.clear();
    m_current = nullptr;
    m_turn = 0;
    m_isFighting = false;
}

void ConfuseFightManager::startFight() {
    constexpr float kZoom = 1.2f, kZoomLess = 0.05f;
    constexpr int kNarrow = 11;                    // cells: wider shops are seen from further away
    if (m_isFighting || !KivoUtility::getGameScenePtr()) return;
    const PlayerFloors& player = *PlayerFloors::sharedData();
    const bool isInSight =
        CIsometricMap::sharedMap()->m_focusedFloor == 0 && player.getM_mapArea() == CIsometricMap::kShop;
    if (!isInSight) return;  // the fighters would stand in the air before another floor, or out of reach of the farm
    m_isFighting = true;
    m_turn = 0;
    const int width = player.getM_shopSizeX(0);
    const IntPoint middle = KivoUtility::shiftPos(width / 2, width / 2, 25, 50);
    // Without a tile just the zoom is skipped, and the fight goes on. A shop 15 cells wide is seen
    // at 1.2 - 0.05 * 4 = 1.0; up to 11 cells it stays at 1.2.
    if (KivoSpriteMap* tile = CIsometricMap::sharedMap()->getTileSprite(middle.x, middle.y, 0))
        floorScene().zoomAtMapObject(tile, kZoom - kZoomLess * static_cast<float>(std::max(0, width - kNarrow)), 0, -40,
                                     0, 0.2f);
    floorScene().setIsMakingMode(true);
    for (const GCharacterManager::Fight& fight : shopfloor::characters()->setFighters()) {
        BalloonConfuseFight* balloon = createConfuseFightBallon(Point{30, 20} + fight.middle);
        balloon->setAnchor({0.5f, 0.5f});
        balloon->setScale(1.2f);
        balloon->setTilePos(fight.cell);
        for (int fighter : fight.fighters) balloon->addCI(fighter);
    }
    // Making mode and m_isFighting are already set here, so an empty fight has to go through the
    // normal end to undo both.
    if (m_balloons.empty()) return finishedFightByTimer();  // nobody is here
    callPlayer();
}

BalloonConfuseFight* ConfuseFightManager::createConfuseFightBallon(Point at) {
    auto* balloon = make<BalloonConfuseFight>();
    m_balloons.emplace_back(balloon);
    put(balloon, floorScene().getLayerMap(), points(at.x, at.y), {0, 0}, kBalloonZ);
    return balloon;
}

void ConfuseFightManager::startArbitration() {
    m_ground = addPicture(&floorScene(), "UI_Resources_Q/Image_fight/fight_bg.png", points(0, 0), {0, 0}, kGroundZ);
    floorScene().once(1, [] { getInstance()->aniFight(); });
}

void ConfuseFightManager::aniFight() {
    if (!m_isFighting) return;
    if (m_ground) m_ground->removeFromParent();
    shopfloor::characters()->changeFightersAniFight();
    selectRandomBalloon();
}

// First any pair, then the one that is farthest away.
void ConfuseFightManager::selectRandomBalloon() {
    // With two pairs the turns 0 and 1 are played and the third call ends the fight; with five it
    // ends after three.
    constexpr int kMostTurns = 3;
    if (!m_isFighting) return;
    if (m_turn >= kMostTurns || m_turn >= static_cast<int>(m_balloons.size())) return fightEnded();
    Ptr<BalloonConfuseFight> next;
    if (m_turn++ == 0) {
        next = pick(m_balloons);
    } else {
        // Squared distances are enough to compare. The start at -1 lets a balloon at distance 0 be
        // chosen too; if all are finished, next stays null and the fight ends.
        float farthest = -1;
        for (const auto& one : m_balloons) {
            const Point way = one->position() - m_current->position();
            const float distance = way.x * way.x + way.y * way.y;
            if (one->isFinished() || distance <= farthest) continue;
            farthest = distance;
            next = one;
        }
    }
    m_current = next;
    if (!next) return fightEnded();
    next->setZ(kBalloonZ + 1);
    // The next turn goes through a scene timer instead of running inside the balloon's callback,
    // because it may end the fight and release this very balloon.
    next->startTouchAction([] { floorScene().once(0, [] { getInstance()->selectRandomBalloon(); }); });
}

// m_isFighting stays true during the closing picture, so startFight can't begin another fight
// before finishedFight has cleaned up.
void ConfuseFightManager::fightEnded() {
    constexpr int kAll = -1, kConfetti = 1005;
    shopfloor::characters()->changeFightersAniDie(kAll);
    removeBalloons();
    m_ground = addPicture(&floorScene(), "UI_Resources_Q/Image_fight/fight_bg2.png", points(0, 0), {0, 0}, kGroundZ);
    if (m_ground) {
        m_ground->setOpacity(0);
        auto* confetti = make<CkivoCharacter>();
        confetti->readyToRender(0, kConfetti, false);
        put(confetti, m_ground.get(), points(0, 297), {0, 0}, kGroundZ);
    }
    // Told before the two seconds of waiting, so the quest counts even if the floor is left
    // meanwhile.
    news::tell(Deed{questConfuseFight});
    floorScene().once(2, [] { getInstance()->finishedFight(); });
}

void ConfuseFightManager::finishedFight() {
    if (!m_isFighting) return;
    if (m_ground) m_ground->removeFromParent();
    finishedFightByTimer();
}

// The common end, also after an arbitration. By then fightEnded has emptied the balloon list, and
// removing them again does nothing.
void ConfuseFightManager::finishedFightByTimer() {
    m_isFighting = false;
    removeBalloons();
    shopfloor::characters()->delFighters();
    floorScene().setIsMakingMode(false);
}

void ConfuseFightManager::removeBalloons() {
    for (const auto& one : m_balloons) one->removeFromParent();
    m_balloons.clear();
    m_current = nullptr;
}

static TourStop stop{"fight", callPlayer};
