// How much the shop's decoration draws people in.
#pragma once

#include "core/NotBuilt.h"
#include "map/furniture/DecoPopPoint.h"

class DecoPop : public Node {
public:
    DecoPop() : m_points(Ptr<DecoPopPoint>::adopt(new DecoPopPoint(this))) {}

    DecoPopPoint* points() const { return m_points; }

    // --- Of the floor shown, at the player's level
    int getPopPointMax() const NOT_BUILT(0);         // 0 when there is none
    int getCustomerKey() const NOT_BUILT(0);         // above 0: decoration counts for the guests
    int getPopPointPercent() const NOT_BUILT(0);     // 0 to 100
    int getPopPointDropRate() const NOT_BUILT(0);

    bool m_isChanged = true;                         // since the HUD last looked

private:
    Ptr<DecoPopPoint> m_points;
};
