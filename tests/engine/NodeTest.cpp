/*
 * Exercises the node tree on a scene: child order, entering and leaving, timers and actions,
 * coordinates, and what a parent passes on to its children. The tests hang nodes on the fixture's
 * `scene`, let time pass with `frames`, and read the outcome from the nodes or from the diary that
 * the actors write. What `make` returns is held by the autorelease pool only until the frame ends,
 * so a node that must last longer needs a parent or a Ptr.
 */
#include <climits>

#include "engine/Action.h"
#include "engine/Node.h"
#include "engine/Stage.h"

using namespace engine;

namespace {

const Ptr<Node> g_early = make<Layer>();  // made before `main` and released after it

// Writes down what happens to it.
struct Actor : Node {
    Actor(std::string name, std::string& diary) : m_diary(diary) { setName(name); }
    ~Actor() override { m_diary += "~" + name() + " "; }
    void onEnter() override {
        if (before) before();
        m_diary += "+" + name() + " ";
        Node::onEnter();
        if (after) after();
    }
    void onExit() override {
        m_diary += "-" + name() + " ";
        Node::onExit();
        if (leaving) leaving();
    }
    // Hooks for misbehaving at a chosen moment: `before` runs ahead of the diary entry and
    // Node::onEnter, `after` and `leaving` once the base class has done its part.
    std::function<void()> before, after, leaving;

private:
    std::string& m_diary;
};

std::string order(const Node& parent) {
    std::string names;
    for (const Ptr<Node>& child : parent.children()) names += child->name();
    return names;
}

Node* named(const char* name) {
    Node* node = make<Node>();
    node->setName(name);
    return node;
}

void expectNear(Point a, Point b) {
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
}

}  // namespace

class NodeTest : public Stage {
protected:
    std::string diary;
    Actor* actor(const char* name) { return make<Actor>(name, diary); }
};

TEST_F(NodeTest, SortsByZOnlyAfterAddingOrReordering) {
    Node& parent = *named("parent");
    Node* a = named("a");
    parent.add(a, 1);
    parent.add(named("b"), 0);
    parent.add(named("c"), 0);
    parent.add(named("d"), INT_MAX);
    parent.add(named("e"), INT_MIN);
    parent.sortChildren();
    // e has the lowest z, b and c share 0 in the order they were added, then come a with 1 and d
    // with INT_MAX.
    EXPECT_EQ(order(parent), "ebcad");
    a->setZ(0);
    parent.sortChildren();
    EXPECT_EQ(order(parent), "ebcad") << "equal z keeps its order";

    scene->add(&parent);
    parent.add(named("f"), 0);
    std::vector<Node*>& list = parent.drawingOrder();
    // The list comes back sorted as e b c a f d, f having joined the zeros. Reversed in place it
    // reads dfacbe, and the tap must not sort it back.
    std::reverse(list.begin(), list.end());
    app().tap({1, 1});
    EXPECT_EQ(order(parent), "dfacbe") << "an order written in place stands, also right after adding";
    parent.add(named("g"), 0);
    app().tap({1, 1});
    // Adding g makes a new sort due. It starts from the reversed list, so the zeros stay as f a c
    // b with g behind them, between e and d.
    EXPECT_EQ(order(parent), "efacbgd");
}

TEST_F(NodeTest, FindsTheFirstChildOfAClass) {
    scene->add(make<Node>(), 0, 59);
    Layer* layer = make<Layer>();
    scene->add(layer, 0, 59);
    scene->add(make<Layer>(), 0, 59);
    EXPECT_EQ(scene->child<Layer>(59), layer);
    EXPECT_EQ(scene->child(59), scene->childAt(0));
    // The tag fits all three children but none is a Scene, and index 3 is one past the last.
    EXPECT_EQ(scene->child<Scene>(59), nullptr);
    EXPECT_EQ(scene->childAt(3), nullptr);
    EXPECT_EQ(make<Node>()->tag(), -1);
}

TEST_F(NodeTest, TakesOddRequestsCalmly) {
    g_early->every(1, {g_early.get(), &Node::update});
    g_early->add(make<Node>());

    Node* child = named("box");
    scene->add(child);
    scene->add(nullptr);
    // The second parent is refused: the child stays in the scene, and its z stays 0 instead of
    // becoming 7.
    make<Node>()->add(child, 7);
    EXPECT_EQ(child->parent(), scene);
    EXPECT_EQ(child->z(), 0);
    EXPECT_TRUE(logHas("\"box\" (tag -1) has a parent already"));
    scene->remove(make<Node>());
    scene->remove(nullptr);
    child->stopActions();
    child->stopTimer("none");
    child->removeFromParent();
    child->removeFromParent();
    child->onExit();
    EXPECT_EQ(scene->childCount(), 0u);

    Node* parent = new Node;
    parent->add(child);
    // This gives up the only reference, the one from `new`. The pool still holds the child, which
    // must not keep a pointer to its dead parent.
    parent->release();
    EXPECT_EQ(child->parent(), nullptr);

    auto* shelf = new Node;
    {
        Node held;  // by value, and gone before its parent
        shelf->add(&held);
    }
    EXPECT_EQ(shelf->childCount(), 0u);
    scene->add(shelf);
    // Deleted directly while the scene still lists it, so the node has to strike itself off that
    // list.
    delete shelf;
    EXPECT_EQ(scene->childCount(), 0u);
}

TEST_F(NodeTest, EntersEachChildExactlyOnce) {
    Actor* screen = actor("screen");
    screen->before = [&] { screen->add(actor("early")); };
    screen->after = [&] { screen->add(actor("late")); };
    // The callback runs inside Node::onEnter, before the children are walked. The screen already
    // counts as running, so "middle" enters on being added, and the walk that then enters "early"
    // must not enter it again.
    screen->setEnterCallback({screen, [&] {
                                  diary += "(entered) ";
                                  screen->add(actor("middle"));
                              }});
    scene->add(screen);
    EXPECT_EQ(diary, "+screen (entered) +middle +early +late ");
    diary.clear();
    screen->removeFromParent();
    EXPECT_EQ(diary, "-screen -early -middle -late ");
    // The pool kept all four alive after the removal; the destructors write only when the frame
    // ends.
    frames(1);
    EXPECT_EQ(diary, "-screen -early -middle -late ~screen ~early ~middle ~late ");
}

TEST_F(NodeTest, MayLeaveWithinItsOwnOnEnterAndOnExit) {
    for (bool early : {true, false}) {
        Ptr<Actor> shy = actor("shy");
        shy->add(actor("child"));
        (early ? shy->before : shy->after) = [&] { shy->removeFromParent(); };
        scene->add(shy);
        EXPECT_FALSE(shy->isRunning());
        EXPECT_FALSE(shy->childAt(0)->isRunning());
        EXPECT_EQ(shy->parent(), nullptr);
    }
    diary.clear();
    Actor* twice = actor("twice");
    // This second removal comes while the first is still under way; the diary must show a single
    // exit.
    twice->leaving = [&] { twice->removeFromParent(); };
    scene->add(twice);
    twice->removeFromParent();
    EXPECT_EQ(diary, "+twice -twice ");
    EXPECT_EQ(scene->childCount(), 0u);

    // Each of them takes all others with it while the list is walked.
    Node* group = named("group");
    for (int i = 0; i < 5; ++i) {
        Actor* member = actor("m");
        member->after = member->leaving = [group] { group->removeChildren(); };
        group->add(member);
    }
    scene->add(group);
    EXPECT_EQ(group->childCount(), 0u);

    // As it leaves, the last child ends the parent that is just removing it, and moves on.
    auto* parent = new Node;
    Actor* mover = actor("mover");
    parent->add(mover);
    scene->add(parent);
    // From here the scene alone holds the parent, so the hook gives up that reference while
    // removeChildren is still at work on the same node.
    parent->release();
    mover->leaving = [&] {
        parent->removeFromParent();
        mover->removeFromParent();
        scene->add(mover);
        mover->leaving = nullptr;
    };
    parent->removeChildren();
    EXPECT_EQ(mover->parent(), scene);
    EXPECT_TRUE(mover->isRunning());
}

TEST_F(NodeTest, StartsTimersAndActionsInFullWhenItEnters) {
    Node* node = make<Node>();
    // Held because the node spends several frames without a parent, and the pool lets go of it
    // after the first.
    Ptr<Node> held = node;
    int ticks = 0;
    node->every(0.5f, {node, [&] { ++ticks; }});
    node->run(act::moveTo(1, {10, 0}));
    frames(4, 0.5f);
    // Two seconds pass outside the scene, and they count neither for the timer nor for the action.
    EXPECT_EQ(ticks, 0);
    scene->add(node);
    frames(1, 0.5f);
    EXPECT_EQ(ticks, 1);
    // The first half second after entering brings one tick and half of the one-second move to x =
    // 10.
    EXPECT_NEAR(node->position().x, 5, 1e-3);

    // With false, timers and actions are kept but stand still. Back in the scene the move does its
    // second half and ends at 10.
    node->removeFromParent(false);
    frames(4, 0.5f);
    EXPECT_EQ(ticks, 1);
    EXPECT_EQ(node->runningActions(), 1);
    scene->add(node);
    node->setVisible(false);  // a hidden node goes on
    frames(1, 0.5f);
    EXPECT_EQ(ticks, 2);
    EXPECT_EQ(node->position(), (Point{10, 0}));

    node->pause();
    frames(2, 0.5f);
    EXPECT_EQ(ticks, 2);
    node->resume();
    node->removeFromParent(false);

    Node* screen = make<Node>();
    Ptr<Node> parent = make<Node>();
    parent->add(node);
    scene->add(screen);
    screen->add(parent);
    // The subtree changes its parent before `screen` is removed, so that removal must not reach
    // the node's timer, which ticks for the third time in the next frame.
    parent->setParent(*scene, 3);
    scene->remove(screen);
    frames(1, 0.5f);
    EXPECT_EQ(ticks, 3) << "moving elsewhere ends none in the whole subtree";

    scene->removeChildren();
    scene->add(parent);
    frames(4, 0.5f);
    EXPECT_EQ(ticks, 3) << "cleanup ends the timers of the whole subtree";
}

TEST_F(NodeTest, RemovesItselfInItsOwnTimerAndAction) {
    Weak<Actor> timed = actor("timed"), acting = actor("acting");
    std::string farewell;
    scene->add(timed);
    scene->add(acting);
    timed->every(0, {timed.get(), [&, node = timed.get()] {
                         node->removeFromParent();
                         node->stopTimers();
                         // The name is read after the removal, so the node has to outlive its own
                         // callback.
                         farewell += node->name();
                     }});
    acting->run(act::sequence({act::call({acting.get(),
                                          [&, node = acting.get()] {
                                              node->removeFromParent();
                                              farewell += node->name();
                                          }}),
                               act::fadeOut(1)}));
    // Three frames pass, yet each name is there once: leaving ends the timer, which is due in each
    // frame, and the rest of the sequence. The weak pointers then show that both nodes are gone.
    frames(3);
    EXPECT_EQ(farewell, "timedacting");
    EXPECT_FALSE(timed || acting);
}

TEST_F(NodeTest, CountsPositionsFromTheParentsLowerLeftCorner) {
    Node* parent = make<Node>();
    parent->setSize({100, 50});
    parent->setAnchor({0.5f, 0.5f});
    parent->setPosition(200, 100);
    Node* child = make<Node>();
    child->setPosition(10, 5);
    parent->add(child);
    // The anchor puts the parent's corner at (200 - 50, 100 - 25) = (150, 75), and the child
    // stands (10, 5) from there.
    expectNear(child->toWorld(Point{}), {160, 80});  // a node without a parent stands in the world
    EXPECT_EQ(parent->box(), Rect(150, 75, 100, 50));

    parent->setScale(2, 1);
    // Scaling goes out from the anchor: the child lies (-40, -20) from it, which becomes (-80,
    // -20), and (200, 100) is added.
    expectNear(child->toWorld(Point{}), {120, 80});
    parent->setRotation(90);  // clockwise: the corner on the left goes to the top
    // A clockwise quarter turn makes (x, y) into (y, -x), so (-80, -20) becomes (-20, 80).
    expectNear(child->toWorld(Point{}), {180, 180});
    expectNear(child->fromWorld({180, 180}), {0, 0});

    parent->setRotation(0);
    parent->setAnchorOnlyPivot(true);
    expectNear(parent->toWorld(Point{50, 25}), {250, 125});  // the pivot, whatever the scale
    // Now the position places the unscaled corner, and the anchor is only the pivot, at (250,
    // 125). Doubling the width moves the corner from 200 to 250 - 2 * 50 = 150.
    expectNear(parent->toWorld(Point{}), {150, 100});
    EXPECT_EQ(parent->position(), (Point{200, 100}));
    EXPECT_EQ(make<Layer>()->size(), kDesignSize);
}

TEST_F(NodeTest, PassesVisibilityButLooksOnlyWhenSwitchedOn) {
    Node* plate = make<Node>();
    Node* picture = make<Node>();
    plate->add(picture);
    plate->setOpacity(0);
    plate->setColor({0, 0, 0});
    EXPECT_EQ(picture->shownColor(), kWhite);
    plate->setPassesOpacity(true);
    EXPECT_EQ(picture->shownColor(), (Color{255, 255, 255, 0}));
    plate->setPassesColor(true);
    plate->setOpacity(999);
    // Black in full strength shows that 999 is cut to the highest opacity.
    EXPECT_EQ(picture->shownColor(), kBlack);
    plate->setVisible(false);
    EXPECT_TRUE(picture->isVisible());
    // The child's own flag is untouched; only isShown takes the parents into account.
    EXPECT_FALSE(picture->isShown());
}
