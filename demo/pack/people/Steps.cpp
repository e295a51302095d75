// The animation records: how the people stand and walk, and which action shows which of it.
//
// Ten records do for all who carry nothing: 0 to 4 stand, 5 to 9 walk, in the five views; ten more follow for each
// thing to carry, five who sit, and then the movements. The game adds the view to an action's number and mirrors for
// the right-hand side.
#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>
#include <string>
#include <vector>

#include "pack/Pack.h"
#include "people/Figure.h"

namespace pack {

namespace {

// A table of 32-bit numbers, whole and real ones mixed.
struct Records {
    std::string bytes;
    template <class... Number>
    void row(Number... numbers) {
        (put(numbers), ...);
    }
    void put(int number) { bytes.append(reinterpret_cast<const char*>(&number), 4); }
    void put(double number) {
        const float real = static_cast<float>(number);
        bytes.append(reinterpret_cast<const char*>(&real), 4);
    }
    int size(int numbersPerRow) const { return static_cast<int>(bytes.size()) / 4 / numbersPerRow; }
};

constexpr int standingFrames = 18, walkingFrames = 8, lastAction = 4000;  // beside the movements

struct Body {
    Records animations, frames, layers;

    void frame(const Layers& shown) {
        const int first = layers.size(14);
        for (const Layer& layer : shown)
            layers.row(layer.kind, layer.frame + 1, 0, layer.turned, 0, 0, layer.x, layer.y, 0, 0, layer.wide,
                       layer.high, layer.opacity, 1.);
        frames.row(0, first, layers.size(14) - 1);
    }
    void frame(int view, double swing, double up, Carries carries) { frame(pose(view, swing, up, carries)); }

    void move(const Movement::Record& movement) {
        const int first = frames.size(3);
        for (int i = 0; i < movement.frames; ++i) frame(movement.show(double(i) / movement.frames));
        animations.row(0, first, frames.size(3) - 1);
    }

    void stand(int view, Carries carries) {
        const int first = frames.size(3);
        for (int i = 0; i < standingFrames; ++i)
            frame(view, 0, 0.5 - 0.5 * std::cos(2 * M_PI * i / standingFrames), carries);
        animations.row(0, first, frames.size(3) - 1);
    }

    void sit(int view) {
        const int first = frames.size(3);
        for (int i = 0; i < standingFrames; ++i)
            frame(sittingPose(view, 0.5 - 0.5 * std::cos(2 * M_PI * i / standingFrames)));
        animations.row(0, first, frames.size(3) - 1);
    }

    void walk(int view, Carries carries) {
        const int first = frames.size(3);
        for (int i = 0; i < walkingFrames; ++i) {
            const double swing = std::sin(2 * M_PI * i / walkingFrames);
            frame(view, swing, 2 * std::abs(swing), carries);
        }
        animations.row(0, first, frames.size(3) - 1);
    }
};

// The actions that do not stand with empty hands.
struct Actions {
    int first, last;
    Carries carries;
    bool walks;
};
constexpr Actions special[]{
    {5, 9, Carries::nothing, true},     {405, 409, Carries::nothing, true},
    {45, 49, Carries::basket, true},    {56, 56, Carries::basket, false},    // in the queue
    {65, 69, Carries::basket, false},   {145, 149, Carries::basket, false},  // taking a basket, taking goods
    {160, 169, Carries::basket, false}, {220, 224, Carries::basket, false},  // looking around, paying
    {50, 54, Carries::cart, true},      {61, 61, Carries::cart, false},      // the same with a cart
    {70, 74, Carries::cart, false},     {140, 144, Carries::cart, false},
    {150, 159, Carries::cart, false},   {215, 219, Carries::cart, false},
    {90, 94, Carries::tray, false},     {95, 99, Carries::tray, true},   // clerks with goods
    {195, 199, Carries::bag, false},    {200, 204, Carries::bag, true},  // after paying
};

constexpr int sittingRecords = 5 * 2 * views;

// Those at a table eat, drink and rest.
constexpr bool sits(int action) {
    return (action >= 175 && action <= 179) || (action >= 705 && action <= 709) || (action >= 1110 && action <= 1129);
}

int recordOf(int action) {
    const int view = action == 215 || action == 220 ? 3 : action % views;  // who pays looks at the counter
    if (sits(action)) return sittingRecords + view;
    for (const Actions& some : special)
        if (action >= some.first && action <= some.last)
            return static_cast<int>(some.carries) * 2 * views + some.walks * views + view;
    return view;
}

const Part records([](Pack& pack) {
    Body body;
    for (const Carries carries : {Carries::nothing, Carries::basket, Carries::cart, Carries::tray, Carries::bag}) {
        for (int view = 0; view < views; ++view) body.stand(view, carries);
        for (int view = 0; view < views; ++view) body.walk(view, carries);
    }
    for (int view = 0; view < views; ++view) body.sit(view);
    constexpr int kNone = -1;
    std::vector<int> recordOfAction(lastAction + 1, kNone);
    for (const Movement::Record& movement : Movement::all()) {
        if (recordOfAction.size() <= size_t(movement.lastAction)) recordOfAction.resize(movement.lastAction + 1, kNone);
        for (int action = movement.firstAction; action <= movement.lastAction; ++action) {
            if (recordOfAction[action] != kNone || recordOf(action) != action % views)
                throw std::logic_error("two movements for action " + std::to_string(action));
            recordOfAction[action] = body.animations.size(3);
        }
        body.move(movement);
    }
    for (size_t action = 0; action < recordOfAction.size(); ++action)
        if (recordOfAction[action] == kNone) recordOfAction[action] = recordOf(int(action));

    Records strips, sets;
    std::string names;
    int name = 0;
    const auto addStrip = [&](int kind, int type, int width, int height, int top, int wornWithIt = -1) {
        strips.row(kind, type, name, double(width), 0., double(top), 0, double(height), -1, 0, wornWithIt, -1, -1, -1,
                   -1, 0, 0);
    };
    for (const Look& look : looks()) {
        for (const Limb& limb : limbs()) {
            if (limb.kind == toolKind && !look.tool) continue;
            addStrip(limb.kind, look.set, limb.width, limb.height, limb.top);
            sets.row(limb.kind, look.set);
        }
        names += "set_" + std::to_string(look.set) + "\n";
        ++name;
    }
    const auto& held = Held::all();
    const int firstHeld = strips.size(17);
    for (const auto& [key, thing] : held) {
        const std::string file = "held_" + std::to_string(key.first) + "_" + std::to_string(key.second);
        const int frames = key.first == legKind || key.first == vehicleKind ? 2 * views : views;
        Canvas strip(thing.width * frames, thing.height);
        strip.frames(frames, 1, [&](int view) { thing.draw(strip, view); });
        pack.add("/Images/" + file + ".png", strip);
        const auto sleeves = key.first == torsoKind ? held.find({armKind, key.second}) : held.end();
        addStrip(key.first, key.second, thing.width, thing.height, 0,
                 sleeves == held.end() ? -1 : firstHeld + static_cast<int>(std::distance(held.begin(), sleeves)));
        names += file + "\n";
        ++name;
    }

    // A set shows the whole person. The clothes that the game names beside it are empty, and have to be there all the
    // same: whoever is drawn once more wears what he is known to wear, or the plain top of those who wear nothing.
    constexpr int kBeside[] = {4,  6,  8,  10, 12, 14, 16, 18, 20, 22, 24, 26,
                               28, 30, 32, 34, 36, 38, 39, 41, 42, 92, 97, 98};
    for (const int kind : {scarfKind, glassesKind, hatKind, torsoKind, hipsKind, legKind})
        for (const int type : kBeside)
            if (!Held::all().contains({kind, type})) addStrip(kind, type, 2, 2, 0);
    pack.add("/Images/nothing_on.png", Canvas(4 * views, 2));
    names += "nothing_on\n";

    std::ostringstream actions;
    actions << "{\"ani_id\":[\"[ ";
    for (size_t action = 0; action < recordOfAction.size(); ++action)
        actions << (action ? "," : "") << recordOfAction[action];
    actions << "]\"]}";

    pack.add("Kivodata/ANIMATION_DATA_CAT.kivo", body.animations.bytes);
    pack.add("Kivodata/FRAMEDATA_CAT.kivo", body.frames.bytes);
    pack.add("Kivodata/ANIDATA_LAYER_CAT.kivo", body.layers.bytes);
    pack.add("Kivodata/OFFSET_CAT.kivo", "");
    pack.add("Kivodata/TEXTUREINFO_CAT.kivo", strips.bytes);
    pack.add("Kivodata/TEXTURENAME_CAT.kivo", names);
    pack.add("Kivodata/FURINFO_CAT.kivo", sets.bytes);
    pack.add("Kivodata/animationId.json", actions.str());
});

}  // namespace

}  // namespace pack
