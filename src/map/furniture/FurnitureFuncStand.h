// A display stand: the player puts goods on it, they sell over time, and he collects the takings.
#pragma once

#include "map/furniture/FurnitureSelling.h"

class FurnitureFuncStand : public FurnitureSelling {
public:
    ~FurnitureFuncStand() override;
    void rotateByDirectionValue() override;
    void selectFurniture() override;

    // Puts goods on it: they fly there, a gauge fills, and then the server is asked.
    void callRecipeDisplay(int recipe, int level, int count, bool tutorial);
    void refuseRecipeDisplay();  // the server would not: the stand is empty again

    void initStandState();  // after the shop was loaded
    void initViewStandState();
    void completeCollectingProgress(Node* bubble) override;
    int getRemainCntBySimulation() const override;
    bool IsCanAlba() const { return false; }  // no part-timer works here

    // --- What lies on it
    void updateRecipeSprite();
    void showRecipeSprite() { updateRecipeSprite(); }
    void showRecipeSpriteSync(const RecipeData* recipe);  // a full stand of it, whatever is on it
    void hideRecipeSprite();
    void removeRecipeSprite();

    // --- Its bonus
    int getBuffItemIDForDB() const { return m_buffItem; }  // below 1: none
    void setBuffItemIDForDB(int number) { m_buffItem = number; }
    const std::string& getBuffCompleteTimeForDB() const { return m_buffEnd; }  // YYMMDDhhmmss; "0" or empty: none
    void setBuffCompleteTimeForDB(const std::string& date) { m_buffEnd = date; }
    void showBuffItemSprite();
    void removeBuffItemSprite();
    void startAnimationBuff();

protected:
    void hasSoldOut() override;
    void hasSold() override { updateRecipeSprite(); }

private:
    enum Fill { kFull = 0, kHalf = 1, kEmpty = 2, kNothing = -1 };

    bool offerChosenRecipe();
    void showFillingGauge(Callback<> filled);
    Fill fill() const;
    void initRecipeSprite();
    void drawGoods(const std::string& file, Fill fill);
    void dropGoods();

    int m_buffItem = -1;
    std::string m_buffEnd;
    Ptr<Sprite> m_goods, m_buff, m_burst;
};
