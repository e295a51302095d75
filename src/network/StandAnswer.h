// What the answers about the pieces of the shop floor have in common.
#pragma once

#include "core/KivoUtility.h"
#include "map/CIsometricMap.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/FurnitureFunc.h"
#include "network/Reply.h"
#include "scene/GameScene.h"
#include "screens/effects/EffectManager.h"
#include "state/KivoGameData.h"

// The piece that the request was about, by the number in its echo; null when it is gone or of another class.
template <class Piece>
Piece* pieceOf(CommonMap reply, int place = 0) {
    return dynamic_cast<Piece*>(
        CFurnitureMng::sharedMng()->getFuncFurniture(static_cast<int>(reply->row("rdata2").number(place, -1))));
}

// Shows what a piece gives; nothing for an amount below 1. The offset is points of the map.
inline void dropFrom(const Furniture& piece, EffectKind kind, int64_t amount, Point offset, int furnitureKind = kindNone) {
    GameScene* floor = KivoUtility::getGameScenePtr();
    const Sprite* sprite = piece.getM_sprite();
    if (amount < 1 || !floor || !sprite) return;
    const Point lift{0, CIsometricMap::kFloorHeight * static_cast<float>(piece.getM_floor())};
    EffectManager::sharedMng()->drop(floor, kind, static_cast<int>(amount), sprite->position() + lift + offset, {},
                                     furnitureKind);
}

inline constexpr Point kRightOf{6, 0}, kLeftOf{-6, 0};  // where gold and experience drop

inline void gain(int64_t gold, int64_t exp) {
    KivoGameData& player = *KivoGameData::sharedData();
    if (gold > 0) player.addGold(gold);
    if (exp > 0) player.addEXP(exp);
}
