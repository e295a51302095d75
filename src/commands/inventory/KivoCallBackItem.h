// The answers about items, materials and decoration.
#pragma once

#include "network/Request.h"

// Receives the server's answers about items, gear, furniture and the farm. A request names one of
// these methods in send(), so each must keep the same signature. ok() tells whether the server
// agreed, data() holds its answer and asked() what the request gave along for the handler, whose
// columns must match on both sides. No state is kept here: results go to the shared managers and
// furniture, and news tells the rest of the game.
class KivoCallBackItem : public ReplyHandlers<KivoCallBackItem> {
public:
    void callBackMyShopDP(CommonMap reply);
    void callBackMyShopItem(CommonMap reply);
    void callBackGetInventoryItemList(CommonMap reply);
    void callBackInventoryItemGet(CommonMap reply);
    void callBackInventoryExtend(CommonMap reply);
    void callBackEquipInventoryExtend(CommonMap reply);
    void callBackInventoryItemSell(CommonMap reply);
    void callBackItemMix(CommonMap reply);

    // --- The material shop, the farm and the laboratory (KivoCallBackItemMaterials.cpp)
    void callBackMtrlOrderList(CommonMap reply);
    void callBackMtrlOrder(CommonMap reply);
    void callBackMtrlOrderGet(CommonMap reply);
    void callBackMtrlSlotBuy(CommonMap reply);
    void callBackUpgradeOrder(CommonMap reply);
    void callBackMakeRecipeMtrl(CommonMap reply);
    void callBackHarvestRecipeMtrl(CommonMap reply);
    void callBackResearchList(CommonMap reply);
    void callBackResearchStart(CommonMap reply);

    // --- Gear (KivoCallBackItemGear.cpp)
    void callBackInventoryGearSell(CommonMap reply);
    void callBackEquipmentList(CommonMap reply);
    // The popup comes only when both the id and the marker that were asked are above zero.
    void callBackEquipmentGet(CommonMap reply);
    void callBackEquipmentLock(CommonMap reply);
    void callBackEnchantEquipItem(CommonMap reply);
    void callBackUpgradeEquipItem(CommonMap reply);
    void callBackEquipmentAwaken(CommonMap reply);
    void callBackEquipGear(CommonMap reply);
    void callBackUnEquipGear(CommonMap reply);
    void callBackEquipmentSlotOpen(CommonMap reply);

    // --- Workbenches (KivoCallBackItemCraft.cpp)
    void callBackOrderCraft(CommonMap reply);
    void callBackOrderCraftCollect(CommonMap reply);
};
