// Lists of recipes that stand alone, beside the recipe book.
//
// Rests: only the tour opens such lists at present.
#pragma once

#include <string>
#include <vector>

#include "screens/recipes/RecipeCell.h"
#include "ui/UIBasePopup.h"

struct RecipeImproved;
struct RecipeLearned;

// A screen with one row of cells, the player's money, and a menu of orders or filters.
class RecipeShelf : public UISwallowPopup {
public:
    void createControl(UIResource* element) override;

    static RecipeShelf* findOpen(bool special);  // null without one

protected:
    void build(const char* layout, bool special);
    virtual void setDPList() = 0;
    void fill(const std::vector<Ptr<cUIScrollitem>>& cells);
    int m_choice = 0;  // of the menu

private:
    void msgRecvLearn(const RecipeLearned& learned);
    void msgRecvLvup(const RecipeImproved& improved);
    bool m_isSpecial = false;
};

// A recipe with one button, whose meaning is up to the list.
class RecipeShelfCell : public RecipeCell {
public:
    bool load(const char* layout) override;
    void createControl(UIResource* element) override;

protected:
    using RecipeCell::RecipeCell;

    struct Action {
        std::string caption;
        Callback<> pressed{};  // none: the caption tells why there is nothing to do
        const char* icon = nullptr;
    };
    virtual Action action() = 0;
    Callback<> closesList() const;  // before the shop opens, which would lie under it

private:
    Callback<> m_pressed;
};
