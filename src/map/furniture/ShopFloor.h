// What furniture asks of the shop floor that it stands on. Without one there is nobody, and nothing is decorated.
#pragma once

#include "core/Engine.h"

class GCharacter;
class GCharacterManager;

namespace shopfloor {

bool isDecorating();  // new pieces are being placed in decoration mode
Node* mapLayer();
GCharacterManager* characters();
GCharacter* character(int index);  // null for -1 and for somebody who has gone
void removeCharacter(int& index);  // sends him off the map and forgets him

// Takes a node off its parent and forgets it.
template <class T>
void takeOff(Ptr<T>& node) {
    if (node) node->removeFromParent();
    node = nullptr;
}

}  // namespace shopfloor
