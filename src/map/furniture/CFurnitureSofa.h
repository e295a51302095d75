// A chair at a party table. A guest who leaves may push it out of place; a tap puts it back.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CFurnitureSofa : public FurnitureFunc {
public:
    void messUpChair();
    void arrangeChair();
    bool isMessedUp() const;
    Sprite* balloon() const { return m_balloon; }  // null while the chair is in its place

private:
    CFurnitureSofa* main();
    void showBalloon();

    bool m_isMessedUp = false;  // these stay with the main piece
    int m_ownDirection = 0, m_partnerDirection = 0;
    Ptr<Sprite> m_balloon;
};
