// demo_pack OUT [SOURCES]: makes the demo world in the folder OUT, from the readable files in SOURCES.
#include <iostream>

#include "pack/Canvas.h"
#include "pack/Pack.h"

int main(int argc, char** argv) try {
    if (argc != 2 && argc != 3) {
        std::cerr << "usage: demo_pack OUT [SOURCES]\n";
        return 2;
    }
    if (argc == 3) pack::sources() = argv[2];
    pack::Pack pack;
    pack::addTables(pack);  // first, for a slip in a table is told before everything is drawn
    pack::addTexts(pack);
    for (const auto& picture : pack::Picture::all()) {
        pack::Canvas canvas(picture.width, picture.height);
        picture.draw(canvas);
        pack.add(picture.path + ".png", canvas);
    }
    for (const auto make : pack::Part::all()) make(pack);
    pack::addListedPictures(pack);
    pack::addCopies(pack);
    pack.write(argv[1]);
    return 0;
} catch (const std::exception& fault) {
    std::cerr << "demo_pack: " << fault.what() << '\n';
    return 1;
}
