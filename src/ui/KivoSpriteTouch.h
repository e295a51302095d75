// A picture that can be tapped. A tap is only recorded; the screen that owns the sprite polls it with `isSelected`,
// which plays the click and calls the owner. While one finger presses it, others do nothing to it.
#pragma once

#include <memory>

#include "core/cKivoSprite.h"
#include "engine/Touch.h"

class KivoSpriteTouch : public cKivoSprite {
public:
    using TapHandler = Callback<KivoSpriteTouch*>;
    static constexpr int kClickSound = 23;  // of the sound table

    // The touch area is at least a square of `minTouchSize` + 20 points around the anchor.
    explicit KivoSpriteTouch(int minTouchSize = 0) : m_minTouchSize(minTouchSize + 20) {}
    static KivoSpriteTouch* kivoSpriteTouchWithTexture(Texture* texture, int minTouchSize);
    static KivoSpriteTouch* kivoSpriteTouchWithfile(const std::string& name);

    void setTapHandler(TapHandler handler) { m_onTap = std::move(handler); }
    const TapHandler& getClickListener() const { return m_clickListener; }
    void setClickListener(TapHandler listener) { m_clickListener = std::move(listener); }  // called after the handler

    // Runs the handlers of a recorded tap; false when there was none.
    bool isSelected();
    virtual void onCallFn();
    void setUnselected() { m_state = State::idle; }
    bool isTapped() const { return m_state == State::tapped; }
    bool isTappedBefore(const KivoSpriteTouch& other) const { return m_tap < other.m_tap; }
    bool isPressed() const { return m_state == State::pressed; }
    bool isResting() const { return !m_press.expired(); }  // the requests of its last press are not answered yet

    void setForceTouch() { m_forceTouch = true; }       // takes touches while it is invisible
    void setTouchStop(bool on) { m_touchStop = on; }    // refuses every touch
    void setMinTouchSize(int size) { m_minTouchSize = size; }
    void setMinTouchRect(Rect rect) { m_touchRect = rect; }  // counts when none of its numbers is 0
    bool getSoundOn() const { return m_soundOn; }
    void setSoundOn(bool on) { m_soundOn = on; }
    int getSoundID() const { return m_soundID; }
    void setSoundID(int id) { m_soundID = id; }

    Rect rect() const;  // the touch area, counted from the anchor
    bool containsTouchLocation(const Touch& touch) const;

    void onEnter() override;
    virtual bool onTouchBegan(Touch& touch);
    virtual void onTouchMoved(Touch& touch) {}
    virtual void onTouchEnded(Touch& touch);
    virtual void onTouchCancelled(Touch& touch) { setUnselected(); }  // a list scrolls instead, or the game pauses

protected:
    bool isOnHiddenPage() const { return parent() && !parent()->isShown(); }

    bool press(const Touch& touch);    // whether the touch lies on it: then it is pressed
    bool release(const Touch& touch);  // whether that was a tap

    enum class State { idle = 0, pressed = 1, tapped = 3 };
    State m_state = State::idle;
    bool m_forceTouch = false, m_touchStop = false;

private:
    bool began(Touch& touch);

    int m_finger = Touch::kNobody;      // the one that presses it
    int64_t m_tap = 0, m_tapFrame = 0;  // the tap's number among all, and when it was made
    int m_minTouchSize;
    Rect m_touchRect;
    TapHandler m_onTap, m_clickListener;
    bool m_soundOn = true;
    int m_soundID = kClickSound;
    std::weak_ptr<void> m_press;
};

// Calls its owner at the tap itself.
class KivoSpriteTouchCallback : public KivoSpriteTouch {
public:
    using KivoSpriteTouch::KivoSpriteTouch;
    static KivoSpriteTouchCallback* kivoSpriteTouchWithTextureCallback(Texture* texture, TapHandler handler);
    static KivoSpriteTouchCallback* kivoSpriteTouchWithfileCallback(const std::string& path, TapHandler handler);
    void onTouchEnded(Touch& touch) override;
};

// What a touch must ask before it acts: whether a request is out, and whether the loading screen shows.
struct TouchGates {
    static bool networkLocked();
    static bool loading();
    static bool rejoinNotice();          // the notice that somebody else has joined, or that joining is closed
    static float lift();                 // how far below the finger this phone tells a touch
    static bool popupTakesTouches();     // the top one-button popup may be answered all the same
};
