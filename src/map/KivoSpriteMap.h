// The sprite of a tile or a piece of furniture on the shop map. It knows its cell and floor.
#pragma once

#include "map/GameIsoSprite.h"

class KivoSpriteMap : public GameIsoSprite {
public:
    using GameIsoSprite::GameIsoSprite;

    int getM_tileX() const { return m_tileX; }
    int getM_tileY() const { return m_tileY; }
    int getM_floor() const { return m_floor; }
    void setM_tileX(int x) { m_tileX = x; }
    void setM_tileY(int y) { m_tileY = y; }
    void setM_floor(int floor) { m_floor = floor; }

private:
    int m_tileX = 0, m_tileY = 0, m_floor = 0;
};
