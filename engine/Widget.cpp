/*
 * Turns the touches of one finger into highlights, events, clicks and slider values, and draws the
 * pictures to match. listen() registers the private handlers, and began() admits a touch before
 * the virtual touchBegan() sees it, so subclasses need not repeat the checks for hidden, disabled
 * or busy widgets. The handler shares m_finger by address. Buttons choose and stretch a picture
 * while drawing; sliders turn finger positions into values, and values back into the places of
 * their sprites.
 */
#include "engine/Widget.h"

#include <algorithm>

#include "engine/Label.h"
#include "engine/Sprite.h"

namespace engine {

Widget::Widget() {
    setAnchor({0.5f, 0.5f});
}

Widget::Widget(Size size) : Widget() {
    Node::setSize(size);
}

void Widget::setTakesTouches(bool on) {
    m_takesTouches = on;
    listen();
}

void Widget::setSwallows(bool on) {
    m_swallows = on;
    listen();
}

void Widget::setHearsOverChildren() {
    m_overChildren = true;
    listen();
}

bool Widget::hit(Point world) const {
    return Rect({}, size()).contains(fromWorld(world));
}

// A finger left over from before would make began() take the next one for a second finger, and the
// widget would stay deaf.
void Widget::onEnter() {
    if (std::exchange(m_finger, Touch::kNobody) != Touch::kNobody)
        setHighlighted(false);  // it left while it was pressed
    Node::onEnter();
}

// Runs again after a change of these flags, as the handler is built from them. m_enabled is read
// at each touch instead.
void Widget::listen() {
    if (!m_takesTouches) return dropTouchHandler();
    setTouchHandler({.began = {this, &Widget::began},
                     .moved = {this, &Widget::touchMoved},
                     .ended = {this, &Widget::touchEnded},
                     .cancelled = {this, &Widget::touchCancelled},
                     .swallows = m_swallows,
                     .overChildren = m_overChildren,
                     .finger = &m_finger});
}

bool Widget::began(Touch& touch) {
    if (!isShown() || !hit(touch.point)) return false;
    // Disabled or held by another finger, it can still block what lies behind, but m_finger stays
    // as it was and no listener hears of it.
    if (!m_enabled || (m_finger != Touch::kNobody && m_finger != touch.id)) return m_swallows;
    m_finger = touch.id;
    if (touchBegan(touch)) return true;
    m_finger = Touch::kNobody;
    return false;
}

bool Widget::touchBegan(Touch&) {
    setHighlighted(true);
    tell(TouchEvent::began);
    return true;
}

void Widget::touchMoved(Touch& touch) {
    setHighlighted(m_enabled && hit(touch.point));
    tell(TouchEvent::moved);
}

void Widget::touchEnded(Touch& touch) {
    // Judged before tell(), whose listener may move or disable the widget. isRunning() is asked
    // after it, for the same reason.
    const bool inside = m_enabled && hit(touch.point);
    setHighlighted(false);
    tell(inside ? TouchEvent::ended : TouchEvent::cancelled);
    if (inside && isRunning()) m_onClick(this);
}

void Widget::touchCancelled(Touch&) {
    setHighlighted(false);
    tell(TouchEvent::cancelled);
}

void Widget::tell(TouchEvent event) {
    m_onTouch(this, event);
}

// --- Button

Button::Button(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    setPictures(normal, pressed, disabled);
    setTakesTouches(true);
}

void Button::setPictures(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    const auto load = [](const std::string& path) -> Sprite* {
        Sprite* const sprite = path.empty() ? nullptr : make<Sprite>(path);
        return sprite && sprite->texture() ? sprite : nullptr;
    };
    m_normal = load(normal);
    m_pressed = load(pressed);
    m_disabled = load(disabled);
    if (m_sizeSet || !picture()) return;
    // setSize() marks the size as chosen by the caller. The mark is taken back below, so that
    // later pictures may set the size again.
    setSize(picture()->size());
    m_sizeSet = false;
}

void Button::setSize(Size size) {
    m_sizeSet = true;
    Widget::setSize(size);
    if (m_title) m_title->setPosition(size.width / 2, size.height / 2);
}

void Button::setTitle(const std::string& text) {
    if (!m_title) {
        m_title = make<Label>();
        m_title->setPosition(size().width / 2, size().height / 2);
        add(m_title);
    }
    m_title->setText(text);
}

Sprite* Button::picture() const {
    Sprite* const now = !isEnabled() ? m_disabled : isHighlighted() ? m_pressed : nullptr;
    if (now) return now;
    return m_normal ? m_normal : m_pressed ? m_pressed : m_disabled;
}

void Button::visit(Renderer& renderer, const Transform& parent) {
    if (!isHighlighted() || m_zoom == 0) return Widget::visit(renderer, parent);
    // Only what is drawn grows: an edge that moved would lose the finger.
    const float by = 1 + m_zoom;
    // Grows about the middle: with zoom 0.1 and width 200 the shift is 100 * (1 - 1.1) = -10, so
    // the drawing spans -10 to 210.
    const Transform grown{by, 0, 0, by, size().width / 2 * (1 - by), size().height / 2 * (1 - by)};
    const Transform own = toParent();
    // The growth has to act inside the button's own transform. own.inverse() cancels the one that
    // Widget::visit() applies itself.
    Widget::visit(renderer, parent * own * grown * own.inverse());
}

// The pictures are not children, so they are placed and tinted here at each drawing. One 100 wide
// on a button 200 wide gets scale 2.
void Button::draw(Renderer& renderer, const Transform& world) {
    Sprite* const shown = picture();
    if (!shown || shown->size().width <= 0 || shown->size().height <= 0) return;
    shown->setPosition(size().width / 2, size().height / 2);
    shown->setScale(size().width / shown->size().width, size().height / shown->size().height);
    shown->setColor(shownColor());
    shown->setOpacity(shownColor().a);
    shown->visit(renderer, world);
}

// --- Slider

Slider::Slider(Sprite* track, Sprite* filled, Sprite* thumb) : m_track(track), m_filled(filled), m_thumb(thumb) {
    if (track) Node::setSize(track->size());
    const Point middle{size().width / 2, size().height / 2};
    if (track) track->setPosition(middle);
    if (filled) {
        m_full = filled->size();
        // Anchored at the left, it keeps its start while place() crops it. One 180 wide on a track
        // of 200 starts at 100 - 90 = 10.
        filled->setAnchor({0, 0.5f});
        filled->setPosition(middle.x - m_full.width / 2, middle.y);
    }
    for (Sprite* part : {track, filled, thumb}) add(part);
    setTakesTouches(true);
    place();
}

void Slider::setRange(float least, float most) {
    m_least = least;
    // Ends given the wrong way round collapse: (5, 2) becomes 5 to 5. The listener is not told
    // when the value is moved.
    m_most = std::max(least, most);
    m_value = std::clamp(m_value, m_least, m_most);
    place();
}

void Slider::setValue(float value) {
    const float before = std::exchange(m_value, std::clamp(value, m_least, m_most));
    place();
    if (m_telling && m_value == before) return;  // a listener that rounds the value would be told of it for ever
    const Hold held(this);
    // Restored to what it was, not to false, so that a nested call leaves the outer one marked.
    const bool outer = std::exchange(m_telling, true);
    m_onChange(this, m_value);
    m_telling = outer;
}

// Wherever the thumb can lie, a tap may call it.
bool Slider::hit(Point world) const {
    const Size thumb = m_thumb ? m_thumb->size() : Size{}, way{size().width + thumb.width,
                                                               std::max(size().height, thumb.height)};
    // A track of 200 by 10 with a thumb of 30 by 40 answers from (-15, -15) over 230 by 40.
    const Point corner{-thumb.width / 2, (size().height - way.height) / 2};
    return Rect(corner, way).contains(fromWorld(world));
}

bool Slider::touchBegan(Touch& touch) {
    if (!Widget::touchBegan(touch)) return false;
    drag(touch);
    return true;
}

void Slider::touchMoved(Touch& touch) {
    Widget::touchMoved(touch);
    drag(touch);
}

void Slider::drag(const Touch& touch) {
    const float part = size().width > 0 ? std::clamp(touch.in(*this).x / size().width, 0.0f, 1.0f) : 0;
    // The far end is taken as it stands, because the sum might round to a value beside it.
    const float value = part == 1 ? m_most : m_least + (m_most - m_least) * part;
    if (value != m_value) setValue(value);
}

void Slider::place() {
    // Equal ends would divide by zero; the thumb then rests at the left.
    const float part = m_most > m_least ? (m_value - m_least) / (m_most - m_least) : 0;
    if (m_filled) m_filled->setCrop({0, 0, m_full.width * part, m_full.height});
    if (m_thumb) m_thumb->setPosition(size().width * part, size().height / 2);
}

}  // namespace engine
