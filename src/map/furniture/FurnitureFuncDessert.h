// A machine for desserts and coffee: a barista works it, and it sells what it makes.
#pragma once

#include "map/furniture/FurnitureFuncMake.h"

class FurnitureFuncDessert : public FurnitureFuncMake {
public:
    ~FurnitureFuncDessert() override {}
    bool init(const Plan& plan) override NOT_BUILT(false);
    void selectFurniture() override NOT_BUILT();
    void selectRecipeMake(const RecipeData* recipe, int count) override NOT_BUILT();
    void make_step3_finish() override NOT_BUILT();
    void showIconMake(bool visible) override NOT_BUILT();

    void displayItem(const RecipeData* recipe, int count, int makerId) override NOT_BUILT();
    void completeCollecting() override NOT_BUILT();
    void completeCollectingProgress(Node* bubble) override NOT_BUILT();

    void initDessertMachineState() NOT_BUILT();    // after the shop was loaded
    void initViewDessertMachineState() NOT_BUILT();
    void dessert_serve_start() {}
    void dessert_serve_finish() { m_workerCharacter = -1; }
    bool addDessertReserve() const { return m_state == SaleState::selling && m_remaining > 0; }

protected:
    void answerStep(int type, int next) override NOT_BUILT();
    void hasSold() override NOT_BUILT();
    float iconEase() const override { return 2.5f; }
};
