/*
 * Ties two scrolling nodes and a row layout to a Scroller, which holds the offset and the motion.
 * Touches go to its press, drag and release, while a timer of interval 0 calls glide, which steps
 * the scroller until no finger is down and nothing moves. ScrollView tells its delegate of moves.
 * ScrollPane tells a listener, and adds a closing event at rest. ListView stacks rows in the
 * pane's inner container and derives the container's size from theirs, so a change of rows has to
 * end in layOut.
 */
#include "engine/ScrollView.h"

#include <algorithm>

#include "engine/Renderer.h"

namespace engine {
namespace {

constexpr float kJump = 0.15f;  // seconds of an animated change of the offset

// The point is taken into the view's own coordinates first, so the test also holds for a view that
// is moved or scaled.
bool isWithin(const Node& view, Point world) {
    return Rect({}, view.size()).contains(view.fromWorld(world));
}

// Draws only what lies within the view's box.
template <class Draw>
void clipped(const Node& view, Renderer& renderer, const Transform& parent, Draw draw) {
    // visit gets the transform of the parent, so the view's own has to be applied here.
    renderer.pushClip(parent * view.toParent() * Rect({}, view.size()));
    draw();
    renderer.popClip();
}

}  // namespace

ScrollView::ScrollView(Size view, Node* container) : m_scroller(*this, container) {
    setAnchor({0, 0});
    setSize(view);
    m_scroller.direction = Direction::both;
    // This also installs the touch handler; without the call the view would hear no finger.
    setSwallows(false);
}

void ScrollView::setSwallows(bool on) {
    setTouchHandler({.began = {this, &ScrollView::began},
                     .moved = {this, &ScrollView::moved},
                     .ended = {this, &ScrollView::ended},
                     .cancelled = {this, &ScrollView::ended},
                     .swallows = on,
                     .overChildren = true});
}

void ScrollView::setContentSize(Size size) {
    container()->setSize(size);
    // Setting the same offset again clamps it to the new bounds. With a view 100 high and content
    // shrinking from 300 to 150, the least y rises from -200 to -50, and an offset of -200 becomes
    // -50. It also ends inertia or an animation.
    setOffset(offset());
}

void ScrollView::setOffset(Point offset, bool animated) {
    setOffsetIn(offset, animated ? kJump : 0);
}

void ScrollView::setOffsetIn(Point offset, float seconds) {
    const Point before = this->offset();
    m_scroller.glide(offset, seconds);
    if (isMoving()) startGliding();
    // An animated change has only been noted by now and the offset is still the old one, so
    // nothing is told here; glide tells of its moves. Without seconds the content has already
    // jumped.
    tell(this->offset() != before);
}

void ScrollView::toTop(bool animated) {
    setOffset({offset().x, leastOffset().y}, animated);
}

void ScrollView::onEnter() {
    if (m_scroller.isPressed()) m_scroller.rest();  // it left under a finger
    if (isMoving()) startGliding();
    Layer::onEnter();
}

void ScrollView::visit(Renderer& renderer, const Transform& parent) {
    if (isVisible()) clipped(*this, renderer, parent, [&] { Layer::visit(renderer, parent); });
}

bool ScrollView::letsTouchesIn(Point world) const {
    return isWithin(*this, world);
}

bool ScrollView::began(Touch& touch) {
    if (!m_takesTouches || !isShown() || !isWithin(*this, touch.point)) return false;
    // A second finger is refused while the first is down, or the two would pull the content to and
    // fro.
    if (m_scroller.isPressed() && touch.id != m_finger) return false;
    m_finger = touch.id;
    m_scroller.press(touch);
    // The timer is needed even while the finger rests, because step is what measures the finger's
    // speed.
    startGliding();
    return true;
}

void ScrollView::moved(Touch& touch) {
    if (touch.id == m_finger) tell(m_scroller.drag(touch));
}

void ScrollView::ended(Touch& touch) {
    // A cancelled touch comes here too, so the content coasts on after it as after a lifted
    // finger.
    if (touch.id == m_finger) m_scroller.release();
}

void ScrollView::startGliding() {
    every(0, {this, &ScrollView::glide});
}

void ScrollView::glide(float seconds) {
    const bool moved = m_scroller.step(seconds);
    // Asked after the step, since the step is what ends a coast or an animation.
    if (!m_scroller.isPressed() && !isMoving()) stopTimer({this, &ScrollView::glide});
    tell(moved);
}

void ScrollView::tell(bool moved) {
    if (moved && m_delegate) m_delegate->scrolled(this);
}

// --- ScrollPane

ScrollPane::ScrollPane(Size view) : Widget(view), m_scroller(*this, nullptr) {
    setAnchor({0, 0});
    m_scroller.bounces = false;
    setHearsOverChildren();
    setSwallows(false);
    setTakesTouches(true);
}

void ScrollPane::setInnerSize(Size size) {
    inner()->setSize(size);
    setOffset(offset());
}

// The top is the least y, but the left end is the greatest x, so the two axes run opposite ways.
// With a view of 100 and content of 300, 25 gives y = -200 + 200 * 0.25 = -150, or x = 0 - 200 *
// 0.25 = -50. A pane that scrolls both ways jumps along y.
void ScrollPane::jumpToPercent(float percent) {
    const Point low = m_scroller.least(), high = m_scroller.most();
    const float part = std::clamp(percent / 100, 0.0f, 1.0f);
    const bool sideways = direction() == Direction::horizontal;
    setOffset(sideways ? Point{high.x + (low.x - high.x) * part, offset().y}
                       : Point{offset().x, low.y + (high.y - low.y) * part});
}

void ScrollPane::scrollTo(Point offset, float seconds) {
    m_scroller.glide(offset, seconds);
    // With 0 seconds the content is already in place and sends no `scrolling`; the timer then
    // stops at its first step unless a finger is down.
    startGliding();
}

void ScrollPane::onEnter() {
    if (m_scroller.isPressed()) m_scroller.rest();
    if (isMoving()) startGliding();
    Widget::onEnter();
}

void ScrollPane::visit(Renderer& renderer, const Transform& parent) {
    if (isVisible()) clipped(*this, renderer, parent, [&] { Widget::visit(renderer, parent); });
}

bool ScrollPane::letsTouchesIn(Point world) const {
    return isWithin(*this, world);
}

bool ScrollPane::touchBegan(Touch& touch) {
    // A touch that the widget refuses must leave the scroller unpressed, for no end of it would
    // release it.
    if (!Widget::touchBegan(touch)) return false;
    m_scroller.press(touch);
    startGliding();
    return true;
}

void ScrollPane::touchMoved(Touch& touch) {
    Widget::touchMoved(touch);
    if (m_scroller.drag(touch)) tell(ScrollEvent::scrolling);
}

void ScrollPane::touchEnded(Touch& touch) {
    m_scroller.release();
    Widget::touchEnded(touch);
}

void ScrollPane::touchCancelled(Touch& touch) {
    m_scroller.release();
    Widget::touchCancelled(touch);
}

void ScrollPane::startGliding() {
    every(0, {this, &ScrollPane::glide});
}

void ScrollPane::glide(float seconds) {
    if (m_scroller.step(seconds)) tell(ScrollEvent::scrolling);
    if (m_scroller.isPressed() || isMoving()) return;
    stopTimer({this, &ScrollPane::glide});
    // A tap that moved nothing has told no `scrolling`, so it gets no `rested` either.
    if (m_toldScrolling) tell(ScrollEvent::rested);
}

void ScrollPane::tell(ScrollEvent event) {
    m_toldScrolling = event == ScrollEvent::scrolling;
    m_onScroll(this, event);
}

// --- ListView

void ListView::insertRow(Node* row, int index) {
    if (!row) return;
    // An index out of range goes to the nearer end: with 5 rows, -3 becomes 0 and 99 becomes 5.
    // The row must be in the inner container before layOut, which drops rows that have another
    // parent.
    m_rows.insert(m_rows.begin() + std::clamp(index, 0, rowCount()), row);
    inner()->add(row);
    layOut();
}

void ListView::removeRow(int index) {
    // The entry in m_rows is left to layOut, which finds that the row has lost its parent. An
    // index out of range removes nothing.
    if (Node* gone = row(index)) inner()->remove(gone);
    layOut();
}

void ListView::removeRows() {
    // The list is emptied first, while the exchanged copy holds the rows until the loop is done.
    for (const Ptr<Node>& row : std::exchange(m_rows, {})) inner()->remove(row);
    layOut();
}

Node* ListView::row(int index) const {
    return index >= 0 && index < rowCount() ? m_rows[static_cast<size_t>(index)].get() : nullptr;
}

void ListView::setMargin(float points) {
    m_margin = points;
    layOut();
}

void ListView::layOut() {
    std::erase_if(m_rows, [this](const Ptr<Node>& row) { return row->parent() != inner(); });
    const bool sideways = direction() == Direction::horizontal;
    // Every row brings one margin, but there is one gap fewer than rows. Heights 40 and 60 with a
    // margin of 10 give -10 + 50 + 70 = 110.
    float length = m_rows.empty() ? 0 : -m_margin;
    for (const Ptr<Node>& row : m_rows) length += (sideways ? row->box().width : row->box().height) + m_margin;

    // Has to be read before the size changes. With content 300 high at y = -100 the upper edge is
    // at 200; if a row makes it 350, the offset becomes 200 - 350 = -150 and the edge is still at
    // 200.
    const float fromTop = offset().y + inner()->size().height;  // which stays as it is
    setInnerSize(sideways ? Size{length, size().height} : Size{size().width, length});
    // y points up, so the first row starts at the full height and the others go down from there.
    float at = sideways ? 0 : length;
    for (const Ptr<Node>& row : m_rows) {
        const Rect box = row->box();
        if (!sideways) at -= box.height;
        // Shifts the row by the distance from its box's corner to the target, which makes its
        // anchor irrelevant.
        row->setPosition(row->position() + (sideways ? Point{at, 0} : Point{0, at}) - box.corner());
        at += sideways ? box.width + m_margin : -m_margin;
    }
    if (!sideways) setOffset({offset().x, fromTop - length});
}

}  // namespace engine
