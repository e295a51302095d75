// A display stand: the player puts goods on it, they sell over time, and he collects the takings.
#pragma once

#include "map/furniture/FurnitureSelling.h"

class FurnitureFuncStand : public FurnitureSelling {
public:
    ~FurnitureFuncStand() override {}
    bool init(const Plan& plan) override NOT_BUILT(false);
    void rotateByDirectionValue() override NOT_BUILT();
    void selectFurniture() override NOT_BUILT();

    // Puts goods on it: they fly there, a gauge fills, and then the server is asked.
    void callRecipeDisplay(int recipe, int level, int count, bool tutorial) NOT_BUILT();
    void refuseRecipeDisplay() NOT_BUILT();        // the server would not: the stand is empty again

    void initStandState() NOT_BUILT();             // after the shop was loaded
    void initViewStandState() NOT_BUILT();
    void completeCollectingProgress(Node* bubble) override NOT_BUILT();
    int getRemainCntBySimulation() const override NOT_BUILT(-1);
    bool IsCanAlba() const { return false; }       // no part-timer works here

    // --- What lies on it
    void updateRecipeSprite() NOT_BUILT();
    void showRecipeSprite() { updateRecipeSprite(); }
    void showRecipeSpriteSync(const RecipeData* recipe) NOT_BUILT();  // a full stand of it, whatever is on it
    void hideRecipeSprite() NOT_BUILT();
    void removeRecipeSprite() NOT_BUILT();

    // --- Its bonus
    int getBuffItemIDForDB() const { return m_buffItem; }            // below 1: none
    void setBuffItemIDForDB(int number) { m_buffItem = number; }
    const std::string& getBuffCompleteTimeForDB() const { return m_buffEnd; }  // YYMMDDhhmmss; "0" or empty: none
    void setBuffCompleteTimeForDB(const std::string& date) { m_buffEnd = date; }
    void showBuffItemSprite() NOT_BUILT();
    void removeBuffItemSprite() NOT_BUILT();
    void startAnimationBuff() NOT_BUILT();

private:
    int m_buffItem = -1;
    std::string m_buffEnd;
    Ptr<Sprite> m_goods, m_buff, m_burst;
};
