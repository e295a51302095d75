// The waiting overlay: it covers its parent, takes every touch, and shows a spinning mark until it is dismissed.
#pragma once

#include "engine/Scene.h"

class LoadingLayer : public engine::Layer {
public:
    static constexpr int kZ = 2147483646;  // above all but the notices

    LoadingLayer();

    // Autoreleased. Without a parent it covers the scene on stage.
    static LoadingLayer* show(engine::Node* parent = nullptr, int z = kZ);
    static bool covers(const engine::Node& screen);  // whether it waits for an answer
    void dismiss() { removeFromParent(); }
};
