/*
 * Answers furniture's questions through the current game scene, which is looked up on each call
 * and never kept. With no scene the answers are false or null, and removal only forgets the index.
 */
#include "map/furniture/ShopFloor.h"

#include <utility>

#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "map/characters/GCharacterManager.h"

namespace shopfloor {

bool isDecorating() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene && scene->getM_isInteriorMode();
}

Node* mapLayer() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene ? scene->getLayerMap() : nullptr;
}

GCharacterManager* characters() {
    const GameScene* scene = KivoUtility::getGameScenePtr();
    return scene ? scene->getM_charManager() : nullptr;
}

GCharacter* character(int index) {
    GCharacterManager* all = characters();
    return all && index >= 0 ? all->getM_character(index) : nullptr;
}

void removeCharacter(int& index) {
    GameScene* scene = KivoUtility::getGameScenePtr();
    // The index becomes -1 before the player is deleted, so a second call with it does nothing.
    if (const int gone = std::exchange(index, -1); scene && gone >= 0) scene->deletePlayer(gone);
}

}  // namespace shopfloor
