/*
 * Helps the answers find the piece a request was about, show what drops from it, and book what the
 * player gains. Showing and booking are separate, so an answer that wants both calls both.
 */
#include "commands/recipes/StandAnswer.h"

#include "core/KivoUtilityScene.h"
#include "map/CIsometricMap.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "state/player/PlayerMoney.h"

FurnitureFunc* anyPieceOf(CommonMap reply, int place) {
    // A missing value gives -1 as the number to look up.
    return CFurnitureMng::sharedMng()->getFuncFurniture(reply->asked().integer(place, -1));
}

void dropFrom(const Furniture& piece, EffectKind kind, int64_t amount, Point offset, int furnitureKind) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Sprite* sprite = piece.getM_sprite();
    // For some kinds the amount is an id, so this also stops ids below 1.
    if (amount < 1 || !floor || !sprite) return;
    // Raises the effect with the piece: on floor 2 by two floor heights, on floor 0 not at all.
    const Point lift{0, CIsometricMap::kFloorHeight * static_cast<float>(piece.getM_floor())};
    EffectManager::sharedMng()->drop(floor, kind, static_cast<int>(amount), sprite->position() + lift + offset, {},
                                     furnitureKind);
}

void gain(int64_t gold, int64_t exp) {
    PlayerMoney& player = *PlayerMoney::sharedData();
    // Zero and negative amounts are passed over, so this can add but not take away.
    if (gold > 0) player.addGold(gold);
    if (exp > 0) player.addEXP(exp);
}
