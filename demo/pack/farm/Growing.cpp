// Fields with what grows on them, fruit trees, animals and the boat: pieces, steps of growing, and movements.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/Icons.h"
#include "farm/Farm.h"
#include "pack/Canvas.h"
#include "pack/Pack.h"

namespace pack::farm {
namespace {

// --- Fields

const Picture soil("/Furniture/Furniture44301", 88, 50, [](Canvas& c) {
    Cell cell(c);
    cell.block(0.04, 0.04, 0.92, 0.92, 0, 5, ink::oak.dark(0.1));
    cell.flat(5, [&] {
        for (double y = 14; y < 100; y += 18) c.box(10, y, 80, 8, 4).fill(ink::walnut.clear(0.55));
    });
});

// A row's place in the table below is the crop's number, from which moves derives its layer kind
// and its actions. Moving a row therefore changes which plant an existing number shows.
struct Crop {
    Ink fruit;
    double size, high;  // of a fruit, and how high the ripe plant stands
    bool inEars;        // and not round
};
constexpr Crop kCrops[] = {{ink::honey, 6, 34, true},    {ink::white, 5, 26, true},   {ink::plum, 6, 26, false},
                           {ink::orange, 5, 20, false},  {ink::orange, 12, 14, false}, {ink::tomato, 6, 18, false},
                           {ink::butter, 8, 26, false},  {ink::milk, 9, 20, false},   {ink::mint, 5, 22, true},
                           {ink::walnut, 7, 34, true}};
// The loops run up to crops, so a shorter table would be read past its end.
static_assert(std::size(kCrops) == crops);

// Draws one plant upwards from its foot at x, y. Stage 0 is 0.35 of the ripe height and stage 1 is
// 0.7, so a crop of 34 stands 11.9, 23.8 and then 34 high; from stage 2 on it bears fruit.
void drawPlant(Canvas& c, const Crop& crop, double x, double y, int stage) {
    const double high = crop.high * (stage == 0 ? 0.35 : stage == 1 ? 0.7 : 1);
    c.shape({{x, y}, {x, y - high}}).outline(ink::forest, 2.6);
    for (const double side : {-1., 1.})
        c.placed(x, y - high * 0.45, 1, side * 38, [&] {
            c.path("M 0 0 C 5 -5 5 -12 0 -16 C -5 -12 -5 -5 0 0 Z").fill(ink::leaf).outline(ink::forest, 1.3);
        });
    if (stage < 2) return;
    if (crop.inEars)
        c.oval(x, y - high, crop.size * 0.6, crop.size * 1.7)
            .fill(crop.fruit.light(0.2), crop.fruit)
            .outline(ink::walnut, 1.4);
    else
        c.oval(x + 3, y - high * 0.5, crop.size, crop.size * 0.9)
            .fill(crop.fruit.light(0.25), crop.fruit)
            .outline(ink::walnut, 1.5);
}

void drawCrop(Canvas& c, const Crop& crop, int stage) {
    // From back to front: the plant at 75 is nearest and may cover those at 54 and 64.
    for (const Spot& at : {Spot{50, 54}, Spot{30, 64}, Spot{70, 64}, Spot{50, 75}})
        drawPlant(c, crop, at.x, at.y, stage);
}

// --- Trees

constexpr Ink kFruits[trees] = {ink::tomato, ink::rose, ink::butter};

// Stage 0 is a tree without fruit, stage 1 has small green ones, and a later stage has ripe ones
// in the colour given. Everything is measured from the foot, 20 above the lower edge, so the tree
// keeps its size on a canvas of another height.
void drawTree(Canvas& c, Ink fruit, int stage) {
    const double x = c.width() / 2., foot = c.height() - 20;
    c.oval(x, foot, 26, 8).fill(Ink(0x4A2340, 0.18));
    c.box(x - 6, foot - 46, 12, 46, 3).fill(ink::wood, ink::oak).outline(ink::line, 2);
    for (const Spot& at : {Spot{-20, -58}, Spot{20, -58}, Spot{0, -78}, Spot{0, -54}})
        c.oval(x + at.x, foot + at.y, 23, 20).fill(ink::leaf.light(0.2), ink::leaf).outline(ink::forest, 1.6);
    // These have no outline: they paint over the lines where the four outlined ovals overlap, so
    // that the crown looks like one mass.
    for (const Spot& at : {Spot{0, -66}, Spot{-8, -60}, Spot{10, -62}})
        c.oval(x + at.x, foot + at.y, 17, 15).fill(ink::leaf);
    if (stage == 0) return;
    const double size = stage == 1 ? 3.5 : 6.5;
    for (const Spot& at : {Spot{-22, -60}, Spot{-4, -80}, Spot{18, -66}, Spot{4, -56}, Spot{26, -50}, Spot{-12, -46}})
        c.oval(x + at.x, foot + at.y, size, size)
            .fill(stage == 1 ? ink::grass : fruit.light(0.2), stage == 1 ? ink::leaf : fruit)
            .outline(ink::walnut, 1.4);
}

// --- Animals graze on a plot of nine cells, with a fence in front

struct Animal {
    Ink coat, spots;
    bool isBee;
};
constexpr Animal kAnimals[animals] = {
    {ink::honey, ink::walnut, true}, {ink::white, ink::walnut, false}, {ink::stone, ink::cream, false}};

// Frames: it looks up, chews, sleeps, and has something for the player.
void drawAnimal(Canvas& c, const Animal& one, int frame) {
    // Both are fixed and don't follow the canvas, so the animal stands in the same place on a
    // piece 90 high and on a layer 80 high.
    const double x = 40, foot = 70;
    c.oval(x, foot, 24, 6).fill(Ink(0x4A2340, 0.18));
    if (one.isBee) {
        // The body hangs at 44 in frame 0, dips to 47 in frames 1 and 3, and sinks to 54 in frame
        // 2, where it sleeps.
        const double y = foot - (frame == 2 ? 16 : 26) + 3 * (frame % 2);
        for (const double wing : {-4., 10.})
            c.oval(x + wing, y - 17, 8, frame == 2 ? 7 : 12)
                .fill(ink::milk, ink::sky.light(0.6))
                .outline(ink::line, 1.8);
        c.shape({{x + 20, y - 4}, {x + 29, y}, {x + 20, y + 4}}).fill(ink::cocoa);
        c.oval(x + 3, y, 20, 14).fill(one.coat.light(0.35), one.coat).outline(ink::line, 2);
        // The stripe nearer the tail is shorter, as the body narrows there: 22 high at 4 and 17.5
        // at 13, both centred on y.
        for (const double stripe : {4., 13.})
            c.box(x + stripe - 2.5, y - 12 + stripe / 4, 5, 24 - stripe / 2, 2).fill(one.spots);
        c.oval(x - 15, y, 11, 11).fill(one.coat.light(0.5), one.coat.light(0.2)).outline(ink::line, 2);
        if (frame == 2)
            c.shape({{x - 20, y}, {x - 15, y}}).outline(ink::cocoa, 1.8);
        else
            c.oval(x - 17, y - 1, 1.8, 2.6).fill(ink::cocoa);
        c.oval(x - 20, y + 4, 3, 2).fill(ink::rose);
    } else {
        for (const double leg : {-14., -5., 8., 16.})
            c.box(x + leg - 3, foot - 14, 6, 14, 2).fill(one.coat.dark(0.1)).outline(ink::line, 1.6);
        c.oval(x + 2, foot - 24, 23, 15).fill(one.coat.light(0.2), one.coat).outline(ink::line, 2);
        c.oval(x + 8, foot - 27, 7, 5).fill(one.spots.clear(0.7));
        // The head is 22 above the foot while it chews, 18 while it sleeps, and 36 otherwise.
        const double head = foot - (frame == 1 ? 22 : frame == 2 ? 18 : 36);
        c.oval(x - 21, head, 11, 10).fill(one.coat.light(0.2), one.coat).outline(ink::line, 2);
        c.oval(x - 26, head + 4, 5, 4).fill(ink::rose);
        if (frame == 2)
            c.shape({{x - 25, head - 2}, {x - 20, head - 2}}).outline(ink::cocoa, 1.8);
        else
            c.oval(x - 22, head - 2, 1.8, 2.6).fill(ink::cocoa);
    }
    if (frame == 3) c.heart(x + 4, 12, 18).fill(ink::rose, ink::tomato).outline(ink::line, 1.8);
}

// --- The pieces, and their small pictures for lists

template <class Draw>
void addIcon(Pack& pack, const std::string& number, int width, int height, const Draw& draw) {
    constexpr int kSize = 180, kDetail = 2;
    Canvas piece(width, height, kDetail);
    draw(piece);
    Canvas icon(kSize, kSize);
    // Fits the longer side into 172, which leaves 4 at each end, but enlarges no further than the
    // detail allows. A tree of 88 by 130 is scaled by 172 / 130, about 1.32, and becomes 116 by
    // 172. min needs its type spelled out because kDetail is an int.
    const double scale = std::min<double>(kDetail, (kSize - 8.) / std::max(width, height));
    icon.placed((kSize - width * scale) / 2, (kSize - height * scale) / 2, scale, 0, [&] { icon.paste(piece, 0, 0); });
    for (const char* folder : {"/Icon_Resources/Furniture/", "/Icon/"})
        pack.add(folder + ("FurnitureIcon" + number) + ".png", icon);
}

template <class Draw>
void addPiece(Pack& pack, const std::string& number, int height, bool hasIcon, const Draw& draw) {
    constexpr int kWidth = 88;
    Canvas piece(kWidth, height);
    draw(piece);
    pack.add("/Furniture/Furniture" + number + ".png", piece);
    // draw runs a second time, on a canvas of its own, so it must give the same picture whenever
    // it is called.
    if (hasIcon) addIcon(pack, number, kWidth, height, draw);
}

// One of nine cells. A fence runs along the two sides that the player sees.
void drawPlot(Canvas& c, Ink grass, int cell, bool isFence) {
    // Grass and fence are separate pictures so that the animal can come between them. Cells 0, 3
    // and 6 carry the fence of one side, cells 0, 1 and 2 that of the other, so the corner, cell
    // 0, has both; with isFence the remaining four draw nothing.
    Cell ground(c);
    const Ink wood = ink::wood.light(0.25);
    if (!isFence) {
        ground.sheet(0, 0, 1, 1, 0).fill(grass);
        for (const Spot& at : {Spot{30, 26}, Spot{52, 34}, Spot{44, 14}})
            c.shape({{at.x - 3, at.y}, {at.x, at.y - 6}, {at.x + 3, at.y}}).outline(ink::forest.clear(0.5), 1.4);
        return;
    }
    for (const double low : {6., 16.}) {
        if (cell % 3 == 0) ground.block(0.92, 0, 0.06, 1, low, low + 5, wood);
        if (cell < 3) ground.block(0, 0.92, 1, 0.06, low, low + 5, wood);
    }
    if (cell % 3 == 0) ground.block(0.9, 0.45, 0.1, 0.1, 0, 26, wood);
    if (cell < 3) ground.block(0.45, 0.9, 0.1, 0.1, 0, 26, wood);
}

// All of it, and faintly who could live there: the animal is bought by itself.
void drawWholePlot(Canvas& c, Ink grass, const Animal& animal) {
    constexpr int kCells = 9, kRow = 3, kFence = 74, kCell = 44;
    const auto paste = [&](int cell, int height, bool isFence) {
        Canvas piece(88, height, 2);
        drawPlot(piece, grass, cell, isFence);
        const int right = cell % kRow, left = cell / kRow;
        // Cell 0 lies at the front. A step in right moves 44 across and 22 up, a step in left 44
        // the other way and 22 up: on the canvas of 264 by 150, grass cell 2 comes to 176, 62 and
        // cell 8 to 88, 18.
        c.paste(piece, 88 + 44 * (right - left), c.height() - height - 22 * (left + right));
    };
    // Counts from 8 down to 0, so that nearer cells are pasted over farther ones.
    for (int cell = kCells; cell-- > 0;) paste(cell, kCell, false);
    Canvas grazing(88, 80, 2);
    drawAnimal(grazing, animal, 0);
    // The group collects the paste, so that the finished animal can be painted once at 35 percent.
    // It must come after the grass and before the fence. Popping the group makes it the source for
    // the paint, so these calls have to stay together.
    cairo_push_group(c.cairo());
    c.paste(grazing, 90, 8);
    cairo_pop_group_to_source(c.cairo());
    cairo_paint_with_alpha(c.cairo(), 0.35);
    for (int cell = kCells; cell-- > 0;)
        if (cell < kRow || cell % kRow == 0) paste(cell, kFence, true);
}

void drawBoat(Canvas& c, bool isFull) {
    const double x = c.width() / 2., low = c.height() - 12;
    c.shape({{x, low - 14}, {x, low - 66}}).outline(ink::oak, 4);
    c.shape({{x + 3, low - 64}, {x + 30, low - 26}, {x + 3, low - 22}})
        .fill(ink::milk, ink::cream)
        .outline(ink::line, 2);
    c.shape({{x - 36, low - 18}, {x + 38, low - 18}, {x + 24, low}, {x - 24, low}})
        .fill(ink::tomato.light(0.1), ink::tomato);
    c.outline(ink::line, 2);
    if (isFull)
        for (const double at : {-20., -6., 10.})
            c.oval(x + at, low - 22, 9, 6).fill(ink::sky, ink::sea).outline(ink::line, 1.6);
}

// It keeps the place of a boat that is out fishing.
void drawBuoy(Canvas& c) {
    // The same middle and the same 12 above the lower edge as in drawBoat, so buoy and boat can
    // take turns in one place.
    const double x = c.width() / 2., low = c.height() - 12;
    c.shape({{x, low - 16}, {x, low - 34}}).outline(ink::oak, 4);
    c.oval(x, low - 10, 15, 12).fill(ink::tomato.light(0.1), ink::tomato).outline(ink::line, 2);
    c.oval(x, low - 12, 14, 4).fill(ink::milk);
    drawIcon(c, "clock", x, low - 46, 34);
}

const Part pieces([](Pack& pack) {
    constexpr Ink kGrass[animals] = {ink::grass, ink::leaf, ink::mint};
    for (int i = 0; i < trees; ++i) {  // while pieces are moved about, a tree is neither ripe nor bare
        const std::string number = std::to_string(44401 + i);
        addPiece(pack, number, 130, false, [&](Canvas& c) { drawTree(c, kFruits[i], 1); });
        addIcon(pack, number, 88, 130, [&](Canvas& c) { drawTree(c, kFruits[i], 2); });
    }
    addPiece(pack, "44701", 90, true, [](Canvas& c) { drawBoat(c, true); });
    for (int i = 0; i < animals; ++i) {
        addPiece(pack, std::to_string(44601 + i), 90, true, [&](Canvas& c) { drawAnimal(c, kAnimals[i], 0); });
        // The icon for the whole plot goes under the number of cell 0, so the cells below are
        // added without icons; otherwise cell 0 would add another under the same name.
        addIcon(pack, std::to_string(44510 + 10 * i), 264, 150,
                [&](Canvas& c) { drawWholePlot(c, kGrass[i], kAnimals[i]); });
        for (int cell = 0; cell < 9; ++cell) {
            const std::string number = std::to_string(44510 + 10 * i + cell);
            addPiece(pack, number, 44, false, [&](Canvas& c) { drawPlot(c, kGrass[i], cell, false); });
            // The same test as in drawPlot: the other four cells have no fence to add.
            if (cell < 3 || cell % 3 == 0)
                addPiece(pack, number + "F", 74, false, [&](Canvas& c) { drawPlot(c, kGrass[i], cell, true); });
        }
    }
});

// veiled: over a thing that the player may not have yet, with a dark place for its level below.
const Design veiled("veiled", [](Canvas& c, const Words&) {
    const double w = c.width(), h = c.height();
    c.box(3, 3, w - 6, h - 6, 16).fill(ink::walnut.clear(0.45));
    drawIcon(c, "lock", w / 2, h * 0.42, w * 0.4);
    c.box(14, h * 0.88 - 18, w - 28, 36, 12).fill(ink::walnut.towards(ink::cocoa, 0.28));
});

// What the worker thinks of: the thing itself hangs 20 pixels to the left of the middle and as many above it.
const Picture harvest("UI_Resources_Q/Image_Farm/pn_harvest", 132, 132, [](Canvas& c) {
    c.within(0, 0, 92, 92, [&] { Design::all().at("box")(c, {"milk"}); });
    c.oval(97, 99, 7, 6).fill(ink::milk).outline();
    c.oval(111, 113, 4, 3.5).fill(ink::milk).outline(ink::line, 1.8);
});

// --- How they move

double wave(double time, double times = 1) { return std::sin(2 * M_PI * times * time); }

Layers with(Layers layers, std::initializer_list<Layer> more) {
    layers.insert(layers.end(), more);
    return layers;
}

// The bool exists so that the function behind it runs once while static objects are set up. The
// Held and Movement objects are temporaries: making them is what matters. Their functions capture
// numbers by value, since i and the others are gone when the loop has moved on.
const bool moves = [] {
    for (int i = 0; i < crops; ++i) {
        const int kind = cropKind + i, action = cropActions(i);
        const double low = ground - 25;
        Held(kind, 1, 100, 84, [i](Canvas& c, int stage) {
            if (stage < 3) drawCrop(c, kCrops[i], stage);
        });
        // Planting: the height of stage 0 is scaled by time, so it rises from nothing while the
        // figure from pose moves.
        Movement(action, action, 18, [=](double time) {
            return with(pose(0, wave(time, 2)), {{kind, 0, 0, middle, low, 1, time}});
        });
        for (int stage = 0; stage < 3; ++stage)
            Movement(action + 1 + stage, action + 1 + stage, 18,
                     [=](double time) { return Layers{{kind, stage, 1.5 * wave(time), middle, low}}; });
        // Harvest: the ripe crop rises by 30 and fades out; half way through it is 15 up and half
        // transparent.
        Movement(action + 4, action + 4, 18, [=](double time) {
            return with(pose(0, wave(time, 2)), {{kind, 2, 0, middle, low - 30 * time, 1, 1, 100 * (1 - time)}});
        });
    }
    for (int i = 0; i < trees; ++i) {
        const int kind = treeKind + i, action = treeActions + 10 * i;
        Held(kind, 1, 88, 130, [i](Canvas& c, int stage) {
            if (stage < 3) drawTree(c, kFruits[i], stage);
        });
        // Four actions share three pictures: the last one shakes the ripe tree four times by 4
        // degrees, where the others sway once by 0.8.
        for (int stage = 0; stage < 4; ++stage)
            Movement(action + stage, action + stage, 18, [=](double time) {
                return Layers{{kind, std::min(stage, 2), (stage == 3 ? 4 : 0.8) * wave(time, stage == 3 ? 4 : 1),
                               middle, ground - 49}};
            });
    }
    Held(boatKind, 1, 88, 90, [](Canvas& c, int frame) {
        if (frame < 2) drawBoat(c, frame == 1);
        if (frame == 2) drawBuoy(c);
    });
    const auto sails = [](int frame) {
        return [frame](double time) {
            return Layers{{boatKind, frame, 3 * wave(time), middle, ground - 37 + 1.5 * wave(time)}};
        };
    };
    for (const auto& [step, frame] : {std::pair{0, 0}, {1, 0}, {2, 1}, {3, 1}, {4, 2}, {5, 1}})
        Movement(boatActions + step, boatActions + step, 18, sails(frame));

    for (int i = 0; i < animals; ++i) {
        const int kind = animalKind + i, action = animalActions + 20 * i;
        Held(kind, 1, 88, 80, [i](Canvas& c, int frame) {
            if (frame < 4) drawAnimal(c, kAnimals[i], frame);
        });
        // hop is the height in pixels. The absolute value of two waves has four peaks, so the
        // animal leaves the ground four times in one run.
        const auto shows = [=](int frame, double hop) {
            return [=](double time) {
                return Layers{
                    {kind, frame, 0, middle, ground - 30 - hop * std::abs(wave(time, 2)), 1, 1 + 0.02 * wave(time)}};
            };
        };
        // Each row gives the first and last action, counted from the animal's first, then the
        // frame and the hop. One row covers 5 to 9 with a single movement; 10 and 11 both show the
        // heart, standing and hopping.
        for (const auto& [step, last, frame, hop] :
             {std::array{0, 0, 1, 0}, {1, 1, 0, 0}, {2, 2, 2, 0}, {5, 9, 0, 4}, {10, 10, 3, 0}, {11, 11, 3, 8}})
            Movement(action + step, action + last, 18, shows(frame, hop));
    }
    return true;
}();

}  // namespace
}  // namespace pack::farm
