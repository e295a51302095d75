/*
 * Puts six labels on a honey-coloured ground and expects faintTexts() to name just two, the white
 * one without a rim and the one in the ground's own colour, since the rest either stand out or
 * can't be seen.
 */
#include "core/Engine.h"
#include "engine/Label.h"
#include "engine/Stage.h"
#include "scene/FaintTexts.h"

class FaintTextsTest : public Stage {};

TEST_F(FaintTextsTest, OnlyWhatCanBeSeenAndHardlyReadIsFaint) {
    constexpr Color kHoney{245, 176, 65, 255}, kWhite{255, 255, 255, 255}, kCocoa{57, 32, 12, 255};
    const auto put = [&](const std::string& words, engine::TextStyle style, float y) {
        style.size = 16;
        auto* text = engine::make<Label>(words, style);
        text->setPosition(320, y);
        scene->add(text);
        return text;
    };
    scene->add(engine::make<engine::ColorLayer>(kHoney));
    put("white on honey", {.color = kWhite}, 40);
    put("cocoa on honey", {.color = kCocoa}, 80);
    put("honey on honey", {.color = kHoney}, 120);
    put("white with a rim", {.color = kWhite, .outline = 1, .outlineColor = kCocoa}, 160);
    put("hidden", {.color = kWhite}, 200)->setVisible(false);
    put("covered", {.color = kWhite}, 340);
    // It spans y from 320 to 360 and is added after the label at 340, so it is drawn over it.
    auto* cover = engine::make<engine::ColorLayer>(kCocoa, Size{640, 40});
    cover->setPosition(0, 320);
    scene->add(cover);
    frames(1);

    std::vector<std::string> faint;
    for (const FaintText& text : faintTexts()) faint.push_back(text.words);
    // The names are expected in the order in which the labels were added.
    EXPECT_EQ(faint, (std::vector<std::string>{"white on honey", "honey on honey"}));
    EXPECT_TRUE(faintTexts(1).empty());  // all look as before
}
