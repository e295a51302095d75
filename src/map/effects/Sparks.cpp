#include "map/effects/Sparks.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/Furniture.h"
#include "map/icons/FloorIcons.h"

void showSparks(const Furniture& piece) {
    if (piece.getM_sprite()) showSparks(piece.getM_sprite()->position() - Point{25, 0}, piece.getM_floor());
}

void showSparks(Point at, int floor) {
    constexpr int kSparks = 1385;
    GameScene* scene = KivoUtility::getGameScenePtr();
    if (!scene || !scene->getLayerMap()) return;
    auto* sparks = make<CkivoCharacter>();
    sparks->readyToRender(0, kSparks, false);
    sparks->setAnimation(kSparks, 0, 0, false, false);
    sparks->setAnchor({0.5f, 0.5f});
    sparks->setPosition(at + flooricons::upTo(floor));
    sparks->setEndListener({sparks, [sparks] { sparks->removeFromParent(); }});
    constexpr int kZ = 100;
    scene->getLayerMap()->add(sparks, floor > 0 ? flooricons::zOf(floor) : kZ);
}
