// What stands on the shop map and is drawn in the order of its depth: people, furniture, street pieces.
#pragma once

#include "core/Engine.h"

class GameIsoSprite;

// Objects on one cell are drawn in an order that depends on these.
enum class eObjectType { furniture = 0, character = 1, livestock = 2, window = 3, inWall = 4, kinds5And48 = 5 };

class GameObject : public Ref {
public:
    virtual int getIso_Y() = 0;                // its row on the map
    virtual GameIsoSprite* getIso_Sprite() = 0;
    virtual eObjectType getObjectType() = 0;
    virtual Point getTilePos() = 0;            // its cell
    virtual int orderOnCell() const { return 0; }
};
