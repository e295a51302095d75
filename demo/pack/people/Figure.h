// The little people of the demo world: one look for each item set, drawn limb by limb, and the steps they take.
#pragma once

#include <array>
#include <functional>
#include <map>
#include <utility>
#include <vector>

#include "pack/Canvas.h"

namespace pack {

enum class Hair { crop, bob, straight, ponytail, bun, curls, cap };

struct Look {
    int set;  // the item set's number; its picture is set_<number>
    Ink skin, hair;
    Hair style;
    Ink top, bottom, shoes;
    bool skirt = false;
    bool apron = false;
    void (*tool)(Canvas&) = nullptr;  // of heroes: around its grip, upright, about 60 high
    Ink trim{};                       // of a hero's apron and paper hat
};

const std::vector<Look>& looks();
std::vector<Look> heroLooks();  // sets 101 and on: Heroes.cpp

// Five views: 0 from the front, 1 front-left, 2 left, 3 back-left, 4 from behind. The right-hand ones are mirrored.
constexpr int views = 5;

// A part of the body: its picture is a strip in the set's atlas, one frame a view; the hair has five more for its
// front, the head for those who sleep, the leg for those who sit.
struct Limb {
    int kind;           // the layer kind whose strip this is
    int width, height;  // of a frame
    int top;            // of the strip in the atlas
    void (*draw)(Canvas&, const Look&, int frame);
};
const std::array<Limb, 7>& limbs();
void drawSleeve(Canvas& c, Ink ink);  // on an arm's frame
constexpr int scarfKind = 0, hatKind = 2, glassesKind = 3, legKind = 6, torsoKind = 9, hipsKind = 10, armKind = 13,
              headKind = 14, hairKind = 17, toolKind = 18, vehicleKind = 32, behindRider = 33;  // both show the same strip
constexpr int vehicleHeight = 120;           // of its pictures, which end a little below the soles

// Something that people carry, as a strip of its own with a frame for each view, or one for all. The kind is the
// layer's: 11 a basket and 19 a cart, by the number of the piece they come from; 15 goods, by "PartsNum" of their
// recipe; and those of clothes, which lie over what the set shows.
//   static const Held rolls(15, 1, 24, 18, [](Canvas& c, int view) { … });
class Held {
public:
    using Draw = std::function<void(Canvas&, int view)>;
    Held(int kind, int type, int width, int height, Draw draw);

    struct Record {
        int width, height;
        Draw draw;
    };
    static std::map<std::pair<int, int>, Record>& all();  // by kind and type
};

// Layer kinds above 33 are drawn on everybody, with the picture of that kind and type 1.
constexpr int paperBag = 40, shadow = 41, goldPile = 42, starPile = 43, butterfly = 44, sparrow = 45, snores = 46,
              smallStar = 47, aura = 48, dust = 49, smallHeart = 50, jamBlob = 51, sunRays = 52, spark = 53,
              lightning = 54, circle = 55, paperScrap = 56, whiteCloud = 57, awaySign = 58, boxBody = 59, boxLid = 60,
              knapsack = 61, wholeEgg = 62, eggTop = 63, eggBottom = 64, smokePuff = 65, boxLight = 66;
constexpr int hitMarker = 1148,
              hpBarMarker = 1534;  // show nothing: here a hit counts, and there hangs a creature's bar

enum class Carries { nothing, basket, cart, tray, bag };

// Where a layer of a figure goes, in a box of 100 × 125 with the soles at (50, 111).
struct Layer {
    int kind, frame;  // the limb's frame, from 0
    double turned, x, y;
    double wide = 1, high = 1, opacity = 100;  // percent
};
using Layers = std::vector<Layer>;
// The layers from back to front. `swing` goes from -1 to 1 and back in a walk; `up` lifts all above the legs.
Layers pose(int view, double swing = 0, double up = 0, Carries carries = Carries::nothing);

// Movements of one's own for a range of actions: what shows at each time from 0 to 1.
//   static const Movement hop(2300, 2314, 18, [](double time) { return pose(0, 0, 9 * std::sin(time * M_PI)); });
class Movement {
public:
    using Show = std::function<Layers(double time)>;
    Movement(int firstAction, int lastAction, int frames, Show show);

    struct Record {
        int firstAction, lastAction, frames;
        Show show;
    };
    static std::vector<Record>& all();
};

Layers sittingPose(int view, double up = 0);
Layers lifted(Layers layers, double up);  // off the ground, where the shadow stays

// A whole person for pictures, the soles at the place. A negative scale mirrors.
void drawPerson(Canvas& c, const Look& look, int view, double x, double y, double scale, double swing = 0);
const Look& lookOf(int set);
void drawPortrait(Canvas& c, const Look& look, Ink ground);  // 128 × 128: head and shoulders

}  // namespace pack
