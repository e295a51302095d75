/*
 * Looks for one font file below the system's font folder, keeps the path, and adds the file's
 * bytes to the pack under a different name.
 */
#include <stdexcept>

#include "pack/Pack.h"

namespace pack {

const std::filesystem::path& fontFile() {
    // The search runs on the first call and its result is kept. If it throws, nothing is kept and
    // the next call searches again.
    static const std::filesystem::path found = [] {
        for (const auto& file : filesIn("/usr/share/fonts", ".ttf"))
            if (file.filename() == "NanumSquareRoundB.ttf") return file;
        throw std::runtime_error("the font NanumSquareRoundB.ttf is missing (package fonts-nanum)");
    }();
    return found;
}

static const Part font([](Pack& pack) { pack.add("Binggrae-Bold.ttf", readFile(fontFile())); });

}  // namespace pack
