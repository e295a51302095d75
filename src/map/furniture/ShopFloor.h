// What furniture asks of the shop floor that it stands on. Without one there is nobody, and nothing is decorated.
#pragma once

#include "core/KivoUtility.h"
#include "map/characters/GCharacterManager.h"
#include "scene/GameScene.h"

namespace shopfloor {

// New pieces are being placed in decoration mode.
inline bool isDecorating() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene && scene->getM_isInteriorMode();
}

// A friend's shop is shown.
inline bool isVisited() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene && scene->m_bVisitingFriend;
}

inline Node* mapLayer() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene ? scene->getLayerMap() : nullptr;
}

inline GCharacterManager* characters() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene ? scene->getM_charManager() : nullptr;
}

// By index; null for -1 and for somebody who has gone.
inline GCharacter* character(int index) {
    GCharacterManager* all = characters();
    return all && index >= 0 ? all->getM_character(index) : nullptr;
}

// Sends him off the map and forgets him.
inline void removeCharacter(int& index) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (scene && index >= 0) scene->deletePlayer(index);
    index = -1;
}

// Takes a node off its parent and forgets it.
template <class T>
void takeOff(Ptr<T>& node) {
    if (node) node->removeFromParent();
    node = nullptr;
}

}  // namespace shopfloor
