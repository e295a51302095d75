// A chair at a party table. A guest who leaves may push it out of place; a tap puts it back.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CFurnitureSofa : public FurnitureFunc {
public:
    void messUpChair() NOT_BUILT();
    void arrangeChair() NOT_BUILT();
    bool isMessedUp() const { return m_isMessedUp; }
    Sprite* balloon() const { return m_balloon; }   // null as long as it was never out of place

private:
    bool m_isMessedUp = false;
    int m_mainDirection = 0, m_partnerDirection = 0;
    Ptr<Sprite> m_balloon;
};
