// Letters drawn once and shared by all labels, in pages that hold every font and size together.
#pragma once

#include <string_view>

#include "engine/Texture.h"

namespace engine {

// All in picture pixels; y goes down from the base line.
struct Glyph {
    Texture* page = nullptr;                   // null when there is nothing to see; hold it while the glyph is used
    Rect pixels;                               // in the page
    Point offset;                              // of the picture's upper-left corner from the pen
};

class Face {
public:
    virtual ~Face() = default;

    virtual float advance(char32_t letter) = 0;
    virtual const Glyph& glyph(char32_t letter, int outline) = 0;  // the letter itself, or a ring around its edge
    float ascent = 0, height = 0, lineStep = 0;
};

// A font at a size in picture pixels. A missing font, or a letter that it lacks, falls back to the default font.
Face& face(const std::string& font, float pixels);

}  // namespace engine
