// The cards of the decoration shop, and the icons that no other screen has.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/common/Icons.h"

namespace pack {
namespace {

// Shared by the card and its locked cover, so that both keep one size and the cover fits exactly
// over the card.
constexpr int kWide = 236, kHigh = 420;

const Picture card("UI_Resources_Q/Image_Shop_Deco/card", kWide, kHigh, [](Canvas& c) {
    Design::all().at("row")(c, {});
    c.box(8, 5, kWide - 16, 34, 12).fill(ink::walnut.towards(ink::cocoa, 0.28));  // under the name
});

const Picture locked("UI_Resources_Q/Image_Common/pn_02_lock", kWide, kHigh, [](Canvas& c) {
    // 420 - 216 puts the level at 204, the middle of the small plate (184 to 224); the lock's
    // middle is 64 higher, at 140.
    constexpr double kLevel = kHigh - 2 * 108;  // stands there
    // Begins at 42, just under the name strip that ends at 39, so the name stays uncovered.
    c.box(2, 42, kWide - 4, kHigh - 44, 14).fill(ink::walnut.clear(0.5));
    drawIcon(c, "lock", kWide / 2., kLevel - 64, 70);
    c.box(kWide / 2. - 50, kLevel - 20, 100, 40, 14).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

const Picture walls("UI_Resources_Q/Image_Recipe/icon_deco_4", 60, 60, [](Canvas& c) {
    c.box(8, 6, 44, 48, 6).fill(ink::rose.light(0.5));
    for (const double x : {15., 26., 37.}) c.box(x, 6, 6, 48).fill(ink::rose);
    // Outlined last, since the stripes run the full height and would otherwise cover the border.
    c.box(8, 6, 44, 48, 6).outline(ink::walnut, 3);
});

const Picture rug("UI_Resources_Q/Image_Recipe/icon_deco_5", 60, 60, [](Canvas& c) {
    c.oval(30, 30, 25, 17).fill(ink::tomato.light(0.2)).outline(ink::walnut, 3);
    c.oval(30, 30, 14, 9).outline(ink::cream, 3);
});

}  // namespace
}  // namespace pack
