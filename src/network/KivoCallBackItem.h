// The answers about items, materials and decoration.
#pragma once

#include "network/Request.h"

class KivoCallBackItem : public ReplyHandlers<KivoCallBackItem> {
public:
    void callBackMyShopDP(CommonMap reply);
    void callBackGetInventoryItemList(CommonMap reply);

    // --- Workbenches (KivoCallBackItemCraft.cpp)
    void callBackOrderCraft(CommonMap reply);
    void callBackOrderCraftCollect(CommonMap reply);
};
