// demo_pack OUT: makes the demo world in the folder OUT.
#include <iostream>

#include "pack/Canvas.h"
#include "pack/Pack.h"

int main(int argc, char** argv) try {
    if (argc != 2) {
        std::cerr << "usage: demo_pack OUT\n";
        return 2;
    }
    pack::Pack pack;
    for (const auto& picture : pack::Picture::all()) {
        pack::Canvas canvas(picture.width, picture.height);
        picture.draw(canvas);
        pack.add(picture.path + ".png", canvas);
    }
    for (const auto make : pack::Part::all()) make(pack);
    pack::addTables(pack);
    pack::addTexts(pack);
    pack::addListedPictures(pack);
    pack::addCopies(pack);
    pack.write(argv[1]);
    return 0;
} catch (const std::exception& fault) {
    std::cerr << "demo_pack: " << fault.what() << '\n';
    return 1;
}
