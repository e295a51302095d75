#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// A sleeping town: good night.
static const Picture night("UI_Resources_Q/Image_Popup/good_night", 500, 280, [](Canvas& c) {
    c.box(3, 3, 494, 274, 20).fill(ink::plum.dark(0.45), ink::sea.dark(0.1)).outline(ink::walnut, 4);
    c.oval(400, 66, 32, 32).fill(ink::milk, ink::butter);
    for (const Spot& at : {Spot{60, 50}, Spot{140, 90}, Spot{230, 44}, Spot{310, 100}, Spot{460, 130}})
        c.star(at.x, at.y, 8).fill(ink::butter);
    for (int house = 0; house < 4; ++house) {
        const double x = 40 + house * 108, top = 150 + house % 2 * 18;
        c.box(x, top, 84, 277 - top, 4).fill(ink::wood.dark(0.35)).outline(ink::cocoa, 3);
        c.shape({{x - 10, top}, {x + 42, top - 40}, {x + 94, top}}).fill(ink::tomato.dark(0.3)).outline(ink::cocoa, 3);
        c.box(x + 28, top + 26, 28, 30, 4).fill(house == 2 ? ink::butter : ink::plum.dark(0.5)).outline(ink::cocoa, 2);
    }
    c.text("Good night!", 250, 118, 40, ink::milk, 4, ink::cocoa);
});

// Windows for light words, which have a plate of their own: what a higher level opens, and news.
static void drawPlated(Canvas& c, double x, double y, double width, double height) {
    Design::all().at("panel")(c, {"cream"});
    c.within(x, y, width, height, [&] { Design::all().at("plate")(c, {}); });
}
static const Picture limit("UI_Resources_Q/Image_Popup/limit_plate", 680, 230,
                           [](Canvas& c) { drawPlated(c, 34, 74, 512, 80); });
static const Picture news("UI_Resources_Q/Image_Popup/popup_wood", 700, 420,
                          [](Canvas& c) { drawPlated(c, 44, 100, 612, 150); });

}  // namespace pack
