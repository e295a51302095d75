/*
 * Draws nodes into small pictures and compares single pixels with the colors that should be there.
 * A point is two pixels, so a picture of 20 points has 40 pixels a side, and its pixel rows count
 * from the top while points count from the bottom. A node put into the middle therefore has its
 * center at pixel 20, 20. The patterns are chosen so that a shift, a flip or a color mixed in from
 * next to it shows at the places looked at.
 */
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Sprite.h"
#include "engine/Value.h"

using namespace engine;

namespace {

Sprite* picture(const Pixels& pixels) {
    return make<Sprite>(make<Texture>(pixels));
}

// Puts a node's middle into the middle of a picture 20 points wide and high.
Pixels inTheMiddle(Node* node, Color background = kBlack) {
    node->setPosition(10, 10);
    return drawn(node, 20, 20, background);
}

}  // namespace

TEST(Sprite, ShowsAllOfAnotherPictureAndKeepsItsChildrenAndPlace) {
    printLog(false);
    Sprite* sprite = picture(plain(8, 8, kRed));
    sprite->setPosition(3, 4);
    sprite->add(make<Node>());
    sprite->setCrop({0, 0, 1, 4});
    EXPECT_EQ(sprite->size(), (Size{1, 4}));

    sprite->setPicture(make<Texture>(plain(20, 10, kBlue)));
    // The crop of the earlier picture is forgotten: all 20 by 10 pixels show, which are 10 by 5
    // points.
    EXPECT_EQ(sprite->size(), (Size{10, 5}));
    EXPECT_EQ(sprite->position(), (Point{3, 4}));
    EXPECT_EQ(sprite->childCount(), 1u);

    sprite->setPictureWithin(make<Texture>(fourColors(200, 100)), {8, 8});
    EXPECT_EQ(sprite->size(), (Size{8, 8}));
    const Pixels photo = inTheMiddle(sprite);
    // The square covers pixels 12 to 27 both ways. Had the wide picture been fitted in with its
    // shape kept, it would fill rows 16 to 23 and leave this place black.
    EXPECT_TRUE(near(photo.at(13, 13), kRed));
    EXPECT_TRUE(near(photo.at(26, 26), kWhite));
    EXPECT_TRUE(near(photo.at(30, 20), kBlack));

    EXPECT_FALSE(sprite->setPicture("nowhere"));
    // A picture that cannot be found leaves the sprite with a texture to draw.
    EXPECT_TRUE(sprite->texture());
}

TEST(Sprite, StandsTurnedScaledAndFlipped) {
    const auto upperLeft = [](void (*change)(Sprite&)) {
        Sprite* sprite = picture(fourColors(16, 16));
        change(*sprite);
        // The sprite covers pixels 12 to 27, so this is the middle of its upper left quarter.
        // Unchanged it is red, with green to its right, blue below and white across, and the color
        // found tells which quarter has come here.
        return inTheMiddle(sprite).at(16, 16);
    };
    EXPECT_TRUE(near(upperLeft([](Sprite&) {}), kRed));
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setFlipX(true); }), kGreen));
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setFlipY(true); }), kBlue));
    // A turn of 90 goes clockwise and brings the lower left quarter up.
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setRotation(90); }), kBlue));
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setScale(-1, -1); }), kWhite));
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setColor({100, 0, 0}); }), {100, 0, 0, 255}));
    // Over black, 51 of 255 leaves a fifth of the red: 51.
    EXPECT_TRUE(near(upperLeft([](Sprite& s) { s.setOpacity(51); }), {51, 0, 0, 255}));
}

// A gauge is cropped again and again, here within the lower right quarter of a sheet.
TEST(Sprite, CropsWithinItsOwnFrame) {
    Sprite* gauge = make<Sprite>(cut(make<Texture>(fourColors(16, 16)), 2, 2)[3]);
    EXPECT_EQ(gauge->size(), (Size{4, 4}));
    // The widths grow after starting at 0, so each crop must be measured from the frame and not
    // from the crop before it.
    for (const float width : {0.0f, 1.0f, 3.0f, 4.0f}) {
        gauge->setCrop({0, 0, width, 4});
        EXPECT_EQ(gauge->size().width, width);
        gauge->setAnchor({0, 0});
        const Pixels shown = drawn(gauge, 8, 8);
        // At width 3 the pixels 0 to 5 are white and the others black.
        for (int x = 0; x < 12; ++x) EXPECT_TRUE(near(shown.at(x, 12), x < width * 2 ? kWhite : kBlack)) << x;
    }
}

TEST(Sprite, KeepsTheClearBorderThatASheetHasTrimmed) {
    auto* frame = make<Frame>(make<Texture>(plain(4, 4, kRed)), Rect(0, 0, 4, 4), Point{6, 8}, Size{16, 20});
    Sprite* sprite = make<Sprite>(frame);
    EXPECT_EQ(sprite->size(), (Size{8, 10}));
    for (const bool flipped : {false, true}) {
        sprite->setFlipX(flipped);
        const Pixels shown = inTheMiddle(sprite);  // the picture's middle is 3 points right of and 4 above the box's
        // 3 points are 6 pixels and 4 are 8, so the picture's middle is at 20 + 6 = 26 across and
        // 20 - 8 = 12 down; flipped, it is at 20 - 6 = 14.
        EXPECT_TRUE(near(shown.at(flipped ? 14 : 26, 12), kRed));
        EXPECT_TRUE(near(shown.at(flipped ? 26 : 14, 12), kBlack));
        // In points from the box's lower left corner: its middle 4, 5 moved by 3, 4 gives 7, 9,
        // and flipped 1, 9.
        EXPECT_EQ(sprite->alphaAt({flipped ? 1.0f : 7.0f, 9}), 255);
        EXPECT_EQ(sprite->alphaAt({4, 5}), 0);
    }
}

TEST(Sprite, HasNoDarkFringesAndTakesNothingFromItsNeighbours) {
    // White on clear, and below it a white cell between two black ones. Drawn over white, neither
    // may leave a trace, though size and angle make the edges fall between pixels. A darker one
    // would come from the clear pixels' color or from the cell next door.
    const Pixels island =
        painted(12, 12, [](int x, int y) { return x > 3 && x < 8 && y > 3 && y < 8 ? kWhite : kClear; });
    const Pixels strip = painted(12, 12, [](int x, int) { return x > 3 && x < 8 ? kWhite : kBlack; });
    for (Sprite* sprite : {picture(island), make<Sprite>(cut(make<Texture>(strip), 3, 1)[1])}) {
        sprite->setScale(2.3f);
        sprite->setRotation(20);
        const Pixels shown = inTheMiddle(sprite, kWhite);
        for (int y = 0; y < shown.height; ++y)
            for (int x = 0; x < shown.width; ++x) ASSERT_TRUE(near(shown.at(x, y), kWhite)) << x << " " << y;
    }
}

TEST(Sprite, LooksTheSameDrawnIntoATextureFirst) {
    const auto half = [] { return picture(plain(8, 8, {200, 100, 0, 128})); };
    // About half of each: 200, 100, 0 over blue gives roughly 100, 50, 127. Going through a
    // texture must not apply the opacity twice.
    const Color direct = inTheMiddle(half(), kBlue).at(20, 20);
    auto* texture = make<RenderTexture>(20, 20);
    Sprite* inside = half();
    inside->setPosition(10, 10);
    texture->drawNode(inside);
    EXPECT_TRUE(near(texture->texture()->pixels().at(20, 20), {200, 100, 0, 128}));
    EXPECT_TRUE(near(inTheMiddle(texture, kBlue).at(20, 20), direct));
    for (const char* name : {"saved.png", "saved.jpg"}) {
        ASSERT_TRUE(texture->save(name));
        Color saved = readPicture(name).at(20, 20);
        // A JPEG has no alpha, so alpha is left out of the comparison, and the wider tolerance is
        // for its losses.
        saved.a = 255;
        EXPECT_TRUE(near(saved, {200, 100, 0, 255}, 5)) << name;
    }

    Sprite* light = half();
    light->setBlend(Blend::additive);
    // The blue beneath stays whole, and half of the sprite's color is added to it.
    EXPECT_TRUE(near(inTheMiddle(light, kBlue).at(20, 20), {100, 50, 255, 255}));
    EXPECT_TRUE(near(inTheMiddle(light, kClear).at(20, 20), {200, 100, 0, 128}));
}

TEST(Drawing, GoesToTheCardInOneCallForNeighboursOfOneTexture) {
    auto* batch = make<SpriteBatch>(make<Texture>(fourColors(16, 16)));
    const auto frames = cut(batch->texture(), 2, 2);
    for (int i = 0; i < 400; ++i) batch->add(make<Sprite>(frames[static_cast<size_t>(i % 4)]));
    renderer().beginFrame();
    batch->visit(renderer(), {});
    renderer().endFrame();
    // Four different frames, but one texture, so 400 sprites need a single call.
    EXPECT_EQ(renderer().drawCalls(), 1);
}

TEST(Drawing, FillsHollowShapesAndDrawsLinesAndBoxes) {
    auto* drawing = make<Drawing>();
    // The corner at 8, 4 cuts a notch into the upper side. Pixel 16, 20 is the point 8, 10 within
    // it and must stay black, while red stands on both sides of it.
    drawing->shape({{0, 0}, {16, 0}, {16, 16}, {8, 4}, {0, 16}}, kRed);
    // The border lies within the box's 10 points: pixel 1 is blue, and pixel 20, just past the
    // right edge, is black.
    drawing->box({0, 17, 10, 3}, kGreen, 1, kBlue);
    drawing->line({15, 19}, {19, 19}, kWhite, 2);
    const Pixels shown = drawn(drawing, 20, 20);
    const struct {
        int x, y;
        Color color;
    } cases[] = {{16, 36, kRed}, {3, 20, kRed}, {29, 20, kRed},  {16, 20, kBlack},
                 {8, 3, kGreen}, {1, 3, kBlue}, {33, 2, kWhite}, {20, 3, kBlack}};
    for (const auto& c : cases) EXPECT_TRUE(near(shown.at(c.x, c.y), c.color)) << c.x << " " << c.y;
}

TEST(NinePatch, KeepsItsCornersWhileItsMiddleStretches) {
    const Pixels frame = painted(12, 12, [](int x, int y) {
        return (x < 4 || x > 7) && (y < 4 || y > 7) ? kRed : x < 4 || x > 7 || y < 4 || y > 7 ? kGreen : kBlue;
    });
    auto* panel = make<NinePatch>(make<Frame>(make<Texture>(frame), Rect(0, 0, 12, 12)));
    EXPECT_EQ(panel->size(), (Size{6, 6}));
    // 15 by 20 points are 30 by 40 pixels, which cover columns 5 to 34 and all rows. The corners
    // keep their 4 pixels, so columns 5 to 8 and 31 to 34 belong to the sides.
    panel->setSize({15, 20});
    const Pixels shown = inTheMiddle(panel);
    for (int y = 0; y < 40; ++y)
        for (int x = 5; x < 35; ++x) {
            const bool sideX = x < 9 || x > 30, sideY = y < 4 || y > 35;
            ASSERT_TRUE(near(shown.at(x, y), sideX && sideY ? kRed : sideX || sideY ? kGreen : kBlue)) << x << " " << y;
        }
    panel->setSize({2, 0});  // smaller than its corners
    // Just has to get through; nothing is compared.
    inTheMiddle(panel);
}

TEST(ProgressTimer, ShowsABarOrAPie) {
    using Kind = ProgressTimer::Kind;
    // Which quarters of the picture show: upper left, upper right, lower left, lower right.
    const struct {
        Kind kind;
        float percent;
        Point midpoint, rate;
        bool reversed;
        const char* quarters;
    } cases[] = {
        {Kind::bar, 50, {0, 0.5f}, {1, 0}, false, "x-x-"},   {Kind::bar, 50, {1, 0.5f}, {1, 0}, false, "-x-x"},
        {Kind::bar, 50, {0, 0}, {}, false, "x-x-"},
        {Kind::bar, 50, {0.5f, 0}, {0, 1}, false, "--xx"},   {Kind::bar, 250, {0, 0}, {1, 1}, false, "xxxx"},
        {Kind::bar, -5, {0, 0}, {1, 0}, false, "----"},      {Kind::radial, 25, {0.5f, 0.5f}, {}, false, "-x--"},
        {Kind::radial, 25, {0.5f, 0.5f}, {}, true, "x---"},  {Kind::radial, 75, {0.5f, 0.5f}, {}, false, "-xxx"},
        {Kind::radial, 100, {0.5f, 0.5f}, {}, true, "xxxx"},
    };
    for (const auto& c : cases) {
        auto* timer = make<ProgressTimer>(picture(plain(16, 16, kWhite)), c.kind);
        timer->setMidpoint(c.midpoint);
        // A rate of zero stands for one that is not set, to check that the timer then fills
        // sideways by itself.
        if (c.rate.x + c.rate.y > 0) timer->setRate(c.rate);
        timer->setReversed(c.reversed);
        // Values beyond 0 to 100 count as the nearer end: 250 shows the whole picture and -5
        // nothing. A pie starts at the top and goes clockwise, or the other way when reversed.
        timer->setPercentage(c.percent);
        const Pixels shown = inTheMiddle(timer);
        std::string quarters;
        // The middles of the four quarters, row by row, in the order of the letters above.
        for (const int y : {16, 24})
            for (const int x : {16, 24}) quarters += near(shown.at(x, y), kWhite) ? 'x' : '-';
        EXPECT_EQ(quarters, c.quarters) << &c - cases;
    }
    // Neither a missing picture nor a percentage that is no number may bring it down.
    make<ProgressTimer>(nullptr)->setPercentage(NAN);
}

TEST(ClippingNode, ShowsItsChildrenWhereTheStencilIs) {
    // The stencil's left half is nearly clear, its right half solid.
    const Pixels halves = painted(16, 16, [](int x, int) {
        return Color{0, 0, 0, static_cast<uint8_t>(x < 8 ? 40 : 255)};
    });
    const struct {
        float threshold;
        bool inverted;
        const char* shown;  // left of the stencil, its left half, its right half
    } cases[] = {{1, false, "-xx"}, {0.5f, false, "--x"}, {0.05f, false, "-xx"}, {0.5f, true, "xx-"}, {1, true, "x--"}};
    // The left half's alpha is 40 of 255, about 0.16: hidden at a threshold of 0.5, shown at 0.05.
    // A threshold of 1 does not look at alpha and takes the stencil's whole rectangle.
    for (const auto& c : cases) {
        auto* clipping = make<ClippingNode>(picture(halves));
        clipping->setAlphaThreshold(c.threshold);
        clipping->setInverted(c.inverted);
        clipping->add(picture(plain(40, 40, kWhite)));
        const Pixels picture = inTheMiddle(clipping, kBlue);
        std::string shown;
        // The stencil covers pixels 12 to 27, so 4 lies outside it, 16 in its left half and 24 in
        // its right. A question mark means a mixed color, where a child is neither shown nor
        // hidden.
        for (const int x : {4, 16, 24})
            shown += near(picture.at(x, 20), kWhite) ? 'x' : near(picture.at(x, 20), kBlue) ? '-' : '?';
        EXPECT_EQ(shown, c.shown) << &c - cases;
    }
}

TEST(ClipBox, ShowsOnlyWhatLiesInAllBoxes) {
    auto* outer = make<ClipBox>(Size{10, 10});
    auto* inner = make<ClipBox>(Size{10, 10});
    inner->setPosition(5, 5);
    outer->add(inner);
    inner->add(picture(plain(80, 80, kWhite)));
    const Pixels shown = drawn(outer, 20, 20);
    // The outer box reaches from 0 to 10 points and the inner one from 5 to 15, which leaves
    // pixels 10 to 19. The places lie on the diagonal from the lower left, so both directions are
    // checked at once.
    for (const auto& [x, color] : {std::pair{8, kBlack}, {12, kWhite}, {18, kWhite}, {22, kBlack}})
        EXPECT_TRUE(near(shown.at(x, 39 - x), color)) << x;
}

TEST(Particles, ComeAndGoAndRemoveThemselves) {
    writePropertyList("burst.plist",
                      ValueMap{{"count", 20}, {"life", 0.5}, {"startColor", "#FF0000"}, {"startSize", 6}});
    auto* floor = make<Node>();
    auto* burst = make<Particles>("burst.plist");
    floor->add(burst);
    burst->setPosition(10, 10);
    burst->setRemovesItself(true);
    burst->update(0.01f);
    EXPECT_TRUE(near(drawn(floor, 20, 20).at(20, 20), kRed));
    // Brings the time to 0.61 s, past the life of 0.5. The burst may be gone after this, so the
    // floor is asked instead.
    burst->update(0.6f);
    EXPECT_EQ(floor->childCount(), 0u);
    EXPECT_FALSE(make<Particles>("nowhere.plist")->isActive());
}
