/*
 * Keeps a texture to draw into and a child sprite that shows it. Each drawing is enclosed by
 * beginTexture and endTexture, which lead the shared renderer to the texture and back.
 */
#include "engine/App.h"
#include "engine/Sprite.h"

namespace engine {

// The texture is made first, in pixels cut to whole numbers; the size is then taken from it, so it
// may differ slightly from the one asked for.
RenderTexture::RenderTexture(int width, int height)
    : m_texture(
          Ptr<Texture>::adopt(Texture::drawnInto(static_cast<int>(static_cast<float>(width) * kPixelsPerPoint),
                                                 static_cast<int>(static_cast<float>(height) * kPixelsPerPoint)))),
      m_sprite(Ptr<Sprite>::adopt(new Sprite(m_texture))) {
    setSize(m_texture->size());
    setAnchor({0.5f, 0.5f});
    m_sprite->setPosition(size().width / 2, size().height / 2);
    add(m_sprite);
}

void RenderTexture::clear(Color color) {
    renderer().beginTexture(m_texture);
    renderer().clear(color);
    renderer().endTexture();
}

void RenderTexture::drawNode(Node* node) {
    if (!node) return;
    renderer().beginTexture(m_texture);
    // Starts from a default transform, so those of the node's parents do not count.
    node->visit(renderer(), {});
    renderer().endTexture();
}

bool RenderTexture::save(const std::string& path) {
    return writePicture(path, m_texture->pixels());
}

}  // namespace engine
