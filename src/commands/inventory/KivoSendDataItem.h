// Requests about items, materials, equipment, crafting and research, and the farm's harvest.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "data/mercenary/EquipmentData.h"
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
    static void callMyShopItem();
    static void callInventoryItemGet(int kind, int id, int count);
    static void callInventoryExtend(int cash);
    static void callEquipInventoryExtend(int cash);
    static void callInventoryItemSell(int key, int count);
    static void callInventoryItemSell(const std::vector<int>& keys);  // all of each
    static void callInventoryGearSell(int serial, int price);
    static void callInventoryGearSell(const std::vector<int>& serials);
    static void callItemMix(int mix, int count);

    // --- The material shop
    static void callMtrlOrderList(bool opens);  // its answer opens the material shop
    static void callMtrlOrder(int material, int grade, int slot);
    static void callMtrlOrderGet(const MtrlOrderData& order, int slot, int cash);  // 0 when its time is over
    static void callMtrlSlotBuy();
    static void callUpgradeOrder(int cash);

    // --- Farm, workbench and laboratory
    static void callHarvestRecipeMtrl(const std::vector<int>& fields, bool flag);
    static void callMakeRecipeMtrl(int task, const std::vector<int>& fields, bool tutorial);
    static void callOrderCraft(int64_t key, int recipe, int level, int count);  // on a workbench
    static void callOrderCraftCollect(int64_t key, int cash);                   // 0 when its time is over
    static void callResearchList();
    static void callResearchStart(int research, bool buysMaterials, bool usesTicket);

    // --- Equipment, by its serials
    static void callEquipmentList(int64_t userId);
    static void callEquipmentGet(int id, int kind, bool flag, int value);
    static void callEquipmentLock(const std::vector<std::pair<int, int>>& pieces);  // [serial, lock as it is]
    static void callEnchantEquipItem(int serial, const std::vector<int>& materials);
    static void callUpgradeEquipItem(int serial, const std::vector<int>& materials);
    static void callEquipmentAwaken(int serial, int type, int again);
    // These two show at once, until they are refused.
    static void callEquipGear(int mercenary, const std::vector<std::pair<PartEquipmentType, int>>& pieces);
    static void callUnEquipGear(int mercenary, const std::vector<PartEquipmentType>& parts);
    static void callEquipmentSlotOpen(int mercenary, PartEquipmentType part, int cash);
};
