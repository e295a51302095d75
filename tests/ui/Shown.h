// What the player sees of a screen, and his finger on it.
#pragma once

#include <gtest/gtest.h>

#include <vector>

#include "core/Engine.h"
#include "engine/App.h"
#include "engine/Node.h"

// All nodes of this class below the root, that the player can see.
template <class T>
void collect(Node* root, std::vector<T*>& found) {
    if (!root->isVisible()) return;
    if (auto* node = dynamic_cast<T*>(root)) found.push_back(node);
    for (const auto& child : root->children()) collect(child.get(), found);
}
template <class T>
std::vector<T*> shown(Node* root) {
    std::vector<T*> found;
    collect(root, found);
    return found;
}

inline void tapOn(Node* button) {
    ASSERT_TRUE(button);
    engine::app().tap(button->worldBox().middle());
}
