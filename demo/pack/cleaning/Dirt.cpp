// A feather on its way to the floor, and the broom that sweeps up what lies there.
#include <cmath>

#include "common/Icons.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// A plain array, which `+` cannot join to a literal; hence the std::string around it wherever a
// name is added.
constexpr char kFolder[] = "UI_Resources_Q/Image_Clean/";

void feather(Canvas& c, double x, double y, double turn) {
    c.placed(x, y, 1, turn, [&] {
        c.path("M -20 4 C -12 -12 10 -12 20 -2 C 12 8 -8 10 -20 4 Z")
            .fill(ink::milk, ink::stone)
            .outline(ink::walnut, 1.5);
        c.path("M -24 6 L 14 -2").outline(ink::walnut, 1.5);
    });
}

// The swing follows a sine of the frame: about 0, 26, 9, -23 and -16 degrees for frames 0 to 4, so
// the broom goes out to one side and back over to the other.
void broom(Canvas& c, int frame) {
    const double swing = 26 * std::sin(frame * 1.4);
    // Three puffs of dust rise and shrink, the outer two by 4 pixels a frame, the middle one by 8.
    // In frame 4 the radii are down to 4 and 2.8; from frame 8 on they would be zero or less.
    for (int i = 0; i < 3; ++i)
        c.oval(18 + 26 * i, 84 - 4 * frame * (i % 2 + 1), 8 - frame, 6 - frame * 0.8).fill(ink::stone.clear(0.8));
    // The icon hangs 34 below the point it is turned around, so it swings like a pendulum instead
    // of spinning on the spot.
    c.placed(48, 16, 1, swing, [&] { drawIcon(c, "broom", 0, 34, 72); });
}

}  // namespace

// Stars that fly over the clean floor.
static const Part stars([](Pack& pack) {
    const std::pair<const char*, const char*> values[] = {
        {"picture", "EN/UI_Resources_Q/Image_Common/icon_exp_1.png"}, {"count", "40"}, {"seconds", "1"}, {"life", "1.4"},
        {"lifeSpread", "0.5"}, {"x", "90"}, {"y", "5"}, {"angleSpread", "60"}, {"speed", "150"}, {"speedSpread", "50"},
        {"gravityY", "-120"}, {"spin", "180"}, {"startSize", "6"}, {"endSize", "18"}, {"startColor", "#FFFFFFFF"}};
    std::string list = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n";
    for (const auto& [key, value] : values)
        list += std::string("<key>") + key + "</key><string>" + value + "</string>\n";
    pack.add("Particles/AllClean.plist", list + "</dict>\n</plist>\n");
});

static const Picture falling(std::string(kFolder) + "feather", 50, 30, [](Canvas& c) { feather(c, 25, 15, -12); });
static const Picture sweeping(std::string(kFolder) + "clean0", 480, 96,
                              [](Canvas& c) { c.frames(5, 1, [&](int frame) { broom(c, frame); }); });
static const Picture light("UI_Resources/Image_UI_Clean/allclean_light-hd", 420, 420, [](Canvas& c) {
    c.star(210, 210, 204, 16, 0.72).glow(ink::butter, ink::butter.clear(0.15));
});

}  // namespace pack
