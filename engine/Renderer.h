// What nodes draw with, in `draw`. Neighbours in drawing order with the same texture go to the card in one call.
#pragma once

#include <memory>
#include <span>

#include "engine/Types.h"

namespace engine {

class Card;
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
    explicit Renderer(std::unique_ptr<Card> card);
    static void setMemorySize(int width,
                              int height);  // without a window; 1280 × 720 at first; before the first drawing
    ~Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    // A rectangle of a texture (in pixels from its upper-left corner) drawn over `box`, as `world` turns it. A null
    // texture fills with the colour. Unscaled and upright ones fall on whole pixels of the window: they stay crisp, and
    // neighbours meet without a seam.
    void picture(Texture* texture, const Rect& pixels, const Rect& box, const Transform& world, Color color,
                 Blend blend = Blend::normal, bool flipX = false, bool flipY = false);
    // Three corners each, as `world` turns them, their colours under the light of `tint`.
    void triangles(Texture* texture, std::span<const Vertex> corners, Blend blend = Blend::normal,
                   const Transform& world = {}, Color tint = kWhite);

    void line(Point from, Point to, const Transform& world, Color color, float width = 1);
    void fill(const Rect& box, const Transform& world, Color color);

    // Draws only within the box, and within all boxes pushed before, until it is popped.
    void pushClip(const Rect& windowBox);
    void popClip();

    // What is drawn between `beginMasked` and `endMasked` shows only where what was drawn between `beginMask` and
    // `beginMasked` has more than `threshold` alpha (1 takes its whole shapes); or, inverted, only where it has not.
    void beginMask(float threshold);
    void beginMasked(bool inverted);
    void endMasked();

    // Draws into a texture that was made for it, in its own points, until that is ended.
    void beginTexture(Texture* target);
    void endTexture();
    void clear(Color color);                       // all of the window or texture, whatever clips there are
    Pixels readPixels();                           // of the window or texture, as drawn so far

    void flush();
    void forget(Texture* texture);                 // its card memory, as it dies

    // A frame begins black. Ending it shows it.
    void beginFrame();
    void endFrame();
    void keepShape(bool on);  // from the next frame on: black borders, or all of the window is filled
    Rect shownPart() const;                        // of the window, from its lower-left corner (0, 0) to (1, 1)
    // Moved by less than a pixel, so that its origin lies on one: what it holds looks the same wherever it stands, and
    // then a painter has to scale and turn it only once.
    Transform onPixel(Transform world) const;
    float scale() const;                           // pixels drawn for each one of a picture; 1 at 1280 × 720
    int drawCalls() const { return m_drawCalls; }  // of this frame, or the last one

private:
    struct State;
    struct Target;
    void forgetAll();
    void applyTarget();
    void* cardOf(Texture& texture);
    void add(Texture* texture, std::span<const Vertex> corners, Blend blend);

    State* m_state;
    int m_drawCalls = 0;
};

// The renderer of the window; without a window, one that draws into memory, made when it is first asked for.
Renderer& renderer();

}  // namespace engine
