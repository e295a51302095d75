// A machine for baked goods, which clerks carry to the display stands.
//
// Rests: no item of the shop makes one at present. What bakes is CFurnitureMake.
#pragma once

#include "map/furniture/FurnitureFuncMake.h"

class FurnitureFuncBake : public FurnitureFuncMake {
public:
    void selectFurniture() override;
    void selectRecipeMake(const RecipeData* recipe, int count) override;
    void make_step3_finish() override;
    void make_complete_finish() override { m_makeStep = MakeStep::waiting; }
    void completeCollectingProgress(Node* bubble) override;

    void initBakeState();  // after the shop was loaded
    void initViewStandState();
    void initState();  // as if nothing had ever been made
    void setStepMake_NONE();
    void setStepMake_WAIT();

protected:
    void changeCommand(int type) override;
    void orderStep(int step) override;
    void hasSoldOut() override;
};
