// The view of the map: the map layer's place and zoom.
#include <cmath>

#include "core/KivoUtility.h"
#include "core/cKivoSprite.h"
#include "engine/Action.h"
#include "engine/Texture.h"
#include "map/CIsometricMap.h"
#include "map/FloorView.h"
#include "map/GameScene.h"
#include "map/characters/GCharacter.h"
#include "scene/GameSceneTouch.h"
#include "screens/hud/GameSceneUI.h"
#include "state/player/PlayerFloors.h"

namespace act = engine::act;

namespace {

// Passed as a scale, it means that the present zoom stays.
constexpr float kKeepZoom = -1;
constexpr float kEdge = 20, kEdgeStep = 15;        // points
constexpr int kFocusZ = 7;

}  // namespace

// To be called after each change of the layer's place or scale. The position is settled first, and
// what is visible is worked out from the result.
void GameScene::adjustMap() {
    m_isometricManager->SetMapLayerPositionByScale();
    m_isometricManager->setIsometricMapVisiblility();
}

// The point of the window where a target should come to lie. With a window of 480 by 320 and
// offsets 0 and -40, that is (240, 120).
Point GameScene::cameraTarget(float offsetX, float offsetY) const {
    return {size().width / 2 + offsetX, size().height / 2 + offsetY};
}

// Pins the layer's anchor to the sprite and brings that point to the camera target. The scaling
// that follows then grows or shrinks the map around the sprite.
void GameScene::zoomAtMapObject(Node* sprite, float scale, float offsetX, float offsetY, int floor, float seconds) {
    if (!sprite || !m_layerMap) return;
    if (scale == kKeepZoom) scale = m_layerMap->scale();
    const Size map = m_layerMap->size();
    // The anchor is a fraction of the map's size: a sprite at x 300 on a map 1200 wide gives 0.25.
    m_layerMap->setAnchor({sprite->position().x / map.width, sprite->position().y / map.height});
    // Must be read after the anchor is set. The new anchor shifts the layer on the screen, and the
    // move below makes up for that shift as well.
    const Point at = m_isometricManager->GetRealPositionWithMapObject(sprite, floor);
    m_layerMap->setPosition(m_layerMap->position() + cameraTarget(offsetX, offsetY) - at);
    adjustMap();
    if (seconds <= 0) {
        m_layerMap->setScale(scale);
        return adjustMap();
    }
    // During the zoom nothing is corrected; the adjustment waits for the final scale.
    m_layerMap->run(act::sequence({act::scaleTo(seconds, scale), act::call({this, &GameScene::adjustMap})}));
}

void GameScene::zoomAtMapCharacter(GCharacter* character, float scale, Point offset) {
    if (!character || !m_isometricManager) return;
    const IntPoint cell = character->currentCell();
    // A cell without a tile gives no sprite, and zoomAtMapObject then does nothing.
    zoomAtMapObject(m_isometricManager->getTileSprite(cell.x, cell.y, 0), scale, offset.x, offset.y, 0, 0.2f);
}

float GameScene::defaultScale() const { return kDefaultScale; }

void GameScene::showMiddleOfShop() {
    const PlayerFloors& player = *PlayerFloors::sharedData();
    // Whole-number division: a shop 9 cells wide has its middle at 4.
    const IntPoint middle = CIsometricMap::shopCell(player.getM_shopSizeX(0) / 2, player.getM_shopSizeY(0) / 2);
    zoomAtMapObject(m_isometricManager->getTileSprite(middle.x, middle.y, 0), kDefaultScale, 0, -40, 0, 0.2f);
}

// Moves the view without touching zoom or anchor.
void GameScene::moveMapAtMapObject(Node* sprite, float offsetX, float offsetY, float seconds) {
    if (!sprite || !m_layerMap) return;
    const Point way = cameraTarget(offsetX, offsetY) - m_isometricManager->GetRealPositionWithMapObject(sprite);
    if (seconds <= 0) {
        m_layerMap->setPosition(m_layerMap->position() + way);
        return adjustMap();
    }
    constexpr int kSteps = 10;  // on the way, the view is kept within the street
    // Move and corrections run side by side. Over 0.5 s there is a correction every 0.05 s, and
    // the tenth falls at the end of the move.
    m_layerMap->run(act::together(
        {act::easeOut(act::moveBy(seconds, way), 2),
         act::repeat(act::sequence({act::delay(seconds / kSteps), act::call({this, &GameScene::adjustMap})}),
                     kSteps)}));
}

// Zooms around the anchor that the last zoomAtMapObject left behind.
void GameScene::zoomDefault() {
    m_layerMap->run(
        act::sequence({act::scaleTo(0.25f, kDefaultScale), act::call({this, &GameScene::adjustMap})}));
}

// The scale is read once, so each of the three beats returns to the same value. Pinch and pan are
// ignored for those 0.6 s, as they wait for the layer's actions.
void GameScene::zoomVibrate() {
    const float scale = m_layerMap->scale();
    m_layerMap->run(act::repeat(act::sequence({act::scaleTo(0.1f, 1.08f * scale), act::scaleTo(0.1f, scale)}), 3));
}

// One step per call, so the map scrolls only as long as the dragging finger keeps sending moves.
void GameScene::mapPosAdjustAtEdge(Point finger) {
    const Size window = size();
    const bool isAtEdge = finger.x < kEdge || finger.y < kEdge || finger.x > window.width - kEdge ||
                          finger.y > window.height - kEdge;
    if (!isAtEdge) return;
    const float angle = std::atan2(finger.y - window.height / 2, finger.x - window.width / 2);
    // The map goes against the finger. At the right edge, at half height, the angle is 0 and the
    // step is (-15, 0), which brings more of the right side into view.
    const Point step = Point{std::cos(angle), std::sin(angle)} * -kEdgeStep;
    m_layerMap->setPosition(m_layerMap->position() + m_isometricManager->GetModifiedPointWithMovedPoint(step));
    adjustMap();
}

// The flag also stops new balloons over people and makes takesTouches refuse the fingers.
void GameScene::setIsMakingMode(bool on) {
    m_isMakingMode = on;
    setVisibleAllBubbleIcon(!on);
    m_gameUI->setVisibleUIAll(!on);
}

// Rays that pulse around the middle of the window, as if somebody shouted. The picture is half as large as the window.
void GameScene::focusEffAni(float seconds) {
    constexpr float kFrameSeconds = 0.04f, kLarge = 2, kSmall = 0.96f * kLarge;
    // A second call replaces the running effect, so two never overlap.
    if (m_focusEffect) m_focusEffect->removeFromParent();
    m_focusEffect = KivoUtility::initKivoSprite("shout_effect1", "UI_Resources/");
    if (!m_focusEffect) return;
    // The picture being half the window, its own size is the window's middle.
    m_focusEffect->setPosition(m_focusEffect->size().width, m_focusEffect->size().height);
    add(m_focusEffect, kFocusZ);
    // Jumps to the scale without a transition, then keeps it for one frame.
    const auto hold = [=](float scale) {
        return act::sequence({act::scaleTo(0, scale), act::delay(kFrameSeconds)});
    };
    // A pulse counts four frames, 0.16 s. One second gives 6.25, cut to 6, and so 12 changes of
    // 0.08 s each, 0.96 s in all. Less than 0.16 s gives none, and the picture goes at once.
    const int pulses = static_cast<int>(seconds / (4 * kFrameSeconds));
    m_focusEffect->run(act::sequence(
        {act::repeat(act::sequence({hold(kSmall), hold(kLarge)}), 2 * pulses), act::removeSelf()}));
}

// --- The street around the shop, on the tour

namespace {

// Shows nothing itself: while it exists, the map is seen from afar. The zoom changes on
// construction, and leaving the stage restores the default scale, not the one from before. The
// reference to the scene keeps it alive for onExit.
class FarView : public Node {
public:
    explicit FarView(GameScene& scene) : m_scene(&scene) { zoom(0.6f); }
    void onExit() override {
        zoom(m_scene->defaultScale());
        Node::onExit();
    }

private:
    void zoom(float scale) {
        m_scene->getLayerMap()->setScale(scale);
        m_scene->adjustMap();
    }

    Ptr<GameScene> m_scene;
};

TourStop street{"street", viewFloor<FarView>, 20};

}  // namespace
