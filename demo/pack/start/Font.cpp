#include <stdexcept>

#include "pack/Pack.h"

namespace pack {

// The game's one font: round and friendly, with Latin and Hangul. It comes with Debian's package fonts-nanum.
static const Part font([](Pack& pack) {
    for (const auto& file : filesIn("/usr/share/fonts", ".ttf"))
        if (file.filename() == "NanumSquareRoundB.ttf") return pack.add("Binggrae-Bold.ttf", readFile(file));
    throw std::runtime_error("the font NanumSquareRoundB.ttf is missing (package fonts-nanum)");
});

}  // namespace pack
