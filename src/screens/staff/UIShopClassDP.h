// A row of the ladder of shop classes: a class with its levels, or what its end opens.
#pragma once

#include <vector>

#include "ui/UIBase.h"

class UIShopClassDPInside;
struct ShopClassData;

enum SHOPCLASSDP_STATE { classUp, classOfThree, classOfFour };  // the number of its levels

class UIShopClassDP : public UIBase {
public:
    UIShopClassDP(SHOPCLASSDP_STATE kind, const ShopClassData& shopClass);
    void createControl(UIResource* element) override;
    float getItemWidth() const;
    Sprite* setLevelMark(int level) const;  // a frame for a photo, at its place in the list; null for another's level
    void showInsideBubble();                // the friends begin to talk

private:
    int countDP_cntFriendView() const;  // the friends whom the row shows

    const SHOPCLASSDP_STATE m_kind;
    const ShopClassData& m_class;
    std::vector<UIShopClassDPInside*> m_cells;  // children
};
