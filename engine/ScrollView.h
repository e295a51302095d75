// Scrolling. In both views the top of a vertical list is the offset (view height - content height), positive for a short
// list, and offsets beyond the content are clamped. They do not swallow touches unless told to: the screen behind picks
// the tapped cell. A drag that starts on a button or cell scrolls and cancels the press. Having no rows, or a height of
// 0 or less, is legal.
#pragma once

#include <vector>

#include "engine/Scene.h"
#include "engine/Widget.h"

namespace engine {

enum class Direction { none, vertical, horizontal, both };

class ScrollView;

class ScrollDelegate {
public:
    virtual ~ScrollDelegate() = default;
    virtual void scrolled(ScrollView* view) {}    // at every move
    virtual void zoomed(ScrollView* view) {}
};

// The plain one: a container is moved by its offset. Anchor (0, 0).
class ScrollView : public Layer {
public:
    // Without a container it makes one of its own. Children go into the container.
    explicit ScrollView(Size view, Node* container = nullptr);

    Node* container() const { return m_container; }
    void addToContainer(Node* child, int z = 0, int tag = kNoTag);
    void setDirection(Direction direction) { m_direction = direction; }
    Direction direction() const { return m_direction; }
    void setViewSize(Size size);
    Size viewSize() const { return m_view; }
    void setContentSize(Size size);               // of the container
    Size contentSize() const;

    void setOffset(Point offset, bool animated = false);
    void setOffsetIn(Point offset, float seconds);
    Point offset() const;
    Point leastOffset() const;                    // view - content
    Point mostOffset() const;
    void toTop(bool animated = false);

    bool isDragging() const { return m_dragging; }
    bool isMoving() const;                        // by a finger, inertia or an animation
    void setBounces(bool on) { m_bounces = on; }
    void setClips(bool on) { m_clips = on; }
    void setTakesTouches(bool on) { m_takesTouches = on; }
    void setSwallows(bool on);
    void setDelegate(ScrollDelegate* delegate) { m_delegate = delegate; }

    void onEnter() override;
    void update(float seconds) override;
    void visit(Renderer& renderer, const Transform& parent) override;
    bool letsTouchesIn(Point world) const override;

protected:
    virtual bool touchBegan(Touch& touch);
    virtual void touchMoved(Touch& touch);
    virtual void touchEnded(Touch& touch);
    virtual void touchCancelled(Touch& touch);

private:
    Ptr<Node> m_container;
    Size m_view;
    Direction m_direction = Direction::both;
    ScrollDelegate* m_delegate = nullptr;
    bool m_dragging = false, m_bounces = true, m_clips = true, m_takesTouches = true, m_swallows = false;
    Point m_speed;
};

enum class ScrollEvent { toTop = 0, toBottom = 1, toLeft = 2, toRight = 3, scrolling = 4, rested = 5 };

// The widget: an inner container with inertia and bounce. Children go into the inner container. It sends `scrolling`
// while a finger, inertia or an animation moves it, `rested` when it rests, and neither for an offset set from code.
class ScrollPane : public Widget {
public:
    explicit ScrollPane(Size view);

    Node* inner() const { return m_inner; }
    void addToInner(Node* child, int z = 0, int tag = kNoTag);
    void setInnerSize(Size size);                 // at least the view's
    Size innerSize() const;
    void setDirection(Direction direction) { m_direction = direction; }
    Direction direction() const { return m_direction; }
    void setInertia(bool on) { m_inertia = on; }
    void setBounces(bool on) { m_bounces = on; }

    void setOffset(Point offset);                 // of the inner container
    Point offset() const;
    void jumpToTop();
    void jumpToBottom();
    void jumpToLeft();
    void jumpToPercent(float percent);            // 0: the top or left end
    void scrollTo(Point offset, float seconds);
    bool isMoving() const;
    void onScroll(Callback<ScrollPane*, ScrollEvent> listener) { m_onScroll = std::move(listener); }

    void setSize(Size size) override;
    void update(float seconds) override;
    void visit(Renderer& renderer, const Transform& parent) override;
    bool letsTouchesIn(Point world) const override;

protected:
    bool touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void touchCancelled(Touch& touch) override;

private:
    Ptr<Node> m_inner;
    Direction m_direction = Direction::vertical;
    bool m_inertia = true, m_bounces = false;
    Point m_speed;
    Callback<ScrollPane*, ScrollEvent> m_onScroll;
};

// Lays out its own rows, whatever their position and anchor.
class ListView : public ScrollPane {
public:
    explicit ListView(Size view);
    void addRow(Node* row);
    void insertRow(Node* row, int index);
    void removeRow(int index);
    void removeRows();
    Node* row(int index) const;                   // null past the end
    int rowCount() const { return static_cast<int>(m_rows.size()); }
    void setMargin(float points);                 // between rows
    void layOut();                                // at once; else before the next drawing

private:
    std::vector<Ptr<Node>> m_rows;
    float m_margin = 0;
};

}  // namespace engine
