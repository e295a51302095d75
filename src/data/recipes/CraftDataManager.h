// Crafting: what can be crafted, what a slot costs, and what the player's slots are doing.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/NotBuilt.h"
#include "data/TableStore.h"
#include "data/recipes/RecipeManager.h"

struct CraftRecipeData {
    enum Kind { kEquipment = 1, kFurniture = 2, kMercenary = 3 };  // what comes of it

    int index = -1, number = -1;
    int limitLevel = -1, limitFame = -1, learnGold = -1;  // to learn it
    std::array<int, 3> materials{-1, -1, -1}, materialKinds{-1, -1, -1}, quantities{-1, -1, -1};
    int seconds = -1, makingGold = -1;
    int cashPerMinute = -1;                               // to finish it at once
    int reward = -1, rewardKind = -1, rewardCount = -1;
    int view = 0;                                         // -1: in no list
    std::string name, imageName;
};

struct CraftSlotExtendData {
    int slot = -1, gold = -1, cash = -1;
    std::array<RecipeMtrl, 3> materials;
};

struct CraftSlotStateData {
    enum State { kEmpty = 0, kMaking = 1, kDone = 2 };
    int slotNum = -1;                                     // 1 to 3
    int recipeNo = -1, recipeKind = -1;                   // -1: empty
    int64_t startTime = -1, endTime = -1;                 // the server's seconds
    int extraValue = -1, makeState = kEmpty;
};

class CraftDataManager {
public:
    static CraftDataManager* getInstance() {
        static auto* const instance = new CraftDataManager;
        return instance;
    }
    const CraftRecipeData* getCraftRecipeDataById(int id) const { return m_recipes.find(&CraftRecipeData::number, id); }
    const CraftSlotExtendData* getCraftSlotExtendDataBySlotNum(int slot) const {
        return m_extensions.find(&CraftSlotExtendData::slot, slot);
    }
    // Of one kind; `mode`: 0 all, 1 learned, 2 not yet.
    std::vector<const CraftRecipeData*> getCraftRecipeList(int mode, int rewardKind) const NOT_BUILT({});
    bool canMakeCraftRecipeByID(int id) const NOT_BUILT(false);               // it is learned
    const CraftSlotStateData* getCraftSlotState(int slot) const NOT_BUILT(nullptr);
    void setCraftSlotMakeDone(int slot) NOT_BUILT();
    int getUseableCraftSlotNumber() const NOT_BUILT(-1);                      // -1: none is free
    int getOpenSlotCount() const NOT_BUILT(0);

private:
    CraftDataManager();

    TableStore<CraftRecipeData> m_recipes;
    TableStore<CraftSlotExtendData> m_extensions;
};
