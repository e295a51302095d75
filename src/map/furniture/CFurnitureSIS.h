// A shop in the shop: it earns by itself, and looks better with each level.
#pragma once

#include "map/furniture/FurnitureFunc.h"

struct ShopInShopImproved { int type; };  // news

class CFurnitureSIS : public FurnitureFunc {
public:
    int m_level = -1;              // 1 to 3
    bool m_isCollectable = false;  // its earnings wait

    bool init(const Plan& plan) override;
    void takeSaved(const SavedPiece& row) override;
    void checkState() override;    // shows a bubble once it has earned something
    void setSisSprite();  // the picture of its level
    void setStaffCloth();
    void setStaffAni(int action);  // 0 idle, 1 work
    void completeCollectingProgress(Node* bubble);

private:
    int m_staffCharacter = -1;
};
