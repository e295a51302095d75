// The terms that a new player ticks.
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Paints the page of terms: the "panel" design, two centred headings, then two clauses of two
// lines each.
const Picture terms("UI_Resources/terms", 900, 500, [](Canvas& c) {
    constexpr double kLeft = 110, kLine = 34;
    Design::all().at("panel")(c, {"cream"});
    c.text("Before you open your shop", c.width() / 2., 70, 40, ink::walnut);
    c.text("Please tick both lines.", c.width() / 2., 130, 25, ink::cocoa);
    const auto clause = [&](double y, std::initializer_list<const char*> lines) {
        for (const char* line : lines) {
            c.text(line, kLeft + c.textWidth(line, 25) / 2, y, 25, ink::cocoa);
            y += kLine;
        }
    };
    clause(236, {"I will treat my guests and neighbours kindly.", "Nothing that I buy costs money: this is a demo."});
    clause(366, {"My shop is kept on this computer alone.", "I can delete its folder at any time."});
});

}  // namespace

}  // namespace pack
