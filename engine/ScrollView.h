// Scrolling. In both views the top of a vertical list is the offset (view height - content height), positive for a
// short list, and offsets beyond the content are clamped. They do not swallow touches unless told to: the screen behind
// picks the tapped cell. A drag that starts on a button or cell scrolls and cancels the press. Having no rows, or a
// height of 0 or less, is legal. Their anchor is (0, 0).
#pragma once

#include <vector>

#include "engine/Scene.h"
#include "engine/Scroller.h"
#include "engine/Widget.h"

namespace engine {

class ScrollView;

class ScrollDelegate {
public:
    virtual ~ScrollDelegate() = default;
    virtual void scrolled(ScrollView* view) {}    // at every move
};

// The plain one: a container is moved by its offset.
class ScrollView : public Layer {
public:
    // Without a container it makes one of its own. Children go into the container.
    explicit ScrollView(Size view, Node* container = nullptr);

    Node* container() const { return m_scroller.content(); }
    void addToContainer(Node* child, int z = 0, int tag = kNoTag) { container()->add(child, z, tag); }
    void setDirection(Direction direction) { m_scroller.direction = direction; }  // both from the start
    Direction direction() const { return m_scroller.direction; }
    Size viewSize() const { return size(); }
    void setContentSize(Size size);               // of the container; keeps the offset, within bounds
    Size contentSize() const { return m_scroller.contentSize(); }

    void setOffset(Point offset, bool animated = false);
    void setOffsetIn(Point offset, float seconds);
    Point offset() const { return m_scroller.offset(); }
    Point leastOffset() const { return m_scroller.least(); }  // view - content
    Point mostOffset() const { return m_scroller.most(); }
    void toTop(bool animated = false);

    bool isDragging() const { return m_scroller.isDragging(); }
    bool isMoving() const { return m_scroller.isMoving(); }  // by a finger, inertia or an animation
    void setBounces(bool on) { m_scroller.bounces = on; }
    void setTakesTouches(bool on) { m_takesTouches = on; }
    void setSwallows(bool on);
    void setDelegate(ScrollDelegate* delegate) { m_delegate = delegate; }

    void onEnter() override;
    void visit(Renderer& renderer, const Transform& parent) override;
    bool letsTouchesIn(Point world) const override;

protected:
    void childAdded(Node* child) override { m_scroller.childAdded(child); }
    void childRemoved(Node* child) override { m_scroller.childRemoved(child); }

private:
    bool began(Touch& touch);
    void moved(Touch& touch);
    void ended(Touch& touch);
    void startGliding();
    void glide(float seconds);
    void tell(bool moved);

    Scroller m_scroller;
    ScrollDelegate* m_delegate = nullptr;
    int m_finger = 0;                             // the one that drags, while the scroller is pressed
    bool m_takesTouches = true;
};

enum class ScrollEvent { scrolling = 4, rested = 5 };

// The widget: an inner container with inertia and bounce. Children go into the inner container. It sends `scrolling`
// while a finger, inertia or an animation moves it, `rested` when it rests, and neither for an offset set from code.
class ScrollPane : public Widget {
public:
    explicit ScrollPane(Size view);

    Node* inner() const { return m_scroller.content(); }
    void setInnerSize(Size size);                 // keeps the offset, within bounds
    void setDirection(Direction direction) { m_scroller.direction = direction; }  // vertical from the start
    Direction direction() const { return m_scroller.direction; }
    void setBounces(bool on) { m_scroller.bounces = on; }

    void setOffset(Point offset) { m_scroller.place(offset); }  // of the inner container
    Point offset() const { return m_scroller.offset(); }
    void jumpToTop() { setOffset({offset().x, m_scroller.least().y}); }
    void jumpToPercent(float percent);            // 0: the top or left end
    void scrollTo(Point offset, float seconds);
    bool isMoving() const { return m_scroller.isMoving(); }
    void onScroll(Callback<ScrollPane*, ScrollEvent> listener) { m_onScroll = std::move(listener); }

    void onEnter() override;
    void visit(Renderer& renderer, const Transform& parent) override;
    bool letsTouchesIn(Point world) const override;

protected:
    bool touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void touchCancelled(Touch& touch) override;
    void childAdded(Node* child) override { m_scroller.childAdded(child); }
    void childRemoved(Node* child) override { m_scroller.childRemoved(child); }

private:
    void startGliding();
    void glide(float seconds);
    void tell(ScrollEvent event);

    Scroller m_scroller;
    bool m_toldScrolling = false;
    Callback<ScrollPane*, ScrollEvent> m_onScroll;
};

// Lays out its own rows, whatever their position and anchor: from the top, or from the left when it is horizontal.
class ListView : public ScrollPane {
public:
    explicit ListView(Size view) : ScrollPane(view) {}
    void addRow(Node* row) { insertRow(row, rowCount()); }
    void insertRow(Node* row, int index);
    void removeRow(int index);
    void removeRows();
    Node* row(int index) const;                   // null past the end
    int rowCount() const { return static_cast<int>(m_rows.size()); }
    void setMargin(float points);                 // between rows
    void layOut();                                // after rows have changed their size; else it happens by itself

private:
    std::vector<Ptr<Node>> m_rows;
    float m_margin = 0;
};

}  // namespace engine
