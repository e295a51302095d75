// The card of a rider: a street behind him, his name on a dark beam.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {
namespace {

const Design riderCard("ridercard", [](Canvas& c, const Words&) {
    const double w = c.width();
    Design::all().at("card")(c, {"1"});
    c.box(14, 60, w - 28, 260, 12).fill(ink::sky.light(0.5), ink::milk);
    c.box(14, 270, w - 28, 50, 8).fill(ink::stone);
    c.box(14, 18, w - 28, 48, 12).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

}  // namespace
}  // namespace pack
