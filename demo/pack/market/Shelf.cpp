#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// On it stands what the city's merchant sells.
static const Picture shelf("UI_Resources_Q/Image_Errand/shelf", 720, 56, [](Canvas& c) {
    for (const double x : {70., 630.})
        c.shape({{x - 9, 16}, {x + 9, 16}, {x + 9, 34}, {x, 52}, {x - 9, 34}}).fill(ink::oak).outline(ink::line, 2.5);
    c.box(2, 2, 716, 20, 8).fill(ink::wood.light(0.25), ink::wood).outline(ink::line, 2.5);
});

}  // namespace pack
