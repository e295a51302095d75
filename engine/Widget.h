// Widgets: nodes that handle their own touches.
//
// A widget takes no touch while it or a parent is hidden. It swallows unless told not to: an empty one with a size that
// takes touches blocks what lies behind it. A disabled one blocks, too, and tells nobody. While one finger presses it,
// others do nothing.
#pragma once

#include <string>

#include "engine/Node.h"
#include "engine/Touch.h"

namespace engine {

class Label;
class NinePatch;
class Sprite;

enum class TouchEvent { began = 0, moved = 1, ended = 2, cancelled = 3 };  // ended: released inside

class Widget : public Node {                     // anchor (0.5, 0.5)
public:
    Widget();
    explicit Widget(Size size);

    void setTakesTouches(bool on);               // off at first for a plain widget, on for those below
    bool takesTouches() const { return m_takesTouches; }
    void setSwallows(bool on);
    bool swallows() const { return m_swallows; }
    void setEnabled(bool on) { m_enabled = on; }
    bool isEnabled() const { return m_enabled; }
    void setHighlighted(bool on) { m_highlighted = on; }
    bool isHighlighted() const { return m_highlighted; }

    void onTouch(Callback<Widget*, TouchEvent> listener) { m_onTouch = std::move(listener); }
    void onClick(Callback<Widget*> listener) { m_onClick = std::move(listener); }  // a release inside

    virtual bool hit(Point world) const;         // whether a touch there is this widget's
    void onEnter() override;

protected:
    // One press, from a touch that lies on the widget to its end.
    virtual bool touchBegan(Touch& touch);       // false leaves the touch to those behind
    virtual void touchMoved(Touch& touch);
    virtual void touchEnded(Touch& touch);
    virtual void touchCancelled(Touch& touch);

    void setHearsOverChildren();                 // for scroll views; see TouchHandler::overChildren

private:
    void listen();
    bool began(Touch& touch);
    void tell(TouchEvent event);

    Callback<Widget*, TouchEvent> m_onTouch;
    Callback<Widget*> m_onClick;
    int m_finger = Touch::kNobody;               // the one that presses it
    bool m_takesTouches = false, m_swallows = true, m_enabled = true, m_highlighted = false, m_overChildren = false;
};

// Normal, pressed and disabled picture, any of which may be missing, and a title of its own.
class Button : public Widget {
public:
    explicit Button(const std::string& normal = {}, const std::string& pressed = {}, const std::string& disabled = {});

    void setPictures(const std::string& normal, const std::string& pressed = {}, const std::string& disabled = {});
    void setTitle(const std::string& text);
    Label* title() const { return m_title; }
    void setPressZoom(float by) { m_zoom = by; }  // 0.1: a tenth larger while it is pressed
    Sprite* picture() const;                      // the one that shows now, in the button's colour and opacity; or null

    void setSize(Size size) override;             // the pictures stretch to it; else it is that of the normal one
    void visit(Renderer& renderer, const Transform& parent) override;
    void draw(Renderer& renderer, const Transform& world) override;

private:
    Ptr<Sprite> m_normal, m_pressed, m_disabled;
    Ptr<Label> m_title;
    float m_zoom = 0;
    bool m_sizeSet = false;
};

// A value between two ends, from three sprites: track, filled track, thumb. Both ends may be equal.
class Slider : public Widget {
public:
    Slider(Sprite* track, Sprite* filled, Sprite* thumb);
    void setRange(float least, float most);
    void setValue(float value);                   // reads back exactly, within the range; tells the listener, too
    float value() const { return m_value; }
    float least() const { return m_least; }
    float most() const { return m_most; }
    void onChange(Callback<Slider*, float> listener) { m_onChange = std::move(listener); }
    bool hit(Point world) const override;         // the thumb may stand out

protected:
    bool touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;

private:
    void drag(const Touch& touch);
    void place();

    Ptr<Sprite> m_track, m_filled, m_thumb;
    Size m_full;                                  // of the filled track at its largest
    bool m_telling = false;
    float m_least = 0, m_most = 1, m_value = 0;
    Callback<Slider*, float> m_onChange;
};

class EditBox;

// Hears what happens to an edit box. Setting its text from code tells nobody.
class EditBoxDelegate {
public:
    virtual ~EditBoxDelegate() = default;
    virtual void editBegan(EditBox* box) {}
    virtual void editChanged(EditBox* box, const std::string& text) {}
    virtual void editEnded(EditBox* box) {}
    virtual void editReturned(EditBox* box) {}    // right after it: the player has finished the text
    virtual void editConfirmed(EditBox* box) {}   // and he has done so with "done"
};

class EditBox : public Widget {
public:
    enum class Input { any, number, email, phone, password };
    EditBox(Size size, NinePatch* background = nullptr);

    void setText(const std::string& text);
    const std::string& text() const { return m_text; }
    void setPlaceholder(const std::string& text, Color color = {160, 160, 160, 255});
    void setFont(const std::string& font, float size);
    void setTextColor(Color color);
    Label* label() const { return m_label; }      // what shows the text
    void setLimit(int characters) { m_limit = characters; }  // 0: none
    int limit() const { return m_limit; }
    void setInput(Input input) { m_input = input; }
    Input input() const { return m_input; }
    void setDelegate(EditBoxDelegate* delegate) { m_delegate = delegate; }

    // The keyboard closes with "done", the back key or a tap elsewhere; and without a word when the box leaves the
    // stage.
    void openKeyboard();
    void closeKeyboard();
    bool hasKeyboard() const;
    static EditBox* withKeyboard();               // the one that has it, or null
    void typed(const std::string& text);          // as the keyboard does; "\b" takes a character, "\n" is "done"
    void onExit() override;

protected:
    void touchEnded(Touch& touch) override;

private:
    bool takes(const std::string& letter) const;
    void show();

    std::string m_text, m_placeholder;
    Ptr<Label> m_label;
    Color m_textColor = {0, 0, 0, 255}, m_placeholderColor{160, 160, 160, 255};
    int m_limit = 0;
    Input m_input = Input::any;
    EditBoxDelegate* m_delegate = nullptr;
};

// Shows a message without stopping the game: from the next step on, a panel over everything that a tap closes. From any
// thread.
void showMessageBox(const std::string& text, const std::string& title = {});

}  // namespace engine
