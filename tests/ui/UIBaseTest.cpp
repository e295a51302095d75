/*
 * Builds popups from small layouts written to disk and tests them by touch. Loading a layout calls
 * createControl for its elements, which makes the buttons, texts and menus under the names that
 * element() looks up. Handlers run as frames pass and not within the touch, so taps are followed
 * by frames() before anything is checked. A handler may keep the token of its press, and its
 * button then rests until the token is dropped.
 */
#include <functional>

#include "core/Press.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Scene.h"
#include "engine/Stage.h"
#include "engine/Texture.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/UIBase.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/SortButton.h"

namespace {

// The layout is awkward on purpose: the button stands before the background it is to be put on,
// one element has no id, and one names a picture that does not exist. It is measured in pixels,
// two to a point.
constexpr const char* kLayout = R"(<scene width="1280" height="720">
    <e id="btn_buy" img="plate" openglX="200" openglY="100"/>
    <e img="plate" openglX="0" openglY="0"/>
    <e type="label" id="txt" x="400" y="250" size="28" color="#39200C" txt="Fresh bread"/>
    <e id="bg" img="plate" openglX="40" openglY="60"/>
    <e id="btn_sell" img="plate" openglX="600" openglY="100"/>
    <e id="btn_away" img="missing" openglX="0" openglY="0"/>
</scene>)";

// A numbered row of buttons with their captions, and a menu above it.
struct PopupShelf : UISwallowPopup {
    // Loading calls createControl from within the constructor. The fields already have their
    // initial values by then, so what it stores is not overwritten; an override in a class derived
    // from this one would not be reached.
    PopupShelf() { load("shelf.xml"); }
    void createControl(UIResource* r) override {
        switch (hashStr(r->name())) {
            // Elements whose ids differ just in their number share this case. The number is copied
            // into the handler, which runs long after the layout was read.
            case hashStr("btn_slot"): addButton(r, "Take", {this, [this, i = r->number()] { taken = i; }}); break;
            case hashStr("note"): addText(this, "Fresh", points(10, 10)); break;
            case hashStr("btn_sort"): menu = addMenu(r, {"Name", "Price"}, {this, [this](int i) { order = i; }}); break;
        }
    }
    SortButton* menu = nullptr;
    int taken = -1, order = -1;
};

struct PopupBread : UISwallowPopup {
    PopupBread() { load("bread.xml"); }
    void createControl(UIResource* r) override {
        // The id is noted before the control is made, so an element that is asked for on the way
        // appears right after the one that needed it.
        order += r->id + " ";
        switch (hashStr(r->id)) {
            // The background has not had its turn yet, so element() has to build it here, and the
            // layout must not build it again later.
            case hashStr("btn_buy"): buy = makeButton("btn_buy", {this, &PopupBread::onBuy}, element("bg")); break;
            case hashStr("btn_sell"): sell = makeButton("btn_sell", {this, [this] { ++sold; }}, this); break;
            case hashStr("bg"): createSprite("bg"); break;
            case hashStr("txt"): label = createLabel("txt"); break;
            case hashStr("btn_away"): away = makeButton("btn_away", {}, this); break;
        }
    }
    void onBuy() {
        ++bought;
        // Keeping the token leaves this button at rest after its first tap. The other button keeps
        // none and can be pressed again at once.
        request = Press::current();
    }
    std::string order;
    cUIButtonAction *buy = nullptr, *sell = nullptr, *away = nullptr;
    Label* label = nullptr;
    int bought = 0, sold = 0;
    Press::Token request;  // as one that is not answered yet
};

// The two slots write their number in two ways, with and without an underscore; both must come out
// as btn_slot.
constexpr const char* kShelf = R"(<scene width="1280" height="720">
    <e id="btn_sort" img="plate" openglX="200" openglY="600"/>
    <e id="btn_slot3" img="plate" openglX="200" openglY="100"/>
    <e id="note" img="plate" openglX="0" openglY="0"/>
    <e id="btn_slot_12" img="plate" openglX="600" openglY="100"/>
</scene>)";

}  // namespace

class UIBaseTest : public Stage {
protected:
    UIBaseTest() {
        engine::Pixels plate{40, 40, std::vector<uint8_t>(40 * 40 * 4, 255)};
        engine::files::makeFolder("EN/UI_Resources_Q/Image_Common");
        engine::writePicture("EN/plate.png", plate);
        engine::writePicture("EN/UI_Resources_Q/Image_Common/btn_drop_down.png", plate);
        engine::files::write("EN/bread.xml", kLayout);
        engine::files::write("EN/shelf.xml", kShelf);
        engine::files::addSearchPath(".");
    }
    static Point middle(Node* node) { return node->worldBox().middle(); }
};

TEST_F(UIBaseTest, BuildsALayoutWhateverTheOrderOfItsElements) {
    auto* popup = make<PopupBread>();
    // The background comes second because the first button asked for it, and it comes once. The
    // element without an id is not in the row.
    EXPECT_EQ(popup->order, "btn_buy bg txt btn_sell btn_away ");
    EXPECT_EQ(popup->size(), (Size{640, 360}));
    ASSERT_TRUE(popup->buy);
    EXPECT_EQ(popup->buy->parent(), popup->element("bg"));
    EXPECT_EQ(popup->away, nullptr);
    // Halved, x 400 gives 200. A text's y is counted from the top, so (720 - 250) / 2 = 235, and
    // the size of 28 becomes 14.
    EXPECT_EQ(popup->label->position(), (Point{200, 235}));
    EXPECT_EQ(popup->label->style().size, 14);
}

TEST_F(UIBaseTest, RunsOneHandlerAFrameAndLetsAButtonRestUntilItsRequestIsAnswered) {
    auto* popup = make<PopupBread>();
    scene->add(popup);
    engine::app().touchDown(middle(popup->buy), 0);  // with both thumbs
    engine::app().touchDown(middle(popup->sell), 1);
    // Both fingers lift within one frame, yet just one handler may run in it; the other follows a
    // frame later.
    for (const int finger : {0, 1}) engine::app().touchUp(finger);
    frames(1);
    EXPECT_EQ(popup->bought + popup->sold, 1);
    frames(1);
    EXPECT_EQ(popup->bought + popup->sold, 2);

    // The first purchase still holds its token, so this tap changes nothing. The same tap counts
    // once the token is dropped.
    engine::app().tap(middle(popup->buy));
    frames(2);
    EXPECT_EQ(popup->bought, 1);
    popup->request = nullptr;
    engine::app().tap(middle(popup->buy));
    frames(2);
    EXPECT_EQ(popup->bought, 2);
}

TEST_F(UIBaseTest, AButtonForgetsACancelledPressAndSleepsOnAHiddenPage) {
    auto* popup = make<PopupBread>();
    scene->add(popup);
    engine::app().touchDown(middle(popup->buy));
    frames(1);
    EXPECT_GT(popup->buy->scaleX(), 1);
    // The finger is not lifted here: the pause itself has to cancel the press, or the button would
    // stay enlarged.
    engine::app().pause();  // the game goes to the background
    engine::app().resume();
    frames(2);
    EXPECT_EQ(popup->buy->scaleX(), 1);

    // The button itself remains visible, but it lies on the background, so hiding that must keep
    // taps from it. A count of 0 also shows that the cancelled press did not run late.
    popup->element("bg")->setVisible(false);
    engine::app().tap(middle(popup->buy));
    frames(2);
    EXPECT_EQ(popup->bought, 0);
}

TEST_F(UIBaseTest, TwoThumbsPressTwoButtonsInTheirOrder) {
    auto* popup = make<PopupBread>();
    scene->add(popup);
    engine::App& app = engine::app();
    for (int taps = 1; taps <= 3; ++taps) {
        app.touchDown(middle(popup->sell), 0);
        frames(1);
        app.touchDown(middle(popup->buy), 1);
        // A third finger lands on the button that the first one holds. Lifting it must not count
        // as a tap of its own, so the sales grow by one a round.
        app.touchDown(middle(popup->sell), 2);  // nor does it grow once more
        frames(1);
        app.touchUp(2);
        frames(1);
        // Both lift in the same frame, the seller first. In round one this gives sold 1 and bought
        // 0, and a frame later 1 and 1.
        app.touchUp(0);
        app.touchUp(1);
        frames(1);
        EXPECT_EQ(popup->sold, taps);
        EXPECT_EQ(popup->bought, taps - 1) << "the later one waits for the next frame";
        frames(1);
        EXPECT_EQ(popup->bought, taps);
        // Without this the buying button would still be at rest in the next round.
        popup->request = nullptr;
        for (const Node* button : {popup->sell, popup->buy}) EXPECT_EQ(button->scaleX(), 1);
    }
}

TEST_F(UIBaseTest, WhatGoesFromUnderTheFingerIsNotTapped) {
    auto* popup = make<PopupBread>();
    scene->add(popup);
    Node* page = popup->element("bg");
    // The page is hidden the first time and covered by another popup the second. That popup stays
    // in the scene, so its way has to come last.
    const std::function<void()> ways[] = {[&] { page->setVisible(false); }, [&] { scene->add(make<PopupShelf>(), 1); }};
    for (const auto& goes : ways) {
        engine::app().touchDown(middle(popup->buy));
        frames(1);
        goes();
        frames(1);
        // The finger lifts where it went down, so the position alone would make this a tap.
        engine::app().touchUp();
        frames(2);
        EXPECT_EQ(popup->bought, 0);
        EXPECT_EQ(popup->buy->scaleX(), 1);
        page->setVisible(true);
    }
}

TEST_F(UIBaseTest, WhateverALayoutAsksForIsFoundByItsName) {
    auto* popup = make<PopupShelf>();
    EXPECT_EQ(popup->element("btn_sort"), popup->menu);
    EXPECT_TRUE(popup->element<cUIButton>("btn_slot3"));
    EXPECT_TRUE(popup->element<Label>("note")) << "it is only a text";
    // An unknown name gives null and leaves a line in the log that names the layout and the
    // element.
    EXPECT_FALSE(popup->element("btn_slot4"));
    EXPECT_TRUE(engine::logHas("EN/shelf.xml has no element btn_slot4"));
}

TEST_F(UIBaseTest, AButtonHasOneCaptionThatFits) {
    auto* popup = make<PopupShelf>();
    auto* button = popup->element<cUIButton>("btn_slot3");
    const Label* caption = button->label();
    // The same label is used again, so the button keeps one child. A long caption is scaled down
    // to the button's width, and a short one goes back to its full scale.
    button->setLabelString("Taken, and never to be given back");
    EXPECT_EQ(button->childCount(), 1u);
    EXPECT_EQ(button->label(), caption);
    EXPECT_LE(caption->worldBox().width, button->worldBox().width);
    button->setLabelString("T");
    EXPECT_EQ(caption->scaleX(), 1);
}

TEST_F(UIBaseTest, CountsThePopupsThatAreAlive) {
    // The count is shared by the whole program, so it is compared with what it was before.
    const int before = UIBasePopup::popupCount;
    auto* popup = make<PopupBread>();
    scene->add(popup);
    EXPECT_EQ(UIBasePopup::popupCount, before + 1);
    popup->BackToGamePlay();
    // Closing twice must lower the count once.
    popup->BackToGamePlay();
    frames(1);
    EXPECT_EQ(UIBasePopup::popupCount, before);
}

TEST_F(UIBaseTest, TellsNumberedElementsApart) {
    struct Case {
        const char *id, *name;
        int number;
    };
    // A number counts when it stands at the end, and one underscore before it goes with it. Digits
    // in the middle stay in the name, as does an underscore with nothing after it. Digits that
    // don't fit an int are cut from the name but give -1, the same as no number.
    for (const Case& c : {Case{"btn_slot3", "btn_slot", 3}, Case{"btn_slot_12", "btn_slot", 12},
                          Case{"btn_buy", "btn_buy", -1}, Case{"tab3_top", "tab3_top", -1}, Case{"bar_", "bar_", -1},
                          Case{"7", "", 7}, Case{"id99999999999", "id", -1}, Case{"", "", -1}}) {
        SpriteResource element;
        element.id = c.id;
        EXPECT_EQ(element.name(), c.name) << c.id;
        EXPECT_EQ(element.number(), c.number) << c.id;
    }
    auto* popup = make<PopupShelf>();
    scene->add(popup);
    engine::app().tap(middle(popup->element("btn_slot_12")));
    frames(2);
    EXPECT_EQ(popup->taken, 12);
}

TEST_F(UIBaseTest, AMenuChoosesUntilItsScreenLeaves) {
    auto* popup = make<PopupShelf>();
    scene->add(popup);
    // The first tap opens the menu and the second takes what lies at the given place, which is not
    // the number of the entry.
    const auto choose = [&](size_t i) {
        for (size_t one : {size_t{0}, i}) engine::app().tap(middle(popup->menu->childAt(one))), frames(1);
    };
    choose(1);
    EXPECT_EQ(popup->order, 1);
    // After the first choice the two entries have changed places, so place 1 now holds entry 0.
    // The third round would bring 1 again, and staying at 0 shows that a leaving screen ignores
    // the menu.
    choose(1);
    EXPECT_EQ(popup->order, 0);
    popup->setLeaving(true);
    choose(1);
    EXPECT_EQ(popup->order, 0);
}

TEST_F(UIBaseTest, AWindowLiesAboveTheShadeThatItCasts) {
    scene->add(make<engine::ColorLayer>(engine::kWhite));
    const auto light = [&](Point at) {
        frames(20);
        engine::app().savePicture("stage.png");
        const engine::Pixels seen = engine::readPicture("stage.png");
        // The picture has two pixels to a point and its rows run from the top, so y is turned
        // over: in a picture 720 high, the point (600, 20) is read at column 1200, row 679.
        return seen.at(static_cast<int>(at.x) * 2, seen.height - 1 - static_cast<int>(at.y) * 2).r;
    };
    const Point beside{600, 20};
    ASSERT_EQ(light(beside), 255);
    auto* popup = make<PopupBread>();
    scene->add(popup);
    // The white floor beside the window must grow darker while the white plate in it stays at 255,
    // so the shade lies between the two. Once the popup is leaving, the floor is bright again
    // although the popup was not removed here.
    EXPECT_LT(light(beside), 200);
    EXPECT_EQ(light(middle(popup->element("bg"))), 255);
    popup->setLeaving(true);
    EXPECT_EQ(light(beside), 255);
}
