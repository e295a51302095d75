// The common kinds of pictures that *.pictures files ask for. LABEL is a text, or @NAME for an icon.
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {

namespace {

std::string word(const Words& words, size_t index, const std::string& otherwise) {
    return index < words.size() ? words[index] : otherwise;
}

// button COLOUR [LABEL]: a soft, thick key that asks to be pressed.
void drawButton(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "butter"));
    const double w = c.width() - 6, h = c.height() - 8, radius = std::min(h * 0.36, 22.);
    c.box(3, 5, w, h, radius).fill(ink.dark(0.4)).outline(ink.dark(0.62), 2.5);
    c.box(3, 3, w, h - 4, radius).fill(ink.light(0.25), ink.dark(0.05)).outline(ink.dark(0.62), 2.5);
    c.box(8, 6.5, w - 10, h * 0.36, radius * 0.7).fill(Ink(0xFFFFFF, 0.5), Ink(0xFFFFFF, 0.12));
    if (words.size() < 2) return;
    const bool icon = words[1][0] == '@';
    drawLabel(c, words[1], c.width() / 2., c.height() / 2. - 2, icon ? h * 0.45 : std::min(h * 0.45, 30.), w - 16);
}

// ribbon COLOUR TEXT: the title over a window.
void drawRibbon(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "orange"));
    const double w = c.width(), h = c.height();
    for (const double side : {0., w - h}) {
        const double notch = side > 0 ? -1 : 1, edge = side > 0 ? w - 3 : 3, inner = edge + notch * h;
        c.shape(
            {{inner, h * 0.25}, {edge, h * 0.25}, {edge + notch * h * 0.25, h * 0.6}, {edge, h - 3}, {inner, h - 3}});
        c.fill(ink.dark(0.2)).outline(ink.dark(0.6), 2.5);
    }
    c.box(h * 0.55, 3, w - h * 1.1, h * 0.78, h * 0.2).fill(ink.light(0.25), ink).outline(ink.dark(0.6), 2.5);
    c.text(word(words, 1, ""), w / 2, h * 0.42, h * 0.46, ink::white, h * 0.04, ink.dark(0.6));
}

// panel COLOUR [TITLE]: the paper of a window, in a wooden frame.
void drawPanel(Canvas& c, const Words& words) {
    const double w = c.width(), h = c.height();
    const Ink paper = ink::named(word(words, 0, "cream"));
    c.box(3, 3, w - 6, h - 6, 26).fill(ink::wood.light(0.1), ink::oak).outline(ink::walnut.dark(0.3), 4);
    c.box(6, 6, w - 12, h - 12, 23).outline(ink::wood.light(0.55), 2);
    c.box(15, 15, w - 30, h - 30, 16).fill(paper.light(0.3), paper).outline(ink::walnut, 2.5);
    if (words.size() > 1) c.text(words[1], w / 2, 48, 34, ink::walnut);
}

// box COLOUR [LABEL]: a plain plate under texts and icons.
void drawBox(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "cream"));
    const double radius = std::min({c.width() * 0.3, c.height() * 0.3, 14.});
    c.box(2, 2, c.width() - 4, c.height() - 4, radius)
        .fill(ink.light(0.3), ink)
        .shade(0, -3)
        .outline(ink.dark(0.45), 2);
    if (words.size() > 1) drawLabel(c, words[1], c.width() / 2., c.height() / 2., c.height() * 0.5, c.width() - 12.);
}

// gauge COLOUR: the filling of a bar; gaugeback: the empty bar of the same size.
void drawGauge(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "honey"));
    const double h = c.height();
    c.box(4, 4, c.width() - 8, h - 8, h).fill(ink.light(0.35), ink);
    c.box(h * 0.4, h * 0.24, c.width() - h * 0.8, h * 0.18, h).fill(Ink(0xFFFFFF, 0.55));
}

void drawGaugeBack(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "walnut"));
    c.box(2, 2, c.width() - 4, c.height() - 4, c.height()).fill(ink.dark(0.45), ink.dark(0.2)).outline(ink::cream, 3);
}

// text TEXT [COLOUR]: words as a picture, with a rim that reads on any ground.
void drawText(Canvas& c, const Words& words) {
    const std::string text = word(words, 0, "");
    double size = c.height() * 0.66;
    size *= std::min(1., (c.width() - 12) / std::max(c.textWidth(text, size), 1.));
    c.text(text, c.width() / 2., c.height() / 2., size, ink::named(word(words, 1, "white")), size * 0.1, ink::walnut);
}

// balloon COLOUR [LABEL]: a speech balloon, its tail in the middle below.
void drawBalloon(Canvas& c, const Words& words) {
    const Ink ink = ink::named(word(words, 0, "milk"));
    const double w = c.width(), h = c.height(), tail = std::min(h * 0.22, 16.), low = h - tail - 3;
    const double r = std::min({w * 0.35, low * 0.4, 18.});
    cairo_t* pen = c.cairo();
    cairo_new_path(pen);
    cairo_arc(pen, w - 3 - r, 3 + r, r, -M_PI / 2, 0);
    cairo_arc(pen, w - 3 - r, low - r, r, 0, M_PI / 2);
    cairo_line_to(pen, w / 2 + tail * 0.7, low);
    cairo_line_to(pen, w / 2, h - 3);
    cairo_line_to(pen, w / 2 - tail * 0.7, low);
    cairo_arc(pen, 3 + r, low - r, r, M_PI / 2, M_PI);
    cairo_arc(pen, 3 + r, 3 + r, r, M_PI, 3 * M_PI / 2);
    cairo_close_path(pen);
    c.fill(ink.light(0.4), ink).outline();
    if (words.size() > 1) drawLabel(c, words[1], w / 2, low / 2 + 1, low * 0.52, w - 16);
}

// thinking COLOUR: a balloon in four frames, in which three dots appear.
void drawThinking(Canvas& c, const Words& words) {
    c.frames(4, 1, [&](int frame) {
        Canvas balloon(c.width() / 4, c.height());
        drawBalloon(balloon, {word(words, 0, "milk")});
        c.paste(balloon, 0, 0);
        for (int dot = 0; dot < frame; ++dot)
            c.oval(c.width() / 8. + (dot - 1) * 17, c.height() * 0.4, 5, 5).fill(ink::walnut);
    });
}

// waiting: the mark that turns while something is fetched, eight frames side by side.
void drawWaiting(Canvas& c, const Words&) {
    const double size = c.width() / 8., middle = c.height() / 2.;
    c.frames(8, 1, [&](int frame) {
        for (int dot = 0; dot < 8; ++dot) {
            const double angle = M_PI / 4 * dot, bright = ((dot - frame + 8) % 8) / 7.;
            c.oval(size / 2 + std::sin(angle) * size * 0.34, middle - std::cos(angle) * size * 0.34,
                   size * 0.07 + size * 0.05 * bright, size * 0.07 + size * 0.05 * bright)
                .fill(ink::cream.towards(ink::orange, bright).clear(0.4 + 0.6 * bright))
                .outline(ink::walnut.clear(0.25 + 0.6 * bright), size * 0.025);
        }
    });
}

const Design button("button", drawButton), ribbon("ribbon", drawRibbon), waiting("waiting", drawWaiting),
    thinking("thinking", drawThinking), panel("panel", drawPanel), box("box", drawBox), gauge("gauge", drawGauge),
    gaugeBack("gaugeback", drawGaugeBack), text("text", drawText), balloon("balloon", drawBalloon);

}  // namespace

}  // namespace pack
