// The game's own buttons. None calls back from inside a touch: a tap waits until the screen's next poll.
#pragma once

#include <string>
#include <vector>

#include "engine/Widget.h"
#include "ui/KivoSpriteTouch.h"

// A picture with a caption.
class cUIButton : public KivoSpriteTouch {
public:
    using KivoSpriteTouch::KivoSpriteTouch;
    static cUIButton* createButton(const std::string& image, const std::string& text = {}, int fontSize = 10,
                                   Color color = {255, 255, 255, 255});

    void initButton(const std::string& image, const std::string& text, int fontSize, Color color);
    void initButtonDown(const std::string& path, const std::string& text, int fontSize, Color color);
    // A button has one caption: setting it again changes it.
    Label* label() const { return m_label; }  // null without a text
    void setLabelString(const std::string& text);
    void setLabelString(const std::string& text, int fontSize, Color color);
    void setLabel(Label* label);              // one that was made elsewhere, and stands on the button
    void enableOutline(Color color, int size);
    void setEnable(bool enabled);  // a disabled one looks off, and takes no touches
    void setLooksOff(bool off);    // dark with pale words, as long as something is missing; a tap tells what

    // Second ways: `label()` has the same.
    void setLabelAnchorPoint(Point anchor);
    void setLabelColor(Color color);
    void setLabelAlignmentCenter();

private:
    struct Words {
        Ptr<Label> label;
        Color color;  // while it is on
    };
    void paleWords(Node& node);

    Ptr<Label> m_label;
    std::vector<Words> m_paled;
};

// A counter's minus and plus look off where they change nothing. Either may be missing.
void showSteps(Node* minus, bool canFall, Node* plus, bool canRise);

// The usual button of layouts: it grows while it is pressed.
class cUIButtonAction : public cUIButton {
public:
    using cUIButton::cUIButton;
    static cUIButtonAction* createButton(const std::string& image, const std::string& text = {}, int fontSize = 10,
                                         Color color = {255, 255, 255, 255});
    static cUIButtonAction* createButtonDown(const std::string& path, const std::string& text = {}, int fontSize = 10,
                                             Color color = {255, 255, 255, 255});
    float getZoomScale() const { return m_zoomScale; }
    void setZoomScale(float zoom) { m_zoomScale = zoom; }

    bool onTouchBegan(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

private:
    float m_zoomScale = 0.1f, m_ownScale = 1;
};

// One of a group of tabs; an unselected one is invisible and can be tapped all the same.
class cUIButtonTab : public cUIButton {
public:
    using cUIButton::cUIButton;
    static cUIButtonTab* createButton(const std::string& image);
    static cUIButtonTab* createButton(const std::string& iconImage, const std::string& image);
    cKivoSprite* icon() const { return m_icon; }  // whoever made the tab places and adds it
    void selected();
    void unselected();
    void setTabTouchEnable(bool on) { m_takesTouches = on; }

    bool onTouchBegan(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;

private:
    Ptr<cKivoSprite> m_icon;
    bool m_takesTouches = true;
};

// A switch whose knob slides.
class cUIButtonToggle : public cUIButton {
public:
    using cUIButton::cUIButton;
    static cUIButtonToggle* createButton(bool on, const std::string& knobImage, const std::string& backgroundImage);
    bool isOn() const { return m_on; }

    bool onTouchBegan(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;

private:
    void placeKnob();
    Ptr<cKivoSprite> m_knob;
    bool m_on = false;
};

// The engine's button, with a touch area that may be larger than its picture.
class KivoUIButton : public engine::Button {
public:
    using engine::Button::Button;
    void setClickableAreaSize(Size area) { m_area = area; }  // 0 by 0: its own size
    bool hit(Point world) const override;

private:
    Size m_area;
};
