// Adds up the popularity that the decoration of each floor brings.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "core/Engine.h"
#include "engine/Node.h"
#include "map/IntPoint.h"

class DecoPop;
class Furniture;

class DecoPopPoint : public Node {
public:
    explicit DecoPopPoint(DecoPop* owner) : m_owner(owner) {}

    // The pieces that decorate the shop; kept until they are removed.
    const std::vector<Furniture*>& getAllDecoFurnitures();
    void removeAllDecoFurnitures() { m_isListed = false, m_list.clear(); }

    void setPopPointWithShopDeco(int floor, int mapArea);  // 1 the shop, 2 the farm
    // After furniture was moved: counts anew, and the guests come at another pace.
    void updatePoint(Sprite* ignored, bool onlyWhenMoved);
    void setM_ClerkClothPopularPoint(int points, int floor);  // they count nowhere; the shop's are counted anew
    static std::array<IntPoint, 4> getArroundPoints(const Furniture& piece);

    bool touchPopPointEnded(Point) const { return false; }
    void showUI() {}
    void hideUI() {}

private:
    DecoPop* m_owner;
    std::vector<Furniture*> m_list;
    bool m_isListed = false;
};
