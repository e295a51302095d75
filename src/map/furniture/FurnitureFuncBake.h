// A machine for baked goods, which clerks carry to the display stands.
#pragma once

#include "map/furniture/FurnitureFuncMake.h"

class FurnitureFuncBake : public FurnitureFuncMake {
public:
    void selectFurniture() override NOT_BUILT();
    void selectRecipeMake(const RecipeData* recipe, int count) override NOT_BUILT();
    void make_step3_finish() override NOT_BUILT();
    void make_complete_finish() override { m_makeStep = MakeStep::waiting; }
    void completeCollectingProgress(Node* bubble) override NOT_BUILT();

    void initBakeState() NOT_BUILT();              // after the shop was loaded
    void initViewStandState() NOT_BUILT();
    void initState() NOT_BUILT();                  // as if nothing had ever been made
    void setStepMake_NONE() NOT_BUILT();
    void setStepMake_WAIT() NOT_BUILT();

protected:
    void answerStep(int type, int next) override NOT_BUILT();
    void hasSoldOut() override NOT_BUILT();
};
