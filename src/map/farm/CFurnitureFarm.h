// A cell of a farm plot, with its piece of fence and the animal on it. They move with it.
#pragma once

#include "map/furniture/Furniture.h"

class CFurnitureFarm : public Furniture {
public:
    void moveByTile(int x, int y, bool withGroup, bool decorating) override;
    int getM_fenceObjId() const { return m_fenceObjId; }  // -1: none
    void setM_fenceObjId(int id) { m_fenceObjId = id; }
    int getM_livestockObjId() const { return m_livestockObjId; }
    void setM_livestockObjId(int id) { m_livestockObjId = id; }

private:
    int m_fenceObjId = -1, m_livestockObjId = -1;
};
