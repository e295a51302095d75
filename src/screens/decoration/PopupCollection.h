// The reward of a set of recipes; whoever has the whole set takes it here.
#pragma once

#include "state/recipes/RecipeSetManager.h"
#include "ui/MadeInCode.h"
#include "ui/UIBasePopup.h"

class PopupCollection : public UISwallowPopup {
public:
    PopupCollection(const RecipeSetData& set, bool isWhole);
    void createControl(UIResource* element) override;

private:
    void onSelectYes();
    void addLegend(Node* box);

    const RecipeSetData& m_set;
    const bool m_isWhole;
};

// The picture of what the set brings; null when its table lacks it.
Node* addSetReward(Node* parent, const RecipeSetData& set, float size, Place place);
