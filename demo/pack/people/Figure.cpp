/*
 * Draws people out of seven kinds of limb, both into packed atlases and straight onto a canvas. A
 * look gives colours and styles, a limb its frame size and drawing function, and the packing part
 * puts each limb's frames side by side in a row of its own. pose() stacks limbs and things as
 * layers from back to front; sittingPose() and lifted() rework such a stack. drawPerson() walks
 * the same layers for portraits and faces, so frame sizes, limb drawings and layer positions have
 * to be changed together.
 */
#include "people/Figure.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "pack/Pack.h"

namespace pack {

namespace {

constexpr Ink rim{0x5F3A28};
constexpr double thin = 1.8;
constexpr Ink fair{0xFFE0C4}, peach{0xFBCFA8}, tan{0xE6AC7E}, brown{0xB97F56};
constexpr Ink black{0x4B3A3A}, chestnut{0x8A5232}, auburn{0xC46A3B}, blond{0xF0C468}, silver{0xD6D0CC}, berry{0xA8526B};
constexpr Ink denim{0x6C8FB5}, khaki{0xC9A877}, coal{0x6A5F68}, boots{0x8A5A3C}, slippers{0xE8604C}, trainers{0xFFFFFF};

// Where the view turns the face: the nearer to 1, the more of the left profile shows.
double turn(int view) {
    return view == 0 || view == 4 ? 0 : view == 2 ? 1 : 0.5;
}

// Draws within the shape that was set last, and nothing beyond it.
template <class Draw>
void inside(Canvas& c, const Draw& draw) {
    // cairo_clip uses up the current path, and restoring the state doesn't bring it back. Whoever
    // wants to outline the shape after this has to set it again, as drawHead and drawTorso do.
    cairo_save(c.cairo());
    cairo_clip(c.cairo());
    draw();
    cairo_restore(c.cairo());
}

void drawFace(Canvas& c, int view, bool sleeps) {
    // The face moves left and its eyes draw together as it turns: from the front they are at 14.5
    // and 29.5, in view 1 at 10.75 and 24.25.
    const double side = turn(view), middle = 22 - side * 9, apart = 7.5 - side * 1.5;
    for (const double eye : {middle - apart, middle + apart}) {
        if (view == 2 && eye < middle) continue;  // one eye in profile
        const double x = view == 2 ? 11 : eye;
        if (sleeps) {
            c.placed(x, 24, 1, 0, [&] { c.path("M -3 -0.5 Q 0 3.2 3 -0.5").outline(ink::cocoa, 1.9); });
        } else {
            c.oval(x, 24, 2.3, 3.3).fill(ink::cocoa);
            c.oval(x - 0.6, 22.8, 0.9, 1.1).fill(ink::white);
        }
        c.oval(x + (eye < middle ? -2.5 : 2.5), 29.5, 3.2, 1.9).fill(Ink(0xF58B7A, 0.5));
    }
    const double mouth = view == 2 ? 7.5 : middle;
    c.placed(mouth, 30.5, 1, 0, [&] { c.path("M -2.8 0 Q 0 3.4 2.8 0").outline(Ink(0xA84A3A), 1.6); });
}

// Frames from `views` on have closed eyes.
void drawHead(Canvas& c, const Look& look, int frame) {
    // Frames count the views twice. Views 3 and 4 show no face, so their closed-eye frames equal
    // the open ones, but they keep their place so that view + views stays a valid frame.
    const int view = frame % views;
    const double side = turn(view);
    if (view != 0 && view != 4) c.oval(22 + 10 * side, 25, 4, 4.5).fill(look.skin.dark(0.06)).outline(rim, thin);
    if (view == 0)
        for (const double x : {4.5, 39.5}) c.oval(x, 25, 3, 4).fill(look.skin.dark(0.06)).outline(rim, thin);
    // A function, because the outline needs the shape anew after the face was clipped to it. The
    // outline comes last, so the features can't cover it.
    const auto head = [&]() -> Canvas& { return c.oval(22, 22, 18, 17.5); };
    head().fill(look.skin.light(0.25), look.skin);
    if (view < 3) inside(c, [&] { drawFace(c, view, frame >= views); });
    head().outline(rim, thin);
}

void drawFront(Canvas& c, const Look& look, int view) {
    // drawTorso clips this to the body: in profile the bib starts at 5, while the body starts at
    // 7.5. half must match the one in drawTorso, or the apron's band would miss the sides.
    const double half = 12.5 - turn(view) * 3, front = 17 - turn(view) * 5;
    const Ink hem = look.tool ? look.trim : ink::tomato;
    if (look.apron && view < 3) {
        c.box(front - 7, 10, 14, 21, 3).fill(ink::milk).outline(rim.clear(0.7), 1.2);
        c.shape({{front - 5, 11}, {front - 7, 3}}).outline(ink::milk, 2);
        c.shape({{front + 5, 11}, {front + 7, 3}}).outline(ink::milk, 2);
        c.box(front - 4, 20, 8, 6, 2).outline(hem, look.tool ? 2.4 : 1.4);
    } else if (look.apron) {
        c.box(17 - half + 1, 22, half * 2 - 2, 3).fill(ink::milk);
        c.heart(17, 24, 8).fill(ink::milk).outline(rim.clear(0.7), 1);
    } else if (view < 3) {
        c.shape({{front - 4.5, 3}, {front, 9}, {front + 4.5, 3}}).fill(ink::milk).outline(rim.clear(0.6), 1.1);
        for (const double y : {15., 21., 27.}) c.oval(front, y, 1.1, 1.1).fill(look.top.dark(0.45));
    }
}

void drawTorso(Canvas& c, const Look& look, int view) {
    const double half = 12.5 - turn(view) * 3, x0 = 17 - half, x1 = 17 + half;
    const auto body = [&]() -> Canvas& {
        return c.shape({{x0 + 3, 3}, {x1 - 3, 3}, {x1, 9}, {x1 - 1, 31}, {x0 + 1, 31}, {x0, 9}});
    };
    body().fill(look.top.light(0.25), look.top).shade(2.5, 0);
    inside(c, [&] { drawFront(c, look, view); });
    body().outline(rim, thin);
}

void drawHips(Canvas& c, const Look& look, int view) {
    const double half = 12 - turn(view) * 2.5;
    if (look.skirt) {
        c.shape({{16 - half + 1, 2.5}, {16 + half - 1, 2.5}, {16 + half + 2, 19}, {16 - half - 2, 19}});
        c.fill(look.bottom.light(0.2), look.bottom).shade(2.5, 0).outline(rim, thin);
        for (const double x : {-0.5, 0.5})
            c.shape({{16 + x * half * 0.8, 10}, {16 + x * half, 18}}).outline(rim.clear(0.35), 1.2);
    } else {
        c.box(16 - half + 1, 3, half * 2 - 2, 12, 4).fill(look.bottom.light(0.1), look.bottom).outline(rim, thin);
    }
}

// A limb hangs from its joint, the middle of its frame.
void hang(Canvas& c, double x, double from, double to, double width, Ink ink) {
    c.shape({{x, from}, {x, to}});
    // The rim is a broader stroke under the coloured one, which leaves 1.6 on both sides: an arm
    // 5.6 wide gets a stroke of 8.8 first. In the other order the rim would hide the colour.
    c.outline(rim, width + 2 * thin - 0.4).outline(ink, width);
}

void drawArm(Canvas& c, const Look& look, int) {
    // Skin first, then the sleeve over it, which ends at 33 with a skirt and at 37 without; the
    // last stroke is a highlight and has no rim.
    hang(c, 8, 29, 44, 5.6, look.skin);
    hang(c, 8, 28.5, look.skirt ? 33 : 37, 7, look.top.dark(0.06));
    c.shape({{8, 29}, {8, look.skirt ? 33. : 37.}}).outline(look.top.light(0.12), 5);
}

// Frames from `views` on sit: the thigh points to where the person looks, and a skirt lies on it.
void drawLeg(Canvas& c, const Look& look, int frame) {
    const int view = frame % views;
    const double width = look.skirt ? 6 : 7.6, toe = view == 0 || view == 4 ? 0 : -2.2;
    const Ink cloth = look.bottom.dark(0.04), shin = look.skirt ? look.skin : cloth;
    Spot knee{20, 34}, foot{20, 58};
    if (frame >= views) {
        // Where the knee goes when sitting, with the hip at (20, 32). Towards the viewer it drops,
        // to 37 from the front; away from him it rises, to 29 from behind. The shoe then hangs 15
        // below the knee.
        constexpr Spot kKnees[views] = {{20, 37}, {12.5, 36.5}, {9.5, 33.5}, {13, 30}, {20, 29}};
        knee = kKnees[view], foot = {knee.x, knee.y + 15};
    }
    hang(c, knee.x, knee.y, foot.y - 3, width, shin);
    c.oval(foot.x + toe, foot.y, 6.6, 4).fill(look.shoes.light(0.2), look.shoes).outline(rim, thin);
    if (frame >= views) c.shape({{20, 32}, knee}).outline(rim, 11).outline(cloth, 7.8);
}

void drawHairBehind(Canvas& c, const Look& look, int view) {
    const bool away = view > 2;  // seen from behind, the hair covers the whole head
    // The person looks left, so in side views the hair shifts right, to 30 in profile, where the
    // back of the head is.
    const double side = turn(view), back = 26 + side * 4;
    const Ink light = look.hair.light(0.18), dark = look.hair.dark(away ? 0.05 : 0.16);
    double low = away ? 39 : 36;
    switch (look.style) {
        case Hair::bob:
            low = 45;
            break;
        case Hair::straight:
            low = 53;
            break;
        case Hair::curls:
            low = 44;
            break;
        default:
            break;
    }
    // Ponytail, bun and curls come before the mass of hair, whose fill then hides where they join
    // it. From the front the ponytail would be behind the head, so it is left out.
    if (look.style == Hair::ponytail && view != 0) {
        const double x = view == 4 ? 26 : 36.5;
        c.placed(x, 22, 1, view == 4 ? 0 : -18, [&] {
            c.path("M -4 -2 C -9 10 -6 24 0 30 C 7 24 9 10 4 -2 Z")
                .fill(light, look.hair.dark(0.12))
                .outline(rim, thin);
        });
    }
    if (look.style == Hair::bun) {
        const double x = 26 + side * 11;
        c.oval(x, 6.5 + side * 2, 7.5, 6).fill(light, look.hair).outline(rim, thin);
    }
    if (look.style == Hair::curls) {
        for (int i = 0; i < 9; ++i) {
            const double spots[9][2] = {{11, 36}, {9, 27},  {10, 17}, {17, 10}, {26, 9},
                                        {35, 10}, {42, 17}, {43, 27}, {41, 36}};
            c.oval(spots[i][0], spots[i][1], 6, 6).fill(light, dark).outline(rim, thin);
        }
    }
    const double half = look.style == Hair::crop || look.style == Hair::cap ? 18.5 : 20;
    cairo_t* pen = c.cairo();
    cairo_new_path(pen);
    cairo_move_to(pen, back - half, 24);
    // The control points lie at -2, but such a curve goes three quarters of the way to them: from
    // 24 the crown reaches 4.5, within the frame.
    cairo_curve_to(pen, back - half, -2, back + half, -2, back + half, 24);
    cairo_curve_to(pen, back + half, low - 6, back + half - 2, low, back + half - 8, low);
    cairo_line_to(pen, back - half + 8, low);
    cairo_curve_to(pen, back - half + 2, low, back - half, low - 6, back - half, 24);
    cairo_close_path(pen);
    c.fill(light, dark).outline(rim, thin);
    if (away && look.style != Hair::cap)
        for (const double x : {-7., 0., 7.})
            c.shape({{back + x * 0.8, 14}, {back + x, low - 6}}).outline(rim.clear(0.22), 1.4);
    if (away && look.style == Hair::cap) {
        c.path("M 7 24 C 7 0 45 0 45 24 Z").fill(look.top.light(0.2), look.top).outline(rim, thin);
    }
}

void drawHairInFront(Canvas& c, const Look& look, int view) {
    const Ink light = look.hair.light(0.25), dark = look.hair;
    // Looking away there is no fringe, and the frame stays empty but for the paper hat that
    // drawHair may add.
    if (view > 2) return;
    if (look.style == Hair::cap) {
        const Ink cloth = look.top;
        c.path("M 7 22 C 7 0 45 0 45 22 Q 26 16 7 22 Z").fill(cloth.light(0.3), cloth).outline(rim, thin);
        const double peak = view == 0 ? 26 : view == 1 ? 16 : 10;
        c.oval(peak, 20, view == 2 ? 9 : 14, 3.6).fill(cloth.dark(0.15)).outline(rim, thin);
        return;
    }
    if (view == 0) {
        c.path(
            "M 6.5 30 C 3 2 49 2 45.5 30 C 43 27 42 22 40 19 C 33 20 26 18 21 14 C 19 19 14 21 11.5 21 C 10 24 9 28 "
            "6.5 30 Z");
    } else if (view == 1) {
        c.path("M 7.5 23 C 3 1 50 -1 46 33 C 41 32 38 25 36 19 C 28 20 20 18 15 14 C 14 18 10 21 7.5 23 Z");
    } else {
        c.path("M 8.5 19 C 4 1 50 -3 46.5 36 C 38 38 33 32 31 22 C 24 22 15 19 13 15 C 12 17 10 18.5 8.5 19 Z");
    }
    c.fill(light, dark).outline(rim, thin);
    c.path("M 15 10 Q 24 4 35 9").outline(Ink(0xFFFFFF, 0.4), 2.4);
}

// A baker's boat of folded paper, with a band.
void drawPaperHat(Canvas& c, const Look& look, int view) {
    const double x = 26 + turn(view) * (view > 2 ? 2 : -2), half = 17 - turn(view) * 4;
    c.shape({{x - half, 13}, {x - half + 5, 2}, {x, 5}, {x + half - 5, 2}, {x + half, 13}, {x, 16}});
    c.fill(ink::white, ink::milk).outline(rim, thin);
    c.shape({{x - half + 1.5, 11}, {x, 14}, {x + half - 1.5, 11}}).outline(look.trim, 3);
}

void drawHair(Canvas& c, const Look& look, int frame) {
    frame < views ? drawHairBehind(c, look, frame) : drawHairInFront(c, look, frame - views);
    const int view = frame % views;
    // The hat has to end up above the head. pose() puts the later frames there for views 0 to 2,
    // and the first ones for views 3 and 4, so the hat is drawn into the later frames and into
    // those two.
    if (look.tool && (frame >= views || view > 2)) drawPaperHat(c, look, view);
}

void drawTool(Canvas& c, const Look& look, int) {
    if (look.tool) c.placed(24, 64, 1, 0, [&] { look.tool(c); });
}

const Part pictures([](Pack& pack) {
    for (const Look& look : looks()) {
        // 520 holds the widest row, ten frames of hair at 52. The rows end at 272, and the tool's
        // row adds 128; a change of sizes in limbs() must be followed here.
        Canvas atlas(520, look.tool ? 400 : 272);
        for (const Limb& limb : limbs()) {
            if (limb.kind == toolKind && !look.tool) continue;
            const bool hasMore = limb.kind == hairKind || limb.kind == headKind || limb.kind == legKind;
            const int frames = hasMore ? 2 * views : views;
            for (int frame = 0; frame < frames; ++frame)
                atlas.within(frame * limb.width, limb.top, limb.width, limb.height,
                             [&] { limb.draw(atlas, look, frame); });
        }
        pack.add("/Images/set_" + std::to_string(look.set) + ".png", atlas);
    }
});

}  // namespace

std::map<std::pair<int, int>, Held::Record>& Held::all() {
    // Created at the first call, so that a Held in another file can register itself while the
    // program's globals are still being set up, in whatever order that happens.
    static std::map<std::pair<int, int>, Record> things;
    return things;
}

Held::Held(int kind, int type, int width, int height, Draw draw) {
    // emplace keeps the first entry and reports a duplicate, which is then thrown. For a global
    // such as underFeet that ends the program at its start, so a clash of kind and type can't go
    // unnoticed.
    if (!all().emplace(std::pair{kind, type}, Record{width, height, std::move(draw)}).second)
        throw std::logic_error("two pictures for layer kind " + std::to_string(kind) + ", type " +
                               std::to_string(type));
}

static void drawShadow(Canvas& c, double x, double y) {
    c.oval(x, y, 20, 6).fill(Ink(0x4A2340, 0.18));
}
static const Held underFeet(shadow, 1, 44, 16, [](Canvas& c, int) { drawShadow(c, 22, 8); });

std::vector<Movement::Record>& Movement::all() {
    static std::vector<Record> movements;
    return movements;
}

Movement::Movement(int firstAction, int lastAction, int frames, Show show) {
    all().push_back({firstAction, lastAction, frames, std::move(show)});
}

// Layers are placed by their middle, with the feet's ground at (50, 111). swing gives the stride,
// its sign telling one step from the next. up lifts body, head and arms, while shadow, legs, cart
// and vehicle keep their height.
Layers pose(int view, double swing, double up, Carries carries) {
    const bool away = view > 2, sideways = view == 1 || view == 2 || view == 3;
    const double shoulder = view == 2 ? 2 : sideways ? 13 : 16;
    // Legs that swing wide hang closer together, or every other stride would be a short one.
    const double hip = view == 2 ? 1 : sideways ? 5 - 4 * std::abs(swing) : 7;
    // Arms swing against the legs: a swing of 1 turns the far leg by 22 and the far arm by -18,
    // and the near ones the opposite way.
    const double leg = sideways ? 22 * swing : 0, arm = sideways ? -18 * swing : 0;
    const bool pushes = carries == Carries::cart && sideways;
    const double farArm = pushes ? 48 : arm, nearArm = pushes ? 48 : -arm;
    // Seen from the front or from behind, the feet are lifted in turn instead.
    const double farFoot = sideways ? 0 : 5 * std::max(swing, 0.), nearFoot = sideways ? 0 : 5 * std::max(-swing, 0.);

    Layers layers, things;
    const Spot hand{50 + shoulder, 76 - up};
    const Spot ahead[views] = {{50, 98}, {24, 96}, {16, 92}, {26, 76}, {50, 72}};  // where a cart is pushed
    const Spot chest[views] = {{50, 68}, {42, 69}, {36, 69}, {42, 66}, {50, 66}};
    const auto goods = [&](Spot at, std::initializer_list<int> kinds) {
        int place = 0;
        for (const int kind : kinds) {
            // Goods go in pairs, left and right of the middle, and the whole-number division
            // raises each pair by 5: the third of four stands at x - 6, 5 higher than the first.
            // They precede their container, so that it is drawn over them.
            things.push_back({kind, 0, 0, at.x + (place % 2 ? 6 : -6), at.y - place / 2 * 5.});
            ++place;
        }
    };
    if (carries == Carries::basket) {
        goods({hand.x, hand.y + 5}, {15, 29, 30});
        things.push_back({11, view, arm / 3, hand.x, hand.y + 8});
    } else if (carries == Carries::cart) {
        // Without up, unlike the tray and what hangs from a hand: the cart rolls on the ground and
        // must not bob with the steps.
        goods({ahead[view].x, ahead[view].y - 12}, {15, 29, 30, 31});
        things.push_back({19, view, 0, ahead[view].x, ahead[view].y});
    } else if (carries == Carries::tray) {
        things.push_back({15, 0, 0, chest[view].x, chest[view].y - up});
    } else if (carries == Carries::bag) {
        things.push_back({paperBag, view, arm / 3, hand.x, hand.y + 10});
    }

    // Cart and tray are held in front of the body, so the body has to cover them when he looks
    // away. Basket and bag hang at his side and stay on top.
    const bool thingsBehind = away && (carries == Carries::cart || carries == Carries::tray);
    // Puts the vehicle's lower edge at 133, 22 below the feet's ground, however high its picture
    // is.
    constexpr double kVehicleY = 111 + 22 - vehicleHeight / 2.;
    layers.push_back({shadow, 0, 0, 50, 111});
    layers.push_back({behindRider, view, 0, 50, kVehicleY});
    if (thingsBehind) layers.insert(layers.end(), things.begin(), things.end());
    if (!away) layers.push_back({17, view, 0, 50, 34 - up});
    layers.insert(layers.end(), {{13, view, farArm, 50 - shoulder, 52 - up},
                                 {6, view, leg, 50 - hip, 80 - farFoot},
                                 {25, view, -leg, 50 + hip, 80 - nearFoot},
                                 {10, view, 0, 50, 78 - up},
                                 {9, view, 0, 50, 62 - up}});
    if (!thingsBehind) layers.insert(layers.end(), things.begin(), things.end());
    layers.push_back({24, view, nearArm, 50 + shoulder, 52 - up});
    layers.push_back({headKind, view, 0, 50, 32 - up});
    layers.push_back({scarfKind, view, 0, 50, 50 - up});
    // Looking away, the hair lies over the head. Otherwise it went in before the body, and the
    // fringe follows here from the second run of frames.
    layers.push_back(away ? Layer{17, view, 0, 50, 34 - up} : Layer{26, view + views, 0, 50, 34 - up});
    if (view != 0) layers.push_back({hatKind, view, 0, 50, 32 - up});  // the head's own lies under the hair then
    layers.push_back({vehicleKind, view + views, 0, 50, kVehicleY});
    return layers;
}

Layers lifted(Layers layers, double up) {
    for (Layer& layer : layers)
        if (layer.kind != shadow) layer.y -= up;
    return layers;
}

Layers sittingPose(int view, double up) {
    constexpr double kSeat = -11;  // lower than one stands
    // A negative up lowers the body by 11. pose() doesn't apply up to the legs, so they are
    // lowered separately below, from 80 to 91; a further up moves the body but not them.
    Layers layers = pose(view, 0, kSeat + up), legs;
    std::erase_if(layers, [&](Layer layer) {
        const bool isLeg = layer.kind == 6 || layer.kind == 25;
        if (isLeg) legs.push_back({layer.kind, view + views, 0, layer.x, layer.y - kSeat});
        return isLeg;
    });
    // The knees are nearer than the body, unless he looks away.
    auto hips = std::find_if(layers.begin(), layers.end(), [](const Layer& layer) { return layer.kind == 10; });
    // pose() adds the hips without condition, so the search succeeds and hips + 1 is valid. The
    // torso still comes after the knees.
    layers.insert(view > 2 ? hips : hips + 1, legs.begin(), legs.end());
    return layers;
}

void drawPerson(Canvas& c, const Look& look, int view, double x, double y, double scale, double swing) {
    c.placed(x, y, 1, 0, [&] {
        // A negative scale mirrors the person without turning him upside down, as the height uses
        // its absolute value.
        cairo_scale(c.cairo(), scale, std::abs(scale));
        drawShadow(c, 0, 0);
        for (const Layer& layer : pose(view, swing, 2 * std::abs(swing))) {
            // limbs() lists arm, leg and hair once, so the near arm, the near leg and the front
            // hair borrow the functions of their counterparts. A layer for which no limb is found
            // draws nothing.
            const int kind = layer.kind == 24 ? 13 : layer.kind == 25 ? 6 : layer.kind == 26 ? 17 : layer.kind;
            for (const Limb& limb : limbs()) {
                if (limb.kind != kind) continue;
                c.placed(layer.x - 50, layer.y - 111, 1, layer.turned, [&] {
                    // Moved by half a frame after the turn, so the limb turns around its joint and
                    // not around its corner.
                    cairo_translate(c.cairo(), -limb.width / 2., -limb.height / 2.);
                    limb.draw(c, look, layer.frame);
                });
            }
        }
    });
}

const Look& lookOf(int set) {
    for (const Look& look : looks())
        if (look.set == set) return look;
    throw std::runtime_error("there is no look " + std::to_string(set));
}

const std::vector<Look>& looks() {
    static const std::vector<Look> all = [] {
        std::vector<Look> all{
            {1, peach, black, Hair::crop, ink::sky, denim, boots},                       // messengers
            {3, fair, chestnut, Hair::bob, ink::honey, denim, boots},
            {5, peach, black, Hair::crop, ink::sea, coal, boots},
            {7, peach, auburn, Hair::bob, ink::mint, ink::cream, slippers, true},
            {9, tan, black, Hair::crop, ink::butter, denim, trainers},
            {11, fair, blond, Hair::straight, ink::rose, ink::plum, boots, true},
            {13, brown, black, Hair::curls, ink::orange, khaki, trainers},
            {15, fair, silver, Hair::bun, ink::plum, ink::slate, boots, true},
            {17, peach, chestnut, Hair::cap, ink::leaf, denim, boots},
            {19, tan, chestnut, Hair::bob, ink::sky, ink::milk, slippers, true},
            {21, fair, auburn, Hair::crop, ink::milk, khaki, boots},
            {23, brown, black, Hair::ponytail, ink::butter, ink::tomato, trainers, true},
            {25, peach, silver, Hair::crop, ink::oak, coal, boots},
            {27, fair, berry, Hair::straight, ink::sea, ink::butter, boots, true},
            {29, tan, black, Hair::cap, ink::tomato, coal, trainers},
            {31, peach, blond, Hair::bun, ink::leaf, ink::cream, slippers, true},
            {33, brown, chestnut, Hair::crop, ink::sky, denim, trainers},
            {35, fair, black, Hair::bob, ink::tomato.light(0.2), coal, boots},
            {37, peach, auburn, Hair::curls, ink::mint, ink::oak, boots, true},
            {40, tan, silver, Hair::cap, ink::sea.dark(0.1), khaki, boots},
            {51, fair, chestnut, Hair::ponytail, ink::tomato, denim, boots, true, true},  // Mina
            {52, peach, black, Hair::crop, ink::sea, coal, boots, false, true},           // Joon
            {53, brown, black, Hair::bun, ink::leaf, khaki, trainers, false, true},       // Sora
            {54, tan, blond, Hair::bob, ink::plum, ink::plum.dark(0.3), slippers, true, true},  // Yuna
            {55, tan, auburn, Hair::cap, ink::sky, denim, trainers},                      // Theo
            {56, fair, berry, Hair::cap, ink::mint, coal, trainers},                      // Ivy
            {57, peach, auburn, Hair::crop, ink::orange, khaki, boots, false, true},      // Emil
            {58, fair, black, Hair::straight, ink::sky, denim, slippers, true, true},     // Hana
            {59, fair, silver, Hair::bun, ink::rose, coal, boots, true, true},            // Greta
            {60, brown, black, Hair::curls, ink::mint, denim, trainers, false, true},     // Nilo
            {61, tan, berry, Hair::ponytail, ink::butter, denim, trainers, true, true},   // Pia
            {62, peach, silver, Hair::crop, ink::sea.dark(0.2), coal, boots, false, true},  // Anton
            {63, brown, black, Hair::bun, ink::rose, ink::sea.dark(0.2), trainers, true, true},  // Malu
            {64, fair, auburn, Hair::curls, ink::honey, khaki, boots, false, true},       // Fritz
            {65, tan, blond, Hair::straight, ink::plum, denim, slippers, true, true},     // Selma
            {66, brown, chestnut, Hair::curls, ink::leaf, coal, slippers, true, true},    // Tara
            {68, peach, black, Hair::ponytail, ink::sky, khaki, trainers, true, true},    // Lina
            {69, tan, chestnut, Hair::cap, ink::tomato, denim, boots, false, true},       // Oskar
            {320, peach, silver, Hair::cap, ink::plum, khaki, boots},                    // the travelling salesman
            {67, tan, silver, Hair::bun, ink::slate, coal, boots},                       // the crafter, before he opens
            {91, fair, blond, Hair::ponytail, ink::plum.light(0.2), denim, trainers},
            {99, tan, silver, Hair::bun, ink::leaf, khaki, boots, false, true},          // and then
        };
        // Added last, so for a number given twice lookOf() would find the entry above. Numbers
        // have to be unique anyway, as the atlas is named after them.
        for (const Look& hero : heroLooks()) all.push_back(hero);
        return all;
    }();
    return all;
}

const std::array<Limb, 7>& limbs() {
    // Kind, width, height, top and function. A top is the sum of the heights before it, such as 56
    // + 44 = 100 for the torso, so a new height shifts the rows below.
    static const std::array<Limb, 7> all{{
        {17, 52, 56, 0, drawHair},
        {headKind, 44, 44, 56, drawHead},
        {9, 34, 34, 100, drawTorso},
        {10, 32, 22, 134, drawHips},
        {armKind, 16, 52, 156, drawArm},
        {legKind, 40, 64, 208, drawLeg},
        {toolKind, 48, 128, 272, drawTool},  // its grip in the middle
    }};
    return all;
}

void drawSleeve(Canvas& c, Ink ink) {
    hang(c, 8, 28.5, 37, 7, ink.dark(0.06));
    c.shape({{8, 29}, {8, 37}}).outline(ink.light(0.12), 5);
}

void drawPortrait(Canvas& c, const Look& look, Ink ground) {
    c.box(0, 0, 128, 128, 18).fill(ground.light(0.65), ground.light(0.25));
    inside(c, [&] {
        c.oval(64, 64, 60, 60).glow(ink::white.clear(0.35), ink::white.clear(0));
        // The feet stand far below the picture, and the clip cuts the body. The head's middle is
        // 79 above the feet, so it comes to 226 - 79 * 2.05, about 64, the middle of the picture.
        drawPerson(c, look, 0, 64, 226, 2.05);
    });
}

// portrait SET COLOUR [ROOM]: head and shoulders, with so much room below them for the code's words.
static const Design portrait("portrait", [](Canvas& c, const Words& words) {
    constexpr double kSize = 128;
    // The portrait is a square within what room leaves: with a height of 200 and a room of 40, h
    // is 160 and the pasted side 148, starting 6 below the upper edge.
    const double room = words.size() > 2 ? std::stod(words[2]) : 0, w = c.width(), h = c.height() - room,
                 scale = h / kSize;
    Design::all().at("row")(c, {});
    Canvas picture(kSize, kSize, scale);
    drawPortrait(picture, lookOf(std::stoi(words.at(0))), ink::named(words.at(1)));
    c.placed((w - h) / 2 + 6 * scale / 2, 6, (h - 12) / kSize, 0, [&] { c.paste(picture, 0, 0); });
});

// face [SET]: the head of somebody who speaks, in a round frame. Mina does, unless told. A high picture holds it at its
// top, so that it looks over the edge of a window where the game puts the picture's middle below that edge.
static const Design face("face", [](Canvas& c, const Words& words) {
    constexpr int kMina = 51;
    const double size = std::min(c.width(), c.height()), x = c.width() / 2., y = size / 2, rim = size * 0.06;
    c.oval(x, y, size / 2 - 1, size / 2 - 1).fill(ink::walnut, ink::walnut.towards(ink::cocoa, 0.28));
    c.oval(x, y, size / 2 - rim, size / 2 - rim).fill(ink::milk, ink::butter.light(0.3));
    inside(c, [&] {
        const double scale = size / 56;
        // Clipped to the inner disc. Feet 80 units below its centre bring the head's middle, 79
        // units above them, to one unit under that centre.
        drawPerson(c, lookOf(words.empty() ? kMina : std::stoi(words[0])), 0, x, y + 80 * scale, scale);
    });
});

}  // namespace pack
