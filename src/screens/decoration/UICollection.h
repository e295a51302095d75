// The book of recipe sets that the player has begun: a wheel leafs through them, and a whole set brings its reward.
#pragma once

#include <array>
#include <vector>

#include "data/InstanceManager.h"
#include "state/recipes/RecipeSetManager.h"
#include "ui/UIBasePopup.h"

class cUIPickerScroll;

class UICollection : public UISwallowPopup {
public:
    static void open(int set = -1);              // on its page; on the first one when the player has not begun it

    explicit UICollection(int set);
    void createControl(UIResource* element) override;

private:
    void init();                                 // the list anew, in its order
    void InitPickerView();
    void complete();
    void showSet(int set);
    void loadDPLayer(int index);
    void addMember(size_t slot, const RecipeData* recipe);
    void showReward(const RecipeSetData& set);
    void onBtnMenuAction(size_t slot);
    void onBtnTextVisible();
    void onBtnReward();
    void setShown(const char* element, bool shown);

    std::vector<InvenRecipeSetInfo> m_sets;
    int m_order = 0, m_set = -1, m_owned = 0;
    std::array<int, 5> m_members{};              // the recipes of the page; 0 without one
    Node* m_page = nullptr;                      // all these are children
    Node* m_names = nullptr;
    Label* m_name = nullptr;
    cUIPickerScroll* m_picker = nullptr;
    InstanceManager::Entry m_entry{"UICollection", this};
};
