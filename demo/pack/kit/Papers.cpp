// What screens and windows are made of: the wall behind them, frames, pages, rows and places.
#include <algorithm>
#include <stdexcept>

#include "kit/Kit.h"

namespace pack::kit {

namespace {

constexpr double kBeam = 72;

void heading(Canvas& c, const std::string& text) {
    constexpr double kLetters = 34, kLeft = 32;
    if (!text.empty()) title(c, text, kLeft + c.textWidth(text, kLetters) / 2, kBeam / 2, kLetters, c.width());
}

// heading TITLE: the title of a screen by itself, for the left end of its beam.
void drawHeading(Canvas& c, const Words& words) {
    heading(c, word(words, 0));
}

// screen COLOUR [TITLE]: a full screen, with a beam for its title and an awning in its colour.
void drawScreen(Canvas& c, const Words& words) {
    constexpr double kAwning = 16, kScallops = 32;
    const Ink cloth = ink::named(word(words, 0, "tomato")).light(0.12);
    const double w = c.width(), scallop = w / kScallops;
    c.box(0, 0, w, c.height()).fill(ink::milk, ink::cream);
    c.box(0, kBeam, w, kAwning + 12).fill(Ink(0x4A2340, 0.16), Ink(0x4A2340, 0));
    for (int i = 0; i < kScallops; ++i)
        c.box(i * scallop, kBeam - kAwning, scallop, 2 * kAwning, kAwning).fill(i % 2 ? ink::milk : cloth);
    c.box(0, 0, w, kBeam).fill(ink::walnut, dark);
    c.box(0, 0, w, 3).fill(ink::wood.towards(ink::walnut, 0.4));
    c.box(0, kBeam - 3, w, 3).fill(dark.towards(ink::cocoa, 0.5));
    heading(c, word(words, 1));
}

// panel COLOUR [TITLE]: a window of paper in a wooden frame; a dark colour makes a board for light words, its title on
// a strip of paper.
void drawPanel(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    const Ink paper = ink::named(word(words, 0, "cream"));
    c.box(1, 1, w - 2, h - 2, 26).fill(ink::walnut, dark);
    const bool light = ink::contrast(paper, ink::cocoa) > 4.5;
    const Ink board = light ? paper : paper.towards(ink::cocoa, 0.55).under(ink::cream, 7);
    const bool hasStrip = !light && !word(words, 1).empty();
    c.box(13, 13, w - 26, h - 26, 18)
        .fill(hasStrip ? ink::milk : board.light(light ? 0.3 : 0.06), hasStrip ? ink::cream : board);
    if (hasStrip) {
        const double strip = std::min(64., h * 0.26);
        cairo_save(c.cairo());
        cairo_clip(c.cairo());
        c.box(13, strip, w - 26, h - strip).fill(board.light(0.06), board);
        c.box(13, strip, w - 26, 4).fill(ink::oak);
        cairo_restore(c.cairo());
    }
    title(c, word(words, 1), w / 2, light ? 46 : 39, 32, w - 160, dark);
}

// message [COLOUR]: a window for a few words, in a balloon below the head of whoever says them and above the buttons; on
// cloth of this colour for light words.
void drawMessage(Canvas& c, const Words& words) {
    constexpr double kSide = 42, kTop = 50, kButtons = 134, kRadius = 20, kTip = 14;
    drawPanel(c, {"cream"});
    const bool isPaper = words.empty();
    const Ink ground = isPaper ? page : cloth(words[0]);
    const double w = c.width(), low = c.height() - kButtons;
    c.box(kSide, kTop, w - 2 * kSide, low - kTop, kRadius).fill(ground);
    if (isPaper) c.outline(seam, 2);
    c.shape({{w / 2 - kTip, kTop + 1}, {w / 2, kTop - kTip}, {w / 2 + kTip, kTop + 1}}).fill(ground);
    if (isPaper)
        for (const double side : {-1., 1.})
            c.shape({{w / 2 + side * kTip, kTop}, {w / 2, kTop - kTip}}).outline(seam, 2);
}

// cloth COLOUR: a sewn banner for light words.
void drawCloth(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height(), dashes[] = {9, 7};
    const Ink ink = cloth(word(words, 0, "sea"));
    c.box(1, 1, w - 2, h - 2, 22).fill(ink.light(0.04), ink);
    cairo_save(c.cairo());
    cairo_set_dash(c.cairo(), dashes, 2, 0);
    c.box(10, 10, w - 20, h - 20, 14).outline(ink::cream.clear(0.45), 2);
    cairo_restore(c.cairo());
}

// headed COLOUR [HEIGHT]: the same with a high wooden head for a light title, a fifth of the window if not told.
void drawHeaded(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height(), head = words.size() > 1 ? std::stod(words[1]) : h * 0.2;
    const Ink paper = ink::named(word(words, 0, "cream"));
    c.box(1, 1, w - 2, h - 2, 26).fill(ink::walnut, dark);
    c.box(13, head, w - 26, h - head - 13, 18).fill(paper.light(0.3), paper);
}

// ribbon COLOUR [TITLE]: the title over a window. The cloth is dark enough for light letters.
void drawRibbon(Canvas& c, const Words& words) {
    const Ink cloth = ink::named(word(words, 0, "tomato")).under(ink::cream);
    const Ink tail = cloth.towards(ink::cocoa, 0.2), fold = cloth.towards(ink::cocoa, 0.5);
    const double w = c.width(), h = c.height(), out = h * 0.52, low = h * 0.84;
    for (const double side : {0., 1.}) {
        const double edge = side * w, in = side ? -1 : 1;
        c.shape({{edge, h * 0.24},
                 {edge + in * (out + 4), h * 0.24},
                 {edge + in * (out + 4), h},
                 {edge, h},
                 {edge + in * h * 0.18, h * 0.62}})
            .fill(tail);
        c.shape({{edge + in * out, low - 6}, {edge + in * (out + h * 0.26), low - 1}, {edge + in * out, h}}).fill(fold);
    }
    c.box(out, 0, w - 2 * out, low, 8).fill(cloth.light(0.03), cloth);
    title(c, word(words, 1), w / 2, low / 2, h * 0.46, w - 2 * out - 30);
}

void freePlace(Canvas& c, double x, double y, double width, double height) {
    c.box(x + 2, y + 2, width - 4, height - 4, 16).fill(hollow.clear(0.22)).outline(seam.clear(0.22), 2);
}

// later: where a further card would lie on its shelf; the game stretches its middle.
void drawLater(Canvas& c, const Words&) {
    freePlace(c, 0, 0, c.width(), c.height());
}

// sheet [cards X Y WIDTH HEIGHT COLUMNS STEP ROWS STEP]: the page of a screen. With cards, pale outlines show where
// they will lie. Lists show theirs by themselves.
void drawSheet(Canvas& c, const Words& words) {
    c.box(1, 1, c.width() - 2, c.height() - 2, 22).fill(page).outline(seam, 2);
    if (!words.says(0, "cards")) return;
    const auto number = [&](size_t i) { return std::stod(words.at(i)); };
    for (int row = 0; row < number(7); ++row)
        for (int column = 0; column < number(5); ++column)
            freePlace(c, number(1) + column * number(6), number(2) + row * number(8), number(3), number(4));
}

// row [on]: a line of a list; `on` when it is chosen.
void drawRow(Canvas& c, const Words& words) {
    const bool on = words.says(0, "on");
    const double edge = on ? 2 : 1;
    c.box(edge, edge, c.width() - 2 * edge, c.height() - 2 * edge, 16).fill(on ? ink::butter.light(0.65) : ink::milk);
    c.outline(on ? ink::honey : seam, 2 * edge);
}

// card GRADE: the place of a hero, a recipe or a rival, from 1 to 7.
void drawCard(Canvas& c, const Words& words) {
    const Ink ink = grade(number(words, 7));
    c.box(2.5, 2.5, c.width() - 5, c.height() - 5, 16).fill(ink.towards(ink::white, 0.55), page);
    c.outline(ink.dark(0.12), 5);
}

// gear GRADE [LABEL]: a thing that the player owns, from 1 to 7.
void drawGear(Canvas& c, const Words& words) {
    const Ink ink = grade(number(words, 7));
    const double w = c.width(), h = c.height(), rim = std::clamp(w * 0.05, 3., 5.);
    c.box(rim / 2, rim / 2, w - rim, h - rim, w * 0.2)
        .fill(ink.light(0.6), ink.light(0.2))
        .outline(ink.dark(0.12), rim);
    label(c, word(words, 1), w / 2, h / 2, h * 0.5, w * 0.8);
}

// place [LABEL]: an empty or locked place, with a pale hint at what belongs there.
void drawPlace(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    c.box(1, 1, w - 2, h - 2, w * 0.2).fill(hollow).shade(0, 4, Ink(0x4A2340, 0.08)).outline(seam, 2);
    if (words.empty()) return;
    cairo_push_group(c.cairo());
    label(c, words[0], w / 2, h / 2, std::min(w, h) * 0.42, w * 0.8);
    cairo_pop_group_to_source(c.cairo());
    cairo_paint_with_alpha(c.cairo(), 0.28);
}

// statboard [TITLE] [more]: a dark board for many numbers; `more` marks that others follow below.
void drawStatboard(Canvas& c, const Words& words) {
    constexpr double kTitle = 42;
    const double w = c.width(), h = c.height();
    c.box(2, 2, w - 4, h - 4, 16).fill(ink::cocoa.light(0.05));
    cairo_save(c.cairo());
    cairo_clip(c.cairo());
    c.box(0, 0, w, kTitle).fill(ink::cream);
    cairo_restore(c.cairo());
    c.box(2, 2, w - 4, h - 4, 16).outline(ink::oak, 4);
    title(c, word(words, 0), w / 2, kTitle / 2 + 1, 24, w - 24, ink::cocoa);
    if (words.says(1, "more")) c.shape({{w / 2 - 7, h - 12}, {w / 2 + 7, h - 12}, {w / 2, h - 6}}).fill(ink::wood);
}

// box COLOUR [LABEL]: a plain plate under texts and icons. A light one has a seam, a dark one none.
void drawBox(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "cream"));
    const bool light = ink::contrast(ink, ink::cocoa) > 4.5;
    const double w = c.width(), h = c.height(), radius = std::min({w * 0.3, h * 0.3, 16.});
    c.box(1, 1, w - 2, h - 2, radius).fill(light ? ink.light(0.3) : ink.towards(ink::cocoa, 0.28).under(ink::cream));
    if (light) c.outline(ink.towards(ink::oak, 0.4), 2);
    label(c, word(words, 1), w / 2, h / 2, h * 0.5, w - 20, light ? ink::cocoa : ink::cream);
}

// shade: dims all that is behind a window.
void drawShade(Canvas& c, const Words&) {
    c.box(0, 0, c.width(), c.height()).fill(ink::cocoa.clear(0.55));
}

const Design screen("screen", drawScreen), screenHeading("heading", drawHeading), panel("panel", drawPanel),
    message("message", drawMessage), banner("cloth", drawCloth), headed("headed", drawHeaded), ribbon("ribbon", drawRibbon),
    sheet("sheet", drawSheet), row("row", drawRow), card("card", drawCard), gear("gear", drawGear),
    place("place", drawPlace), later("later", drawLater), statboard("statboard", drawStatboard), box("box", drawBox),
    shade("shade", drawShade);

}  // namespace

}  // namespace pack::kit
