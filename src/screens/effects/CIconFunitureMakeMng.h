// The round gauges over the machines that make something.
#pragma once

#include "core/NotBuilt.h"

class CIconCircularProgress;
class FurnitureFunc;
class FurnitureFuncMake;

class CIconFunitureMakeMng {
public:
    static CIconFunitureMakeMng* sharedMng() {
        static auto* const manager = new CIconFunitureMakeMng;
        return manager;
    }
    void showIconWait(int floor) NOT_BUILT();
    void hideIconWait(int floor) NOT_BUILT();
    void createIconWait(FurnitureFunc* piece) NOT_BUILT();
    bool hasIconWait(int id) const NOT_BUILT(false);
    void removeIconWaitAll(int id) NOT_BUILT();                      // of the piece with this object id
    void createIconRecipe(FurnitureFunc* piece, int recipe) NOT_BUILT();
    void removeIconCollecting(FurnitureFunc* piece) NOT_BUILT();
    // Gauge types 2, 3 and 4 are the three steps.
    CIconCircularProgress* createIconCircularProgress(int type, FurnitureFuncMake* piece) NOT_BUILT(nullptr);
    void removeIconCircularProgress(CIconCircularProgress* gauge) NOT_BUILT();
};
