/*
 * Works out which pixels of a texture a node shows and where in its box. The ways to set a picture
 * end in show, which notes the frame and resets crop and stretch. From these, shown() derives the
 * visible pixels and their box, which draw and alphaAt share, so a hit test agrees with what is
 * seen.
 */
#include "engine/Sprite.h"

#include "engine/App.h"

namespace engine {

Sprite::Sprite() {
    setAnchor({0.5f, 0.5f});
}
Sprite::Sprite(const std::string& path) : Sprite() {
    setPicture(path);
}
Sprite::Sprite(Texture* texture) : Sprite() {
    setPicture(texture);
}
Sprite::Sprite(Frame* frame) : Sprite() {
    setPicture(frame);
}
Sprite::Sprite(Texture* texture, Rect points) : Sprite() {
    const Size pixels = points.size() * kPixelsPerPoint;
    show(texture, Rect(points.corner() * kPixelsPerPoint, pixels), {}, pixels / kPixelsPerPoint);
}

void Sprite::show(Texture* texture, Rect pixels, Point offset, Size untrimmed) {
    m_texture = texture;
    m_pixels = pixels;
    const Size size = pixels.size() / kPixelsPerPoint;
    // The trimmed frame sits in the middle of the untrimmed box, moved by its offset: 60 wide in
    // 100 with an offset of 5 starts at 20 + 5 = 25.
    m_place = Rect(Point{(untrimmed.width - size.width) / 2, (untrimmed.height - size.height) / 2} + offset, size);
    m_untrimmed = untrimmed;
    // Must come before setCrop, which multiplies the size by it.
    m_stretch = {1, 1};
    setCrop(Rect({}, untrimmed));
}

bool Sprite::setPicture(const std::string& path) {
    Texture* texture = textures().load(path);
    if (texture) setPicture(texture);
    return texture;
}

void Sprite::setPicture(Texture* texture) {
    const Size size = texture ? texture->size() : Size{};
    show(texture, Rect({}, size * kPixelsPerPoint), {}, size);
}

void Sprite::setPicture(Frame* frame) {
    // A null frame clears the picture. The cast chooses the overload, as a bare nullptr would fit
    // several.
    if (frame)
        show(frame->texture(), frame->pixels(), frame->offset(), frame->size());
    else
        setPicture(static_cast<Texture*>(nullptr));
}

bool Sprite::setPictureWithin(const std::string& path, Size size) {
    Texture* texture = textures().load(path);
    if (texture) setPictureWithin(texture, size);
    return texture;
}

void Sprite::setPictureWithin(Texture* texture, Size size) {
    setPicture(texture);
    // An empty picture would mean dividing by 0; its stretch stays 1. A picture of 200 by 100
    // within 50 by 50 gets 0.25 and 0.5.
    if (m_untrimmed.width > 0 && m_untrimmed.height > 0)
        m_stretch = {size.width / m_untrimmed.width, size.height / m_untrimmed.height};
    setSize(size);
}

void Sprite::setCrop(Rect points) {
    m_crop = points;
    setSize({points.width * m_stretch.x, points.height * m_stretch.y});
}

Sprite::Shown Sprite::shown() const {
    // The crop counts from the top, the box from the bottom: in a height of 100, a crop at 10 that
    // is 30 high starts at 100 - 10 - 30 = 60.
    const Rect crop(m_crop.x, m_untrimmed.height - m_crop.y - m_crop.height, m_crop.width, m_crop.height);
    // A crop may reach into the trimmed border, which has no pixels, so only the common part is
    // shown.
    const Rect part = m_place.common(crop);
    // Texture rows run downwards, hence the distance between the upper edges.
    const Point first = Point{part.x - m_place.x, m_place.top() - part.top()} * kPixelsPerPoint;
    Shown shown{Rect(m_pixels.corner() + first, part.size() * kPixelsPerPoint),
                Rect((part.x - crop.x) * m_stretch.x, (part.y - crop.y) * m_stretch.y, part.width * m_stretch.x,
                     part.height * m_stretch.y)};
    // Mirrors the box within the crop: in a width of 100, a part from 10 to 40 moves to 60. The
    // pixels stay as they are; draw passes the flips on to the renderer.
    if (m_flipX) shown.box.x = crop.width * m_stretch.x - shown.box.right();
    if (m_flipY) shown.box.y = crop.height * m_stretch.y - shown.box.top();
    return shown;
}

int Sprite::alphaAt(Point point) const {
    const Shown part = shown();
    if (!m_texture || part.box.width <= 0 || part.box.height <= 0 || !part.box.contains(point)) return 0;
    float x = (point.x - part.box.x) / part.box.width, y = (part.box.top() - point.y) / part.box.height;
    // The box is already mirrored, so the way into the pixels has to be turned back.
    if (m_flipX) x = 1 - x;
    if (m_flipY) y = 1 - y;
    return m_texture->pixels()
        .at(static_cast<int>(part.pixels.x + x * part.pixels.width),
            static_cast<int>(part.pixels.y + y * part.pixels.height))
        .a;
}

void Sprite::draw(Renderer& renderer, const Transform& world) {
    if (!m_texture) return;
    const Shown part = shown();
    // A crop of width 0, or one wholly in the trimmed border, draws nothing.
    if (part.box.width > 0 && part.box.height > 0)
        renderer.picture(m_texture, part.pixels, part.box, world, shownColor(), m_blend, m_flipX, m_flipY);
}

SpriteBatch::SpriteBatch(const std::string& path) : SpriteBatch(textures().load(path)) {}
SpriteBatch::SpriteBatch(Texture* texture) : m_texture(texture) {}

}  // namespace engine
