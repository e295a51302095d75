// Small dialogs about what the player keeps: selling an item, buying room for more, packing an order's box for cash or a
// ticket, and what a finished order has brought.
#pragma once

#include <utility>
#include <vector>

#include "ui/NotBuiltScreen.h"

struct FournitureSubMissionData;
struct InventoryItemData;
struct _UserEquipmentData;

enum POPUP_INVENTORY_TYPE {
    POPUP_INVENTORY_SELL_ITEM = 1,
    POPUP_INVENTORY_EXTEND = 2,
    POPUP_INVENTORY_EQUIP_EXTEND = 3,
    POPUP_INVENTORY_ORDER_GRADE_UP = 4,
    POPUP_INVENTORY_EXTEND_CASH = 5,
    POPUP_INVENTORY_ORDER_BOX = 6,
    POPUP_INVENTORY_ORDER_REWARD = 7,
    POPUP_INVENTORY_EQUIP_INFO = 8,
    POPUP_INVENTORY_EQUIP_EXTEND_CASH = 9,
};

class PopupInventory : public NotBuiltScreen {
public:
    using Rewards = std::vector<std::pair<int, int>>;             // [kind, value], see BoxItemType

    explicit PopupInventory(POPUP_INVENTORY_TYPE kind, int grade = -1) : NotBuiltScreen("PopupInventory") {}
    explicit PopupInventory(const InventoryItemData& sold) : NotBuiltScreen("PopupInventory") {}
    explicit PopupInventory(const _UserEquipmentData& shown) : NotBuiltScreen("PopupInventory") {}
    // A box to pack: the player lacks some of it, which costs so much cash, or a ticket where that is allowed.
    PopupInventory(const FournitureSubMissionData& box, int cash, bool ticketAllowed) : NotBuiltScreen("PopupInventory") {}
    PopupInventory(Rewards rewards, int mission, int bonusLevel) : NotBuiltScreen("PopupInventory") {}

    void setSubMissionData(int mission, int box) NOT_BUILT();     // where the box lies; missions from 10 on are drones'
    void setCallbackAction(Callback<> done) NOT_BUILT();          // in place of buying room
    void setCallFuncExit(Callback<> closed) NOT_BUILT();          // by its close button
};
