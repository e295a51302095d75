// The orders' pictures that no design has: trucks, the lanes on which they race, the resting drone, and the boxes'
// balloons.
#include <string>

#include "common/Icons.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// The better the guild, the larger its truck.
void truck(Canvas& c, double load, Ink cloth) {
    // The box grows upwards from the floor. In a picture 64 high the floor is at 50, and a load of
    // 32 makes the box 46 high with its top at 4; a load above 36 would leave the picture.
    const double floor = c.height() - 14, high = 14 + load;
    c.box(4, floor - high, 46, high, 6).fill(cloth.light(), cloth).outline();
    // The cab's path ends at y = 58, so moving it by floor - 58 sets it on the same floor as the
    // box.
    c.placed(0, floor - 58, 1, 0,
             [&] { c.path("M 52 34 L 68 34 L 78 46 L 78 58 L 52 58 Z").fill(ink::cream, ink::butter).outline(); });
    c.placed(0, floor - 58, 1, 0, [&] { c.path("M 58 38 L 66 38 L 72 46 L 58 46 Z").fill(ink::sky); });
    // The comma keeps tyre and hub in one statement, so that the loop without braces draws both
    // for each wheel, the hub on top.
    for (const double wheel : {18, 64})
        c.oval(wheel, floor + 3, 9, 9).fill(ink::cocoa).outline(ink::line, 2),
            c.oval(wheel, floor + 3, 3, 3).fill(ink::cream);
}

// The icons' heights count from the lower edge. So the coin lands at y = 81 in both balloons, 196
// - 115 and 276 - 195, though one picture is 80 higher.
void balloon(Canvas& c, const char* tail, std::initializer_list<std::pair<const char*, double>> icons) {
    Design::all().at("saying")(c, {"milk", "below", "50", tail});  // its button stands low
    for (const auto& [icon, y] : icons) drawIcon(c, icon, 66, c.height() - y, 30);
}

}  // namespace

static const Picture small("UI_Resources_Q/Image_order_guild/icon_truck1", 84, 64,
                           [](Canvas& c) { truck(c, 10, ink::mint); });
static const Picture middle("UI_Resources_Q/Image_order_guild/icon_truck2", 84, 64,
                            [](Canvas& c) { truck(c, 20, ink::sky); });
static const Picture large("UI_Resources_Q/Image_order_guild/icon_truck3", 84, 64,
                           [](Canvas& c) { truck(c, 32, ink::rose); });

// The same drawings and loads as the three above, so a change to truck() alters both sets.
static const Picture cart0("UI_Resources_Q/Image_Order/dummy_weagon0", 84, 64,
                           [](Canvas& c) { truck(c, 10, ink::mint); });
static const Picture cart1("UI_Resources_Q/Image_Order/dummy_weagon1", 84, 64,
                           [](Canvas& c) { truck(c, 20, ink::sky); });
static const Picture cart2("UI_Resources_Q/Image_Order/dummy_weagon2", 84, 64,
                           [](Canvas& c) { truck(c, 32, ink::rose); });

void lane(Canvas& c, Ink plate) {
    c.box(0, 22, 138, 43, 14).fill(plate);
    c.box(145, 31, 462, 16, 8).fill(ink::stone).outline(ink::oak, 1.5);
    // The track is six steps of 77 long, 6 * 77 = 462, and a mark stands 4 beyond the end of each
    // step, the last at 611. Length, step and count have to change together.
    for (int i = 1; i <= 6; ++i)
        c.oval(145 + 77 * i + 4, 39, 13, 13).fill(ink::cream, ink::stone).outline(ink::oak, 1.5);
}
static const Picture own("UI_Resources_Q/Image_order_guild/lane_own", 674, 74,
                         [](Canvas& c) { lane(c, ink::sea.under(ink::cream)); });
static const Picture others("UI_Resources_Q/Image_order_guild/lane", 674, 74, [](Canvas& c) { lane(c, ink::walnut); });

void prize(Canvas& c, const char* place, Ink ribbon) {
    Design::all().at("row")(c, {});
    // The medal comes before the place, which is written on its middle.
    c.oval(90, c.height() / 2.0, 46, 46).fill(ribbon.light(), ribbon).outline();
    c.text(place, 90, c.height() / 2.0, 34);
}
static const Picture first("UI_Resources_Q/Image_order_guild/prize_1", 674, 140,
                           [](Canvas& c) { prize(c, "1st", ink::honey); });
static const Picture second("UI_Resources_Q/Image_order_guild/prize_2", 674, 140,
                            [](Canvas& c) { prize(c, "2nd", ink::stone); });
static const Picture third("UI_Resources_Q/Image_order_guild/prize_3", 674, 140,
                           [](Canvas& c) { prize(c, "3rd", ink::crust); });

// The time is written beside the clock.
static const Picture nap("UI_Resources_Q/Image_Dron/cooltime", 440, 150, [](Canvas& c) {
    Design::all().at("box")(c, {"milk"});
    c.text("The drone takes a nap", c.width() / 2, 52, 32);
    // Left of the middle, 162 against 220, which leaves room on its right for the time.
    drawIcon(c, "clock", 162, 112, 34);
});

static const Picture taken("UI_Resources_Q/Image_order_guild/balloon_trade2", 262, 196, [](Canvas& c) {
    balloon(c, "8", {{"coin", 115}, {"star", 86}});
});
// Over a box of the top row it would point at the one beneath.
static const Picture free("UI_Resources_Q/Image_order_guild/balloon_trade1", 262, 276, [](Canvas& c) {
    balloon(c, "0", {{"coin", 195}, {"star", 161}, {"clock", 127}});
});

}  // namespace pack
