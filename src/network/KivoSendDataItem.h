// Requests about items, materials and the farm's harvest.
#pragma once

#include <cstdint>
#include <vector>

#include "core/NotBuilt.h"
#include "engine/Value.h"

// What decoration mode has changed since its last save. Costs below 0 are gains.
struct DecorationSave {
    int64_t gold = 0, cash = 0, heart = 0;
    engine::ValueMap changes;
    int floor = 0, tutorialStep = 0;
};

class KivoSendDataItem {
public:
    static void callGetInventoryItemList();  // all that the player has
    static void callMyShopDP(const DecorationSave& save, bool leaves);
    static bool isSavingMyShop();            // the last one is not answered yet
    static void callMyShopItem() NOT_BUILT();
    static void callMtrlOrderList(bool opens) NOT_BUILT();  // its answer opens the material shop
    static void callInventoryItemGet(int kind, int id, int count) NOT_BUILT();
    static void callEquipmentGet(int id, int kind, bool flag, int value) NOT_BUILT();
    static void callOrderCraft(int64_t key, int recipe, int level, int count);  // on a workbench
    static void callOrderCraftCollect(int64_t key, int cash);                   // 0 when its time is over
    static void callHarvestRecipeMtrl(const std::vector<int>& fields, bool flag) NOT_BUILT();
    static void callMakeRecipeMtrl(int task, const std::vector<int>& fields, bool tutorial) NOT_BUILT();
};
