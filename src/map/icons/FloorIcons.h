// What the managers of the icons over furniture share: a list of balloons, and a list of bubbles to collect.
//
// Nothing is made, shown or hidden while the player visits a friend. A floor of -1 is every floor; what stands on a
// floor that is not looked at stays hidden all the same.
#pragma once

#include <functional>
#include <vector>

#include "core/Engine.h"
#include "map/CIsometricMap.h"
#include "map/icons/CIconCollecting.h"

class CStateBalloon;
class Furniture;

namespace flooricons {

inline constexpr int kEveryFloor = -1, kZ = 406;

bool isHome();                                     // no friend's shop is shown
bool isFocused(const Furniture& piece);            // its floor is looked at
bool isInSight(const Furniture* piece);            // and nothing is being made; without a piece, everywhere
bool belongsTo(const Furniture* piece, int floor);
int zOf(int floor);                                // over all that stands on this floor
Point upTo(int floor);                             // the way from the ground floor

}  // namespace flooricons

class FloorBalloons {
public:
    // `build` gives the balloon its picture. It stays hidden while its floor is not looked at.
    CStateBalloon* add(Furniture* piece, const std::function<void(CStateBalloon&)>& build);
    void remove(CStateBalloon* balloon);
    void removeOver(int objectId);
    CStateBalloon* over(int objectId) const;       // the first one over the piece; or null
    CStateBalloon* at(int index) const;
    const std::vector<Ptr<CStateBalloon>>& all() const { return m_balloons; }
    void show(bool visible, int floor = flooricons::kEveryFloor);
    // Makes the balloon's pictures anew; hidden ones stay hidden.
    static void refill(CStateBalloon& balloon, const std::function<void(CStateBalloon&)>& build);
    void clear();

private:
    std::vector<Ptr<CStateBalloon>> m_balloons;
};

class FloorBubbles {
public:
    CIconCollecting* add(eICON_COLLECTING_TYPE type, int gold, int exp, Furniture* piece, int tag = Node::kNoTag);
    void remove(CIconCollecting* bubble);
    void removeOver(const Furniture* piece);
    CIconCollecting* over(const Furniture* piece, int tag = Node::kNoTag) const;
    void show(bool visible, int floor = flooricons::kEveryFloor);
    void collectAll();
    void clear();

private:
    std::vector<Ptr<CIconCollecting>> m_bubbles;
};
