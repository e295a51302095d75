/*
 * Turns touches on a sprite into recorded taps. A touch enters through began, which gives the
 * sprite to one finger; onTouchBegan asks the gates, press marks the sprite as pressed, and
 * release makes a tap of it if the finger is still over the area. The tap waits as a state until
 * isSelected finds it, and onCallFn clears it and calls the handlers.
 */
#include "ui/KivoSpriteTouch.h"

#include <algorithm>
#include <utility>

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "core/Press.h"
#include "engine/Scheduler.h"
#include "platform/VXRManagerAndroid.h"
#include "ui/UIBasePopup.h"

float TouchGates::lift() {
    static const bool tellsTooLow = [] {
        constexpr std::string_view kPhones[] = {"SHW-M250S", "SHW-M250K", "SHW-M250L"};
        auto* phone = VXRManagerAndroid::getInstance();
        return std::ranges::count(kPhones, phone->getModel()) > 0 && phone->getAndroidVersion() == "2.3.3";
    }();
    // The phone is asked once, the number of popups at each call.
    return tellsTooLow && UIBasePopup::popupCount == 0 ? 15 : 0;
}

KivoSpriteTouch* KivoSpriteTouch::kivoSpriteTouchWithTexture(Texture* texture, int minTouchSize) {
    auto* sprite = make<KivoSpriteTouch>(minTouchSize);
    sprite->setPicture(texture);
    return sprite;
}

KivoSpriteTouch* KivoSpriteTouch::kivoSpriteTouchWithfile(const std::string& name) {
    auto* sprite = make<KivoSpriteTouch>();
    KivoUtility::initSpriteWithFile(sprite, name);
    return sprite;
}

void KivoSpriteTouch::onEnter() {
    // The finger is cleared first; the cancel then lets a subclass undo its own pressed look, such
    // as a zoom.
    if (std::exchange(m_finger, Touch::kNobody) != Touch::kNobody) {  // it left while it was pressed
        Touch lost;
        onTouchCancelled(lost);
    }
    setTouchHandler({.began = {this, &KivoSpriteTouch::began},
                     .moved = {this, &KivoSpriteTouch::onTouchMoved},
                     .ended = {this, &KivoSpriteTouch::onTouchEnded},
                     .cancelled = {this, &KivoSpriteTouch::onTouchCancelled},
                     .finger = &m_finger});
    cKivoSprite::onEnter();
}

Rect KivoSpriteTouch::rect() const {
    if (m_touchRect.x != 0 && m_touchRect.y != 0 && m_touchRect.width != 0 && m_touchRect.height != 0)
        return m_touchRect;
    const Size picture = texture() ? size() : Size();
    // Each side grows on its own: a picture of 10 by 50 with a minimum of 20 gives 20 by 50, from
    // -10, -25 when the anchor is in the middle.
    const float width = std::max(picture.width, static_cast<float>(m_minTouchSize));
    const float height = std::max(picture.height, static_cast<float>(m_minTouchSize));
    return {-width * anchor().x, -height * anchor().y, width, height};
}

bool KivoSpriteTouch::containsTouchLocation(const Touch& touch) const {
    // The touch is counted from the sprite's corner but rect from its anchor, so the pivot is
    // taken off.
    const Point pivot{size().width * anchor().x, size().height * anchor().y};
    return rect().contains(touch.in(*this) - pivot + Point{0, TouchGates::lift()});
}

bool KivoSpriteTouch::began(Touch& touch) {
    // A second finger over the sprite is answered with true, yet never reaches onTouchBegan.
    if (m_finger != Touch::kNobody && m_finger != touch.id) return !isOnHiddenPage() && containsTouchLocation(touch);
    if (!onTouchBegan(touch)) return false;
    m_finger = touch.id;
    return true;
}

// A touch elsewhere changes nothing, but a tap that nobody has asked for by then is forgotten.
bool KivoSpriteTouch::press(const Touch& touch) {
    const bool isHit = containsTouchLocation(touch);
    if (isHit)
        m_state = State::pressed;
    else if (m_state == State::tapped && engine::scheduler().frame() > m_tapFrame + 1)
        m_state = State::idle;
    return isHit;
}

bool KivoSpriteTouch::release(const Touch& touch) {
    static int64_t taps = 0;
    const bool isTap = m_state == State::pressed && containsTouchLocation(touch);
    m_state = isTap ? State::tapped : State::idle;
    // The running number lets isTappedBefore order two taps even within one frame.
    if (isTap) m_tap = ++taps, m_tapFrame = engine::scheduler().frame();
    return isTap;
}

bool KivoSpriteTouch::onTouchBegan(Touch& touch) {
    if (TouchGates::networkLocked() || (!m_forceTouch && !isVisible()) || isOnHiddenPage()) return false;
    // Swallowed without being pressed, so that no tap can come of it.
    if (TouchGates::loading()) return true;
    return !m_touchStop && !isResting() && press(touch);
}

void KivoSpriteTouch::onTouchEnded(Touch& touch) {
    if (!TouchGates::loading()) release(touch);
}

bool KivoSpriteTouch::isSelected() {
    if (m_state != State::tapped) return false;
    onCallFn();
    return true;
}

void KivoSpriteTouch::onCallFn() {
    // A handler may remove the sprite; this keeps it until both have run.
    engine::Hold hold(this);
    // Cleared before the handlers run, so that a poll from within them does not start them again.
    m_state = State::idle;
    const Press::Handler handler;
    // Held weakly: the sprite rests for as long as something else keeps this press.
    m_press = handler.press();
    if (m_soundOn) playSound(m_soundID);
    // Copies, because a handler may set another one while it runs.
    const TapHandler onTap = m_onTap, listener = m_clickListener;
    onTap(this);
    listener(this);
}

KivoSpriteTouchCallback* KivoSpriteTouchCallback::kivoSpriteTouchWithTextureCallback(Texture* texture,
                                                                                     TapHandler handler) {
    auto* sprite = make<KivoSpriteTouchCallback>();
    sprite->setPicture(texture);
    sprite->setTapHandler(std::move(handler));
    return sprite;
}

KivoSpriteTouchCallback* KivoSpriteTouchCallback::kivoSpriteTouchWithfileCallback(const std::string& path,
                                                                                  TapHandler handler) {
    auto* sprite = make<KivoSpriteTouchCallback>();
    sprite->setPicture(path);
    sprite->setTapHandler(std::move(handler));
    return sprite;
}

void KivoSpriteTouchCallback::onTouchEnded(Touch& touch) {
    KivoSpriteTouch::onTouchEnded(touch);
    isSelected();
}
