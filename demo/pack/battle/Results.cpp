// What there is to see when a battle is over: its words, the chest, and the way home.
#include <array>
#include <string>

#include "common/Icons.h"
#include "kit/Kit.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

const std::string folder = "UI_Resources_Q/Image_World/";

struct Words {
    const char *name, *text;
    int wide, high;
    Ink ink;
};
const Words words[]{{"text_victory", "Well done!", 480, 110, ink::butter},
                    {"text_lose", "Fast asleep", 344, 90, ink::sky},
                    {"text_draw", "Time is up", 344, 90, ink::mint}};
const Part titles([](Pack& pack) {
    for (const Words& one : words) {
        Canvas c(one.wide, one.high);
        c.text(one.text, one.wide / 2., one.high / 2., one.high * 0.62, one.ink, 7, ink::cocoa);
        pack.add(folder + one.name + ".png", c);
    }
});

const Picture board{"UI_Resources_brask/Image_World/bg_world_pop3", 1280, 170, [](Canvas& c) {
    c.box(0, 10, 1280, 150).fill(kit::dark.clear(0.82));
    for (const double y : {10., 154.}) c.box(0, y, 1280, 6).fill(ink::honey);
}};
const Picture result{folder + "text_result", 904, 318, [](Canvas& c) {
    // The gold stands in its upper part, and below it one sees them walk home.
    c.within(0, 0, c.width(), 208, [&] { Design::all().at("panel")(c, {"cream"}); });
    c.text("They had sweet dreams, and brought this home.", 452, 118, 24);
    c.text("Better gear, more sprites, or a friend at their side: next time it works.", 452, 164, 22, ink::walnut);
}};

// How long the heroes are away: no limit for the fight, which is short.
const Picture clockBar{"WorldMap/Image_fight/time_back", 365, 76, [](Canvas& c) {
    c.box(26, 1, 338, 74, 14).fill(kit::dark);
    c.text("Back home in", 208, 18, 20, ink::cream);
    c.box(66, 34, 284, 30, 12).fill(ink::cocoa);
    c.oval(30, 38, 28, 28).fill(ink::cream).outline(ink::oak, 4);
    drawIcon(c, "house", 30, 37, 38);
}};

// Under the name of a skill, in the middle of a picture so high that the plate keeps off the fighters' bars.
void skillPlate(Canvas& c) { c.box(0, 49, 260, 30, 11).fill(kit::dark); }
const Picture ownSkill{"UI_Resources_Q/Image_PVP/pn_text", 260, 128, skillPlate};
const Picture otherSkill{"UI_Resources_Q/Image_PVP/pn_text2", 260, 128, skillPlate};

// A bread box with a golden lock.
void chest(Canvas& c, bool isOpen) {
    c.box(24, 78, 132, 62, 14).fill(ink::wood, ink::oak).outline(ink::walnut, 5);
    for (const double x : {46., 118.}) c.box(x, 78, 16, 62).fill(ink::honey).outline(ink::walnut, 3);
    if (isOpen) {
        c.oval(90, 74, 62, 16).glow(ink::white, ink::butter);
        c.path("M 20 60 Q 90 -20 160 60 L 150 66 Q 90 8 30 66 Z").fill(ink::wood, ink::oak).outline(ink::walnut, 5);
        for (const auto& [x, y, size] : {std::array{62., 60., 9.}, {92., 50., 12.}, {122., 62., 8.}})
            c.star(x, y, size).fill(ink::butter).outline(ink::orange, 2);
    } else {
        c.path("M 18 84 Q 18 26 90 26 Q 162 26 162 84 Z").fill(ink::wood.light(0.2), ink::wood).outline(ink::walnut, 5);
        c.box(76, 68, 28, 34, 8).fill(ink::butter, ink::honey).outline(ink::walnut, 4);
        c.oval(90, 84, 4, 5).fill(ink::cocoa);
    }
}
const Picture closedChest{"UI_Resources_Q/Image_fight/treasure box_01", 180, 150, [](Canvas& c) { chest(c, false); }};
const Picture openChest{"UI_Resources_Q/Image_fight/treasure box_01_open", 180, 150, [](Canvas& c) { chest(c, true); }};

const Picture glow{"Particles/levelup_title_bg_effect", 400, 400, [](Canvas& c) {
    c.star(200, 200, 196, 16, 0.55).glow(ink::butter, ink::butter.clear(0));
}};

const Picture stars{
    "UI_Resources_Q/Image_PVP/rank_stars", 400, 150, [](Canvas& c) {
        for (const auto& [x, y, size] :
             {std::array{40., 90., 18.}, {90., 30., 12.}, {310., 26., 16.}, {364., 84., 20.}, {330., 130., 10.}})
            c.star(x, y, size, 4, 0.35).fill(ink::butter).outline(ink::honey, 2);
    }};

// The road home, round and round: both ends fit together, and there is no sun that would come by twice.
const Picture road{folder + "WorldMap_bg_defeated", 1280, 720, [](Canvas& c) {
    c.box(0, 0, 1280, 420).fill(ink::plum.light(0.55), ink::orange.light(0.6));
    for (const double x : {-40., 300., 640., 980., 1240.})
        c.oval(x, 430, 250, 110).fill(ink::leaf.towards(ink::plum, 0.35));
    for (const double x : {130., 520., 840., 1130.}) {
        c.box(x - 7, 300, 14, 80, 5).fill(ink::walnut);
        c.oval(x, 270, 42, 54).fill(ink::forest.towards(ink::plum, 0.25));
    }
    c.box(0, 380, 1280, 340).fill(ink::grass.towards(ink::plum, 0.2), ink::leaf.towards(ink::plum, 0.15));
    c.box(0, 470, 1280, 190).fill(ink::wood.light(0.35), ink::wood.light(0.15));
    for (int i = 0; i < 10; ++i) c.oval(64 + i * 128, 500 + i * 53 % 130, 20, 6).fill(ink::oak.clear(0.35));
}};

}  // namespace

}  // namespace pack
