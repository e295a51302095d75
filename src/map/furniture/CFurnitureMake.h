// A production piece: a clerk works at it, the player picks a recipe, and when its time is over the goods are taken.
#pragma once

#include "map/furniture/FurnitureStaffed.h"

enum class eRCP_MAKE_FUR_STATE {
    unset = -1,        // the next check decides
    noClerk = 0,
    noRecipe = 1,
    firstHalf = 2,     // of the making time
    secondHalf = 3,
    ready = 4,
    waiting = 5,       // for the server's answer: checks leave it alone
};

class CFurnitureMake : public FurnitureStaffed {
public:
    // Who stands there, and at which of the clerks' cells.
    enum class Role { idle = 0, working = 1, helper = 2 };

    bool init(const Plan& plan) override NOT_BUILT(false);
    void takeSaved(const SavedPiece& row) override NOT_BUILT();
    void checkState() override NOT_BUILT();
    void changeState(eRCP_MAKE_FUR_STATE state) NOT_BUILT();          // with its balloon, people and pictures
    eRCP_MAKE_FUR_STATE getMakeState() const { return m_makeState; }
    void setMakeState(eRCP_MAKE_FUR_STATE state) { m_makeState = state; }  // stores it; the next check acts

    int getRcpId() const { return m_recipeId; }                       // below 1: none
    void setRcpId(int recipe) { m_recipeId = recipe; }
    int getRecpIdForDB() const { return m_recipeId; }
    int getRcpLv() const { return m_recipeLevel; }
    void setRcpLv(int level) { m_recipeLevel = level; }
    int getRecpLvForDB() const { return m_recipeLevel; }
    int getMakeCnt() const { return m_makeCount; }
    void setMakeCnt(int count) { m_makeCount = count; }
    int getMakeTime() const { return m_makeTime; }                    // seconds
    void setMakeTime(int seconds) { m_makeTime = seconds; }
    int getM_nSecondCharID() const { return m_helper; }               // of a factory piece; -1: none
    void setM_nSecondCharID(int index) { m_helper = index; }
    void delDpImage() NOT_BUILT();                                    // what lies on a factory piece

private:
    eRCP_MAKE_FUR_STATE m_makeState = eRCP_MAKE_FUR_STATE::unset;
    int m_recipeId = -1, m_recipeLevel = -1, m_makeCount = 0, m_makeTime = 0, m_helper = -1, m_aniCustomer = 0;
};
