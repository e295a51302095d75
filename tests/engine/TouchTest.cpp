/*
 * Sends finger events through the test app and checks which nodes hear them, in which order, and
 * what ends a touch early. Each listener appends to one string: its bare name when a touch begins,
 * then the name with ~ for a move, ! for an end and x for a cancelled touch, so one comparison
 * shows who heard what and when. Events from touchDown, touchMove and touchUp are delivered by the
 * next frames() call, while a tap has been delivered when it returns.
 */
#include "engine/Stage.h"
#include "engine/Touch.h"
#include "engine/TouchDispatcher.h"

using namespace engine;

class TouchTest : public Stage {
protected:
    // Adds a node that writes down what it hears.
    Node* listener(const char* name, Node* parent, int z = 0, bool claims = true, bool swallows = true) {
        // The node gets neither size nor position and still hears a tap at 100, 100: a handler is
        // asked wherever the finger lands and has to test for a hit itself.
        Node* node = make<Node>();
        node->setName(name);
        node->setTouchHandler(writer(node, claims, swallows));
        parent->add(node, z);
        return node;
    }
    TouchHandler writer(Node* node, bool claims = true, bool swallows = true) {
        // The comma lets the name be written first and then answers with `claims`, so a node that
        // refuses a touch still shows that it was asked.
        return {.began = {node, [=, this] { return heard += node->name() + " ", claims; }},
                .moved = {node, [=, this] { heard += node->name() + "~ "; }},
                .ended = {node, [=, this] { heard += node->name() + "! "; }},
                .cancelled = {node, [=, this] { heard += node->name() + "x "; }},
                .swallows = swallows};
    }
    std::string tap() {
        heard.clear();
        app().tap({100, 100});
        return heard;
    }

    std::string heard;
};

TEST_F(TouchTest, AsksTheFrontMostFirst) {
    Node* low = listener("low", scene, 1, false);
    Node* high = listener("high", scene, 2, false);
    listener("behind", high, -1, false);
    listener("inside", high, 0, false);
    // A child with a z of 0 is asked before its parent, one with a negative z after it, and all of
    // them before a sibling of the parent that lies lower.
    EXPECT_EQ(tap(), "inside high behind low ");
    low->setZ(3);
    high->setVisible(false);
    EXPECT_EQ(tap(), "low inside high behind ") << "hidden nodes test for themselves";
    Node* first = listener("first", scene, -5);
    TouchHandler early = writer(first, false);
    // A lower priority goes before any z: this node lies at -5, behind the others, and is now
    // asked first.
    early.priority = -1;
    first->setTouchHandler(early);
    EXPECT_EQ(tap(), "first low inside high behind ") << "a second handler replaces the first";
    // A paused node is not asked, and a removed one takes its children "inside" and "behind" with
    // it.
    low->pause();
    high->removeFromParent(false);
    EXPECT_EQ(tap(), "first ");
}

TEST_F(TouchTest, OnlyClaimersHearTheRestAndASwallowerHidesIt) {
    listener("back", scene, 0);
    listener("wall", scene, 1);
    listener("glass", scene, 2, true, false);
    listener("air", scene, 3, false);
    // "air" claims nothing and hears no end. "glass" claims but lets the touch through, "wall"
    // claims and swallows it, so "back" is not even asked.
    EXPECT_EQ(tap(), "air glass wall glass! wall! ");
}

TEST_F(TouchTest, AnswersEachTapOfASlowFrameBeforeTheNext) {
    Node* key = listener("key", scene);
    // This runs at each step of the scheduler, so the word shows where the game got a turn between
    // two taps.
    key->every(0, {key, [&] { heard += "answer "; }});
    const auto tapThrice = [&] {
        heard.clear();
        for (int i = 0; i < 3; ++i) app().touchDown({100, 100}), app().touchUp();
        frames(1);
        return heard;
    };
    EXPECT_EQ(tapThrice(), "key key! answer key key! answer key key! answer ");

    // Who taps on because nothing happens doesn't mean the question that he will see next. The shop hears each touch
    // before all others, and claims none.
    scene->setTouchHandler({.began = {scene, [](Touch&) { return false; }}, .priority = -1});
    // The answer to the first tap opens the question. The two taps left over from the same frame
    // then reach neither the question nor the key.
    key->once(0, {key, [&] { listener("question", scene, 1); }});
    EXPECT_EQ(tapThrice(), "key key! answer answer ");
}

TEST_F(TouchTest, AWindowOpensUnderTheNextTapsOfItsFrame) {
    Node* key = listener("key", scene);
    TouchHandler opens = writer(key);
    opens.ended = {key, [this] {
                       heard += "key! ";
                       touches().cancelAll();
                       listener("window", scene, 1);
                   }};
    key->setTouchHandler(opens);
    // The first tap opens the window while the second finger press of the same frame still waits.
    // That press must go to nobody, and its release in the next frame too.
    app().touchDown({100, 100}), app().touchUp(), app().touchDown({100, 100});
    frames(1);
    app().touchUp();
    frames(1);
    EXPECT_EQ(heard, "key key! ");

    // Child 1 is the window from the first half. Without it the key is in front again.
    scene->childAt(1)->removeFromParent();
    heard.clear();
    // The key claims both fingers. Lifting the first one opens the window, and its cancelAll()
    // ends the other finger's touch with an x before that finger's own release is heard. The touch
    // that is just ending gets no x.
    for (const int thumb : {0, 1}) app().touchDown({100, 100}, thumb);
    frames(1);
    for (const int thumb : {0, 1}) app().touchUp(thumb);
    frames(1);
    EXPECT_EQ(heard, "key key key! keyx ");
}

TEST_F(TouchTest, WhoTapsOnMeansWhatLayThereBefore) {
    // Each node counts as its own window here, except "story", which gives null and so belongs to
    // none.
    touches().setWindowOf([](Node* tapped) { return tapped && tapped->name() != "story" ? tapped : nullptr; });
    const int rest = 30;
    listener("shop", scene);
    EXPECT_EQ(tap() + tap(), "shop shop! shop shop! ");
    Node* question = listener("question", scene, 1);
    // The taps come 25 frames apart, over more than 100 frames, and are all cancelled. So the rest
    // of 30 frames is counted from the last tap, not from when the question appeared.
    for (int i = 0; i < 5; ++i, frames(rest - 5)) EXPECT_EQ(tap(), "question questionx ");
    frames(rest);
    EXPECT_EQ(tap(), "question question! ") << "he has seen it by now";
    question->removeFromParent();
    EXPECT_EQ(tap(), "shop shopx ") << "it went at once";
    heard.clear();
    // This lies 30 units from the tap before it, far enough to be meant for what is there now.
    app().tap({100, 130});
    EXPECT_EQ(heard, "shop shop! ") << "nobody taps elsewhere by mistake";
    frames(rest);

    EXPECT_EQ(tap(), "shop shop! ");
    // A tap on something without a window counts at once, and so does the next one on the shop
    // after the story has gone.
    Node* story = listener("story", scene, 1);
    EXPECT_EQ(tap() + tap(), "story story! story story! ");
    story->removeFromParent();
    EXPECT_EQ(tap(), "shop shop! ");
    // The shop was in front all the time, but after this call the next tap at the same place is
    // cancelled as if a new window had come.
    touches().windowChanged();
    EXPECT_EQ(tap(), "shop shopx ");
}

TEST_F(TouchTest, WhoTapsOnAtASlowMachineHasSeenNothingYet) {
    touches().setWindowOf([](Node* tapped) { return tapped; });
    const auto tapAndWait = [this](int count) {
        constexpr float kSlow = 0.3f;
        heard.clear();
        app().touchDown({100, 100}), app().touchUp();
        // The tap is delivered in the first of these frames, so `count` is the wait until the next
        // call's tap and decides how that one ends, not this one.
        frames(count, kSlow);
        return heard;
    };
    listener("shop", scene);
    tapAndWait(2);  // half a second at most until his next one
    listener("question", scene, 1);
    EXPECT_EQ(tapAndWait(2), "question questionx ");
    // Two slow frames after the last tap, 0.6 seconds, are still too short. The three that follow
    // this tap are enough.
    EXPECT_EQ(tapAndWait(3), "question questionx ");
    EXPECT_EQ(tapAndWait(1), "question question! ");
}

TEST_F(TouchTest, RemovesItselfInItsOwnTouch) {
    Node* behind = listener("behind", scene, 0);
    Weak<Node> popup = make<Node>();
    Node* parent = make<Node>();
    parent->add(popup);
    scene->add(parent, 1);
    // The pointer is captured by value, because `popup` is weak and gives null once the node has
    // gone. The node is still used after both removals, so whoever calls the handler must keep it
    // alive until the handler returns.
    popup->setTouchHandler({.began = {popup.get(), [&, node = popup.get()] {
                                          node->parent()->removeFromParent();
                                          node->removeFromParent();
                                          heard += node->isRunning() ? "on " : "off ";
                                          return true;
                                      }}});
    EXPECT_EQ(tap(), "off ") << "nobody behind gets a touch whose popup has gone";
    EXPECT_FALSE(popup);

    // A node that ends the next one to be asked.
    Node* killer = listener("killer", scene, 2, false);
    TouchHandler kills = writer(killer, false);
    // The killer lies in front and is asked first. It writes nothing and claims nothing, so an
    // empty text means that the removed node was skipped and not called.
    kills.began = {killer, [&] { return behind->removeFromParent(), false; }};
    killer->setTouchHandler(kills);
    EXPECT_EQ(tap(), "");
}

TEST_F(TouchTest, WhatIsHiddenOrCoveredMeanwhileIsNotTapped) {
    // The page is added after the wall with the same z, so the key on it is asked first, and it
    // lets the touch through to the wall.
    Node *page = make<Node>(), *wall = listener("wall", scene);
    scene->add(page);
    Node* key = listener("key", page, 0, true, false);
    TouchHandler hides = writer(wall);
    hides.moved = {wall, [=] { page->setVisible(false); }};
    wall->setTouchHandler(hides);
    app().touchDown({100, 100});
    app().touchMove({110, 100});
    app().touchUp();
    frames(1);
    // The key still hears the move, as it comes before the wall. Only then does the wall hide the
    // page, and the key gets an x instead of its end.
    EXPECT_EQ(heard, "key wall key~ keyx wall! ");
    EXPECT_EQ(tap(), "key wall key! wall! ") << "it was hidden from the start, and knows";

    // A window that opens at the touch itself.
    TouchHandler opens = writer(key, true, false);
    // Cancelling inside `began` doesn't stop the asking: the wall is still asked and claims, then
    // both are cancelled and neither hears an end.
    opens.began = {key, [this] { return heard += "key ", touches().cancelAll(), true; }};
    key->setTouchHandler(opens);
    EXPECT_EQ(tap(), "key wall keyx wallx ");
}

TEST_F(TouchTest, KnowsStartPreviousAndCurrentPoint) {
    Node* node = listener("node", scene);
    node->setPosition(50, 40);
    node->setSize({60, 60});
    std::vector<Point> points;
    // Three points are noted for each event, so the six expected ones are one move and one end.
    const auto note = [&](Touch& touch) { points.insert(points.end(), {touch.start, touch.previous, touch.point}); };
    TouchHandler handler = writer(node);
    handler.moved = {node, note};
    handler.ended = {node, [&](Touch& touch) {
                         note(touch);
                         // The node's corner lies at its position 50, 40. The end 10, 20 becomes
                         // -40, -20 in the node, and the start 100, 100 becomes 50, 60.
                         EXPECT_EQ(touch.in(*node), (Point{-40, -20}));
                         EXPECT_EQ(touch.startIn(*node), (Point{50, 60}));
                         EXPECT_FALSE(touch.isOver(*node));
                         // The stage is 360 high and y grows upwards, so 20 from the bottom is 340
                         // from the top.
                         EXPECT_EQ(touch.fromTop(), (Point{10, 340}));
                     }};
    node->setTouchHandler(handler);
    app().touchDown({100, 100});
    app().touchMove({100, 100});  // does not count as a move
    frames(1);
    // Two moves in one frame are heard as one: 50, 50 appears nowhere in the points, and the
    // previous point is still the start.
    app().touchMove({50, 50});
    app().touchMove({10, 20});
    frames(1);
    app().touchUp();
    frames(1);
    const Point start{100, 100}, end{10, 20};
    EXPECT_EQ(points, (std::vector<Point>{start, start, end, start, end, end}));
}

TEST_F(TouchTest, TheFloorGetsAllFingersThatNobodySwallowed) {
    Node* floor = make<Node>();
    scene->add(floor, 5);  // the front-most, and yet after all others
    std::string lists;
    const auto note = [&](const char* event) {
        return Callback<const std::vector<Touch*>&>{floor, [&lists, event](const std::vector<Touch*>& touches) {
                                                        lists += event + std::to_string(touches.size()) + " ";
                                                    }};
    };
    floor->setFloorTouchHandler({note("began"), note("moved"), note("ended"), note("cancelled")});
    app().touchDown({10, 10}, 0);
    app().touchDown({50, 50}, 1);
    frames(1);
    // Only one finger moves, yet the list has both that are down.
    app().touchMove({20, 20}, 0);
    frames(1);
    app().touchUp(1);
    frames(1);
    // Finger 1 has left, so only finger 0 remains to be cancelled.
    app().touchCancel();
    frames(1);
    EXPECT_EQ(lists, "began2 moved2 ended1 cancelled1 ");

    struct Corner : Node {
        bool letsTouchesIn(Point world) const override { return world.x < 270; }
    };
    Node* corner = make<Corner>();
    scene->add(corner, 6);
    listener("key", corner);
    for (const float notches : {3.0f, -1.0f}) {
        lists.clear();
        // The wheel is played as two fingers that land, move and leave. The corner only lets in
        // touches left of 270, so the pointer at 300 is outside it and the key must not take the
        // fingers from the floor.
        app().wheel({300, 200}, notches);
        frames(1);
        EXPECT_EQ(lists, "began2 moved2 ended2 ") << "a key beside the pointer changes nothing";
    }
    corner->removeFromParent();

    lists.clear();
    Node* button = listener("button", scene);
    app().pinch({300, 200}, 1.5f);
    // The button claims the two fingers of the pinch, but both are cancelled instead of ended, so
    // it is not pressed. The last two words come from the real tap.
    EXPECT_EQ(tap(), "button button button~ button~ buttonx buttonx button button! ") << "the wheel presses nothing";
    EXPECT_EQ(lists, "");
    app().wheel({300, 200}, 1);
    frames(1);
    EXPECT_EQ(lists, "");
    // The button still swallows touches, but as the ground it no longer keeps the wheel from the
    // floor.
    engine::touches().setGround(button);
    app().wheel({300, 200}, 1);
    frames(1);
    EXPECT_EQ(lists, "began2 moved2 ended2 ") << "it lies on what is zoomed";
}

TEST_F(TouchTest, AScrollViewTakesTheTouchFromWhatLiesInside) {
    struct View : Node {
        bool letsTouchesIn(Point world) const override { return world.x < 200; }
    };
    View* view = make<View>();
    view->setName("view");
    scene->add(view, 1);
    TouchHandler handler = writer(view, true, false);
    // With this the view hears the touch too, although the button inside is asked first and
    // swallows it. The screen behind gets nothing.
    handler.overChildren = true;
    // The button lies in the view, so it hears one move and is then cancelled, while the view goes
    // on to the end.
    handler.moved = {view, [&](Touch& touch) { touches().takeOver(touch, *view); }};
    view->setTouchHandler(handler);
    listener("button", view);
    listener("screen", scene, 0, true, false);

    app().touchDown({100, 100});
    app().touchMove({100, 150});
    app().touchUp();
    frames(1);
    EXPECT_EQ(heard, "button view button~ buttonx view! ");
    heard.clear();
    app().touchDown({300, 100});  // began outside
    app().touchMove({100, 100});
    app().touchUp();
    frames(1);
    // The button isn't asked, as the finger landed outside the part where the view lets touches
    // in, and moving in later doesn't change that. The takeover leaves the screen alone, which
    // isn't inside the view.
    EXPECT_EQ(heard, "view screen screen~ view! screen! ");
}
