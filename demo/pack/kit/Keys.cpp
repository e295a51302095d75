// What is tapped: buttons, tabs, filters and the way out.
#include <algorithm>
#include <stdexcept>

#include "kit/Kit.h"

namespace pack::kit {

namespace {

// button COLOUR [LABEL ...]: a thick key. Several labels stand side by side: "button leaf @gem 3 Finish". "button off"
// looks as the game's own keys do while they can't be used.
void drawButton(Canvas& c, const Words& words) {
    const bool isOff = word(words, 0) == "off";
    const Ink ink = isOff ? Ink(0x7D7163) : ink::named(word(words, 0, "honey")),
              letters = isOff ? ink::cream : ink::cocoa;
    const double w = c.width(), h = c.height(), foot = std::clamp(h * 0.08, 3., 5.), face = h - 2 - foot;
    const double radius = std::min(face * 0.36, 24.);
    const Ink line = ink.towards(ink::line, 0.75);
    c.box(1, 1 + foot, w - 2, face, radius).fill(ink.towards(ink::line, 0.55)).outline(line, 2);
    c.box(1, 1, w - 2, face, radius).fill(ink.light(isOff ? 0.05 : 0.25), ink).outline(line, 2);
    c.box(3.5, 3.5, w - 7, face - 5, radius - 2.5).outline(Ink(0xFFFFFF, isOff ? 0.15 : 0.45), 2.5);
    const double middle = 1 + face / 2, size = std::min(face * 0.42, 28.);
    if (words.size() == 2)
        return label(c, words[1], w / 2, middle, words[1][0] == '@' ? face * 0.48 : size, w - 16, letters);
    double all = 0;
    const auto width = [&](const std::string& one) { return one[0] == '@' ? size * 1.4 : c.textWidth(one, size); };
    for (size_t i = 1; i < words.size(); ++i) all += width(words[i]) + size * 0.4;
    const double scale = std::min(1., (w - 16) / std::max(all, 1.));
    double x = w / 2 - (all - size * 0.4) * scale / 2;
    for (size_t i = 1; i < words.size(); ++i) {
        const double wide = width(words[i]) * scale;
        label(c, words[i], x + wide / 2, middle, size * scale, w, letters);
        x += wide + size * 0.4 * scale;
    }
}

void drawKeyName(Canvas& c, const std::string& name) {
    const double h = c.height(), size = std::clamp(18., h * 0.2, h * 0.25);  // nothing smaller can be read at a glance
    label(c, name, c.width() / 2., h * 0.78, size, c.width() - 16);
}

// key COLOUR @ICON NAME: a square button that tells its name below the icon.
void drawKey(Canvas& c, const Words& words) {
    drawButton(c, {word(words, 0)});
    const double w = c.width(), h = c.height();
    label(c, word(words, 1), w / 2, h * 0.4, h * 0.36, w);
    drawKeyName(c, word(words, 2));
}

// keylater @ICON NAME: the same key as long as it opens nothing; the game writes the level that opens it on the icon.
void drawKeyLater(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    drawButton(c, {"stone"});
    cairo_push_group(c.cairo());
    label(c, word(words, 0), w / 2, h * 0.4, h * 0.36, w);
    cairo_pop_group_to_source(c.cairo());
    cairo_paint_with_alpha(c.cairo(), 0.4);
    drawKeyName(c, word(words, 1));
}

// close: the way out of a screen or window, the same everywhere. A high picture has room for a word below it.
void drawClose(Canvas& c, const Words&) {
    const double x = c.width() / 2., y = std::min(x, c.height() / 2.), size = y - 2, arm = size * 0.36;
    c.oval(x, y, size, size).fill(ink::milk, ink::cream).outline(ink::line.dark(0.1), 3);
    cairo_new_path(c.cairo());
    for (const double way : {-1., 1.}) {
        cairo_move_to(c.cairo(), x - arm, y - arm * way);
        cairo_line_to(c.cairo(), x + arm, y + arm * way);
    }
    c.outline(ink::walnut, size * 0.24);
}

// tab on|off|beside|side [LABEL]: `off` stands half behind the sheet's upper edge, `side` half behind its right edge;
// `on` and `beside` are the chosen ones there, and lie over the edge.
void drawTab(Canvas& c, const Words& words) {
    const std::string kind = word(words, 0, "off");
    const double w = c.width(), h = c.height();
    const bool above = kind == "on" || kind == "off", on = kind == "on" || kind == "beside";
    if (!above && !on && kind != "side") throw std::runtime_error("a tab is on, off, beside or side, not " + kind);
    cairo_save(c.cairo());
    c.box(0, 0, w, h);
    cairo_clip(c.cairo());
    c.box(above ? 0 : -20, 0, above ? w : w + 20, above ? h + 20 : h, 16).fill(on ? page : dark);
    cairo_restore(c.cairo());
    label(c, word(words, 1), w / 2, h / 2, std::min(h * 0.4, 26.), w - 16, on ? ink::cocoa : ink::cream);
}

// tabword TEXT: what a tab says, where the game puts words on it and colours them.
void drawTabWord(Canvas& c, const Words& words) {
    label(c, word(words, 0), c.width() / 2., c.height() / 2., 25, c.width() - 4, ink::white);
}

// pill on|off [LABEL]: a second row of tabs, on the sheet.
void drawPill(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    if (words.says(0, "on", "off"))
        c.box(2, 2, w - 4, h - 4, h).fill(page).outline(dark, 4);
    else
        c.box(1, 1, w - 2, h - 2, h).fill(ink::cream.dark(0.045));
    label(c, word(words, 1), w / 2, h / 2, h * 0.46, w - 24);
}

// drop [LABEL]: opens a list of choices.
void drawDrop(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height(), mark = h * 0.18;
    c.box(0, 0, w, h, 14).fill(dark);
    const double x = w - h / 2;
    c.shape({{x - mark, h / 2 - mark / 2}, {x + mark, h / 2 - mark / 2}, {x, h / 2 + mark / 2}}).fill(ink::cream);
    label(c, word(words, 0), (w - h * 0.7) / 2 + 4, h / 2, h * 0.46, w - h - 8, ink::cream);
}

// choice: one of those that a drop opens, below it.
void drawChoice(Canvas& c, const Words&) {
    const double w = c.width(), h = c.height();
    c.box(0, 0, w, h).fill(ink::walnut.towards(ink::cocoa, 0.1));
    c.box(0, 0, w, 2).fill(ink::wood.clear(0.5));
}

const Design button("button", drawButton), key("key", drawKey), keyLater("keylater", drawKeyLater),
    close("close", drawClose), tab("tab", drawTab), tabWord("tabword", drawTabWord), pill("pill", drawPill),
    drop("drop", drawDrop), choice("choice", drawChoice);

}  // namespace

}  // namespace pack::kit
