#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/kit/Kit.h"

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

// What a higher level opens is said in light words, on cloth with a picture of it at the right.
static const Picture limit("UI_Resources_Q/Image_Popup/limit_plate", 680, 180, [](Canvas& c) {
    Design::all().at("panel")(c, {"cream"});
    c.within(14, 14, 652, 152, [&] { Design::all().at("cloth")(c, {"sea"}); });
    c.box(532, 32, 116, 116, 18).fill(ink::milk).outline(kit::seam, 2);
});

}  // namespace pack
