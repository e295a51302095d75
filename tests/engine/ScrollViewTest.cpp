/*
 * Checks the two scrolling views, ScrollView and ScrollPane, and the ListView, mostly with touches
 * and wheel turns sent through app() and frames stepped by hand. An offset is where the content's
 * lower left corner lies in the window, so a list of 500 points behind a window of 100 stands at
 * -400 when its top shows and at 0 when its end does. What cells, screen and views report is
 * gathered in strings, so that one comparison covers both what was heard and its order.
 */
#include "engine/ScrollView.h"
#include "engine/Stage.h"

using namespace engine;

namespace {

class ScrollTest : public Stage {
protected:
    // Moves a finger in five steps, one a frame, and lifts it.
    void drag(Point from, Point to) {
        // The frame after each step gives the view time to pass, from which it can tell how fast
        // the finger was when it lifts.
        app().touchDown(from);
        frames(1);
        for (int i = 1; i <= 5; ++i) {
            app().touchMove(from + (to - from) * (static_cast<float>(i) / 5));
            frames(1);
        }
        app().touchUp();
        frames(1);
    }
};

struct Listener : ScrollDelegate {
    void scrolled(ScrollView*) override { ++moves; }
    int moves = 0;
};

}  // namespace

TEST_F(ScrollTest, KeepsOffsetsWithinTheContent) {
    const struct {
        const char* name;
        Size content;
        Point top, farDown, farUp;
    } cases[] = {
        {"long", {100, 500}, {0, -400}, {0, 0}, {0, -400}},
        {"short lies at the top", {100, 30}, {0, 70}, {0, 70}, {0, 70}},
        {"empty", {0, 0}, {0, 100}, {0, 100}, {0, 100}},
        {"wide", {300, 100}, {0, 0}, {-200, 0}, {0, 0}},
    };
    // The top is the window's height less the content's: 100 - 500 = -400, and 100 - 30 = 70 for a
    // short list. Content that fits has this one offset, so both far jumps end there.
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        ScrollView view({100, 100});
        view.setContentSize(c.content);
        view.toTop();
        EXPECT_EQ(view.offset(), c.top);
        view.setOffset({-1000, 1000});
        EXPECT_EQ(view.offset(), c.farDown);
        view.setOffset({1000, -1000});
        EXPECT_EQ(view.offset(), c.farUp);

        ScrollPane pane({100, 100});
        pane.setInnerSize(c.content);
        pane.jumpToTop();
        EXPECT_EQ(pane.offset(), c.top);
        pane.setOffset({-1000, 1000});
        EXPECT_EQ(pane.offset(), c.farDown);
    }
    ScrollView flat({100, -20});
    flat.setContentSize({100, 0});
    // Nothing is compared: a window of negative height just has to get through this.
    flat.toTop();
}

// Both views, each with a list of 500 points behind a window of 100, and a button on its upper-most row.
template <class View>
class EachScrollTest : public ScrollTest {
protected:
    // The view is made before this body runs and after Stage has started the app and set the
    // scene. The scene's own handler notes touches that the view leaves to the screen behind it.
    EachScrollTest() {
        scene->setTouchHandler(
            {.began = {scene, [](Touch&) { return true; }}, .ended = {scene, [this] { heard += "screen "; }}});
        view->setPosition(100, 100);
        view->setDirection(Direction::vertical);
        view->setBounces(true);
        // The two views name their content's size differently; the branch that does not fit the
        // type is not compiled.
        if constexpr (std::is_same_v<View, ScrollView>)
            view->setContentSize({100, 500});
        else
            view->setInnerSize({100, 500});
        view->setOffset({0, -400});
        auto* button = make<Widget>(Size{100, 50});
        button->setPosition(50, 475);
        button->setTakesTouches(true);
        button->onTouch(
            {button, [this](Widget*, TouchEvent event) { heard += std::to_string(static_cast<int>(event)); }});
        button->onClick({button, [this] { heard += "! "; }});
        view->add(button);
        scene->add(view);
    }

    View* view = make<View>(Size{100, 100});
    std::string heard;
};
using Views = testing::Types<ScrollView, ScrollPane>;
TYPED_TEST_SUITE(EachScrollTest, Views);

TYPED_TEST(EachScrollTest, TapsReachCellsAndTheScreenBehind) {
    app().tap({150, 180});
    // The digits are the button's TouchEvent values, here its press and its release, and "! " is
    // the click.
    EXPECT_EQ(this->heard, "02! ");
    app().tap({150, 120});
    EXPECT_EQ(this->heard, "02! screen ");
    this->view->setOffset({0, -350});  // half of the button lies above the window
    // The window ends at 200, so a touch at 210 belongs to the screen, whatever the content has up
    // there.
    app().tap({150, 210});
    EXPECT_EQ(this->heard, "02! screen screen ");
    EXPECT_EQ(this->view->offset(), (Point{0, -350}));
}

TYPED_TEST(EachScrollTest, ADragOnAButtonScrollsAndCancelsThePress) {
    this->drag({150, 155}, {160, 195});
    // The button hears the press and two moves, then 3 in place of the 2 of a release, and no
    // click follows.
    EXPECT_EQ(this->heard, "0113");
    // The finger rises 40 points from -400, of which fewer than 10 may be lost before the view
    // follows. The 10 points sideways count for nothing in a vertical view.
    EXPECT_GT(this->view->offset().y, -370);
    EXPECT_EQ(this->view->offset().x, 0);
    EXPECT_TRUE(this->view->isMoving());
    const float released = this->view->offset().y;
    this->frames(5);
    EXPECT_GT(this->view->offset().y, released);

    app().touchDown({150, 150});  // catches it
    this->frames(2);
    const Point caught = this->view->offset();
    app().touchUp();
    this->frames(60);
    // A finger that rests and lifts leaves no speed behind, so the glide does not go on.
    EXPECT_EQ(this->view->offset(), caught);
    EXPECT_FALSE(this->view->isMoving());

    // Two pulls downwards, as the glide has carried the list some way from its top. Bouncing lets
    // the offset go beyond -400 for a while, and it has to come back to exactly that.
    this->drag({150, 190}, {150, 0});
    this->drag({150, 190}, {150, 0});
    EXPECT_LT(this->view->offset().y, -400);
    this->frames(120);
    EXPECT_EQ(this->view->offset().y, -400);
    EXPECT_FALSE(this->view->isMoving());
}

TYPED_TEST(EachScrollTest, RemovingItsChildrenEmptiesTheList) {
    this->view->removeChildren();
    app().tap({150, 180});
    EXPECT_EQ(this->heard, "screen ");
    // Removing the children must leave the view able to take new ones, and childCount() counts
    // just those.
    this->view->add(make<Node>());
    EXPECT_EQ(this->view->childCount(), 1u);
}

TEST_F(ScrollTest, FollowsTheWheel) {
    std::string pinches;
    // Hears of wheel turns that no list has taken.
    scene->setFloorTouchHandler({.moved = {scene, [&](const auto&) { pinches += "pinch "; }}});
    auto* list = make<ScrollView>(Size{100, 100});
    auto* shelf = make<ScrollView>(Size{100, 40});
    auto* whole = make<ScrollView>(Size{100, 40});
    list->setContentSize({100, 500});
    shelf->setContentSize({300, 40});
    whole->setContentSize({100, 20});
    list->toTop();
    list->addToContainer(whole);
    scene->add(list);
    shelf->setPosition(0, 200);
    scene->add(shelf);

    const auto turn = [&](Point at, std::initializer_list<float> notches) {
        // Two frames between notches are too few for one to finish its way; the twenty after them
        // let the last one settle.
        for (float notch : notches) app().wheel(at, notch), frames(2);
        frames(20);
    };
    turn({50, 50}, {-1});
    // One notch is worth 25 points.
    EXPECT_EQ(list->offset(), (Point{0, -375}));
    turn({50, 50}, {-1, -1, -1});  // the next one comes before the last one's way is done
    // Three notches make 75 points from -375. Each must add to where the list is heading, not to
    // where it happens to be.
    EXPECT_EQ(list->offset(), (Point{0, -300}));
    turn({50, 50}, {-20});
    EXPECT_EQ(list->offset(), (Point{0, 0}));
    turn({50, 20}, {1});           // what is all in view leaves it to the list around it
    EXPECT_EQ(list->offset(), (Point{0, -25}));
    turn({50, 220}, {-1});
    // The shelf's content is as high as its window but wider, so the turn moves it sideways.
    EXPECT_EQ(shelf->offset(), (Point{-25, 0}));
    EXPECT_EQ(pinches, "");
    turn({300, 300}, {1});
    EXPECT_EQ(pinches, "pinch ");
}

TEST_F(ScrollTest, TellsOfMovesButNotOfOffsetsSetFromCode) {
    auto* pane = make<ScrollPane>(Size{100, 100});
    pane->setInnerSize({100, 500});
    scene->add(pane);
    std::string events;
    pane->onScroll({pane, [&](ScrollPane*, ScrollEvent event) {
                        const char digit = static_cast<char>('0' + static_cast<int>(event));
                        // Runs of one event are written once, as their number depends on the
                        // frames.
                        if (events.empty() || events.back() != digit) events += digit;
                    }});
    pane->jumpToTop();
    pane->jumpToPercent(50);
    // Half of the way from -400 to 0.
    EXPECT_EQ(pane->offset(), (Point{0, -200}));
    app().tap({50, 50});
    frames(3);
    EXPECT_EQ(events, "");
    drag({50, 20}, {50, 80});
    frames(200);
    // One run of 4 while the pane moves, then a 5 at the end; scrollTo() below adds the same pair.
    EXPECT_EQ(events, "45");
    pane->scrollTo({0, -100}, 0.3f);
    frames(30);
    EXPECT_EQ(events, "4545");
    EXPECT_EQ(pane->offset(), (Point{0, -100}));

    // Declared before the view, so it is destroyed after it.
    Listener listener;
    ScrollView view({100, 100});
    view.setContentSize({100, 500});
    view.setDelegate(&listener);
    view.setOffset({0, -400});
    view.setOffset({0, -400});
    // A ScrollView's delegate does hear of offsets set from code, but the second call changes
    // nothing and is not told.
    EXPECT_EQ(listener.moves, 1);
}

TEST_F(ScrollTest, AListLaysOutItsRows) {
    ListView list({100, 100});
    list.setMargin(10);
    // Rows are placed by their boxes: neither the anchor nor the position set beforehand may show
    // in the result.
    for (const Point anchor : {Point{0, 0}, Point{0.5f, 0.5f}, Point{1, 1}}) {
        auto* row = make<Node>();
        row->setSize({80, 40});
        row->setAnchor(anchor);
        row->setPosition(7, 7);
        list.addRow(row);
    }
    const auto bottoms = [&] {
        std::vector<float> all;
        for (int i = 0; i < list.rowCount(); ++i) all.push_back(list.row(i)->box().y);
        return all;
    };
    EXPECT_EQ(bottoms(), (std::vector<float>{100, 50, 0}));
    // Three rows of 40 and two margins of 10 make 140, and 100 - 140 = -40 shows the top. With two
    // rows it is 100 - 90 = 10.
    EXPECT_EQ(list.offset(), (Point{0, -40}));
    list.removeRow(1);
    // There is no such row, and nothing happens.
    list.removeRow(9);
    EXPECT_EQ(bottoms(), (std::vector<float>{50, 0}));
    EXPECT_EQ(list.offset(), (Point{0, 10}));
    list.removeRows();
    EXPECT_EQ(list.offset(), (Point{0, 100}));
    EXPECT_EQ(list.row(0), nullptr);
}
