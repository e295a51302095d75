/*
 * Plays one animation at a piece of furniture, on the map layer of the current floor. The figure
 * takes itself off the map when it ends.
 */
#include "screens/effects/Sparks.h"

#include "core/KivoUtility.h"
#include "map/animation/CkivoCharacter.h"
#include "map/CIsometricMap.h"
#include "map/furniture/Furniture.h"
#include "scene/GameScene.h"
#include "scene/KivoUtilityScene.h"

void showSparks(const Furniture& piece) {
    constexpr int kSparks = 1385;
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || !floor->getLayerMap() || !piece.getM_sprite()) return;
    auto* sparks = make<CkivoCharacter>();
    sparks->readyToRender(0, kSparks, false);
    sparks->setAnimation(kSparks, 0, 0, false, false);
    sparks->setAnchor({0.5f, 0.5f});
    // The sprite's position leaves out the floor: a piece on floor 2 gets twice kFloorHeight
    // added, one on floor 0 nothing.
    sparks->setPosition(piece.getM_sprite()->position() +
                        Point{-25, CIsometricMap::kFloorHeight * static_cast<float>(piece.getM_floor())});
    sparks->setEndListener({sparks, [sparks] { sparks->removeFromParent(); }});
    floor->getLayerMap()->add(sparks, 100);
}
