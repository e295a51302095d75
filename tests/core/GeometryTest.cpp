/*
 * Nodes are put at known places in a scene, and the rectangles and hit tests computed from them
 * are compared with numbers worked out by hand. The last two tests cover trees: pausing must reach
 * the children, and an animation must remove the sprite it added when it goes.
 */
#include "core/KivoAnimation.h"
#include "core/KivoNodeUtils.h"
#include "core/KivoUtility.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "engine/Touch.h"

class GeometryTest : public Stage {
protected:
    // The position is that of the anchor, so by default it is the middle: a 40 x 40 box at (100,
    // 100) covers 80 to 120.
    Node* box(Size size, Point at, Point anchor = {0.5f, 0.5f}) {
        auto* node = make<Node>();
        node->setSize(size);
        node->setAnchor(anchor);
        node->setPosition(at);
        scene->add(node);
        return node;
    }
};

TEST_F(GeometryTest, SmallSpritesGetALargerBoxAroundTheirMiddle) {
    const Node* sprite = box({40, 40}, {100, 100});
    EXPECT_EQ(KivoUtility::getRect(sprite), Rect(80, 80, 40, 40));
    // The minimum of 60 grows the box around its middle. getRectLabel adds 10 in total, 5 on each
    // side, while RectMakeBySprite doubles the size but keeps the corner at (80, 80).
    EXPECT_EQ(KivoUtility::getRect(sprite, 60), Rect(70, 70, 60, 60));
    EXPECT_EQ(KivoUtility::getRectLabel(sprite, 10), Rect(75, 75, 50, 50));
    EXPECT_EQ(KivoUtility::RectMakeBySprite(sprite, 2), Rect(80, 80, 80, 80));
    EXPECT_EQ(KivoUtility::getRect(nullptr, 60), Rect());
    EXPECT_TRUE(KivoUtility::PtInRect(sprite, {120, 120}));
    EXPECT_FALSE(KivoUtility::PtInRect(sprite, {121, 120}));
    Touch touch;
    touch.point = {129, 100};
    // The sprite ends at 120, yet a touch at 129 counts. A size change of -2 is enough to shut it
    // out.
    EXPECT_TRUE(KivoUtility::AreaTouchCheck(touch, sprite, {}));
    EXPECT_FALSE(KivoUtility::AreaTouchCheck(touch, sprite, {-2, 0}));
}

TEST_F(GeometryTest, ATurnedNodeIsHitWithinItsOutline) {
    Node* node = box({100, 100}, {200, 200});
    // Turned by 45 degrees, the corners lie about 70.7 from the middle, so the right one is near
    // 270. The point (245, 245) is 45 + 45 = 90 away along the axes and falls outside the outline,
    // though the unturned square contains it.
    node->setRotation(45);
    EXPECT_TRUE(KivoNodeUtils::isPointInside(node, {265, 200}, true));   // its right corner
    EXPECT_FALSE(KivoNodeUtils::isPointInside(node, {245, 245}, true));
    EXPECT_TRUE(KivoNodeUtils::isPointInside(node, {245, 245}, false));
    // The factors widen the unturned box around its middle: 200 wide from 100, 100 high from 150.
    EXPECT_EQ(KivoNodeUtils::getBoundingBoxInWorld(node, 2, 1), Rect(100, 150, 200, 100));
    EXPECT_FALSE(KivoNodeUtils::containsPoint(KivoNodeUtils::getPolygon(node), Rect(0, 0, 400, 400)));
    EXPECT_FALSE(KivoNodeUtils::containsPoint({}, Point{200, 200}));
}

TEST_F(GeometryTest, ATreePausesWhole) {
    Node* parent = box({10, 10}, {0, 0});
    auto* child = make<Node>();
    parent->add(child);
    int ticks = 0;
    // The timer belongs to the child while the pause is given to the parent, so zero ticks show
    // that it was passed down.
    child->every(0, {child, [&ticks] { ++ticks; }});
    KivoNodeUtils::recursivePause(parent);
    frames(3);
    EXPECT_EQ(ticks, 0);
    KivoNodeUtils::recursiveResume(parent);
    frames(3);
    EXPECT_GT(ticks, 0);
}

TEST_F(GeometryTest, AnAnimationTakesItsSpriteAlong) {
    engine::files::makeFolder("EN");
    engine::files::addSearchPath(".");
    engine::writePicture("EN/strip.png", {16, 2, std::vector<uint8_t>(16 * 2 * 4, 255)});
    Node* parent = box({10, 10}, {0, 0});
    {
        // The inner block ends the animation's life, and the sprite must leave the parent with it.
        auto animation = Ptr<KivoAnimation>::adopt(new KivoAnimation);
        animation->startAnimation(0);  // without a picture: nothing
        animation->initAnimation(parent, "strip", {5, 5}, 8, 0.1f);
        animation->startAnimation(3);
        ASSERT_EQ(parent->childCount(), 1u);
        EXPECT_EQ(parent->childAt(0)->z(), 450);
        EXPECT_EQ(parent->childAt(0)->runningActions(), 1);
    }
    EXPECT_EQ(parent->childCount(), 0u);
}
