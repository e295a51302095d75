// A production piece: a clerk works at it, the player picks a recipe, and when its time is over the goods are taken.
#pragma once

#include "map/furniture/FurnitureStaffed.h"

struct RecipeData;

enum class eRCP_MAKE_FUR_STATE {
    unset = -1,  // the next check decides
    noClerk = 0,
    noRecipe = 1,
    firstHalf = 2,  // of the making time
    secondHalf = 3,
    ready = 4,
    waiting = 5,  // for the server's answer: checks leave it alone
};

class CFurnitureMake : public FurnitureStaffed {
public:
    bool init(const Plan& plan) override;
    void takeSaved(const SavedPiece& row) override;
    void checkState() override;
    void changeState(eRCP_MAKE_FUR_STATE state);  // with its balloon, people and pictures
    eRCP_MAKE_FUR_STATE getMakeState() const { return m_makeState; }
    void setMakeState(eRCP_MAKE_FUR_STATE state) { m_makeState = state; }  // stores it; the next check acts

    // `getTimeForDB` is the server second at which the goods are ready.
    int getRcpId() const { return m_recipeId; }  // below 1: none
    void setRcpId(int recipe) { m_recipeId = recipe; }
    int getRcpLv() const { return m_recipeLevel; }
    void setRcpLv(int level) { m_recipeLevel = level; }
    int getMakeCnt() const { return m_makeCount; }
    void setMakeCnt(int count) { m_makeCount = count; }
    int getMakeTime() const { return m_makeTime; }  // seconds
    void setMakeTime(int seconds) { m_makeTime = seconds; }
    int getM_nSecondCharID() const { return m_helper; }  // who helps at a factory piece; -1: nobody
    void setM_nSecondCharID(int index) { m_helper = index; }
    void delDpImage();  // what lies on a factory piece
    bool isWorking() const;
    void animateClerk();  // as the piece's state asks

    // --- Second names for the same
    int getRecpIdForDB() const { return getRcpId(); }
    int getRecpLvForDB() const { return getRcpLv(); }

private:
    enum Place { kIdle = 0, kWorking = 1, kHelper = 2 };  // of the clerks' places

    void staff();
    void addHelper();
    void showGoods();
    void showGoodsOn(Furniture& cell, int place, const RecipeData& recipe, int stage);

    eRCP_MAKE_FUR_STATE m_makeState = eRCP_MAKE_FUR_STATE::unset;
    int m_recipeId = -1, m_recipeLevel = -1, m_makeCount = 0, m_makeTime = 0, m_helper = -1, m_aniCustomer = 0;
};
