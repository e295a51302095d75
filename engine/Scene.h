// Scenes and layers: nodes as large as the window.
#pragma once

#include "engine/Node.h"

namespace engine {

// Anchor (0.5, 0.5), used only as the pivot.
class Scene : public Node {
public:
    Scene();
};

class Layer : public Node {
public:
    Layer();
};

// A layer filled with one colour; `setColor` and `setOpacity` change it.
class ColorLayer : public Layer {
public:
    explicit ColorLayer(Color color);
    ColorLayer(Color color, Size size);
    void draw(Renderer& renderer, const Transform& world) override;
};

// The scene on stage; null before the first one and while a scene is being replaced.
Scene* runningScene();

// Takes effect at the end of the frame: the old scene leaves and is destroyed, then the new one enters. May be called
// anywhere, even in the `onEnter` of a scene; the last call counts.
void replaceScene(Scene* scene);

}  // namespace engine
