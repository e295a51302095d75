// A piece that shows its state in a balloon, and at which somebody of the shop stands.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CStateBalloon;
class GCharacter;

class FurnitureStaffed : public FurnitureFunc {
public:
    bool init(const Plan& plan) override NOT_BUILT(false);
    void showBallon(int floor, bool visible) NOT_BUILT();  // floor -1: wherever it stands
    CStateBalloon* balloon() const { return m_balloon; }   // null in a state that needs none

    int getM_nAniIdle() const { return m_aniIdle; }        // animations of who works at it
    int getM_nAniWork() const { return m_aniWork; }

protected:
    Ptr<CStateBalloon> m_balloon;
    int m_aniIdle = 0, m_aniWork = 0;
};
