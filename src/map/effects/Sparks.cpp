/*
 * Plays a single animation over a piece of furniture, on the map's layer, and takes it off when it
 * ends.
 */
#include "map/effects/Sparks.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/Furniture.h"
#include "map/icons/FloorIcons.h"

void showSparks(const Furniture& piece) {
    constexpr int kSparks = 1385;
    GameScene* scene = KivoUtility::getGameScenePtr();
    // Without a floor, a map or a sprite to stand on, nothing is shown.
    if (!scene || !scene->getLayerMap() || !piece.getM_sprite()) return;
    const int floor = piece.getM_floor();
    auto* sparks = make<CkivoCharacter>();
    sparks->readyToRender(0, kSparks, false);
    sparks->setAnimation(kSparks, 0, 0, false, false);
    sparks->setAnchor({0.5f, 0.5f});
    sparks->setPosition(piece.getM_sprite()->position() + flooricons::upTo(floor) - Point{25, 0});
    sparks->setEndListener({sparks, [sparks] { sparks->removeFromParent(); }});
    constexpr int kZ = 100;
    // Pieces above floor 0 take the depth of their floor; the others use the fixed one.
    scene->getLayerMap()->add(sparks, floor > 0 ? flooricons::zOf(floor) : kZ);
}
