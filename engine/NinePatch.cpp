/*
 * Draws a picture stretched to a box in nine parts: corners keep their size while there is room,
 * edges stretch along one axis and the middle along both. Each axis is cut on its own into three
 * spans, and a row and a column together pick a part. The sums are done in points; only the source
 * handed to the renderer is in pixels.
 */
#include <algorithm>

#include "engine/App.h"
#include "engine/Sprite.h"

namespace engine {
namespace {

// The four edges along one axis, in points of the picture and of the box. Too small a box shrinks both borders alike.
struct Edges {
    float picture[4], box[4];

    Edges(float length, float from, float middle, float shown) {
        const float borders = length - middle;
        // A picture 30 long with its middle from 10 to 20 has borders of 20 in all; shown at 15
        // they shrink by 0.75 to 7.5 each, and the middle gets nothing. Without borders there is
        // nothing to divide by.
        const float part = borders > 0 ? std::min(1.0f, shown / borders) : 1;
        const float end = length - from - middle;
        const float pictureEdges[] = {0, from, from + middle, length};
        const float boxEdges[] = {0, from * part, shown - end * part, shown};
        std::copy_n(pictureEdges, 4, picture);
        std::copy_n(boxEdges, 4, box);
    }
};

Frame* frameOf(const std::string& path) {
    Texture* texture = textures().load(path);
    return texture ? make<Frame>(texture, Rect({}, texture->size() * kPixelsPerPoint)) : nullptr;
}

}  // namespace

NinePatch::NinePatch(const std::string& path, Rect middle) : NinePatch(frameOf(path), middle) {}

NinePatch::NinePatch(Frame* frame, Rect middle) : m_frame(frame) {
    setAnchor({0.5f, 0.5f});
    if (frame) setSize(frame->size());
    setMiddle(middle);
}

void NinePatch::setMiddle(Rect middle) {
    m_middle = middle;
    // A middle with neither width nor height above 0 gives way to the central third.
    if (!m_frame || middle.width > 0 || middle.height > 0) return;
    const Size third = m_frame->size() / 3;
    m_middle = Rect({third.width, third.height}, third);
}

void NinePatch::draw(Renderer& renderer, const Transform& world) {
    if (!m_frame) return;
    const Rect pixels = m_frame->pixels();
    const Size picture = pixels.size() / kPixelsPerPoint;
    const Edges x(picture.width, m_middle.x, m_middle.width, size().width);
    const Edges y(picture.height, m_middle.y, m_middle.height, size().height);  // from the top
    const Color color = shownColor();
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect part(x.picture[column], y.picture[row], x.picture[column + 1] - x.picture[column],
                            y.picture[row + 1] - y.picture[row]);
            // Picture rows count from the top but y grows upwards: in a box 60 high, a top row of
            // 10 starts at 60 - 10 = 50.
            const Rect box(x.box[column], size().height - y.box[row + 1], x.box[column + 1] - x.box[column],
                           y.box[row + 1] - y.box[row]);
            if (part.width <= 0 || part.height <= 0 || box.width <= 0 || box.height <= 0) continue;
            renderer.picture(m_frame->texture(),
                             Rect(pixels.corner() + part.corner() * kPixelsPerPoint, part.size() * kPixelsPerPoint),
                             box, world, color);
        }
}

}  // namespace engine
