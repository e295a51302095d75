// The animation records: how the people stand and walk, and which action shows which of it.
//
// Ten records do for all: 0 to 4 stand, 5 to 9 walk, in the five views; the game adds the view to an action's number
// and mirrors for the right-hand side.
#include <cmath>
#include <sstream>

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

constexpr int standingFrames = 18, walkingFrames = 8, lastAction = 2400;

struct Body {
    Records animations, frames, layers;

    void frame(int view, double swing, double up) {
        const int first = layers.size(14);
        for (const Layer& layer : pose(view, swing, up))
            layers.row(layer.kind, layer.frame + 1, 0, layer.turned, 0, 0, layer.x, layer.y, 0, 0, 1., 1., 100., 1.);
        frames.row(0, first, layers.size(14) - 1);
    }

    void stand(int view) {
        const int first = frames.size(3);
        for (int i = 0; i < standingFrames; ++i) frame(view, 0, 0.5 - 0.5 * std::cos(2 * M_PI * i / standingFrames));
        animations.row(0, first, frames.size(3) - 1);
    }

    void walk(int view) {
        const int first = frames.size(3);
        for (int i = 0; i < walkingFrames; ++i) {
            const double swing = std::sin(2 * M_PI * i / walkingFrames);
            frame(view, swing, 2 * std::abs(swing));
        }
        animations.row(0, first, frames.size(3) - 1);
    }
};

int recordOf(int action) {
    const bool walks = (action >= 5 && action <= 9) ||
                       (action >= 45 && action <= 54) ||  // free, with basket, with cart
                       (action >= 200 && action <= 204) || (action >= 405 && action <= 409);
    if (walks) return 5 + action % views;
    if (action == 215 || action == 220) return 3;  // paying, towards the counter
    return action % views;
}

const Part records([](Pack& pack) {
    Body body;
    for (int view = 0; view < views; ++view) body.stand(view);
    for (int view = 0; view < views; ++view) body.walk(view);

    Records strips, sets;
    std::string names;
    int name = 0;
    for (const Look& look : looks()) {
        names += "set_" + std::to_string(look.set) + "\n";
        for (const Limb& limb : limbs()) {
            strips.row(limb.kind, look.set, name, double(limb.width), 0., double(limb.top), 0, double(limb.height), -1,
                       0, -1, -1, -1, -1, -1, 0, 0);
            sets.row(limb.kind, look.set);
        }
        ++name;
    }

    std::ostringstream actions;
    actions << "{\"ani_id\":[\"[ ";
    for (int action = 0; action <= lastAction; ++action) actions << (action ? "," : "") << recordOf(action);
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
