// Small pictures of all pieces, for lists and prizes.
#include <algorithm>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

static const Part icons([](Pack& pack) {
    constexpr int kSize = 180;
    constexpr double kLargest = 2;
    for (const auto& picture : Picture::all()) {
        const std::string name = picture.path.substr(picture.path.rfind('/') + 1), word = "Furniture";
        const bool isPiece = name.starts_with(word) && name.find_first_not_of("0123456789RS", word.size()) == name.npos;
        if (!isPiece) continue;
        Canvas icon(kSize, kSize);
        const double scale = std::min(kLargest, (kSize - 8.) / std::max(picture.width, picture.height));
        icon.placed((kSize - picture.width * scale) / 2, (kSize - picture.height * scale) / 2, scale, 0, [&] {
            Canvas piece(picture.width, picture.height, kLargest);
            picture.draw(piece);
            icon.paste(piece, 0, 0);
        });
        const std::string file = "FurnitureIcon" + name.substr(word.size()) + ".png";
        for (const char* folder : {"/Icon_Resources/Furniture/", "/Icon/"}) pack.add(folder + file, icon);
    }
});

}  // namespace pack
