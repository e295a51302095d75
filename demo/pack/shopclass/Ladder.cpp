// The rungs of the ladder of classes, the sparkle on a new one, and the pictures that explain a screen.
#include <cmath>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack {
namespace {

// Draws the "card" design on a smaller canvas of its own and pastes that in, which leaves an even
// margin: a picture of 472 × 500 holds a card of 462 × 490, set in by 5.
void drawCard(Canvas& c, const char* grade) {
    constexpr int kGap = 5;
    Canvas card(c.width() - 2 * kGap, c.height() - 2 * kGap);
    Design::all().at("card")(card, {grade});
    c.paste(card, kGap, kGap);
}

// The cards share a height of 500. Their width reaches drawCard through the canvas, so a new size
// needs no change there.
const Picture classOfFour("UI_Resources_Q/Image_Class/class_of_4", 472, 500, [](Canvas& c) { drawCard(c, "1"); });
const Picture classOfThree("UI_Resources_Q/Image_Class/class_of_3", 372, 500, [](Canvas& c) { drawCard(c, "1"); });
const Picture classEnd("UI_Resources_Q/Image_Class/class_end", 150, 500, [](Canvas& c) { drawCard(c, "5"); });
const Picture reward("UI_Resources_brask/Image_Class/class_reward_1-hd", 150, 500, [](Canvas& c) {
    drawIcon(c, "gift", 75, 230, 90);
    c.text("New!", 75, 310, 28, ink::cocoa);
});

// What some classes open.
const Picture bench("UI_Resources_Q/Image_Class/bench", 120, 120, [](Canvas& c) {
    // Legs first: the slats and then the seat are painted over them. Both legs stand 18 from their
    // side, since 92 + 10 = 102 = 120 - 18.
    for (const double x : {18., 92.}) c.box(x, 30, 10, 74, 4).fill(ink::oak, ink::walnut).outline(ink::walnut, 4);
    for (const double y : {30., 48.})
        c.box(8, y, 104, 13, 5).fill(ink::wood.light(0.3), ink::wood).outline(ink::walnut, 4);
    c.box(4, 70, 112, 15, 6).fill(ink::wood.light(0.4), ink::wood.dark(0.05)).outline(ink::walnut, 4);
});
const Picture parasol("UI_Resources_Q/Image_Class/parasol", 120, 120, [](Canvas& c) {
    c.box(56, 40, 8, 72, 3).fill(ink::wood, ink::oak).outline(ink::walnut, 4);
    c.box(26, 78, 68, 11, 5).fill(ink::wood.light(0.4), ink::wood).outline(ink::walnut, 4);
    // The hem has four scallops of 26 each, with corners at x 8, 34, 60, 86 and 112. The milk
    // panel below repeats the curves between 34 and 86 exactly; change one path and the other must
    // follow.
    c.path("M 8 52 C 12 14 44 8 60 8 C 76 8 108 14 112 52 Q 99 42 86 52 Q 73 42 60 52 Q 47 42 34 52 Q 21 42 8 52 Z")
        .fill(ink::tomato.light(0.2), ink::tomato)
        .outline(ink::walnut, 4);
    c.path("M 34 52 C 36 26 48 12 60 8 C 72 12 84 26 86 52 Q 73 42 60 52 Q 47 42 34 52 Z").fill(ink::milk);
    c.outline(ink::walnut, 3);
});

// Six stars fly out from the middle of each frame while they shrink. Frames are square only if the
// picture is seven times as wide as high, as 980 × 140 is. The value far is added to the angle, in
// radians, and turns the whole ring.
void drawSparkle(Canvas& c, Ink ink, double far, int points) {
    constexpr int kFrames = 7, kStars = 6;
    const double middle = c.height() / 2.;
    c.frames(kFrames, 1, [&](int frame) {
        // Runs from 1/7 to 1, so the stars are already apart in the first frame. Taking it from
        // 1.1 rather than 1 leaves something to see in the last: with a middle of 70 the star size
        // goes from about 13.4 down to 1.4.
        const double at = (frame + 1.) / kFrames;
        for (int i = 0; i < kStars; ++i) {
            const double angle = 2 * M_PI * i / kStars + far;
            c.star(middle + std::cos(angle) * middle * at * 0.8, middle + std::sin(angle) * middle * at * 0.8,
                   middle * 0.2 * (1.1 - at), points)
                .fill(ink.clear(1.1 - at));
        }
    });
}
const Picture sparkle1("UI_Resources_Q/Image_Class/shopclass_lvup_sprite_1-hd", 980, 140,
                       [](Canvas& c) { drawSparkle(c, ink::honey, 0, 5); });
const Picture sparkle2("UI_Resources_Q/Image_Class/shopclass_lvup_sprite_2-hd", 980, 140,
                       [](Canvas& c) { drawSparkle(c, ink::rose, 0.5, 4); });

const Picture question("UI_Resources_brask/Image_Common/question_mark_ani", 9 * 52, 52, [](Canvas& c) {
    c.frames(9, 1, [&](int frame) {
        c.oval(26, 26, 24, 24).fill(ink::milk, ink::cream).outline(ink::line.dark(0.1), 3);
        // One full sine wave spans the nine frames, so the last leads back into the first without
        // a jump. The disc is drawn outside the turn and stays still.
        c.placed(26, 26, 1, 14 * std::sin(2 * M_PI * frame / 9), [&] { drawIcon(c, "question", 0, 0, 34); });
    });
});

// explain ICON LINES ...: what a screen is for.
const Design explain("explain", [](Canvas& c, const Words& words) {
    Design::all().at("box")(c, {"milk"});
    const double middle = c.height() / 2., line = 38;
    drawIcon(c, words.at(0), 90, middle, 110);
    // Word 0 is the icon, so the lines start at 1, and their block is centred on the middle. Two
    // lines make three words: 38 × (1 - 1.5) = -19 and 38 × (2 - 1.5) = 19. A single line falls
    // right on the middle.
    for (size_t i = 1; i < words.size(); ++i)
        drawLabel(c, words[i], 385, middle + line * (static_cast<double>(i) - words.size() / 2.), 25, 430);
});

}  // namespace
}  // namespace pack
