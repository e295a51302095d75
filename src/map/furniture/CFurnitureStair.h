// The stairs between two floors.
#pragma once

#include "map/furniture/Furniture.h"

class CFurnitureStair : public Furniture {
public:
    bool getM_bOccupiedIn() const { return m_occupiedIn; }  // somebody is on the way in
    void setM_bOccupiedIn(bool on) { m_occupiedIn = on; }
    bool getM_bOccupiedOut() const { return m_occupiedOut; }
    void setM_bOccupiedOut(bool on) { m_occupiedOut = on; }

private:
    bool m_occupiedIn = false, m_occupiedOut = false;
};
