// Takes goods off a display stand, back into the bag. At least one of a batch stays.
#pragma once

#include <string>

#include "ui/UIBasePopup.h"

class AmountPicker;
class FurnitureFuncStand;
struct RecipeData;

class PopupSlider : public UISwallowPopup {
public:
    explicit PopupSlider(FurnitureFuncStand& stand);
    void createControl(UIResource* element) override;

private:
    void onBtnYes();

    Weak<FurnitureFuncStand> m_stand;
    const RecipeData* const m_recipe;
    AmountPicker* m_amount = nullptr;  // a child
};

// The name and level of goods, in a frame of a layout. Nothing for an unknown recipe.
void addGoodsName(Node* frame, const RecipeData* recipe, int level);
