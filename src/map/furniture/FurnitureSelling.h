// A piece with goods on it that sell over time.
#pragma once

#include <string>

#include "map/furniture/FurnitureFunc.h"

struct RecipeData;

enum class SaleState {
    unset = -1,
    empty = 0,
    selling = 1,
    soldOut = 2,  // the takings wait
    busy = 3,     // it is being filled
};

class FurnitureSelling : public FurnitureFunc {
public:
    void takeSaved(const SavedPiece& row) override;

    virtual void displayItem(const RecipeData* recipe, int count, int makerId);
    // What the server has put on it, whatever its state was.
    struct Sale {
        int recipe = -1, level = -1, count = 0;
        int64_t period = -1;  // seconds
        std::string since;    // YYMMDDhhmmss
        int makerId = -1;
    };
    void startSale(const Sale& sale);
    void soldItem(int remaining);  // 0: sold out; -1: nothing is on it any more
    virtual void completeCollecting();
    virtual void completeCollectingProgress(Node* bubble) {}
    virtual int getRemainCntBySimulation() const;  // what is left now, by the clock

    int64_t saleEnd() const;                             // the server's second
    bool isOnSale() const;                               // and its time has not come yet

    SaleState state() const { return m_state; }
    int recipeId() const { return m_recipeId; }  // -1: nothing on it
    void setRecipeId(int recipe) { m_recipeId = recipe; }
    int recipeLevel() const { return m_recipeLevel; }

    // --- Its row. Dates are the server's YYMMDDhhmmss; empty: none.
    int getRemainCntForDB() const override { return m_remaining; }  // -1: nothing is on it
    void setRemainCntForDB(int count) override { m_remaining = count; }
    int getMakeCntForDB() const { return m_count; }  // how many were put on it
    void setMakeCntForDB(int count) { m_count = count; }
    int64_t getSalePeriodForDB() const { return m_salePeriod; }  // seconds that all of it takes to sell
    void setSalePeriodForDB(int64_t seconds) { m_salePeriod = seconds; }
    const std::string& getMakeTimeForDB() const { return m_displayTime; }
    void setMakeTimeForDB(const std::string& date) { m_displayTime = date; }
    int getMakeNpcIDForDB() const { return m_makerId; }
    void setMakeNpcIDForDB(int npcId) { m_makerId = npcId; }

protected:
    void deriveState();  // of a piece that was just loaded
    void clearGoods();
    virtual void hasSoldOut() {}
    virtual void hasSold() {}  // some of it, all of it, or what was left is gone

    SaleState m_state = SaleState::unset;
    int m_count = -1, m_remaining = -1, m_recipeId = -1, m_recipeLevel = -1, m_makerId = -1;
    int64_t m_salePeriod = -1;
    std::string m_displayTime;
};
