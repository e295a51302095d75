// Requests about items, materials, equipment, crafting and research, and the farm's harvest.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "core/NotBuilt.h"
#include "engine/Value.h"

struct MtrlOrderData;

// What decoration mode has changed since its last save. Costs below 0 are gains.
struct DecorationSave {
    int64_t gold = 0, cash = 0, heart = 0;
    engine::ValueMap changes;
    int floor = 0, tutorialStep = 0;
};

class KivoSendDataItem {
public:
    // --- The player's items. A price of 0 is paid otherwise: with materials, or not at all.
    static void callGetInventoryItemList();  // all that the player has
    static void callMyShopDP(const DecorationSave& save, bool leaves);
    static bool isSavingMyShop();            // the last one is not answered yet
    static void callMyShopItem() NOT_BUILT();
    static void callInventoryItemGet(int kind, int id, int count) NOT_BUILT();
    static void callInventoryExtend(int cash) NOT_BUILT();
    static void callEquipInventoryExtend(int cash) NOT_BUILT();
    static void callInventoryItemSell(int key, int count) NOT_BUILT();
    static void callInventoryItemSell(const std::vector<int>& keys) NOT_BUILT();  // all of each
    static void callInventoryGearSell(int serial, int price) NOT_BUILT();
    static void callInventoryGearSell(const std::vector<int>& serials) NOT_BUILT();
    static void callItemMix(int mix, int count) NOT_BUILT();

    // --- The material shop
    static void callMtrlOrderList(bool opens) NOT_BUILT();  // its answer opens the material shop
    static void callMtrlOrder(int material, int grade, int slot) NOT_BUILT();
    static void callMtrlOrderGet(const MtrlOrderData& order, int slot, int cash) NOT_BUILT();  // 0 when its time is over
    static void callMtrlSlotBuy() NOT_BUILT();
    static void callUpgradeOrder(int cash) NOT_BUILT();

    // --- Farm, workbench and laboratory
    static void callHarvestRecipeMtrl(const std::vector<int>& fields, bool flag) NOT_BUILT();
    static void callMakeRecipeMtrl(int task, const std::vector<int>& fields, bool tutorial) NOT_BUILT();
    static void callOrderCraft(int64_t key, int recipe, int level, int count);  // on a workbench
    static void callOrderCraftCollect(int64_t key, int cash);                   // 0 when its time is over
    static void callResearchList() NOT_BUILT();
    static void callResearchStart(int research, bool buysMaterials, bool usesTicket) NOT_BUILT();

    // --- Equipment, by its serials
    static void callEquipmentList(int userId) NOT_BUILT();
    static void callEquipmentGet(int id, int kind, bool flag, int value) NOT_BUILT();
    static void callEquipmentLock(const std::vector<std::pair<int, int>>& pieces) NOT_BUILT();  // [serial, lock as it is]
    static void callEnchantEquipItem(int serial, const std::vector<int>& materials) NOT_BUILT();
    static void callUpgradeEquipItem(int serial, const std::vector<int>& materials) NOT_BUILT();
    static void callEquipmentAwaken(int serial, int type, int again) NOT_BUILT();
    static void callEquipGear(int mercenary, const std::vector<std::pair<int, int>>& pieces) NOT_BUILT();  // [part, serial]
    static void callUnEquipGear(int mercenary, const std::vector<int>& parts) NOT_BUILT();
};
