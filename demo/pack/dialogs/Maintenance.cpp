/*
 * Draws one 700 by 540 picture in painter's order: panel, string and nail, the tilted sign, then
 * the broom, the bucket and its foam. Each later shape covers the earlier ones, so the order of
 * the statements is the depth of the scene.
 */
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// The closed shop: a sign on its string, swinging over a bucket and a broom. The message stands below it.
static const Picture closed("UI_Resources_Q/Image_Popup/maintenance", 700, 540, [](Canvas& c) {
    Design::all().at("panel")(c, {"walnut"});
    // One path stroked twice: 4 wide over 9 wide leaves a dark rim of 2.5 on either side.
    c.path("M 240 150 L 350 60 L 460 150").outline(ink::cocoa, 9).outline(ink::stone, 4);
    c.oval(350, 58, 10, 10).fill(ink::butter).outline(ink::cocoa, 3);
    // Inside, (0, 0) is the sign's middle, so board, border and words tilt together.
    c.placed(350, 210, 1, -4, [&] {
        c.box(-180, -66, 360, 132, 24).fill(ink::milk, ink::cream).outline(ink::cocoa, 6);
        c.box(-168, -54, 336, 108, 16).outline(ink::tomato, 4);
        c.text("CLOSED", 0, -8, 62, ink::tomato);
        c.text("for a little cleaning", 0, 34, 22, ink::walnut);
    });
    c.placed(590, 230, 1, 12, [&] {
        c.box(-5, -120, 10, 170, 5).fill(ink::wood).outline(ink::cocoa, 3);
        c.path("M -24 50 L 24 50 L 38 112 L -38 112 Z").fill(ink::butter, ink::honey).outline(ink::cocoa, 4);
        c.path("M -14 60 L -20 108 M 0 60 L 0 108 M 14 60 L 20 108").outline(ink::oak, 3);
    });
    c.path("M 66 272 L 78 340 L 140 340 L 152 272 Z").fill(ink::sky, ink::sea).outline(ink::cocoa, 4);
    // Spans 66 to 152, exactly the bucket's top edge, and hides that straight line under a round
    // rim.
    c.oval(109, 272, 43, 12).fill(ink::milk).outline(ink::cocoa, 4);
    for (const Spot& at : {Spot{92, 262}, Spot{114, 254}, Spot{130, 266}, Spot{76, 248}})
        c.oval(at.x, at.y, 10, 10).fill(Ink(0xFFFFFF, 0.8)).outline(ink::sea, 2);
});

}  // namespace pack
