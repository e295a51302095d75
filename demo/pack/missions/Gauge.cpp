// The bar that fills with the points of the day. Its boxes stand on it, and their numbers below it, within the picture.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

constexpr int kWidth = 1072, kHeight = 34, kBar = 16;

const Picture empty("UI_Resources_Q/Image_Quest/gauge_quest_empty", kWidth, kHeight, [](Canvas& c) {
    c.within(0, 0, kWidth, kBar, [&] { Design::all().at("gaugeback")(c, {"stone"}); });
});
const Picture full("UI_Resources_Q/Image_Quest/gauge_quest_full", kWidth, kHeight, [](Canvas& c) {
    c.within(0, 0, kWidth, kBar, [&] { Design::all().at("gauge")(c, {"honey"}); });
});

}  // namespace

}  // namespace pack
