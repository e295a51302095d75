// The windows of invitations, news and new levels.
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Words and icons are centred on x = 290 and not on the picture's middle at 430, which leaves the
// right of the panel empty. Additions to this group need 290 too.
const Picture invitation("Image_UI_main/phone/popup_talk", 860, 420, [](Canvas& c) {
    Design::all().at("panel")(c, {"cream"});
    c.text("More friends, more fun!", 290, 60, 38, ink::walnut);
    drawIcon(c, "person", 190, 190, 130);
    drawIcon(c, "heart", 290, 170, 60);
    drawIcon(c, "person", 390, 190, 130);
    c.text("Invite your friends to open a shop.", 290, 310, 26, ink::cocoa);
    c.text("Both of you get a present.", 290, 346, 26, ink::cocoa);
});

const Picture downtown("Image_UI_Notice/back_downtown", 960, 540, [](Canvas& c) {
    c.box(2, 2, 956, 536, 14).fill(ink::sky.light(0.5), ink::butter.light(0.3));
    c.oval(760, 130, 46, 46).fill(ink::milk, ink::butter);
    const Ink walls[] = {ink::plum, ink::sea, ink::rose, ink::honey, ink::mint};
    // Twelve houses, 70 wide at steps of 77, end at 22 + 11 * 77 + 70 = 939, within the frame. The
    // remainder makes their heights uneven yet fixed: 150, 217, 284, then 201 % 190 = 11 gives
    // 161.
    for (int i = 0; i < 12; ++i) {
        const double x = 22 + i * 77, height = 150 + (i * 67) % 190, top = 440 - height;
        const Ink wall = walls[i % 5];
        c.box(x, top, 70, height, 6).fill(wall.light(0.35), wall).outline(wall.dark(0.45), 2.5);
        // Windows start above 410 and are 20 high, so none reaches the strip at 430, whatever the
        // house's height.
        for (double y = top + 16; y < 410; y += 34)
            for (const double column : {12., 40.})
                c.box(x + column, y, 18, 20, 3).fill(ink::milk.light(0.2), ink::butter);
    }
    c.box(2, 430, 956, 108, 14).fill(ink::cream).outline(ink::walnut, 2.5);
});

// A new level shines behind what it brings.
const Picture newLevel("UI_Resources_Q/Image_Levelup/board", 1010, 430, [](Canvas& c) {
    Design::all().at("panel")(c, {"cream"});
    // This box is not painted: it becomes the clip that keeps the rays off the panel's edge. A
    // clip can only shrink, hence the save and restore around it.
    c.box(13, 13, 984, 404, 18);
    cairo_save(c.cairo());
    cairo_clip(c.cairo());
    constexpr int kRays = 16;
    // A ray is as wide as the gap beside it, since 2 * kHalf is half the step between rays. 640
    // lies beyond the farthest corner of the clip, some 533 away, so the rays' outer ends don't
    // show.
    constexpr double kFar = 640, kHalf = M_PI / kRays / 2;
    c.placed(505, 219, 1, 0, [&] {
        for (int ray = 0; ray < kRays; ++ray) {
            const double at = 2 * M_PI / kRays * (ray + 0.5);
            c.shape({{0, 0},
                     {kFar * std::cos(at - kHalf), kFar * std::sin(at - kHalf)},
                     {kFar * std::cos(at + kHalf), kFar * std::sin(at + kHalf)}});
            c.fill(ink::butter.clear(0.3));
        }
    });
    cairo_restore(c.cairo());
});

const Picture today("/EventNotice/EventNotice_AD-hd", 960, 540, [](Canvas& c) {
    c.box(2, 2, 956, 536, 14).fill(ink::rose.light(0.5), ink::butter.light(0.2));
    c.text("A hundred times", 480, 90, 60, ink::walnut, 8);
    for (int i = 0; i < 5; ++i) drawIcon(c, "bread", 160 + i * 160, 260 + i % 2 * 40, 130);
    c.text("Bake a hundred times: a present waits under Tasks.", 480, 390, 32, ink::cocoa);
    c.box(2, 436, 956, 102, 14).fill(ink::cream).outline(ink::walnut, 2.5);
});

// captioned COLOUR: a plate for a thing, with a dark strip for its name below.
const Design captioned("captioned", [](Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    const Ink ink = ink::named(words.empty() ? "butter" : words[0]);
    c.box(2, 2, w - 4, h - 4, 16).fill(ink.light(0.3), ink).outline(ink.dark(0.45), 2);
    c.box(6, h - 43, w - 12, 36, 12).fill(ink::walnut.dark(0.2));
});

// hanger COLOUR: a dress on its hanger.
const Design hanger("hanger", [](Canvas& c, const Words& words) {
    const Ink cloth = ink::named(words.empty() ? "rose" : words[0]);
    // The width alone sets the scale, 100 units to the picture. Hook and hem lie about 45 above
    // and 40 below the middle, so a picture much flatter than wide would cut them.
    c.placed(c.width() / 2., c.height() / 2., c.width() / 100., 0, [&] {
        c.path("M 0 -34 Q 0 -46 9 -42 M -22 -22 L 0 -34 L 22 -22").outline(ink::walnut, 4);
        c.path("M -22 -22 L -9 -22 Q 0 -12 9 -22 L 22 -22 L 28 -6 L 16 -2 L 30 40 L -30 40 L -16 -2 L -28 -6 Z");
        c.fill(cloth.light(0.35), cloth).outline();
        c.box(-16, 0, 32, 7).fill(ink::milk).outline(ink::line, 1.5);
    });
});

}  // namespace

}  // namespace pack
