// Decoration mode: the player buys furniture and floors, and moves what stands in the shop.
#pragma once

#include "core/Engine.h"
#include "core/NotBuilt.h"
#include "engine/Value.h"

class KivoSpriteMap;

class GameSceneDeco : public Ref {
public:
    static constexpr int kTile = 3;                                  // kind of item: a floor tile
    bool init() NOT_BUILT(false);                                    // with its menus; false when it cannot start
    int itemKind() const { return m_itemKind; }
    KivoSpriteMap* laidTile() const { return m_laidTile; }           // the tile that is being laid
    void touchBegan(Point at) NOT_BUILT();
    void touchMoved(Point at) NOT_BUILT();
    void touchEnded(Point at, int fingers) NOT_BUILT();
    bool isDisableMapTileMove() const NOT_BUILT(false);              // what is dragged keeps the map where it is
    engine::Value getMovedFuncItemList() const NOT_BUILT({});         // working pieces that were moved since the last save
    void generateObjectSprite(int x, int y, int id, bool isMain, int floor) NOT_BUILT();

private:
    int m_itemKind = 2;
    Weak<KivoSpriteMap> m_laidTile;
};
