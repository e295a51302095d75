// Makes one material out of two others.
//
// Rests: only the tour opens it at present.
#pragma once

#include "data/recipes/RecipeMtrlManager.h"
#include "screens/recipes/RecipeDPInfo.h"
#include "ui/UIBasePopup.h"

enum class tRecipeComposeKind {
    compose,
    question,  // which recipes need a source
    progress,  // somebody works at it
};

class PopupRcMtrlCompose : public UISwallowPopup {
public:
    PopupRcMtrlCompose(tRecipeComposeKind kind, const RecipeMtrlData& material);
    void createControl(UIResource* element) override;
    bool onTouchBegan(Touch& touch) override;

private:
    MaterialNeed source(int place) const;
    void showSource(int place);
    void addRecipes();
    void startWork();
    void showClerk();
    void finishWork();
    void onSelectBuy(int place);
    void onSelectYes();

    const tRecipeComposeKind m_kind;
    const RecipeMtrlData& m_material;
};
