// What a Renderer draws on: a graphics card, or memory, where a painter does its work. Known to them and nobody else.
//
// Rectangles and corners are pixels of the target, y goes down. What was drawn into a picture has its colours
// multiplied by their alpha, and so have the colours that `fill` takes.
#pragma once

#include <SDL.h>

#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/Texture.h"
#include "engine/Types.h"

namespace engine {

// How what is drawn meets what is there. Light adds to it, and with `addSeen` to its alpha, too: it shows on any
// background later on. The last two keep what lies under the drawn alpha, or what doesn't.
enum class Mix { over, add, addSeen, replace, keepInside, keepOutside };

// Where a picture shows anything, in squares: what is clear would take as long to draw as the rest.
struct Filled {
    static constexpr int kSquare = 8;  // pixels

    Filled(int width, int height)
        : columns(width / kSquare + 1), squares(static_cast<size_t>(columns) * (height / kSquare + 1)) {}
    uint8_t& at(int x, int y) { return squares[static_cast<size_t>(y / kSquare) * columns + x / kSquare]; }
    Rect within(const Rect& pixels) const;  // the part of a rectangle of the picture that shows anything

    int columns;
    std::vector<uint8_t> squares;
    bool isOpaque = true;
};

// A picture as its card wants it, made where it was decoded.
struct Prepared {
    Pixels pixels;
    Filled filled;
    bool isPainted;     // by a painter
    bool isWhite;       // all that can be seen of it, as letters are
};

// From any thread, for the card that is in use.
std::shared_ptr<Prepared> prepare(Pixels pixels);

class Card {
public:
    virtual ~Card() = default;

    virtual bool isPainter() const = 0;
    virtual SDL_Point size() = 0;                                 // of the window
    virtual void* picture(Prepared& picture) = 0;                 // takes its pixels; null when there is no room
    virtual void* emptyPicture(int width, int height) = 0;        // to be drawn into
    virtual void write(void* picture, const SDL_Rect& part, const Pixels& whole) = 0;
    virtual void drop(void* picture) = 0;

    virtual void drawInto(void* picture) = 0;                     // null is the window
    virtual void setClip(const SDL_Rect* area) = 0;               // null is all of the target
    virtual void triangles(void* picture, Mix mix, std::span<const SDL_Vertex> corners) = 0;
    virtual void copy(void* picture, const SDL_Rect& area, Mix mix) = 0;  // what was drawn into, to the same place
    virtual void fill(const SDL_Rect& area, Color color) = 0;     // in place of what is there
    // Alpha just over the threshold counts in full, with a trace of softness, and all below it not at all.
    virtual void sharpen(const SDL_Rect& area, float threshold) = 0;

    virtual void read(Pixels& pixels) = 0;                        // of the target, which is as large
    virtual void show() = 0;                                      // what was drawn into the window
};

// Null for one that knows no masks, or that works in software.
std::unique_ptr<Card> graphicsCard(SDL_Renderer* renderer, bool evenInSoftware = false);
std::unique_ptr<Card> painter(SDL_Window* window, int width, int height);  // without a window into memory, of this size

}  // namespace engine
