// The work of the clerks who make goods: what each is to do next, and where the goods go.
#pragma once

#include "core/NotBuilt.h"

class BakingManager {
public:
    static BakingManager* getInstance() {
        static auto* const manager = new BakingManager;
        return manager;
    }
    // The clerk's job at a production piece of kind 11 to 19; 0 at any other.
    static constexpr int getJobTypeByFurKind(int kind) { return kind >= 11 && kind <= 19 ? kind - 10 : 0; }
    // The kind of stand that shows recipes of this kind.
    int getStandKindByRecipeKind(int recipeKind) const NOT_BUILT(-1);
    // Whether a free stand of this kind has room for so many.
    bool haveEmptyStandFurniture(int standKind, int count) const NOT_BUILT(false);
};
