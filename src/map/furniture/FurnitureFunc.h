// A piece that people work at or use.
#pragma once

#include "map/furniture/Furniture.h"

class FurnitureFunc : public Furniture {
public:
    bool m_isInUse = false;                        // somebody works at it now: `m_workerCharacter`

    virtual bool getM_isAccessible() { return m_isAccessible; }
    virtual void setM_isAccessible(bool on) { m_isAccessible = on; }
    virtual int getClerkKey() { return m_clerkKey; }
    virtual void setClerkKey(int key) { m_clerkKey = key; }

protected:
    bool m_isAccessible = true;
    int m_clerkKey = -1;
};
