// The daily dungeons' banners, and the pictures about them that are downloaded.
#include "common/Icons.h"
#include "fighters/Heroes.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

// Draws eight pictures for each of six dungeons and adds them to the pack: a banner, a ribbon, a
// sheet of rewards, a sheet of heroes and four tiles for the stages. The table gives each dungeon
// its colour and icon, and its order gives the number in the file names, so moving a row renames
// its pictures. Inside the loop, sheet makes a titled canvas, and place then sets one framed
// picture with its name on it, for rewards and heroes alike.
struct Dungeon {
    Ink colour;
    const char *icon, *crumbs;  // the ink of those that are found there
} constexpr dungeons[]{{ink::wood, "bread", "sea"},    {ink::plum, "spark", "tomato"}, {ink::slate, "biscuits", "leaf"},
                       {ink::sea, "shield", "walnut"}, {ink::crust, "bell", "butter"}, {ink::leaf, "salt", "butter"}};

// Contests alone make some heroes stronger: those of Mint.
constexpr const char* strong[]{"Moss", "Fern", "Basil", "Clover"};
// Both numbers have to fit other tables: strong[i] is the name under the face of hero 9 + i, so
// its order must follow the heroes', and contest counts dungeons from 1, so 6 is the last row
// above.
constexpr int firstStrong = 9, contest = 6;

void ground(Canvas& c, Ink colour, double radius) {
    c.box(2, 2, c.width() - 4, c.height() - 4, radius)
        .fill(colour.light(0.15), colour.dark(0.12))
        .outline(ink::walnut, 3);
}

const Part pictures([](Pack& pack) {
    const std::string folder = "/Icon_Resources/Image_UI_Collection/";
    for (int group = 1; const Dungeon& one : dungeons) {
        // From here on group is one ahead: the first dungeon gets 1.png while group is already 2,
        // hence the group - 1 further down.
        const std::string name = std::to_string(group++) + ".png";
        Canvas banner(396, 114);
        ground(banner, one.colour, 20);
        banner.oval(330, 57, 46, 46).fill(one.colour.light(0.5).clear(0.7));
        drawIcon(banner, one.icon, 330, 57, 76);
        pack.add("UI_Resources_Q/Image_dailydungeon/list_" + name, banner);

        Canvas ribbon(228, 54);
        ground(ribbon, one.colour, 14);
        for (int i = 0; const char* find : {"coin", "gift"}) drawIcon(ribbon, find, 84 + 60 * i++, 27, 36);
        pack.add(folder + "daily_" + name, ribbon);

        const auto sheet = [&](const char* title) {
            Canvas made(539, 303);
            ground(made, one.colour.light(0.4), 18);
            drawIcon(made, one.icon, 270, 70, 90);
            made.text(title, 270, 142, 26);
            return made;
        };
        const auto place = [](Canvas& on, int number, const char* name, const auto& draw) {
            // Four frames have their middles at 84, 208, 332 and 456; each is 116 wide, which
            // leaves 8 between them.
            const double x = 84 + 124 * number;
            on.box(x - 58, 168, 116, 112, 18).fill(ink::milk).outline(ink::walnut.light(0.3), 3);
            Canvas picture(128, 128);
            draw(picture);
            on.placed(x - 31, 176, 0.5, 0, [&] { on.paste(picture, 0, 0); });
            const std::string words = name;
            // A name of 104 or more is split at its first space into two smaller lines; without a
            // space it stays on one line, however wide.
            const size_t gap = on.textWidth(name, 22) < 104 ? std::string::npos : words.find(' ');
            if (gap == std::string::npos) return on.text(name, x, 260, 22);
            on.text(words.substr(0, gap), x, 248, 18);
            on.text(words.substr(gap + 1), x, 267, 18);
        };
        // As in BoxItems.table.
        Canvas rewards = sheet("Gold, and one of these:");
        const auto crumbs = [](const Words& look) { return [=](Canvas& c) { Design::all().at("crumbs")(c, look); }; };
        const auto icon = [](const char* name) { return [=](Canvas& c) { drawIcon(c, name, 64, 64, 116); }; };
        place(rewards, 0, "Crumbs", crumbs({one.crumbs}));
        place(rewards, 1, "Golden crumbs", crumbs({"honey", "jar"}));
        place(rewards, 2, "Baker's star", icon("star"));
        place(rewards, 3, "Gear", icon("apron"));
        pack.add(folder + "reward_list_" + name, rewards);
        const bool isContest = group - 1 == contest;
        Canvas heroes = sheet(isContest ? "Stronger here:" : "All heroes are as strong as ever here.");
        for (int i = 0; isContest && i < 4; ++i)
            place(heroes, i, strong[i], [i](Canvas& c) { drawHeroFace(c, firstStrong + i); });
        pack.add(folder + "buff_list_" + name, heroes);
        for (int stage = 0; stage < 4; ++stage) {
            Canvas place(101, 101);
            ground(place, one.colour.dark(0.1 * stage), 16);
            drawIcon(place, one.icon, 50, 44, 56);
            // One star more than the stage, centred on 50: stage 3 gives 23, 41, 59 and 77. The 2.
            // keeps the halves that odd stages need.
            for (int star = 0; star <= stage; ++star)
                place.star(50 + (star - stage / 2.) * 18, 84, 9).fill(ink::butter).outline(ink::walnut, 2);
            pack.add(folder + "bg_dungeon" + std::to_string(group - 1) + "_" + std::to_string(stage) + ".png", place);
        }
    }
});

}  // namespace

}  // namespace pack
