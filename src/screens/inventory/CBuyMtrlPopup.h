// Offers up to three materials that are missing. What buying means is up to whoever opens it.
//
// Rests: only the tour opens it at present.
//
//     openPopup(new CBuyMtrlPopup(row.materials, textOf("BUY_MISSING"), textOf("BUY"), {this, &UICraft::buyMissing}));
#pragma once

#include <string>

#include "data/recipes/RecipeMtrl.h"
#include "ui/UIBasePopup.h"

class CBuyMtrlPopup : public UISwallowPopup {
public:
    CBuyMtrlPopup(const Materials& materials, const std::string& message, const std::string& buyText, Callback<> buys,
                  Callback<> leaves = {});
    void BackToGamePlay() override { BackToGamePlayWithIconControl(popupCount < 2); }
};
