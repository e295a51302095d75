// What offers are drawn with.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

// priced COLOUR ICON PLACE …: a button with icons, each so many percent from its left edge; the code writes numbers
// behind them.
static const Design priced("priced", [](Canvas& c, const Words& words) {
    Design::all().at("button")(c, {words.at(0)});
    for (size_t i = 1; i + 1 < words.size(); i += 2)
        drawIcon(c, words[i], c.width() * std::stod(words[i + 1]) / 100, c.height() * 0.46, c.height() * 0.52);
});

}  // namespace pack
