/*
 * Checks small pieces of the interface one by one: the sorting menu, a line of coloured texts, the
 * caption of a disabled button and a bubble that hides after a time. The tests share nothing but
 * the stage.
 */
#include "engine/Label.h"
#include "engine/Stage.h"
#include "engine/Widget.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/MultiColorLabelLayer.h"
#include "ui/lists/SortButton.h"

class SmallPartsTest : public Stage {};

// The child at index 0 shows the current choice, and a tap on it opens the list. Taking the third
// turns A, B, C into C, B, A, so the same place holds A the next time.
TEST_F(SmallPartsTest, AChoiceChangesPlacesWithTheOneThatWasTaken) {
    std::string taken;
    auto* sort = make<SortButton>();
    for (const char* name : {"A", "B", "C"}) sort->addButton({sort, [&taken, name] { taken = name; }}, name);
    sort->show(scene, 1);
    const auto button = [&](size_t i) { return dynamic_cast<engine::Button*>(sort->childAt(i)); };
    for (size_t i = 0; i < 3; ++i) button(i)->setSize({100, 40});
    // The buttons are 40 high and lie at y 300, 260 and 220, so they don't overlap and a tap on a
    // middle hits one of them.
    for (size_t i = 0; i < 3; ++i) button(i)->setPosition(200, 300 - 40.f * static_cast<float>(i));
    const auto tap = [&](size_t i) { engine::app().tap(button(i)->worldBox().middle()), frames(1); };

    tap(0);
    EXPECT_TRUE(sort->isListVisible());
    EXPECT_EQ(taken, "");
    tap(2);
    EXPECT_EQ(taken, "C");
    EXPECT_FALSE(sort->isListVisible());
    EXPECT_EQ(button(0)->title()->text(), "C");
    EXPECT_EQ(button(2)->title()->text(), "A");
    tap(0);
    tap(2);
    EXPECT_EQ(taken, "A");
    tap(0);
    engine::app().tap({20, 20});
    EXPECT_FALSE(sort->isListVisible()) << "a tap elsewhere closes it";
    EXPECT_EQ(taken, "A");
}

TEST_F(SmallPartsTest, ALineGrowsWithItsPieces) {
    auto* line = make<MultiColorLabelLayer>();
    line->AddColorString("Mina", engine::kWhite, 12)->AddColorString(" Lv.3", engine::kWhite, 12);
    const float before = line->size().width;
    // The second piece begins where the first ends, so a longer first text has to push it to the
    // right and widen the line.
    const float second = line->childAt(1)->position().x;
    EXPECT_FLOAT_EQ(second, line->childAt(0)->size().width);
    line->setLabelStringByIndex(0, "Philomena");
    EXPECT_GT(line->size().width, before);
    EXPECT_GT(line->childAt(1)->position().x, second);
    // There are two pieces, so index 2 is past the end and must do no harm.
    line->setLabelStringByIndex(2, "nobody");
    line->clearLayer();
    EXPECT_FLOAT_EQ(line->size().width, 0);
}

TEST_F(SmallPartsTest, TheWordsOfAButtonArePaleWhileItIsOff) {
    constexpr Color kCocoa{57, 32, 12, 255};
    auto* button = make<cUIButton>();
    auto* words = make<Label>("Send it!", engine::TextStyle{.color = kCocoa});
    button->add(words);
    scene->add(button);
    // Switching off twice must not take the pale colour for the real one; a single switch back on
    // has to restore the brown.
    for (int i = 0; i < 2; ++i) button->setEnable(false);
    EXPECT_GT(words->style().color.r, 200);
    button->setEnable(true);
    EXPECT_EQ(words->style().color, kCocoa);
}

TEST_F(SmallPartsTest, ABubbleShowsForAWhileWhetherItWasHiddenOrIsNew) {
    for (const bool wasShown : {true, false}) {
        auto* bubble = make<Node>();
        bubble->setVisible(wasShown);
        scene->add(bubble);
        showFor(bubble, 1);
        // Ten frames of 0.05 make half a second, and twelve more make 1.1 in all. Had the second
        // call started the time afresh, just 0.6 of its second would have passed and the bubble
        // would still show.
        frames(10, 0.05f);
        showFor(bubble, 1);                        // keeps its time
        EXPECT_TRUE(bubble->isVisible());
        frames(12, 0.05f);
        EXPECT_FALSE(bubble->isVisible()) << wasShown;
    }
}
