// Crafting: what can be crafted, what a slot costs, and what the player's slots are doing.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/recipes/RecipeMtrl.h"

struct CraftRecipeData {
    enum Kind { kEquipment = 1, kFurniture = 2, kMercenary = 3 };  // what comes of it

    int index = -1, number = -1;
    int limitLevel = -1, limitFame = -1, learnGold = -1;  // to learn it
    std::array<int, 3> materials{-1, -1, -1}, materialKinds{-1, -1, -1}, quantities{-1, -1, -1};
    int seconds = -1, makingGold = -1;
    int cashPerMinute = -1;                               // to finish it at once
    int reward = -1, rewardKind = -1, rewardCount = -1;
    int view = -1;                                        // -1: in no list
    std::string name, imageName;
};

struct CraftSlotExtendData {
    int slot = -1, gold = -1, cash = -1;
    Materials materials;
};

struct CraftSlotStateData {
    enum State { kEmpty = 0, kMaking = 1, kDone = 2 };
    int slotNum = -1;                                     // 1 to 3
    int recipeNo = -1, recipeKind = -1;                   // -1: empty
    int64_t startTime = -1, endTime = -1;                 // the server's seconds
    int extraValue = -1, makeState = kEmpty;
};

// News. Slots count from 1.
struct CraftsChanged {};                                  // what is learned, or what the slots do
struct CraftStarted { int slot; };
struct CraftFinished { int slot, reward, kind; };         // it was taken out; reward -1: nothing was

class CraftDataManager : public Lasting<CraftDataManager, Until::otherPlayer> {
public:
    CraftDataManager();

    const CraftRecipeData* getCraftRecipeDataById(int id) const { return m_recipes.find(&CraftRecipeData::number, id); }
    int getCraftRecipeKindById(int id) const {
        return m_recipes.value(&CraftRecipeData::number, id, &CraftRecipeData::rewardKind, -1);
    }
    const CraftSlotExtendData* getCraftSlotExtendDataBySlotNum(int slot) const {
        return m_extensions.find(&CraftSlotExtendData::slot, slot);
    }
    // Of one kind; `mode`: 0 all, 1 learned, 2 not yet.
    std::vector<const CraftRecipeData*> getCraftRecipeList(int mode, int rewardKind) const;

    // --- What the player has learned
    bool canMakeCraftRecipeByID(int id) const;
    void setLearnCraftRecipeID(int id) { m_learned.push_back(id); }
    void clearLearnCraftRecipeID() { m_learned.clear(); }

    // --- The slots
    void setCraftSlotState(int slot, int recipe, int64_t start, int64_t end, int extra);  // recipe -1 empties it
    void setCraftSlotMakeDone(int slot);
    void clearCraftSlots();
    const CraftSlotStateData* getCraftSlotState(int slot) const { return at(m_slots, slot - 1); }
    bool getKeepGoingUpdateTick() const;                  // something is being made
    int getUseableCraftSlotNumber() const;                // -1: none is free
    int getOpenSlotCount() const { return m_openSlots; }
    void setOpenSlotCount(int count) { m_openSlots = count; }

    void forget() override;

    // --- A second way: `getCraftRecipeDataById` has the whole row.
    std::string getCraftRecipeImgFileNameById(int id) const {
        return m_recipes.value(&CraftRecipeData::number, id, &CraftRecipeData::imageName, std::string("unknown"));
    }

private:
    TableStore<CraftRecipeData> m_recipes;
    TableStore<CraftSlotExtendData> m_extensions;
    std::vector<int> m_learned;
    std::array<CraftSlotStateData, 3> m_slots;
    int m_openSlots = 0;
};
