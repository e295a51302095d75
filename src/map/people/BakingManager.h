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
    // Goods of one kind are made on a piece of kind 10 + kind, and shown on a stand of 30 + kind; -1 for any other piece.
    static constexpr int getRecipeKindByFurKind(int kind) {
        return kind >= 31 && kind <= 39 ? kind - 30 : kind >= 11 && kind <= 19 ? kind - 10 : -1;
    }
    static constexpr int getStandKindByRecipeKind(int kind) { return kind >= 1 && kind <= 9 ? kind + 30 : 500; }

    void resetCommandList() NOT_BUILT();
    bool haveEmptyStandFurniture(int standKind, int count) const NOT_BUILT(false);  // with room for so many
    bool haveEmptyStandFurniture(int standKind) const NOT_BUILT(false);
    void StandFurniture_updateState() NOT_BUILT();
    void StandFurniture_Friend_updateState() NOT_BUILT();
    void StandFurniture_updateViewState() NOT_BUILT();
    void StandFurniture_Friend_updateViewState() NOT_BUILT();
};
