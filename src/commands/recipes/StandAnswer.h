// What the answers about the pieces of the shop floor have in common.
#pragma once

#include <cstdint>

#include "core/Engine.h"
#include "data/furniture/FurnitureKind.h"
#include "network/Reply.h"

class Furniture;
class FurnitureFunc;
enum class EffectKind;

// The piece that the request was about, by the number in its echo; null when it is gone.
FurnitureFunc* anyPieceOf(CommonMap reply, int place);

// The same, or null when it is of another class.
template <class Piece>
Piece* pieceOf(CommonMap reply, int place = 0) {
    return dynamic_cast<Piece*>(anyPieceOf(reply, place));
}

// Shows what a piece gives; nothing for an amount below 1. The offset is points of the map.
void dropFrom(const Furniture& piece, EffectKind kind, int64_t amount, Point offset, int furnitureKind = kindNone);

inline constexpr Point kRightOf{6, 0}, kLeftOf{-6, 0};  // where gold and experience drop

void gain(int64_t gold, int64_t exp);
