// How much the shop's decoration draws people in.
#pragma once

#include "map/DecoPopPoint.h"

class DecoPop : public Node {
public:
    DecoPop() : m_points(Ptr<DecoPopPoint>::adopt(new DecoPopPoint(this))) {}

    DecoPopPoint* points() const { return m_points; }

    // --- Of the floor shown, at the player's level
    int getPopPointMax() const;      // 0 when there is none
    int getCustomerKey() const;      // above 0: decoration counts for the guests
    int getPopPointPercent() const;  // 0 to 100
    int getPopPointDropRate() const;

    bool m_isChanged = true;  // since the HUD last looked

private:
    int percent() const;  // of the most; may be more than 100

    Ptr<DecoPopPoint> m_points;
};
