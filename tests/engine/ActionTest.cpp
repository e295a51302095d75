/*
 * Drives actions on nodes by stepping the shared runner by hand, so every moment is exact and no
 * real time passes. An action belongs to the node that runs it and advances only while that node
 * is on stage and not paused, which is why the fixture enters and leaves its node. The tests check
 * where actions end, how several share one node, how leftover time moves through sequences, and
 * what stopping or removing a node does.
 */
#include <gtest/gtest.h>

#include "engine/Action.h"
#include "engine/ActionRunner.h"
#include "engine/Node.h"
#include "engine/Pictures.h"

using namespace engine;

namespace {

class ActionTest : public testing::Test {
protected:
    ActionTest() { node.onEnter(); }
    ~ActionTest() override { node.onExit(); }

    // Steps the one runner, so the actions of all nodes on stage advance, not just those of the
    // fixture's node.
    static void steps(int count, float seconds) {
        for (int i = 0; i < count; ++i) actions().step(seconds);
    }
    // Counts the calls.
    Action* note() {
        // Bound to the fixture's node, which outlives the others, so a missing count means that
        // the action did not get there.
        return act::call({&node, [this] { ++noted; }});
    }

    Node node;
    int noted = 0;
};

// For sums of several steps, where rounding may remain; the ends of single actions are compared
// exactly.
void expectNear(Point a, Point b) {
    EXPECT_NEAR(a.x, b.x, 1e-3);
    EXPECT_NEAR(a.y, b.y, 1e-3);
}

}  // namespace

TEST_F(ActionTest, EndsExactlyOnItsTarget) {
    using namespace act;
    // The defaults equal the state set before each case, so a row names what should change and, by
    // omission, what must stay. The sums are plain: 350 - 720 gives -370, not brought back into a
    // circle, and a tint of 100 - 200 stops at 0.
    const struct {
        const char* name;
        Action* action;
        Point position{10, 20}, scale{2, 3};
        float rotation = 350;
        int opacity = 100;
        Color color{100, 100, 100, 255};
    } cases[] = {
        {"moveTo", moveTo(0.7f, {33.3f, 7}), {33.3f, 7}},
        {"moveBy", moveBy(0.7f, {1, -1}), {11, 19}},
        {"jumpTo", jumpTo(0.7f, {33.3f, 7}, 50, 3), {33.3f, 7}},
        {"jumpBy", jumpBy(0.7f, {5, 0}, 50, 3), {15, 20}},
        {"bezierTo", bezierTo(0.7f, {900, 0}, {0, 900}, {33.3f, 7}), {33.3f, 7}},
        {"bezierBy", bezierBy(0.7f, {900, 0}, {0, 900}, {5, 5}), {15, 25}},
        {"place", place({1, 2}), {1, 2}},
        {"scaleTo", scaleTo(0.7f, 0.3f), {10, 20}, {0.3f, 0.3f}},
        {"scaleBy", scaleBy(0.7f, 2, 0.5f), {10, 20}, {4, 1.5f}},
        {"rotateTo", rotateTo(0.7f, 10), {10, 20}, {2, 3}, 10},
        {"rotateBy", rotateBy(0.7f, -720), {10, 20}, {2, 3}, -370},
        {"fadeOut", fadeOut(0.7f), {10, 20}, {2, 3}, 350, 0},
        {"fadeIn", fadeIn(0), {10, 20}, {2, 3}, 350, 255},
        {"tintTo", tintTo(0.7f, {1, 2, 3}), {10, 20}, {2, 3}, 350, 100, {1, 2, 3, 255}},
        {"tintBy", tintBy(0.7f, 100, -200, 7), {10, 20}, {2, 3}, 350, 100, {200, 0, 107, 255}},
        {"eased", elasticOut(together({moveTo(0.7f, {33.3f, 7}), scaleTo(0.5f, 1)})), {33.3f, 7}, {1, 1}},
        {"blink", blink(0.7f, 3)},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        node.setPosition(10, 20);
        node.setScale(2, 3);
        node.setRotation(350);
        node.setOpacity(100);
        node.setColor({100, 100, 100, 255});
        // An action that runs nowhere yet is taken itself, not copied.
        EXPECT_EQ(node.run(c.action), c.action);
        // 80 steps make 0.8 seconds and pass the 0.7 unevenly, so hitting the target exactly needs
        // a proper last step.
        steps(80, 0.01f);
        EXPECT_EQ(node.position(), c.position);
        EXPECT_EQ((Point{node.scaleX(), node.scaleY()}), c.scale);
        EXPECT_EQ(node.rotation(), c.rotation);
        EXPECT_EQ(node.opacity(), c.opacity);
        EXPECT_EQ(node.color(), c.color);
        EXPECT_TRUE(node.isVisible());
        EXPECT_EQ(node.runningActions(), 0);
    }
}

TEST_F(ActionTest, RelativeMovesAddUpAndTheLaterAbsoluteOneWins) {
    node.run(act::moveBy(1, {100, 0}));
    node.run(act::jumpBy(2, {0, 40}, 10, 1));
    steps(1, 0.5f);
    // Someone else moves the node midway. Relative actions add only their own progress, so the
    // 1000 remains: 100 + 1000 across and 40 up.
    node.setPosition(node.position() + Point{1000, 0});
    steps(4, 0.5f);
    expectNear(node.position(), {1100, 40});

    node.run(act::moveTo(1, {1, 1}));
    node.run(act::moveTo(2, {2, 2}));
    // A step of no length lets both begin at (1100, 40). After one second the later one is half
    // way to (2, 2), at (551, 21), and overrides the first, which is at its target.
    steps(1, 0);
    steps(1, 1);
    expectNear(node.position(), {551, 21});
    steps(1, 1);
    EXPECT_EQ(node.position(), (Point{2, 2}));
}

TEST_F(ActionTest, TurnsTheShorterWay) {
    node.setRotation(350);
    node.run(act::rotateTo(1, 10));
    steps(1, 0.5f);
    // From 350 to 10 it is 20 degrees forward or 340 back; half of the shorter way is 360.
    EXPECT_FLOAT_EQ(node.rotation(), 360);
}

TEST_F(ActionTest, AnEaseMayWrapAGroupAndGoBeyond) {
    node.run(act::backOut(act::together({act::moveTo(1, {100, 0}), act::scaleTo(1, 2), note()})));
    steps(1, 0.6f);
    // Backing out overshoots before it settles, and the group must pass this on to its members
    // instead of stopping at their ends.
    EXPECT_GT(node.position().x, 100);
    EXPECT_GT(node.scale(), 2);
    steps(1, 0.6f);
    EXPECT_EQ(node.position(), (Point{100, 0}));

    node.run(act::bounceOut(act::sequence({act::moveBy(1, {10, 0}), note(), act::moveBy(1, {10, 0})})));
    steps(250, 0.01f);
    expectNear(node.position(), {120, 0});
    // One call from the group and one from the sequence, although the bounce moves back and forth.
    EXPECT_EQ(noted, 2);
}

TEST_F(ActionTest, SequencesPassTheirRestOn) {
    // The null entry is skipped. After 0.75 seconds the first move has had 0.5 of them; at 1.75 it
    // is over since 1.25, the four calls are made, and the second move has used the remaining 0.5.
    node.run(act::sequence({act::delay(0.25f), nullptr, act::moveBy(1, {100, 0}), note(), act::repeat(note(), 3),
                            act::delay(0), act::moveBy(1, {0, 100})}));
    steps(1, 0.75f);
    expectNear(node.position(), {50, 0});
    EXPECT_EQ(noted, 0);
    steps(1, 1);
    expectNear(node.position(), {100, 50});
    EXPECT_EQ(noted, 4);
    EXPECT_EQ(node.runningActions(), 1);
    steps(1, 1);
    EXPECT_EQ(node.runningActions(), 0);
}

TEST_F(ActionTest, ForeverLetsGoOfEachFrame) {
    // A body without length would never leave the step if it were repeated at once, so each of
    // these may go round only once a step: ten steps, ten calls.
    node.run(act::forever(note()));
    node.run(act::forever(act::sequence({})));
    node.run(act::forever(act::forever(act::delay(0))));
    steps(10, 1);
    EXPECT_EQ(noted, 10);
    node.stopActions();

    node.run(act::forever(act::sequence({act::delay(0.1f), note()})));
    steps(60, 1.0f / 60);
    // One second holds ten rounds of 0.1, on top of the ten calls before; one more or less is left
    // to rounding.
    EXPECT_NEAR(noted, 20, 1);
}

TEST_F(ActionTest, AStoppedActionRunsAgainFromItsBeginning) {
    // Held here, so that it survives being stopped and can be run again.
    Ptr<Action> walk = act::sequence({act::moveBy(1, {10, 0}), act::moveBy(1, {0, 10})})->tagged(7);
    for (int round = 1; round <= 2; ++round) {
        node.run(walk);
        steps(3, 0.5f);
        EXPECT_EQ(node.action(7), walk.get());
        node.stop(walk);
        // Stopping what no longer runs must do no harm.
        node.stop(walk);
        EXPECT_EQ(node.action(7), nullptr);
        // Each round gets 1.5 seconds: the whole first move and half of the second, so (10, 5) is
        // added each time. Going on from the middle would give other sums.
        expectNear(node.position(), {10.0f * round, 5.0f * round});
    }

    // One that is running already runs as a copy elsewhere.
    Node other;
    other.onEnter();
    node.run(walk);
    EXPECT_NE(other.run(walk), walk.get());
    steps(2, 1);
    expectNear(other.position(), {10, 10});
    expectNear(node.position(), {30, 20});
    other.onExit();
}

TEST_F(ActionTest, ANodeMayRemoveItselfInItsAction) {
    auto* screen = new Node;
    Weak<Node> seen = screen;
    node.add(screen);
    // Leaves the parent as the only owner, so removing the screen destroys it in the middle of its
    // own action.
    screen->release();
    screen->run(act::sequence({act::fadeOut(0.5f), act::removeSelf(), note()}));
    screen->run(act::sequence({act::delay(1), note()}));
    steps(3, 0.5f);
    EXPECT_EQ(seen.get(), nullptr);
    // Neither the rest of the sequence nor the second one may run on a node that is gone.
    EXPECT_EQ(noted, 0);

    // Its own end may start it again, and stop what comes after it.
    Ptr<Action> round;
    // Caught by reference, since the variable gets its value only after the callback is made. The
    // first two calls stop and restart the sequence, the third only stops it, so the move by 500
    // is never reached.
    round = act::sequence({act::delay(1),
                           act::call({&node,
                                      [&] {
                                          node.stopActions();
                                          if (++noted < 3) node.run(round);
                                      }}),
                           act::moveBy(0, {500, 0})});
    node.run(round);
    steps(9, 1);
    EXPECT_EQ(noted, 3);
    EXPECT_EQ(node.position(), Point{});
}

TEST_F(ActionTest, WaitsOffStageAndWhilePaused) {
    Node late;
    late.run(act::moveBy(1, {10, 0}));
    steps(5, 1);
    // Set before the node enters: the action begins from here, as the five seconds off stage did
    // not count.
    late.setPosition(100, 0);
    late.onEnter();
    steps(1, 0.5f);
    expectNear(late.position(), {105, 0});
    late.pause();
    steps(1, 0.5f);
    late.resume();
    EXPECT_EQ(late.runningActions(), 1);
    steps(1, 0.5f);
    expectNear(late.position(), {110, 0});
    late.onExit();
}

TEST_F(ActionTest, AnAnimationShowsEachPictureAndStaysOnTheLast) {
    auto* pictures = make<Animation>(0.1f, 2);
    for (const int width : {1, 2, 3})
        pictures->add(make<Frame>(make<Texture>(plain(2 * width, 2, kRed)), Rect(0, 0, 2.0f * width, 2)));
    Sprite sprite;
    sprite.onEnter();
    sprite.run(act::animate(pictures));
    std::string widths;
    // Three pictures of 0.1 seconds, shown twice, last 0.6. The first look is at 0.05 and falls in
    // the middle of a picture, as do those after it; from 0.65 on the last picture stays. Sizes
    // are half the frames' widths of 2, 4 and 6.
    for (const float seconds : {0.05f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 5.0f}) {
        steps(1, seconds);
        widths += std::to_string(static_cast<int>(sprite.size().width));
    }
    EXPECT_EQ(widths, "12312333");
    sprite.onExit();

    ProgressTimer gauge(nullptr);
    gauge.onEnter();
    gauge.run(act::gauge(1, 20, 80));
    steps(1, 0.5f);
    EXPECT_FLOAT_EQ(gauge.percentage(), 50);
    steps(1, 5);
    EXPECT_EQ(gauge.percentage(), 80);
    gauge.onExit();
}
