// A shop in the shop: it earns by itself, and looks better with each level.
#pragma once

#include "map/furniture/FurnitureFunc.h"

class CFurnitureSIS : public FurnitureFunc {
public:
    int m_level = -1;                              // 1 to 3
    bool m_isCollectable = false;                  // its earnings wait

    bool init(const Plan& plan) override NOT_BUILT(false);
    void takeSaved(const SavedPiece& row) override NOT_BUILT();
    void setSisSprite() NOT_BUILT();               // the picture of its level
    void setStaffCloth() NOT_BUILT();
    void setStaffAni(int action) NOT_BUILT();      // 0 idle, 1 work
    void completeCollectingProgress(Node* bubble) NOT_BUILT();

private:
    int m_staffCharacter = -1;
};
