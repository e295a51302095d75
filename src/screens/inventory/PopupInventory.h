// Small dialogs about what the player keeps: selling some of an item or a piece of gear, buying more room, packing an
// order's box for cash or a ticket, and what a finished order has brought.
#pragma once

#include <utility>
#include <vector>

#include "data/mercenary/EquipmentData.h"
#include "data/recipes/RecipeMtrl.h"
#include "state/orders/FournitureMissionDataManager.h"
#include "ui/dialogs/CommonPopup.h"

class FurnitureFuncStand;
class ItemSale;
struct EventFourniturePageData;
struct InventoryExtendData;
struct InventoryItemData;

// What an order has paid, and the thanks of who gave it.
struct OrderThanks {
    int64_t gold = 0, exp = 0, points = 0;
    std::string image{}, words{};                 // of its story
    bool isRaised = false;                        // research has added to the gold

    static OrderThanks forOrder(int mission, int bonusLevel);  // the drone's may have a bonus
    static OrderThanks forEvent(const EventFourniturePageData& page);
};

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

class PopupInventory : public CommonPopup {
public:
    explicit PopupInventory(POPUP_INVENTORY_TYPE kind);  // the next grade of a capacity
    explicit PopupInventory(const InventoryItemData& item);
    explicit PopupInventory(const _UserEquipmentData& gear);
    // A box to pack: the player lacks some of it, which costs so much cash, or a ticket where that is allowed.
    PopupInventory(const FournitureSubMissionData& box, int cash, bool ticketAllowed);
    PopupInventory(const BoxFinds& rewards, const OrderThanks& thanks);

    // Where the box lies; missions from 10 on are drones'.
    void setSubMissionData(int mission, int box) { m_mission = mission, m_box = box; }
    void setCallFuncExit(Callback<> closed) { m_callFuncExit = std::move(closed); }  // by its close button

    // --- A second way to sell (PopupRegistItem) and to put goods out (UIDisplay)
    int getMaxDisplayCount() const;
    void onBtnRecipeDisplay();  // the chosen ones, onto a stand that takes them

private:
    void initGuideTutorial();
    void addMaterials(const Materials& materials);
    void addRoom(const InventoryExtendData& next, int slotsNow);
    void extend();
    void extendForCash();
    void orderGradeUp();
    FurnitureFuncStand* standFor(int count, bool largest) const;
    void sellGear();
    void offerTickets();
    void pack(bool withTicket);
    void leave();

    const POPUP_INVENTORY_TYPE m_kind;
    const InventoryExtendData* m_next = nullptr;  // of the table
    const int m_goods = -1;                       // the recipe
    ItemSale* m_sale = nullptr;                   // a child
    const _UserEquipmentData m_gear{};
    Cost m_price{};
    int m_mission = -1, m_box = -1;
    Callback<> m_callFuncExit;
};
