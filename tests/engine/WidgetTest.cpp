/*
 * Drives widgets with simulated fingers and keys and checks what they tell their listeners and
 * show. Most touch tests read one string, to which the widgets made by place() add a digit for
 * each touch event and a mark for a click. The digits follow the finger: 0 when it lands, 1 when
 * it moves, 2 when it leaves inside the widget and 3 when it leaves outside.
 */
#include <cmath>

#include "engine/Label.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"
#include "engine/Widget.h"

using namespace engine;

namespace {

class WidgetTest : public Stage {
protected:
    // A widget of 100 by 40 that writes down its touch events and, as "!", its clicks.
    template <class T = Widget>
    T* place(Point middle, Node* parent = nullptr) {
        T* widget = make<T>();
        widget->setSize({100, 40});
        widget->setPosition(middle);
        widget->setTakesTouches(true);
        widget->onTouch(
            {widget, [this](Widget*, TouchEvent event) { heard += std::to_string(static_cast<int>(event)); }});
        widget->onClick({widget, [this] { heard += '!'; }});
        (parent ? parent : scene)->add(widget);
        return widget;
    }
    // What is heard while a finger lands, goes along the points, one a frame, and leaves.
    std::string press(const std::vector<Point>& way) {
        heard.clear();
        app().touchDown(way.front());
        // Each point gets a frame of its own, because moves within one frame would be heard as
        // one.
        frames(1);
        for (size_t i = 1; i < way.size(); ++i) {
            app().touchMove(way[i]);
            frames(1);
        }
        app().touchUp();
        frames(1);
        return heard;
    }

    std::string heard;
};

// Four bytes a pixel, all 255, make an opaque white picture. It measures half as many units as
// pixels.
Ptr<Texture> plain(int width, int height) {
    return Ptr<Texture>::adopt(
        new Texture(Pixels{width, height, std::vector<uint8_t>(static_cast<size_t>(width * height * 4), 255)}));
}

}  // namespace

TEST_F(WidgetTest, AClickIsAReleaseInside) {
    // The widget covers 50 to 150 across and 80 to 120 upwards. So 60, 90 lies inside, while 300,
    // 90 and 40, 90 lie outside.
    Widget* widget = place({100, 100});
    EXPECT_EQ(press({{60, 90}}), "02!");
    EXPECT_EQ(press({{60, 90}, {300, 90}}), "013");
    // Leaving and coming back still clicks, as only the place of the release counts.
    EXPECT_EQ(press({{60, 90}, {300, 90}, {70, 90}}), "0112!");
    // A touch that began outside never belongs to the widget, even when it slides in.
    EXPECT_EQ(press({{40, 90}, {60, 90}}), "");

    app().touchDown({100, 100});
    frames(1);
    EXPECT_TRUE(widget->isHighlighted());
    heard.clear();
    // A second tap comes while the first finger is still down. However the two mix, the cancel
    // must not leave the widget highlighted.
    app().tap({100, 100});
    frames(1);
    app().touchCancel();
    frames(1);
    EXPECT_FALSE(widget->isHighlighted());
}

TEST_F(WidgetTest, WhoTakesTheTouch) {
    Widget* behind = place({100, 100});
    auto* parent = make<Node>();
    scene->add(parent);
    Widget* front = place({100, 100}, parent);
    // The front widget writes f for each event and has no click, so every digit and "!" comes from
    // the one behind.
    front->onTouch({front, [this] { heard += 'f'; }});
    front->onClick(nullptr);
    // The rows build on each other, as all change the same widget. In the third it still doesn't
    // swallow, because of the second, so the touch goes through. The fourth makes it swallow
    // again, and a disabled widget then blocks. Their order matters.
    const struct {
        const char* name;
        void (*change)(Widget*);
        const char* heard;
    } cases[] = {
        {"swallows", [](Widget*) {}, "ff"},
        {"does not swallow", [](Widget* w) { w->setSwallows(false); }, "f0f2!"},
        {"disabled, and lets through", [](Widget* w) { w->setEnabled(false); }, "02!"},
        {"disabled, and blocks", [](Widget* w) { w->setSwallows(true); }, ""},
        {"hidden", [](Widget* w) { w->setVisible(false); }, "02!"},
        {"in a hidden parent", [](Widget* w) { w->setVisible(true), w->parent()->setVisible(false); }, "02!"},
        {"shown again", [](Widget* w) { w->setEnabled(true), w->parent()->setVisible(true); }, "ff"},
        {"transparent", [](Widget* w) { w->setOpacity(0); }, "ff"},
        {"takes none", [](Widget* w) { w->setTakesTouches(false); }, "02!"},
    };
    for (const auto& c : cases) {
        c.change(front);
        EXPECT_EQ(press({{100, 100}}), c.heard) << c.name;
    }
    EXPECT_TRUE(behind->isRunning());
}

TEST_F(WidgetTest, AScreenMayCloseInItsButton) {
    struct Screen : Node {
        explicit Screen(int& died) : m_died(died) {}
        ~Screen() override { ++m_died; }
        void close() {
            // The scene holds the only reference, so this lets go of the last one while the
            // button's click is still running. The write that follows needs the click to keep the
            // screen alive until it returns.
            removeFromParent();
            closed = true;  // its members are still there
        }
        bool closed = false;
        int& m_died;
    };
    int died = 0;
    auto* screen = new Screen(died);
    scene->add(screen);
    // Gives up the reference from `new`, so that the scene alone owns the screen.
    screen->release();
    Button* button = place<Button>({100, 100}, screen);
    button->onClick({screen, &Screen::close});
    press({{100, 100}});
    // Exactly once, and no later than the end of the press.
    EXPECT_EQ(died, 1);
}

TEST_F(WidgetTest, ButtonsShowWhatTheyHave) {
    Pixels pixels{40, 20, std::vector<uint8_t>(40 * 20 * 4, 255)};
    ASSERT_TRUE(writePicture("normal.png", pixels));
    ASSERT_TRUE(writePicture("pressed.png", pixels));
    // The third picture is for the disabled state. As its file is missing, the button keeps
    // showing the normal one.
    Button button("normal.png", "pressed.png", "missing.png");
    EXPECT_EQ(button.size(), (Size{20, 10}));
    Sprite* normal = button.picture();
    button.setEnabled(false);
    EXPECT_EQ(button.picture(), normal);
    button.setEnabled(true);
    button.setHighlighted(true);
    EXPECT_NE(button.picture(), normal);
    EXPECT_EQ(Button().picture(), nullptr);
}

TEST_F(WidgetTest, SlidersReadBackExactly) {
    const Ptr<Texture> track = plain(200, 20), thumb = plain(20, 20);
    auto* filled = make<Sprite>(track);
    auto* slider = make<Slider>(make<Sprite>(track), filled, make<Sprite>(thumb));
    slider->setPosition(100, 100);
    scene->add(slider);
    std::vector<float> told;
    slider->onChange({slider, [&](Slider* s, float value) {
                          told.push_back(value);
                          // Sets the value from inside its own change. If each setValue() told the
                          // listener again, this would never end.
                          s->setValue(std::round(value));
                      }});
    slider->setRange(1, 7);
    slider->setValue(3);
    EXPECT_EQ(slider->value(), 3);
    slider->setValue(99);
    EXPECT_EQ(slider->value(), 7);
    // The track of 200 pixels is 100 units wide, and at the highest value all of it is filled.
    EXPECT_FLOAT_EQ(filled->size().width, 100);
    // The track reaches from 50 to 150, so the finger ends on its left end, which is the lowest
    // value.
    press({{60, 100}, {101, 100}, {50, 100}});
    EXPECT_EQ(slider->value(), 1);
    EXPECT_EQ(filled->size().width, 0);
    // The finger lies 4 units beyond the right end. The thumb is 10 wide, so its half reaches 5
    // beyond, and the value stops at the highest.
    press({{154, 100}});
    EXPECT_EQ(slider->value(), 7) << "beside the track, where half of the thumb can lie";

    // A range without width: working out a share of it would divide by zero, and the value must
    // still be 5.
    slider->setRange(5, 5);
    press({{60, 100}, {101, 100}});
    EXPECT_EQ(slider->value(), 5);
}

TEST_F(WidgetTest, EditBoxTellsWhatThePlayerDoes) {
    struct Diary : EditBoxDelegate {
        void editBegan(EditBox*) override { text += "began "; }
        void editChanged(EditBox* box, const std::string& now) override {
            text += now + " ";
            // Setting the same text from inside the change must not tell the delegate again.
            box->setText(now);
        }
        void editEnded(EditBox*) override { text += "ended "; }
        void editReturned(EditBox*) override { text += "returned "; }
        std::string text;
    } diary;
    auto* box = make<EditBox>(Size{100, 20});
    box->setPosition(100, 100);
    box->setDelegate(&diary);
    box->setLimit(3);
    scene->add(box);
    // A text set by the program is not told, which is why the expected words start with "began".
    box->setText("가");
    // Nobody has the keyboard yet, so these keys go nowhere, like those after the line break
    // below.
    app().type("lost");
    app().tap({100, 100});
    // One letter is there and three are allowed, so the last of these three is dropped. Each call
    // of type() is told as one change, whatever its number of keys.
    app().type("나b다");
    app().type("\b\b");
    app().type("c\n");
    app().type("lost");
    EXPECT_EQ(diary.text, "began 가나b 가 가c ended returned ");
    EXPECT_EQ(box->text(), "가c");

    diary.text.clear();
    box->setInput(EditBox::Input::number);
    box->setText("");
    app().tap({100, 100});
    // Letters are left out in a number box, so 12 remains and is told once.
    app().type("a1b2");
    app().tap({300, 300});  // elsewhere
    EXPECT_EQ(diary.text, "began 12 ended returned ");
    app().tap({100, 100});
    // Removing a box while it is edited gives the keyboard back, but the delegate hears neither
    // "ended" nor "returned".
    box->removeFromParent();
    EXPECT_EQ(EditBox::withKeyboard(), nullptr);
    EXPECT_EQ(diary.text, "began 12 ended returned began ");
}

TEST_F(WidgetTest, EditBoxTakesPicturesWholeOrNotAtAll) {
    auto* box = make<EditBox>(Size{100, 20});
    // The limit counts code points. The cook is three of them, woman, joiner and pan, so "Ann" and
    // she would make 6 and she is left out whole. A flag is two and just fits. Backspace takes a
    // whole picture too, and of four flag letters in a row only the last pair.
    box->setLimit(5);
    scene->add(box);
    box->openKeyboard();
    const std::pair<const char*, const char*> cases[] = {
        {"Ann👩‍🍳", "Ann"},    {"Ann🇫🇷", "Ann🇫🇷"}, {"Ann🇫🇷\b", "Ann"}, {"a👍🏽❤️", "a👍🏽❤️"},
        {"a👍🏽❤️\b\b", "a"}, {"🇫🇷🇩🇪\b", "🇫🇷"}};
    for (const auto& [typed, text] : cases) {
        box->setText("");
        app().type(typed);
        EXPECT_EQ(box->text(), text);
    }
}

TEST_F(WidgetTest, AMessageBoxWaitsForATapWhileTheGameGoesOn) {
    place({320, 180});
    showMessageBox("The server is away", "Error");
    frames(1);
    EXPECT_NE(scene->child("messageBox"), nullptr);
    // The tap that closes the box must not reach the widget below, which lies at the same point.
    // Only the next one does.
    EXPECT_EQ(press({{320, 180}}), "");
    EXPECT_EQ(scene->child("messageBox"), nullptr);
    EXPECT_EQ(press({{320, 180}}), "02!");
}
