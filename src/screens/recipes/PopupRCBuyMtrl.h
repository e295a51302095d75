// The materials that the player lacks altogether, and what they cost.
//
// Rests: only the tour opens it at present.
#pragma once

#include <vector>

#include "data/recipes/RecipeMtrlManager.h"
#include "ui/UIBasePopup.h"

class PopupRCBuyMtrl : public UISwallowPopup {
public:
    explicit PopupRCBuyMtrl(std::vector<const RecipeMtrlData*> missing);
    // Those that he has are left out, and it shows three. Null when none is missing.
    static PopupRCBuyMtrl* open(std::vector<const RecipeMtrlData*> materials);
    void createControl(UIResource* element) override;

private:
    void onSelect(size_t place);

    std::vector<const RecipeMtrlData*> m_missing;
    int m_total = 0;  // cash
};
