// A balloon over somebody's head or a piece of furniture: what he wants, feels or says, and how far the piece is.
//
// Its pictures stand on the map layer and go with it. Over furniture it is in no scene: its owner keeps it.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "engine/Node.h"

class Furniture;

class CStateBalloon : public Node {
public:
    // Each shows one kind over a piece, and remembers the piece if that has a sprite.
    void BalloonWithKind(int kind, Furniture* piece, bool repeat) NOT_BUILT();
    void BalloonWithKindAni(int kind, Furniture* piece, bool repeat) NOT_BUILT();
    void BalloonWithKindRecipe(Furniture* piece, int recipe, int count) NOT_BUILT();  // count -1: without one
    void BalloonWithIcon(Furniture* piece, int recipe, int level) NOT_BUILT();        // of a special recipe
    void setBalloonVisible(bool visible) NOT_BUILT();

    int m_kind = 0;
    Weak<Furniture> m_furniture;
};
