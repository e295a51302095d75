/*
 * Drives the scrolling list and its picker from outside: cells are made, frames are run, touches
 * go through the app, and the places and flags of the cells are read back. Lists are built through
 * the popup's fillList, so a second filling takes the same path as the first. One kind of cell
 * notes whether it is loaded and which number was tapped, the other makes a child that can be
 * measured. World y grows upward, so the first row of a vertical list lies at its upper edge.
 * Frames have to run before the cells are checked for what is loaded and where it lies.
 */
#include "ui/lists/CellList.h"

#include "World.h"
#include "core/Press.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "ui/UIBasePopup.h"
#include "ui/lists/cUIPickerScroll.h"
#include "ui/lists/cUISCroll.h"

namespace {

// Rows write the number last tapped into one static field that outlives a test, so a check that
// nothing was tapped has to set it to -1 first.
struct RowCell : cUIScrollitem {
    explicit RowCell(int n) : number(n) { setSize({100, 40}); }
    void loadSprite() override { shown = true; }
    void removeSprites() override { shown = false; }
    bool touchEndedWithLocation(Point at) override {
        if (!worldBox().contains(at)) return false;
        tapped = number;
        return true;
    }
    int number;
    bool shown = false;
    static inline int tapped = -1;
};

struct CardCell : cUIScrollitem {
    void loadSprite() override {
        auto* card = make<Node>();
        card->setSize({90, 110});
        card->setPosition(5, 5);
        add(card);
    }
    void removeSprites() override { removeChildren(); }
};

struct PopupRows : UISwallowPopup {
    // Each number equals the index of its cell, so a tapped number can be compared with the row
    // that was asked for.
    CellList* fill(int count, Node* page = nullptr) {
        std::vector<int> numbers;
        for (int i = 0; i < count; ++i) numbers.push_back(i);
        return fillList({.cell = {100, 40}, .visible = 4, .at = {200, 100}, .tab = page}, numbers,
                        [](int n) { return new RowCell(n); });
    }
};

RowCell* cell(CellList* list, int index) { return dynamic_cast<RowCell*>(list->getItemIdx(index)); }

}  // namespace

class CellListTest : public Stage {
protected:
    CellListTest() { scene->add(popup); }
    PopupRows* popup = make<PopupRows>();
};

// Rows are 40 high and four are in view, so the list spans y 100 to 260 and row 0 lies at 220 to
// 260. A tap at y 240 hits its middle; after setItem(30) the same point must hit row 30.
TEST_F(CellListTest, StartsAtItsTopAndLoadsWhatComesIntoView) {
    CellList* list = popup->fill(50);
    frames(2);
    EXPECT_EQ(list->worldBox(), (Rect{200, 100, 100, 160}));
    EXPECT_FLOAT_EQ(cell(list, 0)->worldBox().top(), 260);
    EXPECT_TRUE(cell(list, 3)->shown);
    EXPECT_FALSE(cell(list, 30)->shown);

    engine::app().tap({250, 240});
    EXPECT_EQ(RowCell::tapped, 0);
    list->setItem(30);
    frames(2);
    EXPECT_TRUE(cell(list, 30)->shown);
    engine::app().tap({250, 240});
    EXPECT_EQ(RowCell::tapped, 30);
    RowCell::tapped = -1;
    engine::app().tap({250, 300});  // above the list, where hidden cells lie
    EXPECT_EQ(RowCell::tapped, -1);
}

TEST_F(CellListTest, TakesNoTapsOnceItsPageHasGone) {
    // This reference keeps the page alive after it leaves the popup, so the test can't pass merely
    // because the page was destroyed.
    const Ptr<Node> page = make<Node>();
    popup->add(page);
    popup->fill(50, page);
    frames(2);
    RowCell::tapped = -1;
    page->removeFromParent();
    engine::app().tap({250, 240});
    EXPECT_EQ(RowCell::tapped, -1);
}

TEST_F(CellListTest, ACellRestsUntilItsRequestIsAnswered) {
    int asked = 0;
    Press::Token request;
    auto* row = make<RowCell>(1);
    // The handler keeps the token of its press. While that is held the second onCallFn must not
    // get through; dropping it wakes the cell again.
    row->setCommand({row, [&] {
                         ++asked;
                         request = Press::current();
                     }});
    row->onCallFn();
    row->onCallFn();
    EXPECT_EQ(asked, 1);
    request = nullptr;
    row->onCallFn();
    EXPECT_EQ(asked, 2);
}

TEST_F(CellListTest, KeepsItsPlaceWhenItIsFilledAgain) {
    CellList* list = popup->fill(50);
    list->setItem(10);
    EXPECT_EQ(popup->fill(49), list);
    frames(1);
    EXPECT_EQ(list->getItemCount(), 49);
    EXPECT_EQ(list->currentRow(), 10);
    list->turnTo(1);
    EXPECT_EQ(list->currentRow(), 0) << "another list begins at its top";
    // Two rows fill 80 of the 160 points, yet the first must still end at y 260.
    popup->fill(2);
    frames(1);
    EXPECT_FLOAT_EQ(cell(list, 0)->worldBox().top(), 260);  // a short list hangs from the top
    popup->fill(0);
    frames(1);

    Node* page = make<Node>();
    popup->add(page);
    popup->fill(50, page)->setItem(10);
    EXPECT_EQ(popup->fill(49, page)->currentRow(), 10);
}

TEST_F(CellListTest, APickerRestsOnARowAndActivatesItsCell) {
    auto* picker = make<cUIPickerScroll>(ListLook{.cell = {100, 40}, .visible = 4, .at = {20, 20}});
    scene->add(picker);
    std::vector<int> picked;
    for (int i = 0; i < 5; ++i) {
        auto* row = make<RowCell>(i);
        row->setCommand({row, [&picked, i] { picked.push_back(i); }});
        picker->addItem(row);
    }
    // The finger moves in ten steps and then rests for 20 frames before it lifts, so that the
    // distance decides where the picker stops, not the speed.
    const auto drag = [this](float by) {
        engine::app().touchDown({60, 100});
        for (int i = 1; i <= 10; ++i) {
            engine::app().touchMove({60, 100 + by * static_cast<float>(i) / 10});
            frames(1);
        }
        frames(20);
        engine::app().touchUp();
        frames(120);
    };
    frames(1);
    picker->setItem(4);
    frames(1);
    EXPECT_FLOAT_EQ(cell(picker, 4)->worldBox().y, 80) << "the last one comes to the middle, too";
    EXPECT_TRUE(cell(picker, 3)->shown);
    // The picker spans y 20 to 180, so a chosen row lies at 80 to 120. Ten points are less than
    // half a row: it rolls back to row 4 and runs no command. Row 0 is four rows, or 160 points,
    // away; 170 overshoots by 10, and the picker settles on row 0 and runs its command once.
    drag(-10);
    EXPECT_TRUE(picked.empty()) << "it is back on the row that was chosen";
    drag(-170);
    EXPECT_EQ(picked, std::vector{0});
    EXPECT_FLOAT_EQ(cell(picker, 0)->worldBox().y, 80);
}

TEST_F(CellListTest, ABarUnderItTellsWhichRowComesFirst) {
    engine::files::addSearchPath(builtWorld() / "package/");
    std::vector<Ptr<cUIScrollitem>> cells;
    for (int i = 0; i < 10; ++i) cells.emplace_back(make<RowCell>(i));
    CellList* list = popup->fillList({.cell = {100, 40}, .visible = 4, .at = {20, 100}, .horizontal = true}, cells);
    list->setUseSubScroll(true);
    frames(1);
    // The bar is found as the popup's last child, so nothing else may be added to the popup after
    // setUseSubScroll.
    auto* bar = dynamic_cast<cUISCroll*>(popup->children().back().get());
    ASSERT_TRUE(bar);
    EXPECT_FALSE(bar->isVisible());
    list->setSubScrollVisible(true);
    // With ten cells and four in view, 10 - 4 = 6 is the furthest first row. The drag by -1000
    // goes far past the other end and must stop at row 0.
    list->setItem(6);
    frames(1);
    EXPECT_TRUE(bar->isVisible());
    EXPECT_EQ(bar->getCurrentRange(), 6) << "the last page";
    bar->dragged(-1000);
    bar->dropped();
    EXPECT_EQ(list->currentRow(), 0);
}

TEST_F(CellListTest, AShelfThatIsNotFullShowsWhereMoreWouldLie) {
    // The same popup is filled with each count in turn. One card is padded to four places, none
    // stays none, and nine keep their nine.
    for (const int cards : {1, 4, 0, 9}) {
        CellList* shelf = popup->fillList({.cell = {100, 120}, .visible = 4, .horizontal = true},
                                          std::vector<int>(cards), [](int) { return new CardCell; });
        frames(2);
        const int places = cards == 0 ? 0 : std::max(4, cards);
        ASSERT_EQ(shelf->container()->childCount(), places) << cards;
        if (cards != 1) continue;
        // The fourth place begins at x 300. What fills it has the card's size and its inset of 5,
        // hence 305.
        const Node* last = shelf->container()->childAt(3);
        EXPECT_EQ(last->worldBox(), (Rect{305, 5, 90, 110}));
    }
}
