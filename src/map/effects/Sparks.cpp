#include "map/effects/Sparks.h"

#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "map/GameScene.h"
#include "map/animation/CkivoCharacter.h"
#include "map/furniture/Furniture.h"
#include "map/icons/FloorIcons.h"

void showSparks(const Furniture& piece) {
    constexpr int kSparks = 1385;
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (!floor || !floor->getLayerMap() || !piece.getM_sprite()) return;
    auto* sparks = make<CkivoCharacter>();
    sparks->readyToRender(0, kSparks, false);
    sparks->setAnimation(kSparks, 0, 0, false, false);
    sparks->setAnchor({0.5f, 0.5f});
    sparks->setPosition(piece.getM_sprite()->position() +
                        flooricons::upTo(piece.getM_floor()) - Point{25, 0});
    sparks->setEndListener({sparks, [sparks] { sparks->removeFromParent(); }});
    constexpr int kZ = 100;
    floor->getLayerMap()->add(sparks, piece.getM_floor() > 0 ? flooricons::zOf(piece.getM_floor()) : kZ);
}
