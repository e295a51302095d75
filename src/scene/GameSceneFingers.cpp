// The player's fingers on the floor: they pan, pinch, drag a guest or the harvest, and tap.
#include <algorithm>

#include "core/KivoSoundManager.h"
#include "data/InstanceManager.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/Touch.h"
#include "map/CIsometricMap.h"
#include "map/CStateBalloon.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/characters/GCharacterManager.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/people/GuestFSM.h"
#include "map/people/NpcAI.h"
#include "scene/GameSceneTouch.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/games/CleaningController.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerClock.h"
#include "state/player/PlayerNotes.h"
#include "state/player/PlayerVisit.h"
#include "state/quests/StoryDataManager.h"
#include "ui/UIBasePopup.h"
#include "ui/tutorial/GuideTutorialManager.h"

namespace {

// Marks a finger position as unset in m_firstTouchPos and m_secondTouchPos.
constexpr Point kNowhere{0, 0};
constexpr float kMoved = 5;                        // points; more is no tap
constexpr int kFrontRow = 109;                     // before everybody else
constexpr int kPickUpSound = 7;
constexpr float kReach = 1000;                     // points from the finger to the tile under a dragged guest

PlayerNotes& player() { return *PlayerNotes::sharedData(); }

// Only a guest in one state, and in one of two steps of it, can be carried. The second step is the
// one dragCharac sets, so he still qualifies while he is on his way.
bool canBeCarried(const GCharacter& person) {
    if (person.getM_npcType() != npcGuest || person.ai()->getM_AIState() != GuestFSM::kUnexpected3) return false;
    const int step = person.ai()->getM_AIStep();
    return step == GuestFSM::kHopesToBeCarried || step == GuestFSM::kIsCarried;
}

}  // namespace

// Asked for new touches, moves and taps. Letting go does not depend on it, so a guest in the hand
// is put down even if a lock has come up meanwhile.
bool GameScene::takesTouches() const {
    return !m_networkLock && m_gameUI && !m_gameUI->isLoading() && !m_isMakingMode && m_charManager;
}

void GameScene::noteTouch(bool running) {
    PlayerClock::sharedData()->setTouchTheLastTime();
    player().set_onTouchBeganOronTouchMoved_onTouchEnded(running);
}

// --- Down

void GameScene::onTouchBegan(const Touches& touches) {
    // A running start and an open friend list stop only new touches, not the moves of fingers
    // already down.
    if (!takesTouches() || m_isStarting || m_gameUI->isFriendListOpen()) return;
    for (const Touch* touch : touches) {
        fingerDown(touch->point);
        if (m_hand == touch->id) m_hand = Touch::kNobody;  // its end was lost
        // While decorating, any finger can become the hand. While playing, it must come down
        // alone, so the start of a pinch does not grab a guest.
        if (m_hand == Touch::kNobody && (m_gameState == kDecorating || touches.size() == 1)) takeInHand(*touch);
        if (m_gameState == kPlaying && touches.size() == 1) m_gameSceneTouch->touchBeganGameTouch(touch->point);
    }
    noteTouch(true);
}

// Other fingers leave alone what one drags.
void GameScene::takeInHand(const Touch& touch) {
    bool isTaken = false;
    if (m_gameState == kDecorating && m_gameDeco) {
        m_gameDeco->touchBegan(touch.point);
        isTaken = true;
    } else if (m_gameState == kPlaying) {
        // Called on its own line so that both tries run. Joined in one condition with the harvest
        // first, a hit there would skip selectCharacter.
        const bool isHarvest = pickUpFarmDrag(touch.point);
        isTaken = selectCharacter(touch.point) || isHarvest;
    }
    if (isTaken) m_hand = touch.id;
}

// The first free place is filled. With one finger known, each further one writes the second place.
void GameScene::fingerDown(Point at) { (m_firstTouchPos == kNowhere ? m_firstTouchPos : m_secondTouchPos) = at; }

// Fingers are told apart by their last noted position. With A and B down, lifting A moves B to the
// first place, so the rest of the gesture goes on as a single finger. A point that matches neither
// clears both.
void GameScene::fingerUp(Point at) {
    if (at == m_firstTouchPos)
        m_firstTouchPos = m_secondTouchPos;
    else if (at != m_secondTouchPos)
        m_firstTouchPos = kNowhere;
    m_secondTouchPos = kNowhere;
}

bool GameScene::pickUpFarmDrag(Point at) {
    FarmDrag* drag = player().farmDrag();
    if (!drag || !drag->icon) return false;
    const Size icon = drag->icon->size();
    const Point middle = m_isometricManager->GetRealPositionWithMapObject(drag->icon);
    // The icon's box is centred on its place on the screen: 40 by 40 around (200, 100) covers x
    // from 180 to 220. A touch beside it ends the offer of the drag.
    if (!Rect(middle - Point{icon.width, icon.height} / 2, icon).contains(at)) {
        player().delFarmDragObject(0);
        return false;
    }
    engine::log("touch drag object");
    // From here on only the icon travels with the finger; clearing the pointer keeps the
    // background from being removed twice.
    if (drag->background) drag->background->removeFromParent();
    drag->background = nullptr;
    return true;
}

// By his words, by himself, or between them.
bool GameScene::selectCharacter(Point at) {
    // One guest at a time, and none in somebody else's shop. Otherwise the first match in the list
    // wins.
    if (isVisiting() || player().getCharacDrag()) return false;
    for (const Ptr<GCharacter>& character : m_charManager->getM_charInstance()) {
        if (!m_gameSceneTouch->isOnShownFloor(*character) || !canBeCarried(*character)) continue;
        const CStateBalloon* balloon = character->m_stateBalloon;
        // The character's field can outlast its balloon, so the list is asked before the box is
        // read.
        const Rect words = balloon && IsBalloonObject(balloon) ? balloon->box() : Rect{};
        Rect body = m_gameSceneTouch->boxOf(*character);
        // Stretches the body up to the lower edge of the words, so that the gap counts as well. A
        // body from y 100, 60 high, with words at 180 becomes 80 high. It is never made smaller.
        body.height = std::max(body.height, words.y - body.y);
        if (!words.contains(at) && !body.contains(at)) continue;
        // Only notes who was touched. The carrying starts in dragGuest, once the finger has really
        // moved.
        player().setCurSelcharac(character->getM_charIndex());
        player().setCharacTouch(true);
        return true;
    }
    return false;
}

// --- Moving

void GameScene::onTouchMoved(const Touches& touches) {
    for (Touch* touch : touches)  // it is no tap any more, whatever becomes of it
        if (touch->point.distance(touch->start) > kMoved) touch->isPull = true;
    if (touches.empty() || !takesTouches()) return;
    const auto hand = std::ranges::find(touches, m_hand, &Touch::id);
    // Harvest goes before guest, and whichever takes the move ends it here, so the map does not
    // pan beneath the thing that is dragged.
    if (hand != touches.end() && (dragFarm((*hand)->point) || dragGuest((*hand)->point))) return;
    if (touches.size() == 2)
        pinch(touches);
    else if (touches.size() == 1 && m_firstTouchPos != kNowhere && m_secondTouchPos == kNowhere)
        pan(*touches.front());
    noteTouch(true);
}

bool GameScene::dragFarm(Point at) {
    FarmDrag* drag = player().farmDrag();
    // A drag whose task is no longer -1 is not moved from here.
    if (!drag || !drag->icon || drag->task != -1) return false;
    drag->icon->setPosition(m_isometricManager->getMapPosFromScrPos(at, 0).point());
    mapPosAdjustAtEdge(at);
    // Keeps the noted position up to date, so that fingerUp recognises the finger and a later pan
    // starts without a jump.
    m_firstTouchPos = at;
    m_charManager->harvestInFarm(at);
    return true;
}

bool GameScene::dragGuest(Point at) {
    if (!player().getCharacTouch()) return false;
    GCharacter* guest = m_charManager->getM_character(player().getCurSelcharac());
    // The guest may have left since he was touched. All three notes are reset, and the move is
    // free for the map.
    if (!guest) {
        player().setCharacTouch(false);
        player().setCharacDrag(false);
        player().setCurSelcharac(-1);
        return false;
    }
    if (!canBeCarried(*guest)) return false;
    // Returning true uses up the small move, so neither guest nor map stirs. At 5 points he stays
    // put, beyond that he is lifted, and once he is carried every move counts.
    if (!player().getCharacDrag() && at.distance(m_firstTouchPos) <= kMoved) return true;  // the finger trembles
    dragCharac(guest, at);
    m_firstTouchPos = at;
    return true;
}

// The first call lifts the guest, and every call finds him a place. m_pickTile is where a
// cancelled touch returns him, m_dropTile where a lifted finger leaves him.
void GameScene::dragCharac(GCharacter* guest, Point finger) {
    if (!player().getCharacDrag()) {
        player().setCharacDrag(true);
        guest->ai()->setM_AIStep(GuestFSM::kIsCarried);
        m_pickTile = m_dropTile = guest->currentCell();  // until the finger finds a better place
        guest->setM_currTileY(kFrontRow);
        guest->removeStateBalloon();
        playSound(kPickUpSound);
    }
    const IntPoint under = m_isometricManager->getMapPosFromScrPos(finger, 0);
    const IntPoint cell = m_isometricManager->getTilePosFromMapPos(under.x, under.y);
    // Sets guest and drop tile together. If the tile is missing or too far off, both stay as the
    // last move left them.
    const auto snapTo = [&](IntPoint target) {
        const Node* tile = m_isometricManager->getTileSprite(target.x, target.y, 0);
        if (!tile || tile->position().distance(under.point()) >= kReach) return;
        m_dropTile = target;
        const Point at = m_isometricManager->getNextMapPosFromTilePos(target).point();
        guest->setM_mapPos(at);
        guest->getM_kivoCharacter()->setCoord(at.x, at.y);
    };
    if (m_isometricManager->isShopTileArea(cell.x, cell.y, CIsometricMap::kAnyArea, 0)) {
        const Furniture* piece = CFurnitureMng::sharedMng()->getFurnitureByTileXY(cell.x, cell.y, 0, 0);
        const int kind = piece ? piece->getKind() : kindNone;
        // Over these pieces he jumps to the tile of the main piece instead of following the
        // finger. Over any other furniture nothing changes, and the last good place remains.
        if (kind == kindPlayZone || kind == kindTable || kind == kindChair) {
            if (const Furniture* main = piece->mainPiece()) snapTo(main->tile());
        } else if (!piece) {
            // Over free floor he follows the finger smoothly and only the drop tile is a whole
            // cell. The finger at (300, 200) on the map puts him at (275, 192.5).
            const Point at = under.point() - Point{25, 7.5f};
            guest->setM_mapPos(at);
            guest->getM_kivoCharacter()->setCoord(at.x, at.y);
            m_dropTile = cell;
        }
    } else if (m_isometricManager->getTileSprite(cell.x, cell.y, 0)) {
        // Outside the shop but still on a tile, he goes to the shop tile of the ground floor
        // nearest to the finger. All tiles are searched, and of two equally near the earlier one
        // stays.
        const KivoSpriteMap* nearest = nullptr;
        for (const Ptr<KivoSpriteMap>& tile : m_isometricManager->getM_arrayTiles())
            if (tile->getM_floor() == 0 &&
                m_isometricManager->isShopTileArea(tile->getM_tileX(), tile->getM_tileY(), CIsometricMap::kAnyArea,
                                                   0) &&
                (!nearest || tile->position().distance(under.point()) < nearest->position().distance(under.point())))
                nearest = tile;
        if (nearest) snapTo({nearest->getM_tileX(), nearest->getM_tileY()});
    }
    // Comes last, since it moves the map and the points above were worked out for its old place.
    mapPosAdjustAtEdge(finger);
}

void GameScene::pinch(const Touches& touches) {
    // A running zoom or move of the layer would fight with the fingers over its position and
    // scale.
    if (m_isTutorialMode || m_layerMap->runningActions() > 0) return;
    player().delFarmDragObject(0);
    Touch &a = *touches[0], &b = *touches[1];
    a.isPull = b.isPull = true;  // also the one that rests
    const float now = a.point.distance(b.point), before = a.previous.distance(b.previous);
    // Two fingers on one point have distance 0; the ratio 1 then avoids a division by zero and
    // leaves the zoom as it is.
    const float ratio = now == 0 || before == 0 ? 1 : now / before, old = m_layerMap->scale();
    const float scale = std::clamp(old * ratio, kMinScale, kMaxScale);
    // The point of the map between the fingers, taken before the scale changes.
    const Point middle = m_isometricManager->getMapPosFromScrPos((a.point + b.point) / 2, 0).point();
    const Size map = m_layerMap->size();
    const Point pivot{map.width * m_layerMap->anchor().x, map.height * m_layerMap->anchor().y};
    // Scaling works around the anchor, so the position must make up for it to keep the middle
    // under the fingers. With the pivot at x 600, the middle at 700 and a zoom from 1 to 1.2, the
    // middle would go from 100 to 120 right of the pivot; the shift of -20 takes it back.
    m_layerMap->setPosition(m_layerMap->position() + (pivot - middle) * (scale - old));
    m_layerMap->setScale(scale);
    adjustMap();
    // Noted so that the finger that stays after a pinch pans on from where it is.
    m_firstTouchPos = a.point;
    m_secondTouchPos = b.point;
}

void GameScene::pan(const Touch& touch) {
    if (m_isTutorialMode) return;
    const Point at = touch.point;
    // When the decoration has locked the map, the finger moves the piece in hand instead.
    if (m_gameState == kDecorating && m_gameDeco && m_gameDeco->isDisableMapTileMove())
        return m_gameDeco->touchMoved(at);
    if (m_layerMap->runningActions() > 0) return;
    // The way since the last noted position, not since the start of the touch, as each pan moves
    // that position along.
    const Point way = m_isometricManager->GetModifiedPointWithMovedPoint(at - m_firstTouchPos);
    m_layerMap->setPosition(m_layerMap->position() + way);
    m_firstTouchPos = at;
    m_isometricManager->setIsometricMapVisiblility();
}

// --- Up

// Whether the finger that drags something is among them.
bool GameScene::letsGo(const Touches& touches) {
    if (std::ranges::find(touches, m_hand, &Touch::id) == touches.end()) return false;
    // Frees the hand, so the next finger that comes down can take something.
    m_hand = Touch::kNobody;
    return true;
}

// A call has come, or a window has opened: nothing has happened.
void GameScene::onTouchCancelled(const Touches& touches) {
    constexpr int kCancelled = 2;
    for (const Touch* touch : touches) fingerUp(touch->point);
    // Sets only the flag; unlike noteTouch, it does not renew the time of the last touch.
    player().set_onTouchBeganOronTouchMoved_onTouchEnded(false);
    if (!letsGo(touches)) return;
    // Back to the tile he was lifted from, not to the one he was last held over.
    putGuestDown(m_pickTile, GuestFSM::kIsPutBack);
    player().delFarmDragObject(kCancelled);
    if (m_gameState == kDecorating && m_gameDeco) m_gameDeco->touchEnded(touches.front()->point, 1);
}

void GameScene::onTouchEnded(const Touches& touches) {
    if (touches.empty()) return;
    // Comes before all the returns, so the noted fingers stay right whatever else happens.
    for (const Touch* touch : touches) fingerUp(touch->point);
    noteTouch(false);
    if (letsGo(touches)) {
        // Putting a guest down is not also a tap. One who was touched but not carried gives false,
        // and the touch goes on as a tap.
        if (putGuestDown(m_dropTile, GuestFSM::kIsPutDown)) return;
        player().delFarmDragObject(0);
    }
    const auto* story = StoryDataManager::getInstance();
    if (!takesTouches() || player().sceneChangePending || !story->getIsEndOpening() || story->getIsStory() ||
        GuideTutorialManager::getInstance()->getIsRun())
        return;
    // If another finger still holds something, its harvest goes on.
    if (m_hand == Touch::kNobody) player().delFarmDragObject(0);
    // A tap reaches the floor only without a popup; on a visit, one may be open.
    if (UIBasePopup::popupCount == 0 || (UIBasePopup::popupCount == 1 && isVisiting())) tapFloor(touches);
}

// Whether one was carried, and not only touched.
bool GameScene::putGuestDown(IntPoint cell, int step) {
    // Read before the flags are cleared below, as it depends on them.
    const bool isCarried = player().getCharacTouch() && player().getCharacDrag() && player().getCurSelcharac() >= 0;
    player().setCharacTouch(false);
    player().setCharacDrag(false);
    if (GCharacter* guest = isCarried ? m_charManager->getM_character(player().getCurSelcharac()) : nullptr) {
        placeAt(*guest, cell);
        // Asked again after the move, so the step is set only if he is still in the state that
        // knows it.
        if (canBeCarried(*guest)) guest->ai()->setM_AIStep(step);
    }
    return isCarried;
}

// The tap is offered in turn to effects, decoration, cleaning and the game, and the first to take
// it ends the round.
void GameScene::tapFloor(const Touches& touches) {
    const Point at = touches.front()->point;
    if (EffectManager::sharedMng()->touchEndedWithLocation(at)) {
        if (m_gameState == kPlaying) m_gameSceneTouch->resetRelocateModeValue();
        return;
    }
    if (m_gameState == kDecorating && m_gameDeco) {
        // A finger that still holds a piece keeps the decoration from seeing an end too early.
        if (m_hand == Touch::kNobody) m_gameDeco->touchEnded(at, static_cast<int>(touches.size()));
        return;
    }
    if (m_gameState != kPlaying) return;
    // A sign at this point goes before the dirt, so such a tap passes on to the game.
    if (m_isCleaning && m_cleaningController && !m_gameSceneTouch->isSignAt(at) &&
        m_cleaningController->touchCleanEndedWithLocation(at))
        return m_gameSceneTouch->resetRelocateModeValue();
    const bool isTap = !m_gameUI->isIntruderGame() && !m_gameUI->isFriendListOpen() && touches.size() == 1;
    // Whether the finger has pulled is handed on with the tap, since a pan also ends here.
    if (isTap && m_gameSceneTouch->touchEndedGameTouch(at, touches.front()->isPull)) return;
    if (UIBasePopup::popupCount == 0) m_gameSceneTouch->resetRelocateModeValue();
    if (!isVisiting()) return;
    // On a visit, a touch that nothing has taken ends up here.
    m_gameUI->BackToGameFromFriendList(false);
}
