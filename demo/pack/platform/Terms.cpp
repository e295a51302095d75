// The terms that a new player ticks.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const Picture terms("UI_Resources/terms", 900, 500, [](Canvas& c) {
    constexpr double kLeft = 110, kLine = 34;
    c.box(3, 3, c.width() - 6, c.height() - 6, 26).fill(ink::wood.light(0.1), ink::oak).outline(ink::walnut.dark(0.3), 4);
    c.box(15, 15, c.width() - 30, c.height() - 30, 16).fill(ink::cream.light(0.3), ink::cream).outline(ink::walnut, 2.5);
    c.text("Before you open your shop", c.width() / 2., 70, 40, ink::walnut);
    c.text("Please tick both lines.", c.width() / 2., 130, 25, ink::cocoa);
    const auto clause = [&](double y, std::initializer_list<const char*> lines) {
        for (const char* line : lines) {
            c.text(line, kLeft + c.textWidth(line, 25) / 2, y, 25, ink::cocoa);
            y += kLine;
        }
    };
    clause(236, {"I will treat my guests and neighbours kindly.", "This is a demo: nothing I buy here costs money."});
    clause(366, {"My shop is kept on this computer alone.", "Its folder run-data can be deleted at any time."});
});

}  // namespace

}  // namespace pack
