// The player's goods, by kind and number.
#pragma once

#include <string>
#include <vector>

#include "core/NotBuilt.h"

// A play zone that is about to start, and for which the materials were put aside.
struct PlayZoneWork {
    int key = -1, objectId = -1, seconds = 0, type = 0;
};

struct InventoryItemData {
    // The kinds of items that screens ask for. Each kind of material is one, too; 0 is any but goods.
    enum Type { kMaterials = 0, kGoods = 6, kSpecialGoods = 7, kTickets = 10 };
    static constexpr int kTimeItem = 108;  // a ticket that saves half an hour

    int key = -1, type = -1, id = -1, quantity = 0;
};

class InventoryItemDataManager {
public:
    static InventoryItemDataManager* getInstance() {
        static InventoryItemDataManager* const manager = new InventoryItemDataManager;
        return manager;
    }
    static constexpr int kTicket = 10;                               // a kind of item
    void use(int type, int id) NOT_BUILT();                          // one of them
    std::vector<const InventoryItemData*> get(int type, int id) const NOT_BUILT({});  // all stacks of it
    int getItemTotalCount(int category, int id) const NOT_BUILT(0);
    bool checkCanReciveItme(int type, int id, int count) const NOT_BUILT(true);  // there is room for them

    std::string getFileNameString(int type, int id) const NOT_BUILT({});  // its icon
    bool checkCanRecipeTake(int recipe, int count) const NOT_BUILT(true);  // there is room for the finished goods

    void removeDummyItemCount() NOT_BUILT();                         // nothing is put aside any more
    void removePlayZoneInfoList() NOT_BUILT();
    void makePlayZoneInfoList(int key, int objectId, int seconds, int type) NOT_BUILT();
    std::vector<PlayZoneWork> playZoneInfoList() const NOT_BUILT({});
};
