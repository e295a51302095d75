// The pages of the notice board.
#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

void page(Canvas& c, Ink ink, const char* title, std::initializer_list<const char*> lines) {
    c.box(3, 3, c.width() - 6, c.height() - 6, 18).fill(ink.light(0.7), ink.light(0.35)).outline(ink.dark(0.3), 4);
    c.text(title, c.width() / 2., 66, 46, ink::white, 5, ink::walnut);
    double y = 150;
    for (const char* line : lines) c.text(line, 330, y, 25, ink::cocoa), y += 42;
}

void picture(Canvas& c, const char* icon) {
    c.placed(730, 240, 1, -6, [&] {
        c.oval(0, 96, 130, 14).fill(ink::walnut.clear(0.2));
        drawIcon(c, icon, 0, 0, 200);
    });
    for (const Spot& at : {Spot{600, 140}, Spot{868, 150}, Spot{850, 320}}) c.heart(at.x, at.y, 26).fill(ink::tomato);
}

// What is new grows with the player: the server chooses one by his level.
const Picture pages[]{
    {"/Notice/welcome", 920, 400, [](Canvas& c) {
         page(c, ink::rose, "Welcome to your bakery!",
              {"Bake rolls, fill the stands,", "and guests will come all day.", "", "Mina is at the counter."});
         picture(c, "house");
     }},
    {"/Notice/stall", 920, 400, [](Canvas& c) {
         page(c, ink::honey, "Your stall is open!",
              {"Too many rolls? Somebody wants them.", "And your neighbours sell, too.", "", "Look for Stall, on the right."});
         picture(c, "stall");
     }},
    {"/Notice/map", 920, 400, [](Canvas& c) {
         page(c, ink::sky, "Who goes for a walk?",
              {"Your heroes know places near and far,", "and bring home what no shop sells.", "", "Look for Map, on the right."});
         picture(c, "map");
     }},
    {"/Notice/race", 920, 400, [](Canvas& c) {
         page(c, ink::mint, "A race every week!",
              {"Each box that you pack for your guild", "brings all of you ahead.", "", "Look for Orders, then Guild."});
         picture(c, "medal");
     }},
};

}  // namespace

}  // namespace pack
