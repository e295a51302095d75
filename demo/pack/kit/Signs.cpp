// What tells something at a glance: names, amounts, bars, grades, tastes and kinds.
#include <algorithm>

#include "kit/Kit.h"

namespace pack::kit {

namespace {

// plate [LABEL]: dark wood under a name or a level.
void drawPlate(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    c.box(0, 0, w, h, std::min(h * 0.34, 16.)).fill(dark);
    label(c, word(words, 0), w / 2, h / 2, h * 0.56, w - 16, ink::cream);
}

// foot [COLOUR]: lies under an amount that stands over its picture; the game stretches its middle.
void drawFoot(Canvas& c, const Words& words) {
    c.box(0, 0, c.width(), c.height(), 11).fill(ink::named(word(words, 0, "cocoa")).clear(0.86));
}

// counter @ICON [COLOUR]: a dark plate for an amount, or one in a colour; its icon stands at the left end.
void drawCounter(Canvas& c, const Words& words) {
    const double h = c.height();
    c.box(h * 0.4, 6, c.width() - h * 0.4 - 1, h - 12, h);
    c.fill(words.size() > 1 ? ink::named(words[1]) : ink::cocoa.clear(0.8));
    label(c, word(words, 0), h / 2, h / 2, h * 0.68, h);
}

// gaugeback COLOUR: an empty bar; gauge COLOUR: its filling, for a picture of the same size.
void drawGaugeBack(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "stone")).dark(0.09);
    const double h = c.height(), shade = std::min(h * 0.12, 4.);
    c.box(0, 0, c.width(), h, h).fill(ink).shade(0, shade, Ink(0x4A2340, 0.18));
}

void drawGauge(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "honey"));
    c.box(2, 2, c.width() - 4, c.height() - 4, c.height()).fill(ink.light(0.3), ink);
}

// lifeback, life COLOUR: the same in battle, in the lower part of the picture; the level stands above.
constexpr double kLife = 17;

void drawLifeBack(Canvas& c, const Words&) {
    c.box(0, c.height() - kLife, c.width(), kLife, 8).fill(ink::cocoa.light(0.05));
}

void drawLife(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "leaf"));
    c.box(0, c.height() - kLife + 3, c.width(), kLife - 6, 2).fill(ink.light(0.2), ink);  // its last rest shows, too
}

// grade NUMBER: from 1, D, to 7.
void drawGrade(Canvas& c, const Words& words) {
    constexpr const char* kLetters[] = {"D", "C", "B", "A", "S", "SS", "SS+"};
    const int which = number(words, 7);
    const double w = c.width(), h = c.height(), rim = std::max(w * 0.06, 2.);
    c.box(rim / 2, rim / 2, w - rim, h - rim, w * 0.28).fill(grade(which).light(0.4), grade(which).light(0.1));
    c.outline(ink::cocoa, rim);
    label(c, kLetters[which - 1], w / 2, h / 2, h * 0.58, w * 0.66);
}

// medal PLACE: from 1 to 3.
void drawMedal(Canvas& c, const Words& words) {
    constexpr Ink kMetals[] = {ink::honey, ink::stone, ink::crust};
    const int place = number(words, 3);
    const Ink metal = kMetals[place - 1];
    c.placed(c.width() / 2., c.height() / 2., std::min(c.width(), c.height()) / 100., 0, [&] {
        for (const int side : {-1, 1})
            c.shape({{side * 4., 0}, {side * 34., 0}, {side * 30., 48}, {side * 16., 38}, {side * 4., 48}})
                .fill(ink::tomato)
                .outline(ink::line, 3);
        c.oval(0, -8, 38, 38).fill(metal.light(0.5), metal).outline(ink::line, 4);
    });
    label(c, std::to_string(place), c.width() / 2., c.height() * 0.42, c.height() * 0.46, c.width() * 0.5);
}

// taste NUMBER: from 1 to 5, a disc in the taste's colour with its sign.
void drawTaste(Canvas& c, const Words& words) {
    constexpr Ink kColours[] = {ink::sea, ink::tomato, ink::leaf, ink::walnut, ink::butter};
    const int which = number(words, 5);
    const Ink ink = kColours[which - 1];
    c.placed(c.width() / 2., c.height() / 2., std::min(c.width(), c.height()) / 100., 0, [&] {
        c.oval(0, 0, 46, 46).fill(ink.light(0.18), ink).outline(ink::cocoa, 7);
        switch (which) {
            case 1:
                for (const Spot& cube : {Spot{-29, -12}, Spot{4, -21}, Spot{-3, 9}})
                    c.box(cube.x, cube.y, 19, 19, 4).fill(ink::white);
                break;
            case 2:
                c.path("M -9 -29 C 24 -25 27 16 -13 29 C 0 10 2 -8 -9 -29 Z").fill(ink::white);
                break;
            case 3:
                c.path("M -26 20 C -30 -16 0 -26 27 -22 C 28 14 2 26 -26 20 Z").fill(ink::white);
                break;
            case 4:
                c.oval(0, 0, 18, 26).fill(ink::white);
                c.path("M 1 -25 C 8 -10 -8 10 -1 25").outline(ink::walnut, 6);
                break;
            case 5:
                c.path("M 0 -28 C 10 -12 21 -2 21 9 C 21 33 -21 33 -21 9 C -21 -2 -10 -12 0 -28 Z").fill(ink::crust);
                break;
        }
    });
}

// kind NUMBER: from 1 to 4, the tool of a hero or a piece of gear.
void drawKind(Canvas& c, const Words& words) {
    constexpr const char* kTools[] = {"pin", "baguette", "whisk", "ladle"};
    const double x = c.width() / 2., y = c.height() / 2., size = std::min(x, y);
    c.oval(x, y, size * 0.92, size * 0.92).fill(ink::milk).outline(ink::cocoa, size * 0.14);
    drawIcon(c, kTools[number(words, 4) - 1], x, y, size * 1.5);
}

// count [NUMBER]: how much is new, on the upper right corner of what tells it.
void drawCount(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    c.box(2, 2, w - 4, h - 4, h).fill(ink::tomato.under(ink::white)).outline(ink::white, 4);
    title(c, word(words, 0), w / 2, h / 2, h * 0.54, w - 14, ink::white);
}

const Design plate("plate", drawPlate), foot("foot", drawFoot), counter("counter", drawCounter),
    gaugeBack("gaugeback", drawGaugeBack), gauge("gauge", drawGauge), lifeBack("lifeback", drawLifeBack),
    life("life", drawLife), gradeSign("grade", drawGrade), medal("medal", drawMedal), taste("taste", drawTaste),
    kind("kind", drawKind), count("count", drawCount);

}  // namespace

}  // namespace pack::kit
