/*
 * Sends touches at and around a small sprite and checks which ones count as taps. Each test starts
 * with a new sprite whose handler counts the taps, so the total at the end confirms the single
 * answers.
 */
#include "ui/KivoSpriteTouch.h"

#include "engine/Files.h"
#include "engine/Stage.h"
#include "engine/Texture.h"

// A picture of 10 points at (100, 100), smaller than a finger.
class KivoSpriteTouchTest : public Stage {
protected:
    KivoSpriteTouchTest() {
        engine::writePicture("star.png", {20, 20, std::vector<uint8_t>(20 * 20 * 4, 255)});
        sprite = make<KivoSpriteTouch>();
        sprite->setPicture("star.png");
        sprite->setPosition(100, 100);
        sprite->setTapHandler({sprite, [this] { ++taps; }});
        scene->add(sprite);
    }
    // Whether a touch from here to there is a tap.
    bool isTap(Point from, Point to) {
        engine::app().touchDown(from);
        engine::app().touchMove(to);
        engine::app().touchUp();
        frames(1);
        return sprite->isSelected();
    }
    bool isTap(Point at) { return isTap(at, at); }

    KivoSpriteTouch* sprite;
    int taps = 0;
};

TEST_F(KivoSpriteTouchTest, IsTappedWithinAnAreaThatAFingerHits) {
    // Nine points from the middle is a hit and eleven is not, though the picture itself ends at
    // five. With a minimum size of 0 the picture's own edge counts: 104 is inside, 106 outside.
    EXPECT_TRUE(isTap({109, 91}));
    EXPECT_FALSE(isTap({111, 100}));
    EXPECT_FALSE(isTap({100, 100}, {120, 100})) << "it ends elsewhere";
    EXPECT_FALSE(isTap({120, 100}, {100, 100})) << "it began elsewhere";

    sprite->setMinTouchSize(0);
    EXPECT_TRUE(isTap({104, 100}));
    EXPECT_FALSE(isTap({106, 100}));
    sprite->setMinTouchRect({0, 5, 50, 50});
    EXPECT_FALSE(isTap({120, 120})) << "a number of it is 0";
    sprite->setMinTouchRect({5, 5, 50, 50});
    EXPECT_TRUE(isTap({120, 120}));
    EXPECT_EQ(taps, 3);
}

TEST_F(KivoSpriteTouchTest, TakesNoTapWhileItIsHiddenOrStopped) {
    sprite->setVisible(false);
    EXPECT_FALSE(isTap({100, 100}));
    // Forcing lets a hidden sprite take taps, but a stop outweighs it.
    sprite->setForceTouch();
    EXPECT_TRUE(isTap({100, 100}));
    sprite->setTouchStop(true);
    EXPECT_FALSE(isTap({100, 100}));
    EXPECT_EQ(taps, 1);
}
