// Random whole numbers, and sine and cosine by whole degrees.
#pragma once

#include <array>

#include "core/Engine.h"

class KivoMath : public Ref {
public:
    static KivoMath* sharedMath();

    // From `min` up to `max` - 1; `min` when both are equal.
    int randomWithMinMax(int min, int max);

    // Of 0 to 360 degrees.
    double getSin(unsigned degrees) const { return m_sin[degrees]; }
    double getCos(unsigned degrees) const { return m_cos[degrees]; }

    float getDistance(Point a, Point b) const { return a.distance(b); }

    virtual bool init();
    void createVectorMoveTable();

private:
    KivoMath() { createVectorMoveTable(); }

    std::array<double, 361> m_sin, m_cos;
};
