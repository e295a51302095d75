// The node: what stands in a scene. It has a place, children, timers, actions and touches.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/Callback.h"
#include "engine/Ref.h"
#include "engine/Scheduler.h"
#include "engine/Types.h"

namespace engine {

class Action;
class Renderer;
struct TouchHandler;
struct FloorTouchHandler;

class Node : public Ref {
public:
    static constexpr int kNoTag = -1;

    Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    ~Node() override;

    // --- The tree. Children are drawn in the order of their list, sorted by z (equal ones as they were added); those
    // of z below 0 lie behind the node's own picture. Adding a node that has a parent is skipped, with a line in the
    // log; adding null or removing what is not a child does nothing.
    void add(Node* child);                        // with the z and tag it has
    void add(Node* child, int z);
    void add(Node* child, int z, int tag);
    void add(Node* child, int z, const std::string& name);

    // Removing acts at once. With cleanup it also ends the timers, actions and pending callbacks of the whole subtree;
    // without, they pause until the node enters again.
    void remove(Node* child, bool cleanup = true);
    void removeChild(int tag, bool cleanup = true);
    void removeChildren(bool cleanup = true);
    void removeFromParent(bool cleanup = true);
    void setParent(Node& parent, int z);          // moves there; timers and actions of the whole subtree go on

    Node* parent() const { return m_parent; }
    std::vector<Ptr<Node>> children() const;      // a copy: it may be walked whatever happens meanwhile
    size_t childCount() const { return m_children.size(); }
    Node* childAt(size_t index) const;            // null past the end

    // The list itself, to be rewritten in place where a layer orders its children by depth; that order stands until a
    // child is added or re-ordered. Put the same children back.
    std::vector<Node*>& drawingOrder();
    void sortChildren();                          // by z; else before the next drawing or touch

    // The first child with the tag or name, of class T where it is named: `child<Popup>(59)`. Null without one.
    template <class T = Node>
    T* child(int tag) const {
        for (Node* node : m_children)
            if (node->m_tag == tag)
                if (T* found = dynamic_cast<T*>(node)) return found;
        return nullptr;
    }
    template <class T = Node>
    T* child(const std::string& name) const {
        for (Node* node : m_children)
            if (node->m_name == name)
                if (T* found = dynamic_cast<T*>(node)) return found;
        return nullptr;
    }

    int tag() const { return m_tag; }
    void setTag(int tag) { m_tag = tag; }
    const std::string& name() const { return m_name; }
    void setName(const std::string& name) { m_name = name; }
    int z() const { return m_z; }
    void setZ(int z);                             // sorts the parent's list again

    // --- The place, in points from the lower-left corner of the parent's box.
    virtual void setPosition(Point position);
    void setPosition(float x, float y) { setPosition(Point{x, y}); }
    void setX(float x) { setPosition(Point{x, m_position.y}); }
    void setY(float y) { setPosition(Point{m_position.x, y}); }
    Point position() const { return m_position; }

    virtual void setScale(float x, float y);
    void setScale(float scale) { setScale(scale, scale); }
    void setScaleX(float x) { setScale(x, m_scaleY); }
    void setScaleY(float y) { setScale(m_scaleX, y); }
    float scale() const { return m_scaleX; }
    float scaleX() const { return m_scaleX; }
    float scaleY() const { return m_scaleY; }
    void setRotation(float degrees);              // clockwise
    float rotation() const { return m_rotation; }

    // The point of the box, as a part of its size, that lies at the position. Changing it keeps the position's numbers.
    void setAnchor(Point anchor);
    Point anchor() const { return m_anchor; }
    // On for scenes, layers and colour layers: the anchor is only the pivot of scaling and rotation, and the position
    // is the unscaled lower-left corner.
    void setAnchorOnlyPivot(bool on);

    virtual void setSize(Size size);
    virtual Size size() const { return m_size; }

    Rect box() const;                             // in the parent
    Rect worldBox() const;
    virtual Transform toParent() const;           // from this node's points to its parent's
    Transform toWorld() const;
    Point toWorld(Point point) const { return toWorld() * point; }
    Point fromWorld(Point point) const;
    void placeChanged();                          // for classes that override `toParent`

    // --- Looks. Visibility passes to the children, though `isVisible` tells the node's own flag. Opacity and colour do
    // not, unless switched on.
    virtual void setVisible(bool visible);
    bool isVisible() const { return m_visible; }
    bool isShown() const;                         // it and all its parents are visible
    virtual void setOpacity(int opacity);         // 0 to 255, clamped
    int opacity() const { return m_opacity; }
    virtual void setColor(Color color);           // its alpha is ignored
    Color color() const { return m_color; }
    void setPassesOpacity(bool on);
    void setPassesColor(bool on);
    Color shownColor() const;                     // colour and opacity with what the parents pass on

    // --- On stage and off. A child added inside `onEnter` enters exactly once.
    virtual void onEnter();
    virtual void onExit();
    bool isRunning() const { return m_running; }
    void setEnterCallback(Callback<> entered);    // called before the children enter
    void setExitCallback(Callback<> left);

    // --- Actions. "Stop all" means this node alone.
    Action* run(Action* action);                  // answers it
    void stop(Action* action);
    void stopActions();
    Action* action(int tag) const;                // null when none runs
    int runningActions() const;

    // --- Timers; see Scheduler.h.
    void every(float interval, Callback<float> call, const std::string& name = {}) {
        scheduler().every(interval, std::move(call), name);
    }
    void once(float delay, Callback<float> call, const std::string& name = {}) {
        scheduler().once(delay, std::move(call), name);
    }
    void stopTimer(const Callback<float>& call) { scheduler().stop(call); }
    void stopTimer(const std::string& name) { scheduler().stop(this, name); }
    void stopTimers() { scheduler().stopAll(this); }
    void setUpdating(bool on);                    // whether `update` is called every frame
    virtual void update(float seconds) {}

    // Timers, actions and touches of this node stand still until resumed.
    void pause();
    void resume();

    // --- Touches. Setting a handler again replaces it.
    void setTouchHandler(TouchHandler handler);
    void setFloorTouchHandler(FloorTouchHandler handler);
    void dropTouchHandler();
    // Whether a touch that begins there may reach the children; scroll views refuse what lies outside them.
    virtual bool letsTouchesIn(Point world) const { return true; }

    // --- Drawing. `visit` draws the node and its children, `draw` the node alone. A node that is no child can be drawn
    // with a transform handed to it.
    virtual void visit(Renderer& renderer, const Transform& parent);
    virtual void draw(Renderer& renderer, const Transform& world) {}

protected:
    virtual void childAdded(Node* child) {}
    virtual void childRemoved(Node* child) {}

private:
    friend class App;
    friend class TouchDispatcher;

    bool takes(const Node* child) const;
    void insert(Node* child);
    bool isUnsettled() const;
    void settle();
    void settleChildren();
    void endTimersAndActions();                   // of the whole subtree
    size_t childrenBehind() const;                // how many are drawn before the node's own picture
    bool isInside(const Node& other) const;
    const TouchHandler* touchHandler() const;     // null without one
    const FloorTouchHandler* floorTouchHandler() const;

    struct Extras;  // what few nodes have: handlers, callbacks
    Extras& extras();
    std::vector<Node*> m_children;                // each held by one reference
    Node* m_parent = nullptr;
    std::unique_ptr<Extras> m_extras;
    std::string m_name;
    int m_tag = kNoTag;
    int m_z = 0;
    Point m_position, m_anchor;
    Size m_size;
    float m_scaleX = 1, m_scaleY = 1, m_rotation = 0;
    Color m_color = kWhite;
    int m_opacity = 255;
    bool m_visible = true, m_anchorOnlyPivot = false, m_passesOpacity = false, m_passesColor = false;
    bool m_unsorted = false, m_paused = false;
    bool m_running = false, m_entering = false, m_leaving = false, m_removing = false;
    mutable bool m_transformKnown = false;
    mutable Transform m_transform;
};

}  // namespace engine
