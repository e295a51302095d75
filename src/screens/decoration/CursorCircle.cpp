/*
 * Keeps a ring of buttons around the piece or tile in hand and turns taps on them into calls to
 * the decoration process. The constructor picks the buttons by what is surrounded. After that
 * update() first moves the ring and then fits the buttons into the window, an order that matters
 * because the buttons are placed relative to the ring. A tap goes through tapped(), which drops it
 * while a save is running.
 */
#include "screens/decoration/CursorCircle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "commands/inventory/KivoSendDataItem.h"
#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "engine/App.h"
#include "engine/Widget.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/CFurnitureUtil.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "screens/decoration/GameSceneDeco.h"
#include "screens/decoration/GameSceneDecoProcess.h"
#include "ui/MadeInCode.h"

namespace {

constexpr float kRadius = 60, kButtonRadius = 100;

bool canTurn(const Furniture& piece) {
    switch (piece.getKind()) {
        case kindWindow:
        case kindWall:
        case kindArch:
        case kindStairs:
        case kindMovingWalk:
        case kindCounter:
        case kindPlot:
        case kindTree:
        case kindLivestock:
        case kindField:
        case kindBoat: return false;
        default: return true;
    }
}

// A piece that is no stand gives null in the cast and may be put away; a stand may not while its
// buff item id is above 0.
bool canBePutAway(const Furniture& piece) {
    const int kind = piece.getKind();
    if (kind == kindArch || kind == kindStairs || kind == kindMovingWalk || kind == kindBeverage || kind == kindDoor)
        return false;
    const auto* stand = dynamic_cast<const FurnitureFuncStand*>(&piece);
    return !stand || stand->getBuffItemIDForDB() <= 0;
}

}  // namespace

CursorCircle::CursorCircle(GameSceneDeco& deco, Kind kind, int objectId, bool canKeep)
    : m_deco(deco), m_kind(kind), m_objectId(objectId) {
    addPicture(this, "UI_Resources_Q/Image_Main/bg_relocation", points(0, 0));
    const Furniture* piece = kind == kPiece ? CFurnitureMng::sharedMng()->getFurniture(objectId) : nullptr;
    const bool coversFloor = kind == kTile || (piece && piece->getKind() == kindWall);
    addButton(kCancel, 162);
    addButton(kDone, 18);
    if (piece && !coversFloor && canTurn(*piece)) addButton(kTurn, 90);
    // Whole floor and put away share the place at -54 degrees, so at most one of them may be
    // added.
    if (coversFloor)
        addButton(kWholeFloor, -54);
    else if (canKeep && piece && canBePutAway(*piece))
        addButton(kKeep, -54);
    update(0);
    setUpdating(true);
}

void CursorCircle::addButton(Button which, float degrees) {
    if (which != kDone && GameSceneDeco::tutorialStep() != 0) return;  // a lesson lets nobody use them
    constexpr const char* kNames[] = {"btn_relocation2", "btn_relocation1", "btn_relocation3", "btn_relocation4",
                                      "btn_relocation5"};
    engine::Button* button =
        KivoUtility::buttonWithFile(std::string("UI_Resources_Q/Image_Main/") + kNames[which] + ".png");
    if (!button) return;
    // With a radius of 100, 162 degrees gives about (-95, 31) and 18 degrees its mirror image (95,
    // 31).
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    button->setScale(0.8f);
    button->setAnchor({0.5f, 0.5f});
    m_buttons.emplace_back(button, Point{kButtonRadius * std::cos(angle), kButtonRadius * std::sin(angle)});
    button->onClick({this, [this, which] { tapped(which); }});
    add(button);
    if (which == kDone) m_done = button;
}

// A new piece has no key before its save is answered: until then a second save would report it as new once more.
void CursorCircle::tapped(Button which) {
    if (KivoSendDataItem::isSavingMyShop()) return;
    constexpr int kTurnSound = 7, kKeepSound = 15;
    // The Ptr holds the decoration until the switch is through; flows refers to an object that the
    // decoration holds.
    const Ptr<GameSceneDeco> deco = &m_deco;  // some of these end it
    GameSceneDecoProcess& flows = deco->getM_decoProcess();
    switch (which) {
        case kCancel: flows.processAfterCancelButton(!deco->isRelocating()); break;
        case kDone: flows.processAfterSelectButton(false); break;
        case kTurn:
            playSound(kTurnSound);
            flows.processAfterRotateButton();
            break;
        case kKeep:
            playSound(kKeepSound);
            flows.processAfterKeepButton();
            break;
        case kWholeFloor: flows.processAllBatchButton(); break;
    }
}

void CursorCircle::setCursorPosition() {
    const CIsometricMap& map = *CIsometricMap::sharedMap();
    if (m_kind == kTile) {
        // Without a laid tile the ring stays where it was last.
        if (m_deco.laidTile()) setPosition(map.GetRealPositionWithMapObject(m_deco.laidTile(), map.m_focusedFloor));
        return;
    }
    const KivoSpriteMap* sprite = CFurnitureMng::sharedMng()->getFurnitureBitmap(m_objectId);
    if (sprite)
        setPosition(map.GetRealPositionWithMapObject(sprite, map.m_focusedFloor) + Point{0, sprite->size().height / 2});
}

// A button that would lie beyond the edge of the screen stays at the edge.
void CursorCircle::placeButtons() {
    // The limits apply to window coordinates, but a button's position counts from the ring, hence
    // the subtraction. With the ring at x 30, a button due at -95 would be at -65; if it is 64
    // wide as drawn, it is held at 32 and so gets x 2. std::clamp needs its lower limit not above
    // the upper one, so the window must be at least one button wide both ways.
    const Size window = engine::app().windowSize();
    for (const auto& [button, place] : m_buttons) {
        const Point at = position() + place;
        const float half = button->size().width * button->scale() / 2;
        button->setPosition(std::clamp(at.x, half, window.width - half) - position().x,
                            std::clamp(at.y, half, window.height - half) - position().y);
    }
}

void CursorCircle::update(float) {
    setCursorPosition();
    placeButtons();
}

bool CursorCircle::isTouchBeganInCircle(Point at) {
    // The distance must be below 60, so a touch at exactly 60 is outside. The answer is kept for
    // getM_isTouchedInCircle() until the next touch begins.
    m_isTouchedInCircle = position().distance(at) < kRadius;
    return m_isTouchedInCircle;
}

engine::Node* CursorCircle::doneButton() const { return m_done; }

void CursorCircle::enableBtnDone(bool on) {
    // Only the colour changes here; the click handler stays attached to a grey button.
    if (m_done) m_done->setColor(on ? engine::kWhite : Color{128, 128, 128, 255});
}
