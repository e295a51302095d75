// The clothes that clerks can wear: how they look on them, and in the lists. They lie over what the person's set shows.
#include <algorithm>
#include <array>
#include <string>

#include "common/Icons.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {
namespace {

// Draws clothes twice over: as they are worn, in the views of a person, and as icons for the
// lists. Both go through kGarments, where draw() picks the routine for a row and boxOf() the frame
// that the routine's coordinates are meant for. The worn pictures are set up by the loop in worn;
// the icons part crops view 0 and scales it into a square. Work clothes go another way, with an
// empty picture when worn and an apron as icon. The moods and the two buttons at the end of the
// pictures share only the folder.
constexpr Ink rim{0x5F3A28};

// On the head, whose middle is the middle of the picture.
void drawHat(Canvas& c, Ink ink, int view) {
    // The bobble sits in the middle for views 0 and 4 and a little to the right in the others.
    const double x = 28 + (view == 0 || view == 4 ? 0 : 3);
    c.path("M 9 20 C 9 0 47 0 47 20 Q 28 13 9 20 Z").fill(ink.light(0.3), ink).outline(rim, 1.8);
    c.oval(x, 5, 5, 4.5).fill(ink.light(0.5)).outline(rim, 1.6);
    c.path("M 8 20 Q 28 11 48 20 L 47 24 Q 28 16 9 24 Z").fill(ink.dark(0.2)).outline(rim, 1.6);
}

// The master's: as high as he is good, with a golden band. It needs room above.
constexpr int kTallHat = 104, kWideHat = 64;
void drawTallHat(Canvas& c, Ink band, int view) {
    const double x = kWideHat / 2. + (view == 0 || view == 4 ? 0 : 2);
    // Shifting by (104 - 56) / 2 = 24 lets y count as in the plain hat's frame of 56: its middle,
    // 28, lands on 52, the middle of this one. Both hats therefore fit the head alike.
    c.placed(x, (kTallHat - 56) / 2., 1, 0, [&] {
        for (const auto& [left, y, size] : {std::array{-14., -4., 11.}, {14., -4., 11.}, {0., -9., 13.}})
            c.oval(left, y, size, size * 0.85).fill(ink::white).outline(rim, 3.6);
        c.path("M -17 -2 L -17 22 Q 0 12 17 22 L 17 -2 Z").fill(ink::white, ink::cream).outline(rim, 1.8);
        // The same puffs again, one smaller and without a rim. They paint over the lines where the
        // first three overlap, so that just the outer contour is left.
        for (const auto& [left, y, size] : {std::array{-14., -4., 10.}, {14., -4., 10.}, {0., -9., 12.}})
            c.oval(left, y, size, size * 0.85).fill(ink::white);
        c.path("M -6 0 L -5 9 M 6 0 L 5 9").outline(ink::stone, 1.6);
        c.path("M -19 19 Q 0 9 19 19 L 18.4 25 Q 0 16 -18.4 25 Z").fill(band.light(0.2), band).outline(rim, 1.6);
        // The star is on the front of the band, so views from 2 on go without it.
        if (view < 2) c.star(0, 16, 5.4).fill(ink::white).outline(rim, 1);
    });
}

void drawGlasses(Canvas& c, Ink ink, int view) {
    if (view > 2) return;
    // As the head turns, the lenses move left and closer together: they are at 14.5 and 29.5 in
    // view 0, at 10.75 and 24.25 in view 1. View 2 keeps a single lens, at 11, and the views after
    // it have none.
    const double turned = view == 0 ? 0 : view == 1 ? 0.5 : 1, middle = 22 - turned * 9, apart = 7.5 - turned * 1.5;
    for (const double x : {middle - apart, middle + apart})
        if (view < 2 || x > middle) c.oval(view == 2 ? 11 : x, 24, 5, 5).fill(Ink(0xFFFFFF, 0.35)).outline(ink, 2.2);
    if (view < 2) c.shape({{middle - 2, 23}, {middle + 2, 23}}).outline(ink, 2);
}

void drawScarf(Canvas& c, Ink ink, int view) {
    c.box(3, 3, 24, 8, 4).fill(ink.light(0.2), ink).outline(rim, 1.6);
    // The hanging end is left out from view 3 on, where only the wrap around the neck remains.
    if (view < 3) c.box(view == 0 ? 15 : 10, 7, 6, 12, 2.5).fill(ink, ink.dark(0.15)).outline(rim, 1.6);
}

void drawLimb(Canvas& c, int kind, Ink ink, bool isSkirt, int frame) {
    // The limbs' own drawing wants a whole Look, so one is made up here with the garment's ink
    // wherever clothes are coloured. The kind has to be one that limbs() holds.
    const Look look{0, Ink(0xFBCFA8), ink, Hair::crop, ink, ink, ink.dark(0.2), isSkirt};
    const auto* limb = std::ranges::find(limbs(), kind, &Limb::kind);
    limb->draw(c, look, frame);
}

// They reach over the legs, so their frame is higher than that of the hips, by this much on either side.
constexpr int kOverLegs = 11;
void drawShorts(Canvas& c, Ink ink, int view) {
    constexpr double kWaists[] = {11, 10, 8.5, 10, 11}, kHems[] = {13, 11.5, 8.5, 11.5, 13};
    // In view 2 the gap between the legs closes: with inside at 0 the notch shrinks to a line.
    const double waist = kWaists[view], hem = kHems[view], inside = view == 2 ? 0 : 1.5;
    c.shape({{16 - waist, 14},
             {16 + waist, 14},
             {16 + hem, 35},
             {16 + inside, 35},
             {16, 27},
             {16 - inside, 35},
             {16 - hem, 35}});
    c.fill(ink.light(0.1), ink).outline(rim, 1.8);
}

// Kind and type together name a garment, both for Held and in the icon's file name. The same type
// may occur under several kinds.
struct Garment {
    int kind, type;
    Ink ink;
    bool isSkirt = false, isTall = false;
};

// Of a row's gender 0 the types end in 0 to 4, of 1 in 5 to 9. The last ones are what a new player begins in.
constexpr int kFirstInOne = 320, kFirstLooks = 900;  // types of what is top and bottom in one, and of first looks
// What is top and bottom in one takes two rows with the same type, one for the torso and one for
// the hips, such as 325. drawTop finds the second by that number, so the two must agree.
const Garment kGarments[] = {
    {scarfKind, 300, ink::tomato},         {scarfKind, 301, ink::sea},
    {scarfKind, 305, ink::rose},           {scarfKind, 306, ink::leaf},
    {glassesKind, 300, ink::cocoa},        {glassesKind, 301, ink::tomato},
    {glassesKind, 305, ink::plum},         {glassesKind, 306, ink::sea},
    {torsoKind, 300, ink::tomato},         {torsoKind, 301, ink::leaf},
    {torsoKind, 302, ink::honey},          {torsoKind, 303, ink::plum},
    {torsoKind, 305, ink::rose},           {torsoKind, 306, ink::mint},
    {torsoKind, 307, ink::butter},         {torsoKind, 308, ink::sky},
    {hipsKind, 300, ink::oak},             {hipsKind, 301, ink::slate},
    {hipsKind, 305, ink::plum, true},      {hipsKind, 306, ink::honey, true},
    {torsoKind, 320, ink::sea},            {hipsKind, 320, ink::sea},
    {torsoKind, 325, ink::rose.light(0.2), true}, {hipsKind, 325, ink::rose.light(0.2), true},
    {torsoKind, 326, ink::leaf, true},     {hipsKind, 326, ink::leaf, true},
    {legKind, 300, ink::tomato},           {legKind, 301, ink::sea},
    {legKind, 305, ink::plum, true},       {legKind, 306, ink::orange, true},
    {hatKind, 300, ink::tomato},           {hatKind, 301, ink::leaf},
    {hatKind, 305, ink::rose},             {hatKind, 306, ink::sky},
    {hatKind, 302, ink::honey},            {hatKind, 307, ink::plum},
    {torsoKind, 304, ink::sea},            {torsoKind, 309, ink::leaf},
    {scarfKind, 302, ink::honey},          {scarfKind, 307, ink::plum},
    {torsoKind, 321, ink::plum},           {hipsKind, 321, ink::plum.dark(0.15)},
    {torsoKind, 327, ink::honey, true},    {hipsKind, 327, ink::honey.light(0.2), true},
    {legKind, 302, ink::honey},            {legKind, 307, ink::sky, true},
    {hatKind, 303, ink::honey, false, true}, {hatKind, 308, ink::rose, false, true},
    {scarfKind, 26, ink::honey},           {scarfKind, 905, ink::honey},
    {glassesKind, 205, ink::oak},          {glassesKind, 905, ink::oak},
    {torsoKind, 901, ink::sky},            {torsoKind, 904, ink::orange},
    {hipsKind, 901, ink::walnut},          {hipsKind, 904, ink::mint, true},
    {legKind, 901, ink::walnut},           {legKind, 904, ink::tomato, true},
};

// In place of other clothes these show what the set has on.
const std::pair<int, int> kWorkClothes[] = {{torsoKind, 310}, {torsoKind, 315}, {hipsKind, 310}, {hipsKind, 315}};

bool isShorts(const Garment& one) { return one.kind == hipsKind && !one.isSkirt; }

void draw(Canvas& c, const Garment& one, int frame) {
    // This goes before the switch, whose default would draw the hips as the plain limb and in a
    // frame of another height.
    if (isShorts(one)) return drawShorts(c, one.ink, frame);
    switch (one.kind) {
        case hatKind: return one.isTall ? drawTallHat(c, one.ink, frame) : drawHat(c, one.ink, frame);
        case glassesKind: return drawGlasses(c, one.ink, frame);
        case scarfKind: return drawScarf(c, one.ink, frame);
        default: return drawLimb(c, one.kind, one.ink, one.isSkirt, frame);
    }
}

struct Box {
    int width, height;
};
// The size must suit the coordinates used in drawing. Shorts get the limb's height plus 11 above
// and 11 below, 22 in all.
Box boxOf(const Garment& one) {
    const int kind = one.kind;
    if (kind == hatKind) return one.isTall ? Box{kWideHat, kTallHat} : Box{56, 56};
    if (kind == glassesKind) return {44, 44};
    if (kind == scarfKind) return {30, 20};
    const auto* limb = std::ranges::find(limbs(), kind, &Limb::kind);
    return {limb->width, limb->height + (isShorts(one) ? 2 * kOverLegs : 0)};
}

// The work is done while the program's static objects are set up; the bool only gives it a place
// to run. It has to stay below kGarments, which it reads. The lambdas hold references into that
// array, not to a local copy, and so remain valid after the loop.
const bool worn = [] {
    for (const Garment& one : kGarments) {
        const Box box = boxOf(one);
        Held(one.kind, one.type, box.width, box.height, [&one](Canvas& c, int frame) { draw(c, one, frame); });
        // A top brings its sleeves along, under the same type but as a kind of their own.
        if (one.kind == torsoKind) Held(armKind, one.type, 16, 52, [&one](Canvas& c, int) { drawSleeve(c, one.ink); });
    }
    for (const auto& [kind, type] : kWorkClothes) Held(kind, type, 2, 2, [](Canvas&, int) {});
    return true;
}();

// How the street feels about the shop, from sad to happy.
void drawMood(Canvas& c, double smile) {
    const double x = c.width() / 2., y = c.height() / 2.;
    c.oval(x, y, x - 2, y - 2).fill(ink::butter.light(0.3), ink::butter).outline();
    for (const double eye : {-7., 7.}) c.oval(x + eye, y - 4, 2.4, 3.4).fill(ink::cocoa);
    cairo_new_path(c.cairo());
    // The ends of the mouth go up by smile and its control points down by as much. At 0 it is a
    // straight line; at -3, with y at 22, the ends lie at 33 and the controls at 27, which bends
    // it downwards at the corners.
    cairo_move_to(c.cairo(), x - 8, y + 8 - smile);
    cairo_curve_to(c.cairo(), x - 3, y + 8 + smile, x + 3, y + 8 + smile, x + 8, y + 8 - smile);
    c.outline(ink::cocoa, 2.4);
}
// Stands before the pictures because they use it while being set up, and that happens in the order
// of the file.
const std::string kFolder = "UI_Resources_Q/Image_Sub_Character/";
const Picture moods[]{{kFolder + "face_1", 44, 44, [](Canvas& c) { drawMood(c, -3); }},
                      {kFolder + "face_2", 44, 44, [](Canvas& c) { drawMood(c, 0); }},
                      {kFolder + "face_3", 44, 44, [](Canvas& c) { drawMood(c, 2.5); }},
                      {kFolder + "face_4", 44, 44, [](Canvas& c) { drawMood(c, 5); }}};

void drawWho(Canvas& c, int set) {
    Design::all().at("button")(c, {"cream"});
    drawPerson(c, lookOf(set), 0, c.width() / 2., 144, 1.2);
}
const Picture her(kFolder + "btn_female", 204, 160, [](Canvas& c) { drawWho(c, 19); });
const Picture him(kFolder + "btn_male", 204, 160, [](Canvas& c) { drawWho(c, 21); });

// In the lists a top has its sleeves, and all in one its skirt or trousers, too.
void drawTop(Canvas& c, const Garment& top) {
    // Sleeves first, so that the torso covers their inner edges. The left one starts at -7, which
    // is why the icon's crop starts there too.
    for (const double x : {-7., 25.}) c.placed(x, -19, 1, 0, [&] { drawSleeve(c, top.ink); });
    for (const Garment& hips : kGarments)
        if (hips.kind == hipsKind && hips.type == top.type && top.type >= kFirstInOne && top.type < kFirstLooks)
            c.placed(1, isShorts(hips) ? 22 - kOverLegs : 22, 1, 0, [&] { draw(c, hips, 0); });
    draw(c, top, 0);
}

void drawShoes(Canvas& c, Ink ink) {
    for (const double x : {11., 29.}) {
        c.box(x - 5, 4, 10, 14, 3).fill(ink.light(0.1), ink).outline(rim, 1.6);
        c.oval(x, 18, 8, 5).fill(ink.light(0.2), ink).outline(rim, 1.6);
    }
}

const Part icons([](Pack& pack) {
    constexpr double kSize = 116;
    const auto add = [&pack](int kind, int type, const Canvas& icon) {
        pack.add("/Icon_Resources/Costume/cloth_" + std::to_string(kind) + "_" + std::to_string(type) + ".png", icon);
    };
    // These have no row in kGarments, so the loop below would leave them without an icon.
    for (const auto& [kind, type] : kWorkClothes) {
        Canvas icon(kSize, kSize);
        drawIcon(icon, "apron", kSize / 2, kSize / 2, kSize - 12);
        add(kind, type, icon);
    }
    for (const Garment& one : kGarments) {
        const Box box = boxOf(one);
        const bool isTop = one.kind == torsoKind, isInOne = isTop && one.type >= kFirstInOne && one.type < kFirstLooks;
        // Most of a head's frame is empty, and sleeves lie beside that of a top.
        const bool isGlasses = one.kind == glassesKind;
        // Left and top are the corner of the part to be shown, in the garment's own units. A
        // negative left widens the part instead of trimming it.
        const double left = isGlasses ? 7 : isTop ? -7 : 0, top = isGlasses ? 16 : isShorts(one) ? 12 : 0;
        double high = box.height;
        if (isGlasses) high = 16;
        else if (one.kind == hatKind) high = box.height / 2.;
        else if (isInOne) high = 46;
        else if (one.kind == legKind || isShorts(one)) high = 25;
        // Taken off on both sides: glasses keep 44 - 14 = 30, while a top gains 14 for its
        // sleeves.
        const double wide = box.width - 2 * left;
        // The longer side fills 104 of the 116, which leaves a margin of 6. For glasses, 30 by 16,
        // the scale is 104 / 30, about 3.47.
        const double scale = (kSize - 12) / std::max(wide, high);
        Canvas icon(kSize, kSize);
        icon.placed((kSize - wide * scale) / 2, (kSize - high * scale) / 2, scale, 0, [&] {
            // Being inside the scaled drawing, this shift counts in garment units and brings the
            // crop's corner to the origin.
            cairo_translate(icon.cairo(), -left, -top);
            if (isTop) drawTop(icon, one);
            else if (one.kind == legKind) drawShoes(icon, one.ink.dark(0.2));
            else draw(icon, one, 0);
        });
        add(one.kind, one.type, icon);
    }
});

}  // namespace
}  // namespace pack
