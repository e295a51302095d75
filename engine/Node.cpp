/*
 * Keeps a tree in which a parent holds one reference to each child, and brings each node's running
 * state in line with its place there. Adding and removing change the place, then settle calls
 * onEnter or onExit until both agree, and the base's part of these passes the change down. As such
 * calls may alter the tree, nodes are held by Ptr meanwhile and lists walked by index or as
 * copies. Transforms are cached per node and combined on the way down in visit.
 */
#include "engine/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/ActionRunner.h"
#include "engine/Log.h"
#include "engine/Touch.h"

namespace engine {

struct Node::Extras {
    TouchHandler touch;
    FloorTouchHandler floor;
    bool hasTouch = false, hasFloor = false;
    Callback<> entered, left;
};

Node::Node() = default;

Node::~Node() {
    startDying();
    if (m_running) Node::onExit();
    if (m_parent) std::erase(m_parent->m_children, this);
    scheduler().stopAll(this);
    actions().stopAll(*this);
    // All children lose their parent before the first is released, so a dying child does not reach
    // into this node's list, and one that others still hold is not left with a dangling parent.
    const std::vector<Node*> children = std::exchange(m_children, {});
    for (Node* child : children) child->m_parent = nullptr;
    for (Node* child : children) child->release();
}

// --- The tree

bool Node::takes(const Node* child) const {
    if (!child) return false;
    if (child->m_parent || child == this) {
        log("Node: \"" + child->m_name + "\" (tag " + std::to_string(child->m_tag) +
            ") has a parent already and was not added");
        return false;
    }
    return true;
}

void Node::insert(Node* child) {
    child->retain();
    child->m_parent = this;
    m_children.push_back(child);
    m_unsorted = true;
    childAdded(child);
    // Last, so that the child enters with its parent, z and tag in place and childAdded already
    // done.
    child->settle();
}

void Node::add(Node* child) {
    if (takes(child)) insert(child);
}

void Node::add(Node* child, int z) {
    if (!takes(child)) return;
    child->m_z = z;
    insert(child);
}

void Node::add(Node* child, int z, int tag) {
    if (!takes(child)) return;
    child->m_z = z;
    child->m_tag = tag;
    insert(child);
}

void Node::add(Node* child, int z, const std::string& name) {
    if (!takes(child)) return;
    child->m_z = z;
    child->m_name = name;
    insert(child);
}

void Node::remove(Node* child, bool cleanup) {
    if (!child || child->m_parent != this) return;
    // onExit may drop the last other reference to either, and both are used afterwards.
    const Ptr<Node> self(this), held(child);
    // Makes the child count as off stage while it is still in the list, so that onExit can reach
    // its parent.
    child->m_removing = true;
    child->settle();
    // The inner call has cleared the flag, detached the child and released it; going on would
    // release it twice.
    if (!child->m_removing) return;  // it removed itself as it left
    child->m_removing = false;
    // After leaving, so that timers and actions started in onExit end as well.
    if (cleanup) child->endTimersAndActions();
    std::erase(m_children, child);
    child->m_parent = nullptr;
    childRemoved(child);
    child->release();
}

void Node::removeChild(int tag, bool cleanup) {
    remove(child(tag), cleanup);
}

void Node::removeChildren(bool cleanup) {
    const Ptr<Node> self(this);
    // A child that another one's onExit has taken out meanwhile no longer has this parent, so
    // remove skips it.
    for (const Ptr<Node>& child : children()) remove(child, cleanup);
}

void Node::removeFromParent(bool cleanup) {
    if (m_parent) m_parent->remove(this, cleanup);
}

void Node::setParent(Node& parent, int z) {
    // Removal gives up the old parent's reference, which may be the only one.
    const Ptr<Node> held(this);
    removeFromParent(false);
    parent.add(this, z);
}

std::vector<Ptr<Node>> Node::children() const {
    return {m_children.begin(), m_children.end()};
}

Node* Node::childAt(size_t index) const {
    return index < m_children.size() ? m_children[index] : nullptr;
}

std::vector<Node*>& Node::drawingOrder() {
    if (m_unsorted) sortChildren();  // else the order written now would be lost
    return m_children;
}

void Node::sortChildren() {
    const auto lower = [](const Node* a, const Node* b) { return a->m_z < b->m_z; };
    // The check spares a sort, which may allocate, when the order already holds; a stable one
    // keeps equal z in list order.
    if (!std::is_sorted(m_children.begin(), m_children.end(), lower))
        std::stable_sort(m_children.begin(), m_children.end(), lower);
    m_unsorted = false;
}

void Node::setZ(int z) {
    if (z == m_z) return;
    m_z = z;
    if (m_parent) m_parent->m_unsorted = true;
}

size_t Node::childrenBehind() const {
    // Stops at the first z of 0 or more: -2, -1, 0, 3 gives 2. In a list rewritten through
    // drawingOrder, a negative z after that point is drawn in front.
    const auto front = std::find_if(m_children.begin(), m_children.end(), [](const Node* n) { return n->m_z >= 0; });
    return static_cast<size_t>(front - m_children.begin());
}

bool Node::isInside(const Node& other) const {
    for (const Node* node = m_parent; node; node = node->m_parent)
        if (node == &other) return true;
    return false;
}

// --- The place

void Node::placeChanged() {
    // Only this node's own: world transforms are multiplied afresh each time, so the children need
    // no notice.
    m_transformKnown = false;
}

void Node::setPosition(Point position) {
    if (position == m_position) return;
    m_position = position;
    placeChanged();
}

void Node::setScale(float x, float y) {
    if (x == m_scaleX && y == m_scaleY) return;
    m_scaleX = x;
    m_scaleY = y;
    placeChanged();
}

void Node::setRotation(float degrees) {
    if (degrees == m_rotation) return;
    m_rotation = degrees;
    placeChanged();
}

void Node::setAnchor(Point anchor) {
    m_anchor = anchor;
    placeChanged();
}

void Node::setAnchorOnlyPivot(bool on) {
    m_anchorOnlyPivot = on;
    placeChanged();
}

void Node::setSize(Size size) {
    if (size == m_size) return;
    m_size = size;
    placeChanged();
}

Transform Node::toParent() const {
    // The cached result also depends on size(): a class whose size changes other than through
    // setSize must call placeChanged.
    if (m_transformKnown) return m_transform;
    Transform t{m_scaleX, 0, 0, m_scaleY, m_position.x, m_position.y};
    if (m_rotation != 0) {
        const float angle = m_rotation * std::numbers::pi_v<float> / 180;
        const float cosine = std::cos(angle), sine = std::sin(angle);
        // Clockwise with y upwards: at scale 1, 90 degrees gives a = 0, b = -1, c = 1, d = 0, so
        // (1, 0) goes to (0, -1).
        t.a = m_scaleX * cosine;
        t.b = -m_scaleX * sine;
        t.c = m_scaleY * sine;
        t.d = m_scaleY * cosine;
    }
    if (m_anchor != Point{}) {
        const Size box = size();
        const Point pivot{m_anchor.x * box.width, m_anchor.y * box.height};
        // Shifts the anchor onto the position: size 100 by 50, anchor (0.5, 0.5), scale 2 and
        // position (200, 100) give tx = 200 - 2 * 50 = 100 and ty = 100 - 2 * 25 = 50. As a mere
        // pivot it gives 150 and 75, and at scale 1 the position itself.
        t.tx -= t.a * pivot.x + t.c * pivot.y;
        t.ty -= t.b * pivot.x + t.d * pivot.y;
        if (m_anchorOnlyPivot) {
            t.tx += pivot.x;
            t.ty += pivot.y;
        }
    }
    m_transform = t;
    m_transformKnown = true;
    return m_transform;
}

Transform Node::toWorld() const {
    Transform t = toParent();
    for (const Node* node = m_parent; node; node = node->m_parent) t = node->toParent() * t;
    return t;
}

Point Node::fromWorld(Point point) const {
    return toWorld().inverse() * point;
}

Rect Node::box() const {
    return toParent() * Rect({}, size());
}

Rect Node::worldBox() const {
    return toWorld() * Rect({}, size());
}

// --- Looks

void Node::setVisible(bool visible) {
    m_visible = visible;
}

bool Node::isShown() const {
    for (const Node* node = this; node; node = node->m_parent)
        if (!node->m_visible) return false;
    return true;
}

void Node::setOpacity(int opacity) {
    m_opacity = std::clamp(opacity, 0, 255);
}

void Node::setColor(Color color) {
    m_color = {color.r, color.g, color.b, 255};
}

void Node::setPassesOpacity(bool on) {
    m_passesOpacity = on;
}

void Node::setPassesColor(bool on) {
    m_passesColor = on;
}

Color Node::shownColor() const {
    Color shown = m_color;
    shown.a = static_cast<uint8_t>(m_opacity);
    // Each climb ends at the first parent that does not pass its part on, even if those above it
    // do.
    for (const Node* node = m_parent; node && node->m_passesColor; node = node->m_parent) shown = shown * node->m_color;
    for (const Node* node = m_parent; node && node->m_passesOpacity; node = node->m_parent)
        shown = shown * Color{255, 255, 255, static_cast<uint8_t>(node->m_opacity)};
    return shown;
}

// --- On stage and off

// Whether the place in the tree asks for another state than the node has.
bool Node::isUnsettled() const {
    const bool belongsOnStage = m_parent && m_parent->m_running && !m_removing;
    // Until the base's part of onEnter or onExit begins, the node counts as settled, so removing
    // it from inside starts no second change; the loop in settle takes that up afterwards.
    return !m_entering && !m_leaving && belongsOnStage != m_running;
}

// `onEnter` and `onExit` are the screens' own: in them a node may be removed or moved, before or after the base's part,
// and that part may be left out. So this goes on until state and place agree.
void Node::settle() {
    const Ptr<Node> held(this);
    while (isUnsettled()) {
        if (m_running) {
            m_leaving = true;
            onExit();
            // Still set when an override left out the base's part, which then runs here; otherwise
            // that part has cleared it and need not run again.
            if (m_leaving) Node::onExit();
        } else {
            m_entering = true;
            onEnter();
            if (m_entering) Node::onEnter();
        }
    }
}

// Goes round until all agree, for each of them may change the list.
void Node::settleChildren() {
    for (bool again = true; again;) {
        again = false;
        // By index, as settling may reallocate the list; a child passed over when others shift is
        // met in the next round.
        for (size_t i = 0; i < m_children.size(); ++i) {
            if (!m_children[i]->isUnsettled()) continue;
            m_children[i]->settle();
            again = true;
        }
    }
}

void Node::onEnter() {
    m_entering = false;
    if (m_running) return;
    m_running = true;
    // A copy is called, so the callback may replace itself while it runs.
    if (m_extras) Callback<>(m_extras->entered)();
    settleChildren();
}

void Node::onExit() {
    m_leaving = false;
    if (!m_running) return;
    m_running = false;
    if (m_extras) Callback<>(m_extras->left)();
    settleChildren();
}

Node::Extras& Node::extras() {
    if (!m_extras) m_extras = std::make_unique<Extras>();
    return *m_extras;
}

void Node::setEnterCallback(Callback<> entered) {
    extras().entered = std::move(entered);
}

void Node::setExitCallback(Callback<> left) {
    extras().left = std::move(left);
}

// --- Actions and timers

Action* Node::run(Action* action) {
    return actions().run(*this, action);
}

void Node::stop(Action* action) {
    actions().stop(*this, action);
}

void Node::stopActions() {
    actions().stopAll(*this);
}

Action* Node::action(int tag) const {
    return actions().find(*this, tag);
}

int Node::runningActions() const {
    return actions().count(*this);
}

void Node::setUpdating(bool on) {
    if (on)
        scheduler().everyFrame({this, &Node::update});
    else
        scheduler().stopEveryFrame(this);
}

void Node::pause() {
    m_paused = true;
    scheduler().pause(this);
    actions().pause(*this);
}

void Node::resume() {
    m_paused = false;
    scheduler().resume(this);
    actions().resume(*this);
}

void Node::endTimersAndActions() {
    scheduler().stopAll(this);
    actions().stopAll(*this);
    for (Node* child : m_children) child->endTimersAndActions();
}

// --- Touches

void Node::setTouchHandler(TouchHandler handler) {
    extras().touch = std::move(handler);
    m_extras->hasTouch = true;
}

void Node::setFloorTouchHandler(FloorTouchHandler handler) {
    extras().floor = std::move(handler);
    m_extras->hasFloor = true;
}

void Node::dropTouchHandler() {
    if (!m_extras) return;
    m_extras->touch = {};
    m_extras->floor = {};
    m_extras->hasTouch = m_extras->hasFloor = false;
}

const TouchHandler* Node::touchHandler() const {
    // Points into the extras: a later setTouchHandler changes what is seen through it.
    return m_extras && m_extras->hasTouch ? &m_extras->touch : nullptr;
}

const FloorTouchHandler* Node::floorTouchHandler() const {
    return m_extras && m_extras->hasFloor ? &m_extras->floor : nullptr;
}

// --- Drawing

void Node::visit(Renderer& renderer, const Transform& parent) {
    if (!m_visible) return;
    if (m_unsorted) sortChildren();
    const Transform world = parent * toParent();
    // By index: a node may change the list as it is drawn.
    const size_t behind = childrenBehind();
    // Each child is held while it draws, for it may be removed meanwhile, and the list may have
    // become shorter than the count taken before.
    for (size_t i = 0; i < behind && i < m_children.size(); ++i) Ptr<Node>(m_children[i])->visit(renderer, world);
    draw(renderer, world);
    for (size_t i = behind; i < m_children.size(); ++i) Ptr<Node>(m_children[i])->visit(renderer, world);
}

}  // namespace engine
