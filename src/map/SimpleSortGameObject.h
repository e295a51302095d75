// A plain thing on the shop map that is sorted by depth like people and furniture, and is drawn from one sheet.
#pragma once

#include <string>

#include "map/GameObject.h"
#include "map/KivoSpriteMap.h"

namespace engine {
class SpriteBatch;
}

class SimpleSortGameObject : public GameObject {
public:
    SimpleSortGameObject(eObjectType type, const std::string& picture);
    ~SimpleSortGameObject() override;

    engine::SpriteBatch* node() const { return m_node; }     // to be added to a layer
    void setIsoSprite(const std::string& frameName);
    void setTilePos(Point tile) { m_tile = tile; }

    int getIso_Y() override { return static_cast<int>(m_tile.y); }
    GameIsoSprite* getIso_Sprite() override { return m_isoSprite; }
    eObjectType getObjectType() override { return m_type; }
    Point getTilePos() override { return m_tile; }

private:
    eObjectType m_type;
    Ptr<engine::SpriteBatch> m_node;
    Ptr<KivoSpriteMap> m_isoSprite;
    Point m_tile;
};
