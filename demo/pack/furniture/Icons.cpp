// Small pictures of all pieces, for lists and prizes.
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const std::string kWord = "Furniture";

// What stands on several cells in a row, each of which has a picture of its own: ice machines, tables and taps.
const std::map<std::string, int> kLong = {{"41701", 3}, {"41711", 3}, {"41721", 3}, {"20001", 2},
                                          {"22501", 2}, {"62501", 2}, {"62511", 2}};

using Record = Picture::Record;

// From the nearest cell to the farthest, which lies up-right of it. A door has a wing on each side.
std::vector<const Record*> cellsOf(const Record& piece, const std::string& number) {
    const auto find = [&](const std::string& other) -> const Record* {
        const auto found = std::ranges::find(Picture::all(), "/Furniture/" + kWord + other, &Record::path);
        return found == Picture::all().end() ? nullptr : &*found;
    };
    if (const Record* left = find(number + "L")) return {left, &piece, find(number + "R")};
    std::vector<const Record*> cells{&piece};
    if (const auto row = kLong.find(number); row != kLong.end())
        for (int i = 1; i < row->second; ++i) cells.push_back(find(std::to_string(std::stoi(number) + i)));
    return cells;
}

const Part icons([](Pack& pack) {
    constexpr int kSize = 180;
    constexpr double kLargest = 2, kAcross = 44, kUp = 22;
    for (const Record& picture : Picture::all()) {
        const std::string name = picture.path.substr(picture.path.rfind('/') + 1);
        const bool isPiece =
            name.starts_with(kWord) && name.find_first_not_of("0123456789RS", kWord.size()) == name.npos;
        if (!isPiece) continue;
        const auto cells = cellsOf(picture, name.substr(kWord.size()));
        const double more = static_cast<double>(cells.size()) - 1;
        const double wide = picture.width + more * kAcross, high = picture.height + more * kUp;
        Canvas icon(kSize, kSize);
        const double scale = std::min(kLargest, (kSize - 8.) / std::max(wide, high));
        icon.placed((kSize - wide * scale) / 2, (kSize - high * scale) / 2, scale, 0, [&] {
            for (size_t i = cells.size(); i-- > 0;) {
                Canvas piece(cells[i]->width, cells[i]->height, kLargest);
                cells[i]->draw(piece);
                icon.paste(piece, static_cast<double>(i) * kAcross,
                           high - cells[i]->height - static_cast<double>(i) * kUp);
            }
        });
        const std::string file = "FurnitureIcon" + name.substr(kWord.size()) + ".png";
        for (const char* folder : {"/Icon_Resources/Furniture/", "/Icon/"}) pack.add(folder + file, icon);
    }
});

}  // namespace

}  // namespace pack
