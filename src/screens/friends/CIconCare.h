// An icon over a friend's furniture: something can be done for it.
#pragma once

#include "core/NotBuilt.h"
#include "engine/Node.h"
#include "map/furniture/Furniture.h"

class CIconCare : public Node {
public:
    Sprite* GetSprite() const NOT_BUILT(nullptr);
    Weak<Furniture> m_furniture;
};
