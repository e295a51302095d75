/*
 * Builds the waiting overlay from a touch-taking widget as large as the layer and, when its
 * animation can be made, a mark in the middle. covers() recognises an overlay by its type, among
 * the direct children of the screen only.
 */
#include "ui/LoadingLayer.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "engine/Sprite.h"
#include "engine/Widget.h"

LoadingLayer::LoadingLayer() {
    auto* shield = make<engine::Widget>(size());
    shield->setAnchor({0, 0});
    shield->setTakesTouches(true);
    add(shield);
    if (Sprite* mark = KivoUtility::createSpriteAnimation("UI_Resources/resource_load_mark", 8, 1, 0.1f, -1)) {
        mark->setPosition(size().width / 2, size().height / 2);
        add(mark);
    }
}

LoadingLayer* LoadingLayer::show(engine::Node* parent, int z) {
    auto* layer = make<LoadingLayer>();
    // With neither a parent nor a running scene, the layer is still returned but stands nowhere.
    if (!parent) parent = engine::runningScene();
    if (parent) parent->add(layer, z);
    return layer;
}

bool LoadingLayer::covers(const engine::Node& screen) {
    return std::ranges::any_of(screen.children(),
                               [](const Ptr<Node>& child) { return dynamic_cast<LoadingLayer*>(child.get()); });
}
