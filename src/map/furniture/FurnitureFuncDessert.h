// A machine for desserts and coffee: a barista works it, and it sells what it makes.
//
// Rests: no item of the shop makes one at present.
#pragma once

#include "map/furniture/FurnitureFuncMake.h"

class FurnitureFuncDessert : public FurnitureFuncMake {
public:
    void selectFurniture() override;
    void selectRecipeMake(const RecipeData* recipe, int count) override;
    void make_step3_finish() override;
    void showIconMake(bool visible) override;  // makes no gauges

    void displayItem(const RecipeData* recipe, int count, int makerId) override;
    void completeCollecting() override;
    void completeCollectingProgress(Node* bubble) override;

    void initDessertMachineState();  // after the shop was loaded
    void initViewDessertMachineState();
    void dessert_serve_start() {}
    void dessert_serve_finish() { m_workerCharacter = -1; }
    bool addDessertReserve() const { return m_state == SaleState::selling && m_remaining > 0; }

protected:
    void changeCommand(int type) override;
    void orderStep(int step) override;
    void hasSold() override;
    float iconEase() const override { return 2.5f; }

private:
    void waitForRecipe();
};
