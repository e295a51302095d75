// Goods that the player can put on a display stand.
#pragma once

#include "ui/lists/PopupCell.h"

class UIDisplay;
struct RecipeData;

class UIDisplayDP : public PopupCell {
public:
    // `isShort`: they do not fill the stand. `isOrdered`: a running order still needs them.
    UIDisplayDP(UIDisplay& picker, const RecipeData& product, int count, bool isShort, bool isOrdered);

    void createControl(UIResource* element) override;
    bool touchEndedWithLocation(Point at) override;

private:
    const RecipeData& m_product;
    const int m_count;
    const bool m_isShort, m_isOrdered;
};
