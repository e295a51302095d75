// The pictures of all tiles, by tile id, and the street's three nodes: ground, what stands behind the people, and what
// stands in front of them.
#pragma once

#include <string>
#include <unordered_map>

#include "core/Engine.h"
#include "map/KivoTile.h"

namespace engine {
class SpriteBatch;
}

class CTileMng {
public:
    static constexpr int kTiles = 30000;

    static CTileMng* sharedMng();

    void init();                                   // every id empty, no street

    // The first registration of an id wins; later ones answer false, and so does an id that does not exist.
    bool tileAdd(int id, const std::string& name, int kind);
    const KivoTile* getTile(int id) const;         // null for an id that does not exist
    Sprite* getTileBitmap(int id) const;           // null without a picture
    int getTileKind(int id) const;                 // 0 for an id that does not exist
    bool isDummyTile(int id) const;                // not registered

    int getEdgeTypeCenter() const { return 142; }
    int getEdgeTypeLeft() const { return 140; }
    int getEdgeTypeRight() const { return 141; }

    // Builds the street's nodes that are missing; the map puts them on its layer.
    void initBatchNodeBackground();
    void removeBatchNodeBackground();
    engine::SpriteBatch* getM_batchNodeBackgroundTile() const { return m_batchNodeBackgroundTile; }
    engine::SpriteBatch* getM_batchNodeBackgroundBack() const { return m_batchNodeBackgroundBack; }
    engine::SpriteBatch* getM_batchNodeBackgroundFront() const { return m_batchNodeBackgroundFront; }
    bool hasStreet() const {
        return m_batchNodeBackgroundTile && m_batchNodeBackgroundBack && m_batchNodeBackgroundFront;
    }

private:
    CTileMng() = default;

    std::unordered_map<int, KivoTile> m_tiles;    // those registered
    Ptr<engine::SpriteBatch> m_batchNodeBackgroundTile, m_batchNodeBackgroundBack, m_batchNodeBackgroundFront;
};
