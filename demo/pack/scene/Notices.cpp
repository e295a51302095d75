// The pages of the notice board.
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// What is new grows with the player: the server chooses one by his level.
struct Page {
    // The stem of the picture's name, "welcome" giving /Notice/welcome.png; two pages with the
    // same stem would ask for the same name.
    const char* file;
    Ink ink;
    // Give all four lines, with "" for a gap: one left out would be a null pointer, and the loop
    // below hands each of them to text.
    const char *icon, *title, *lines[4];
};
const Page pages[]{
    {"welcome",
     ink::rose,
     "house",
     "Welcome to your bakery!",
     {"Bake rolls, fill the stands,", "and guests will come all day.", "", "Mina is at the counter."}},
    {"stall",
     ink::honey,
     "stall",
     "Your stall is open!",
     {"Too many rolls? Somebody wants them.", "And your neighbours sell, too.", "", "Look for Stall, on the right."}},
    {"map",
     ink::sky,
     "map",
     "Who goes for a walk?",
     {"Your heroes know places near and far,", "and bring home what no shop sells.", "",
      "Look for Map, on the right."}},
    {"race",
     ink::mint,
     "medal",
     "A race every week!",
     {"Each box that you pack for your guild", "brings all of you ahead.", "", "Look for Orders, then Guild."}},
    {"boxes",
     ink::mint,
     "medal",
     "A new race this week!",
     {"Today the leaders of your guild", "choose what its boxes ask for.", "", "Packing begins on Tuesday."}}};

const Part notices([](Pack& pack) {
    for (const Page& one : pages) {
        Canvas c(920, 400);
        c.box(3, 3, c.width() - 6, c.height() - 6, 18)
            .fill(one.ink.light(0.7), one.ink.light(0.35))
            .outline(one.ink.dark(0.3), 4);
        c.text(one.title, c.width() / 2., 66, 46, ink::white, 5, ink::walnut);
        double y = 150;
        // The lines stand at 150, 192, 234 and 276. An empty one still moves y on, which makes the
        // gap before the last line.
        for (const char* line : one.lines) c.text(line, 330, y, 25, ink::cocoa), y += 42;
        c.oval(740, 336, 130, 14).fill(ink::walnut.clear(0.2));
        // The origin moves to the middle of the icon, so that it is drawn at 0, 0 and tilts about
        // itself.
        c.placed(730, 240, 1, -6, [&] { drawIcon(c, one.icon, 0, 0, 200); });
        for (const Spot& at : {Spot{600, 140}, Spot{868, 150}, Spot{850, 320}})
            c.heart(at.x, at.y, 26).fill(ink::tomato);
        // Starting from std::string makes the pluses join text; two bare literals could not be
        // added.
        pack.add(std::string("/Notice/") + one.file + ".png", c);
    }
});

}  // namespace

}  // namespace pack
