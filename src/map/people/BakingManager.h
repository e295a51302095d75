// Which clerk, oven and stand belong to which goods, and which of them are free.
//
// Its orders for clerks rest: no item of the shop makes their machines at present. What bakes is CFurnitureMake.
#pragma once

#include "data/NpcKinds.h"
#include "data/furniture/FurnitureKind.h"
#include "map/furniture/FurnitureFuncBake.h"
#include "map/people/WorkQueue.h"

class CFurnitureMake;
class FurnitureFuncStand;

class BakingManager : public WorkQueue<BakingCommand, FurnitureFuncBake> {
public:
    static BakingManager* getInstance() {
        static auto* const manager = new BakingManager;
        return manager;
    }
    void processCommand(const BakingCommand& command);  // the clerk begins
    void completeCommand(const Ptr<BakingCommand>& command);
    void failedCommand(BakingCommand& command);  // it waits again

    // --- Goods of kind 1 to 9 are made on a piece of kind 10 + kind, by the job of the same number, and shown on a
    // stand of 30 + kind. Others give kindNone, -1 or, as a job, 0.
    static constexpr int getJobTypeByFurKind(int kind) {
        return CFurnitureUtil::isBakingFurniture(kind) ? kind - 10 : jobCashier;
    }
    static constexpr int getRecipeKindByFurKind(int kind) {
        return CFurnitureUtil::isStandFurniture(kind)    ? kind - 30
               : CFurnitureUtil::isBakingFurniture(kind) ? kind - 10
                                                         : -1;
    }
    static constexpr int getStandKindByRecipeKind(int kind) { return isMakingJob(kind) ? kind + 30 : kindNone; }
    static constexpr int getMakeFrunitureTypeByJob(int job) {
        return job == jobCashier ? int{kindCounter} : isMakingJob(job) ? job + 10 : int{kindNone};
    }
    static constexpr int getJobTypeByRecipeKind(int kind) { return isMakingJob(kind) ? kind : int{jobGrain}; }
    static int getGuestJobTypeByRecipeID(int recipe);  // the group of guests that buys it, or -1

    // --- Stands that are empty, and can be reached
    FurnitureFuncStand* getTargetStandFurnitureNew(int standKind, int count,
                                                   bool largestFirst) const;  // that holds them
    bool haveEmptyStandFurniture(int standKind, int count) const;
    bool haveEmptyStandFurniture(int standKind) const;  // also for what is still being made

    // --- Production pieces that are free
    CFurnitureMake* findUsableMakingFurniture(int kind) const;      // null: none
    int findUsableSpecialRecipeFurniture(int specialRecipe) const;  // object id; -1: none, and the player is told
    int findCraftMaster(int recipeKind) const;  // the job that makes it, if somebody hired has it; -1

    // --- The state of all pieces, after the shop was loaded and when its clerks have come
    void BakingFurniture_initState();
    void BakeFurniture_updateState();
    void BakeFurniture_updateViewState();
    void StandFurniture_updateState();
    void StandFurniture_updateViewState();
    void StandFurniture_Friend_updateState();  // fills a friend's stands with something
    void StandFurniture_Friend_updateViewState();

private:
    BakingManager() : WorkQueue("BakingManager") {}
};
