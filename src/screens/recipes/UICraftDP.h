// One recipe of the workshop: what it makes, what it takes, and whether the player can learn or make it now.
#pragma once

#include "screens/recipes/RecipeDPInfo.h"
#include "ui/lists/PopupCell.h"

class UICraft;
struct CraftRecipeData;

class UICraftDP : public PopupCell {
public:
    UICraftDP(UICraft& workshop, const CraftRecipeData& recipe);

    bool load(const char* layout) override;
    void createControl(UIResource* element) override;

private:
    enum class State { learnable, locked, lacksMaterial, makeable, noSlot };

    State checkDpState() const;
    MaterialNeed need(int place) const;
    std::string lacking() const;  // what he has to do first
    void createMaterial(UIResource* element, int place);
    void addMaterialBubble(UIResource* element, const MaterialNeed& need);
    void showBubble(int place);  // one at a time; the same tap closes it
    void onBtnLearn();
    void onBtnMake();

    // --- More about the thing
    void addBadge(const char* place, const std::string& picture);
    void addDetails(Sprite* box);
    void addStats(Node* box);
    void setPlayZoneBubble(Sprite* bubble);
    void onBtnQuestion();

    const CraftRecipeData& m_recipe;
    const State m_state;
};
