// A workbench that makes one special recipe at a time.
#pragma once

#include "map/furniture/FurnitureStaffed.h"

struct SpecialRecipeData;

enum class eSP_RCP_FUR_STATE {
    unset = -1,
    free = 0,
    making = 1,
    done = 2,
    waiting = 3,  // for the server's answer: checks leave it alone
};

class CFurnitureSpecialRecipe : public FurnitureStaffed {
public:
    void takeSaved(const SavedPiece& row) override;
    void checkState() override;
    void changeState(eSP_RCP_FUR_STATE state);
    eSP_RCP_FUR_STATE getMakeState() const { return m_makeState; }
    void setMakeState(eSP_RCP_FUR_STATE state) { m_makeState = state; }

    // `getTimeForDB` is the server's YYMMDDhhmmss, as a number, at which it is done; a bench bought for cash is sooner.
    int64_t secondsLeft() const;  // below 1: none
    static int secondsSaved(const SpecialRecipeData& recipe);  // on such a bench, unless the server's time tells it
    int getSpRcpId() const { return m_recipeId; }  // below 1: none
    void setSpRcpId(int recipe) { m_recipeId = recipe; }
    int getSpRcpLv() const { return m_recipeLevel; }
    void setSpRcpLv(int level) { m_recipeLevel = level; }
    int getClerkId() const { return m_clerkCharacter; }  // character index; -1: nobody
    void setClerkId(int character) { m_clerkCharacter = character; }

private:
    eSP_RCP_FUR_STATE m_makeState = eSP_RCP_FUR_STATE::unset;
    int m_recipeId = -1, m_recipeLevel = -1, m_clerkCharacter = -1;
};
