/*
 * Builds nodes of the design size with their pivot in the middle; the colour layer stores its
 * colour's alpha as the node's opacity and fills its own box when drawn.
 */
#include "engine/Scene.h"

#include "engine/App.h"
#include "engine/Renderer.h"

namespace engine {

Scene::Scene() {
    setAnchor({0.5f, 0.5f});
    setAnchorOnlyPivot(true);
    setSize(kDesignSize);
}

Layer::Layer() {
    setAnchor({0.5f, 0.5f});
    setAnchorOnlyPivot(true);
    setSize(kDesignSize);
}

ColorLayer::ColorLayer(Color color) : ColorLayer(color, kDesignSize) {}

ColorLayer::ColorLayer(Color color, Size size) {
    setSize(size);
    setColor(color);
    setOpacity(color.a);
}

void ColorLayer::draw(Renderer& renderer, const Transform& world) {
    renderer.fill(Rect({}, size()), world, shownColor());
}

}  // namespace engine
