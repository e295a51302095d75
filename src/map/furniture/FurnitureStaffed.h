// A piece that shows its state in a balloon, and at which somebody of the shop stands.
#pragma once

#include <functional>

#include "map/furniture/FurnitureFunc.h"

class CStateBalloon;
class GCharacter;

class FurnitureStaffed : public FurnitureFunc {
public:
    ~FurnitureStaffed() override;
    bool init(const Plan& plan) override;
    void showBallon(int floor, bool visible);             // floor -1: wherever it stands
    CStateBalloon* balloon() const { return m_balloon; }  // null in a state that needs none

    int getM_nAniIdle() const { return m_aniIdle; }  // animations of who works at it
    int getM_nAniWork() const { return m_aniWork; }

    // Where somebody works at it, and which way he faces there: 0 to 7.
    struct WorkPlace {
        IntPoint cell;
        int face = 0;
    };
    // The clerks' places by number; the last one for a number beyond them. Nothing without any. Where a wall or
    // another piece is in the way, he stands at another side: a wall would hide half of him.
    std::optional<WorkPlace> getActionTileData(int number) const;

protected:
    // Puts a new balloon over the piece, which `fill` gives its picture.
    void putBalloon(const std::function<void(CStateBalloon&)>& fill);
    void dropBalloon();

    // The assigned clerk, or his helper, at a place: the character, or null when the floor is full.
    GCharacter* addClerk(const WorkPlace& place, int job);
    // Makes this character the one that stands for the assigned clerk.
    void bindClerk(GCharacter& character);

    Ptr<CStateBalloon> m_balloon;
    int m_aniIdle = 0, m_aniWork = 0;
};
