// What nodes draw with, in `draw`. Neighbours in drawing order with the same texture go to the card in one call.
#pragma once

#include <span>

#include "engine/Types.h"

struct SDL_Renderer;

namespace engine {

class Texture;
struct Pixels;

enum class Blend { normal, additive, none };

struct Vertex {
    Point at;          // points of the window
    Point picture;     // 0 to 1 from the picture's upper-left corner
    Color color = kWhite;
};

class Renderer {
public:
    explicit Renderer(SDL_Renderer* card);
    ~Renderer();

    // A rectangle of a texture (in pixels from its upper-left corner) drawn over `box`, as `world` turns it. A null
    // texture fills with the colour.
    void picture(Texture* texture, const Rect& pixels, const Rect& box, const Transform& world, Color color,
                 Blend blend = Blend::normal, bool flipX = false, bool flipY = false);
    void triangles(Texture* texture, std::span<const Vertex> corners, Blend blend = Blend::normal);  // three each

    void line(Point from, Point to, const Transform& world, Color color, float width = 1);
    void fill(const Rect& box, const Transform& world, Color color);

    // Draws only within the box, and within all boxes pushed before, until it is popped.
    void pushClip(const Rect& windowBox);
    void popClip();

    // What is drawn between `beginMasked` and `beginMask` shows only where what is drawn between `beginMask` and
    // `endMask` has more than `threshold` alpha; or only where it has not.
    void beginMasked();
    void beginMask();
    void endMask(float threshold, bool inverted);

    // Draws into a texture until it is ended; answers what was drawn before.
    void beginTexture(Texture* target, bool clear);
    void endTexture();
    Pixels readPixels();

    void flush();
    void forget(Texture* texture);       // its card memory, as it dies

    int drawCalls() const { return m_drawCalls; }  // of the last frame
    void beginFrame();
    void endFrame();

private:
    struct State;
    State* m_state;
    int m_drawCalls = 0;
};

}  // namespace engine
