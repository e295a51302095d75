// Words, balloons and waiting marks that *.pictures files ask for. LABEL is a text, or @NAME for an icon.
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

// text TEXT [COLOUR]: words as a picture, with a rim that reads on any ground.
void drawText(Canvas& c, const Words& words) {
    const std::string text = word(words, 0, "");
    double size = c.height() * 0.66;
    size *= std::min(1., (c.width() - 12) / std::max(c.textWidth(text, size), 1.));
    c.text(text, c.width() / 2., c.height() / 2., size, ink::named(word(words, 1, "white")), size * 0.1, ink::walnut);
}

// entitled COLOUR TITLE: a plate that says what stands on it.
void drawEntitled(Canvas& c, const Words& words) {
    constexpr double kLetters = 20;
    Design::all().at("box")(c, {words.at(0)});
    c.text(words.at(1), c.width() / 2., kLetters * 1.3, kLetters, ink::walnut);
}

// The tail of a balloon: on which edge, and how far along.
struct Tail {
    enum Side { below, left, right } side = below;
    double at = 0.5, longest = 16;
};

void drawBalloonWith(Canvas& c, const Words& words, Tail where) {
    const Ink ink = ink::named(word(words, 0, "milk"));
    const double w = c.width(), h = c.height(), tail = std::min(h * 0.22, where.longest), half = tail * 0.7;
    const auto edge = [&](Tail::Side side) { return 3 + (where.side == side ? tail : 0); };
    const double left = edge(Tail::left), right = w - edge(Tail::right), low = h - edge(Tail::below);
    const double r = std::min({w * 0.35, low * 0.4, 18.});
    cairo_t* pen = c.cairo();
    cairo_new_path(pen);
    cairo_arc(pen, right - r, 3 + r, r, -M_PI / 2, 0);
    if (where.side == Tail::right)
        for (const double side : {-1., 0., 1.})
            cairo_line_to(pen, side == 0 ? w - 3 : right, h * where.at + side * half);
    cairo_arc(pen, right - r, low - r, r, 0, M_PI / 2);
    if (where.side == Tail::below)
        for (const double side : {1., 0., -1.}) cairo_line_to(pen, w * where.at + side * half, side == 0 ? h - 3 : low);
    cairo_arc(pen, left + r, low - r, r, M_PI / 2, M_PI);
    if (where.side == Tail::left)
        for (const double side : {1., 0., -1.}) cairo_line_to(pen, side == 0 ? 3 : left, h * where.at + side * half);
    cairo_arc(pen, left + r, 3 + r, r, M_PI, 3 * M_PI / 2);
    cairo_close_path(pen);
    c.fill(ink.light(0.4), ink).outline();
    if (words.size() > 1) drawLabel(c, words[1], w / 2, low / 2 + 1, low * 0.52, w - 16);
}

// balloon COLOUR [LABEL]: a speech balloon, its tail in the middle below.
void drawBalloon(Canvas& c, const Words& words) { drawBalloonWith(c, words, {}); }

// saying COLOUR below|left|right PERCENT [LENGTH]: a balloon whose tail points at what is there.
void drawSaying(Canvas& c, const Words& words) {
    const Tail::Side side = words.at(1) == "left" ? Tail::left : words.says(1, "right", "below") ? Tail::right : Tail::below;
    drawBalloonWith(c, {words.at(0)}, {side, std::stod(words.at(2)) / 100, std::stod(word(words, 3, "16"))});
}

// longing COLOUR: a thought, round like a cloud, of what somebody would like to have; its icon comes later.
void drawLonging(Canvas& c, const Words& words) {
    const Ink ink = ink::named(words.at(0));
    const double w = c.width(), h = c.height(), low = h - 14;
    c.box(3, 3, w - 6, low - 3, low / 2).fill(ink.light(0.4), ink).outline();
    c.oval(w * 0.5, h - 11, 6, 4.5).fill(ink).outline();
    c.oval(w * 0.42, h - 4.5, 3, 2.5).fill(ink).outline(ink::line, 1.8);
}

// aloft 60x64 COLOUR [LABEL]: a balloon of that size at the top; what is clear below it takes taps, too.
void drawAloft(Canvas& c, const Words& words) {
    const size_t cross = words.at(0).find('x');
    const double width = std::stod(words[0]), height = std::stod(words[0].substr(cross + 1));
    c.within((c.width() - width) / 2, 0, width, height, [&] { drawBalloon(c, words.from(1)); });
}

// thinking COLOUR LABEL: a balloon in four frames, in which what is wished for hops.
void drawThinking(Canvas& c, const Words& words) {
    c.frames(4, 1, [&](int frame) {
        Canvas balloon(c.width(), c.height());
        drawBalloon(balloon, {word(words, 0, "milk")});
        c.paste(balloon, 0, 0);
        constexpr double kHops[] = {2, -1, -3, -1};
        drawLabel(c, words.at(1), c.width() / 2., c.height() * 0.4 + kHops[frame], c.height() * 0.4, c.width() - 16.);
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

const Design waiting("waiting", drawWaiting), thinking("thinking", drawThinking), text("text", drawText),
    entitled("entitled", drawEntitled), balloon("balloon", drawBalloon), saying("saying", drawSaying),
    longing("longing", drawLonging), aloft("aloft", drawAloft);
const Design blank("blank", [](Canvas&, const Words&) {});  // room for what the code writes

}  // namespace

}  // namespace pack
