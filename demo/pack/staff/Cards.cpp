// The veil over the card of somebody who does not come yet.
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "pack/common/Icons.h"

namespace pack {
namespace {

const Picture locked("UI_Resources_Q/Image_Manage/locked", 262, 452, [](Canvas& c) {
    constexpr double kPlate = 452 - 208;  // the level stands there
    c.box(3, 3, 256, 446, 16).fill(ink::walnut.clear(0.45));
    drawIcon(c, "lock", 131, kPlate - 62, 70);
    c.box(61, kPlate - 22, 140, 44, 14).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

}  // namespace
}  // namespace pack
