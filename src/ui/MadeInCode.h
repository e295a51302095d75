// Texts and pictures that no layout has.
//
//     addText(box, textOf("FULL"), part(0.5, 0.6), {.size = 14, .maxWidth = 120});
//     addPicture(box, "UI_Resources_Q/Image_Common/icon_cash", halved(347, 49));
//     put(makeCraftPicture(thing, {60, 60}), box, part(0.5, 0.5));
//     addStrip(box, "UI_Resources/touch", {.columns = 4, .rows = 2, .seconds = 0.07}, points(20, 30));
//
// A missing parent or picture gives null, and a line in the log.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Label.h"

struct Cost;

// Where something stands in its parent's box.
struct Place {
    Point at;
    bool isPart = false;
    Point in(const Node& parent) const;
};
inline Place points(double x, double y) { return {{static_cast<float>(x), static_cast<float>(y)}}; }
inline Place halved(double x, double y) { return points(x / 2, y / 2); }  // of layout pixels
inline Place part(double x, double y) { return {{static_cast<float>(x), static_cast<float>(y)}, true}; }

// Puts a node that was made elsewhere on the parent, and answers it.
bool stand(Node* node, Node* parent, Place place, Point anchor, int z);
template <class N>
N* put(N* node, Node* parent, Place place, Point anchor = {0.5f, 0.5f}, int z = 0) {
    return stand(node, parent, place, anchor, z) ? node : nullptr;
}

struct TextLook {
    float size = 12;
    Color color{57, 32, 12, 255};
    float outline = 0;
    Color outlineColor{57, 32, 12, 255};
    float spacing = 0, lineHeight = 0;  // picture pixels
    Size box{0, 0};                     // 0 is unbounded
    bool fits = false;                  // smaller when the box doesn't hold it: for what people write
    float maxWidth = 0;                 // drawn narrower when the text is wider; 0: never
    engine::AlignX alignX = engine::AlignX::middle;
    engine::AlignY alignY = engine::AlignY::middle;
    Point anchor{0.5f, 0.5f};
    int z = 0;
    bool onFoot = false;  // on a ground of its own that suits the colour: an amount that stands over its picture
};

struct StripLook {
    int columns = 1, rows = 1;
    float seconds = 0.1f;  // each frame
    int loops = -1;        // -1: for ever; after others it is gone
};

Label* addText(Node* parent, const std::string& text, Place place, const TextLook& look = {});
Label* addCaption(Node* button, const std::string& caption, float size);  // leaves some air beside the words
Sprite* addPicture(Node* parent, const std::string& name, Place place, Point anchor = {0.5f, 0.5f}, int z = 0);
Sprite* addStrip(Node* parent, const std::string& name, const StripLook& strip, Place place);

// Shows a bubble for a moment. One that shows already keeps its time.
void showFor(Node* bubble, float seconds = 3);

// Types the text letter by letter, then calls.
void typeText(Label* label, const std::string& text, float secondsPerLetter, Callback<> done = {});

// A price: its icon and number, centred as one.
Node* addCost(Node* parent, const Cost& cost, Place place, const TextLook& look = {});
